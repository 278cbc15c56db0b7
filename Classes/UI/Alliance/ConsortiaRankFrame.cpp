/*
 * Fetches the alliance ranking one page at a time and shows it with a separate row for the
 * player's own alliance. _ask sends the request, and AppendItemConsortia turns the answer into
 * rows, sets the page picker and refreshes the own row. Pages count from 0 here and in the
 * messages, but from 1 in the picker. What arrives is also kept in m_known, from which a click on
 * a row takes the details for the next screen.
 */
#include "Classes/UI/Alliance/ConsortiaRankFrame.h"

#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/D_NumPickerSerchCanvas.h"
#include "Classes/UI/Common/FrameManager.h"

constexpr const char *Own = "CanvasMain.ConsortiaRankCellCanvas", *Pages = "CanvasMain.NumPickerSerchCanvas";
constexpr int PageSize = 10;

// Changed settings or names make an open ranking ask again; a hidden one does nothing, as it asks
// anyway when it opens.
static const OnConsortiaNews s_changes({News_Settings, News_Name}, [](const auto&) {
    if (auto* screen = ConsortiaRankFrame::m_pThis.Shown()) screen->onMsgConsortiaInfoChange();
});

void ConsortiaRankFrame::_initUI() {
    auto* pages = Get<D_NumPickerSerchCanvas>(Pages);
    // The picker's page 3 is index 2 in the request.
    pages->SetSerchCallback([this](int page) { _ask(page - 1); });
    pages->Click("CanvasSerch", [this, pages] { _ask(int(pages->GetSerchValue()) - 1); });
    m_ranks.Bind(this, "CanvasMain.ListViewItems", &ConsortiaRankFrame::_fill);
    const D_ListBox* list = m_ranks.GetListBox();
    // Taken once from the layout, because _fitList changes the list itself; working from its
    // current size would shrink it again with each answer.
    m_list = {list->getPosition(), list->getContentSize()};
}

void ConsortiaRankFrame::_initData() {
    Visible({{"CanvasMain.LabelLoading", true},
             {"CanvasMain.ListViewItems", false},
             {Own, false},
             {"CanvasMain.CanvasEmpty", false}});
    m_page = 0;
    RequestConsortiaMySelf();  // for his own row: its answer comes before the list's
    _ask(0);
}

void ConsortiaRankFrame::_ask(int page) { RequestRankConsortia(page, List_Ranking, ""); }

void ConsortiaRankFrame::AppendItemConsortia(const MSG_RESP_RANKCONSORTIA* page) {
    // Answers for another kind of list are dropped here.
    if (page->listKind != List_Ranking || !IsPage(page->pageIndex)) return;
    m_known.Keep(*page);
    m_page = page->pageIndex;
    const int pages = PagesOf(page->totalCount, PageSize);
    Get<D_NumPickerSerchCanvas>(Pages)->SetPickerSerch(u32(pages), u32(m_page + 1), 1);
    std::vector<T_RankAllianceCustomData> ranks;
    // ranks.size() counts the rows already added, so the first alliance on page index 2 gets rank
    // 2 * 10 + 0 + 1 = 21.
    for (const MSG_RESP_RANKCONSORTIA_TEMP alliance : page->entries())
        ranks.push_back({.rank = m_page * PageSize + int(ranks.size()) + 1,
                         .bannerId = alliance.bannerId,
                         .consortiaId = alliance.consortiaId,
                         .name = PlainText(TextOf(alliance.name)),
                         .power = alliance.power});
    Visible({{"CanvasMain.LabelLoading", false},
             {"CanvasMain.ListViewItems", true},
             {"CanvasMain.CanvasEmpty", ranks.empty()}});
    _fitList(my<Player_Consortia>()->IsInAlliance());
    m_ranks.BindItemDatas(ranks);
    _refreshMyInfo();
}

// Makes room for the row of the player's alliance, if he has one.
void ConsortiaRankFrame::_fitList(bool isMember) {
    // The position moves by the height of the row and the size shrinks by as much, so their sum
    // stays the same: y 20 and height 500 with a row of 60 become 80 and 440. Without an alliance
    // the list gets its layout size back.
    const float taken = isMember ? Get(Own)->getContentSize().height : 0;
    D_ListBox* list = m_ranks.GetListBox();
    list->setPosition({m_list.origin.x, m_list.origin.y + taken});
    list->setContentSize({m_list.size.width, m_list.size.height - taken});
}

void ConsortiaRankFrame::_fill(D_Canvas& cell, const T_RankAllianceCustomData& alliance) {
    if (auto* row = cell.Get<D_ConsortiaRankCellCanvas>("ConsortiaRankCellCanvas"))
        row->SetRankAlliance(alliance, [this, id = alliance.consortiaId] { _open(id); });
}

void ConsortiaRankFrame::_refreshMyInfo() {
    const MSG_RESP_CONSORTIAMYSELF& own = *GetMainPlayer()->GetConsortiaMySelf();
    // The visibility is set before the return, so the row also disappears for a player who has
    // left his alliance.
    Visible(Own, own.IsIn());
    if (!own.IsIn()) return;
    const T_RankAllianceCustomData row{.rank = i32(own.rank),
                                       .bannerId = own.bannerId,
                                       .consortiaId = own.consortiaId,
                                       .name = PlainText(own.name()),
                                       .power = i32(own.power),
                                       .mine = true};
    Get<D_ConsortiaRankCellCanvas>(Own)->SetRankAlliance(row, [this] { _openOwn(); });
}

void ConsortiaRankFrame::_open(int id) {
    const MSG_RESP_RANKCONSORTIA_TEMP* alliance = m_known.Find(id);
    // A click does nothing until both messages about this alliance have come.
    if (!alliance) return;
    if (id == GetMainPlayer()->GetConsortiaMySelf()->consortiaId) return _openOwn();
    Close(false);
    // The pointer leads into m_known, so closing the screen must not empty that map.
    ConsortiaNewViewFrame::m_pThis->Show(*alliance, m_known.GetLastBattle(id));
}

void ConsortiaRankFrame::_openOwn() {
    Close(false);
    ConsortiaNewMainFrame* main = ConsortiaNewMainFrame::m_pThis;
    // At index -1 the main screen is not among the manager's frames and is shown anew; otherwise
    // the manager goes back to the one it has.
    if (FrameManager::m_pThis->GetFrameIndex(main) == -1)
        main->Show();
    else
        FrameManager::m_pThis->PopFrame(main, true, false);
}
