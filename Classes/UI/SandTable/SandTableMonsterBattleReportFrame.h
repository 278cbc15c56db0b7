#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

union MSG_RESP_SAND_TABLE_BATTLE_RESULT;

// What a battle with a monster of the sand table has brought.
class SandTableMonsterBattleReportFrame : public BaseFrame {
  public:
    static inline Single<SandTableMonsterBattleReportFrame> m_pThis;
    using BaseFrame::Show;
    void Show(const MSG_RESP_SAND_TABLE_BATTLE_RESULT*) { UnbuiltScreen("SandTableMonsterBattleReportFrame::Show"); }
};
