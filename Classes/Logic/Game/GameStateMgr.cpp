/*
 * Keeps a stack of the states that were left for a mode, while GameLogic holds the present state
 * and makes each change. A push stores the state being left and enters the new one. A pop takes
 * the last entry and lets the comeBack of its StateView restore it. If the stack is empty, the
 * caller's state isn't the present one or the restoring fails, the pop ends in the home city.
 */
#include "Classes/Logic/Game/GameStateMgr.h"

#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/PlayerBase.h"

namespace {

bool isTeamDefendScreen(E_Game_State state) { return state >= State_TeamDefendHall && state <= State_TeamDefendTeam; }

// False: only the home city is left.
bool restore(E_Game_State state) {
    if (state == State_HomeCity) return GameStateMgr::GoHome();
    const auto comeBack = StateViews::Of(state).comeBack;
    return comeBack && comeBack();
}

}  // namespace

bool GameStateMgr::GoHome() {
    const bool entered = GameLogic::m_pThis->SetGameState(State_HomeCity);
    GameAIManager::Instance()->setCurrHome(GetMainPlayer());
    return entered;
}

bool GameStateMgr::SetGameState(E_Game_State state) { return GameLogic::m_pThis->SetGameState(state); }

bool GameStateMgr::PushGameState(E_Game_State to) {
    const E_Game_State from = GameLogic::m_pThis->GetState();
    if (to == from) return false;

    // Screens and battles of Night Watch replace each other on the stack, so that they don't pile up.
    if ((isTeamDefendScreen(from) && isTeamDefendScreen(to)) ||
        (from == State_TeamDefendBattle && to == State_TeamDefendHall))
        return SetGameState(to);
    // Above the home city alone the team screen is pushed too, which gives {HomeCity,
    // TeamDefendTeam}; above the alliance domain alone the battle takes its place.
    if (from == State_TeamDefendTeam && to == State_TeamDefendBattle) {
        if (m_states == std::vector{State_AllianceDomain}) return SetGameState(to);
        if (m_states != std::vector{State_HomeCity}) return true;
    }

    m_states.push_back(from);
    return SetGameState(to);
}

bool GameStateMgr::PopGameState(E_Game_State from) {
    if (!m_states.empty() && from == GameLogic::m_pThis->GetState()) {
        // The stack is still untouched here, so the same pop can be tried again after the login.
        if (!GetMainPlayer()->IsLogined()) return false;
        const E_Game_State state = m_states.back();
        m_states.pop_back();
        if (restore(state)) {
            // Called only after the return, because it is told the state that was really reached.
            if (const auto hasEnded = StateViews::Of(from).hasEnded) hasEnded(GameLogic::m_pThis->GetState());
            return true;
        }
    }
    GoHome();
    return true;
}
