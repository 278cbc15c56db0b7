#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/Record.h"

// Three heroes who come for the user's city, and which of them he has beaten.
struct WIRE HeroInvadeData {
    u8 kind;
    std::array<u8, 3> beaten;
    std::array<u16, 3> heroes;
};

union MSG_RESP_HERO_INVADE_REFRESH {
    RECORD(5);
    AT(4, u8 result);
};

// The trial of the user's heroes by those who come for his city.
class Player_HeroTrial {
  public:
    static inline Single<Player_HeroTrial> m_pThis;
    void Clear() { m_invaders.clear(); }
    void PushHeroInvade(const HeroInvadeData& invaders) { m_invaders.push_back(invaders); }
    const std::vector<HeroInvadeData>& GetInvaders() const { return m_invaders; }  // the usual, then the elite
    void RespHeroInvadeRefresh(MSG_RESP_HERO_INVADE_REFRESH* message);

  private:
    std::vector<HeroInvadeData> m_invaders;
};
