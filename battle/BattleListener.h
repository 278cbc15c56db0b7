#pragma once
#include "battle/BattleTotal.h"
#include "battle/IBaseProcessor.h"

class SceneBattleProcessor;
struct MSG_BATTLE_INIT_SINGLE;

// The listener of a battle: the battle tells it what happens, and asks it questions. This class is for battles that
// nobody watches; the game listens as SceneBattleInterface.
class BattleListener {
  public:
    virtual ~BattleListener() = default;

    // ---- each frame
    virtual void CheckMagicTouch() {}
    virtual void AddFPS() {}
    virtual void SendFPS() {}
    virtual void CheckFinishFlag() {}
    virtual bool test(int /*frame*/) { return true; }  // asked when a battle is run again; false: it stops here

    // ---- heroes and monsters who come later
    virtual CBaseSoldier* CreateHero(SceneBattleProcessor* battle, const Kq_Hero_Data& data,
                                     const Kq_Hero_Position& position, CBaseSoldier* summoner, CBaseSoldier* captive);
    virtual void RemoveHero(CBaseSoldier* /*pet*/) {}
    // The next three send the monsters that are due; true once all have come.
    virtual bool CheckTeamDefendFrame(int /*frame*/) { return true; }
    virtual bool CheckWBLegionMonsterFrame(int /*frame*/) { return true; }
    virtual bool CheckGuildDefendFrame(int /*frame*/) { return true; }

    // ---- losses
    virtual void BattleLosingSoldier(bool /*isUsers*/, u16 /*soldier*/, u16 /*barrack*/) {}
    virtual void BattleLosingHero(bool /*isUsers*/, u16 /*hero*/) {}
    virtual void BattleLosingBuilding(bool /*isUsers*/, int /*building*/, int /*hp*/,
                                      i8 /*destroyed: percent, or -1*/) {}
    virtual void MonsterSoldierDead(int /*soldier*/) {}
    virtual void MonsterHeroDead(int /*hero*/) {}
    virtual void SetDamageStar(u8 /*percent*/, u8 /*stars*/) {}

    // ---- the vortex and its energy balls
    virtual void CreateVortex(int /*x*/, int /*y*/) {}
    virtual void DestroyVortex() {}
    virtual void CreateEnergyBall(u16 /*ball*/, u16 /*speed*/, u16 /*x*/, u16 /*y*/) {}
    virtual void DestroyEnergyBall(u16 /*ball*/, u16 /*x*/, u16 /*y*/, u8 /*color*/, u8 /*reason*/) {}
    virtual void ChangeBallColor(u16 /*ball*/, u16 /*color*/) {}
    virtual void UpdateEnergy(int /*energy*/, u8 /*camp*/) {}

    // ---- the video that is being made
    virtual void GetHeroEquipSoulArms(const CBaseSoldier* /*hero*/, MSG_BATTLE_INIT_SINGLE*) {}
    virtual bool IsBattleVideo() { return false; }
    virtual bool IsBattleVideoEnd() { return false; }
    virtual void BattleTotalStatic(const BattleTotal&) {}

    // ---- the end
    virtual void ClearOperationData() {}
    virtual void InitFinishFlag(u8 /*flag*/) {}
    virtual void CheckFinishAttack() {}
    virtual void FinishAttack() {}  // called when the battle is decided
    virtual void RequestFinishBattle() {}
    virtual void FlameBattleEnd() {}
    virtual void EndBattle(SceneBattleProcessor& battle);
};
