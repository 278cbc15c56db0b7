#pragma once
#include "battle/EndlessTowerConfig.h"

class CBaseSoldier;
class EndlessTowerProcessor;

// The monsters in Towers of the pass and in the endless journey: when they come, how they walk, and how the battle ends
// by them. Most circle on their road until they fall, and too many on the road mean defeat. Others leave at the road's
// end.
class EndlessMonster {
  public:
    explicit EndlessMonster(EndlessTowerProcessor& battle) : m_battle(battle) {}

    // How a battle ends. The server and the reports know these numbers.
    enum E_Winner : u8 {
        Winner_None = 0,
        Winner_Cleared = 1,
        Winner_BossTime = 2,   // the time is over, the super boss still stands, but the road stayed free
        Winner_Boss = 3,       // the super boss is gone
        Winner_LeftBoss = 10,  // the player gave up while the boss was there
        Winner_Crowded = 12,
        Winner_Time = 13,
        Winner_Left = 15,
    };

    void Reset();
    void SetMonsterWave(const T_EndlessTowerInfo* tower);
    void RefreshMonster();  // each frame: sends the monsters that are due
    void MonsterWalk();     // each frame in which objects decide
    void CheckWinner(bool forced, bool atWaveStart);
    u8 GetWinner() const { return m_winner; }
    bool GetFinish() const { return m_isFinished; }
    int GetFailNum() const { return m_failNum; }  // this many monsters at once mean defeat
    int GetWave() const { return m_wave; }        // the latest wave that has come
    int GetNumber() const { return m_number; }
    void AddFailNum(int more) { m_failNum += more; }

    void Lose(CBaseSoldier* monster);  // for a monster that has fallen

    // ---- monsters that the player calls. The result is 0 if none come.
    bool Challenge();
    int Challenge(u8 index);  // in the journey. Bit 0: monsters come, bit 1: more can be called
    void TeamWork(u16 wave);  // sends a wave that a partner has let through

  private:
    using Wave = T_EndlessMonsterWave;
    using Road = std::vector<Kq_Point_>;
    enum E_Boss : u8 { Boss_None, Boss_Awaited, Boss_Here, Boss_Gone };
    struct Walker {
        const Road* road;
        size_t next;  // index of the next cell; 0: the monster knows its whole way
    };

    void schedule(Wave wave, int frame, u16 monster);
    bool send(const Wave& wave);   // false: no more monsters come in this frame
    bool begin(const Wave& wave);  // false: the battle is over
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
    std::optional<u8> m_called;  // waves that the player has called; none: no more can be called
    u8 m_winner = Winner_None;
    bool m_isFinished = false;
};
