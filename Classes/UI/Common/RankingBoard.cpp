/*
 * Asks the server for pages of a ranking and fills a screen's list, page buttons and player's row
 * from the answers. Open leads through OpenAt to Ask; the answer reaches _take through the
 * listener, which builds the rows, lets _showOwn draw the player's row and gives the others to the
 * binder, which calls _fillRow. m_asked and m_late count the answers on their way, so that
 * outdated ones can be dropped. Bind has to come before Open.
 */
#include "Classes/UI/Common/RankingBoard.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

constexpr int PageSize = 10;
constexpr i64 Patience = 10;  // seconds; after that an answer counts as lost

// Parts that a ranking doesn't show have no control.
template <class T>
static T* in(D_Paths& at, const char* path) {
    return dynamic_cast<T*>(at.GetControl(path));
}

// A window that a full screen covers comes back as it was, so it takes its pages meanwhile.
static bool isOpen(BaseFrame* screen) { return screen->IsShow() || FrameManager::m_pThis->GetFrameIndex(screen) > 0; }

RankingBoard::~RankingBoard() {
    // The listener was added with the first screen, so a board that was never bound has none to
    // remove.
    if (m_screen) NC::RemoveListener({}, this);
}

void RankingBoard::_bind(BaseFrame* screen, const RankingLook& look) {
    if (!screen->GetRoot()) return;
    m_look = look;
    // Binding again replaces the look and the list, but adds no second listener.
    if (!std::exchange(m_screen, screen)) NC::AddListener(RankingArrived, this, &RankingBoard::_take);
    _bindRows(look.list);
    const auto addPage = [this](int page) {
        // Pages count from 0: with mostPages 3, pages 0, 1 and 2 are asked for.
        if (page < m_look.mostPages) Ask(page);
    };
    if (look.pages) _takePages();
    if (!look.pages && !look.isWhole) m_rows.OnAddIn(addPage, PageSize);
}

void RankingBoard::_bindRows(const char* list) {
    m_rows.Bind(m_screen, list, [this](BaseFrame*, D_Canvas& row, const Ranked& place) {
        // Rank 0 marks the empty row that hasTail adds: it keeps its room in the list but shows
        // nothing.
        row.setVisible(place.rank);
        if (place.rank) _fillRow(m_look.cell ? *row.Get<D_Canvas>(m_look.cell) : row, place);
    });
}

// Two boards may share what turns the pages: it belongs to the open one.
void RankingBoard::_takePages() {
    m_pages.Bind(
        *m_screen, m_look.pages, [this](int page) { Turn(page); },
        (m_look.hasOpenEnds ? PageBar_OpenEnds : 0) | (m_look.turnsFromShown ? PageBar_FromShown : 0));
}

static void show(BaseFrame* screen, const char* path, bool visible) {
    if (D_Control* control = path ? screen->GetControl(path) : nullptr) control->setVisible(visible);
}

void RankingBoard::Open(int type, u32 selector, u8 world) {
    // A growing list must start at page 0, since later pages are joined to earlier ones.
    OpenAt(m_look.isWhole || (m_look.pages && !m_look.opensFirst) ? OwnPage : 0, type, selector, world);
}

void RankingBoard::OpenAt(int page, int type, u32 selector, u8 world) {
    if (!m_screen) return;
    if (m_look.pages) _takePages();
    // An answer doesn't tell its selector, so older answers for the same type are counted, and ignored.
    if (type != m_type || ServerNow() - m_askedAt >= Patience) m_asked = 0;
    m_type = type;
    m_selector = selector;
    m_world = world;
    if (!m_look.keepsOwn) m_own.clear();
    if (m_look.keepsRows) {
        // The rows stay, but answers to earlier requests are outdated all the same, just as after
        // Clear.
        m_late = m_asked;
    } else {
        Clear();
        show(m_screen, m_look.empty, false);
        show(m_screen, m_look.own, false);
    }
    show(m_screen, m_look.list, true);  // not once its answer is there: by then another tab may be open
    if (m_look.besideOwn) _chooseList(false);
    show(m_screen, m_look.unranked, false);
    show(m_screen, m_look.loading, true);
    Ask(page);
}

