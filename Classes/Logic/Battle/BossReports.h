#pragma once
#include "Classes/Logic/Game/GameState.h"

// What a mode's boss has suffered, told at the end of the battle. False: the mode has none to tell of.
bool ReportBoss(E_Game_State state);

// For the rows of BattleMode
namespace BossReports {

inline void Nothing() {}  // the server doesn't ask for robbed stocks either
void AllianceBoss();
void CampBoss();
void EmergencyBoss();
void Legions();
void RedChallenge();
void SandTableBoss();
void UndeadBoss();
void WorldBossLeader();

}  // namespace BossReports
