#include "Classes/Net/NetCenter/PlunderHandler.h"

#include "Classes/Logic/Battle/Player_Plunder.h"
#include "Classes/Net/Message.h"

void RequestPlunderReward(int gift) { send<2324, 12>(put<8, i32>(gift)); }

RESP(2325, PlunderReward, Player_Plunder);
