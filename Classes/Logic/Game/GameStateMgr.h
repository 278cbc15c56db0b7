#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Tools/Single.h"

// The states that were left for a mode which returns to them.
class GameStateMgr {
  public:
    static inline Single<GameStateMgr> m_pThis;
    void Init() { m_states.clear(); }
    bool PushGameState(E_Game_State to);
    bool PopGameState(E_Game_State from);   // from: the present state
    bool SetGameState(E_Game_State state);  // leaves the stack alone
    static bool GoHome();                   // to the user's city and whoever walks about there

  private:
    std::vector<E_Game_State> m_states;
};
