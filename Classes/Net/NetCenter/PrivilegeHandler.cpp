/*
 * Sends privilege purchases and hands the list, single updates and status changes to
 * Player_Privilege.
 */
#include "Classes/Net/NetCenter/PrivilegeHandler.h"

#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Net/Message.h"

void RequestBuyPrivilegeItem(int privilege, int withItem) {
    // Both values are cut to a byte, so they must lie between 0 and 255; 256 would go out as 0.
    send(MSG_REQUEST_BUYPRIVILEGEITEM{.privilege = u8(privilege), .withItem = u8(withItem)});
}

RESP(2527, PrivilegeInfo, Player_Privilege);
RESP_TO(2529, RespUpdatePrivilegeItem, Player_Privilege, Server_RespUpdatePrivilegeItem);
HANDLER(2530, RespUpdatePrivilegeStatus) { my<Player_Privilege>()->Server_RespOpenPrivilegeStatus(m[4]); }
