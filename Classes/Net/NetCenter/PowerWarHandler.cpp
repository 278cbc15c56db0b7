#include "Classes/Net/NetCenter/PowerWarHandler.h"

#include "Classes/Net/Message.h"

void RequestPWInfo() { send<4450, 64>(); }
