#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/Record.h"

inline constexpr NC::Event<> HeroTrialChanged{4307};

// Three heroes who attack the player's city, and which of them were beaten.
struct WIRE HeroInvadeData {
    u8 kind;
    std::array<u8, 3> beaten;
    std::array<u16, 3> heroes;
};

union MSG_RESP_HERO_INVADE_REFRESH {
    RECORD(5, 1862);
    AT(4, u8 result);
};

union MSG_RESP_HERO_INVADE_INFO {
    RECORD(40, 1841);
    AT(4, u16 attempts, filler; u32 seconds; u16 passed, freeRefreshes; u32 refreshSeconds;
       std::array<HeroInvadeData, 2> invaders);
};

// Hero Trial: single heroes come for the player's city, on levels of growing strength.
class Player_HeroTrial {
  public:
    static inline Single<Player_HeroTrial> m_pThis;
    static constexpr int Levels = 26, LastPlain = 12;  // levels above LastPlain are elite ones
    int GetPassed() const { return m_passed; }         // number of beaten levels
    bool IsOpen(int level) const { return level == 1 || level <= std::min(m_passed + 1, Levels); }
    int GetAttempts() const { return m_attempts; }
    u32 GetAttemptTime() const { return u32(m_attemptTime); }  // seconds until there are new attempts
    bool IsRefreshFree() const { return m_freeRefreshes > 0; }
    u32 GetRefreshTime() const { return u32(m_refreshTime); }  // seconds until the server may give a free refresh
    const std::vector<HeroInvadeData>& GetInvaders() const { return m_invaders; }  // the usual invaders, then the elite

    // ---- the battle that runs
    int GetHero() const { return m_hero; }
    int GetLevel() const { return m_level; }
    void BeginBattle(int hero, int level) { m_hero = hero, m_level = level; }
    void PassLevel();  // the present battle's level was won

    void Server_RespHeroBattleInfo(const MSG_RESP_HERO_INVADE_INFO* message);
    void RespHeroInvadeRefresh(MSG_RESP_HERO_INVADE_REFRESH* message);
    void Update(float seconds);
    void PushHeroInvade(const HeroInvadeData& invaders) { m_invaders.push_back(invaders); }
    void Clear() { *this = {}; }

  private:
    std::vector<HeroInvadeData> m_invaders;
    int m_passed = 0, m_attempts = 0, m_freeRefreshes = 0, m_hero = 0, m_level = 0;
    float m_attemptTime = 0, m_refreshTime = 0;
};
