#include "Classes/Net/NetCenter/PushHandler.h"

#include "Classes/Net/Message.h"

void RequestPushUser(i64 user) { send<6004, 20>(put<8, u64>(user)); }
void RequestPushGetReward(int reward, int choice) { send<1952, 11>(put<8, u16>(reward), put<10, u8>(choice)); }
