/*
 * Sends a push request for a user, and claims a push reward through the trigger gift's purchase
 * message.
 */
#include "Classes/Net/NetCenter/PushHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/GiftHandler.h"

void RequestPushUser(i64 user) { send(MSG_REQUEST_PUSHUSER{.user = user}); }
void RequestPushGetReward(int reward, int choice) {
    send(MSG_REQUEST_TRIGGERGIFTBUY{.pack = u16(reward), .button = u8(choice)});
}
