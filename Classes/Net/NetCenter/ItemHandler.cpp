/*
 * Sends the requests to use, sell, exchange and buy items, and hands most answers to CItemMgr. The
 * requests don't change the bag themselves; changes come with the answers, such as 2501 for a
 * single item. The one state kept here is s_rewards, which gathers the parts of a reward list
 * until the last has come and the window can show them all.
 */
#include "Classes/Net/NetCenter/ItemHandler.h"

#include <span>

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_ItemShops.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ItemGift.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

void RequestUseItem(int target, int use, const ItemInfo* items, int count) {
    // Without items nothing is sent, so no answer will follow either.
    if (!items || !count) return;
    // A negative count passes the check above and is raised to 0 here: -1 gives an empty span,
    // where its conversion to an unsigned size would give a huge one.
    const std::span used(items, std::max(count, 0));
    MSG_REQUEST_USEITEM request{.target = target, .use = use};
    request.used(used);
    // Several messages can answer, among them an item's new count (2501), the contents of a gift
    // (2506, 2522), hero skill experience (2507) and the plain result (2520).
    send(request, answeredBy<2501, 2503, 2506, 2507, 2520, 2522>);
}
void RequestSellItem(u16 item, u16 count) {
    // A sale shares the answer 2520 with the use of items; its result 1 stands for sold.
    send(MSG_REQUEST_SELLITEM{.item = item, .count = count}, answeredBy<2501, 2520>);
}
void RequestItemLottery(int kind) { send(MSG_REQUEST_ITEMLOTTERY{.kind = kind}); }
void RequestItemLotteryTime() { send<2510, 8>(); }
void RequestRefreshShopItem() { send<2512, 8>(); }
void RequestBuyShopItem(u16 goods) { send(MSG_REQUEST_BUYSHOPITEM{.goods = goods}, answeredBy<2501, 2513>); }
void RequestSpecialItemInfo() { send(Mine<2516, 17>{}); }
void RequestAddItemGrid(int slots) { send(MSG_REQUEST_ADDITEMGRID{.slots = u16(slots)}); }
void RequestBuyBest3ShopItem(u16 goods, u16 count) {
    // goods travels as a single byte here, so it must stay below 256: 300 would arrive as 44.
    send(MSG_REQUEST_BUYBEST3SHOPITEM{.always1 = 1, .goods = u8(goods), .count = count}, answeredBy<2501, 1006>);
}
void RequestBuyShopItemEx(u16 goods, u16 count) { send(MSG_REQUEST_BUYSHOPITEMEX{.goods = goods, .count = count}); }
void RequestBuyShopItemPublic(u16 goods, u16 count, u8 shop) {
    send(MSG_REQUEST_BUYSHOPITEMPUBLIC{.goods = goods, .count = count, .shop = shop});
}
void RequestItemExchange(int item, int count) {
    // Both values are cut to 16 bits, so 65536 would be sent as 0.
    send(MSG_REQUEST_ITEMEXCHANGE{.item = u16(item), .count = u16(count)});
}
void RequestRefreshBest3ShopItem() {}

// ---- answers

RESP_TO(2500, RespInitAllItem, CItemMgr, InitAllItem);
HANDLER(2501, RespUpateOneItem, MSG_RESP_UPDATE_ITEM) { CItemMgr::m_pThis->UpdateOneItem(m, true); }
RESP_TO(1562, RespRunesInfo, CItemMgr, InitRunes);
RESP_TO(3942, RespTDItems, CItemMgr, InitTDItem);
RESP_TO(2506, RespGetItemGift, CItemMgr, RespGetGiftItem);
RESP_TO(2522, RespGetItemGiftEx, CItemMgr, RespGetGiftItemEx);
RESP_TO(2519, RespAddItemGrid, CItemMgr, RespAddItemGrid);
RESP_TO(2520, RespUseItemInfo, CItemMgr, RespUseItemInfo);
RESP_TO(2513, RespShopItemInfo, CItemMgr, RespShopItemInfo);
RESP_TO(2524, RespBuyShopItemEx, CItemMgr, RespBuyShopItemEx);
RESP_TO(2526, RespBuyShopItemPublic, CItemMgr, RespBuyShopItemPublic);
RESP_TO(2531, RespShopReputationInfo, CItemMgr, RespShopReputationInfo);
RESP_TO(2533, RespItemExchange, CItemMgr, RespItemExchange);
RESP_TO(2537, RespShopEmblemInfo, CItemMgr, RespShopEmblemInfo);
RESP_TO(2538, RespSyncExpireItem, CItemMgr, RespSyncExpireItem);
RESP_TO(2507, RespUpgradeHeroskillexp, Player_HeroGrowth, UpgradeHeroSkillExp);
HANDLER(2509, RespItemLottery) {}
HANDLER(2511, RespItemLotteryTime) {}
HANDLER(2515, RespSpecialItemLottery) {}
HANDLER(2517, RespSpecialItemInfo) {}

HANDLER(6207, RespUpdateShopVisBlieFlag, MSG_RESP_ITEM_SHOP_OPEN) { Player_ItemShops::m_pThis->SetOpen(m->open); }

// A long list of rewards comes in several messages.
static std::vector<MSG_RESP_SHOW_GETREWARD> s_rewards;
// A list broken off before its last part would otherwise be shown together with the next one.
static const AtLogin s_clear([] { s_rewards.clear(); });

HANDLER(6208, RespShowGetReward, MSG_RESP_SHOW_GETREWARD) {
    s_rewards.push_back(*m);
    // The exchange leaves s_rewards empty before Show runs, so the next list starts afresh. A
    // message holds 100 rewards: 250 of them come in three messages, and the window opens once, at
    // the third.
    if (m->last == 2) GainRewardPopFrame::m_pThis->Show(std::exchange(s_rewards, {}));
}
