#pragma once
#include "sample/server/Server.h"

namespace sample {

bool hasSpell(Client& client, int spell);
bool useSpell(Client& client, int spell);  // false: the player doesn't have the spell
int levelOfSpell(Client& client, int spell);
int skillOfSpell(int spell, int level);  // which battles cast; 0: there is no such spell

}  // namespace sample
