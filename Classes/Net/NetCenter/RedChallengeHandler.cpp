#include "Classes/Net/NetCenter/RedChallengeHandler.h"

#include "Classes/Net/Message.h"

void RequestRedChallengeInfo() { send<3630, 16>(me()); }
void RequestRedChallengeRefresh(u8 operation) { send<3633, 9>(put<8, u8>(operation)); }
