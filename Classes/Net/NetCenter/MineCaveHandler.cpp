#include "Classes/Net/NetCenter/MineCaveHandler.h"

#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Event/ActivityExMineCaveSubFrame.h"

namespace {

union MSG_RESP_AC_MINECAVE_CONTENT {
    RECORD(1024);
    AT(4, u8 activity; i8 chunk);  // 0 first, 1 middle, 2 last, 3 the only one
    AT(16, char text[768]);
};

}  // namespace

void RequestMineCaveDig(u16 digs, u8 activity, bool isFree) {
    send<6521, 24>(me(), put<20, u16>(digs), put<22, u8>(activity), put<23, u8>(isFree));
}
void RequestMineCaveReward(u8 activity) { send<6524, 24>(me(), put<20, u8>(activity)); }

HANDLER(6518, RespMineCaveContent, MSG_RESP_AC_MINECAVE_CONTENT) {
    NC::Notify(EventTextArrived, int(m->activity), int(m->chunk), std::string(m->text, sizeof m->text));
}
RESP(6519, MineCaveInfo, ActivityExMineCaveSubFrame);
RESP(6522, MineCaveDig, ActivityExMineCaveSubFrame);
RESP(6523, MineCaveBoxBuy, ActivityExMineCaveSubFrame);
RESP(6525, MineCaveReward, ActivityExMineCaveSubFrame);
