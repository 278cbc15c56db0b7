#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Tools/Single.h"

// Game states that were left for a mode, and to which that mode returns.
class GameStateMgr {
  public:
    static inline Single<GameStateMgr> m_pThis;
    void Init() { m_states.clear(); }
    bool PushGameState(E_Game_State to);
    bool PopGameState(E_Game_State from);   // from: the present state
    bool SetGameState(E_Game_State state);  // doesn't change the stack
    static bool GoHome();                   // to the player's own city

  private:
    std::vector<E_Game_State> m_states;
};
