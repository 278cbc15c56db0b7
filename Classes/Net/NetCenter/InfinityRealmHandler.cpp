#include "Classes/Net/NetCenter/InfinityRealmHandler.h"

#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Net/Message.h"

void RequestInfinityRealmLineUp(MSG_REQUEST_IR_UPDATE_LINE_UP& request) { send<4241>(request); }
void RequestInfinityRealmOperate(MSG_REQUEST_IR_OPERATE& request) { send<4243>(request); }

RESP(4240, InfinityRealmSrasonInfo, Player_InfinityRealm);
RESP(4242, InfinityRealmLineUp, Player_InfinityRealm);
