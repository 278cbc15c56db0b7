#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/Net/NetCenter/SeasonBattleHandler.h"
#include "Classes/UI/Common/FormBase.h"

// The result of a battle of up to three rounds, with its rewards.
class Best3BattleReportFrame : public FormBase {
  public:
    static inline Single<Best3BattleReportFrame> m_pThis;
    Best3BattleReportFrame() : FormBase("Best3BattleReport.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(u32 reputation, u32 score, const MSG_RESP_BEST3_BATTLE_RESULT& result);  // the numbers before the battle
    void ShowPvp(const MSG_RESP_SEASON_BATTLE_RESULT& result);                         // of the Season Battles
    void ShowPvpReport(const MSG_RESP_PVP_BATTLE_REPORT& report);                      // of a replayed round
    void ShowFrame() override;

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _doClose() override;
    void _showDetails();
    void _leave();
    enum Form { Form_Ring, Form_Season, Form_Replay };
    void _open(Form form);
    void _updateReward(const char* row, u32 before, i32 change, float wait);
    void _updateScoreLevel(u32 before, i32 change);
    void _updateRoundImg(const std::array<u8, 3>& won);
    void _playUpScoreLevel(int from, int to);
    void _playEnding();

    bool m_hasWon = false;
    float m_roundsY = 0;
    std::array<float, 3> m_roundX{};  // places of the rounds in the layout
};
