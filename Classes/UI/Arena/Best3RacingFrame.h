/*
 * Declares the hub screen with its three tabs for opponents, ranking and levels. It keeps the last
 * server messages in m_opponentLineup and m_ranking, next to the chosen opponent and the page
 * position. The team window doesn't hold an opponent's teams itself but reads them from here
 * through GetOpponentLineup.
 */
#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/UI/Common/FormBase.h"

class D_ListBox;

enum E_Best3RacingFrameTab : int { Best3Hub_Opponents, Best3Hub_Ranking, Best3Hub_Levels };

// The main screen of Best of Three: the opponents, the ranking, and the rewards.
class Best3RacingFrame : public FormBase {
  public:
    static inline Single<Best3RacingFrame> m_pThis;
    Best3RacingFrame() : FormBase("Best3Racing.xml", Frame_Centred) {}
    using FormBase::Show;
    // Overriding one Show hides the base's other overloads, so the using-declaration above has to
    // stay for calls with other arguments.
    void Show() override;
    void SetIsInit(bool) {}  // empty, because screens are made anew at each login
    void Update(float seconds);

    void RefreshOpponent();
    void RefreshOpponentLineup(const MSG_RESP_BEST3_OPPONENT_LINEUP* message);
    // This is a reference into the screen, not a copy, so a later message changes what an earlier
    // caller sees.
    const MSG_RESP_BEST3_OPPONENT_LINEUP& GetOpponentLineup() const { return m_opponentLineup; }  // as last sent
    void AppendItem(const MSG_RESP_BEST3_RANKING* message);
    void NotifyGetReward();
    void UpdateAddTimeBtn();
    void RespInitdailyData();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _explain(D_Canvas& canvas, std::initializer_list<std::pair<const char*, int>> pictures);  // by a tap
    void _changeTab(E_Best3RacingFrameTab tab);
    void _updateRacingInfo();
    void _updateOpponentInfo();
    void _attack(i64 opponent);
    void _refresh();
    void _setRefreshEnable(bool enable);
    void _updateRefreshCoolTime(float seconds);
    void _waitingOPen();
    void _addAttempts();
    void _askRanking(int page);
    void _updateRankMemListBox();
    void _updateRankingInfo();
    void _initIntroUI();

    E_Best3RacingFrameTab m_tab = Best3Hub_Opponents;
    i64 m_opponent = 0;
    MSG_RESP_BEST3_OPPONENT_LINEUP m_opponentLineup{};
    MSG_RESP_BEST3_RANKING m_ranking{};
    int m_page = -1, m_pageCount = 0;
    float m_coolTime = 0;
    bool m_wasOpen = true;
};
