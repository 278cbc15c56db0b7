/*
 * Shows a ranking in a form. The board is bound once to its controls and to _fill, and _initData
 * blanks the player's own line before it opens the board on one fixed ranking. A page that comes
 * in sets that line from its own fields, while _fill adds to a row the columns that the binding
 * doesn't name.
 */
#include "Classes/UI/SeasonTournament/PvpRankFrame.h"

#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "uitoolkit/D_Canvas.h"

// Times are offsets from SeasonTimesBegin. Zero or less means there is no time, and gives an empty
// text instead of the base date.
static std::string dateOf(i64 time) { return time > 0 ? FormatTime2RegularDate(SeasonTimesBegin + time, false) : ""; }

void PvpRankFrame::_initUI() {
    constexpr int Unranked = 174060;
    m_board.Bind(this,
                 {.list = "#RankList",
                  .empty = "#N",
                  .hasTotal = false,
                  .mostPages = 10,
                  .badge = "NB",
                  .rank = "Num",
                  .avatar = "Img",
                  .name = "Name",
                  .medals = "HeroChampionship"},
                 &PvpRankFrame::_fill);
    m_board.OnPage([this](const MSG_RESP_RANKINFO& page) {
        Text("#Num", "%d", int(page.totalCount));  // in this ranking the field holds the player's points
        Text("#Time", dateOf(page.ownSecondValue));
        page.ownRank > 0 ? Text("#L_2", "%d", int(page.ownRank)) : TextId("#L_2", Unranked);
    });
}

void PvpRankFrame::_setText() {
    TextId("#T", 174058);
    TextId("#N.L", 110121);
    TextId("#L_1", 174059);
}

void PvpRankFrame::_initData() {
    constexpr int Preliminaries = 21;
    Text("#Num", "%d", int(Player_Season::m_pThis->GetInfo().points));
    Text("#L_2", "");
    Text("#Time", "");
    m_board.Open(Preliminaries);
}

void PvpRankFrame::_fill(D_Canvas& row, const Ranked& place) {
    row.Get("Img")->SetTouchEnable(false);
    row.Text("Power", "%d", place.value);
    row.Text("Num1", "%d", int(place.secondValue));
    row.Text("Time", dateOf(place.thirdValue));
}
