/*
 * Holds one constant table that ties each arena function to the screen behind its entrance and to
 * small callables for that mode: what bars the way in, how its ranking and help open, and, under
 * main, whether the event runs and how long it has left. The callables keep no state. They ask the
 * player objects and the static data when they are called, so their answers follow the current
 * state. Each bar is a chain of checks joined by ||, so the first one that objects ends the chain
 * and the later ones do not run.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "Classes/UI/SeasonTournament/PvpMainFrame.h"
#include "platform/Track.h"

// Refuse hands back its condition, so true means that the way is shut. States 3 and 5 each have
// their own text; other states, 0 included, pass.
static bool isRaceShut() {
    const int state = Player_TopRace::m_pThis->GetTopRaceState();
    return Refuse(state == 3, 127097) || Refuse(state == 5, 127030);
}

// Fields that an entry leaves out keep their defaults. The bar of Function_TopRace uses the comma
// operator: once the feature check has passed, it sends RequestBattlePassInfo, drops its result
// and lets isRaceShut decide.
static const Entrance s_entrances[] = {
    {Function_Ladder,
     {.screen = "RacingNewFrame",
      .enter = [] { RacingNewFrame::m_pThis->DoRequest(); },
      .isBarred =
          [] {
              return LacksIdleArena() || LacksFeature(Feature_Ladder) || !my<Player_Racing>()->CheckRacingTime(true);
          },
      .ranking = [] { RankEntranceFrame::m_pThis->Show(Rank_Racing); },
      .help = EventHelp(EventHelp_Racing)}},
    {Function_TopRace,
     {.screen = "TopCompetFrame",
      .isBarred = [] { return LacksFeature(Feature_TopRace) || (RequestBattlePassInfo(), isRaceShut()); },
      .ranking = ScreenOf("TopRankFrame"),
      .help = EventHelp(127002, 127027),
      .main = {
          .runs =
              [] {
                  // State 0 alone is not enough; some time must be left too. With state 0 and
                  // GetTopRaceTime at 0, a FunctionTime of 600 still makes this true, while state
                  // 3 makes it false whatever the times are.
                  return !Player_TopRace::m_pThis->GetTopRaceState() &&
                         (Player_TopRace::m_pThis->GetTopRaceTime() || FunctionTime(Function_TopRace));
              },
          .left = [] { return Player_TopRace::m_pThis->GetTopRaceTime(); },
          .isBarred =
              [] { return !my<Player_Wealth>()->CheckBattlePower(StaticDB::GetBattlePassGSLimit()) || isRaceShut(); },
          .opened = Track::TopRaceOpened}}},
    {Function_League,
     {.screen = "LeagueNewFrame",
      .isBarred = [] { return LacksArena() || LacksFeature(Feature_League); },
      .help = ShortHelp(44220)}},
    {Function_Championship,
     {.screen = "HeroChampionshipFrame",
      .isBarred =
          [] {
              // The test for an open event comes last, so a player who lacks the arena or the
              // feature is told about that first.
              return LacksArena() || LacksFeature(Feature_Championship) ||
                     Refuse(!IsFunctionOpen(Function_Championship), Phrase::NothingGoesOn);
          },
      .ranking = [] { Player_HeroChampionship::m_pThis->OpenRanking(); },
      .help = EventHelp(EventHelp_Championship),
      .main = {.runs = [] { return IsFunctionOpen(Function_Championship); },
               .left = [] { return FunctionTime(Function_Championship); }}}},
    {Function_BestOfThree,
     {.screen = "Best3RacingFrame",
      .enter = [] { my<Player_Best3>()->GoToBest3Racing(); },
      .isBarred =
          [] {
              // Here the test for an open event comes before the feature check, so while the event
              // is closed the refusal is NotOpen even for a player without the feature.
              return LacksIdleArena() || Refuse(!IsFunctionOpen(Function_BestOfThree), Phrase::NotOpen) ||
                     LacksFeature(Feature_BestOfThree);
          },
      .help = EventHelp(EventHelp_BestOfThree),
      .main = {.runs = [] { return IsFunctionOpen(Function_BestOfThree); },
               .left = [] { return FunctionTime(Function_BestOfThree); }}}},
    {Function_SeasonTournament,
     {.screen = "PvpMainFrame",
      .isBarred =
          [] {
              // Season 0 means that there is none, and its refusal comes before the feature check.
              return Refuse(!PvpMainFrame::GetSeason(), Phrase::NotOpenNow) || LacksFeature(Feature_SeasonTournament);
          },
      .help = LongHelp(174057, Phrase::GoodToKnow),
      .main = {.runs =
                   [] {
                       // Read once, so that both bounds test the same value: seasons 1 and 199
                       // count as running, 0 and 200 do not.
                       const int season = PvpMainFrame::GetSeason();
                       return season >= 1 && season <= 199;
                   }}}},
};
