/*
 * Links each shop to the resource it is paid with, and sends purchases. BuyShopItem translates the
 * item into the number the shop's requests use, sends the request and, where the table has a
 * setHeld, lowers the displayed amount without waiting for an answer.
 */
#include "Classes/UI/Shop/ShopCurrency.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Edition.h"

constexpr int Bought = 115125;

i64 ShopCurrency::GetHeld() const { return GetResNumByResType(resource, false); }

const ShopCurrency* GetShopCurrency(PROPS_SHOP_TYPE shop) {
    // Static, so the returned pointers stay valid. Rows with two values leave the texts at 0 and
    // setHeld null; BuyShopItem then doesn't touch the amount.
    static constexpr ShopCurrency Currencies[] = {
        {PropsShop_Merit, 6, Phrase::MoreThanHeld, 36583,
         [](i64 held) { my<Player_Wealth>()->SetMeritWealth(int(held)); }},
        {PropsShop_Score, 9, Phrase::MoreThanHeld, 36584,
         [](i64 held) { my<Player_Wealth>()->SetConsumptiveScore(u32(held)); }},
        {PropsShop_Emblem, 55, 36557, 36585, [](i64 held) { my<Player_Wealth>()->SetVictoryBadge(u32(held)); }},
        {PropsShop_Reputation, 56, 34496, 36637, [](i64 held) { my<Player_Wealth>()->SetReputation(u32(held)); }},
        {PropsShop_Reels, 3},
        {PropsShop_WorldTree, 138},
        {PropsShop_FlashSale, 139},
        {PropsShop_WorldTree2, 140},
        {PropsShop_WorldTree3, 155},
        {PropsShop_Forge, 160},
        {PropsShop_BoardGame, 170},
        {PropsShop_Dice, 142},
        {PropsShop_DreamLand, 225},
    };
    const ShopCurrency* found = std::ranges::find(Currencies, shop, &ShopCurrency::shop);
    return found == std::end(Currencies) ? nullptr : found;
}

// The item's number in requests of this shop; -1: not sold.
static int goodsOf(PROPS_SHOP_TYPE shop, u16 item) {
    // Three numberings: the score shop uses an index, emblem and reputation the ID of their goods
    // row, and the rest the item's value unchanged.
    if (shop == PropsShop_Score) return CItemMgr::m_pThis->GetShopItemIndexByID(shop, item);
    if (shop != PropsShop_Emblem && shop != PropsShop_Reputation) return item;
    const T_Reputation_Good_Info* goods = shop == PropsShop_Emblem ? CItemMgr::GetEmblemGoodInfoByItemId(item)
                                                                   : CItemMgr::GetReputationGoodsDBInfoByItem(item);
    return goods ? goods->ID : -1;
}

bool BuyShopItem(PROPS_SHOP_TYPE shop, u16 item, int count, i64 price) {
    const int goods = goodsOf(shop, item);
    if (goods < 0) return false;
    CItemMgr::m_pThis->ReqBuyShopItem(shop, goods, count);
    const ShopCurrency* currency = GetShopCurrency(shop);
    // The price covers the whole order, since it isn't multiplied by count. The result stops at 0:
    // 100 held and a price of 120 leave 0, which also keeps the unsigned setters from wrapping
    // round.
    if (currency && currency->setHeld) currency->setHeld(std::max<i64>(currency->GetHeld() - price, 0));
    if (shop == PropsShop_Merit || shop == PropsShop_Score) ShowMsg(Bought);
    return true;
}
