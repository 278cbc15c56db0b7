#include "Classes/Net/NetCenter/FirstChargeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"

void RequestFirstChargeInfo() { sendQuestion<1978, 8>(); }
void RequestFirstChargeGain(int kind, int tier) { send<1980, 12>(put<8, u8>(kind), put<9, u8>(tier)); }

RESP(1979, FirstChargeInfo, FirstChargeFrame);
RESP(1981, UpdateFirstChargeInfo, FirstChargeFrame);
