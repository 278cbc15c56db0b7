#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "battle/BattleListener.h"
#include "battle/EnergyBalls.h"
#include "battle/Fortification.h"
#include "battle/IBaseProcessor.h"
#include "battle/SceneBattleRecord.h"

struct BuildInfoEntry;
struct MSG_BATTLE_COMMAND_SINGLE;
struct MSG_BATTLE_SECTION_SINGLE;

struct st_HeroBattleAttribute {
    i64 hp = 0, attack = 0;
};

// Attacks on cities, dungeons, bosses and most other battles; the game state tells them apart.
//
// First come the map, the buildings and the defenders, then StartBattle; attackers may join at any time. The clock that
// ends a battle starts with the first attacker, or after half a minute.
//
// Its files: SceneBattleProcessor.cpp runs the frames and knows when a battle is over, _Setup brings all objects in,
// _Damage says what an attack does and what is lost, _Defenders and _Attackers what each object decides.
class SceneBattleProcessor : public IBaseProcessor {
  public:
    static inline Single<SceneBattleProcessor> m_This;
    static SceneBattleProcessor* Instance() { return m_This; }
    explicit SceneBattleProcessor(bool isCardBattle = false);
    void Reset();

    // Makes the listener of the battle. The game enters its own here; without the game nobody listens.
    static inline BattleListener* (*s_makeListener)() = [] {
        static BattleListener nobody;
        return &nobody;
    };
    BattleListener* listener;

    SceneBattleRecord record;
    EnergyBalls energyBalls{*this};

    // ---- bringing in both sides. Everything is recorded.
    void InitRegionInfo(int map);
    CBaseBuilding* PushDefenderBuilding(const EctypeBuilding* data, GameObject* gameObject);
    CBaseBuilding* PushDefenderBuilding(const BuildInfoEntry& data, GameObject* gameObject);
    CBaseSoldier* PushHeroBindBuild(const Kq_Hero_Data& data, GameObject* gameObject);
    CBaseSoldier* PushDefenderHero(const Kq_Hero_Data& data, GameObject* gameObject) override;
    CBaseSoldier* PushDefenderProtector(const Kq_Hero_Data& data, GameObject* gameObject);
    CBaseSoldier* PushAttackerProtector(const Kq_Hero_Data& data, GameObject* gameObject);
    CBaseSoldier* PushSoldier(i16 barrack, i16 soldier, u8 level, GameObject* gameObject);  // barrack 0: an attacker
    CBaseSoldier* PushKqHero(const Kq_Hero_Data& data, GameObject* gameObject, u16 x, u16 y);
    CBaseSoldier* PushKqHero(const Kq_Hero_Data& data, GameObject* gameObject) override {
        return PushKqHero(data, gameObject, 0, 0);
    }
    CBaseSoldier* CreatePet(const Kq_Hero_Data& data, GameObject* gameObject, CBaseSoldier* master, u8 camp) override;
    virtual CBaseSoldier* CreateHero(const Kq_Hero_Data& data, const Kq_Hero_Position& position, GameObject* gameObject,
                                     CBaseSoldier* owner, CBaseSoldier* captive);
    CBaseSoldier* Summon(const Kq_Hero_Data& data, const Kq_Hero_Position& position, CBaseSoldier* owner,
                         CBaseSoldier* captive) override;
    void AddAttackerSoldier(CBaseSoldier* soldier);    // once the soldier has a place
    void PlayerHeroInit(CBaseSoldier* hero) override;  // once the hero has a place
    void Server_RespBuildingBindHero(const MSG_RESP_BUILDINGBINDHERO* m);
    void AddBuildingBindHeroLevel(const MSG_RESP_ECTYPE_BUILDING_PLUS* m);
    void SetSceneAddtional(Kq_Scene_Addtional* addition) override;
    void CastMagicFromPlayer(u16 skill, Kq_Point_ cell, u8 camp, int first) override {
        record.R_CastMagicFromPlayer(skill, cell, camp, u8(first), *this);
    }
    void SetLeagueHeroAddin(i16 attackPercent, i16 hpPercent) { m_league = {attackPercent, hpPercent}; }
    void SetPlunderScale(u16 perTenThousand) { m_plunderScale = perTenThousand; }
    u16 GetPlunderScale() const { return m_plunderScale; }

