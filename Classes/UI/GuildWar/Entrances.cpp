#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Territory/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Territory/Player_PT.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "platform/Track.h"

constexpr int Territories = 24, Alliances = 34, PowerWar = 45, Nations = 47, Dispute = 50;
constexpr int Rules = 34598;

// ---- the war of the alliances, and that of the nations, which take turns

static void explainWar() { LongHelp(BattleEntraceFrame::_isShowThorns() ? 133240 : 133002, Rules)(); }

template <bool OfNations>
static bool isWar() {
    constexpr int Present = -1;
    Player_GVG* war = Player_GVG::m_pThis;
    const int status = war->GetStatus(Present);
    return HasAllianceHall() && !war->IsLoading(Present) && (status == 0 || status == 1) &&
           war->IsGVGThorns() == OfNations;
}

static u32 warTime() { return Player_GVG::m_pThis->GetTime(-1); }

// ---- territories

static u32 territoryTime() {
    auto* war = ConsortiaTerritoryMgr::m_pThis.get();
    return war->GetPhase() ? KnownFunctionTime(Territories, war->GetTime()) : FunctionTime(Territories);
}

static bool isTerritoryWar() {
    constexpr int Over = 4;
    const int phase = ConsortiaTerritoryMgr::m_pThis->GetPhase();
    return HasAllianceHall() && ((phase && phase != Over) || IsFunctionOpen(Territories)) && territoryTime();
}

static const Entrance s_entrances[] = {
    {Territories, {.main = {.runs = isTerritoryWar, .left = territoryTime}}},  // a tap on it opens nothing
    {Alliances,
     {.screen = "GVGNewSelectHeroForm",
      .help = explainWar,
      .main = {.runs = isWar<false>,
               .left = warTime,
               .needsTime = true,
               .leadsToHall = true,
               .opened = Track::GuildWarOpened}}},
    {Nations,
     {.screen = "GVGNewSelectHeroForm",
      .help = explainWar,
      .main = {.runs = isWar<true>, .left = warTime, .needsTime = true, .leadsToHall = true}}},
    {PowerWar,
     {.screen = "PW_MainFrame",
      .isBarred = [] { return LacksFeature(27) || !Player_PowerWar::CheckEntry(); },
      .ranking = ScreenOf("PW_RankFrame"),
      .help = ShortHelp(192006)}},
    {Dispute,
     {.screen = "PTMainFrame",
      .enter = [] { my<Player_PT>()->GoToPT(); },
      .isBarred = LacksIdleArena,
      .help = EventHelp(194702, 194703)}},
};
