#pragma once
#include "Classes/Logic/Game/GameState.h"

// The game states in which heroes have no protectors, as the server says.
class SceneBattleSwitcher {
  public:
    static SceneBattleSwitcher* Instance() {
        static SceneBattleSwitcher switcher;
        return &switcher;
    }
    void SetProtectorAvailability(const std::array<u8, 20>& bits) { m_unavailable = bits; }
    bool IsProtectorAvailable(E_Game_State state) const {
        return state / 8 < m_unavailable.size() && !(m_unavailable[state / 8] >> state % 8 & 1);
    }

  private:
    std::array<u8, 20> m_unavailable{};
};
