#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/UI/Battle/BattleCourseFrame.h"
#include "engine/Log.h"

class D_Control;

enum E_Best3BattleStatus : int {
    Best3_None = -1,
    Best3_WaitHero,
    Best3_Prepare,
    Best3_Battle,
    Best3_RoundEnd,  // the server's word is awaited, then there is a moment to see it
    Best3_BattleEnd,
};

// What stands over a battle of up to three rounds. Each round won lights a cup: the user's are on the right.
class Best3BattleFrame : public BattleCourseFrame {
  public:
    static inline Single<Best3BattleFrame> m_pThis;
    Best3BattleFrame() : BattleCourseFrame("Best3Battle.xml", 0, {}) {}
    void ChangeStatus(E_Best3BattleStatus status);
    void FinishRound();  // it is decided: the server is told, once

    // What was told already, or comes too late, changes nothing.
    void ShowBattleRoundReport(const MSG_RESP_BEST3_BATTLE_ROUND* message);
    bool ShowBattleReport(const MSG_RESP_BEST3_BATTLE_RESULT* message);  // false: that was so

    void FinishReportPlay() { Unbuilt("Best3BattleFrame::FinishReportPlay"); }
    void FinishNGBReportPlay() { Unbuilt("Best3BattleFrame::FinishNGBReportPlay"); }

  private:
    void _initUI() override;
    void _initData() override;
    void _timeOver() override;
    void _end() override;
    void _sendHeroes();
    void _beginBattle();
    void _nextRound();
    void _showReport();
    void _playNobilityEffect(size_t round);
    D_Control* _cup(size_t round);

    E_Best3BattleStatus m_status = Best3_None;
    size_t m_round = 0;  // that is fought, from 0
    std::array<u8, 3> m_won{};
    bool m_isTold = false, m_isOver = false;
    MSG_RESP_BEST3_BATTLE_RESULT m_result{};
    u32 m_reputationBefore = 0, m_scoreBefore = 0;
};
