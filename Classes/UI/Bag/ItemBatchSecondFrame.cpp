/*
 * Asks once more before a purchase, or carries it out at once if the player has ticked the box.
 * The three public methods each pack their arguments into an Order, and _ask stores it in m_order
 * and either fills the window or goes straight to _buy. _buy then runs the order's callback or,
 * without one, BuyShopItem. m_isSilent is shared by all shops and holds until ResetForLogin.
 */
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/RewardName.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Shop/ShopCurrency.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* CheckBox = "BasePanelCanvs.CanvasCheckBox.CheckBox";

void ItemBatchSecondFrame::_initUI() {
    _stayOpen();
    _closeBy("BasePanelCanvs.CloseImg");
    Click("BasePanelCanvs.BuyBtnCanvs", &ItemBatchSecondFrame::_buy, Audio_None);
    _bindCheckBoxClick(CheckBox, {}, false);
}

void ItemBatchSecondFrame::_setText() {
    constexpr int UntilNextLogin = 930014;
    WriteTexts(*this, {{"BasePanelCanvs.CanvasCheckBox.Label", UntilNextLogin}});
    CentreRow(Get<D_Canvas>("BasePanelCanvs.CanvasCheckBox"), 0);
}

void ItemBatchSecondFrame::secondComfireBuy(PROPS_SHOP_TYPE shop, i64 cost, u16 goods, int count) {
    _ask({.shop = shop, .goods = goods, .count = count, .cost = cost});
}

void ItemBatchSecondFrame::secondComfireBuyEx(PROPS_SHOP_TYPE shop, u16 goods, const TypeResInfoBig& price, int count) {
    // Widened before the multiplication: 100000 times 30000 is 3000000000, more than a 32-bit int
    // can hold.
    _ask({.shop = shop, .goods = goods, .count = count, .cost = i64{price.amount} * count, .price = price});
}

void ItemBatchSecondFrame::ComfireAllanceBuy(PROPS_SHOP_TYPE shop, i64 cost, i64 cost2, std::function<void()> buy) {
    // Goods and count stay 0, since the callback buys and BuyShopItem isn't called.
    _ask({.shop = shop, .goods = 0, .count = 0, .cost = cost, .cost2 = cost2, .buy = std::move(buy)});
}

void ItemBatchSecondFrame::_ask(Order order) {
    if (IsShow()) return;
    // Stored before the silent path, because _buy takes the order from the member.
    m_order = std::move(order);
    if (m_isSilent) return _buy();
    Show();
    if (!GetRoot()) return;
    const int title =
        m_order.shop == PropsShop_Dice && m_order.price.kind != GoodsKind::Diamonds ? Phrase::Exchange : Phrase::Buy;
    TextId("BasePanelCanvs.TitleLabel", title);
    TextId("BasePanelCanvs.BuyBtnCanvs.BuyBtnLab", title);
    Text("BasePanelCanvs.ItemExchangeLab", _priceLine());
    _setCheckBoxSelected(CheckBox, false);
}

std::string ItemBatchSecondFrame::_priceLine() const {
    constexpr int Alliance = 115133, Both = 127110, First = 127112, Second = 127113, Diamonds = 160277, Other = 42019;
    const auto line = [](int text, std::initializer_list<TextValue> values) {
        return FormatText(GetTextInfo(text), values);
    };
    const auto& [shop, goods, count, cost, cost2, price, buy] = m_order;
    // An own price goes before the shop's currency, so the shop is looked at only for a kind of 0.
    if (price.kind == GoodsKind::Diamonds) return line(Diamonds, {cost});
    if (price.kind) return line(Other, {GetRewardName(price), GetResNumByRewardType(price)});
    if (shop == PropsShop_Alliance) return line(Alliance, {cost, cost2});
    // Shops that get here need a currency, whose question is used. Alliance is handled above, the
    // battle pass below, where either cost may be 0.
    if (shop != PropsShop_BattlePass) return line(GetShopCurrency(shop)->question, {cost});
    if (cost && cost2) return line(Both, {cost, cost2});
    return cost ? line(First, {cost}) : line(Second, {cost2});
}

void ItemBatchSecondFrame::_buy() {
    const Order order = m_order;  // a purchase may lead to the next question
    // If the purchase is turned down, the window stays open and the tick isn't taken over.
    if (!order.buy && !BuyShopItem(order.shop, order.goods, order.count, order.cost)) return;
    // In silent mode there is no window, and reading its box would overwrite m_isSilent.
    if (IsShow()) {
        m_isSilent = _isCheckBoxSelected(CheckBox);  // the tick counts with a purchase alone
        Close(false);
    }
    // Runs after Close, because _ask ignores a new question while the window is shown.
    if (order.buy) order.buy();
}
