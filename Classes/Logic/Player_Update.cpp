/*
 * Passes the elapsed seconds on to the features and screens of the game. Player::Update first
 * moves the server's clock, then runs the logic: the player's own steps, the feature singletons
 * and those screens whose timers belong to the logic. Player::UpdateUI serves the battle and event
 * screens and raises the clock events that other code can listen to. Both are flat lists of calls,
 * and a step sees whatever the steps above it have just changed. A new feature therefore needs a
 * deliberate place in the list, not just any.
 */
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/CmdMgr.h"
#include "Classes/Logic/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/CountDown.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/PlayerFestival.h"
#include "Classes/Logic/Player_BattlePass.h"
#include "Classes/Logic/Player_Camp.h"
#include "Classes/Logic/Player_GVG.h"
#include "Classes/Logic/Player_GameSystem.h"
#include "Classes/Logic/Player_HeroChampionship.h"
#include "Classes/Logic/Player_HeroSkin.h"
#include "Classes/Logic/Player_Holy.h"
#include "Classes/Logic/Player_InfinityRealm.h"
#include "Classes/Logic/Player_League.h"
#include "Classes/Logic/Player_MiniGame.h"
#include "Classes/Logic/Player_Npc.h"
#include "Classes/Logic/Player_Pet.h"
#include "Classes/Logic/Player_Rank.h"
#include "Classes/Logic/Player_SevenDay.h"
#include "Classes/Logic/Player_SoulArms.h"
#include "Classes/Logic/Player_TriggerGift.h"
#include "Classes/Logic/Player_UpgradePlan.h"
#include "Classes/Logic/WorldBossMgr.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendBattleFrame.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Arena/PvpMainFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/BattlePass/BPRewardFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/DefensiveBattle/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/DefensiveBattle/HeroBattleWatchFrame.h"
#include "Classes/UI/Equip/EquipExtraFrame.h"
#include "Classes/UI/Event/ACBossFrame.h"
#include "Classes/UI/Event/ForgeWeaponRecoveryFrame.h"
#include "Classes/UI/Event/HolidayGiftFrame.h"
#include "Classes/UI/Event/NpActivityFrame.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyRelic/HolyLotteryFrame.h"
#include "Classes/UI/Lottery/SlotMachineFrame.h"
#include "Classes/UI/Lottery/SmashEggFrame.h"
#include "Classes/UI/Lottery/TreasureFrame.h"
#include "Classes/UI/Lottery/TruntableFrame.h"
#include "Classes/UI/Lottery/WishTreeFrame.h"
#include "Classes/UI/Payment/PrivilegeFrame.h"
#include "Classes/UI/Profile/PowerRankFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "Classes/UI/Shop/LuckMallFrame.h"
#include "Classes/UI/Shop/OptionalDiscounFrame.h"
#include "Classes/UI/Shop/OptionalFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/System/DownloadAlertFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/TowerDefence/TDBattleFrame.h"
#include "Classes/UI/TowerDefence/TowerDefenseAFKFrame.h"
#include "Classes/UI/TowerDefence/TowerDefenseCardFrame.h"
#include "Classes/UI/TowerDefence/TowerDefenseMainFrame.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "platform/PlatformImpl.h"

// The fold over the comma operator runs strictly from left to right, so the order of the template
// arguments is the order of the updates. A type needs only a static m_pThis and an Update that
// takes seconds, so logic classes and screens can be mixed: for HolyFireFrame, CItemMgr,
// TeamDungeonFrame the item manager runs second.
template <class... Features>
static void updateAll(float seconds) {
    (Features::m_pThis->Update(seconds), ...);
}

// Like updateAll, but asks existing() first and passes over a screen for which it is false. Both
// branches of the conditional must have the same type, hence the void() for doing nothing.
template <class... Screens>
static void updateExisting(float seconds) {
    ((Screens::m_pThis.existing() ? Screens::m_pThis->Update(seconds) : void()), ...);
}

