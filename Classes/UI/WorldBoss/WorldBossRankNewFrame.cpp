/*
 * Shows the rankings of the world bosses, one tab for each boss that stands in the wilderness, and
 * the Legion last. Choosing a tab requests a page and meanwhile shows the one last received.
 * AppendItem stores each answer in m_pages and redraws only if its tab is on view. _bindData then
 * fills the page picker, the list and the player's own row from the stored page. Tabs count from
 * 1, while the bosses in messages and the array of lists count from 0.
 */
#include "Classes/UI/WorldBoss/WorldBossRankNewFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"
#include "Classes/UI/Common/Cells/D_WorldBossRankCell.h"

#define RANKS "CanvasMain.CanvasRank."
// Has to equal the number of entries in a full page from the server, since both the page count and
// the rank numbers are worked out with it.
constexpr int PageSize = 10;

// of("SelfInfo", 3) gives "CanvasMain.CanvasRank.SelfInfo3".
static std::string of(const char* control, int tab) { return FormatText(RANKS "%s%d", {control, tab}); }

void WorldBossRankNewFrame::Show(E_WorldBossRankNewFrameTab tab) {
    FormBase2::Show(true);
    if (!IsShow()) return;
    std::vector<int> tabs;
    // A place holds the boss's number plus 1, or 0 if it is empty. The Legion is skipped here,
    // because it is added after the loop in any case and would otherwise appear twice.
    for (u8 standing : WorldBossMgr::m_pThis->GetInfo().bossPos)
        if (standing && standing != WB_Legion + 1 && standing <= WB_Count) tabs.push_back(standing);
    tabs.push_back(WB_Legion + 1);
    const auto selected = std::ranges::find(tabs, int(tab));
    const int index = selected == tabs.end() ? -1 : int(selected - tabs.begin());
    m_tabs.BindAndSelect(std::move(tabs), index);
    // The wanted boss may have no tab at present. Nothing is selected then, so its ranking is
    // opened directly.
    if (index < 0) _changeTab(tab);
}

template <bool isOn>
static void highlight(WorldBossRankNewFrame*, D_Canvas& cell, int&) {
    cell.Visible({{"ImageSelected", isOn}, {"Label1", isOn}, {"Label2", !isOn}});
}

void WorldBossRankNewFrame::_initUI() {
    m_tabs.Bind(this, "#CanvasTabs.ListBoxTabs", &WorldBossRankNewFrame::_fillTab);
    m_tabs.OnClick(this, [](WorldBossRankNewFrame* self, D_Canvas&, int& tab) { self->_changeTab(tab); });
    m_tabs.OnHighlight(this, highlight<true>, highlight<false>);
    for (int tab = 1; tab <= WB_Count; ++tab) {
        m_lists[size_t(tab - 1)].Bind(this, of("ListView", tab), &WorldBossRankNewFrame::_fillRank);
        // The picker counts pages from 1, the requests from 0.
        Get<D_PagePickerCanvas>(of("CanvasPages", tab))->SetCallback([this](int page) { _turnTo(page - 1); });
    }
}

void WorldBossRankNewFrame::_setText() {
    constexpr int Unranked = 110124, Counting = 110125;
    TextId(RANKS "EmptyCanvas.EmptyTip", Unranked);
    TextId(RANKS "EmptyCanvas.CalculateLabel", Counting);
}

void WorldBossRankNewFrame::_initData() {
    // Pages from an earlier opening are dropped, so each tab starts again with the page that holds
    // the player.
    m_pages.clear();
    m_tab = 0;
    for (auto& list : m_lists) list.BindItemDatas({});
}

void WorldBossRankNewFrame::_fillTab(D_Canvas& cell, int tab) {
    // Indexed by tab, so entry 0 only fills the place before the first one. A further boss needs
    // an entry here.
    constexpr int Names[] = {0, 110038, 110041, 110051, 110055, 110178};
    cell.TextId("Label1", Names[tab]);
    cell.TextId("Label2", Names[tab]);
    cell.Visible({{"ImageSelected", false}, {"Label1", false}, {"Label2", true}});
}

