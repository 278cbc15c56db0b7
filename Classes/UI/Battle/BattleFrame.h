#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What stands over a battle.
class BattleFrame : public BaseFrame {
  public:
    static inline Single<BattleFrame> m_pThis;
    void UpdateUserPlaceInfoMgr(float) { Unbuilt("BattleFrame::UpdateUserPlaceInfoMgr"); }
    bool IsMultiPveAllHeroDead() { return Unbuilt("BattleFrame::IsMultiPveAllHeroDead"); }
};
