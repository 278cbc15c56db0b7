#pragma once
#include "Classes/DBC/ResInfo.h"

// Dice and their numbers, as the reward pop-up lists them: dice for prayers first, the best die first.
std::vector<TypeResInfoBig> WonDice(const std::vector<std::pair<int, int>>& dice);
