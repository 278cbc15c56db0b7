/*
 * Registers the entrances to the alliance boss and the alliance battle. An entrance runs if the
 * player has an alliance hall and either the event's live state or IsFunctionOpen says so. Its
 * time is taken from the live state where there is one, else from FunctionTime.
 */
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Battle/Entrance.h"
#include "platform/Track.h"

// Without an alliance the pointer is null, and the boss counts as asleep.
static bool isBossAwake() {
    constexpr u8 Awake = 3;
    const auto* alliance = GetMainPlayer()->GetConsortiaMySelf();
    return alliance && alliance->boss.state == Awake;
}

// isBossAwake has to come first: it rules out the null alliance that the second half would
// dereference.
static bool canStrikeBoss() { return isBossAwake() && GetMainPlayer()->GetConsortiaMySelf()->boss.phaseTime; }

static u32 bossTime() {
    // Zero stands for no hall, no awake boss or no time left, and each of the three falls back to
    // FunctionTime.
    const u32 left = HasAllianceHall() && isBossAwake() ? TimeLeft(GetMainPlayer()->GetConsortiaMySelfBossTime()) : 0;
    return left ? KnownFunctionTime(Function_AllianceBoss, left) : FunctionTime(Function_AllianceBoss);
}

static u32 battleTime() {
    const Player_ConsortiaBattle* battle = Player_ConsortiaBattle::m_pThis;
    return battle->IsConsortiaBattleValid()
               ? KnownFunctionTime(Function_AllianceBattle, battle->GetConsortiaBattleTime())
               : FunctionTime(Function_AllianceBattle);
}

static const Entrance s_entrances[] = {
    {Function_AllianceBoss,
     {.screen = "ConsortiaBossFrame",
      .help = EventHelp(EventHelp_AllianceBoss),
      .main = {.runs = [] { return HasAllianceHall() && (canStrikeBoss() || IsFunctionOpen(Function_AllianceBoss)); },
               .left = bossTime,
               .needsTime = true,
               .opened = Track::AllianceBossOpened}}},
    {Function_AllianceBattle,
     {.screen = "ConsortiaBattleMainFrame",
      .help = EventHelp(EventHelp_AllianceBattle),
      .main = {.runs =
                   [] {
                       return HasAllianceHall() && (Player_ConsortiaBattle::m_pThis->IsConsortiaBattleValid() ||
                                                    IsFunctionOpen(Function_AllianceBattle));
                   },
               .left = battleTime,
               .needsTime = true,
               .opened = Track::AllianceBattleOpened}}},
};
