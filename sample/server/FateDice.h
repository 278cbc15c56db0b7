#pragma once
#include "sample/server/Server.h"

namespace sample {

// What the dice in a player's well bring into a battle.
struct DiceBonus {
    std::array<int, 7> attributes{};  // in the order of messages
    std::map<int, int> effects;       // effects of the suits that the dice form
};
DiceBonus diceBonus(const Json::Value& player);

constexpr int DiceStore = 3;  // this shop's number in purchases
void buyInDiceStore(Client& client, int goods, int count);

}  // namespace sample
