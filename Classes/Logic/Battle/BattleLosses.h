// Heroes whom the player has lost in the present battle, or in the last one.
#pragma once
#include "Classes/Logic/City/Player_LostSoldiers.h"

const std::vector<u16>& GetHeroesLostInBattle();
const std::vector<T_BattleLostSoldierInfo>& GetSoldiersLostInBattle();
void ForgetBattleLosses();             // when another battle begins
void SettleBattleLosses(bool hasWon);  // after a lost battle the fallen heroes and soldiers come back
