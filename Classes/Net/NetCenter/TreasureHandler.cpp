/*
 * Sends the request to dig and routes the answers: the event's state and texts go to its
 * sub-frame, rewards and the results of digging to TreasureFrame.
 */
#include "Classes/Net/NetCenter/TreasureHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExTreasureSubFrame.h"
#include "Classes/UI/Event/Lottery/TreasureFrame.h"

void RequestAcTreasureBegin(int activity, int count) {
    send(MSG_REQUEST_ACTREASUREBEGIN{.activity = u8(activity), .count = u8(count)});
}

RESP(6089, AcTreasureReward, TreasureFrame);
RESP(6090, AcTreasureText, ActivityExTreasureSubFrame);
RESP(6091, AcTreasureInfo, ActivityExTreasureSubFrame);
RESP(6093, AcTreasureBegin, TreasureFrame);
