#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "sample/server/Server.h"

namespace sample {

// Tells the effects of a player's relics for the battle that begins. The player's own come first: they replace the last
// battle's.
enum E_RelicSide : u8 { HisOpponents = 0, HisOwn = 1 };
void sendRelics(Client& client, const std::string& user, E_RelicSide side);
void sendDivinity(Client& client, const std::string& user, E_RelicSide side);  // of his heroes, for the same battle
HeroBonus bonusOfRelics(const Json::Value& player);                            // for each hero

// What else makes all of a player's heroes stronger in battles. The relics' record has it, too.
struct BonusForAll {
    std::array<int, 7> attributes{};  // in the order of messages
    std::map<int, int> effects;
};

// Chips from battles of the campaign; the player gets them when he opens the relics' screen.
void findChips(Client& client, int battles);
void tellRelicDraws(Client& client);

}  // namespace sample
