/*
 * Asks for spins and for the chests they open; the event's state goes to the sub-frame, and
 * prizes, chests and results go to TruntableFrame.
 */
#include "Classes/Net/NetCenter/TruntableHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExTruntableSubFrame.h"
#include "Classes/UI/Event/Lottery/TruntableFrame.h"

void RequestAcTruntableBegin(int activity, int spins) {
    send(MSG_REQUEST_ACTRUNTABLEBEGIN{.activity = u8(activity), .spins = u8(spins)});
}
// The chest is named by its number of spins, sent in sixteen bits, whereas Begin sends its spins
// in eight.
void RequestAcTruntableGain(int activity, int spins) {
    send(MSG_REQUEST_ACTRUNTABLEGAIN{.activity = u8(activity), .spins = u16(spins)});
}

RESP(6056, AcTruntableCountReward, TruntableFrame);
RESP(6057, AcTruntableGridReward, TruntableFrame);
RESP(6058, AcTruntableInfo, ActivityExTruntableSubFrame);
RESP(6060, AcTruntableBegin, TruntableFrame);
RESP(6069, AcTruntableGain, TruntableFrame);
