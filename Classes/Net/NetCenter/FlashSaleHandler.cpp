/*
 * Sends refreshes and purchases for the flash sale and routes three kinds of answer to one frame;
 * only the refresh names the answer it expects, 6513 with the goods.
 */
#include "Classes/Net/NetCenter/FlashSaleHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/FlashSale/ActivityExFlashSaleSubFrame.h"

void RequestFlashSaleRefresh(int activity) {
    send(MSG_REQUEST_FLASHSALEREFRESH{.activity = u8(activity)}, answeredBy<6513>);
}
void RequestFlashSaleBuy(int activity, int goods, int count) {
    send(MSG_REQUEST_FLASHSALEBUY{.activity = u8(activity), .goods = u8(goods), .count = u16(count)});
}

RESP(6513, FlashSaleGroupInfo, ActivityExFlashSaleSubFrame);
RESP(6514, FlashSaleInfo, ActivityExFlashSaleSubFrame);
RESP(6517, FlashSaleBuy, ActivityExFlashSaleSubFrame);