void RankingBoard::Clear() {
    // Must come before the next Ask, whose answer would otherwise be counted as outdated too.
    m_late = m_asked;
    m_rows.BindItemDatas({});
}

void RankingBoard::Forget() {
    m_own.clear();
    m_pages.Show(0, 1);
}

void RankingBoard::Ask(int page) {
    // Asks without any check; the limits on what the player may do stand in Turn.
    m_isWaiting = true;
    ++m_asked;
    m_askedAt = ServerNow();
    RequestPlayerRank(page, m_type, m_selector, m_world);
}

void RankingBoard::Turn(int page) {
    // The type is -1 until a ranking is first opened, so there is nothing to turn before that.
    if (m_type < 0 || (m_look.isOpen && !m_look.isOpen())) return;
    // The time limit keeps a lost answer from blocking the buttons for good.
    if (m_look.turnsOnce && m_isWaiting && ServerNow() - m_askedAt < Patience) return;
    if (m_look.tellsTurning) show(m_screen, m_look.loading, true);
    Ask(page);
}

void RankingBoard::_chooseList(bool isBesideOwn) {
    show(m_screen, m_look.list, !isBesideOwn);
    show(m_screen, m_look.besideOwn, isBesideOwn);
    // The binder has to move to the list now visible before rows are given to it, which is why
    // _take calls this first.
    _bindRows(isBesideOwn ? m_look.besideOwn : m_look.list);
}

void RankingBoard::_take(const MSG_RESP_RANKINFO& page) {
    // The listener also hears answers meant for other rankings.
    if (int(page.type) != m_type) return;
    // Counted before the other checks, since an answer that is ignored has arrived as well.
    m_asked = std::max(m_asked - 1, 0);
    // If a type is opened twice in a row, m_asked is 2 and m_late 1. The first answer finds m_late
    // at 1, lowers it to 0 and is dropped; the second finds 0 and is used.
    if (std::exchange(m_late, std::max(m_late - 1, 0)) || !isOpen(m_screen)) return;
    if (m_look.tellsSelector && u32(page.ownSecondValue) != m_selector) return;
    m_isWaiting = false;
    const int index = m_look.isWhole ? 0 : page.pageIndex;
    std::vector<Ranked> rows;
    // Entries carry no rank, so it follows from their position: the third entry of page 2 gets 2 *
    // 10 + 2 + 1 = 23.
    for (const MSG_RANKUSERINFO entry : page.entries())
        rows.push_back({.rank = index * PageSize + int(rows.size()) + 1,
                        .user = entry.userId,
                        .name = entry.Name(),
                        .secondName = entry.SecondName(),
                        .value = entry.value,
                        .secondValue = m_look.isAlike ? i32(page.ownSecondValue) : entry.secondValue,
                        .thirdValue = entry.thirdValue,
                        .head = entry.head,
                        .flag = entry.flag,
                        .banner = entry.banner,
                        .isOwn = entry.userId == GetUserId()});
    // Also finds the player's entry when its user id isn't his. An ownRank of 0 or less matches
    // nothing, as ranks start at 1.
    for (Ranked& place : rows) place.isOwn |= place.rank == page.ownRank;
    const auto own = std::ranges::find(rows, true, &Ranked::isOwn);
    // Remembered before the steps below take the mark away or drop entries, so m_own keeps the
    // mark and the rank from the page.
    if (own != rows.end()) m_own[m_type] = *own;
    if (m_look.ownIsApart)
        for (Ranked& place : rows) place.isOwn = false;
    if (m_look.needsThird) {  // the others close up
        std::erase_if(rows, [](const Ranked& place) { return place.thirdValue < 1; });
        for (size_t i = 0; i < rows.size(); ++i) rows[i].rank = index * PageSize + int(i) + 1;
    }
    show(m_screen, m_look.loading, false);
    // In a growing list, an empty later page only means that the end is reached.
    show(m_screen, m_look.empty, rows.empty() && (m_look.pages || !index));
    // Before the choice of list, because this may give m_own a rank that the choice depends on.
    _showOwn(page);
    if (m_look.besideOwn) _chooseList(m_own[m_type].rank);
    if (m_look.hasTail && !rows.empty()) rows.push_back({});
    if (m_look.pages) {
        // Rounds up: 40 entries make 4 pages, 41 make 5.
        m_pages.Show(page.pageIndex, (page.totalCount + PageSize - 1) / PageSize);
        const bool isSamePage =
            !rows.empty() && !m_rows.GetItems().empty() && m_rows.GetItems()[0].rank == rows[0].rank;
        // When the page already shown arrives again, as after AskAgain, the list isn't scrolled
        // back to the top.
        m_rows.BindItemDatas(std::move(rows), isSamePage);
    } else if (index * PageSize + int(rows.size()) <= m_rows.Count() + PageSize) {  // else a page before it is missing
        // A field that holds some other value must not pass for the number of entries; 0 is given
        // instead.
        const bool hasTotal = m_look.hasTotal && !m_look.tellsOwnValue;
        m_rows.BindItemDatasOnAddIn(rows, index, hasTotal ? page.totalCount : 0);
    }
    // Last, so the screen's handler finds the rows and the player's row already up to date.
    if (m_then) m_then(page);
}

