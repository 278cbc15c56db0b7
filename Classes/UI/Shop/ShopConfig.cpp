/*
 * Reads the shop's file into one static ShopConfig, which Get hands out. Rows with an ID are
 * classes; the others are types, whose children pass through ReadGoods and become offers, building
 * ids or looks of the city. Offers for real money take their product ids from g_CashShopSeq by a
 * counter that runs through the whole file, so the order of rows matters. Refresh makes the next
 * Get read again.
 */
#include "Classes/UI/Shop/ShopConfig.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Text.h"

constexpr const char* File = "kq_data/Shop_config.xml";

static ShopConfig s_config;

// "20,500": the price, and the amount for it. False for any other form.
static bool ReadPrice(XmlRow goods, const char* attribute, T_PayData& data) {
    const auto parts = SplitStdStringChar(std::string(goods(attribute)), ',');
    if (parts.size() != 2) return false;
    data.price = float(atof(parts[0].c_str()));
    data.amount = float(atoi(parts[1].c_str()));
    return true;
}

// Starlight for real money. The operators list the store's products in the order of these offers.
static bool ReadProduct(XmlRow goods, size_t& products, T_PayData& data) {
    // The price is checked before the counter moves, so a malformed offer uses up no product. Once
    // the products run out, further offers are left out.
    if (products >= g_CashShopSeq.size() || !ReadPrice(goods, "Buy_Gem", data)) return false;
    data.payKind = Pay_WithMoney;
    data.goods = 3;
    data.goodId = g_CashShopSeq[products++];
    return true;
}

static bool ReadForCredit(XmlRow goods, T_PayData& data) {
    data.payKind = Pay_WithCredit;
    if (goods.has("Buy_GiftBag")) {
        // Four parts: pack, kind, price, amount. "12,1,500,10" gives pack 12, goods 5, price 500
        // and amount 10; kind 0 would give goods 6, and any other kind goods 1.
        const auto parts = SplitStdStringChar(std::string(goods("Buy_GiftBag")), ',');
        if (parts.size() != 4) return false;
        data.isOnce = true;
        data.goodId = atoi(parts[0].c_str());
        const int kind = atoi(parts[1].c_str());
        data.goods = kind == 1 ? 5 : kind == 0 ? 6 : 1;
        data.price = float(atof(parts[2].c_str()));
        data.amount = float(atoi(parts[3].c_str()));
        return true;
    }
    // The first attribute present decides, even if it is empty, in which case the offer is
    // refused. No price is set here, so it stays 0.
    for (const auto& [attribute, kind] :
         {std::pair("Buy_Gold", 1), std::pair("Buy_Crystal", 2), std::pair("Buy_Famer", 100)}) {
        if (!goods.has(attribute)) continue;
        data.goods = kind;
        data.amount = goods(attribute);
        return !std::string(goods(attribute)).empty();
    }
    return false;
}

static void ReadGoods(XmlRow goods, size_t& products, T_ShopData& type) {
    T_PayData data = Read<T_PayData>(goods);
    const i32 id = goods("Id");
    // A return drops the offer, while a break adds it to PayList. Looks go to their own map and
    // never into PayList.
    switch (type.Type) {
        case Shop_SceneSkins: {
            T_SceneSkinData skin = Read<T_SceneSkinData>(goods);
            s_config.sceneSkins.insert_or_assign(skin.SkinId, std::move(skin));
            return;
        }
        case Shop_Diamonds:
        case Shop_Resources:
        case Shop_Cash:
            if (std::string(goods("Buy_Gem")).empty()) {
                if (!ReadForCredit(goods, data)) return;
            } else {
                if (!ReadProduct(goods, products, data)) return;
                type.IdList.push_back(id);
            }
            break;
        case Shop_Protection:
            if (!ReadPrice(goods, "Buy_Protect", data)) return;
            data.payKind = Pay_WithCredit;
            break;
        case Shop_CreditPacks:
            type.IdList.push_back(id);
            if (!ReadPrice(goods, "Buy_Gem", data)) return;
            data.payKind = Pay_CreditPack;
            data.goods = 3;
            break;
        default:
            type.IdList.push_back(id);
    }
    type.PayList.push_back(std::move(data));
}

static DataFile _loadConfig(File, [](XmlRow root) {
    // Declared outside the loop, because the count of products goes on from one type to the next.
    size_t products = 0;
    for (XmlRow row : root) {
        if (row.has("ID")) {
            T_PayDataClassify group = Read<T_PayDataClassify>(row);
            s_config.classes.insert_or_assign(group.ID, std::move(group));
            continue;
        }
        T_ShopData type = Read<T_ShopData>(row);
        for (XmlRow goods : row) ReadGoods(goods, products, type);
        s_config.types.insert_or_assign(type.Type, std::move(type));
    }
});

const ShopConfig& ShopConfig::Get() { return _loadConfig(s_config); }

void ShopConfig::Refresh() {
    // Pointers to a T_ShopData end here. Classes and looks aren't cleared but overwritten under
    // their ids, so pointers to them, such as the one SceneSkinAlertFrame keeps, stay valid.
    s_config.types.clear();
    _loadConfig.open(File);
}
