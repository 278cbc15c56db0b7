#pragma once
#include "sample/server/Server.h"

namespace sample {

enum E_Privilege { CheaperTalents = 1, CheaperRefining, CheaperPets, CheaperHeroes, MoreBuilders, QuickBuilders = 7 };
int privilege(Client& client, E_Privilege id);           // the privilege's value; 0: the player doesn't have it
int cheaper(Client& client, E_Privilege id, int price);  // the price with the privilege, if the player has it
int usesOfPrivilege(Client& client, E_Privilege id);     // uses that are left
void usePrivilege(Client& client, E_Privilege id, int count);

}  // namespace sample
