#pragma once
#include "Classes/Net/Record.h"
#include "Classes/UI/Common/FormBase.h"

union MSG_RESP_LOST_DREAM_BATTLE_RESULT {
    RECORD(228);
    AT(4, u8 won, filler5, leftCount, rightCount);
    AT(212, std::array<u32, 3> rewards);
};

// The fighters and their losses in a battle: in a video of the War of Alliances, and in the lost dream.
class LDBattleReportFrame : public FormBase {
  public:
    static inline Single<LDBattleReportFrame> m_pThis;
    LDBattleReportFrame() : FormBase("LDBattleReportNew.xml", Frame_Centred | Frame_Still) {}
    using FormBase::Show;
    void Show(const MSG_RESP_LOST_DREAM_BATTLE_RESULT& result);
    void ShowGVGReport();

  private:
    enum E_Mode { Mode_LostDream, Mode_GuildWar };
    enum E_ExitButton { Exit_Leave, Exit_Rewards, Exit_Legacies };
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _doClose() override;
    void _setExitButton(E_ExitButton kind);
    void _showRewards();
    void _updateBattleHero();
    void _leave();

    E_Mode m_mode = Mode_LostDream;
    MSG_RESP_LOST_DREAM_BATTLE_RESULT m_result{};
};
