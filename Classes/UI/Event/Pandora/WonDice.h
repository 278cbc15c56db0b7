#pragma once
#include "Classes/DBC/ResInfo.h"

// Dice, with how many of each, as the reward pop-up lists them: those that can be prayed with first, the best one
// first.
std::vector<TypeResInfoBig> WonDice(const std::map<int, int>& dice);
