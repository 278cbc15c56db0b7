// Equipment is kept by its numbers, as {base: the row of the table, exp, hero: who wears it, stars, progress: towards
// the next star, refine, casts: [{entry, level, value}]}.
#pragma once
#include "sample/server/Relics.h"
#include "sample/server/Table.h"

namespace sample {

int equipmentRoom(Client& client);  // for further pieces
bool addEquipment(Client& client, int base);
bool wearsEquipment(Client& client, int hero);
// Takes a piece that no hero wears and that wasn't improved; false: there is no such piece. Shape 1: armour, 2: jewels,
// 0: any.
bool takePlainEquipment(Client& client, int id, int shape, int quality);
void sendCasts(Client& client, const std::string& user, E_RelicSide side);  // like his relics, for the same battle

}  // namespace sample