void WorldBossRankNewFrame::_changeTab(int tab) {
    constexpr int OwnPage = -1;
    const auto known = m_pages.find(tab);
    // A tab that was seen before asks for the same page again, to bring it up to date.
    RequestWorldBossRank(known == m_pages.end() ? OwnPage : int(known->second.page), tab - 1);
    m_tab = tab;
    for (int other = 1; other <= WB_Count; ++other) {
        Visible(of("SelfInfo", other), false);
        for (const char* control : {"ListView", "CanvasPages"}) Visible(of(control, other), other == tab);
    }
    Visible({{"CanvasMain.CanvasEmpty", false}, {RANKS "EmptyCanvas", false}});
    _bindData();
}

void WorldBossRankNewFrame::_turnTo(int page) {
    // Pages can't be turned before the tab's first answer has arrived.
    if (m_pages.contains(m_tab)) RequestWorldBossRank(page, m_tab - 1);
}

void WorldBossRankNewFrame::AppendItem(const MSG_RESP_WORLDBOSS_RANKINFO* page) {
    // The kind selects a list and the page gives the ranks, so values out of range are dropped
    // before they are stored.
    if (!IsShow() || page->rankKind < 0 || page->rankKind >= WB_Count || !IsPage(page->page)) return;
    // Stored even if the player has moved on to another tab; it is shown when he comes back.
    m_pages[page->rankKind + 1] = *page;
    if (m_tab == page->rankKind + 1) _bindData();
}

void WorldBossRankNewFrame::_bindData() {
    const auto known = m_pages.find(m_tab);
    if (known == m_pages.end()) return m_lists[size_t(m_tab - 1)].BindItemDatas({});
    const MSG_RESP_WORLDBOSS_RANKINFO& page = known->second;
    // 25 entries make (25 - 1) / 10 + 1 = 3 pages, 10 make 1 and 11 make 2. An empty ranking
    // counts as one page.
    const int pages = (std::max(i32(page.total), 1) - 1) / PageSize + 1;
    Get<D_PagePickerCanvas>(of("CanvasPages", m_tab))
        ->SetPicker(u32(pages), u32(std::clamp(page.page + 1, 1, pages)), 1);
    Visible("CanvasMain.CanvasEmpty", page.total <= 0);
    _showOwn(page);
    std::vector<WB_UserRankInfo> places;
    for (WB_UserRankInfo place : page.entries()) {
        // Entries carry no rank of their own that is used here. The first one on page 2, which is
        // the third page, gets 2 * 10 + 0 + 1 = 21.
        place.rank = page.page * PageSize + int(places.size()) + 1;
        places.push_back(place);
    }
    m_lists[size_t(m_tab - 1)].BindItemDatas(std::move(places));
}

void WorldBossRankNewFrame::_showOwn(const MSG_RESP_WORLDBOSS_RANKINFO& page) {
    constexpr int Counting = -1;
    // From 1 on it is a rank, -1 means that the ranking is still being counted, and other values
    // mean unranked.
    const bool isRanked = page.selfRank >= 1;
    Visible(of("SelfInfo", m_tab), isRanked);
    Visible({{RANKS "EmptyCanvas", !isRanked},
             {RANKS "EmptyCanvas.CalculateLabel", page.selfRank == Counting},
             {RANKS "EmptyCanvas.EmptyTip", page.selfRank != Counting}});
    if (!isRanked) return;
    WB_UserRankInfo own{};
    const std::string name = GetMainPlayer()->GetName();
    // The struct starts zeroed, so a shorter name is followed by zeros; a longer one is cut to the
    // size of the field.
    std::copy_n(name.begin(), std::min(name.size(), own.name.size()), own.name.begin());
    own.score = page.selfScore;
    own.rank = page.selfRank;
    own.level = page.selfLevel;
    own.head = my<Player_Profile>()->GetHeadInfo();
    Get<D_WorldBossRankCell>(of("SelfInfo", m_tab) + ".RacingRankCellCanvas")->SetRankCell(own, m_tab, true);
}

void WorldBossRankNewFrame::_fillRank(D_Canvas& row, const WB_UserRankInfo& place) {
    row.Get<D_WorldBossRankCell>("RacingRankCellCanvas")->SetRankCell(place, m_tab, false);
}
