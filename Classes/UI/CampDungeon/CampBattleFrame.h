#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
union MSG_RESP_FINISHBATTLE;

// A battle in a camp's dungeon.
class CampBattleFrame : public BaseFrame {
  public:
    static inline Single<CampBattleFrame> m_pThis;
    void RequestFinishBattle() { Unbuilt("CampBattleFrame::RequestFinishBattle"); }
    void Update(float) { Unbuilt("CampBattleFrame::Update"); }
    bool IsFighting() { return Unbuilt("CampBattleFrame::IsFighting"); }
    void HeroDead(int) { Unbuilt("CampBattleFrame::HeroDead"); }
    void ShowResult(const MSG_RESP_FINISHBATTLE*) { Unbuilt("CampBattleFrame::ShowResult"); }  // and closes
};
