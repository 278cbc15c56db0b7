#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/Net/NetCenter/SeasonBattleHandler.h"
#include "Classes/UI/Battle/BattleCourseFrame.h"
#include "battle/IBaseProcessor.h"

class D_Control;

enum E_Best3BattleStatus : int {
    Best3_None = -1,
    Best3_WaitHero,
    Best3_Prepare,
    Best3_Battle,
    Best3_RoundEnd,  // the server's result is awaited, then shown for a moment
    Best3_BattleEnd,
};

// The screen over a battle of up to three rounds. Each round won lights a cup: the player's cups are on the right.
class Best3BattleFrame : public BattleCourseFrame {
  public:
    static inline Single<Best3BattleFrame> m_pThis;
    Best3BattleFrame() : BattleCourseFrame("Best3Battle.xml", 0, {.style = {.isCut = true, .last = "%ds"}}) {}
    void Close(bool animated) override;
    // The battle goes on below another screen.
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override { return _showAgain(above, popped, true); }
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override { return _hideBelow(above, pushed); }
    void Update(float seconds) override;
    void ChangeStatus(E_Best3BattleStatus status);
    void FinishRound();  // the round is decided: tells the server once

    // A message that comes twice or too late changes nothing.
    void ShowBattleRoundReport(const MSG_RESP_BEST3_BATTLE_ROUND* message);
    bool ShowBattleReport(const MSG_RESP_BEST3_BATTLE_RESULT* message);  // false: the message came twice or too late
    void ShowSeasonBattleResult(const MSG_RESP_SEASON_BATTLE_RESULT* message);

    // ---- a replayed round: both teams are set before it
    void ShowBattleReportPvp(const MSG_RESP_PVP_BATTLE_REPORT* message);
    const MSG_RESP_PVP_BATTLE_REPORT& GetReport(E_Game_Camp_State camp) const { return m_reports[camp]; }
    void FinishReportPlay();

    // ---- the alliances' season: three rounds that were decided before, some of which may be skipped
    void ShowBattleReportNGB(const MSG_RESP_NGB_ATTACK_BUILDING* message);
    void FinishNGBReportPlay();

  private:
    void _initUI() override;
    void _initData() override;
    void _timeOver() override;
    void _end() override;
    void _showSides();
    void _sendHeroes(int side);
    void _beginBattle();
    void _castOpening();
    void _nextRound();
    bool _isDecided() const;  // by the records of the first two rounds
    bool _decide(const std::array<u8, 3>& won, std::function<void()> report);
    void _showReport();
    void _skip(bool all);
    void _endCityRound();
    void _playNobilityEffect(size_t round);
    D_Control* _cup(size_t round);

    E_Best3BattleStatus m_status = Best3_None;
    size_t m_round = 0;  // the present round, from 0
    std::array<u8, 3> m_won{};
    bool m_isTold = false;
    float m_untilSkip = 0;           // seconds until rounds of the alliances' season may be skipped
    std::function<void()> m_report;  // shown at the end; none: the battle isn't decided
    std::array<MSG_RESP_PVP_BATTLE_REPORT, 2> m_reports{};
    MSG_RESP_NGB_ATTACK_BUILDING m_attack{};
};
