// Tickets and other items for battles, tasks and events.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Arena/LeagueNewFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"
#include "Classes/UI/Event/Lottery/WishingWellFrame.h"
#include "Classes/UI/GuildWar/GVGNobilityFrame.h"
#include "Classes/UI/Hero/HeroNewBattleFrame.h"
#include "Classes/UI/Payment/PrivilegeFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityOneFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityTrickFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"

// Used in rows that need the player to be in his own city. It stands first there, so the later
// checks don't run elsewhere.
static bool isHome() { return GameLogic::m_pThis->GetState() == State_HomeCity; }
static bool hasName() { return my<Player_Wealth>()->CheckName(); }
// For rows that must check something else before the feature. FollowItem tests the .feature field
// ahead of isOpen, so such rows leave the field empty and call this at the right place.
static bool has(GameFeatureType feature) { return Player_Power::m_pThis->CheckFeatureOpen(feature); }

// The function and the text are template arguments, so that each use is a plain function without
// parameters, as isOpen requires.
template <E_FUNCTION_TYPE Function, int Otherwise>
static bool isFunctionOpen() {
    return !Refuse(!GameFrame::m_pThis->IsOpenTeamActivity(Function), Otherwise);
}

static bool isAllianceBossAwake() {
    // The order matters: the alliance's data is read only after membership is certain, and a
    // player without an alliance gets just the first text.
    return !Refuse(!my<Player_Consortia>()->IsInAlliance(), Phrase::NoAlliance) &&
           !Refuse(!GetMainPlayer()->GetConsortiaMySelf()->boss.state, Phrase::NotOpen);
}

// Shared by the event items and by type 144, which has a condition of its own.
static void showEvents(const T_ItemInfo&) { ActivityExNewFrame::m_pThis->Show(0, 0, false); }

// Sends a request only if the manager says that its data needs a refresh, so callers may use it
// freely, even twice in a row.
static void askForWorldBoss() {
    if (WorldBossMgr::m_pThis->IsNeedRefreshInfo()) WorldBossMgr::m_pThis->MyRequestWorldBossInfo(1, 0);
}

// The screens of the World Boss fill themselves with what the server has sent so far.
template <class Screen>
static void showWorldBoss(const T_ItemInfo&) {
    // Asks before the screens open, so that fresh data is on its way while they show what is
    // known.
    askForWorldBoss();
    WorldBossFrame::m_pThis->Show();
    // The boss's own screen opens last and so lies over the general one.
    Screen::m_pThis->Show(true);
}

// Goes on only while a refresh card can be used; the row for type 53 tests the opposite, so one of
// the two is refused at any moment. Nothing is hastened here: the alert gets the remaining wait
// and asks the player, with the bag as the screen it belongs to.
static void hastenTasks(const T_ItemInfo&) {
    TaskCollectionFrame* tasks = TaskCollectionFrame::m_pThis;
    if (Refuse(!tasks->CanUseRefreshCDCard(), 42021)) return;
    AlertFrame::m_pThis->Show(Alert_RefreshTasks, {tasks->GetRefreshWait()}, BagFrameNew::m_pThis);
}

static void talk(const T_ItemInfo&) {
    // The chat must be on the screen before it can be expanded.
    FrameManager::m_pThis->PopFrame(ChatFrame::m_pThis, true, false);
    ChatFrame::m_pThis->DoExpand(true, false, -1);
}

