/*
 * Fills the two shop pages and starts their purchases. Each Fill calls _show, which pairs the
 * shop's goods with their numbers, filters them and binds them to the list; the binder then calls
 * _fillPack for a cell and _buy for a click on it. Both pages draw the common parts through _draw
 * and add their own price. Starlight is paid through BuyForDiamonds, diamonds through the
 * platform's store or, in some regions, a web page.
 */
#include "Classes/UI/Payment/GiftShopPages.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/UI/Payment/PriceText.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "platform/PlatformImpl.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

static const GiftPage::For s_cash(GiftTab_CashShop, GiftCashPage::m_pThis);
static const GiftPage::For s_diamonds(GiftTab_DiamondShop, GiftDiamondPage::m_pThis);

// `bought` has a bit for each pack that was bought, by the pack's number in the shop.
static bool isFirst(u16 bought, int shopId) { return !(u32(bought) >> (shopId & 31) & 1); }

void PackPage::Init() {
    m_packs.Bind(this, m_list, [this](PackPage*, D_Canvas& cell, const Pack& pack) {
        _fillPack(cell, pack);
        // The click holds its own copy of the pack, so it doesn't depend on shop data that may be
        // loaded anew.
        cell.OnClick([this, pack](D_Control*) { _buy(pack); });  // two pages may share a list
    });
}

void PackPage::_show(u8 shop, const std::function<bool(const Pack&)>& isSold) {
    std::vector<Pack> packs;
    // Goods and numbers belong together by index, so the loop ends with the shorter list. Without
    // shop data the list is bound empty, which also removes old packs.
    if (const T_ShopData* data = ShopFrame::m_pThis->GetShopData(shop))
        for (size_t i = 0; i < std::min(data->PayList.size(), data->IdList.size()); ++i)
            if (const Pack pack{data->PayList[i], data->IdList[i]}; !isSold || isSold(pack)) packs.push_back(pack);
    m_packs.BindItemDatas(packs);
}

void PackPage::_draw(D_Canvas& cell, const Pack& pack, int amount, bool hasBonus) {
    cell.Image(m_cell.picture, pack.goods.Icon);
    cell.Text(m_cell.amount, "%d", amount);
    // The bonus equals the amount, since the first purchase doubles it: a pack of 60 shows "60"
    // and "+60".
    cell.Text(m_cell.bonus, "+%d", amount);
    cell.Visible({{m_cell.bonus, hasBonus}, {m_cell.first, hasBonus}, {m_cell.price, true}});
    cell.HideLeftovers({m_cell.otherPrice});
    // Only layouts that name a currency picture and have an "ItemImg" get one.
    if (*m_cell.currency && cell.GetControl("ItemImg")) cell.Image("ItemImg", m_cell.currency);
}

// ---- starlight for diamonds

void GiftCashPage::Fill() { _show(Shop_CreditPacks); }

void GiftCashPage::_fillPack(D_Canvas& cell, const Pack& pack) {
    // The pack's number selects the bit: for pack 3 and marks of 8, 8 >> 3 & 1 is 1, so it was
    // bought before and shows no bonus.
    _draw(cell, pack, int(pack.goods.amount), isFirst(Player_Role::GetRole().cashShopMarks, pack.shopId));
    auto* price = cell.Get<D_Canvas>(m_cell.price);
    price->Get<D_Label>("Label")->SetBmpFont("font_1.fnt");
    price->Text("Label", "%d", int(pack.goods.price));
    price->HideLeftovers({"PcIdCash"});
}

void GiftCashPage::_buy(const Pack& pack) { BuyForDiamonds(int(pack.goods.price), Diamonds_CreditPack, pack.shopId); }

// ---- diamonds for money

constexpr int RewardMoment = 10250, SamePoints = 230;  // one store sells its own product instead

// Goods that the table doesn't know still get an id, points and a price from the shop's data, so
// they can be shown. _buy looks in the table itself and ignores them.
static T_CashShopInfo productOf(const T_PayData& goods) {
    const T_CashShopInfo* product = StaticDB::GetCashShopInfo(goods.goodId);
    if (product) return *product;
    T_CashShopInfo unknown;
    unknown.id = goods.goodId;
    unknown.points = int(goods.amount);
    unknown.priceUsd = goods.price;
    return unknown;
}

// In some countries the player pays on a page of the operators.
static bool isPaidOutside() {
    // The region is asked for only when outside payment is open and this is the Russian package.
    if (!g_bIsThirdPaymentOpen || !PlatformImpl::isRUPackage()) return false;
    const std::string region = PlatformImpl::GetClientRegin();
    return region == "RU" || region == "BY";
}

void GiftDiamondPage::Fill() {
    bool hasOwnProduct = false;
    // The filter keeps state between packs, so it relies on their order: the RewardMoment product
    // has to come before the pack it replaces. With g_bAmazonLanguage set, it is listed and later
    // packs of 230 points are left out; otherwise it is left out itself and those packs stay.
    _show(Shop_Diamonds, [&](const Pack& pack) {
        const T_CashShopInfo product = productOf(pack.goods);
        if (product.id == RewardMoment) return hasOwnProduct = g_bAmazonLanguage;
        return !hasOwnProduct || product.points != SamePoints;
    });
}

void GiftDiamondPage::_fillPack(D_Canvas& cell, const Pack& pack) {
    constexpr int ForAMoment = 34366;
    const T_CashShopInfo product = productOf(pack.goods);
    const bool hasBonus = isFirst(Player_Role::GetRole().diamondShopMarks, pack.shopId);
    // Where the player pays outside, no bonus is promised, even for a first purchase.
    _draw(cell, pack, product.points, hasBonus && !isPaidOutside());
    const PriceText price = MakePriceText(PriceFormatOfLanguage(), float(product.points), product.id);
    const bool isOwnProduct = product.id == RewardMoment;
    auto* label = cell.Get<D_Canvas>(m_cell.price)->Get<D_Label>("Label");
    label->SetBmpFont(isOwnProduct || !price.isComplete ? "font_1.fnt" : "");
    label->SetText(isOwnProduct       ? GetTextInfo(ForAMoment)
                   : price.isComplete ? price.text
                                      : MakePriceTextByShopConfig(&product));
}

void GiftDiamondPage::_buy(const Pack& pack) {
    const T_CashShopInfo* product = StaticDB::GetCashShopInfo(pack.goods.goodId);
    if (!product) return;
    if (isPaidOutside())
        PlatformImpl::getInstance()->OpenGrowserSkip(
            FormatText("%s?g_id=%d&pc_id=%d", {g_sRUThirdPaymentUrl, g_GameID, product->id}), true);
    else
        PlatformImpl::getInstance()->BuyItemEx(u32(product->id));
    // Reached after both ways of paying, but not for an unknown product, which returned above.
    NC::Notify(Track::PurchaseBegun);
}
