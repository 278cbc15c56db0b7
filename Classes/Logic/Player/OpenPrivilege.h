#pragma once
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Player/Player_Privilege.h"

constexpr E_PrivilegeType Privileges_OfCity{2};  // the list that has those for buildings and battles
constexpr E_PrivilegeCorrelation Privilege_DungenLoot{6}, Privilege_BuildTime{7}, Privilege_PlunderLoot{8};

// One of the city's privileges; null while the player doesn't hold it.
inline const T_Privilege* OpenPrivilege(E_PrivilegeCorrelation id) {
    return my<Player_Privilege>()->ChkPrivilegeOpen(u16(id)) ? StaticDB::GetPrivilegeByID(Privileges_OfCity, id)
                                                             : nullptr;
}
