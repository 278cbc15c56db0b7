/*
 * Shows the ranking of one difficulty at a time, with a tab for each. A single board is bound anew
 * to the list of the tab that _open shows, and reports the pages it turns to. Their numbers are
 * kept by difficulty, so returning to a tab opens it where it was left, until the frame is set up
 * again.
 */
#include "Classes/UI/Ramparts/TowerDefenceRankFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/UI/Common/TallTab.h"
#include "uitoolkit/D_Canvas.h"

// Has to agree with the size of m_pages, which is indexed by the same numbers.
constexpr int Tabs = 3;
constexpr const char* Lists[Tabs] = {"CanvsMain.NomalCanvas.NomalList", "CanvsMain.HardCanvas.HardList",
                                     "CanvsMain.NightmareCanvas.NightmareList"};

void TowerDefenceRankFrame::Show(int difficulty) {
    // Must be set before the frame opens, as _initData opens this tab. The bool in the next call
    // picks the base's Show; an int would call this method again.
    m_difficulty = difficulty;
    Show(true);
}

void TowerDefenceRankFrame::_initUI() {
    for (int tab = 0; tab < Tabs; ++tab)
        Click(FormatText("CanvasTab_%d", {tab + 1}), [this, tab] {
            if (tab != m_difficulty) _open(tab);
        });
    // Files the page under the tab that is open when the report comes; _open sets m_difficulty
    // before it asks the board for a page.
    m_board.OnPage([this](const MSG_RESP_RANKINFO& page) { m_pages[size_t(m_difficulty)] = page.pageIndex; });
    HideLeftovers({"TitleBkgCanvs"});
}

void TowerDefenceRankFrame::_setText() {
    constexpr int Easiest = 129007;
    for (int tab = 0; tab < Tabs; ++tab) TextId(FormatText("CanvasTab_%d.Label", {tab + 1}), Easiest + tab);
}

void TowerDefenceRankFrame::_initData() {
    m_pages.fill(RankingBoard::OwnPage);
    _open(m_difficulty);
}

// The server tells the player's rank even if no page lists him.
void TowerDefenceRankFrame::_open(int difficulty) {
    constexpr int First = 15;
    constexpr TallTab Look{87, 67};
    m_difficulty = difficulty;
    for (int tab = 0; tab < Tabs; ++tab) {
        Look(*Get<D_Canvas>(FormatText("CanvasTab_%d", {tab + 1})), tab == difficulty);
        Get(Lists[tab])->GetCanvas()->setVisible(tab == difficulty);
    }
    const int rank = Player_GameSystem::m_pThis->GetTDStages()[size_t(difficulty)].rank;
    Text("CanvsMain.SelfInfoCanvs.RankLabel", rank ? std::to_string(rank) : GetTextInfo(Phrase::Unranked));
    // The player's time stays hidden until _fill meets his own row, since the stage data read here
    // gives just his rank.
    Visible({{"CanvsMain.SelfInfoCanvs", true},
             {"CanvsMain.SelfInfoCanvs.TimeLabel", false},
             {"CanvsMain.SelfInfoCanvs.Time", false}});
    m_board.Bind(this,
                 {.list = Lists[difficulty],
                  .pages = "CanvsMain.PageCanvs",
                  .loading = "CanvsLoading",
                  .empty = GetControl("CanvasEmpty") ? "CanvasEmpty" : nullptr,
                  .hasOpenEnds = true,
                  .hasTail = true,
                  .rank = "TopLabel",
                  .name = "Name"},
                 &TowerDefenceRankFrame::_fill);
    // The rankings are numbered in the order of the tabs: 15, 16 and 17.
    m_board.OpenAt(m_pages[size_t(difficulty)], First + difficulty);
}

static void showTime(D_Canvas& row, int ms) {
    constexpr int Caption = 125634, Minute = 60000, Second = 1000;
    row.TextId("TimeLabel", Caption);
    // For example, 83456 ms gives 1 minute, 23456 / 1000 = 23 seconds and a rest of 456:
    // "01:23.456".
    row.Text("Time", "%02d:%02d.%03d", ms / Minute, ms % Minute / Second, ms % Second);
}

void TowerDefenceRankFrame::_fill(D_Canvas& row, const Ranked& player) {
    showTime(row, int(player.secondValue));
    if (!player.isOwn) return;
    auto* own = Get<D_Canvas>("CanvsMain.SelfInfoCanvs");
    own->Visible({{"TimeLabel", true}, {"Time", true}});
    showTime(*own, int(player.secondValue));
}
