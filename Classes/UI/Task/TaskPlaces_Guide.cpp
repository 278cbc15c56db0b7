// The places of the growth guide, except those for heroes, which stand in TaskPlaces_GuideHeroes.cpp.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Building/PropRoomFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMainFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/Task/TaskPlace.h"

namespace {

constexpr int NoArena = 31391, NoCamp = 125643, NoWell = 194588, NoSpellRoom = 40100;

// A consortiaId of -1 stands for a player without an alliance.
bool isMember() { return !Refuse(GetMainPlayer()->GetConsortiaMySelf()->consortiaId == -1, Phrase::NoAlliance); }

// Adds the two conditions that the alliance's modes share: the hall and the membership. The hall
// replaces whatever building the row names, but an isOpen of the row's own is kept, and the
// membership is then not checked. Such a row would have to call isMember itself.
TaskPlace ofAlliance(TaskPlace place) {
    place.building = Base_AllianceHall;
    place.unbuilt = Phrase::NoAllianceHall;
    if (!place.isOpen) place.isOpen = isMember;
    return place;
}

// Two states keep the player out, each with its own text; other states count as open. Since &&
// stops at the first refusal, just one text can appear.
bool isTopRaceOpen() {
    const int state = Player_TopRace::m_pThis->GetTopRaceState();
    return !Refuse(state == 3, 127097) && !Refuse(state == 5, 127030);
}

// Opens the battle hall at this mode's card.
template <int Function, BattleEntraceTab Tab = EntraceTab_Alliance>
void showCard(const TaskWish&) {
    // Function and tab are template arguments so that each mode's card gets a plain function for
    // `open`.
    BattleEntraceFrame::m_pThis->ShowActivity(Function, Tab);
}

// The alliance's list of deeds closes before it leads on, and doesn't come back.
bool isDeed(const TaskWish& wish) { return wish.caller && wish.caller == AllianceWelfareFrame::m_pThis.existing(); }

// A deed leads to the fire itself, and the list stays if the fire can't be entered.
void showHolyFire(const TaskWish& wish) {
    // This check comes before leave, since a closed list wouldn't come back. Other callers skip
    // it, as they are led to the card in the hall and not into the fire.
    if (isDeed(wish) && HolyFireFrame::m_pThis->IsBarred()) return;
    wish.leave();
    isDeed(wish) ? HolyFireFrame::m_pThis->Show(true) : showCard<Function_HolyFire>(wish);
}

// The War of Alliances and the War of Nations take turns. A deed leads to the hall's card even while the other one is
// on.
template <int Function, bool Nations>
void showGuildWar(const TaskWish& wish) {
    constexpr int NotThisOne = 1736;
    // _isShowThorns() is true while it is the turn of the War of Nations.
    // showGuildWar<Function_GuildWar, false> is refused then, and the one with true is refused at
    // other times. The refusal comes before leave, so the guide stays open.
    if (!isDeed(wish) && Refuse(BattleEntraceFrame::_isShowThorns() != Nations, NotThisOne)) return;
    wish.leave();
    showCard<Function>(wish);
}

// Just the list of deeds closes here. Since the row sets `stays`, another caller remains open
// while the ladder is requested.
void showLadder(const TaskWish& wish) {
    if (isDeed(wish)) wish.leave();
    RacingNewFrame::m_pThis->DoRequest();
}

template <int Page>
void showWelfare(const TaskWish&) {
    AllianceWelfareFrame::m_pThis->Show(Page, true);
}

// This row doesn't set `stays`, so the caller is already closed when the realm turns out not to be
// running. No screen opens then, and GoToPlace shows the caller again if the wish asks for that.
void showRealm(const TaskWish&) {
    if (!Refuse(!Player_InfinityRealm::m_pThis->IsRunning(), Phrase::NotOpenNow))
        InfinityRealmMainFrame::m_pThis->Show();
}

// A mode that can't be entered tells why, and the guide opens again.
template <auto Enter>
void enterMode(const TaskWish& wish) {
    // The caller closes before the player's method runs, so it isn't in the way of the mode's
    // screen. The method returns false if the player can't enter, and the caller must then be
    // shown again by hand, because GoToPlace doesn't do so for rows with `stays`.
    wish.leave();
    if (!(my<Player>()->*Enter)() && wish.caller && !isDeed(wish)) wish.caller->ShowFrame();
}

// Works the other way round from enterMode: a caller other than the list of deeds closes after the
// player has got in, so a refusal leaves it as it was and nothing has to be reopened. It is closed
// directly and not through leave, so this step doesn't set it as the screen to come back to.
void enterBestOfThree(const TaskWish& wish) {
    if (isDeed(wish)) wish.leave();
    if (my<Player_Best3>()->GoToBest3Racing() && wish.caller) wish.caller->Close(false);
}

// Makes the same test as a row's `activity`, for rows that need it at another point in the order
// or together with other conditions.
bool isRunning(int mode) { return !Refuse(IsModeClosed(mode), Phrase::NotOpen); }

// A well of level 0 is still being built and counts as missing. Row 1029 calls this after
// isRunning, so a player hears that the mode is closed before he is told to build a well; a
// `building` in the row would be checked first.
bool hasWell() {
    const Building* well = GetMainPlayer()->GetBuildingByBaseId(Base_Well);
    return !Refuse(!well || !well->level, NoWell);
}

// The conditions of a row are checked in a fixed order, whatever the order here: name, building,
// `rests`, feature, activity, isOpen. For the arena, `rests` makes a real difference: rows 1, 20
// and 50 refuse one that is unfinished or being raised, while 18 and 19 accept it even at level 0,
// thanks to opensEarly. Rows with `stays` whose function never calls leave, such as 26 and 50,
// don't close the caller themselves.
const TaskPlaces s_places({
    // ---- modes for one player
    {{.guide = 9}, {.open = [](auto&) { DungenMainNewFrame::m_pThis->Show(); }}},
    {{.guide = 41}, {.screen = "PlunderNewFrame"}},
    {{.guide = 10}, {.feature = Feature_CityDefence, .screen = "DefensiveBattleNewFrame"}},
    {{.guide = 11}, {.needsName = true, .screen = "HeroNewBattleFrame"}},
    {{.guide = 2},
     {.isOpen = [] { return !Refuse(!Player_GameSystem::m_pThis->IsTDActive(), 131007); },
      .screen = "TowerDefenceFrame"}},
    {{.guide = 3},
     {.building = Base_Altar,
      .unbuilt = Phrase::NoAltar,
      .feature = Feature_RedChallenge,
      .screen = "RedChallengeFrame"}},
    {{.guide = 7}, {.open = [](auto&) { Player_Camp::m_pThis->ShowCampBoss(); }}},
    {{.guide = 8}, {.building = Base_HeroCamp, .unbuilt = NoCamp, .screen = "CampDungeonFrame"}},
    {{.guide = 15}, {.stays = true, .open = enterMode<&Player::GoToPuzzle>}},
    {{.guide = 22}, {.feature = Feature_WorldBosses, .screen = "WorldBossFrame"}},
    {{.guide = 43}, {.stays = true, .open = enterMode<&Player::GoToTowerDefenseNew>}},
    {{.guide = 46},
     {.isOpen = [] { return my<Player_Wealth>()->CheckBattlePower(StaticDB::GetEmergencyMight()); },
      .screen = "EmergencyMain"}},
    {{.guide = 52}, {.isOpen = Player_InfinityRealm::CheckPower, .open = showRealm}},
    {{.guide = 53}, {.open = showCard<Function_HeroPoker, EntraceTab_Seasons>}},

    // ---- modes against other players
    {{.guide = 1},
     {.building = Base_Arena,
      .unbuilt = NoArena,
      .rests = true,
      .feature = Feature_Ladder,
      .isOpen = [] { return my<Player_Racing>()->CheckRacingTime(true); },
      .stays = true,
      .open = showLadder}},
    {{.guide = 6}, {.feature = Feature_TopRace, .isOpen = isTopRaceOpen, .screen = "TopCompetFrame"}},
    {{.guide = 18},
     {.building = Base_Arena, .unbuilt = NoArena, .feature = Feature_League, .screen = "LeagueNewFrame"}},
    {{.guide = 19},
     {.building = Base_Arena,
      .unbuilt = NoArena,
      .isOpen =
          [] {
              // Asks for the event before the feature, the reverse of what `feature` and
              // `activity` in a row would do. While the championship is closed, the player hears
              // that, and not which feature he lacks.
              return isRunning(Function_Championship) && Player_Power::m_pThis->CheckFeatureOpen(Feature_Championship);
          },
      .screen = "HeroChampionshipFrame"}},
    {{.guide = 20},
     {.building = Base_Arena,
      .unbuilt = NoArena,
      .rests = true,
      .activity = Function_BestOfThree,
      .stays = true,
      .open = enterBestOfThree}},
    {{.guide = 35}, {.needsName = true, .screen = "RankEntranceFrame"}},
    {{.guide = 39}, {.screen = "PvpMainFrame"}},
    {{.guide = 45}, {.feature = Feature_PowerWar, .isOpen = Player_PowerWar::CheckEntry, .screen = "PW_MainFrame"}},
    {{.guide = 50},
     {.building = Base_Arena,
      .unbuilt = NoArena,
      .rests = true,
      .stays = true,
      .open = [](auto&) { my<Player_PT>()->GoToPT(); }}},

    // ---- modes for several players
    {{.guide = 16}, {.feature = Feature_TeamDungeon, .activity = Function_TeamDungeon, .screen = "TeamDungeonFrame"}},
    {{.guide = 21},
     {.isOpen = [] { return my<Player_Wealth>()->CheckBattlePower(20000) && isRunning(Function_TeamDefend); },
      .open = [](auto&) { TeamDefendFrame::m_pThis->Show(nullptr); }}},
    {{.guide = 30},
     {.isOpen = [] { return Player_Frd::m_pThis->CheckFLNeedNobility(); }, .screen = "FrdLoveDialFrame"}},
    {{.guide = 12}, ofAlliance({.screen = "ConsortiaBossFrame"})},
    {{.guide = 23}, ofAlliance({.stays = true, .open = showHolyFire})},
    {{.guide = 24}, ofAlliance({.open = showCard<Function_Forts>})},
    {{.guide = 25}, ofAlliance({.open = showCard<Function_AllianceBattle>})},
    {{.guide = 34}, ofAlliance({.stays = true, .open = showGuildWar<Function_GuildWar, false>})},
    {{.guide = 44}, ofAlliance({.open = showCard<Function_SeasonCities>})},
    {{.guide = 47}, ofAlliance({.stays = true, .open = showGuildWar<Function_NationsWar, true>})},
    {{.guide = 31}, ofAlliance({.open = showWelfare<AllianceWelfareFrame::Page_Activity>})},
    {{.guide = 32}, ofAlliance({.open = showWelfare<AllianceWelfareFrame::Page_Salary>})},
    {{.guide = 36}, ofAlliance({.open = [](auto&) { ConsortiaNewMainFrame::m_pThis->Show(); }})},
    {{.guide = 37}, ofAlliance({.screen = "CD_GuildDefendFrame"})},

    // ---- in the city
    {{.guide = 13}, {.open = [](auto&) { TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties); }}},
    {{.guide = 26}, {.stays = true, .open = [](auto&) { CashRewardFrame::m_pThis->Show(CashReward_SignIn); }}},
    {{.guide = 33}, {.open = [](auto&) { NobilityNewFrame::m_pThis->Show(true); }}},
    {{.guide = 1017},
     {.building = Base_SpellRoom,
      .unbuilt = NoSpellRoom,
      .open = [](auto&) { PropRoomFrame::m_pThis->Show(GetMainPlayer()->GetBuildingByBaseId(Base_SpellRoom)); }}},
    {{.guide = 1020}, {.open = [](auto&) { ManualFrane::m_pThis->Show(Manual_HeroSkins, -1, false, -1); }}},
    {{.guide = 1021}, {.building = Base_HeroCamp, .unbuilt = NoCamp, .screen = "HeroCampFrame"}},
    {{.guide = 1025},
     {.building = Base_HeroCamp, .unbuilt = NoCamp, .open = [](auto&) { HeroCampFrame::m_pThis->ShowCampStar(); }}},
    {{.guide = 1029},
     {.isOpen = [] { return isRunning(Function_FateDice) && hasWell(); }, .screen = "PandoraPrayFrame"}},
});

}  // namespace
