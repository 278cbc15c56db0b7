#pragma once
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Player/Player_Privilege.h"

// One of the city's privileges; null while the player doesn't hold it.
inline const T_Privilege* OpenPrivilege(E_PrivilegeCorrelation id) {
    return my<Player_Privilege>()->ChkPrivilegeOpen(u16(id)) ? StaticDB::GetPrivilegeByID(Privileges_OfCity, id)
                                                             : nullptr;
}
