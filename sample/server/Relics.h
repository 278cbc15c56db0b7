#pragma once
#include "sample/server/Server.h"

namespace sample {

// What a player's relics bring into the battle that begins. First his own, which forget those of the last one.
enum E_RelicSide : u8 { HisOpponents = 0, HisOwn = 1 };
void sendRelics(Client& client, const std::string& user, E_RelicSide side);

void findChips(Client& client, int battles);  // in the campaign; he takes them when he looks at his relics
void tellRelicDraws(Client& client);

}  // namespace sample
