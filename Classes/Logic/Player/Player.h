#pragma once
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/City/Player_BuildSkin.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/City/Player_EditMap.h"
#include "Classes/Logic/City/Player_Gathering.h"
#include "Classes/Logic/City/Player_LostSoldiers.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/City/Player_ResRecovery.h"
#include "Classes/Logic/City/Player_SceneSkin.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Event/Dragons/Player_Evolution.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroPosts.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Hero/Player_HeroTalent.h"
#include "Classes/Logic/Hero/Player_HeroTrain.h"
#include "Classes/Logic/Hero/Player_LocalTeam.h"
#include "Classes/Logic/Payment/Player_Fund.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notices.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Task/Player_MainTask.h"

// The signed-in player. There is only one object, and it is never made anew: Init resets it at each login.
//
// Each feature of the player is an empty base class in files of its own, with operations only; its state is static in
// its source file. So a screen that needs one feature includes only that feature's header:
// my<Player_Hero>()->GetFirstHero().
class Player : public PlayerBase,
               public Player_Ads,
               public Player_Attack,
               public Player_Battle,
               public Player_BuildSkin,
               public Player_Building,
               public Player_BuildingRules,
               public Player_CashReward,
               public Player_Chat,
               public Player_Consortia,
               public Player_Domain,
               public Player_EditMap,
               public Player_Equipment,
               public Player_Evolution,
               public Player_Friends,
               public Player_Fund,
               public Player_Gathering,
               public Player_GiftTask,
               public Player_Hero,
               public Player_HeroCamps,
               public Player_HeroChips,
               public Player_HeroGrowth,
               public Player_HeroInfinite,
               public Player_HeroPools,
               public Player_HeroRecruit,
               public Player_HeroPosts,
               public Player_HeroTalent,
               public Player_HeroTrain,
               public Player_Invitations,
               public Player_LocalTeam,
               public Player_LostSoldiers,
               public Player_Magic,
               public Player_MainTask,
               public Player_ModeBattles,
               public Player_ModeEntries,
               public Player_Notices,
               public Player_Notify,
               public Player_Privilege,
               public Player_Profile,
               public Player_QuickActivity,
               public Player_ResRecovery,
               public Player_Role,
               public Player_SceneSkin,
               public Player_Soldier,
               public Player_Timers,
               public Player_Wealth {
  public:
    Player();
    void Init();
    void Update(float seconds);  // once a second, while the player is logged in
    // Updates the clocks of the screens. Those of battles leave out the seconds in which the player was away.
    void UpdateUI(float seconds, float away = 0);

    void ResetAll() override;
    void UpdatePlayerData(E_UpdatePlayerType kind) override;
    void ModifyMoney(int delta) override;
    void ModifyCrystal(int delta) override;
    void SetSceneSkinId(int id) override;
    void SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF* message) override;
    void PickUpGameObject(GameObject* object, bool flag) override;
    bool GainresBuilding(Building* building, bool automatic) override;
    void MoveEndGameObject(GameObject* object, u16 x, u16 y) override;
    void ApplyBuildingAttri(int id, bool apply) override;
    void RemoveHeroByID(int id) override;
    void BattleLosing(int kind, int id, int building, int extra) override;

    void SetServerTimeLong(double seconds) { m_serverTime = seconds; }
    double GetServerTime() const { return m_serverTime; }
    void SetServerClock(double seconds) { m_serverClock = seconds; }
    double GetServerClock() const { return m_serverClock; }
    void _setCurReportId(int id) { m_report = id; }
    int GetCurReportId() const { return m_report; }
    void SetProductionFactor(int factor) { m_productionFactor = factor; }  // for all buildings
    int GetProductionFactor() const { return m_productionFactor; }
    // Valid until the home city is entered again: where the player was before an attack or a visit, and a gain of
    // battle power.
    void SetChoosePlayerEntrance(int entrance) { m_entrance = entrance; }
    int GetChoosePlayerEntrance() const { return m_entrance; }
    void SetBattlePowerRise(int rise) { m_battlePowerRise = rise; }
    int GetBattlePowerRise() const { return m_battlePowerRise; }

  private:
    double m_serverTime = 0, m_serverClock = 0;
    int m_clockSecond = 0;  // the last whole second of the clock that was announced
    int m_report = 0;
    int m_productionFactor = 1;
    int m_entrance = 0, m_battlePowerRise = 0;
};
