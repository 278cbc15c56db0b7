/*
 * Brings the user's whole state back to what a fresh login expects. Player::Init() first resets
 * the player's own parts, then the city scene, the features and the screens that keep data between
 * showings. Most features are reached through their shared object m_pThis, many of them in batches
 * by the helper clear(). Notifications go out between the steps, so their listeners meet a state
 * that is only partly reset.
 */
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/CHeroTeamMgr.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/CmdMgr.h"
#include "Classes/Logic/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/PlayerFestival.h"
#include "Classes/Logic/Player_Achievements.h"
#include "Classes/Logic/Player_Allies.h"
#include "Classes/Logic/Player_Artifact.h"
#include "Classes/Logic/Player_BattlePass.h"
#include "Classes/Logic/Player_Camp.h"
#include "Classes/Logic/Player_Coop.h"
#include "Classes/Logic/Player_Email.h"
#include "Classes/Logic/Player_Frd.h"
#include "Classes/Logic/Player_GVG.h"
#include "Classes/Logic/Player_GameSystem.h"
#include "Classes/Logic/Player_HeroChampionship.h"
#include "Classes/Logic/Player_HeroFate.h"
#include "Classes/Logic/Player_HeroFund.h"
#include "Classes/Logic/Player_HeroSkin.h"
#include "Classes/Logic/Player_InfinityRealm.h"
#include "Classes/Logic/Player_League.h"
#include "Classes/Logic/Player_MiniGame.h"
#include "Classes/Logic/Player_Npc.h"
#include "Classes/Logic/Player_Pandora.h"
#include "Classes/Logic/Player_Pet.h"
#include "Classes/Logic/Player_Rank.h"
#include "Classes/Logic/Player_SevenDay.h"
#include "Classes/Logic/Player_TriggerGift.h"
#include "Classes/Logic/Player_UpgradePlan.h"
#include "Classes/Logic/StepManager.h"
#include "Classes/Logic/WorldBossMgr.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Arena/PvpMainFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/DefensiveBattle/DefensiveBattleNewFrame.h"
#include "Classes/UI/Equip/EquipExtraFrame.h"
#include "Classes/UI/Event/HolidayGiftFrame.h"
#include "Classes/UI/Event/NpActivityFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/Main/PlayerResInfoPopFrame.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/System/AppPromotionFrame.h"
#include "localdata/UserLocalData.h"

// Calls Clear() on the shared object of each listed type. The fold over the comma operator runs
// strictly from left to right, so clear<A, B>() has finished with A before it starts on B. The
// order of the type list is therefore part of the reset order.
template <class... Features>
static void clear() {
    (Features::m_pThis->Clear(), ...);
}

// Ready for the next login. The order counts: the steps raise events and create features and screens on first use.
void Player::Init() {
    // Comes first, so that whatever the later steps set off already finds the user logged out.
    SetLogined(false);
    g_WeakNetSwitch = false;
    SetRacingNum(0);
    // Leaves no privilege held and an end time of -1, which makes ChkPrivilegeOpen() refuse every
    // id until the server sends new data.
    _clearPrivileges();
    // Also sets the page back to 0; otherwise the next user's mail would be asked for from the
    // page that the last one had reached.
    Player_Email::m_pThis->ClearEmail();
    _setCurReportId(0);
    _resetSoldiers();
    _clearOtherRes();
    _resetProfile();
    ClearBattleObj();
    _resetAttack();
    _clearPassedDungens();
    ClearLostSoldier();
    _resetEvolution();
    _resetMagic();
    ResetAll();
    SetProductionFactor(1);

    // Not the same as the ResetAll() above, which is the player's own; this one belongs to the
    // step manager.
    StepManager::m_pThis->ResetAll();
    GetSelfScene()->HeroAltarStateClear();
    GetSelfScene()->ClearBuildings();
    DefensiveBattleNewFrame::m_pThis->ClearFlag();
    // The cast hands over -1 as a char, where the bare literal would be an int.
    NC::Notify(4251, static_cast<char>(-1));
    AppPromotionFrame::m_pThis->SetAutoShow(false);
    NC::Notify(4277, false);

    clear<CItemMgr, CHeroTeamMgr, ConsortiaTerritoryMgr, WorldBossMgr, Player_Pet, Player_HeroSkin, Player_Allies>();
    _clearDomain();
    _clearWishingWell();
    clear<Player_HeroChampionship, Player_Coop>();
    _clearSignInfo();
    ClearPresents();
    ClearResRecoveryInfos();
    // The batch ends with two screens, as the helper takes any type that has a shared object and a
    // Clear().
    clear<Player_HeroFate, Player_HeroFund, Player_Npc, Player_Frd, PlayerFestival, Player_Camp, Player_Rank,
          Player_League, Player_GameSystem, Player_GVG, Player_Artifact, Player_Pandora, CashRewardFrame,
          NpActivityFrame>();
    PetEvolutionFrame::m_pThis->ClearData();
    // Assigning an empty value resets all the timers in one go.
    GetTimers() = {};
    UserLocalData::s_pInstance->ClearData();
    TeamDefendFrame::m_pThis->ClearData();
    TeamDungeonFrame::m_pThis->ClearData();
    RemoveHeroByID(-1);  // all, from the line-ups that screens keep
    _clearEquipment();
    _clearConsortiaBattleInfo();
    StaticDB::RemoveCashShopInfo(10250);
    PlayerResInfoPopFrame::m_pThis->initResTemp();
    // Cleared alone and not in a batch, which keeps its place between the steps around it.
    Player_TriggerGift::m_pThis->Clear();
    ClearGuildShopDB();

    HolidayGiftFrame::m_pThis->ResetAll();
    GiftBagFrame::m_pThis->InitFirstData();
    _clearGiftTask();
    ClearFunds();
    Player_UpgradePlan::m_pThis->Clear();
    BuildUpgradeAddTimeFrame::m_pThis->InitFirstData();
    HolyFireFrame::m_pThis->Clear();
    EquipExtraFrame::m_pThis->ClearAll();
    PvpMainFrame::m_pThis->ClearData();
    _initTowerDefenseNew();
    NC::Notify(4312);
    clear<Player_MiniGame, Player_InfinityRealm, Player_Achievements, Player_SevenDay, Player_BattlePass>();
    _clearLocalTeams();
}
