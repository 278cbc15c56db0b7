/*
 * Fills the war section of the activity hall and its card, and binds the section's buttons. The
 * same controls serve two wars: world() is asked anew at each click and each drawing, so handlers
 * bound once by BindWarPanel follow whichever war is on show. ShowWarPanel derives visibility,
 * texts and greying from the season's status. The seasons and hours live in Player_GVG and
 * GVGPlayer, so a change there appears only at the next call.
 */
#include "Classes/UI/GuildWar/WarPanel.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Forts/TerritoryEnrollFrame.h"
#include "Classes/UI/GuildWar/GVGInfoPopFrame.h"
#include "Classes/UI/GuildWar/GVGRankFrame.h"
#include "Classes/UI/GuildWar/GVGThornsCampChooseFrame.h"
#include "uitoolkit/D_Canvas.h"

#define PANEL "#ActivityBottom.GVGCanvas."
#define SIGN_UP PANEL "opeCanvas."

static E_GVGWorld world() { return BattleEntraceFrame::_isShowThorns() ? GVG_Nations : GVG_Alliances; }

// The prize of the last war, of either kind.
static bool hasPrize() { return Player_GVG::m_pThis->GetSeason(GVG_Alliances).rewards; }

// Where the wars take turns, the ranking and its prizes belong to the other one until this one has begun.
static void showRanking() {
    constexpr int NothingYet = 101003;
    const Player_GVG* war = Player_GVG::m_pThis;
    const GVGSeason& season = war->GetSeason(world());
    const bool hasNotBegun =
        season.status == GVG_SigningUp || season.status == GVG_Matching || season.status == GVG_Unknown;
    // A prize still waiting opens the way to a ranking even before this war has begun.
    if (Refuse(!hasPrize() && hasNotBegun, NothingYet)) return;
    const E_GVGWorld other = world() == GVG_Nations ? GVG_Alliances : GVG_Nations;
    // The other war's ranking is shown if that war is over and this one is not under way, being
    // either not yet begun or over as well.
    if (war->GetStatus(other) == GVG_Over && (hasNotBegun || season.status == GVG_Over))
        return GVGRankFrame::m_pThis->Show(other);
    // From here on it is this war's ranking, which needs the player to have signed up or to have a
    // prize waiting.
    if (!Refuse(!season.hasSignedUp && !hasPrize(), Phrase::NotTakingPart)) GVGRankFrame::m_pThis->Show(world());
}

static void chooseCamp() {
    constexpr int SignUpFirst = 133033;
    // The camp belongs to the alliance, so the alliance must have signed up for the War of Nations
    // first.
    if (!Refuse(!Player_GVG::m_pThis->GetSeason(GVG_Nations).allianceSigned, SignUpFirst))
        GVGThornsCampChooseFrame::m_pThis->Show();
}

// ---- the hours to choose from: the nations have two

static TerritoryEnrollFrame::Scenes scenes() {
    const GVGPlayer* player = GetGVGPlayer();
    const std::array<i64, 3> times = player->GetOpenTimes();
    TerritoryEnrollFrame::Scenes scenes;
    // The comparison counts as 1 for the nations, which drops the last of the three times and
    // leaves two.
    scenes.times.assign(times.begin(), times.end() - (world() == GVG_Nations));
    std::ranges::copy(player->GetSceneCounts(), scenes.counts.begin());
    // A scene number outside the range is drawn in, so -1 selects the first.
    scenes.chosen = std::clamp(Player_GVG::m_pThis->GetScene(), 0, 2);
    scenes.mayChange = player->HaveOptAuthority(GVGOpt_Camp);
    // world() is asked when the player picks an hour, not when this handler is made.
    scenes.choose = [](int scene) { RequestGVGSceneSet(scene, u8(world())); };
    return scenes;
}

static void chooseBattlefield() {
    RequestGVGQueryScene(u8(world()));
    // The frame opens with the counts already at hand, without waiting for the answer to the
    // query. RefreshWarScenes passes newer ones to it.
    TerritoryEnrollFrame::m_pThis->Show(nullptr, scenes());
}

void RefreshWarScenes() { TerritoryEnrollFrame::m_pThis->RefreshScenes(scenes()); }

static void enter() {
    Entrance::Enter(*Entrance::Get(world() == GVG_Nations ? Function_NationsWar : Function_GuildWar));
}

void BindWarPanel(D_Paths& hall) {
    for (const char* button : {PANEL "BtnRank", PANEL "CDRank.BtnRank"}) hall.Click(button, showRanking);
    // Not every layout has the prize button, so it is looked up before it is bound.
    if (hall.GetControl(PANEL "Prize")) hall.Click(PANEL "Prize", showRanking);
    hall.Click(SIGN_UP "Perp", enter);
    hall.Click(SIGN_UP "Set", chooseBattlefield);
    hall.Click(SIGN_UP "Camp", chooseCamp);
    hall.Click(SIGN_UP "See", [] { GVGInfoPopFrame::m_pThis->Show(GVGInfo_Enrolled, GVGRanking_None, world()); });
}

