/*
 * Ties the numbers 10 and 11 to their screens. The feature tests are lambdas, so they run when
 * asked, not at start-up.
 */
#include "Classes/UI/Battle/Entrance.h"

static const Entrance s_entrances[] = {
    {10,
     {.screen = "DefensiveBattleNewFrame",
      .isBarred = [] { return LacksFeature(2); },
      .ranking = ScreenOf("DefensiveBattleRankFrame"),
      .help = EventHelp(EventHelp_DefensiveBattle)}},
    {11,
     {.screen = "HeroNewBattleFrame",
      .isBarred = [] { return LacksFeature(5); },
      .help = EventHelp(EventHelp_HeroTrial)}},
};
