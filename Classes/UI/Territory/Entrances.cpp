/*
 * Describes two entrances to battles: one shows whether the war for territories runs and how long
 * is left, the other leads to the dispute and is barred by LacksIdleArena.
 */
#include "Classes/Logic/Territory/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Territory/Player_PT.h"
#include "Classes/UI/Battle/Entrance.h"

constexpr int Territories = 24, Dispute = 50;

static u32 territoryTime() {
    auto* war = ConsortiaTerritoryMgr::m_pThis.get();
    // In any phase but 0 the manager's own time is used; in phase 0 the function's general
    // schedule answers.
    return war->GetPhase() ? KnownFunctionTime(Territories, war->GetTime()) : FunctionTime(Territories);
}

static bool isTerritoryWar() {
    constexpr int Over = 4;
    const int phase = ConsortiaTerritoryMgr::m_pThis->GetPhase();
    // Phases other than 0 and 4 count as running by themselves; in 0 or 4 the function must be
    // open. An alliance hall and a time other than 0 are needed in every case.
    return HasAllianceHall() && ((phase && phase != Over) || IsFunctionOpen(Territories)) && territoryTime();
}

static const Entrance s_entrances[] = {
    {Territories, {.main = {.runs = isTerritoryWar, .left = territoryTime}}},
    {Dispute,
     {.screen = "PTMainFrame",
      .enter = [] { my<Player_PT>()->GoToPT(); },
      .isBarred = LacksIdleArena,
      .help = EventHelp(194702, 194703)}},
};
