#include "Classes/Net/NetCenter/PowerWarHandler.h"

#include "Classes/Net/Message.h"

void RequestPWInfo() { send<4450, 64>(); }
void RequestPWApply(u8 camp) { send<4452, 72>(put<68, u8>(camp)); }
