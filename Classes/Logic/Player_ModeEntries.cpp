/*
 * Takes the user into the sand table, the new tower defence or an alliance battle. The first two
 * share a path: mayEnter() checks, then enter() closes the battle hall and switches the game
 * state. The alliance battle stays outside it, since it prepares an attack, plays the interlude
 * and sends a request. All three refuse while an attack mode is set.
 */
#include "Classes/Logic/Player_ModeEntries.h"

#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/AudioManager.h"
#include "Classes/Logic/ChoosePlayer.h"
#include "Classes/Logic/GameAIManager.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Power.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/OpenScreen.h"

template Player_ModeEntries* my();

// The checks run from left to right and stop at the first failure, so their order decides which
// one a refused user meets.
static bool mayEnter(int power, const char* screen) {
    Player* player = GetMainPlayer();
    return player->CheckName() && player->CheckBattlePower(power) && !player->GetAttackMode() && HasScreen(screen);
}

// Shown() limits the closing to a hall that is on screen; this happens before the state changes.
static void enter(E_Game_State state) {
    if (auto* hall = BattleEntraceFrame::m_pThis.Shown()) hall->Close(false);
    GameLogic::m_pThis->SetGameState(state);
}

bool Player_ModeEntries::GoToPuzzle() {
    constexpr int TaskOfEntering = 29;
    constexpr u16 Opens = 1052;
    if (!mayEnter(StaticDB_ST::GetSTPowerLimit(), "STMainFrame")) return false;
    enter(State_SandTable);
    // Reported only after the entry, so a refused attempt doesn't count for the task.
    RequesCompleteActiveTask(TaskOfEntering);
    AudioManager::m_pThis->PlayEffect(Opens);
    GetSelfScene()->SetBuilding78Visible(false);
    return true;
}

bool Player_ModeEntries::GoToTowerDefenseNew() {
    constexpr GameFeatureType TowerDefence{25};
    Player_Power* power = Player_Power::m_pThis;
    // Once the feature is open the needed power is 0; until then it is the feature's own
    // threshold.
    const int needed = power->IsFeatureOpen(TowerDefence) ? 0 : power->GetFeatureOpenBattlePower(TowerDefence);
    if (!mayEnter(needed, "TowerDefenseMainFrame")) return false;
    // Done before the state changes, so that the new state starts with no home set.
    GameAIManager::Instance()->setCurrHome(nullptr);
    enter(State_NewTowerDefence);
    return true;
}

void Player_ModeEntries::AttackConsortiaBattle(i64 target, bool flag) {
    constexpr u32 SecondsToTurnBack = 6;
    constexpr int AllianceMember = 12, AllianceBattle = 9;
    constexpr E_ChoosePlayerEntrance Opponents{11};
    Player* player = GetMainPlayer();
    // Attacking oneself, or starting a second attack during the first, ends here before anything
    // is prepared or sent.
    if (player->GetAttackMode() || target == GetUserId()) return;
    player->_prepareAttack(GetChoosePlayer());
    InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, nullptr);
    RequestConsortiaBattle(target, flag);
    // From here on both the check above and mayEnter() find an attack mode and refuse.
    player->SetAttackMode(AllianceBattle);
    player->SetChoosePlayerEntrance(Opponents);
    g_BattleType = AllianceMember;
}
