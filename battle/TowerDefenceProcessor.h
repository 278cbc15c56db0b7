#pragma once
#include "battle/OpenFieldProcessor.h"

struct T_TowerDefenceInfo;

// The Ramparts, the older tower defence. Monsters come in waves and walk along their roads; each monster that reaches
// the end costs some of the defence. The player's heroes guard sites beside the roads. The player wins when no monster
// is left, or when the time is over.
class TowerDefenceProcessor : public OpenFieldProcessor {
  public:
    static inline Single<TowerDefenceProcessor> m_This;
    static TowerDefenceProcessor* Instance() { return m_This; }
    TowerDefenceProcessor() = default;

    // ---- before it begins
    void SetGatewayID(int stage);
    void StartBattle(E_Game_State state);

    // ---- heroes join, each at a site of his own; the site of a fallen hero is free again
    bool GetDisposeHero(u16 site) const;  // true if the site is free and another hero may join
    void DisposeHero(u16 site, u16 hero);
    CBaseSoldier* PushKqHero(const Kq_Hero_Data& data, GameObject* gameObject) override;
    void PlayerHeroInit(CBaseSoldier* hero) override;

    void Run() override;
    void Process() override;
    void CheckBattleEnd(bool force);
    void FightLossTotal(CBaseObject* object) override;
    u8 usersCamp() const override { return Camp_Defender; }

    enum E_Winner { Winner_User, Winner_Monsters, Winner_None };
    E_Winner GetWinner() const;
    int GetDefendPoint() const { return m_points; }  // what is left of the defence; may be below 0
    u8 GetMaxWave() const { return m_wave; }         // the latest wave that has come
    u32 GetBattleTimeMS() const { return m_time; }
    bool BattleOvertime() const { return m_timeLimit && m_time > m_timeLimit * 1000u; }

  protected:
    i32 drink(CBaseObject*, i64) override { return 0; }
    void GameObjectRun(CBaseObject* hero, u8 enemyCamp) override;

  private:
    static constexpr u16 Road = 15;  // the part of a monster's site that names his road
    struct Walker {
        size_t next = 0;  // index of the road's next cell
        u8 damage = 0;
    };
    bool hasMoreToCome() const;
    void sendWaves();
    bool send(u16 wave, u8 monster);
    void lead(CBaseSoldier* monster);
    void arrive(CBaseSoldier* monster);
    Kq_Point_ placeOf(u16 cell) const;

    const T_TowerDefenceInfo* m_stage = nullptr;
    int m_sent = -1;  // the frame for which monsters were last sent
    int m_points = 0;
    u8 m_placements = 0, m_wave = 0;
    std::map<u16, u16> m_sites;  // the hero at each site; 0: none
    std::map<u16, Walker> m_walkers;
};
