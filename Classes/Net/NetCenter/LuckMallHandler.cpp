/*
 * Sends the lucky stall's requests for a refresh or a purchase and passes the server's messages to
 * its two frames.
 */
#include "Classes/Net/NetCenter/LuckMallHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/LuckMall/ActivityExLuckMallSubFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"

void RequestAcLuckMallReflash(int activity, E_LuckMallRefresh kind) {
    // Two flags carry the kind: a free discount is 0 and 0, a paid discount 0 and 1, new goods 1
    // and 1.
    send(MSG_REQUEST_ACLUCKMALLREFLASH{
        .activity = u8(activity), .wantsGoods = kind == LuckMall_Goods, .isPaid = kind != LuckMall_FreeDiscount});
}
void RequestAcLuckMallBuy(int activity, int goods) {
    send(MSG_REQUEST_ACLUCKMALLBUY{.activity = u8(activity), .goods = u8(goods)});
}

RESP(6099, AcLuckMallInfo, ActivityExLuckMallSubFrame);
RESP(6101, AcLuckMallReflash, ActivityExLuckMallSubFrame);
RESP(6103, AcLuckMallBuy, ActivityExLuckMallSubFrame);
RESP(6104, AcLuckMallReward, LuckMallFrame);
