#pragma once
#include "Classes/Logic/Battle/Player_Attack.h"

class BaseFrame;

// Attacks a chosen opponent. Before, it asks whether fallen heroes shall wake, and whether the player's own protection
// may end.
void AttackOpponent(BaseFrame* over, i64 user, E_ChoosePlayerEntrance from);
