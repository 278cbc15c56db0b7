// Where the growth guide leads, but for what is about heroes: that stands beside the tasks for them.
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_GameSystem.h"
#include "Classes/Logic/Player_InfinityRealm.h"
#include "Classes/Logic/Player_Power.h"
#include "Classes/Logic/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Arena/LeagueNewFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Building/PropRoomFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Task/ManualFrane.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/Task/TaskPlace.h"

namespace {

constexpr u16 HeroAltar = 2, Arena = 11, SpellRoom = 12, AllianceHall = 21, Well = 26, HeroCamp = 80;
constexpr int NoAltar = 34219, NoArena = 31391, NoAllianceHall = 40090, NoCamp = 125643, NoWell = 194588;

bool isArenaIdle() {
    constexpr int NothingToDo = 141004;
    const Building* arena = GetMainPlayer()->GetBuildingByBaseId(Arena);
    return !Refuse(!arena, NoArena) && !Refuse(!arena->level || !arena->idle, NothingToDo);
}

bool isMember() { return !Refuse(GetMainPlayer()->GetConsortiaMySelf()->consortiaId == -1, 40601); }

bool isTopRaceOpen() {
    const int state = GetMainPlayer()->GetTopRaceState();
    return !Refuse(state == 3, 127097) && !Refuse(state == 5, 127030);
}

// A card of the battle hall, on the tab that has it.
template <int Function, BattleEntraceTab Tab = EntraceTab_Alliance>
void showCard(const TaskWish&) {
    BattleEntraceFrame::m_pThis->Show(Tab, false);
    BattleEntraceFrame::m_pThis->TouchActivity(Function);
}

template <int Page>
void showWelfare(const TaskWish&) {
    AllianceWelfareFrame::m_pThis->Show(Page, true);
}

bool hasRealmPower() {
    constexpr int Seasons = 4, Realm = 52;
    const T_EntraceInfo* card = StaticDB::GetBattleEntraceInfoByFunID(Seasons, Realm);
    return !card || GetMainPlayer()->CheckBattlePower(card->Ability[0]);
}

void showRealm(const TaskWish&) {
    const int state = Player_InfinityRealm::m_pThis->GetState();
    if (!Refuse(state == 0 || state == 5, 44035)) OpenPlace("InfinityRealmMainFrame");
}

void enterSandTable(const TaskWish& wish) {
    wish.leave();
    if (!GetMainPlayer()->GoToPuzzle() && wish.caller) wish.caller->ShowFrame();
}

const TaskPlaces s_places({
    // ---- alone
    {{.guide = 9}, {.open = [](auto&) { DungenMainNewFrame::m_pThis->Show(); }}},
    {{.guide = 41}, {.open = [](auto&) { OpenPlace("PlunderNewFrame"); }}},
    {{.guide = 10}, {.feature = 2, .open = [](auto&) { OpenPlace("DefensiveBattleNewFrame"); }}},
    {{.guide = 11}, {.needsName = true, .open = [](auto&) { OpenPlace("HeroNewBattleFrame"); }}},
    {{.guide = 2},
     {.isOpen = [] { return !Refuse(!Player_GameSystem::m_pThis->IsTDActive(), 131007); },
      .open = [](auto&) { OpenPlace("TowerDefenceFrame"); }}},
    {{.guide = 3},
     {.building = HeroAltar, .unbuilt = NoAltar, .feature = 17, .open = [](auto&) { OpenPlace("RedChallengeFrame"); }}},
    {{.guide = 7}, {.open = [](auto&) { OpenPlace("CampBossFrame"); }}},
    {{.guide = 8}, {.building = HeroCamp, .unbuilt = NoCamp, .open = [](auto&) { OpenPlace("CampDungeonFrame"); }}},
    {{.guide = 15}, {.stays = true, .open = enterSandTable}},
    {{.guide = 22}, {.feature = 6, .open = [](auto&) { OpenPlace("WorldBossFrame"); }}},
    {{.guide = 43}, {.open = [](auto&) { GetMainPlayer()->GoToTowerDefenseNew(); }}},
    {{.guide = 46}, {.open = [](auto&) { OpenPlace("EmergencyMain"); }}},
    {{.guide = 52}, {.isOpen = hasRealmPower, .open = showRealm}},
    {{.guide = 53}, {.open = showCard<53, EntraceTab_Seasons>}},

    // ---- against others
    {{.guide = 1},
     {.feature = 1,
      .isOpen = [] { return isArenaIdle() && GetMainPlayer()->CheckRacingTime(true); },
      .open = [](auto&) { RacingNewFrame::m_pThis->DoRequest(); }}},
    {{.guide = 6}, {.feature = 14, .isOpen = isTopRaceOpen, .open = [](auto&) { OpenPlace("TopCompetFrame"); }}},
    {{.guide = 18},
     {.feature = 7,
      .isOpen = [] { return !Refuse(!GetMainPlayer()->GetBuildingByBaseId(Arena), NoArena); },
      .open = [](auto&) { LeagueNewFrame::m_pThis->Show(); }}},
    {{.guide = 19},
     {.feature = 10,
      .activity = 19,
      .isOpen = [] { return !Refuse(!GetMainPlayer()->GetBuildingByBaseId(Arena), NoArena); },
      .open = [](auto&) { HeroChampionshipFrame::m_pThis->Show(true); }}},
    {{.guide = 20}, {.activity = 20, .isOpen = isArenaIdle, .open = [](auto&) { GetMainPlayer()->GoToBest3Racing(); }}},
    {{.guide = 35}, {.needsName = true, .open = [](auto&) { OpenPlace("RankEntranceFrame"); }}},
    {{.guide = 39}, {.open = [](auto&) { OpenPlace("PvpMainFrame"); }}},
    {{.guide = 45}, {.feature = 27, .open = [](auto&) { OpenPlace("PW_MainFrame"); }}},
    {{.guide = 50}, {.isOpen = isArenaIdle, .stays = true, .open = [](auto&) { GetMainPlayer()->GoToPT(); }}},

    // ---- together
    {{.guide = 16}, {.feature = 4, .activity = 16, .open = [](auto&) { OpenPlace("TeamDungeonFrame"); }}},
    {{.guide = 21},
     {.activity = 21,
      .isOpen = [] { return GetMainPlayer()->CheckBattlePower(20000); },
      .open = [](auto&) { TeamDefendFrame::m_pThis->Show(nullptr); }}},
    {{.guide = 30}, {.open = [](auto&) { OpenPlace("FrdLoveDialFrame"); }}},
    {{.guide = 12},
     {.building = AllianceHall,
      .unbuilt = NoAllianceHall,
      .isOpen = isMember,
      .open = [](auto&) { OpenPlace("ConsortiaBossFrame"); }}},
    {{.guide = 23}, {.building = AllianceHall, .unbuilt = NoAllianceHall, .isOpen = isMember, .open = showCard<23>}},
    {{.guide = 24}, {.building = AllianceHall, .unbuilt = NoAllianceHall, .isOpen = isMember, .open = showCard<24>}},
    {{.guide = 25}, {.building = AllianceHall, .unbuilt = NoAllianceHall, .isOpen = isMember, .open = showCard<25>}},
    {{.guide = 34}, {.building = AllianceHall, .unbuilt = NoAllianceHall, .isOpen = isMember, .open = showCard<34>}},
    {{.guide = 44}, {.building = AllianceHall, .unbuilt = NoAllianceHall, .isOpen = isMember, .open = showCard<44>}},
    {{.guide = 47}, {.building = AllianceHall, .unbuilt = NoAllianceHall, .isOpen = isMember, .open = showCard<47>}},
    {{.guide = 31}, {.building = AllianceHall, .unbuilt = NoAllianceHall, .isOpen = isMember, .open = showWelfare<1>}},
    {{.guide = 32}, {.building = AllianceHall, .unbuilt = NoAllianceHall, .isOpen = isMember, .open = showWelfare<2>}},
    {{.guide = 36},
     {.building = AllianceHall,
      .unbuilt = NoAllianceHall,
      .isOpen = isMember,
      .open = [](auto&) { ConsortiaNewMainFrame::m_pThis->Show(); }}},
    {{.guide = 37},
     {.building = AllianceHall,
      .unbuilt = NoAllianceHall,
      .isOpen = isMember,
      .open = [](auto&) { OpenPlace("CD_GuildDefendFrame"); }}},

    // ---- in the city
    {{.guide = 13}, {.open = [](auto&) { TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties); }}},
    {{.guide = 26}, {.stays = true, .open = [](auto&) { CashRewardFrame::m_pThis->Show(CashReward_SignIn); }}},
    {{.guide = 33}, {.open = [](auto&) { NobilityNewFrame::m_pThis->Show(true); }}},
    {{.guide = 1017},
     {.open = [](auto&) { PropRoomFrame::m_pThis->Show(GetMainPlayer()->GetBuildingByBaseId(SpellRoom)); }}},
    {{.guide = 1020}, {.open = [](auto&) { ManualFrane::m_pThis->Show(119001, -1, false, -1); }}},
    {{.guide = 1021}, {.building = HeroCamp, .unbuilt = NoCamp, .open = [](auto&) { OpenPlace("HeroCampFrame"); }}},
    {{.guide = 1025}, {.building = HeroCamp, .unbuilt = NoCamp, .open = [](auto&) { OpenPlace("HeroCampFrame"); }}},
    {{.guide = 1029},
     {.building = Well, .unbuilt = NoWell, .activity = 48, .open = [](auto&) { OpenPlace("PandoraPrayFrame"); }}},
});

}  // namespace
