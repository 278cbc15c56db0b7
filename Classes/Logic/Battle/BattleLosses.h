// Whom the user has lost in his present battle, or in the last one.
#pragma once
#include "Classes/Logic/City/Player_LostSoldiers.h"

const std::vector<u16>& GetHeroesLostInBattle();
const std::vector<T_BattleLostSoldierInfo>& GetSoldiersLostInBattle();
void ForgetBattleLosses();             // another one begins
void SettleBattleLosses(bool hasWon);  // whoever has lost gets back whom he has sent
