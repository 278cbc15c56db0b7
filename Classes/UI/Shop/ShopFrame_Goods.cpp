// The shop's other goods: resources, builders, protection and horns.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayItemAlertFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "platform/PlatformImpl.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

using engine::Color;

// Money and crystal have to stay neighbours in this order: _buyGoods subtracts Goods_Money to pass
// 0 or 1 to the payment.
enum E_Goods { Goods_Protection = 0, Goods_Money = 1, Goods_Crystal = 2, Goods_Builder = 100 };

// What the player gets now, and its price.
struct ShopOrder {
    // amount is a quantity of money or crystal for these two, and the configured amount for other
    // goods.
    int amount, price;
    bool isFull = false;  // there is no room for the goods, or the player has them already
};

// Packs that are sold once have a bit each in the player's data.
static bool isBought(const T_PayData& goods) {
    constexpr int Bits = 8;
    // The numbers start at 1 and the bits at 0: pack 3 is bit 2, so a status of 4 means that it
    // has been bought. Numbers outside 1 to 8 have no bit and never count as bought.
    const int bit = goods.goodId - 1;
    return goods.isOnce && bit >= 0 && bit < Bits && my<Player_Wealth>()->GetShopStauts() >> bit & 1;
}

// Works out the order from the player's present state. Both the card and the purchase call it, so
// an order is calculated afresh at the tap and may differ from what the card still shows.
static ShopOrder orderOf(const T_PayData& goods) {
    Player* player = my<Player>();
    if (goods.goods == Goods_Builder)
        return {int(goods.amount), player->GetAddQueueCredit(), player->GetOwnBuilders() >= player->MostBuilders};
    if (goods.goods != Goods_Money && goods.goods != Goods_Crystal)
        return {int(goods.amount), int(goods.price), isBought(goods)};
    const bool isMoney = goods.goods == Goods_Money;
    const int held = isMoney ? player->GetMoney() : player->GetCrystal();
    const int most = isMoney ? player->GetMaxMoney() : player->GetMaxCrystal();
    // The configured amount is a share of the store's capacity, but exactly 1 means whatever is
    // missing. With room for 1000 and 400 held, 1 gives 600 and 0.1 gives 100.
    const bool fillsUp = goods.amount == 1;
    const int amount = fillsUp ? most - held : int(most * goods.amount);
    // Full means that nothing would be added or that the goods wouldn't fit entirely: at 950 of
    // 1000, a share of 0.1 would make 1050 and is refused. A full store asked to fill up gives 0
    // and is refused too.
    return {amount, player->ProduceExchange(amount, isMoney ? Pay_Money : Pay_Crystal),
            amount < 1 || held + amount > most};
}

// Packs for real money. One store sells its own product instead of the usual one of the same size.
static std::vector<int> offeredGoods(const T_ShopData& type) {
    // The result holds indices into PayList and not the goods, because after leaving some out a
    // row number no longer tells which entry is meant.
    constexpr int RewardMoment = 10250, SamePoints = 230;
    std::vector<int> offered;
    bool hasOwnProduct = false;
    for (int i = 0; i < int(type.PayList.size()); ++i) {
        const T_PayData& goods = type.PayList[size_t(i)];
        const T_CashShopInfo* product = StaticDB::GetCashShopInfo(goods.goodId);
        if (goods.payKind == Pay_WithMoney) {
            // The flag affects only entries that come later, so the store's own product has to
            // stand before the usual one in the configuration for it to be replaced.
            if (!g_bShowGemBuy || (hasOwnProduct && product && product->points == SamePoints)) continue;
            if (goods.goodId == RewardMoment && !(g_bAmazonLanguage && product)) continue;
            hasOwnProduct |= goods.goodId == RewardMoment;
        }
        offered.push_back(i);
    }
    return offered;
}

// Cards are shared with the buildings, so each part is shown or hidden explicitly. Callers switch
// on the extras, such as the number or the time, after this call.
static void dress(D_Canvas& item, const std::string& icon, const ShopOrder& order) {
    auto& card = *item.Get<D_Canvas>("item_canvas");
    item.Visible({{"txt_info", false}, {"item_canvas", true}});
    card.Visible(
        {{"icon", true}, {"help", false}, {"time", false}, {"txt_time", false}, {"txt_num", false}, {"ico", true}});
    card.Image("icon", icon);
    card.Image("ico", "ui/res/cash_cangray.png");
    card.Text("txt_cost", "%d", order.price);
    // A price below 1 never counts as too dear, whatever the credit.
    const bool isDear = order.price >= 1 && order.price > GetMainPlayer()->GetCredit();
    ShowLacking(card, "txt_cost", isDear, {.enough = {230, 230, 230}});
}

