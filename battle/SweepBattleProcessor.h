#pragma once
#include "battle/OpenFieldProcessor.h"
#include "battle/SweepBattleListener.h"

struct T_SweepCardInfo;
struct T_SweepMonsterInfo;
struct T_UnearthlyInfo;

// The Battle of Cards. The player's base stands on the left, the enemy's on the right; the side whose base falls is
// beaten. Enemy buildings send troops. The player plays cards for energy, which comes back with time. He plays them
// behind a line that moves forward as enemy buildings fall.
class SweepBattleProcessor : public OpenFieldProcessor {
  public:
    static inline Single<SweepBattleProcessor> m_This;
    static SweepBattleProcessor* Instance() { return m_This; }
    SweepBattleProcessor() : OpenFieldProcessor(true) {}

    SweepBattleListener* screen = &s_nobody;

    // ---- course of the battle
    void SetGatewayID(int kind);  // chooses the field with its buildings
    void StartBattle(E_Game_State state);
    void Run() override;
    void Process() override;
    void CheckBattleEnd(bool force);
    void StopWalk();
    enum E_Winner { Winner_Enemy, Winner_User, Winner_None };
    E_Winner GetWinner();
    bool IsDecided() const { return !gameState || m_stopCount; }
    bool BattleOvertime() const { return m_timeLimit && m_time >= m_timeLimit * 1000u; }

    // ---- energy, in tenths of a card's cost unit
    u16 GetEnergyPoint() const { return m_energy; }
    bool CheckEnergyPoint(int cost) const { return m_energy >= cost * 10; }
    bool DecEnergyPoint(int cost);

    // ---- cards
    bool InRectangleArea(Kq_Point_ at) const { return isFree(at, m_line); }  // true if the player may play a card here
    bool InBattleArea(Kq_Point_ at) const;
    u16 GetRectangleRight() const { return m_line; }
    void CardInstance(const T_SweepCardInfo& card, u8 level, Kq_Point_ at, Kq_Hero_Position position);
    CBaseSoldier* CreateSoldier(u16 soldier, u8 level, GameObject* gameObject, const Kq_Hero_Position& position);

    CBaseSoldier* Summon(const Kq_Hero_Data& data, const Kq_Hero_Position& position, CBaseSoldier* owner,
                         CBaseSoldier* captive) override;
    void FightLossTotal(CBaseObject* object) override;

  protected:
    u8 campOf(const CBaseBuilding* building) const override { return building->key == m_ownBase; }
    Kq_Point_ landing(const Kq_Hero_Position& position, const CBaseSoldier* summoner) override;
    void GameObjectRun(CBaseObject* object, u8 enemyCamp) override;

  private:
    static inline SweepBattleListener s_nobody;
    struct Troops {  // the troops that a building sends
        const T_SweepMonsterInfo* group;
        std::map<int, std::vector<u16>>::const_iterator next;
        u32 last = 0;  // ms
    };
    bool isFree(Kq_Point_ at, int right) const;
    CBaseBuilding* base(u8 camp);  // null if the base has fallen
    void gainEnergy();
    void sendTroops();
    void send(const CBaseBuilding& building, Troops& troops);
    void moveLine(u16 fallen);
    int markOf(const CBaseObject* object);
    void approachTarget(CBaseObject* object, u8 enemyCamp, Kq_Point_ goal);

    const T_UnearthlyInfo* m_field = nullptr;
    u16 m_ownBase = 0, m_enemyBase = 0;
    std::map<int, Troops> m_troops;  // by building
    std::map<u16, i16> m_marks;      // by primary id: how far the object has come
    u32 m_lastGain = 0;              // when energy was last gained, ms
    u16 m_energy = 0, m_line = 0;
    i32 m_fog = -1;     // the building whose fall moves the line
    u8 m_lineTold = 0;  // frames until the screen is told of the line
    u8 m_waves = 0;     // waves that the enemy's base can still send
};
