#include "Classes/Net/NetCenter/FreeLotteryHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExFreeLotterySubFrame.h"

void RequestAcFreeLotteryGet(int activity, int card) { send<6115, 18>(put<16, u8>(activity), put<17, u8>(card)); }
void RequestAcFreeLotteryGain(int activity, bool isDoubled) {
    send<6117, 24>(put<16, u8>(activity), put<17, u8>(isDoubled));
}

RESP(6113, AcFreeLotteryRewardInfo, ActivityExFreeLotterySubFrame);
RESP(6114, AcFreeLotteryInfo, ActivityExFreeLotterySubFrame);
RESP(6116, AcFreeLotteryGet, ActivityExFreeLotterySubFrame);
RESP(6118, AcFreeLotteryGain, ActivityExFreeLotterySubFrame);
