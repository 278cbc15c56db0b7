#include "Classes/Net/NetCenter/MultiPveHandler.h"

#include "Classes/Net/Message.h"

void MultiPve_RequestRoomBattleExit() { send<4104, 16>(me()); }