// What goods are called and do. Some layouts have places of their own for that, below a picture that stands higher than
// those of buildings.
static void describe(D_Canvas& item, int title, const std::string& words, bool hasWords) {
    constexpr Color Brown{147, 113, 69}, Blue{124, 250, 255};
    constexpr int Higher = 50;
    auto& card = *item.Get<D_Canvas>("item_canvas");
    // Whether the layout has these places is found by looking for the controls, and the two are
    // independent of each other.
    const bool hasTitle = card.GetControl("lab1"), isHigher = card.GetControl("lab2");
    item.Visible("name", !hasTitle);
    if (hasTitle) {
        item.HideLeftovers({"red"});  // the name's ribbon
        card.Visible("lab1", true);
        card.TextId("lab1", title);
        card.Get<D_Label>("lab1")->SetColor(Blue);
    } else {
        item.TextId("name", title);
    }
    const char* place = isHigher ? "lab2" : "txt_info";
    // txt_info is hidden first and then place is set; if both are the same control, the second
    // entry decides.
    card.Visible({{"txt_info", false}, {place, hasWords}});
    card.Text(place, words);
    if (!isHigher) return card.Get<D_Label>("txt_info")->SetColor(Brown);
    for (const char* part : {"icon", "guang1", "guang2"})
        if (D_Control* picture = card.GetControl(part))
            picture->setPositionY(picture->getPositionY() + float(GetFixedPos(Higher)));
}

void ShopFrame::_show_Resources() {
    auto* list = Get<D_ListBox>("right_list");
    const T_ShopData* type = GetShopData(u8(m_shopType));
    if (!list || !type) return;
    const std::vector<int> offered = offeredGoods(*type);
    // Horns aren't part of PayList. They get an extra last row, and only if they are configured,
    // which _addCashGood relies on.
    const bool sellsHorns = m_shopType == Shop_Cash && StaticDB::GetCashGoodInfo(ItemId_Horn);
    list->Build(int(offered.size()) + sellsHorns);
    for (size_t row = 0; row < offered.size(); ++row)
        _initGoods(*list->Data(int(row))->Get<D_Canvas>("item"), type->PayList[size_t(offered[row])], offered[row]);
    if (sellsHorns) _addCashGood(*list->Data(list->Count() - 1)->Get<D_Canvas>("item"));
}

void ShopFrame::_refreshGoods() {
    auto* list = Get<D_ListBox>("right_list");
    if (!list) return;
    // Taken before the rebuilding and put back afterwards, so that the player stays at the same
    // place in the list.
    const engine::Point offset = list->GetViewOffset();
    _show_Resources();
    list->AdjustViewOffset(offset);
}

void ShopFrame::_initGoods(D_Canvas& item, const T_PayData& goods, int index) {
    const ShopOrder order = orderOf(goods);
    dress(item, goods.Icon, order);
    // The position in PayList, which _buyGoods gets back through _subListClick.
    item.setTag(index);
    item.OnClick([this](D_Control* item) { _subListClick(item); });
    auto& card = *item.Get<D_Canvas>("item_canvas");
    _greyCard(item, order.isFull);
    _placePrice(card);
    // Protection has no description; _show_Protect adds how long it lasts.
    if (m_shopType == Shop_Protection) {
        card.Visible("txt_info", false);
        return item.TextId("name", goods.NameId2);
    }
    const bool isBuilder = goods.goods == Goods_Builder;
    // With a full store the amount would be nothing or more than fits, so the words are left out.
    // Builders and packs sold once keep them, as their description doesn't depend on free room.
    describe(item, goods.NameId2,
             isBuilder ? GetTextInfo(goods.TextId) : FormatText(GetTextInfo(goods.TextId), {order.amount}),
             !order.isFull || isBuilder || goods.isOnce);
    if (!isBuilder) return;
    card.Visible("txt_num", true);
    card.Text("txt_num", "%d/%d", my<Player_BuildingRules>()->GetOwnBuilders(), Player_BuildingRules::MostBuilders);
}

