#pragma once
#include "Classes/DBC/StaticDB_Privilege.h"
#include "sample/server/Server.h"

namespace sample {

int privilege(Client& client, E_PrivilegeCorrelation id);           // its value; 0: the player doesn't have it
int cheaper(Client& client, E_PrivilegeCorrelation id, int price);  // the price with it, if the player has it
int usesOfPrivilege(Client& client, E_PrivilegeCorrelation id);     // uses that are left
void usePrivilege(Client& client, E_PrivilegeCorrelation id, int count);

}  // namespace sample
