/*
 * Moves the player from the home city into two modes with scenes of their own. Both entries ask
 * mayEnter first, and a refused player is sent back before the game state changes; only then does
 * enter close the entrance frame and switch the state.
 */
#include "Classes/Logic/Battle/Player_ModeEntries.h"

#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"

// The type argument is deduced from the return type, so this instantiates my for
// Player_ModeEntries.
template Player_ModeEntries* my();

static bool mayEnter(int power) {
    Player* player = my<Player>();
    // The checks stop at the first that fails: without a passed name check, the battle power isn't
    // looked at.
    return player->CheckName() && player->CheckBattlePower(power) && !player->GetAttackMode();
}

static void enter(E_Game_State state) {
    if (auto* hall = BattleEntraceFrame::m_pThis.Shown()) hall->Close(false);
    GameLogic::m_pThis->SetGameState(state);
}

bool Player_ModeEntries::GoToPuzzle() {
    constexpr int TaskOfEntering = 29;
    constexpr u16 Opens = 1052;
    if (!mayEnter(StaticDB_ST::GetSTPowerLimit())) return false;
    enter(State_SandTable);
    RequesCompleteActiveTask(TaskOfEntering);
    AudioManager::m_pThis->PlayEffect(Opens);
    GetSelfScene()->SetBuilding78Visible(false);
    return true;
}

bool Player_ModeEntries::GoToTowerDefenseNew() {
    Player_Power* power = Player_Power::m_pThis;
    // A feature that is open already needs no power, so mayEnter gets 0; otherwise the power that
    // would open it is required.
    const int needed = power->IsFeatureOpen(Feature_Towers) ? 0 : power->GetFeatureOpenBattlePower(Feature_Towers);
    if (!mayEnter(needed)) return false;
    GameAIManager::Instance()->setCurrHome(nullptr);
    enter(State_NewTowerDefence);
    return true;
}
