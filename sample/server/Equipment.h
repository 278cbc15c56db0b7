// Equipment is kept by its numbers, as {base: the row of the table, exp, hero: who wears it, stars, progress: towards
// the next star, refine, casts: [{entry, level, value}]}.
#pragma once
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {

int equipmentRoom(Client& client);  // for further pieces
bool addEquipment(Client& client, int base);
bool wearsEquipment(Client& client, int hero);

}  // namespace sample
