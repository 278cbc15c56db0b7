/*
 * Shows a ranking by time for each difficulty. Show stores the difficulty, _initData triggers the
 * tab that belongs to it, the tab's click opens the board, and _fill writes the time of each
 * player.
 */
#include "Classes/UI/TowerDefence/TowerDefenceRankFrame.h"

#include "uitoolkit/D_Control.h"

void TowerDefenceRankFrame::Show(int difficulty) {
    m_difficulty = difficulty;
    Show(true);
}

void TowerDefenceRankFrame::_initUI() {
    constexpr int First = 15;  // ranking
    FormBase::_initUI();
    m_board.Bind(this,
                 {.list = "CanvsMain.ListBoxRank",
                  .pages = "CanvsMain.PageCanvs",
                  .own = "CanvsMain.SelfInfoCanvs",
                  .unranked = "CanvsMain.UnrankedCanvs",
                  .loading = "CanvsLoading",
                  .empty = "CanvasEmpty"},
                 &TowerDefenceRankFrame::_fill);
    // The tab's tag is added to the first ranking: tag 2 opens ranking 17.
    _bindTabClick("CanvasTabs", [this](D_Control* tab) { m_board.Open(First + tab->getTag()); });
}

void TowerDefenceRankFrame::_initData() {
    FormBase::_initData();
    // Tab names count from 1, so difficulty 0 picks CanvasTab_1.
    _triggerTabClick(FormatText("CanvasTabs.CanvasTab_%d", {m_difficulty + 1}));
}

void TowerDefenceRankFrame::_fill(D_Canvas& row, const Ranked& player) {
    constexpr int Minute = 60000, Second = 1000;
    // The value is in milliseconds: 83456 becomes 01:23.456.
    row.Text("Time", "%02d:%02d.%03d", player.value / Minute, player.value % Minute / Second, player.value % Second);
}