// The order counts: the steps raise events and send requests.
void Player::Update(float seconds) {
    // Without a server time the clocks must stand still; otherwise they would count up from 0 and
    // pass for a real time. Both advance by the same amount, so their distance stays as it was.
    // This comes first so that the steps below work with the new time.
    if (m_serverTime > 0) {
        m_serverTime += seconds;
        m_serverClock += seconds;
    }
    _buildingUpdate(seconds);
    _soldierUpdate(seconds);
    _prosHouseUpdate(seconds);
    _racingUpdate(seconds);
    _chatUpdate(seconds);
    _noticeUpdate();
    _giftTaskUpdate(seconds);
    _sceneSkinInfoUpdate(seconds);
    _updateNGBTime(seconds);
    _updateHeriFundTime(seconds);
    _updatePTTime(seconds);

    // Here the result of CountDown counts: only when it is true are the notification removed and
    // the event raised. The notification goes first, so listeners to the event find it already
    // deleted.
    if (CountDown(m_protectTime, seconds)) {
        PlatformImpl::DeleteNotification(Notify_ProtectionEnds, 0);
        NC::Notify(4266);
    }
    // Shown() gives null while the screen isn't up, so the HUD gets no time then. Anything that
    // must go on counting without it belongs in a step of its own.
    if (auto* hud = GameFrame::m_pThis.Shown()) hud->Update(seconds);
    CountDown(m_dungeonRefreshTime, seconds);
    // With the full number of dungeons there is nothing to wait for. This has to follow the
    // countdown and is repeated on each pass, so a time set elsewhere meanwhile is dropped as
    // well.
    if (GetEctypeNum() == StaticDB::GetDungenNum()) m_dungeonRefreshTime = 0;
    updateAll<BPRewardFrame>(seconds);
    _updateConsortiaTimes(seconds);
    _updateTeamDungeonTime(seconds);
    updateAll<TeamDefendFrame>(seconds);
    updateAll<ConsortiaBossFrame, PvpMainFrame>(seconds);
    _updateTaskTimes(seconds);
    updateAll<HolyFireFrame, CItemMgr, TeamDungeonFrame>(seconds);
    _updateTeamDungeonInvitation(seconds);
    // The window for speeding up a building is updated only while shown. The building times
    // themselves don't depend on it; _buildingUpdate has run further up.
    if (auto* speedUp = BuildUpgradeAddTimeFrame::m_pThis.Shown()) speedUp->Update(seconds);
    // Gets no seconds, so unlike its neighbours it can't count time down by itself from an
    // argument.
    _updateEndlessTowerCounters();

    _best3Update(seconds);
    _heroUpdate(seconds);
    _consortiaBattleUpdate(seconds);
    updateAll<ConsortiaTerritoryMgr, WorldBossMgr, Player_Pet>(seconds);
    _updateDomain(seconds);
    _updateWishingWell(seconds);
    updateAll<Player_HeroChampionship, Player_SoulArms>(seconds);
    _updateSignInfo(seconds);
    // These run one after another in the order written, after the sign-in step and before the
    // training timer. Moving a name within the list changes the order of the events they raise.
    updateAll<PlayerFestival, Player_Npc, Player_Camp, Player_Rank, Player_League, Player_GameSystem, Player_GVG>(
        seconds);
    UpdateHeroTrainTimer();
    DownloadAlertFrame::m_pThis->Update();
    updateAll<EquipExtraFrame>(seconds);
    _heroRecruitTimeUpdate(seconds);
    updateAll<Player_SevenDay>(seconds);
    updateAll<Player_HeroSkin>(seconds);
    Player_TriggerGift::m_pThis->Update(seconds);
    Player_UpgradePlan::m_pThis->Update(seconds);
    _heroRefreshTalentTimeUpdate(seconds);
    updateAll<Player_BattlePass>(seconds);
    // Holy has a countdown method in place of an Update, so it can't join an updateAll list.
    Player_Holy::m_pThis->LessenFreeResidueTime(seconds);
    updateAll<HolyLotteryFrame>(seconds);
    _updateGatherLocks(seconds);
    // The player's own scene is taken to be there whenever Update runs, while the thorns scene at
    // the end is optional and tested for null.
    GetSelfScene()->UpDate(seconds);
    updateAll<TowerDefenseMainFrame, TowerDefenseAFKFrame, TowerDefenseCardFrame, PowerRankFrame>(seconds);
    _consortiaRecommondUpdate(seconds);
    updateAll<ForgeWeaponRecoveryFrame, Player_MiniGame, Player_InfinityRealm>(seconds);
    _updatePowerWar();
    if (auto* nations = SceneManager::GetInstance()->GetThornsScene()) nations->Update(seconds);
}

void Player::UpdateUI(float seconds) {
    // Only these four screens are asked whether they exist. The ones in the next list are updated
    // regardless, so their Update must cope with not being shown.
    updateExisting<BattleFrame, ArenaFrame, DefendsiveBattleWatchFrame, HeroBattleWatchFrame>(seconds);
    updateAll<ConsortiaBattleWatchFrame, SandTableMonsterBattleFrame, Best3BattleFrame, SlotMachineFrame,
              WorldBossOneBattleFrame, TruntableFrame, WishTreeFrame, LuckMallFrame, SmashEggFrame, TreasureFrame,
              CampBattleFrame, HolidayGiftFrame, OptionalFrame, CD_GuildDefendBattleFrame, ACBossFrame, PrivilegeFrame,
              TDBattleFrame, CashRewardFrame, NpActivityFrame, HolyFireBattleFrame, OptionalDiscounFrame,
              UnearthlyBattleFrame>(seconds);
    // Raised on each call with the elapsed seconds, after the screens above have been updated, so
    // listeners see their new state.
    NC::Notify(4310, seconds);
    if (m_clockSecond == 0 || m_clockSecond != m_serverClock) {
        m_clockSecond = static_cast<int>(m_serverClock);
        NC::Notify(4311, seconds);
    }
    // The same screen also gets its Update from Player::Update. These two clocks are kept apart
    // from it and run here, so they advance only when UpdateUI is called.
    TowerDefenseMainFrame::m_pThis->UpdateAFK(seconds);
    TowerDefenseMainFrame::m_pThis->UpdateBattleTime(seconds);
    updateAll<WorldBossUndeadBattleFrame>(seconds);
}
