/*
 * Shows two ranking lists behind two tabs, each list kept by a RankingBoard bound to its own group
 * of controls. Choosing a tab refills a list that has already come, opens one still awaited, or,
 * while the ladder rests, fills the player's own row from data at hand. Pages come back through
 * the boards' callbacks, which note in m_lists whether the list is filled or empty. The two shared
 * labels follow from that note, so _showState has to run after each change of it.
 */
#include "Classes/UI/Arena/RacingRankFrame.h"

#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/Cells/D_RacingRankCellCanvas.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Rows[] = {"RacingRankCellCanvas", "RacingRankCellCanvas2"};

// Tabs count from 0 here and from 1 in the layout: in(0, "ListViewItems") gives
// "CanvasMain.CanvasSub1.ListViewItems".
static std::string in(int tab, const char* control) {
    return FormatText("CanvasMain.CanvasSub%d.%s", {tab + 1, control});
}

static bool isLadderOpen() { return my<Player_Racing>()->CheckRacingTime(false); }

void RacingRankFrame::_initUI() {
    for (int tab = 0; tab < 2; ++tab) {
        // Static, so that the plain pointers taken from these strings stay valid after this method
        // has ended.
        static const std::string s_paths[][3] = {
            {in(0, "ListViewItems"), in(0, "NumPickerSerchCanvas"), in(0, Rows[0])},
            {in(1, "ListViewItems"), in(1, "NumPickerSerchCanvas"), in(1, Rows[1])}};
        const auto& [list, pages, own] = s_paths[tab];
        m_boards[size_t(tab)].Bind(this,
                                   {.list = list.c_str(),
                                    .pages = pages.c_str(),
                                    .own = own.c_str(),
                                    .loading = "CanvasMain.LabelLoading",
                                    .empty = "CanvasMain.CanvasEmpty",
                                    .isAlike = tab == 1,
                                    .isOpen = [] { return m_pThis->_mayTurn(); },
                                    .ownIsApart = true},
                                   tab ? &RacingRankFrame::_fillNobility : &RacingRankFrame::_fillLadder);
        m_boards[size_t(tab)].OnPage([this, tab](const MSG_RESP_RANKINFO& page) {
            m_lists[size_t(tab)] = page.entryCount ? List_Filled : List_Empty;
            if (!page.entryCount) Visible(in(tab, Rows[tab]), false);
            _showState();
        });
    }
    // The tags count from 1. The clamp keeps a stray tag, such as 0 or 3, from indexing beyond the
    // two boards.
    _bindTabClick("CanvasMain.CanvasTabs", [this](D_Control* tab) { _choose(std::clamp(tab->getTag(), 1, 2) - 1); });
}

void RacingRankFrame::_initData() {
    // Must come before the tab click: _choose would otherwise refill a board that has just been
    // told to forget its list.
    m_lists = {};
    for (RankingBoard& board : m_boards) board.Forget();
    _triggerTabClick("CanvasMain.CanvasTabs", 0);
}

void RacingRankFrame::_choose(int tab) {
    constexpr int Ladder = 4;
    m_tab = tab;
    for (int i = 0; i < 2; ++i) Visible(FormatText("CanvasMain.CanvasSub%d", {i + 1}), i == tab);
    _showState();
    if (m_lists[size_t(tab)] != List_Awaited) return m_boards[size_t(tab)].Refill(true);
    if (isLadderOpen()) return m_boards[size_t(tab)].Open(Ladder + tab);
    // The rank isn't set, since no answer from the server stands behind this row.
    const Ranked own{.user = GetUserId(),
                     .name = GetMainPlayer()->GetName(),
                     .head = my<Player_Profile>()->GetHeadInfo(),
                     .isOwn = true};
    auto* row = Get<D_Canvas>(in(tab, Rows[tab]));
    // An empty page may have hidden the row before.
    row->setVisible(true);
    m_boards[size_t(tab)].Clear();
    tab ? _fillNobility(*row, own) : _fillLadder(*row, own);
}

// Whoever turns a page once the ladder rests is told so, as if he had just come.
bool RacingRankFrame::_mayTurn() {
    if (isLadderOpen()) return true;
    // Without this, _choose would take the list for one that has come and refill it, instead of
    // showing only the player.
    m_lists[size_t(m_tab)] = List_Awaited;
    _choose(m_tab);
    return false;
}

// Both lists share the labels for loading and for an empty list.
void RacingRankFrame::_showState() {
    const E_List list = m_lists[size_t(m_tab)];
    Visible({{"CanvasMain.LabelLoading", list == List_Awaited && isLadderOpen()},
             {"CanvasMain.CanvasEmpty", list == List_Empty}});
}

template <class Cell>
static Cell* cellOf(D_Canvas& row, const char* name) {
    // The row may be the cell itself or a canvas that contains the cell under the given name.
    auto* own = dynamic_cast<Cell*>(&row);
    return own ? own : row.Get<Cell>(name);
}

void RacingRankFrame::_fillLadder(D_Canvas& row, const Ranked& player) {
    cellOf<D_RacingRankCellCanvas>(row, Rows[0])
        ->SetData({player.rank, player.head, player.user, player.name, player.isOwn});
}

void RacingRankFrame::_fillNobility(D_Canvas& row, const Ranked& player) {
    cellOf<D_RacingRankCellCanvas2>(row, Rows[1])
        ->SetData({{player.rank, player.head, player.user, player.name, player.isOwn}, int(player.secondValue)});
}
