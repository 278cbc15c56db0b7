#pragma once
#include "Classes/Logic/Battle/Player_Attack.h"

class BaseFrame;

// Attacks a certain player, after all questions: whether fallen heroes shall wake, and the user's own protection end.
void AttackOpponent(BaseFrame* over, i64 user, E_ChoosePlayerEntrance from);
