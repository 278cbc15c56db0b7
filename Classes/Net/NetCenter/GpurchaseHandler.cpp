/*
 * Sends the two requests of the group purchase, buying a pack and claiming its reward, and passes
 * the answers to ActivityExGpurchaseSubFrame. Pack and activity travel as single bytes, so both
 * must stay below 256.
 */
#include "Classes/Net/NetCenter/GpurchaseHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Pages/ActivityExGpurchaseSubFrame.h"

void RequestGpurchaseBuy(int activity, int pack) {
    send(MSG_REQUEST_GPURCHASEBUY{.pack = u8(pack), .activity = u8(activity)});
}
void RequestGpurchaseReward(int activity, int pack) {
    send(MSG_REQUEST_GPURCHASEREWARD{.pack = u8(pack), .activity = u8(activity)});
}

RESP(6622, GpurchaseText, ActivityExGpurchaseSubFrame);
RESP(6623, GpurchaseInfo, ActivityExGpurchaseSubFrame);
RESP(6625, GpurchaseBuy, ActivityExGpurchaseSubFrame);
RESP(6627, GpurchaseReward, ActivityExGpurchaseSubFrame);
