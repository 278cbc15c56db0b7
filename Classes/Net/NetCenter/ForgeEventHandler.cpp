/*
 * Sends the forge's requests, with numbers cut to the widths of the records, and hands the answers
 * to the forge's frames. Most kinds of answer go to ActivityExForgeSubFrame alone. New prices and
 * sales go to several frames, one after the other.
 */
#include "Classes/Net/NetCenter/ForgeEventHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponRecoveryFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponSellFrame.h"

void RequestAcForgeWeaponInfo(int refreshes, int paysWithToken) {
    send(MSG_REQUEST_ACFORGEWEAPONINFO{.refreshes = u8(refreshes), .paysWithToken = u8(paysWithToken)});
}
void RequestAcForgeTaskInfo(int claims, int task) {
    send(MSG_REQUEST_ACFORGETASKINFO{.claims = u8(claims), .task = u8(task)});
}
void RequestAcForgeBuilding(E_ForgeWork work, int place, int weapon) {
    send(MSG_REQUEST_ACFORGEBUILDING{.place = u8(place), .work = u8(work), .weapon = u8(weapon)});
}
void RequestAcForgeWeaponPrice(int weapon) { sendQuestion(MSG_REQUEST_ACFORGEWEAPONPRICE{.weapon = u8(weapon)}); }
// The caller's price travels with the sale; Forge_PricesChanged is the refusal for a price that no
// longer holds.
void RequestAcForgeWeaponSell(i64 buyer, int weapon, int price, int count) {
    send(MSG_REQUEST_ACFORGEWEAPONSELL{.buyer = buyer, .weapon = u8(weapon), .price = u16(price), .count = u16(count)});
}
void RequestAcForgeBuy(int count, E_ForgeGoods kind, int goods) {
    send(MSG_REQUEST_ACFORGEBUY{.count = u16(count), .kind = u8(kind), .goods = u8(goods)});
}

RESP(6530, AcForgeInfo, ActivityExForgeSubFrame);
// Two frames read the same record: the sub frame takes the prices first, then the recovery frame.
HANDLER(6532, RespAcForgeWeaponInfo, MSG_RESP_ACFORGE_WEAPONINFO) {
    ActivityExForgeSubFrame::m_pThis->Server_RespAcForgeWeaponInfo(m);
    ForgeWeaponRecoveryFrame::m_pThis->Server_RespAcForgeWeaponInfo(m);
}
RESP(6534, AcForgeTaskInfo, ActivityExForgeSubFrame);
RESP(6536, AcForgeBuilding, ActivityExForgeSubFrame);
RESP(6538, AcForgeWeaponPrice, ForgeWeaponSellFrame);
// A sale reaches three frames in turn, and a refusal does too: nothing here looks at result, so
// that is left to the frames.
HANDLER(6540, RespAcForgeWeaponSell, MSG_RESP_ACFORGE_WEAPON_SELL) {
    ActivityExForgeSubFrame::m_pThis->Server_RespAcForgeWeaponSell(m);
    ForgeWeaponSellFrame::m_pThis->Server_RespAcForgeWeaponSell(m);
    ForgeWeaponRecoveryFrame::m_pThis->Server_RespAcForgeWeaponSell(m);
}
RESP(6542, AcForgeBuy, ActivityExForgeSubFrame);