// Registers the ways at program start. FollowItem checks a row's building first, then its feature,
// then isOpen: for type 49 a missing arena is reported before a closed ladder, and the racing time
// comes last. A row with isWanted isn't offered at all while that is false, as for type 80 when
// the festival doesn't accept the item, or type 113 while the status is 3. Type 88 is the reverse
// case: it is offered, but refused with a text in state 3.
static const ItemWays s_ways({
    {{28, 87, 163}, {.leaves = true, .open = showEvents}},
    {{34}, {.isOpen = [] { return isHome() && hasName(); }, .open = talk}},
    {{41},
     {.isOpen =
          [] {
              // Stops at the first check that fails, so the player isn't told of several obstacles
              // at once. The feature comes before the question whether the event is running now.
              return isHome() && hasName() && has(Feature_Championship) &&
                     isFunctionOpen<Function_Championship, Phrase::NothingGoesOn>();
          },
      .leaves = true,
      .open = [](auto&) { HeroChampionshipFrame::m_pThis->Show(true); }}},
    {{42}, {.leaves = true, .open = [](auto&) { WishingWellFrame::m_pThis->Show(); }}},
    {{45}, {.feature = Feature_WorldBosses, .open = showWorldBoss<WorldBossActivityTrickFrame>}},
    {{46}, {.feature = Feature_WorldBosses, .open = showWorldBoss<WorldBossActivityOneFrame>}},
    {{47},
     {.feature = Feature_WorldBosses,
      .isOpen =
          [] {
              // When the way is open, showWorldBoss asks once more, and IsNeedRefreshInfo decides
              // whether a second request goes out.
              askForWorldBoss();  // asks, because the server doesn't tell by itself that The Legion has come
              return WorldBossMgr::m_pThis->CheckLegion();
          },
      .open = showWorldBoss<WorldBossActivityLeaderFrame>}},
    {{49},
     {.feature = Feature_Ladder,
      .building = Base_Arena,
      .unbuilt = 31391,
      .isOpen = [] { return my<Player_Racing>()->CheckRacingTime(true); },
      .open = [](auto&) { RacingNewFrame::m_pThis->DoRequest(); }}},
    {{52}, {.leaves = true, .open = [](auto&) { DungenMainNewFrame::m_pThis->Show(); }}},
    {{53},
     {.isOpen = [] { return !Refuse(TaskCollectionFrame::m_pThis->CanUseRefreshCDCard(), 42021); },
      .leaves = true,
      .open = [](auto&) { TaskCollectionFrame::m_pThis->RefreshCollection(0); }}},
    {{54}, {.open = hastenTasks}},
    {{56},
     {.feature = Feature_CityDefence, .leaves = true, .open = [](auto&) { DefensiveBattleNewFrame::m_pThis->Show(); }}},
    {{57},
     {.isOpen = [] { return hasName() && has(Feature_HeroTrial); },
      .leaves = true,
      .open = [](auto&) { HeroNewBattleFrame::m_pThis->Show(); }}},
    {{58, 97},
     {.feature = Feature_TeamDungeon,
      .isOpen = isFunctionOpen<Function_TeamDungeon, Phrase::NotOpen>,
      .leaves = true,
      .open = [](auto&) { TeamDungeonFrame::m_pThis->Show(); }}},
    {{64, 98},
     {.feature = Feature_TeamDefend,
      .isOpen = isFunctionOpen<Function_TeamDefend, Phrase::NotOpen>,
      .leaves = true,
      .open = [](auto&) { TeamDefendFrame::m_pThis->Show(nullptr); }}},
    {{67}, {.open = [](auto&) { my<Player_Best3>()->GoToBest3Racing(); }}},
    {{69}, {.open = [](auto&) { BattleEntraceFrame::m_pThis->Show(EntraceTab_Alliance, false); }}},
    {{76},
     {.isOpen = [] { return !LacksArena() && my<Player_Wealth>()->CheckBattlePower(5000); },
      .leaves = true,
      .open = [](auto&) { LeagueNewFrame::m_pThis->Show(); }}},
    {{80},
     {.isWanted = [](auto& item) { return PlayerFestival::m_pThis->IsFestivalItemValid(item.Id); },
      .leaves = true,
      .open = [](auto&) { FestivalFrame::m_pThis->Show(); }}},
    {{88},
     {.feature = Feature_TopRace,
      .isOpen = [] { return !Refuse(Player_BattlePass::m_pThis->GetBPState() == 3, 128043); },
      .leaves = true,
      .open = [](auto&) { BPSubFrame::m_pThis->Show(); }}},
    {{99}, {.leaves = true, .open = [](auto&) { PrivilegeFrame::m_pThis->Show(true); }}},
    {{112}, {.leaves = true, .open = [](auto&) { NobilityNewFrame::m_pThis->Show(true); }}},
    {{113},
     {.isWanted = [](auto&) { return Player_GVG::m_pThis->GetStatus(-1) != 3; },
      .leaves = true,
      .open = [](auto&) { GVGNobilityFrame::m_pThis->Show(); }}},
    {{121}, {.leaves = true, .open = [](auto&) { PlunderNewFrame::m_pThis->Show(); }}},
    {{137}, {.isOpen = isAllianceBossAwake, .open = [](auto&) { ConsortiaBossFrame::m_pThis->Show(); }}},
    {{144}, {.isOpen = [] { return my<Player_PT>()->GoToPT(); }, .leaves = true, .open = showEvents}},
});
