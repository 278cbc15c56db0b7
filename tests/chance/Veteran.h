#pragma once
#include "tests/chance/Dice.h"

class Game;

namespace chance {

// Makes the player somebody who has everything: call it before he enters his city.
void makeVeteran(Game& game, Dice& dice);
// Once he is there.
void joinAlliance(Game& game, bool leads);

}  // namespace chance
