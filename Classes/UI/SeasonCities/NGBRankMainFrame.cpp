/*
 * Shows two rankings behind tabs, one of alliances by division and one of persons, each run by its
 * own RankingBoard. A board is bound to its controls and to a method that fills a row, and then
 * opened. Opening the frame clicks the alliance tab, and _setListType and _setTouchType load what
 * the chosen tabs need. The player's own division, and the season's newest score, come from
 * Player_NGB.
 */
#include "Classes/UI/SeasonCities/NGBRankMainFrame.h"

#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/SeasonCities/NGBRewardFrame.h"
#include "uitoolkit/D_Label.h"

constexpr const char *Persons = "#PersonalCanvas", *Alliances = "#AllianceRank", *Tabs = "#CanvasTabs",
                     *Divisions = "#AllianceRank.TablRank", *OwnRank = "CanvasRank.LabelRank";

void NGBRankMainFrame::_initUI() {
    _bindTabClick(Tabs, [this](D_Control* tab) { _setListType(tab->getTag()); });
    _bindTabClick(Divisions, [this](D_Control* tab) { _setTouchType(tab->getTag()); });
    Click("#BtnReward", [] { NGBRewardFrame::m_pThis->Show(true); });
    m_persons.Bind(this,
                   {.list = "#PersonalCanvas.ListRank",
                    .own = "#PersonalCanvas.CanvasSelf",
                    .loading = "#PersonalCanvas.LabelLoading",
                    .empty = "#PersonalCanvas.CanvasEmpty",
                    .badge = "ImgRank",
                    .ownRank = OwnRank,
                    .medals = "HeroChampionship"},
                   &NGBRankMainFrame::_fillPerson);
    m_persons.OnPage(
        [this](const MSG_RESP_RANKINFO&) { PlaceRow(Get<D_Canvas>("#PersonalCanvas.CanvasSelf.CanvasRank"), 0); });
    m_alliances.OnPage([this](const MSG_RESP_RANKINFO&) {
        PlaceRow(Get<D_Canvas>("#AllianceRank.CanvasOwn.CanvasSelf.CanvasRank"), 0);
    });
}

void NGBRankMainFrame::_initData() {
    // Both are reset before the click, because the tab handlers compare against them: a division
    // left from the last visit would count as already shown and wouldn't load.
    m_division = 0;
    m_hasPersons = false;
    _triggerTabClick("#CanvasTabs.TabAlliance");
}

// Each ranking stays as it is while the other one is open.
void NGBRankMainFrame::_setListType(bool persons) {
    constexpr int Ranking = 27;
    Visible({{Persons, persons}, {Alliances, !persons}, {"#BtnReward", !persons}});
    if (!persons) return void(_triggerTabClick(Divisions, 0));
    // std::exchange returns the old flag, so the first visit since the frame opened opens the
    // board, and later ones call Ask on the board that is already open.
    std::exchange(m_hasPersons, true) ? m_persons.Ask(0) : m_persons.Open(Ranking);
}

void NGBRankMainFrame::_setTouchType(int division) {
    constexpr int Ranking = 28;
    // Choosing the shown division again ends here without a new request. As 0 stands for none, a
    // tab's tag has to be 1 or more to load after a reset.
    if (std::exchange(m_division, division) == division) return;
    const bool isOwn = division == my<Player_NGB>()->GetNGBInfo().division;
    Visible({{"#AllianceRank.CanvasOwn", isOwn}, {"#AllianceRank.CanvasOther", !isOwn}});
    // The player's own division uses another block of the layout, with a row for the own alliance,
    // so the board is bound anew before it opens.
    m_alliances.Bind(this,
                     {.list = isOwn ? "#AllianceRank.CanvasOwn.ListRank" : "#AllianceRank.CanvasOther.ListRank",
                      .own = "#AllianceRank.CanvasOwn.CanvasSelf",
                      .loading = "#AllianceRank.LabelLoading",
                      .empty = "#AllianceRank.CanvasEmpty",
                      .badge = "ImgRank",
                      .ownRank = OwnRank,
                      .medals = "HeroChampionship"},
                     &NGBRankMainFrame::_fillAlliance);
    m_alliances.Open(Ranking, 0, u8(division));
}

void NGBRankMainFrame::_fillPerson(D_Canvas& row, const Ranked& place) {
    row.Text("labelCount", "%lld", place.secondValue);
    const T_NGBPersonalReward* reward =
        StaticDB::GetNGBPersonalReward(my<Player_NGB>()->GetNGBInfo().division, u32(place.rank));
    // A rank can have no reward entry, or one whose section starts at 0; both give an empty list.
    const bool isRewarded = reward && reward->PlayerRankSection[0];
    row.Rewards("Item%d", isRewarded ? reward->PlayerReward : std::vector<TypeResInfoBig>{});
}

// The own row's attack score is the season's, which is newer. If the player's alliance isn't on this page, the server
// only tells its rank and victories.
void NGBRankMainFrame::_fillAlliance(D_Canvas& row, const Ranked& place) {
    const MSG_RESP_NGB_SEASON_INFO& own = my<Player_NGB>()->GetNGBInfo();
    // The row's layout tells whether it is the own row, not place.isOwn: that layout spells the
    // control labelAtt, where the list's rows have LabelAtt.
    const bool isUntold = place.isOwn && place.secondName.empty(), isOwnRow = row.GetControl("labelAtt");
    // An own row may lack the name and flag, and is then filled without them.
    if (!isOwnRow || row.GetControl("LabelName")) {
        ShowFlag(row, "FlagCanvas", isUntold ? own.banners[NGB_Own] : place.banner);
        row.Get<D_Label>("LabelName")->SetWidthLimit(true);
        row.Text("LabelName", std::string_view(isUntold ? PlainText(own.name()) : place.secondName));
    }
    row.Text(isOwnRow ? "labelAtt" : "LabelAtt", "%d", isOwnRow || isUntold ? i32(own.score[NGB_Own]) : place.value);
    row.Text(isOwnRow ? "labelCount" : "LabelCount", "%lld", place.secondValue);
}