    // ---- the battle
    void StartBattle(E_Game_State state);
    void Run() override;
    void Process() override;
    void EndBattle();
    bool IsEnd() override { return !gameState; }
    void SetBattleBegin() override;  // called with the first attacker
    virtual u8 usersCamp() const { return Camp_Attacker; }
    u32 GetBattleTimeMS() const;  // since SetBattleBegin()
    bool BattleOvertime() const { return m_timeLimit && GetBattleTimeMS() >= m_timeLimit * 1000u; }
    void SetMaxBattleTime(u16 seconds);
    // A battle without a limit gets one by this.
    void AddBattleTime(u16 seconds) { m_timeLimit += seconds; }
    void StartREC();          // notes in the video where all objects stand
    bool isWiderEnd = false;  // for challenge dungeons: defenders count like buildings
    bool isRerun = false;     // true while a battle runs again that the server has sent back

    ObjectList& GetAttackHeroList() { return policy.GetHeroList(Camp_Attacker); }
    ObjectList& GetDefendHeroList() { return policy.GetHeroList(Camp_Defender); }
    bool GameObjectNum(E_Game_Camp_State camp) const { return policy.GetObjectNum(u8(camp)); }
    int GetBuildingNum(E_Game_Camp_State camp, bool withBosses) const {
        return policy.GetBuildingNum(camp, withBosses);
    }

    // ---- what an attack does
    void DealAttackDamage(CBaseObject* attacker, CBaseObject* target, Kq_Point_ cell, bool atOnce, bool style) override;
    void FightLoss(CBaseObject* object) override;
    void FightLossTotal(CBaseObject* object) override;
    void Revival(CBaseObject* object) override;
    bool HasFreeCell(int x, int y) const override { return hasStreets() && !walk.isObstacle(x, y); }
    int CalculateResource(CBaseObject* object) override;
    const std::map<int, int>& GetRobMoney() const { return m_robbedMoney; }  // by building
    const std::map<int, int>& GetRobCrystal() const { return m_robbedCrystal; }
    void ClearRobResource();  // after the server has been told of them
    void AddRevivalBossNum(CBaseObject* object) override;
    u16 GetRevivalBossNum() const { return m_bossRevivals; }

    // ---- how strong the heroes are
    static int GetHeroBattlePower(const CBaseSoldier* hero);
    static bool AddAttackerHeroPower(E_Game_State state);  // true if their power counts in this state
    static bool AddDefenderHeroPower(E_Game_State state);

    SceneBattleRecord* GetRecord() override { return &record; }
    void BattleTotalStatic(BattleTotal& total) override;

  protected:
    bool hasRoom() const;
    bool accepts(const Kq_Hero_Data& data) const;
    virtual void rest(CBaseObject* attacker);              // the attacker stands still for a blow
    virtual i32 drink(CBaseObject* attacker, i64 damage);  // returns the attacker's gain of hit points
    virtual void faceFoe(CBaseObject* attacker, Kq_Point_ place, bool strikes);  // asked before the blow, and with it
    virtual u8 stance() const;                                                   // the blow's flags in the video
    virtual i64 recorded(i64 real, i64 life) const { return real + life; }       // what the record notes of a blow
    virtual void letGo(CBaseObject* attacker, const CBaseObject* fallen);
    virtual bool hasStreets() const { return true; }    // false: neither a city nor a dungeon
    virtual bool isOpenField() const { return false; }  // true: no buildings or walls block the way
    virtual u8 campOf(const CBaseBuilding*) const { return Camp_Defender; }
    virtual Kq_Point_ landing(const Kq_Hero_Position& position, const CBaseSoldier* summoner);  // where an object joins
    virtual void GameObjectRun(CBaseObject* object, u8 enemyCamp);  // for attackers, and for defenders without a site
    // Walks up to the first wall in the way. False if there is no way at all.
    bool AttackerWalk(CBaseObject* object, const walkParam& param, bool avoidWalls, std::optional<Kq_Point_>& wall);
    // When a building has fallen, attackers whose wall hardly suffered look for another target.
    void AttackerNone();
    void SoldierInit(CBaseSoldier* soldier, u8 camp);
    MSG_BATTLE_INIT_SINGLE* showHero(CBaseSoldier* hero, bool joins);  // the hero's entry in the video
    void HeroInit(CBaseSoldier* hero, bool withVideo, bool joins);
    bool findTarget(CBaseObject* object, u8 enemyCamp);
    virtual void DefenderRun(CBaseObject* defender, const ObjectList& foes);  // at a barrack or another site
    void HeroAlert();
    void PetRun();
    void fly(CBaseObject* object, Kq_Point_ at, Kq_Point_ point, int range);
    u8 m_stopCount = 0;     // frames since the battle was decided
    u16 m_timeLimit = 180;  // seconds; 0: none
    Fortification m_towers;

