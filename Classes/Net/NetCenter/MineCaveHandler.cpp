#include "Classes/Net/NetCenter/MineCaveHandler.h"

#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"

void RequestMineCaveDig(u16 digs, u8 activity, bool isFree) {
    send<6521, 24>(me(), put<20, u16>(digs), put<22, u8>(activity), put<23, u8>(isFree));
}
void RequestMineCaveReward(u8 activity) { send<6524, 24>(me(), put<20, u8>(activity)); }

RESP(6519, MineCaveInfo, ActivityExMineCaveSubFrame);
RESP(6522, MineCaveDig, ActivityExMineCaveSubFrame);
RESP(6523, MineCaveBoxBuy, ActivityExMineCaveSubFrame);
RESP(6525, MineCaveReward, ActivityExMineCaveSubFrame);