// The player's place is known from his entry on a page, or else from the fields that each page has about him. It may
// change while he reads another page, which a row beside a list of its own doesn't follow: it shows his entry.
void RankingBoard::_showOwn(const MSG_RESP_RANKINFO& page) {
    if (!m_look.own) return;
    Ranked& own = m_own[m_type];
    // If his entry was seen at rank 12 and a later page says 9, the row changes to 9. An ownRank
    // of 0 or less leaves the known rank alone.
    if (!m_look.besideOwn && own.rank && page.ownRank > 0 && page.ownRank != own.rank) {
        own.rank = page.ownRank;
        if (!m_look.ownIsListed) own.secondValue = page.ownSecondValue;
    }
    // As long as he has no rank, the row is built anew from each page. A negative rank becomes 0,
    // which means unranked.
    if (!own.rank && !m_look.ownIsListed)
        own = {.rank = std::max(page.ownRank, 0),
               .user = GetUserId(),
               .name = GetMainPlayer()->GetName(),
               .value = m_look.tellsOwnValue ? page.totalCount : page.ownValue,
               .secondValue = page.ownSecondValue,
               .head = my<Player_Profile>()->GetHeadInfo(),
               .isOwn = true};
    if (m_look.ownIsApart) {
        own.name = GetMainPlayer()->GetName();
        own.head = my<Player_Profile>()->GetHeadInfo();
        if (m_look.tellsOwnValue) own.value = page.totalCount;
    }
    const bool needsRank = m_look.unranked || m_look.besideOwn;
    // Without a replacement label or a second list, the row is shown even for a player with no
    // rank.
    const bool isShown = (own.rank || !needsRank) && (page.entryCount || !m_look.ownNeedsEntries);
    show(m_screen, m_look.own, isShown);
    show(m_screen, m_look.unranked, !isShown);
    // The layout must have this canvas whenever the look names it, as the pointer is used
    // unchecked.
    if (isShown) _fillRow(*m_screen->Get<D_Canvas>(m_look.own), own);
}

void RankingBoard::_fillRow(D_Canvas& row, const Ranked& place) {
    auto* rank = in<D_Label>(row, m_look.rank);
    // The player's row shares this method with the list, and may name its rank label differently.
    if (!rank && m_look.ownRank) rank = in<D_Label>(row, m_look.ownRank);
    if (rank) Tool_FillRankInfo(place.rank, in<D_Image>(row, m_look.badge), rank, m_look.medals);
    if (auto* avatar = in<D_AvatarCanvas>(row, m_look.avatar)) {
        avatar->SetAvatar(place.head);
        avatar->SetTouchUserId(std::max<i64>(place.user, 0));
    }
    if (auto* name = in<D_Label>(row, m_look.name)) name->SetText(place.name);
    // The screen comes last, so it can change what the board has filled in.
    m_fill(row, place);
}
