#include "Classes/Net/NetCenter/LeagueHandler.h"

#include "Classes/Net/Message.h"
void RequestLeagueReset() { send<1675, 8>(); }
