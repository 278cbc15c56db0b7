#pragma once
#include "sample/server/Server.h"

namespace sample {

enum E_Privilege { CheaperHeroes = 4, MoreBuilders = 5, QuickBuilders = 7 };
int privilege(Client& client, E_Privilege id);        // how much the privilege does; 0: the player hasn't got it
int usesOfPrivilege(Client& client, E_Privilege id);  // that are left
void usePrivilege(Client& client, E_Privilege id, int count);

}  // namespace sample
