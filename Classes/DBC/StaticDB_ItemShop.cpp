/*
 * Reads two files, each with its own loader, into tables that the getters return after loading. In
 * ItemShop.xml the name of an element decides which reader takes it; EmblemShop.xml gives one
 * sorted list. Only the score and emblem shops record a limit, so IsShopLimited has no answer for
 * other shops.
 */
#include "Classes/DBC/StaticDB_ItemShop.h"

#include "Classes/DBC/KeptNumber.h"
#include "Classes/DBC/Table.h"

static std::map<u16, T_Goods_Info> s_scoreGoods;
static std::map<PROPS_SHOP_TYPE, bool> s_limited;
static std::vector<ShopItem> s_emblemItems;
static Table<&T_Cash_Good_Info::Id> s_cashGoods;
static Table<&T_Consortia_Good_Info::Id> s_allianceGoods;

static void readScoreShop(XmlRow shop) {
    s_limited[PropsShop_Score] = int(shop("Limit"));
    KeptNumber id, number, value;
    for (XmlRow row : shop) {
        const u16 item = u16(id(row, "Id"));
        const u8 units = u8(number(row, "Number"));
        // A missing or zero Number counts as one piece, so that GetPrice does not fall to 0: with
        // Value 50 the price is 1 * 50. A repeated item replaces the earlier one.
        s_scoreGoods[item] = {units ? units : u8(1), value(row, "Value")};
    }
}

static void readEmblemShop(XmlRow shop) {
    s_limited[PropsShop_Emblem] = int(shop("Limit"));
    KeptNumber id;
    // The slot is the list's size before the row joins it, so the first row gets 0 and the third
    // gets 2.
    for (XmlRow row : shop) s_emblemItems.push_back({u16(id(row, "Id")), u8(s_emblemItems.size()), 0});
}

static DataFile _loadItemShop("kq_data/ItemShop.xml", [](XmlRow root) {
    for (XmlRow shop : root) {
        if (shop.name() == "ScoreShop") readScoreShop(shop);
        if (shop.name() == "EmblemShop") readEmblemShop(shop);
        if (shop.name() == "CashShop") s_cashGoods.read(shop);
        if (shop.name() != "Consortia") continue;
        // These goods lie one level deeper than those of the other shops, and each takes its
        // Building from the group around it.
        for (XmlRow group : shop) s_allianceGoods.read(group);
    }
});

std::optional<T_Goods_Info> StaticDB::GetScoreGoods(u16 item) {
    const auto& goods = _loadItemShop(s_scoreGoods);
    const auto found = goods.find(item);
    return found == goods.end() ? std::nullopt : std::optional(found->second);
}

std::optional<bool> StaticDB::IsShopLimited(PROPS_SHOP_TYPE shop) {
    const auto& limited = _loadItemShop(s_limited);
    const auto found = limited.find(shop);
    return found == limited.end() ? std::nullopt : std::optional(found->second);
}

const std::vector<ShopItem>& StaticDB::GetEmblemItems() { return _loadItemShop(s_emblemItems); }
const T_Cash_Good_Info* StaticDB::GetCashGoodInfo(u16 id) { return _loadItemShop(s_cashGoods)[id]; }
const std::map<u16, T_Consortia_Good_Info>& StaticDB::GetConsortiaGoods() { return _loadItemShop(s_allianceGoods); }

// ---- goods for Victory Badges

static std::vector<T_Reputation_Good_Info> s_emblemGoods;
static DataFile _loadEmblemShop("kq_data/EmblemShop.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow row : group) s_emblemGoods.push_back(Read<T_Reputation_Good_Info>(row));
    // The sort runs over all groups together; rows with equal Order keep their order from the
    // file.
    std::ranges::stable_sort(s_emblemGoods, {}, &T_Reputation_Good_Info::Order);
});

const std::vector<T_Reputation_Good_Info>& StaticDB::GetEmblemGoods() { return _loadEmblemShop(s_emblemGoods); }
