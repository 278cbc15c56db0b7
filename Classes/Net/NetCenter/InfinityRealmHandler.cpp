#include "Classes/Net/NetCenter/InfinityRealmHandler.h"

#include "Classes/Net/Message.h"

void RequestInfinityRealmOperate(MSG_REQUEST_IR_OPERATE& request) { send<4243>(request); }
