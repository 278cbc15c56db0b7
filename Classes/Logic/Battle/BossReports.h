#pragma once
#include "Classes/Logic/Game/GameState.h"

// Tells the server how much damage a mode's boss has taken, at the end of the battle. False: the mode has no boss to
// report.
bool ReportBoss(E_Game_State state);

// For the rows of BattleMode
namespace BossReports {

inline void Nothing() {}  // for modes that report neither a boss nor robbed resources
void AllianceBoss();
void CampBoss();
void EmergencyBoss();
void Legions();
void RedChallenge();
void SandTableBoss();
void Towers();
void UndeadBoss();
void WorldBossLeader();

}  // namespace BossReports
