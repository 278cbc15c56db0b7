#pragma once
#include "engine/Log.h"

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
};

}  // namespace Kq_SAME_NAME
