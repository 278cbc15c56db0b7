#include "Classes/Net/NetCenter/MiniGameHandler.h"

#include "Classes/Net/Message.h"

void RequestMiniGameCommonGiftBuy(int activity, u8 gift) {
    send<6582, 28>(me(), put<16, u8>(activity), put<17, u8>(gift));
}
void RequestMiniGameCommonBPVipBuy(int activity) { send<6584, 24>(me(), put<16, u8>(activity)); }