void ShowWarSignUps(D_Canvas& card) {
    constexpr int SignedUp = 133003;
    const GVGSeason& season = Player_GVG::m_pThis->GetSeason(world());
    const bool signsUp = season.status == GVG_SigningUp;
    // Both labels are hidden here, and ShowWarPanel shows them again when it has a state or a
    // loading text to tell.
    card.Visible({{"CanvasAlliance", signsUp},
                  {"CanvasAlliance.Label1", false},
                  {"CanvasAlliance.Label2", false},
                  {"CanvasAlliance.LabelCount", signsUp}});
    card.Text("CanvasAlliance.LabelCount", "%s:%d/%d", GetTextInfo(SignedUp), int(season.signUps),
              int(StaticDB::GetCorpsWarInfo().GuildMan));
}

static void placeSignUps(D_Paths& hall, D_Canvas& row) {
    std::vector<D_Control*> buttons;
    // The order of the names is the order of the buttons in the row. Those that the layout lacks
    // are skipped.
    for (const char* name : {SIGN_UP "See", SIGN_UP "Set", SIGN_UP "Camp"})
        if (D_Control* button = hall.GetControl(name)) buttons.push_back(button);
    Tool_forceDoLayout(&row, 10, {.fromFarEnd = IsArial(), .controls = &buttons});
}

// A dot more each second.
static std::string loading() {
    static u32 s_seconds = 0;
    // The counter moves on with each call, so the pace is that of the caller. The remainder by 4
    // adds none to three dots to the first one, then starts again.
    return "Loading." + std::string(s_seconds++ % 4, '.');
}

void ShowWarPanel(D_Paths& hall, D_Canvas& card) {
    constexpr int HasSignedUp = 133034, MaySignUp = 133033, Enter = 59, Arrange = 133004, SignUp = 101001, Kingdom = 1;
    constexpr int OfAlliances = 925004, OfNations = 925006, AlliancesOver = 133239, NationsOver = 133001;
    // Indexed by the season's status, so the order must match the enum. A status beyond the last
    // entry has no text and is stopped before the lookup.
    constexpr int States[] = {101009, 101007, 101006, 101002, 101008, 110073};  // by status
    const Player_GVG* war = Player_GVG::m_pThis;
    const GVGSeason& season = war->GetSeason(world());
    const bool signsUp = season.status == GVG_SigningUp, isOver = season.status == GVG_Over;
    const bool isNations = world() == GVG_Nations;
    // One of three sets is shown: the sign-up buttons while signing up, CDRank when the war is
    // over, and BtnRank with BtnEnter in each other state.
    hall.Visible({{PANEL "opeCanvas", signsUp},
                  {SIGN_UP "Set", true},
                  {SIGN_UP "Camp", isNations},
                  {PANEL "CDRank", isOver},
                  {PANEL "BtnRank", !signsUp && !isOver},
                  {PANEL "BtnEnter", !signsUp && !isOver},
                  {PANEL "LabelApply", signsUp}});
    if (D_Control* prize = hall.GetControl(PANEL "Prize")) prize->setVisible(hasPrize());
    hall.Image(SIGN_UP "Camp.Img", season.camp == Kingdom ? "ui/res/BattleEntrace/b_wangguo_3.png"
                                                          : "ui/res/BattleEntrace/b_gongguo_3.png");
    if (hall.GetControl(PANEL "Name")) hall.TextId(PANEL "Name", isNations ? OfNations : OfAlliances);
    // The cast gives null both for a missing control and for one that is no canvas, and the
    // buttons then keep the layout's places.
    if (auto* row = dynamic_cast<D_Canvas*>(hall.GetControl(SIGN_UP "Canvas"))) placeSignUps(hall, *row);
    hall.TextId(PANEL "LabelApply", season.allianceSigned ? HasSignedUp : MaySignUp);
    hall.TextId(PANEL "CDRank.LabelActivity", isNations ? NationsOver : AlliancesOver);
    hall.TextId(PANEL "BtnEnter.LabelTip", Enter);
    if (hall.GetControl(SIGN_UP "Perp.LabelTip"))
        hall.TextId(SIGN_UP "Perp.LabelTip", season.hasSignedUp ? Arrange : SignUp);
    // Relies on the order of the enum: each status after GVG_Over greys the button.
    hall.Grey(PANEL "BtnEnter", season.status > GVG_Over);
    // Mirrors the refusal in showRanking. GVG_SigningUp need not be named, as the button is hidden
    // then.
    hall.Grey(PANEL "BtnRank", !hasPrize() && (season.status == GVG_Unknown || season.status == GVG_Matching));

    // Has to come before the labels are set, because it hides both of them.
    ShowWarSignUps(card);
    const bool isLoading = war->IsLoading(world());
    // With no time left or no text for the status, the card keeps just what ShowWarSignUps gave
    // it. Neither is asked while loading, when the season's figures are not used below.
    if (!isLoading && (!u32(season.left) || season.status >= std::size(States))) return;
    card.Visible({{"CanvasAlliance", true}, {"CanvasAlliance.Label1", true}, {"CanvasAlliance.Label2", !isLoading}});
    if (isLoading) return card.Text("CanvasAlliance.Label1", loading());
    card.TextId("CanvasAlliance.Label1", States[season.status]);
    card.Text("CanvasAlliance.Label2", FormatTimeLeft(u32(season.left)));
}
