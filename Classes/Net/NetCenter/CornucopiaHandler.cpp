/*
 * Sends the purchase or opening of a box, and routes the answers to ActivityExCornucopiaSubFrame.
 */
#include "Classes/Net/NetCenter/CornucopiaHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Cornucopia/ActivityExCornucopiaSubFrame.h"

void RequestCornucopiaBuy(int activity, E_BoxAction action, u8 box) {
    // Only the low byte of `activity` is sent: 257 would go out as 1.
    send(MSG_REQUEST_CORNUCOPIABUY{.activity = u8(activity), .action = u8(action), .box = box});
}

RESP(6573, CornucopiaInfo, ActivityExCornucopiaSubFrame);
RESP(6575, CornucopiaBuy, ActivityExCornucopiaSubFrame);
