#include "Classes/Net/NetCenter/PushHandler.h"

#include "Classes/Net/Message.h"

void RequestPushUser(i64 user) { send(MSG_REQUEST_PUSHUSER{.user = user}); }
void RequestPushGetReward(int reward, int choice) {
    send(MSG_REQUEST_PUSHGETREWARD{.reward = u16(reward), .choice = u8(choice)});
}
