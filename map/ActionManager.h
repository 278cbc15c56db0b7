#pragma once
#include "engine/Log.h"

class Hero;
class IMap;
class INode;

namespace Kq_SAME_NAME {

// Loads the frame animations of heroes, one a frame.
class ActionManager {
  public:
    static ActionManager* GetInstance() {
        static ActionManager manager;
        return &manager;
    }
    bool DoLoadingHeroAction() {  // true: none is waiting
        Unbuilt("ActionManager::DoLoadingHeroAction");
        return true;
    }
    void ReloadConfig() { Unbuilt("ActionManager::ReloadConfig"); }
    void AddLoadAction(IMap*, INode*, Hero*, float, float, int) { Unbuilt("ActionManager::AddLoadAction"); }
};

}  // namespace Kq_SAME_NAME
