#include "Classes/Net/NetCenter/RedChallengeHandler.h"

#include "Classes/Net/Message.h"

void RequestRedChallengeInfo() { send<3630, 16>(me()); }
