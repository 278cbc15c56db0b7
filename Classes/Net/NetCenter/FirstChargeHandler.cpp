/*
 * Sends the two requests about the first charge and passes both answers, the full state and its
 * update, to FirstChargeFrame.
 */
#include "Classes/Net/NetCenter/FirstChargeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"

void RequestFirstChargeInfo() { sendQuestion<1978, 8>(); }
void RequestFirstChargeGain(int kind, int tier) {
    send(MSG_REQUEST_FIRSTCHARGEGAIN{.kind = u8(kind), .tier = u8(tier)});
}

RESP(1979, FirstChargeInfo, FirstChargeFrame);
RESP(1981, UpdateFirstChargeInfo, FirstChargeFrame);
