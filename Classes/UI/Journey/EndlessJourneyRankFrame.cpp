/*
 * Shows two rankings, each on a board of its own that asks for its pages and calls back here to
 * fill the rows. _open switches between them and _showTime, run each second, counts down to the
 * end of the one on show. The season's page number is remembered, because that page is asked for
 * again when the season ends while the form is open.
 */
#include "Classes/UI/Journey/EndlessJourneyRankFrame.h"

#include "Classes/DBC/StaticDB_EndlessSeason.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Journey/EndlessJourneyRankRewardFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

static Player_Journey* journey() { return my<Player_Journey>(); }

void EndlessJourneyRankFrame::_initUI() {
    m_group.Bind(this,
                 {.list = "#GroupRank.ListRank",
                  .mostPages = 1,
                  .keepsRows = true,
                  .badge = "ImgRank",
                  .medals = "HeroChampionship"},
                 &EndlessJourneyRankFrame::_fillGroup);
    m_season.Bind(this,
                  {.list = "#SeasonRank.ListRank",
                   .pages = "#SeasonRank.CanvasPage",
                   .own = "#SeasonRank.CanvasSelf",
                   .opensFirst = true,
                   .ownIsApart = true,
                   .keepsRows = true,
                   .badge = "ImgRank",
                   .medals = "HeroChampionship"},
                  &EndlessJourneyRankFrame::_fillSeason);
    // Keeps the number of the page that arrived last, for the repeated request in _showTime.
    m_season.OnPage([this](const MSG_RESP_RANKINFO& page) { m_page = page.pageIndex; });
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _open(tab->getTag()); });
    Click("#BtnReward", [] { EndlessJourneyRankRewardFrame::m_pThis->Show(true); });
}

// While the journey is closed, only the last season's ranking is shown.
void EndlessJourneyRankFrame::_initData() {
    Listen(SecondPassed, &EndlessJourneyRankFrame::_showTime);
    const bool isClosed = journey()->GetInfo().closed;
    // The form is reused, so rows from an earlier visit are dropped before a list is opened.
    m_group.Clear();
    m_season.Clear();
    Visible({{"#CanvasEnd", isClosed}, {"#CanvasTabs", !isClosed}});
    // With the tabs hidden the season's list is opened directly; otherwise the click on the first
    // tab leads to _open.
    isClosed ? _open(List_Season) : _triggerTabClick("#CanvasTabs.Tab1");
}

void EndlessJourneyRankFrame::_open(int list) {
    enum { OfGroup = 35, OfSeason = 36 };
    const bool isSeason = list != List_Group;
    m_list = list;
    // Noted on opening: a list opened after the season's end is final already and need not be
    // asked for twice.
    m_isOver = !TimeLeft(journey()->GetSeasonEnd());
    Visible({{"#GroupRank", !isSeason}, {"#SeasonRank", isSeason}, {"#BtnReward", isSeason}});
    isSeason ? m_season.Open(OfSeason) : m_group.Open(OfGroup);
    _showTime();
}

// At the end of a season the list becomes final, so the open page is asked for once more.
void EndlessJourneyRankFrame::_showTime() {
    const bool isSeason = m_list != List_Group;
    const i64 left = TimeLeft(isSeason ? journey()->GetSeasonEnd() : journey()->GetGroupEnd());
    Text("#CanvasTime.LabelTime", FormatTimeWith2Unit(u32(left), false));
    CentreRow(Get<D_Canvas>("#CanvasTime"), 0);
    // The order of the conditions matters, as the exchange may run only once no time is left. If
    // the season ends while page 2 is open, m_isOver turns true and page 2 is asked for; a second
    // later it is true already and nothing is sent.
    if (isSeason && !left && !std::exchange(m_isOver, true)) m_season.Ask(m_page);
}

void EndlessJourneyRankFrame::_fillGroup(D_Canvas& row, const Ranked& place) {
    row.Text("labelCount", "%d", place.value);
    const auto* rewards = StaticDB::GetGroupRankReward(journey()->GetInfo().rankGroup, place.rank);
    row.ForEach("Item%d", 1, 3, [&](D_Canvas& cell, int number) {
        // A place with a score of 0 shows no rewards, even if the table has some for its rank.
        const TypeResInfoBig* reward = rewards && place.value > 0 ? Nth(*rewards, size_t(number)) : nullptr;
        cell.setVisible(reward);
        if (reward) ItemIn(cell, true).SetTypeResInfoBig(*reward);
    });
}

void EndlessJourneyRankFrame::_fillSeason(D_Canvas& row, const Ranked& place) {
    // The board fills the player's own row through this same method, so it is told apart by its
    // address.
    const bool isOwnRow = &row == GetControl("#SeasonRank.CanvasSelf");
    // The own row shows the best score from the journey's info instead of the value in the list.
    row.Text("labelCount", "%d", isOwnRow ? journey()->GetInfo().bestIntegral : place.value);
    row.Get<D_Label>("LabelName")->SetWidthLimit(true);
}
