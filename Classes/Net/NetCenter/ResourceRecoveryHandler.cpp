#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"

#include "Classes/Net/Message.h"
void RequestGetResourceRecovery(int mode, int resource) { send<1672, 12>(put<8, u8>(mode), put<9, u8>(resource)); }
