/*
 * Sends the requests about the targets of the first seven days and hands the three kinds of answer
 * to Player_SevenDay.
 */
#include "Classes/Net/NetCenter/SevenDayHandler.h"

#include "Classes/Logic/Task/Player_SevenDay.h"
#include "Classes/Net/Message.h"

void RequestTargetTaskInfo() { sendQuestion<1968, 8>(answeredBy<1945>); }
void RequestGainTargetTaskAward(int kind, int id) {
    // Both values travel as single bytes, so 256 would be sent as 0.
    send(MSG_REQUEST_GAINTARGETTASKAWARD{.kind = u8(kind), .id = u8(id)});
}

RESP(1945, TargetTaskInfo, Player_SevenDay);
RESP(1946, UpdateTargetTask, Player_SevenDay);
RESP(1948, GainTargetTaskAward, Player_SevenDay);
