/*
 * Fetches a ranking page by page and shows it under two tabs. Tabs and page buttons just send a
 * request; the list, the player's own row and the page number are filled when the answer reaches
 * RespChampionshipUserRank, which also sets m_page and m_pageCount. The page buttons work from
 * these two, so until the first answer they ask for page 0. Pages count from 0 in the code and in
 * the requests, but from 1 in the edit box.
 */
#include "Classes/UI/Arena/HeroChampionshipRankFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Championship.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/TallTab.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *List = "CanvasRankMain.MainListBox", *Own = "CanvasRankMain.ConsortiaInfoCanvs",
                     *Page = "PageCanvs.CanvasPage.CanvasPage.EditPage";
constexpr int PageSize = 10;

void HeroChampionshipRankFrame::_initUI() {
    Get<D_EditBox>(Page)->SetNumberOnly(true);
    Get<D_EditBox>(Page)->setInputMaxLength(8);
    Click("BackImg", &HeroChampionshipRankFrame::_back);
    // The test for the current tab stands here and not in _changeTab, because m_tab already is
    // Rank_All when _initData makes the first request, and that request must go out.
    Click("CanvasTab_1", [this] {
        if (m_tab != Rank_All) _changeTab(Rank_All);
    });
    Click("CanvasTab_2", [this] {
        if (m_tab != Rank_Alliance) _changeTab(Rank_Alliance);
    });
    Click("PageCanvs.CanvasPage.ImgPageSearch", &HeroChampionshipRankFrame::_search);
    Click("PageCanvs.FristCanvs", [this] { _ask(0); });
    Click("PageCanvs.PreCanvs", [this] { _ask(m_page - 1); });
    Click("PageCanvs.NextCanvs", [this] { _ask(m_page + 1); });
    Click("PageCanvs.LastCanvs", [this] { _ask(m_pageCount - 1); });
}

void HeroChampionshipRankFrame::_setText() {
    TextId("CanvasTab_1.Label", 117038);
    TextId("CanvasTab_2.Label", 36000);
}

void HeroChampionshipRankFrame::_initData() { _changeTab(Rank_All); }

void HeroChampionshipRankFrame::Show(FormBase* parent) {
    m_parent = parent;
    Show(true);
}

void HeroChampionshipRankFrame::_back() {
    Close(false);
    // m_parent is cleared as it is read, so a second call can't bring the old screen up again.
    if (FormBase* parent = std::exchange(m_parent, nullptr)) parent->Show(true);
}

void HeroChampionshipRankFrame::_changeTab(E_ChampionshipRankTab tab) {
    constexpr int NoAlliance = 113019;
    constexpr TallTab Look{80, 70};
    // Tested before anything changes, so a player without an alliance keeps his tab and list.
    if (Refuse(tab == Rank_Alliance && !GetMainPlayer()->GetConsortiaMySelf()->IsIn(), NoAlliance)) return;
    m_tab = tab;
    m_page = m_pageCount = 0;
    Visible(Own, false);
    Get<D_ListBox>(List)->RemoveAll();
    RequestHeroChampionshipUserRankInfo(tab, 0);
    for (int i : {Rank_All, Rank_Alliance}) {
        auto* canvas = Get<D_Canvas>(FormatText("CanvasTab_%d", {i + 1}));
        Look(*canvas, i == tab);
    }
}

// ---- pages

void HeroChampionshipRankFrame::_ask(int page) {
    // With no pages known, min gives -1 and max lifts it to 0. m_page moves before the answer is
    // there, so two quick taps on the next button go two pages on.
    m_page = std::max(std::min(page, m_pageCount - 1), 0);
    RequestHeroChampionshipUserRankInfo(m_tab, m_page);
}

void HeroChampionshipRankFrame::_search() {
    // Of 5 pages, a typed 3 asks for page 2, 99 for page 4, and 0 for page 0. m_page waits for the
    // answer.
    const int wanted = std::min(atoi(Get<D_EditBox>(Page)->GetText().c_str()), m_pageCount);
    RequestHeroChampionshipUserRankInfo(m_tab, std::max(wanted - 1, 0));
}

void HeroChampionshipRankFrame::RespChampionshipUserRank(const MSG_RESP_CHAMPIONSHIP_RANKINFO& page) {
    // Rounds up: 40 players fill 4 pages, 41 need 5. The sum is made in 64 bits so that a huge
    // total can't overflow. A total of 0 gives 0 pages, and page 0 still passes the next check.
    const int pages = int((i64(page.total) + PageSize - 1) / PageSize);
    if (!IsShow() || page.page < 0 || page.page > pages) return;
    auto* list = Get<D_ListBox>(List);
    list->RemoveAll();
    m_page = page.page;
    m_pageCount = pages;
    Get<D_EditBox>(Page)->SetText(std::to_string(m_page + 1));

    Visible(Own, page.rank);
    auto* own = Get<D_Canvas>(Own);
    own->Text("RankLabel", "%d", int(page.rank));
    own->Text("Name", "%s", GetMainPlayer()->GetName());
    _showTier(*own, page.segment);

    // Ranks follow from the position: page 2 begins with 21.
    int rank = m_page * PageSize;
    for (const MSG_RESP_CHAMPIONSHIP_RANKINFO::Row row : page.rows()) {
        auto* cell = list->Append()->Get<D_Canvas>("ItemCanvs");
        cell->Text("RankLabel", "%d", ++rank);
        cell->Text("Name", PlainText(TextOf(row.name)));
        _showTier(*cell, row.segment);
    }
    list->Append()->Visible("ItemCanvs", false);  // an empty row, as room below the last one
}

void HeroChampionshipRankFrame::_showTier(D_Canvas& row, i32 segment) {
    // A segment without an entry in the table gives null, and the row then says that the player
    // isn't taking part.
    const ChampionshipSegment* tier = StaticDB::GetChampionshipSegmentItem(u32(segment));
    row.TextId("SegmentLabel", tier ? tier->SegmentText : Phrase::NotTakingPart);
    row.Text("PowerLabel", tier ? std::to_string(tier->StarNum) : "");
    row.Image("StarImg", tier ? "ui/res/HeroChampionship/star.png" : "");
}
