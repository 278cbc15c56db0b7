#pragma once
#include "Classes/Net/NetCenter/BattleHandler.h"
#include "battle/SceneBattleProcessor.h"

class Hero;
class INode;
class Soldier;
struct T_HeroCampLvlInfo;
struct MSG_BATTLE_INIT_SINGLE;

inline u16 n_SpellAoeLineCalc = 0;  // from the server's last battle key

// Links the game with the battles of SceneBattleProcessor: brings in the players' heroes, applies what
// the player does, reports it to the server, and tells the running mode when the battle is over.
class SceneBattleInterface : public BattleListener {
  public:
    static inline Single<SceneBattleInterface> m_This;
    static SceneBattleInterface* Instance() { return s_other ? s_other : m_This.get(); }
    static inline SceneBattleInterface* s_other = nullptr;  // replaces the usual instance
    SceneBattleInterface();

    // ---- before a battle
    void Start(E_Game_State state);
    void ReSetTeamId(i64 owner) { m_teamId = owner; }  // the owner of everybody who is pushed next
    void SetDefenderBattlePower(u32 power, u16 plunderScale);
    void ClearOperationData() override;
    // The camp protector that these heroes have earned joins their side.
    void PushProtector(E_Game_Camp_State camp, i64 owner, const std::vector<Hero*>& heroes);
    void PushProtector(E_Game_Camp_State camp, i64 owner, const T_HeroCampLvlInfo& level);

    // ---- heroes join, together with their pets
    CBaseSoldier* PushDefenderHero(Hero* hero, u16 site);
    CBaseSoldier* PushDungeonHero(Hero* hero, u16 site);
    CBaseSoldier* PushCampDungeonHero(Hero* hero, u16 site, int repressBonus, int attackBonus);
    CBaseSoldier* PushDefenderHeroWithPos(Hero* hero, Kq_Point_ position, u8 facing);
    CBaseSoldier* PushHeroBindBuild(Hero* hero, u16 site);
    CBaseSoldier* PushHeroBindTotemBuild(Hero* hero, u16 site, u8 maxSkillLevel);
    CBaseSoldier* PushAttackerHero(Hero* hero, Kq_Point_ position, u8 facing);
    // From a record that the mode has made itself
    CBaseSoldier* PushHero(Hero* hero, const Kq_Hero_Data& data, E_Game_Camp_State camp, Kq_Point_ position, u8 facing);
    CBaseSoldier* TeamDungeonAddAttackerHero(INode* node, Hero* hero);

    // Scales a figure of the object's.
    static void addBonus(const CBaseSoldier* object, E_AddtionalAttribute attribute, i32 perTenThousand);

    // ---- what the player does. Most battles accept only heroes whom the server allows.
    void AddAttackerHero(INode* node, Hero* hero);
    void AddAttackerSoldier(INode* node, Soldier* soldier);
    void CastMagicFromPlayer(INode* node, u16 spell);
    void StopMagicFromPlayer(INode* node, u16 spell);
    bool CollectEnergyBall(u16 ball);
    void CollectEnergyData(u16 ball) { record(Operation_EnergyBall, ball); }
    CBaseSoldier* AddMonsterAttackHero(Kq_Point_ place, Hero* hero, i16 id);  // id -1: the hero's own
    CBaseSoldier* AddMonsterAttackSoldier(Kq_Point_ place, Soldier* soldier, u8 level);
    void AddMonsterAttackData() { record(Operation_SoldierWave, battle()->GetCurrFPS()); }
    void AddHeroAttackData() { record(Operation_HeroWave, battle()->GetCurrFPS()); }
    void AddLegionAttackData() { record(Operation_Legion, battle()->GetCurrFPS()); }

    // ---- the server
    void SetBattleMode(const MSG_RESP_BATTLE_OPERATION* m);
    bool GetSceneBattleMode() const { return m_isOnline; }  // true: the server follows the battle
    void SetBattleBaseHero(MSG_RESP_BATTLEBASEHERO* m);     // the heroes whom the player may place
    void RespUpLoad(const MSG_RESP_BATTLE_UPLOAD* m);
    void SendRequestOperation(bool force);
    void SendRequestBaseInfo();

