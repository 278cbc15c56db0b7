// The places of tasks in battles, with other players, or with items.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/Task/TaskPlace.h"

namespace {

// Message numbers for refusals, used where Phrase has no name in this file.
constexpr int NoArena = 31391, NoSmithy = 160406, NothingToDo = 141004;

// Mind the direction: bounties are refused while CanUseRefreshCDCard is true, and the place opens
// when it is false.
bool canTakeBounties() { return !Refuse(TaskCollectionFrame::m_pThis->CanUseRefreshCDCard(), 40092); }

void openAlliance(const TaskWish& wish) {
    // Three cases follow. Without a hall the shop opens, with a hall at level 0 there is only a
    // message, and with a hall at level 1 or more the alliance window opens.
    const Building* hall = GetMainPlayer()->GetBuildingByBaseId(Base_AllianceHall);
    // The hall is tested before Refuse, whose argument already reads the level and would fail on a
    // null hall. Returning before wish.leave() keeps the user where they were, as the entry is
    // listed with .stays.
    if (hall && Refuse(!hall->level, NothingToDo)) return;
    wish.leave();
    if (hall) return ConsortiaNewMainFrame::m_pThis->Show();
    // A building number above 0 in the wish opens the shop with the guide to that building; with 0
    // or less the shop opens on a fixed type.
    wish.building > 0 ? ShopFrame::m_pThis->ShowBuildingGuide(wish.building, true)
                      : ShopFrame::m_pThis->Show(E_SHOPTYPE(2));
}

void openAllianceBattles(const TaskWish&) { BattleEntraceFrame::m_pThis->Show(EntraceTab_Alliance, false); }

bool mayRace() { return my<Player_Racing>()->CheckRacingTime(true); }
// Asks about the racing time with false, where mayRace passes true, and shows the alert window
// itself when the ladder is closed.
bool tellsWhenLadderRests() {
    const bool isOpen = my<Player_Racing>()->CheckRacingTime(false);
    if (!isOpen) AlertFrame::m_pThis->Show(Alert_RacingTip, true);
    return isOpen;
}
void race(const TaskWish&) { RacingNewFrame::m_pThis->DoRequest(); }
// The caller closes for closed races, too.
void raceIfOpen(const TaskWish& wish) {
    // The time is checked inside .open rather than .isOpen, so a closed race doesn't stop the
    // caller from going ahead; it merely sends no request.
    if (mayRace()) race(wish);
}

// The message is a template argument so that each instance remains a function without parameters,
// as .isOpen needs. Task 7 refuses with NotOpen and pass 7 with NotOpenNow, under the same
// condition.
template <int Otherwise>
bool isTowerDefence() {
    Player_GameSystem* modes = Player_GameSystem::m_pThis;
    // Refused only when the mode is inactive and no reward is waiting. A reward left over after
    // the end still lets the user in.
    return !Refuse(!modes->IsTDActive() && !modes->IsHaveTDReward(), Otherwise);
}

// Both must hold: a state of 0 and a time other than 0. No message is given here, unlike in
// isRedChallenge.
bool isTopRace() { return !Player_TopRace::m_pThis->GetTopRaceState() && Player_TopRace::m_pThis->GetTopRaceTime(); }
bool isRedChallenge() { return !Refuse(!Player_GameSystem::m_pThis->IsRCActive(), Phrase::NotOpenNow); }

// Silent by itself. Pass 12 uses it as it is, while task 12 wraps it in Refuse to add a message.
bool isCampBoss() { return !Player_Camp::m_pThis->GetBossSeasonState(); }
void showCampBoss(const TaskWish&) { Player_Camp::m_pThis->ShowCampBoss(); }

void enterSandTable(const TaskWish& wish) {
    // GoToPuzzle goes first and its answer decides: the task window is left only if the way was
    // open. That is why task 8 is listed with .stays.
    if (my<Player_ModeEntries>()->GoToPuzzle()) wish.leave();
}

// The answer is dropped here, since the entries that use this aren't listed with .stays and
// leaving isn't this function's job.
void tryTheSandTable(const TaskWish&) { my<Player_ModeEntries>()->GoToPuzzle(); }

bool hasArena() { return !Refuse(!GetMainPlayer()->GetBuildingByBaseId(Base_Arena), NoArena); }
// The racing time is asked only when the arena is built, so a user without one hears about the
// arena and not about the time as well.
bool mayRaceInArena() { return !Refuse(!my<Player_Building>()->IsBuilt(Base_Arena), NoArena) && mayRace(); }

// The ladder's entries share the arena and the feature but treat closed races differently. Task 3
// and event 3 are stopped by mayRace, event 4 by tellsWhenLadderRests with its alert, and pass 3
// and event 7 go through and check in raceIfOpen. Pass 29 has an empty place, with neither
// conditions nor a screen. Pass 35 has conditions but names no screen and no function to open one.
const TaskPlaces s_places({
    {{.task = 1, .pass = 1}, {.open = [](auto&) { DungenMainNewFrame::m_pThis->ShowDungen(DungenTab_Normal); }}},
    {{.task = 2, .pass = 2}, {.screen = "PlunderNewFrame"}},
    {{.bounty = 117}, {.needsName = true, .isOpen = mayRaceInArena, .open = race}},
    {{.task = 3},
     {.building = Base_Arena, .unbuilt = NoArena, .feature = Feature_Ladder, .isOpen = mayRace, .open = race}},
    {{.pass = 3, .event = 7},
     {.building = Base_Arena, .unbuilt = NoArena, .feature = Feature_Ladder, .open = raceIfOpen}},
    {{.event = 3},
     {.building = Base_Arena,
      .unbuilt = NoArena,
      .rests = true,
      .feature = Feature_Ladder,
      .isOpen = mayRace,
      .open = race}},
    {{.event = 4},
     {.building = Base_Arena,
      .unbuilt = NoArena,
      .feature = Feature_Ladder,
      .isOpen = tellsWhenLadderRests,
      .open = race}},
    {{.task = 4, .pass = 4}, {.feature = Feature_CityDefence, .screen = "DefensiveBattleNewFrame"}},
    {{.task = 5, .pass = 5}, {.needsName = true, .feature = Feature_HeroTrial, .screen = "HeroNewBattleFrame"}},
    {{.task = 6, .pass = 6},
     {.feature = Feature_TeamDungeon, .activity = Function_TeamDungeon, .screen = "TeamDungeonFrame"}},
    {{.task = 7}, {.isOpen = isTowerDefence<Phrase::NotOpen>, .screen = "TowerDefenceFrame"}},
    {{.pass = 7}, {.isOpen = isTowerDefence<Phrase::NotOpenNow>, .screen = "TowerDefenceFrame"}},
    {{.task = 8}, {.stays = true, .open = enterSandTable}},
    {{.pass = 8}, {.open = tryTheSandTable}},
    {{.bounty = 115}, {.needsName = true, .open = tryTheSandTable}},
    {{.task = 9}, {.screen = "TopCompetFrame", .stays = true}},
    {{.pass = 9}, {.isOpen = isTopRace, .screen = "TopCompetFrame"}},
    {{.task = 10, .pass = 10},
     {.feature = Feature_TeamDungeon,
      .activity = Function_TeamDefend,
      .open = [](auto&) { TeamDefendFrame::m_pThis->Show(nullptr); }}},
    {{.task = 12}, {.isOpen = [] { return !Refuse(!isCampBoss(), Phrase::NotOpen); }, .open = showCampBoss}},
    {{.pass = 12}, {.isOpen = isCampBoss, .open = showCampBoss}},
    {{.task = 13, .pass = 13}, {.open = [](auto&) { FrdLoveDialFrame::m_pThis->OnMapDialClick(); }}},
    {{.task = 19, .pass = 19}, {.needsName = true, .open = [](auto&) { FriendFrame::m_pThis->ShowFriend(); }}},
    {{.task = 20, .pass = 20},
     {.isOpen = canTakeBounties,
      .open = [](auto&) { TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties); }}},
    {{.task = 101, .pass = 101},
     {.open = [](auto&) { TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Daily); }}},
    {{.task = 23, .pass = 25},
     {.building = Base_Arena, .unbuilt = NoArena, .feature = Feature_League, .screen = "LeagueNewFrame"}},
    {{.task = 24}, {.stays = true, .open = openAlliance}},
    {{.pass = 23},
     {.building = Base_Smithy, .unbuilt = NoSmithy, .open = [](auto&) { EquipExtraFrame::m_pThis->Show(); }}},
    {{.pass = 24}, {.open = openAllianceBattles}},
    {{.pass = 26}, {.open = [](auto&) { CashRewardFrame::m_pThis->Show(CashReward_SignIn); }}},
    {{.pass = 29}, {}},
    {{.pass = 30}, {.open = openAllianceBattles}},
    {{.pass = 31}, {.activity = Function_RedChallenge, .isOpen = isRedChallenge, .screen = "RedChallengeFrame"}},
    {{.pass = 32},
     {.building = Base_Smithy,
      .unbuilt = NoSmithy,
      .open = [](auto&) { EquipStorageFrame::m_pThis->Show(EquipStorage_Tasks, true); }}},
    {{.pass = 33},
     {.feature = Feature_SeasonTournament, .activity = Function_SeasonTournament, .screen = "PvpMainFrame"}},
    {{.pass = 34}, {.activity = Function_Championship, .screen = "HeroChampionshipFrame"}},
    {{.pass = 35}, {.feature = Feature_BestOfThree, .activity = Function_BestOfThree, .isOpen = hasArena}},
    {{.pass = 36},
     {.building = Base_Smithy,
      .unbuilt = NoSmithy,
      .open = [](auto&) { EquipStorageFrame::m_pThis->Show(EquipStorage_Equipment, true); }}},
    {{.pass = 39}, {.open = [](auto&) { ItemEntranceFrame::m_pThis->Show(ItemEntrance_Runes, false); }}},
});

}  // namespace
