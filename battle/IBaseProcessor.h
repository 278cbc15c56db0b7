#pragma once
#include "battle/AStarWalk.h"
#include "battle/Region.h"
#include "battle/RelicRecords.h"
#include "battle/SceneBattleOperation.h"
#include "battle/SceneBattlePolicy.h"
#include "battle/SceneMagicManager.h"

class SceneBattleRecord;
struct Kq_Scene_Addtional;

enum E_Game_Camp_State : int { Camp_Defender = 0, Camp_Attacker = 1 };

// The place where a hero joins a running battle.
struct Kq_Hero_Position {
    enum Kind : u8 { Captive = 3, LastListed = 8 };
    i16 x, y;  // on the map
    u8 camp, facing, filler;
    u8 kind;
};

// A battle: it owns the units that make it up, and its clock and seed. Each kind of battle is a class of its own with
// one object, which is reset rather than made anew.
//
// A battle is the same everywhere and every time: a frame is a thirtieth of a second of its own clock, every frame and
// every input reseeds the random numbers, and what is shown has no influence.
class IBaseProcessor {
  public:
    IBaseProcessor();
    IBaseProcessor(const IBaseProcessor&) = delete;
    IBaseProcessor& operator=(const IBaseProcessor&) = delete;
    virtual ~IBaseProcessor() = default;

    AStarWalk walk;
    Region region;
    SceneBattlePolicy policy;
    SceneMagicManager magic;
    SceneBattleOperation operation;

    u8 gameState = 0;  // an E_Game_State; 0: no battle is running
    bool protectorsEnabled = false;

    // ---- a battle's course
    virtual void StartBattle() {}
    virtual void Run() {}      // one frame
    virtual void Process() {}  // what the objects decide to do
    virtual void EndBattle(bool);
    virtual bool IsEnd() { return true; }
    virtual void SetBattleBegin() {}  // called when the player has done something
    virtual void CastMagicFromPlayer(u16 /*skill*/, Kq_Point_ /*cell*/, u8 /*camp*/, int /*first*/) {}  // the player's

    // ---- who takes part. Null when there are too many, or when the data names something unknown.
    virtual CBaseSoldier* PushDefenderHero(const Kq_Hero_Data& data, GameObject* gameObject);
    virtual CBaseSoldier* PushKqHero(const Kq_Hero_Data&, GameObject*) { return nullptr; }
    virtual CBaseSoldier* CreatePet(const Kq_Hero_Data&, GameObject*, CBaseSoldier* /*master*/, u8 /*camp*/) {
        return nullptr;
    }
    virtual void PlayerHeroInit(CBaseSoldier*) {}
    CBaseSoldier* PushProtector(const Kq_Hero_Data& data, GameObject* gameObject, u8 camp);
    void ProtectorInit(CBaseSoldier* protector);
    // A hero that a spell calls; the mode's bridge also gives it a node.
    virtual CBaseSoldier* Summon(const Kq_Hero_Data&, const Kq_Hero_Position&, CBaseSoldier* /*owner*/,
                                 CBaseSoldier* /*captive*/) {
        return nullptr;
    }

    // ---- what happens to them
    virtual void DealAttackDamage(CBaseObject* /*attacker*/, CBaseObject* /*target*/, Kq_Point_ /*cell*/,
                                  bool /*atOnce*/, bool /*style*/) {}
    virtual void FightLoss(CBaseObject*) {}       // for an object without hit points
    virtual void FightLossTotal(CBaseObject*) {}  // for an object that counts as lost
    virtual void Revival(CBaseObject*) {}
    virtual bool EnragesTheHurt() const { return true; }        // false: who is hit by a spell gains no rage
    virtual bool HasFreeCell(int, int) const { return false; }  // true: whom a spell calls may appear there
    virtual int CalculateResource(CBaseObject*) { return 0; }
    virtual void AddRevivalBossNum(CBaseObject*) {}
    void AddProtectorMP(CBaseObject* source, u16 amount);
    // Objects that fly go straight to a place from which the target is in range. NoCell if they are there already.
    Kq_Point_ Flyer_To(CBaseObject* flyer, Kq_Point_ from, Kq_Point_ to, int range);

    // ---- seed and clock
    void SetRandomSeed(u32 seed);
    void NextRandomize();  // each frame, and before objects are made
    void PlayerOperationInit() { NextRandomize(); }
    void ClearBattleObject(u8 camp);
    int GetRandCheck(int n) { return region.stage.randGet(n ? n : 300); }
    u16 GetCurrFPS() const { return m_frame; }
    u32 GetBattleMSecTime() const { return m_time; }
    u32 GetBattleTime() const { return m_time / 1000; }
    bool IsReady(const CBaseObject* object) const {  // true if the object can attack again, or for the first time
        return !object->lastAttackTime || HasWaited(object);
    }
    bool HasWaited(const CBaseObject* object) const {  // a battle begins with a first wait
        return m_time >= object->lastAttackTime + object->getAttackSpeed();
    }

    // ---- what strengthens the sides, before the battle
    void InitRegionInfo(int map);
    void SetHolySpiritDataVec(const std::vector<HolyBattleData>& relics);
    void SetHolyFoundry(i64 owner, u16 part, u16 id, i32 value, u8 kind);
    void SetGodDemonData(i64 owner, const DivinityBattleHeroData* data);
    void SetNobilityPower(int attacker, int defender) { operation.SetNobilityPower(attacker, defender); }
    virtual void SetSceneAddtional(Kq_Scene_Addtional* addition) { operation.SetSceneAddtional(addition); }

    virtual SceneBattleRecord* GetRecord() { return nullptr; }  // keeps everything that goes into the battle
    virtual void BattleTotalStatic(BattleTotal&) {}             // at the battle's end, for the server

  protected:
    void NextFPS();
    void moveObjects();     // what takes place in each frame, whether or not the objects decide anything
    void SetAStarHandle();  // once the map and the buildings are known

    u32 m_time = 0;
    u16 m_frame = 0;
    u32 m_seed = 0;
};
