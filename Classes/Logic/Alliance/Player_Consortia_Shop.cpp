/*
 * Holds today's purchases and the shop's level in s_shop, fed by the server's answers.
 * Server_RespGuildShopDB appends the purchases, Server_RespGuildShopBuy corrects a single one, and
 * GetMostToBuy uses them for the daily limit. ClearGuildShopDB has to run before a new list comes,
 * or old entries would stay in front and count instead.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/AllianceShopHandler.h"
#include "Classes/UI/Alliance/ConsortiaShopFrame.h"
#include "Classes/UI/Bag/BagAllianceShopFrame.h"

static struct {
    std::vector<ItemInfo> purchases;  // bought today; if an item is listed twice, the first entry counts
    int level = 0;
} s_shop;

// The pointer leads into the vector and is lost with the next push_back or clear.
static ItemInfo* purchaseOf(u16 goods) {
    const auto found = std::ranges::find(s_shop.purchases, goods, &ItemInfo::id);
    return found == s_shop.purchases.end() ? nullptr : &*found;
}

int Player_Consortia::GetGuildShopItemBuyNum(u16 goods) {
    const ItemInfo* purchase = purchaseOf(goods);
    return purchase ? purchase->count : 0;
}

// Limited by what the player can pay, by today's limit, and by the room in the bag.
int Player_Consortia::GetMostToBuy(const T_Consortia_Good_Info& goods) {
    const ItemInfo& item = goods.Item;
    const int room = CItemMgr::GetItemDBInfo(item.id)->StackNum - CItemMgr::m_pThis->GetItemNumByID(item.id);
    const int left = goods.limited - GetGuildShopItemBuyNum(goods.Id);
    const auto affordable = [](int held, int price) { return price > 0 ? held / price : 0; };
    const int byWealth = affordable(my<Player_Wealth>()->GetConsortiaWealth(), goods.UnitPrice),
              byPoints = affordable(my<Player_Wealth>()->GetGuildIntegral(), goods.UnitPrice1);
    // Wealth for 3, points for 5, 4 left today and room for 25 in packs of 10 give min(3, 5, 4, 2)
    // = 2. A pack count of 0 is taken as 1 to avoid dividing by zero.
    return std::max(1, std::min({byWealth, byPoints, left, room / std::max<int>(item.count, 1)}));
}

int Player_Consortia::GetGuildShopLevel() { return s_shop.level; }
void Player_Consortia::ClearGuildShopDB() { s_shop.purchases.clear(); }

void Player_Consortia::Server_RespGuildShopDB(MSG_RESP_GUILD_SHOP_DB* message) {
    for (const ItemInfo& purchase : message->purchases()) s_shop.purchases.push_back(purchase);
}

void Player_Consortia::Server_RespGuildShopBuy(MSG_RESP_GUILD_SHOP_BUY* message) {
    enum { Bought = 0, TooDear = 3, NotAllowed = 8 };
    // The answer brings the total bought, so it replaces the stored count and isn't added to it.
    if (message->result == Bought) {
        if (ItemInfo* purchase = purchaseOf(message->goods))
            purchase->count = message->bought;
        else
            s_shop.purchases.push_back({message->goods, message->bought});
    }
    ToastFor(message->result, {{Bought, 115125}, {TooDear, Phrase::MoreThanHeld}, {NotAllowed, 115153}});
    BagAllianceShopFrame::m_pThis->onRespAllianceShopBuy();
    if (auto* shop = ConsortiaShopFrame::m_pThis.Shown()) shop->RespGuildShopBuy();
}

void Player_Consortia::Server_RespAllianceMallLv(MSG_RESP_GUILD_SHOP_LEVEL* message) {
    s_shop.level = message->level;
    BagAllianceShopFrame::m_pThis->onRespAllianceShopLv();
}
