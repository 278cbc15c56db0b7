#include "Classes/UI/GuildWar/GVGRankFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/GuildWar/GVGInfoPopFrame.h"
#include "uitoolkit/D_ProgressEx.h"

#define SIDE "CanvasMain.CanvasRight"
#define CAMPS "CanvasMain.CanvasCamp."
constexpr const char* Tabs = "#CanvasTabs";

static Player_GVG* war() { return Player_GVG::m_pThis; }

void GVGRankFrame::Show(E_GVGWorld world) {
    m_world = world;
    Show(true);
}

static E_GVGInfoPopKindType kindOf(int tab) {
    constexpr E_GVGInfoPopKindType Kinds[] = {GVGRanking_Union, GVGRanking_Imperial, GVGRanking_Players,
                                              GVGRanking_Camps};
    return Kinds[tab - 11];
}

static bool waits(int tab) { return war()->IsRewardNotReceived(size_t(kindOf(tab)), GVG_Alliances); }

void GVGRankFrame::_initUI() {
    _bindTabClick(Tabs, [this](D_Control* tab) { _changeTag(tab->getTag()); });
    Click("#ButtonReward", &GVGRankFrame::_reward);
    Click("#ButtonInfo", &GVGRankFrame::_onClickButtonInfo);
    m_board.Bind(this,
                 {.list = SIDE ".ListBox",
                  .pages = SIDE ".PagePickerCanvas",
                  .own = SIDE ".CanvasSelf",
                  .unranked = SIDE ".NothingLabel",
                  .loading = SIDE ".CanvsLoading",
                  .empty = "#CanvasEmpty"},
                 &GVGRankFrame::_fill);
}

void GVGRankFrame::_initData() {
    Visible({{"#CanvasTabs.Tab3", m_world == GVG_Alliances}, {"#CanvasTabs.Tab4", m_world == GVG_Nations}});
    Listen(SecondPassed, [this](float) { _update(); });
    constexpr int Shown[] = {Rank_Players, Rank_Union, Rank_Imperial};
    const auto* last = std::end(Shown) - (m_world == GVG_Nations);
    const auto* waiting = std::find_if(Shown, last, waits);
    _triggerTabClick(Tabs, waiting == last ? 0 : size_t(waiting - Shown));
}

void GVGRankFrame::_changeTag(int tab) {
    m_tab = tab;
    m_isClosed = tab == Rank_Imperial && GetGVGPlayer()->GetSurplusGateTime() > 0;
    Visible({{SIDE, tab != Rank_Camps && !m_isClosed},
             {"CanvasMain.CanvasCamp", tab == Rank_Camps},
             {"CanvasMain.CloseImperialCity", m_isClosed},
             {"#CanvasEmpty", false}});
    RefreshReward();
    if (tab != Rank_Camps && !m_isClosed) m_board.Open(tab, 0, u8(m_world));
    _update();
}

// When the imperial cities open, their ranking appears by itself.
void GVGRankFrame::_update() {
    if (!IsShow()) return;
    const float left = GetGVGPlayer()->GetSurplusGateTime();
    if (m_isClosed && left <= 0) return _changeTag(m_tab);
    if (m_isClosed) Text("CanvasMain.CloseImperialCity.Time", FormateTimeTrim(int(std::ceil(left)), 2));
    if (m_tab != Rank_Camps) return;
    _refreshCamp();
    Text(CAMPS "LabelCD", FormateTimeTrim(int(war()->GetTime(GVG_Nations)), 2));
}

void GVGRankFrame::_fill(D_Canvas& cell, const Ranked& place) {
    const bool isPlayer = m_tab == Rank_Players;
    cell.Visible({{"AvatarCanvas", isPlayer}, {"AllianceFlagCanvas", !isPlayer}});
    if (!isPlayer) {
        cell.Get<D_AllianceFlagCanvas>("AllianceFlagCanvas")->SetFlag(place.banner);
        cell.Text("LabelName", place.secondName);
    }
    cell.Text("LabelNum", "%d", i32(place.secondValue));
    cell.Click("Star", [this](D_Control* picture) { _IconClick(picture); });
    cell.Get("Star")->SetTouchEnable(m_tab == Rank_Imperial);  // only those points need an explanation
}

// ---- the kingdom and the duchies

void GVGRankFrame::_refreshCamp() {
    enum { Kingdom = 1, ForGood = 2 };
    const GVGSeason& season = war()->GetSeason(GVG_Nations);
    const bool kingdomWins = season.outcome % 10 == Kingdom, isOver = season.outcome > ForGood,
               isOwn = season.camp == Kingdom;
    const GVGPlayer* world = GetGVGPlayer();
    std::array<u32, 2> both = season.points;
    if (world->CanMsgExcute())  // in the war's world the player gets news of each change
        both = {u32(world->GetResNum(GVGRes_Points)), u32(world->GetResNum(GVGRes_OtherPoints))};
    const auto& [first, second] = both;
    const auto show = [&](const char* side, bool wins, u32 points, u16 alliances) {
        const std::string canvas = std::string(CAMPS) + side;
        Visible(canvas + ".ImageResult", season.outcome);
        Image(canvas + ".ImageResult", wins ? "ui/res/email/rp_win.png" : "ui/res/email/rp_lost.png");
        Grey(canvas + ".Image", season.outcome && !wins);
        Text(canvas + ".LabelNum", "%d", alliances);
        Text(canvas + ".LabelPoints", "%d", points);
        Get<D_ProgressEx>(canvas + ".Progress")->SetMaximum(std::max(int(first + second), 1));
        Get<D_ProgressEx>(canvas + ".Progress")->SetContentValue(int(points));
    };
    show("Kingdom", kingdomWins, first, season.camps[0]);
    show("Duchies", !kingdomWins, second, season.camps[1]);
    Visible({{CAMPS "LabelCD", !isOver && season.left > 0}, {CAMPS "LabelResult", isOver}});
    if (isOver) TextId(CAMPS "LabelResult", isOwn ? (kingdomWins ? 133315 : 133314) : (kingdomWins ? 133312 : 133313));
}

// ---- rewards: claims those that wait, otherwise lists them

void GVGRankFrame::RefreshReward() {
    constexpr int Rewards = 101042, OfSides = 133307;
    if (!IsShow()) return;
    TextId("#ButtonReward.Label", waits(m_tab) ? Phrase::Claim : m_tab == Rank_Camps ? OfSides : Rewards);
    _refreshRedTip("#ButtonReward", waits(m_tab));
}

void GVGRankFrame::_reward() {
    GVGInfoPopFrame::m_pThis->Show(waits(m_tab) ? GVGInfo_Claim : GVGInfo_Rewards, kindOf(m_tab), m_world);
}

void GVGRankFrame::_onClickButtonInfo(D_Control*) {
    constexpr int OfNations = 133243;
    if (m_world == GVG_Nations) return AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, OfNations);
    GVGInfoPopFrame::m_pThis->Show(m_tab == Rank_Imperial ? GVGInfo_Help : GVGInfo_Points, kindOf(m_tab), m_world);
}
