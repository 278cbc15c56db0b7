/*
 * Shows three rankings on tabs, which get their rows in two ways. The first two tabs request their
 * whole ranking, and _gather collects the arriving pages in m_rows until the last one fills the
 * list. The scores are left to a RankingBoard, which is opened once and afterwards only asked
 * again. Opening the frame resets the tab and the flag of the scores, and closing it empties the
 * lists.
 */
#include "Classes/UI/Dispute/PTRankFrame.h"

#include "Classes/DBC/StaticDB_PTerritory.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/UI/Dispute/PTMainFrame.h"
#include "Classes/UI/Dispute/PTRewardFrame.h"

constexpr u32 LastRanking = 40;  // number of the first tab's ranking; the next tabs' numbers count down from it

void PTRankFrame::_initUI() {
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, Tabs, [this](D_Canvas& tab, int n) {
        // The layout's positions are kept because _initData moves the tabs.
        m_places[size_t(n) - 1] = tab.getPositionY();
        tab.OnClick([this, n](D_Control*) { _selTab(n - 1); });
    });
    m_lists[Tab_Match].Bind(this, "#Ranks.R_1.ListRank", &PTRankFrame::_fillWhole<Tab_Match>);
    m_lists[Tab_Fighters].Bind(this, "#Ranks.R_2.ListRank", &PTRankFrame::_fillWhole<Tab_Fighters>);
    m_scores.Bind(this,
                  {.list = "#Ranks.R_3.ListRank",
                   .pages = "#Ranks.R_3.CanvasPage",
                   .own = "#CanvasSelf",
                   .opensFirst = true,
                   .badge = "ImgRank",
                   .name = "Name",
                   .medals = "HeroChampionship"},
                  &PTRankFrame::_fillScore);
    m_scores.OnPage([this](const MSG_RESP_RANKINFO&) { m_hasScores = true; });
    Click("#BtnReward", [] { PTRewardFrame::m_pThis->Show(true); });
}

void PTRankFrame::_initData() {
    Listen(RankingArrived, &PTRankFrame::_gather);
    // Without this reset _selTab would return early if the frame was last closed on the same tab,
    // and request nothing.
    m_tab = Tab_None;
    m_hasScores = false;
    Visible("#CanvasSelf", false);
    const bool hasMatch = my<Player_PT>()->GetInfo().state != PT_Applying;
    size_t place = 0;
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, Tabs, [&](D_Canvas& tab, int n) {
        tab.setVisible(hasMatch || n - 1 == Tab_Scores);
        // Visible tabs fill the places from the first on. During the application only the scores
        // are left, and they move to the place of the first tab.
        if (tab.isVisible()) tab.setPositionY(m_places[place++]);
    });
    _selTab(hasMatch ? Tab_Match : Tab_Scores);
}

void PTRankFrame::_doClose() {
    FormBase::_doClose();
    for (auto& list : m_lists) list.BindItemDatas({});
    m_scores.Clear();
}

bool PTRankFrame::KeyBackClick() {
    if (!IsShow()) return false;
    Close(false);
    return true;
}

void PTRankFrame::_selTab(int tab) {
    if (tab == m_tab) return;
    m_tab = tab;
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, Tabs, [&](D_Canvas& button, int n) {
        button.Visible({{"N", n - 1 != tab}, {"S", n - 1 == tab}});
    });
    Get<D_Canvas>("#Ranks")->ForEach("R_%d", 1, Tabs, [&](D_Canvas& page, int n) { page.setVisible(n - 1 == tab); });
    // The tabs ask for rankings 40, 39 and 38. Once a page of the scores has arrived, coming back
    // asks again instead of opening the board anew.
    if (tab == Tab_Scores) return m_hasScores ? m_scores.AskAgain() : m_scores.Open(int(LastRanking) - tab);
    m_rows.clear();
    RequestPlayerRank(0, int(LastRanking) - tab, 0, 0);
}

// A single request brings all pages, in order.
void PTRankFrame::_gather(const MSG_RESP_RANKINFO& page) {
    constexpr int PageSize = 10;
    // Type 39 gives tab 1. A type above 40 wraps around to a huge number and fails the size check,
    // and 38, the scores, fails it too because m_lists has only two entries. Pages for a tab the
    // player has left are dropped as well.
    const u32 tab = LastRanking - page.type;
    if (tab >= m_lists.size() || int(tab) != m_tab) return;
    // The first page starts the collection again, so a repeated request doesn't double the rows.
    if (!page.pageIndex) m_rows.clear();
    const std::vector<T_PTRankData> rows = PTRankRows(page);
    m_rows.insert(m_rows.end(), rows.begin(), rows.end());
    // With 25 players page 2 is the last, since 3 * 10 >= 25. An empty ranking is bound with its
    // first page. The exchange leaves m_rows empty for the next request.
    if ((page.pageIndex + 1) * PageSize >= page.totalCount) m_lists[tab].BindItemDatas(std::exchange(m_rows, {}));
}

template <int Tab>
void PTRankFrame::_fillWhole(D_Canvas& row, const T_PTRankData& data) {
    // Only players of the current match have a colour on the map, so the other tab hides the land.
    FillPTRank(row, data, Tab == Tab_Match ? PTMainFrame::m_pThis->GetPlayerColor(data.player.userId) : TDM_NoColor);
}

void PTRankFrame::_fillScore(D_Canvas& row, const Ranked& place) {
    const T_PTerritoryDanScore* dan =
        place.isOwn ? StaticDB::GetPTerritoryDanScore(int(place.secondValue)) : StaticDB::GetPTerritoryDan(place.flag);
    row.Visible("a_2", dan);
    if (dan) row.Image("a_2", "ui/res/PTerritory/%d.png", dan->id);
    row.Text("N_2", "%d", i32(place.secondValue));
}
