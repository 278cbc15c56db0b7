#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

class D_Label;

// Short-lived labels over the city.
class LabelManager {
  public:
    static inline Single<LabelManager> m_pThis;
    D_Label* Create() { return Unbuilt("LabelManager::Create"); }
    void Destory(D_Label*) { Unbuilt("LabelManager::Destory"); }
};
