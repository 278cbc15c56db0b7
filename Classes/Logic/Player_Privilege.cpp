/*
 * Holds the privileges that the server sent last and decides whether one can be used now. The data
 * and the general switch are file statics, shared by all callers.
 */
#include "Classes/Logic/Player_Privilege.h"

#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"

template Player_Privilege* my();

static MSG_RESP_PRIVILEGE_INFO s_info;
static bool s_open;

MSG_RESP_PRIVILEGE_INFO& Player_Privilege::GetPrivilegeInfo() { return s_info; }
void Player_Privilege::SetPrivilegesOpen(bool open) { s_open = open; }
bool Player_Privilege::ChkPrivilegeIsOpen() { return s_open; }

void Player_Privilege::_clearPrivileges() {
    s_info.count = 0;
    s_info.endTime = -1;
}

bool Player_Privilege::ChkPrivilegeOpen(u16 id) {
    if (!s_open || s_info.endTime < 0) return false;
    // The first entry with this id decides; later ones aren't looked at.
    for (const HeldPrivilege& held : s_info.privileges()) {
        if (held.id != id) continue;
        const auto correlation = E_PrivilegeCorrelation(id);
        const T_Privilege* row = StaticDB::GetPrivilegeByID(E_PrivilegeType(1), correlation);
        // A row of type 1 takes precedence, and type 2 is asked only without one.
        if (!row) row = StaticDB::GetPrivilegeByID(E_PrivilegeType(2), correlation);
        // Effective limits the uses, with 0 for no limit: at 3, a privilege used twice still
        // holds, one used three times doesn't.
        return held.seconds && row && (!row->Effective || held.used < row->Effective);
    }
    return false;
}
