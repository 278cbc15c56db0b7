#pragma once
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Common/PageBar.h"
#include "uitoolkit/D_ListBox_Binder.h"

class BaseFrame;

// A player's or an alliance's place in a ranking.
struct Ranked {
    int rank = 0;  // 0: not in the ranking
    i64 user = 0;
    std::string name{}, secondName{};  // name and, mostly, alliance; plain text
    i32 value = 0;
    i64 secondValue = 0;
    i32 thirdValue = 0;  // in rankings of alliances: the alliance's id
    HeadInfo head{};
    u8 flag = 0, banner = 0;
    bool isOwn = false;
    bool operator==(const Ranked&) const = default;
};

// How a ranking looks on its screen. Parts that the layout lacks are left out.
struct RankingLook {
    const char* list;
    const char* pages = nullptr;     // what turns pages (PageBar); without it the list grows while the player scrolls
    const char* own = nullptr;       // the player's own row
    const char* unranked = nullptr;  // shown in place of that row if the player has no rank
    const char *loading = nullptr, *empty = nullptr;
    const char* cell = nullptr;  // part of the list's row that looks like the player's own row; null: the row itself
    const char* besideOwn = nullptr;  // the list once the player's entry was seen; until then he has no row of his own
    bool tellsTurning = false;        // the loading label also shows while a page is turned
    bool turnsOnce = false;           // no other page is asked for while an answer is awaited
    bool hasOpenEnds = false;         // the buttons that turn pages are never grey
    bool turnsFromShown = false;      // see PageBar_FromShown
    bool opensFirst = false;          // opens the first page, not the page with the player
    bool hasTotal = true;             // false: the server uses the field of the total for another value
    bool tellsOwnValue = false;       // the field of the total holds the player's value
    bool tellsSelector = false;       // the field of the player's second value repeats the selector
    bool isAlike = false;             // the player's second value holds for all entries
    bool needsThird = false;          // entries without a third value aren't listed
    int mostPages = INT_MAX;          // of a list that grows
    bool isWhole = false;             // a single page holds all entries, from the first rank on
    bool (*isOpen)() = nullptr;       // false: for now the server isn't asked for other pages
    bool ownNeedsEntries = false;     // the player's row is hidden while nobody is listed
    bool ownIsListed = false;  // the player's values stand in his list entry alone: the page's fields hold others
    bool ownIsApart = false;   // his entry looks like the others'; his row below the list shows him as he is now
    bool keepsOwn = false;     // his row of each ranking is known until Forget
    bool keepsRows = false;    // the last rows stay until the answer when the ranking is opened again
    bool hasTail = false;      // an empty row follows the last entry of a page
    const char *badge = "ImageRank", *rank = "LabelRank", *avatar = "AvatarCanvas", *name = "LabelName";  // in a row
    const char* ownRank = nullptr;   // the rank's label in the player's own row, if its name differs there
    const char* medals = "chatnew";  // the folder with the pictures for the best three
};

// A ranking of the server, ten places to a page. The board fills ranks and names; the screen's _fill(D_Canvas&, const
// Ranked&) adds each player's results:
//   m_board.Bind(this, {.list = "#ListBox", .own = "#CanvasSelf"}, &TowerRankFrame::_fill);
//   m_board.Open(7);
class RankingBoard {
  public:
    RankingBoard() = default;
    RankingBoard(const RankingBoard&) = delete;
    ~RankingBoard();

    template <class Screen>
    void Bind(Screen* screen, const RankingLook& look, void (Screen::*fill)(D_Canvas& row, const Ranked& place)) {
        m_fill = [=](D_Canvas& row, const Ranked& place) { (screen->*fill)(row, place); };
        _bind(screen, look);
    }
    void OnPage(std::function<void(const MSG_RESP_RANKINFO& page)> then) { m_then = std::move(then); }

    // Empties the board and asks for its first page, or for the page with the player if pages can be turned.
    void Open(int type, u32 selector = 0, u8 world = 0);
    void OpenAt(int page, int type, u32 selector = 0, u8 world = 0);
    void Ask(int page);  // from 0, or OwnPage
    void AskAgain() { Turn(m_pages.GetPage()); }
    void Turn(int page);  // as the player does
    void Clear();         // also drops answers that are still to come
    void Forget();        // the player's rows and the number of pages, as before the first answer
    void Refill(bool scrollsUp = false) { m_rows.BindItemDatas(std::vector(m_rows.GetItems()), !scrollsUp); }

    static constexpr int OwnPage = -1;

  private:
    void _bind(BaseFrame* screen, const RankingLook& look);
    void _bindRows(const char* list);
    void _chooseList(bool isBesideOwn);
    void _takePages();
    void _take(const MSG_RESP_RANKINFO& page);
    void _showOwn(const MSG_RESP_RANKINFO& page);
    void _fillRow(D_Canvas& row, const Ranked& place);

    BaseFrame* m_screen = nullptr;
    RankingLook m_look{};
    std::function<void(D_Canvas&, const Ranked&)> m_fill;
    std::function<void(const MSG_RESP_RANKINFO&)> m_then;
    D_ListBox_Binder<Ranked> m_rows;
    PageBar m_pages;
    std::map<int, Ranked> m_own;  // by ranking
    int m_type = -1;
    u32 m_selector = 0;
    u8 m_world = 0;
    bool m_isWaiting = false;
    int m_asked = 0, m_late = 0;  // answers that are still to come; m_late: how many of these are out of date
    i64 m_askedAt = 0;
};
