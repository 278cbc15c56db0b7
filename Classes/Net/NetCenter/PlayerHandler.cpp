#include "Classes/Net/NetCenter/PlayerHandler.h"

#include "Classes/Net/Message.h"

void RequestLocalTeam(int kind) { sendOperation(62, kind); }
