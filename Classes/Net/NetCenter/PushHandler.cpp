#include "Classes/Net/NetCenter/PushHandler.h"

#include "Classes/Net/Message.h"

void RequestPushUser(i64 user) { send<6004, 20>(put<8, u64>(user)); }
