#pragma once
#include "tests/chance/Dice.h"

class Game;

namespace chance {

// Gives the player everything. Call it before the player enters the city.
void makeVeteran(Game& game, Dice& dice);
// Call it once the player is in the city.
void joinAlliance(Game& game, bool leads);

}  // namespace chance
