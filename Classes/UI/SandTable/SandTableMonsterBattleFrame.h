#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

union MSG_RESP_SAND_TABLE_BATTLE_RESULT;

// A battle with a monster of the sand table.
class SandTableMonsterBattleFrame : public BaseFrame {
  public:
    static inline Single<SandTableMonsterBattleFrame> m_pThis;
    void FinishGVGBattle() { Unbuilt("SandTableMonsterBattleFrame::FinishGVGBattle"); }
    void SetCanSpeed(bool) { Unbuilt("SandTableMonsterBattleFrame::SetCanSpeed"); }
    void ChangeStatus(int) { Unbuilt("SandTableMonsterBattleFrame::ChangeStatus"); }
    void ShowBattleSnatchReport(const MSG_RESP_SAND_TABLE_BATTLE_RESULT*) {
        Unbuilt("SandTableMonsterBattleFrame::ShowBattleSnatchReport");
    }
};
