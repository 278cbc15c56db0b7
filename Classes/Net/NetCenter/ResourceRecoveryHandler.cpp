/*
 * Asks for the resources the player missed or claims one kind of them, and leaves both answers to
 * Player_ResRecovery.
 */
#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"

#include "Classes/Logic/City/Player_ResRecovery.h"
#include "Classes/Net/Message.h"

void RequestResourceRecoveryInfos() { sendQuestion<1670, 8>(); }
void RequestGetResourceRecovery(int mode, int kind) {
    send(MSG_REQUEST_GETRESOURCERECOVERY{.mode = u8(mode), .kind = u8(kind)});
}

RESP(1671, ResourceRecovery, Player_ResRecovery);
RESP(1673, GetResourceRecovery, Player_ResRecovery);
