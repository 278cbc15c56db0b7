#include "Classes/Net/NetCenter/BattlePassHandler.h"

#include "Classes/Net/Message.h"

void RequestBattlePassInfo() { send<3900, 56>(me()); }
void RequsetNewBPInfo() { send<3919, 16>(me()); }
