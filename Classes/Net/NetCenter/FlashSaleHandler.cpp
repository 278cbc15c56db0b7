#include "Classes/Net/NetCenter/FlashSaleHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/FlashSale/ActivityExFlashSaleSubFrame.h"

void RequestFlashSaleRefresh(int activity) { send<6515, 17>(me(), put<16, u8>(activity), answeredBy<6513>); }
void RequestFlashSaleBuy(int activity, int goods, int count) {
    send<6516, 24>(me(), put<20, u8>(activity), put<21, u8>(goods), put<22, u16>(count));
}

RESP(6513, FlashSaleGroupInfo, ActivityExFlashSaleSubFrame);
RESP(6514, FlashSaleInfo, ActivityExFlashSaleSubFrame);
RESP(6517, FlashSaleBuy, ActivityExFlashSaleSubFrame);
