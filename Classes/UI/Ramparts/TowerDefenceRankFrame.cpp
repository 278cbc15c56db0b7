#include "Classes/UI/Ramparts/TowerDefenceRankFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "uitoolkit/D_Control.h"

void TowerDefenceRankFrame::Show(int difficulty) {
    m_difficulty = difficulty;
    Show(true);
}

void TowerDefenceRankFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "CanvsMain.ListBoxRank",
                  .pages = "CanvsMain.PageCanvs",
                  .own = "CanvsMain.SelfInfoCanvs",
                  .unranked = "CanvsMain.UnrankedCanvs",
                  .loading = "CanvsLoading",
                  .empty = "CanvasEmpty",
                  .ownIsListed = true},
                 &TowerDefenceRankFrame::_fill);
    _bindTabClick("CanvasTabs", [this](D_Control* tab) { _open(tab->getTag()); });
}

void TowerDefenceRankFrame::_initData() { _triggerTabClick(FormatText("CanvasTabs.CanvasTab_%d", {m_difficulty + 1})); }

// The server tells the player's rank even if no page lists him.
void TowerDefenceRankFrame::_open(int difficulty) {
    constexpr int First = 15, OwnRank = 31227;
    const int rank = Player_GameSystem::m_pThis->GetTDStages()[size_t(difficulty)].rank;
    Text("CanvsMain.UnrankedCanvs.Label", "%s: %s", GetTextInfo(OwnRank),
         rank ? std::to_string(rank) : GetTextInfo(Phrase::Unranked));
    m_board.Open(First + difficulty);
}

void TowerDefenceRankFrame::_fill(D_Canvas& row, const Ranked& player) {
    constexpr int Minute = 60000, Second = 1000;
    const int ms = int(player.secondValue);
    row.Text("Time", "%02d:%02d.%03d", ms / Minute, ms % Minute / Second, ms % Second);
}
