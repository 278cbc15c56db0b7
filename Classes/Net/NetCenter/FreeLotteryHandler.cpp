/*
 * Sends the turning of a card and the claim of its gift, and routes four kinds of answer to one
 * frame; each record, sent or received, names the activity it belongs to.
 */
#include "Classes/Net/NetCenter/FreeLotteryHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExFreeLotterySubFrame.h"

void RequestAcFreeLotteryGet(int activity, int card) {
    send(MSG_REQUEST_ACFREELOTTERYGET{.activity = u8(activity), .card = u8(card)});
}
void RequestAcFreeLotteryGain(int activity, bool isDoubled) {
    send(MSG_REQUEST_ACFREELOTTERYGAIN{.activity = u8(activity), .isDoubled = isDoubled});
}

RESP(6113, AcFreeLotteryRewardInfo, ActivityExFreeLotterySubFrame);
RESP(6114, AcFreeLotteryInfo, ActivityExFreeLotterySubFrame);
RESP(6116, AcFreeLotteryGet, ActivityExFreeLotterySubFrame);
RESP(6118, AcFreeLotteryGain, ActivityExFreeLotterySubFrame);