  private:
    struct Blow;
    enum E_Lost { Lost_None, Lost_First, Lost_Both };
    static constexpr u16 NotBegun = 65535;

    E_Game_State state() const { return E_Game_State(gameState); }

    // ---- set-up
    void BattleInit();
    void BuildingInit(CBaseBuilding* building, const st_HeroBattleAttribute& fromHeroes);
    u32 initTrap(CBaseBuilding* trap);  // returns what the video notes, like the next two
    u32 initFortress(CBaseBuilding* building);
    u32 BuildingBindHero(CBaseBuilding* building);
    srt_BattleFunction HeroStrengthInit();

    // ---- the end
    bool isDecided();
    void HumanBattleStop();

    // ---- attacks
    Blow strike(CBaseObject* attacker, CBaseObject* target);
    void rebound(CBaseObject* attacker, CBaseObject* target, Blow& blow, MSG_BATTLE_SECTION_SINGLE* section);
    void showHurt(CBaseObject* target, i32 amount, E_GameAttack_State state);
    void targetFell(CBaseObject* attacker, CBaseObject* target, MSG_BATTLE_SECTION_SINGLE* section);
    void loseBuilding(CBaseObject* building);
    bool monstersAttack() const;  // true if the player defends

    // ---- decisions of the defenders
    void TrapBomb();
    void detonate(CBaseObject* trap, CBaseObject* victim);
    void castTotem(CBaseBuilding* totem, CBaseObject* victim);
    void BarrackAlert();
    void SoldierBack(const T_BarrackParameter& barrack, const ObjectList& soldiers, bool clear);
    void DealAttackerHatred(CBaseObject* defender);
    void guard(CBaseObject* hero, i16 site);
    void wander(CBaseObject* hero, const T_BarrackParameter& site);
    bool march(CBaseObject* object, const walkParam& param);

    // ---- decisions of the attackers, and what defenders share with them
    void AttackerRun(const ObjectList& objects);
    void AttackerTargetTo(CBaseSoldier* soldier);
    E_Lost checkTargets(CBaseObject* object);
    void checkTaunt(CBaseObject* object);
    bool mayMoveAgain(CBaseObject* object, u32 pause);
    MSG_BATTLE_COMMAND_SINGLE* setOut(CBaseObject* object, const walkParam& param, bool avoidWalls);
    bool isOnItsWay(const CBaseObject* object, Kq_Point_ point) const;
    void approach(CBaseObject* object, u8 enemyCamp, Kq_Point_ at, Kq_Point_ point);
    void attackWall(CBaseObject* object, u8 enemyCamp, Kq_Point_ wall);
    void shareFate(CBaseSoldier* pet, const CBaseSoldier* master);
    virtual void follow(CBaseSoldier* pet, CBaseSoldier* master);

    u16 m_beginFrame = NotBegun;
    bool m_checkFinish = false;
    i32 m_buildingHP = 0, m_destroyedHP = 0;  // of buildings that count for the result
    bool m_cityCenterDestroyed = false;
    std::map<int, int> m_robbedMoney, m_robbedCrystal;
    u16 m_plunderScale = 0;
    struct {
        i16 attack = 0, hp = 0;  // percent
    } m_league;
    u16 m_bossRevivals = 0;
};
