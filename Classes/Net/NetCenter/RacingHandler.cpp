#include "Classes/Net/NetCenter/RacingHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Common/UnbuiltScreen.h"
void RequestRacingInfo(int kind) { send<1750, 64>(me(), put<56, u8>(kind)); }
void RequestRacingFriendBattle(i64 user) {
    send<1766, 24>(me(), put<16, i64>(user));
    UnbuiltScreen("Player::Server_RespFriendRacingInfo");
}
