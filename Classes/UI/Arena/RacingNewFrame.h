#pragma once
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The Racing Ladder: the player's rank, the best three, and opponents near his rank. The screen opens when the server
// has answered, unless the player has gone elsewhere meanwhile.
class RacingNewFrame : public BaseFrame {
  public:
    static inline Single<RacingNewFrame> m_pThis;
    RacingNewFrame() : BaseFrame("RacingNewFrame.xml", Frame_Centred) {}
    void Show() override { DoRequest(); }
    void DoRequest();
    void Show(const MSG_RESP_NEW_RACING_INFO* answer);
    void Close(bool animated) override;
    void UpdateRacingNum() { _updateSecond(); }
    void RefreshEnemy();  // after the player has agreed to the price, if there is one

  private:
    void _initUI() override;
    void _initData() override;
    void _updateSecond();
    void _refreshAddButton();
    void _refreshTops();
    void _refreshSelfInfo();
    void _refreshList();
    void _refreshButtonRefresh();
    void _refreshTeamRedTip();
    void _fillEnemy(D_Canvas& cell, const NewRacingEnemyInfo& enemy, int index);
    bool _rests();
    void _challenge(i64 enemy);
    void _askForOthers();
    void _addAttempt();
    void _showReports();

    D_ListBox_Binder<NewRacingEnemyInfo> m_enemies;
    const BaseFrame* m_asker = nullptr;  // the top screen at the time when the server was asked
    std::map<i64, i64> m_challenged;     // time of the last challenge, by opponent
    double m_nextAttempt = 0, m_payday = 0;
};
