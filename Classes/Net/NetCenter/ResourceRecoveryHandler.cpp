#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"

#include "Classes/Logic/City/Player_ResRecovery.h"
#include "Classes/Net/Message.h"

void RequestResourceRecoveryInfos() { sendQuestion<1670, 8>(); }
void RequestGetResourceRecovery(int mode, int kind) { send<1672, 12>(put<8, u8>(mode), put<9, u8>(kind)); }

RESP(1671, ResourceRecovery, Player_ResRecovery);
RESP(1673, GetResourceRecovery, Player_ResRecovery);
