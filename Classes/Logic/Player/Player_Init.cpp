/*
 * Brings the state of the game back to where a new login can start. Player::Init marks the player
 * as logged out, resets the player's own data, and then goes through the features and screens that
 * live under m_pThis and keep state between logins. PlayerCleared reaches those that listen for it
 * instead of being named here, and AtLogin::Run ends the reset.
 */
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/Alliance/Player_Allies.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Player_Artifact.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Logic/Player/Player_UpgradePlan.h"
#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Logic/Task/Player_SevenDay.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/PlayerResInfoPopFrame.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/System/AppPromotionFrame.h"
#include "localdata/UserLocalData.h"

// The fold over the comma operator calls Clear from left to right, so the order of the template
// arguments is the order of the reset.
template <class... Features>
static void clear() {
    (Features::m_pThis->Clear(), ...);
}

// Resets the player for the next login. The order matters: the steps raise events and create features and screens on
// first use.
void Player::Init() {
    // Comes first, so that what the later steps set off already finds the player logged out;
    // Player_Power::CheckFeatureUIOpen, for one, then answers false.
    SetLogined(false);
    g_WeakNetSwitch = false;
    _clearPrivileges();
    Player_Email::m_pThis->ClearEmail();
    _setCurReportId(0);
    SetBattlePowerRise(0);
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
    // A factor, so its neutral value is 1 and not 0.
    SetProductionFactor(1);

    StepManager::m_pThis->ResetAll();
    GetSelfScene()->HeroAltarStateClear();
    GetSelfScene()->ClearBuildings();
    DefensiveBattleNewFrame::m_pThis->ClearFlag();
    NC::Notify(TipsCleared, static_cast<char>(-1));
    AppPromotionFrame::m_pThis->SetAutoShow(false);
    NC::Notify(MainScreenToComplete, false);

    // The calls are split because _clearDomain has its place between Player_Allies and
    // Player_HeroChampionship; merging the lists would change the order.
    clear<CItemMgr, CHeroTeamMgr, Player_Pet, Player_HeroSkin, Player_Allies>();
    _clearDomain();
    clear<Player_HeroChampionship, Player_Coop>();
    _clearSignInfo();
    ClearPresents();
    ClearResRecoveryInfos();
    clear<Player_HeroFate, Player_HeroFund, Player_Npc, Player_Frd, Player_Camp, Player_Rank, Player_GameSystem,
          Player_Artifact, Player_Pandora, CashRewardFrame, NpActivityFrame>();
    PetEvolutionFrame::m_pThis->ClearData();
    // Overwrites the timers in place with a default value, so that none of the last session is
    // left.
    GetTimers() = {};
    UserLocalData::s_pInstance->ClearData();
    RemoveHeroByID(-1);  // removes all heroes from the line-ups that screens keep
    _clearEquipment();
    StaticDB::RemoveCashShopInfo(10250);
    PlayerResInfoPopFrame::m_pThis->initResTemp();
    Player_TriggerGift::m_pThis->Clear();
    ClearGuildShopDB();

    GiftBagFrame::m_pThis->InitFirstData();
    _clearGiftTask();
    ClearFunds();
    Player_UpgradePlan::m_pThis->Clear();
    BuildUpgradeAddTimeFrame::m_pThis->InitFirstData();
    EquipExtraFrame::m_pThis->ClearAll();
    // Player_Power clears itself on this event. A feature that listens in the same way needs no
    // line in this method, but it is reset at this point, before the features in the next line.
    NC::Notify(PlayerCleared);
    clear<Player_InfinityRealm, Player_Achievements, Player_SevenDay, Player_BattlePass>();
    _clearLocalTeams();
    // Stays last, so that whatever runs here meets a player whose old data is gone.
    AtLogin::Run();
}
