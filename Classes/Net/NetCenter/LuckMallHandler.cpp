#include "Classes/Net/NetCenter/LuckMallHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/LuckMall/ActivityExLuckMallSubFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"

void RequestAcLuckMallReflash(int activity, E_LuckMallRefresh kind) {
    send<6100, 19>(put<16, u8>(activity), put<17, u8>(kind == LuckMall_Goods),
                   put<18, u8>(kind != LuckMall_FreeDiscount));
}
void RequestAcLuckMallBuy(int activity, int goods) { send<6102, 26>(put<24, u8>(activity), put<25, u8>(goods)); }

RESP(6099, AcLuckMallInfo, ActivityExLuckMallSubFrame);
RESP(6101, AcLuckMallReflash, ActivityExLuckMallSubFrame);
RESP(6103, AcLuckMallBuy, ActivityExLuckMallSubFrame);
RESP(6104, AcLuckMallReward, LuckMallFrame);
