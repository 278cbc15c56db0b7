#pragma once
#include "battle/FixedMath.h"
#include "battle/Kq_Point_.h"

class CBaseObject;
class SceneBattleProcessor;
struct T_SceneTemplate;

enum E_BallColor : u8 { Ball_Neutral = 0, Ball_Blue = 1, Ball_Red = 2 };

// The vortex that opens in some battles where a boss falls. Balls drift into it and take a colour on their way. Balls
// that the player gathers help his heroes; balls that the vortex swallows strengthen the bosses, and so does each
// revival of a boss.
class EnergyBalls {
  public:
    struct Counts {
        u8 blue = 0, red = 0;
        u8& of(E_BallColor color) { return color == Ball_Blue ? blue : red; }
    };
    struct T_CollectBall {  // balls gathered in one vortex
        Counts collected, colored;
    };

    explicit EnergyBalls(SceneBattleProcessor& battle) : m_battle(battle) {}
    void Reset(const T_SceneTemplate* info);  // null: this battle has no vortex
    bool IsOn() const { return m_info; }

    void DealEnergyBall();                     // each frame
    void EvilPrimatesDead(CBaseObject*);       // called when a defender falls
    void EvilPrimatesRevival();                // called when a defender revives
    void DestroyVortex();                      // when the vortex's time is up
    bool CollectEnergyBall(int ball);          // false if there is no such ball, or if it has no colour
    std::array<int, 5> GetEnergyData() const;  // gathered blue and red, swallowed blue and red, and fallen bosses
    const std::vector<T_CollectBall>& GetCollectEnergy() const { return m_collected; }

  private:
    struct T_EvilPrimatesBall {
        i64 x, y;   // with 16 binary places
        u16 speed;  // hundredths of a map unit a frame
        E_BallColor color = Ball_Neutral;
    };

    void spawn();
    void EnergyBallRun();
    void drift(T_EvilPrimatesBall& ball) const;
    bool isInVortex(const T_EvilPrimatesBall& ball) const;
    bool isInInner(const T_EvilPrimatesBall& ball) const;
    int energy(u8 camp) const;
    void EvilPrimatesEnergy(CBaseObject* hero);

    SceneBattleProcessor& m_battle;
    const T_SceneTemplate* m_info = nullptr;
    u32 m_end = 0, m_nextVortex = 0, m_nextBall = 0;  // times; m_end 0: no vortex is open
    u16 m_spawned = 0, m_lastBall = 0;
    std::array<i16, 2> m_strength{};  // percent that the balls have added to each camp's bosses
    std::array<Counts, 2> m_counts;   // balls by camp: 0 swallowed, 1 gathered
    u8 m_deaths = 0, m_revivals = 0;
    Kq_Point_ m_center, m_collectPoint;
    std::vector<T_CollectBall> m_collected;
    std::map<int, T_EvilPrimatesBall> m_balls;
};
