/*
 * Sends the mine cave's digs and reward claims, and passes the server's messages, among them the
 * result of buying a box, to ActivityExMineCaveSubFrame, so that no state is kept here.
 */
#include "Classes/Net/NetCenter/MineCaveHandler.h"

#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"

void RequestMineCaveDig(u16 digs, u8 activity, bool isFree) {
    send(MSG_REQUEST_MINECAVEDIG{.digs = digs, .activity = activity, .isFree = isFree});
}
void RequestMineCaveReward(u8 activity) { send(MSG_REQUEST_MINECAVEREWARD{.activity = activity}); }

RESP(6519, MineCaveInfo, ActivityExMineCaveSubFrame);
RESP(6522, MineCaveDig, ActivityExMineCaveSubFrame);
RESP(6523, MineCaveBoxBuy, ActivityExMineCaveSubFrame);
RESP(6525, MineCaveReward, ActivityExMineCaveSubFrame);
