#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"

#include "Classes/Net/Message.h"

void RequestHeroBattleInfo() { send<1840, 8>(); }
