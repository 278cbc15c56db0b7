#include "Classes/UI/GuildWar/WarPanel.h"

#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "uitoolkit/D_Canvas.h"

#define PANEL "#ActivityBottom.GVGCanvas."

static E_GVGWorld world() { return BattleEntraceFrame::_isShowThorns() ? GVG_Nations : GVG_Alliances; }

static void showRanking() {
    constexpr int TakesNoPart = 965032;
    const GVGSeason& season = Player_GVG::m_pThis->GetSeason(world());
    if (season.status == GVG_SigningUp) return OpenScreen("GVGInfoPopFrame");
    if (!Refuse(!season.hasSignedUp, TakesNoPart)) OpenScreen("GVGRankFrame");
}

static void chooseBattlefield() {
    RequestGVGQueryScene(u8(world()));
    OpenScreen("TerritoryEnrollFrame");
}

void BindWarPanel(D_Paths& hall) {
    hall.Click(PANEL "BtnRank", showRanking);
    hall.Click(PANEL "Set", chooseBattlefield);
}

void ShowWarPanel(D_Paths& hall, D_Canvas& card) {
    constexpr int HasSignedUp = 133034, MaySignUp = 133033, Enter = 914204, Arrange = 133004, SignUp = 101001;
    constexpr int EndsIn = 965041, BeginsIn = 965042, NextOneIn = 965043;
    constexpr int States[] = {EndsIn, BeginsIn, NextOneIn, NextOneIn, BeginsIn, NextOneIn};
    constexpr u32 Day = 86400;
    const Player_GVG* war = Player_GVG::m_pThis;
    const GVGSeason& season = war->GetSeason(world());
    const bool signsUp = season.status == GVG_SigningUp;
    hall.Visible({{PANEL "Set", signsUp}, {PANEL "BtnRank", !signsUp}, {PANEL "LabelApply", signsUp}});
    hall.TextId(PANEL "LabelApply", season.hasSignedUp ? HasSignedUp : MaySignUp);
    hall.TextId(PANEL "BtnEnter.Text", !signsUp ? Enter : season.hasSignedUp ? Arrange : SignUp);
    hall.Grey(PANEL "BtnEnter", season.status >= GVG_Over);

    const u32 left = war->IsLoading(world()) ? 0 : u32(season.left);
    card.Visible({{"CanvasAlliance", left > 0}, {"CanvasAlliance.LabelCount", false}});
    if (!left || season.status >= std::size(States)) return;
    card.TextId("CanvasAlliance.Label1", States[season.status]);
    card.Text("CanvasAlliance.Label2", FormateTime(left, left < Day ? Time_Seconds : Time_Minutes, true));
}
