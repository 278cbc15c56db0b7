/*
 * Describes how two modes, City Defence and the hero trial, appear at their entrances: the screen
 * to open, when they are barred, the progress text and the help.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/CityDefence/DefenceTexts.h"

static std::string trialLevel() {
    constexpr int Easy = 36259, Hard = 36527, LastEasy = Player_HeroTrial::LastPlain;
    const int level = Player_HeroTrial::m_pThis->GetPassed();
    // Hard levels count from 1 again. If LastEasy were 30, level 30 would read as easy L30 and
    // level 32 as hard L2.
    const bool isHard = level > LastEasy;
    return FormatText("%s L%d", {GetTextInfo(isHard ? Hard : Easy), isHard ? level - LastEasy : level});
}

// Progress and bars are given as functions, because the table is built at program start, before
// there is any player data to read.
static const Entrance s_entrances[] = {
    {Function_CityDefence,
     {.screen = "DefensiveBattleNewFrame",
      .isBarred = [] { return LacksFeature(Feature_CityDefence); },
      .progress = [] { return BattleName(Player_Defence::m_pThis->GetProgress()); },
      .ranking = ScreenOf("DefensiveBattleRankFrame"),
      .help = EventHelp(EventHelp_DefensiveBattle)}},
    {Function_HeroTrial,
     {.screen = "HeroNewBattleFrame",
      .isBarred = [] { return LacksFeature(Feature_HeroTrial); },
      .progress = trialLevel,
      .help = EventHelp(EventHelp_HeroTrial)}},
};