    // ---- by the battle, each frame
    void CheckMagicTouch() override;
    void AddFPS() override;
    void SendFPS() override;
    void CheckFinishFlag() override;
    bool test(int frame) override;  // compares a frame of a battle that is run again

    // ---- by the battle, when something happens
    CBaseSoldier* CreateHero(SceneBattleProcessor* battle, const Kq_Hero_Data& data, const Kq_Hero_Position& position,
                             CBaseSoldier* summoner, CBaseSoldier* captive) override;
    void RemoveHero(CBaseSoldier* pet) override;
    void GetHeroEquipSoulArms(const CBaseSoldier* hero, MSG_BATTLE_INIT_SINGLE* entry) override;
    void BattleLosingSoldier(bool isUsers, u16 soldier, u16 barrack) override;
    void BattleLosingHero(bool isUsers, u16 hero) override;
    // destroyed: percent of the whole city, or -1
    void BattleLosingBuilding(bool isUsers, int building, int hp, i8 destroyed) override;
    void MonsterSoldierDead(int soldier) override;
    void MonsterHeroDead(int hero) override;
    void SetDamageStar(u8 percent, u8 stars) override;
    void BattleTotalStatic(const BattleTotal& total) override;
    void CreateVortex(int x, int y) override;
    void DestroyVortex() override;
    void CreateEnergyBall(u16 ball, u16 speed, u16 x, u16 y) override;
    void DestroyEnergyBall(u16 ball, u16 x, u16 y, u8 color, u8 reason) override;
    void ChangeBallColor(u16 ball, u16 color) override;
    void UpdateEnergy(int energy, u8 camp) override;
    // These send the monsters that are due; true: all have come.
    bool CheckTeamDefendFrame(int frame) override;
    bool CheckWBLegionMonsterFrame(int frame) override;
    bool CheckGuildDefendFrame(int frame) override;
    void GetWBLegionAttackHP();  // tells the server the damage that the legions have taken
    u32 GetBattleTimeMS() const { return battle()->GetBattleTimeMS(); }
    std::array<int, 5> GetEnergyData() const { return battle()->energyBalls.GetEnergyData(); }
    const std::vector<EnergyBalls::T_CollectBall>& GetCollectEnergy() const {
        return battle()->energyBalls.GetCollectEnergy();
    }
    bool IsBattleVideo() override;  // true: a video of the battle is recorded
    bool IsBattleVideoEnd() override;

    // ---- the end
    void InitFinishFlag(u8 flag) override;  // 1: the mode hears of the end in two seconds; 0: not at all
    void CheckFinishAttack() override;
    void FinishAttack() override;
    void RequestFinishBattle() override;
    void FlameBattleEnd() override { SendRequestOperation(true); }
    void EndBattle(SceneBattleProcessor& battle) override;
    void EndBattle() { EndBattle(*battle()); }
    void SetBattleFinish(u8 value) { m_isFinished = value == 1; }
    bool GetBattleFinish() const { return m_isFinished; }

  protected:
    virtual SceneBattleProcessor* battle() const { return SceneBattleProcessor::Instance(); }
    Kq_Hero_Data heroData(Hero* hero, u16 site) const;
    CBaseSoldier* pushPet(Hero* hero, CBaseSoldier* master, u8 camp);
    void record(E_BattleOperation kind, u16 id, Kq_Point_ at = {}, u8 site = 0);

  private:
    i32 serverTime() const;
    Kq_Hero_Data petData(Hero* pet, const CBaseObject* master) const;
    CBaseSoldier* pushDefender(Hero* hero, const Kq_Hero_Data& data, bool isShown);
    void addReportBonus(const CBaseSoldier* object);
    void addModeBonus(Hero* hero, const CBaseSoldier* object);
    void addAttackerPower();
    bool mayPlace(const Hero* hero) const;

    i64 m_teamId = 0;
    std::set<int> m_baseHeroes;  // the heroes whom the player may place
    bool m_isOnline = false, m_isFinished = false;
    u8 m_finishCountdown = 0;
    u16 m_operationsInFrame = 0;
    alignas(8) REQUEST_BATTLE_OPERATION m_request{};
};
