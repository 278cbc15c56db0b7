#pragma once
#include "sample/server/Relics.h"

namespace sample {

BonusForAll diceBonus(const Json::Value& player);  // of the dice in his well, and of the suits that they form

constexpr int DiceStore = 3;  // this shop's number in purchases
void buyInDiceStore(Client& client, int goods, int count);

}  // namespace sample
