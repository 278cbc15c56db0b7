#pragma once
#include "Classes/Net/NetCenter/RankHandler.h"
#include "uitoolkit/D_ListBox_Binder.h"

class BaseFrame;

// Somebody's place in a ranking.
struct Ranked {
    int rank = 0;  // 0: he isn't on it
    i64 user = 0;
    std::string name{}, secondName{};  // his, and mostly his alliance's; plain text
    i32 value = 0;
    i64 secondValue = 0;
    i32 thirdValue = 0;  // in rankings of alliances: whose it is
    HeadInfo head{};
    u8 flag = 0, banner = 0;
    bool isOwn = false;
    bool operator==(const Ranked&) const = default;
};

// Where a ranking stands on its screen. What isn't there is left out.
struct RankingLook {
    const char* list;
    const char* pages = nullptr;     // the cell that turns them; without one the list grows while it is scrolled
    const char* own = nullptr;       // the user's own row
    const char* unranked = nullptr;  // in its place while he has none
    const char *loading = nullptr, *empty = nullptr;
    const char* cell = nullptr;  // in a row of the list, if it looks like the user's own
    bool tellsTurning = false;   // the loading label also shows while a page is turned
    bool opensFirst = false;     // its first page, not the one with the user
    bool hasTotal = true;        // else the server tells something else in its place
    bool tellsOwnValue = false;  // in that place: the user's value
    bool tellsSelector = false;  // in place of the user's second value
    bool isAlike = false;        // all have the second value that is told of the user
    bool needsThird = false;     // who has no third value isn't listed
    bool ownIsListed = false;    // only his own entry tells of the user: the page's fields say something else
    const char *badge = "ImageRank", *rank = "LabelRank", *avatar = "AvatarCanvas", *name = "LabelName";  // in a row
};

// A ranking of the server's, ten places to a page. It fills who stands where; the screen adds what he did:
//   m_board.Bind(this, {.list = "#ListBox", .own = "#CanvasSelf"}, &TowerRankFrame::_fill);  // (D_Canvas&, const
//   Ranked&) m_board.Open(7);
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

    // Empties it and asks for its first page, or for the one with the user if pages can be turned.
    void Open(int type, u32 selector = 0, u8 world = 0);
    void Ask(int page);  // from 0, or OwnPage
    void Clear() { m_rows.BindItemDatas({}); }
    void Refill() { m_rows.BindItemDatas(std::vector(m_rows.GetItems()), true); }  // in place

    static constexpr int OwnPage = -1;

  private:
    void _bind(BaseFrame* screen, const RankingLook& look);
    void _take(const MSG_RESP_RANKINFO& page);
    void _turnTo(int page);
    void _setPages(int count, int page);
    void _showOwn(const MSG_RESP_RANKINFO& page);
    void _fillRow(D_Canvas& row, const Ranked& place);

    BaseFrame* m_screen = nullptr;
    RankingLook m_look{};
    std::function<void(D_Canvas&, const Ranked&)> m_fill;
    std::function<void(const MSG_RESP_RANKINFO&)> m_then;
    D_ListBox_Binder<Ranked> m_rows;
    Ranked m_own;
    int m_type = -1;
    u32 m_selector = 0;
    u8 m_world = 0;
    bool m_isWaiting = false;
    int m_asked = 0, m_late = 0;  // answers that are to come; those of them that nobody wants any more
    i64 m_askedAt = 0;
};
