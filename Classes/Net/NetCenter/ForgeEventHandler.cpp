#include "Classes/Net/NetCenter/ForgeEventHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponRecoveryFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponSellFrame.h"

void RequestAcForgeWeaponInfo(int refreshes, int paysWithToken) {
    send<6531, 19>(put<17, u8>(refreshes), put<18, u8>(paysWithToken));
}
void RequestAcForgeTaskInfo(int claims, int task) { send<6533, 19>(put<17, u8>(claims), put<18, u8>(task)); }
void RequestAcForgeBuilding(E_ForgeWork work, int place, int weapon) {
    send<6535, 20>(put<17, u8>(place), put<18, u8>(work), put<19, u8>(weapon));
}
void RequestAcForgeWeaponPrice(int weapon) { sendQuestion<6537, 745>(put<17, u8>(weapon)); }
void RequestAcForgeWeaponSell(i64 buyer, int weapon, int price, int count) {
    send<6539, 30>(put<16, i64>(buyer), put<25, u8>(weapon), put<26, u16>(price), put<28, u16>(count));
}
void RequestAcForgeBuy(int count, E_ForgeGoods kind, int goods) {
    send<6541, 28>(put<24, u16>(count), put<26, u8>(kind), put<27, u8>(goods));
}

RESP(6530, AcForgeInfo, ActivityExForgeSubFrame);
HANDLER(6532, RespAcForgeWeaponInfo, MSG_RESP_ACFORGE_WEAPONINFO) {
    ActivityExForgeSubFrame::m_pThis->Server_RespAcForgeWeaponInfo(m);
    ForgeWeaponRecoveryFrame::m_pThis->Server_RespAcForgeWeaponInfo(m);
}
RESP(6534, AcForgeTaskInfo, ActivityExForgeSubFrame);
RESP(6536, AcForgeBuilding, ActivityExForgeSubFrame);
RESP(6538, AcForgeWeaponPrice, ForgeWeaponSellFrame);
HANDLER(6540, RespAcForgeWeaponSell, MSG_RESP_ACFORGE_WEAPON_SELL) {
    ActivityExForgeSubFrame::m_pThis->Server_RespAcForgeWeaponSell(m);
    ForgeWeaponSellFrame::m_pThis->Server_RespAcForgeWeaponSell(m);
    ForgeWeaponRecoveryFrame::m_pThis->Server_RespAcForgeWeaponSell(m);
}
RESP(6542, AcForgeBuy, ActivityExForgeSubFrame);