void ShopFrame::_show_Protect() {
    constexpr int Lasts = 1624;
    auto* list = Get<D_ListBox>("right_list");
    const T_ShopData* type = GetShopData(u8(m_shopType));
    if (!list || !type) return;
    list->Build(int(type->PayList.size()));
    for (int i = 0; i < list->Count(); ++i) {
        auto& item = *list->Data(i)->Get<D_Canvas>("item");
        const T_PayData& goods = type->PayList[size_t(i)];
        _initGoods(item, goods, i);
        auto& card = *item.Get<D_Canvas>("item_canvas");
        // Has to follow _initGoods, which hides both parts through dress.
        card.Visible({{"time", true}, {"txt_time", true}});
        card.Grey("time", false);
        card.TextId("txt_time", Lasts, int(goods.amount));
    }
}

// ---- buying

void ShopFrame::_buyGoods(int index) {
    constexpr int StoreFull = 1627, EnoughBuilders = 34267, Pack = 2;
    const T_ShopData* type = GetShopData(u8(m_shopType));
    // The cast also rejects a negative index.
    if (!type || size_t(index) >= type->PayList.size()) return;
    const T_PayData& goods = type->PayList[size_t(index)];
    const ShopOrder order = orderOf(goods);
    PayAlertFrame* alert = PayAlertFrame::m_pThis;
    // Protection is told to the payment by its index in PayList, so it leaves before the goods are
    // told apart.
    if (m_shopType == Shop_Protection)
        return alert->DoPay(Pay_Credit, order.price, PayAlert_Protection, {index, order.amount}, this);
    // Real money goes through the platform's store and not through the alert. Without a product
    // number or a user nothing is started.
    if (goods.payKind != Pay_WithCredit) {
        if (!goods.goodId || !GetUserId()) return;
        PlatformImpl::getInstance()->BuyItemEx(u32(goods.goodId));
        return NC::Notify(Track::PurchaseBegun);
    }
    const bool isBuilder = goods.goods == Goods_Builder;
    if (Refuse(order.isFull, isBuilder ? EnoughBuilders : goods.isOnce ? Phrase::NoneLeft : StoreFull)) return;
    if (isBuilder) {
        // Without a price of at least 1 the tap has no effect.
        if (order.price >= 1) alert->DoPay(Pay_Credit, order.price, PayAlert_AddBuildingQueue, {}, this);
    } else if (goods.goods == Goods_Money || goods.goods == Goods_Crystal) {
        // The first value says what is filled: 0 for money, 1 for crystal, and 2 below for a pack,
        // which adds its number as the third value.
        alert->DoPay(Pay_Credit, order.price, PayAlert_FillStorage, {goods.goods - Goods_Money, order.amount}, this);
    } else {
        alert->DoPay(Pay_Credit, order.price, PayAlert_FillStorage, {Pack, 0, goods.goodId}, this);
    }
}

// ---- horns, a few a day

void ShopFrame::_addCashGood(D_Canvas& item) {
    const T_Cash_Good_Info* horn = StaticDB::GetCashGoodInfo(ItemId_Horn);
    const int bought = CItemMgr::m_pThis->GetCashGoodBought(ItemId_Horn),
              most = PayItemAlertFrame::GetDailyLimit(ItemId_Horn);
    // Uses the same order as other goods, with the day's limit in place of a full store. The horn
    // has to be configured, as it is used without a test.
    dress(item, horn->Icon, {1, horn->Value, bought >= most});
    auto& card = *item.Get<D_Canvas>("item_canvas");
    _greyCard(item, bought >= most);
    _placePrice(card);
    describe(item, horn->TextId, GetTextInfo(horn->NameId), true);
    card.Visible("txt_num", true);
    card.Text("txt_num", "%d/%d", bought, most);
    // Its own handler takes the place of _subListClick, since a horn has no index in PayList. Both
    // numbers are read again at the tap instead of being captured.
    item.OnClick([this](D_Control*) {  // a new day may have begun since
        const bool isSoldOut =
            CItemMgr::m_pThis->GetCashGoodBought(ItemId_Horn) >= PayItemAlertFrame::GetDailyLimit(ItemId_Horn);
        if (!Refuse(isSoldOut, Phrase::NoneLeft)) PayItemAlertFrame::m_pThis->DoPay(PayItem_Shop, this);
    });
}
