/*
 * Sends the requests of the Well of Fates and passes its answers to Player_Pandora.
 */
#include "Classes/Net/NetCenter/FateDiceHandler.h"

#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Net/Message.h"

void RequestFateDice2Ash(const std::vector<FateDice>& dice) {
    MSG_REQUEST_FATEDICE2ASH request{};
    request.dice(dice);
    send(request);
}

void RequestPrayer(int die, int wanted) { sendOperation<3373>(31, die, wanted, 0); }
// The last value is 1 only when a die is taken out: slot 2 with die 0 sends 0, 2, 1.
void RequestFateSlot(int slot, int die) { sendOperation<3372>(32, die, slot, !die); }
void RequestBuyAsh(int units) { sendOperation<3374>(33, units); }

RESP(3370, FateDiceInfo, Player_Pandora);
RESP(3371, FateDiceSync, Player_Pandora);
RESP(3372, FateDiceSetSuit, Player_Pandora);
RESP(3373, FateDicePray, Player_Pandora);
RESP(3374, FateDreedAsh, Player_Pandora);
RESP(3376, FateDice2Ash, Player_Pandora);
RESP(3377, ShopFateDiceInfo, Player_Pandora);
