#pragma once
#include "battle/EndlessTowerConfig.h"

class CBaseSoldier;
class EndlessTowerProcessor;

// The monsters of a battle of the endless tower: when they come, how they walk, and how the battle ends by them. Most
// circle on their road until they fall, and too many of them are a defeat; some leave where it ends.
class EndlessMonster {
  public:
    explicit EndlessMonster(EndlessTowerProcessor& battle) : m_battle(battle) {}

    // How a battle ends; the server and the reports know these numbers.
    enum E_Winner : u8 {
        Winner_None = 0,
        Winner_Cleared = 1,
        Winner_BossTime = 2,   // the super boss stood his time, but the road stayed free
        Winner_Boss = 3,       // he is gone
        Winner_LeftBoss = 10,  // given up while he was there
        Winner_Crowded = 12,
        Winner_Time = 13,
        Winner_Left = 15,
    };

    void Reset();
    void SetMonsterWave(const T_EndlessTowerInfo* tower);
    void RefreshMonster();  // each frame: who is due comes
    void MonsterWalk();     // each frame in which something is decided
    void CheckWinner(bool forced, bool atWaveStart);
    u8 GetWinner() const { return m_winner; }
    bool GetFinish() const { return m_isFinished; }
    int GetFailNum() const { return m_failNum; }  // so many at once are a defeat
    int GetWave() const { return m_wave; }        // the highest that has come
    int GetNumber() const { return m_number; }
    void AddFailNum(int more) { m_failNum += more; }

    void Lose(CBaseSoldier* monster);  // it has fallen

    // ---- monsters that the player calls. What comes back is 0 when nobody does.
    bool Challenge();
    int Challenge(u8 index);  // in the journey; bit 0: they come, bit 1: there are more
    void TeamWork(u16 wave);  // that a partner has let through

  private:
    using Wave = T_EndlessMonsterWave;
    using Road = std::vector<Kq_Point_>;
    enum E_Boss : u8 { Boss_None, Boss_Awaited, Boss_Here, Boss_Gone };
    struct Walker {
        const Road* road;
        size_t next;  // of its cells; 0: it knows its whole way
    };

    void schedule(Wave wave, int frame, u16 monster);
    bool send(const Wave& wave);   // false: nobody else of this frame comes
    bool begin(const Wave& wave);  // a wave; false: the battle is over
    void enter(CBaseSoldier* monster, const Wave& wave, const Road& road, size_t next);
    void MonsterPath(CBaseSoldier* monster);
    void MonsterReclaim(CBaseSoldier* monster);
    void count(const CBaseSoldier* monster, int by);
    void SuperBoss();
    void JourneySuperBoss();

    EndlessTowerProcessor& m_battle;
    const T_EndlessTowerInfo* m_tower = nullptr;
    const T_EndlessPara* m_journeyBoss = nullptr;
    std::map<int, std::vector<Wave>> m_schedule;  // by frame
    bool m_hasMore = true;
    std::map<u16, Walker> m_walkers;  // by primary id
    int m_wave = 0, m_number = 0, m_failNum = 0;
    u16 m_bossId = 0;
    E_Boss m_boss = Boss_None;
    std::optional<u8> m_called;  // waves; none: there are no more
    u8 m_winner = Winner_None;
    bool m_isFinished = false;
};
