/*
 * Explains one item, lists the contents of a gift or a set of rewards, and sells an item from a
 * shop or the mall. Show for a single item stores m_itemId and m_values, derives a price from them
 * and fills either the details or the gift's list; lists of rewards start in _beginList or go to
 * RewardViewFrame. For a purchase the size of m_values tells the two sources apart, two numbers
 * for a shop and five for the mall. The price is derived again when the player buys, so a stale
 * one isn't paid.
 */
#include "Classes/UI/Bag/ItemInfoPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/CentreParts.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/UI/Bag/GiftTexts.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "Classes/UI/Shop/ShopCurrency.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr const char *PriceButton = "CanvasCommon.ComfirmBtn", *SignInButton = "CanvasCommon.ComfirmBtn_1";
constexpr u16 NoCount = UINT16_MAX;

void ItemInfoPopFrame::_initUI() {
    _closeBy("#ButtonClose");
    // The button is visible only when _showDetails found a gift that can be looked at, so the
    // item's row exists.
    Click("CanvasInfo.ViewCanvs", [this] { _showGift(StaticDB::GetItemDBInfo(m_itemId)->GiftId); });
    Click(PriceButton, &ItemInfoPopFrame::_buy);
    Click(SignInButton, [this] {
        if (m_values.size() != 1) return;
        Close(false);
        RequestOpTagSignIn(m_values[0]);
    });
}

void ItemInfoPopFrame::_setText() {
    TextId("CanvasCommon.TitleLabel", Phrase::WhatItIs);
    TextId(std::string(SignInButton) + ".Label", Phrase::Collect);
    TextId("TipLabel", Phrase::TapBeside);
}

// ---- a single item

void ItemInfoPopFrame::Show(E_ItemInfoPopFrame mode, u16 itemId, int count, const std::vector<int>& values) {
    // These modes show the details even when the item is a gift. ItemInfoPop_Gift joins them if
    // the contents can't be looked at; the other modes list the contents.
    constexpr E_ItemInfoPopFrame Details[] = {ItemInfoPop_Item, ItemInfoPop_Shop, E_ItemInfoPopFrame(5),
                                              E_ItemInfoPopFrame(7), ItemInfoPop_LuckMall};
    const T_ItemInfo* row = StaticDB::GetItemDBInfo(itemId);
    if (!row) return;
    m_itemId = itemId;
    m_values = values;
    Show();
    if (!GetRoot()) return;
    // Without a price the pop-up still explains the item, only without the button to buy it.
    const std::optional<Price> price = mode == ItemInfoPop_Shop       ? _shopPrice()
                                       : mode == ItemInfoPop_LuckMall ? _mallPrice()
                                                                      : std::nullopt;
    // A shop sells a fixed number at a time, so the caller's count is ignored there.
    m_count = mode == ItemInfoPop_Shop ? row->ShopNum : count;
    // Must come before the details or the gift, because both read the visibility of the price
    // button to lay themselves out.
    _showPrice(price);
    Visible(SignInButton, false);
    const T_GiftInfo* gift = StaticDB::GetGiftInfo(row->GiftId);
    const bool isPlain =
        std::ranges::count(Details, mode) || (mode == ItemInfoPop_Gift && !(gift && gift->IsViewable()));
    isPlain ? _showDetails(*row) : _showGift(row->GiftId);
    _placeHint(price ? PriceButton : nullptr);
}

// Some layouts have a place of its own for the hint, others leave it below what is shown.
void ItemInfoPopFrame::_placeHint(const char* button) {
    if (GetControl("TipGround")) return;
    D_Control* hint = Get("TipLabel");
    // The hint goes below the button, or below the description if there is none. With the upper
    // part at 200 and a hint 20 high it lands at 180, less the gap.
    const float above = Get(button ? button : "CanvasInfo")->getPositionY();
    hint->setPositionY(above - float(hint->_height() + GetFixedPos(button ? 10 : 13)));
}

// A price leaves less room for the description. A layout that has it once, and not on each ground, has drawn it for the
// larger one.
void ItemInfoPopFrame::_fitStory(bool isForSale) {
    const D_Control *large = Get("CanvasInfo.ContentBkg"), *small = Get("CanvasInfo.ContentBkgS");
    auto* story = dynamic_cast<D_Label*>(GetControl("CanvasInfo.ContentLabel"));
    // The visibility of the large ground records which size the text has now. If it already fits,
    // nothing moves, so repeated calls don't shift the label again. With the grounds at 300 and
    // 260, a price raises the label by 40 and takes 40 off its height; without one, -40 undoes
    // both.
    if (story && large->isVisible() == isForSale) {
        const float less = std::abs(large->getPositionY() - small->getPositionY()) * (isForSale ? 1 : -1);
        story->RemoveScrollLabel();
        story->setPositionY(story->getPositionY() + less);
        story->setContentSize({float(story->_width()), float(story->_height()) - less});
    }
    // Comes last, since the test above needs the state that the previous call left.
    Visible({{"CanvasInfo.ContentBkg", !isForSale}, {"CanvasInfo.ContentBkgS", isForSale}});
}

void ItemInfoPopFrame::_showDetails(const T_ItemInfo& row) {
    constexpr u16 FirstTowerHero = 40001;
    Visible({{"CanvasInfo", true}, {"CanvasList", false}});
    if (auto* cell = Get<D_ItemNewCanvas>("CanvasInfo.ItemNewCanvas")) {
        // Ids from 40001 up are drawn as heroes, the lower ones as items.
        row.Id < FirstTowerHero ? cell->SetItemInfo(row.Id) : cell->SetGCSHero({.id = row.Id});
        cell->ShowCountDown();
        // A count below 1, such as the default of -1, is passed on as -1.
        cell->Refresh(m_count >= 1 ? m_count : -1, -1, true);
        cell->SetClickEnabled(false);
    }
    TextId("CanvasInfo.NameLabel", row.NameId);
    const int held = CItemMgr::m_pThis->GetItemNumByID(row.Id);
    // A skin shows just the number held, other items the number against the size of a stack, such
    // as 3/99.
    _showHeld("CanvasInfo", CItemMgr::IsSkin(row) ? std::to_string(held) : FormatText("%d/%d", {held, row.StackNum}),
              10);
    const bool isForSale = Get(PriceButton)->isVisible();
    _fitStory(isForSale);
    // Layouts with a label on each ground get the text on the visible one; the others have a
    // single label, which _fitStory has just fitted.
    const std::string onGround =
        isForSale ? "CanvasInfo.ContentBkgS.ContentLabel" : "CanvasInfo.ContentBkg.ContentLabel";
    ScrollText(GetControl(onGround) ? onGround : "CanvasInfo.ContentLabel", CItemMgr::GetItemDesc(row.Id, 1));
    const T_GiftInfo* gift = StaticDB::GetGiftInfo(row.GiftId);
    Visible("CanvasInfo.ViewCanvs", gift && gift->IsViewable());
}

void ItemInfoPopFrame::_showGift(u16 id) {
    Visible({{"CanvasInfo", false}, {"CanvasList", true}});
    _placeList(Get(PriceButton)->isVisible() || Get(SignInButton)->isVisible());
    const T_GiftInfo* gift = StaticDB::GetGiftInfo(id);
    if (!gift) return;
    TextId("CanvasList.TipLabel", GiftTipText(gift->Tiptype));
    const auto fill = [&](D_ItemNewCanvas& cell, int i) {
        cell.SetGiftItem(gift->items[i], gift->items[i].count != NoCount);
    };
    // Both callbacks refer to locals, which is enough because _showItems calls them before it
    // returns.
    _showItems("CanvasList.ListBoxItem", int(gift->items.size()), fill,
               [&](int i) { return GiftChance(*gift, gift->items[i]); });
}

// ---- lists

// Beside a button a gift's contents are listed elsewhere.
void ItemInfoPopFrame::_placeList(bool isLow) {
    auto* panel = Get<D_Canvas>("CanvasList");
    panel->Visible({{"CanvasH", !isLow}, {"CanvasL", isLow}});
    // The two canvases mark the places: the list takes over the position and size of the one that
    // is shown.
    const D_Control* place = panel->Get(isLow ? "CanvasL" : "CanvasH");
    D_Control* list = panel->Get("ListBoxItem");
    list->setPositionY(place->getPositionY());
    list->setContentSize(place->getContentSize());
}

void ItemInfoPopFrame::_beginList(int caption, bool canSignIn) {
    m_itemId = 0;
    Show();
    if (!GetRoot()) return;
    // A list has no price, so the button left by an earlier item is hidden.
    Visible({{PriceButton, false}, {SignInButton, canSignIn}, {"CanvasInfo", false}, {"CanvasList", true}});
    _placeList(false);
    _placeHint(canSignIn ? SignInButton : nullptr);
    TextId("CanvasList.TipLabel", caption);
}

// The modes 4, 6 and 8 decide the caption alone; for the others `index` does, and 34787 stands in
// for an unlisted one. `third` is the caller's text for index 3: mode 10 with index 3 gives 195352
// for rewards but 34787 for a list of items.
static int captionOf(E_ItemInfoPopFrame mode, int index, int third) {
    constexpr int ByMode[][2] = {{4, 34821}, {6, Phrase::YouCanWinThis}, {8, 34936}};
    for (const auto& [listed, text] : ByMode)
        if (listed == mode) return text;
    return index == 1 ? Phrase::YouCanWinThis : index == 2 ? 36553 : index == 3 ? third : 34787;
}

void ItemInfoPopFrame::Show(const std::vector<ItemInfoPopFrame_ItemInfo>& items, E_ItemInfoPopFrame mode, int caption) {
    // Numbers of an earlier shop or mall item must not outlive it.
    m_values.clear();
    _beginList(captionOf(mode, caption, 34787), false);
    _showItems("CanvasList.ListBoxItem", int(items.size()), [&](D_ItemNewCanvas& cell, int i) {
        // ToGift narrows the count to 16 bits, so -1 becomes 65535, which is NoCount.
        const T_GiftItem item = items[i].ToGift();
        cell.SetGiftItem(item, item.count != NoCount);
        cell.RemoveAllEvent();
    });
}

void ItemInfoPopFrame::Show(const std::vector<TypeResInfoBig>& rewards, E_ItemInfoPopFrame mode, int caption) {
    // These rewards open in a frame of their own; this pop-up and its fields stay untouched.
    RewardViewFrame::m_pThis->Show(rewards, GetTextInfo(Phrase::WhatItIs),
                                   GetTextInfo(captionOf(mode, caption, 195352)));
}

void ItemInfoPopFrame::Show(const std::vector<TypeResInfoBig>& rewards, E_ItemInfoPopFrame mode,
                            const std::vector<int>& signIn) {
    m_values = signIn;
    // Index 0 never reaches `third`, so that 0 is not used as a text. The button to collect needs
    // both the sign-in mode and a number to send.
    _beginList(captionOf(mode, 0, 0), mode == ItemInfoPop_SignIn && !signIn.empty());
    _showItems("CanvasList.ListBoxItem", int(rewards.size()), [&](D_ItemNewCanvas& cell, int i) {
        cell.SetTypeResInfoBig(rewards[i], rewards[i].amount != NoCount);
        cell.RemoveAllEvent();
    });
}

// ---- prices

std::optional<ItemInfoPopFrame::Price> ItemInfoPopFrame::_shopPrice() const {
    if (m_values.size() != 2) return {};
    const auto shop = PROPS_SHOP_TYPE(m_values[0]);
    const auto place = CItemMgr::m_pThis->GetShopItemByIndex(shop, m_values[1]);
    const auto goods = CItemMgr::GetGoodsDBInfo(shop, m_itemId);
    const ShopCurrency* currency = GetShopCurrency(shop);
    // There is a price only while the place on the shelf still holds this item unbought. The same
    // test tells _buyInShop that the goods have changed since the pop-up opened.
    if (!place || place->item != m_itemId || place->bought || !goods || goods->GetPrice() < 1 || !currency) return {};
    return Price{currency->resource, goods->GetPrice(), currency->GetHeld()};
}

std::optional<ItemInfoPopFrame::Price> ItemInfoPopFrame::_mallPrice() const {
    enum { Credit = 1, Coins = 2 };
    constexpr u16 CreditResource = 3, CoinResource = 37;
    // A mall item that is already bought has no price, and so no button.
    if (m_values.size() != 5 || m_values[2]) return {};
    if (m_values[0] == Coins) return Price{CoinResource, m_values[1], LuckMallFrame::m_pThis->GetCoins()};
    // A currency that is neither coins nor credit counts as 0 held.
    return Price{CreditResource, m_values[1], m_values[0] == Credit ? GetResNumByResType(CreditResource, false) : 0};
}

void ItemInfoPopFrame::_showPrice(const std::optional<Price>& price) {
    auto* button = Get<D_Canvas>(PriceButton);
    if (!button) return;
    button->setVisible(price.has_value());
    if (!price) return;
    button->Image("#ProduceImage", GetResIco(price->resource));
    button->Price("#NumLabel", price->amount, price->held);
    // Done after the image and the number are set, since their widths decide where the pair sits.
    CentreParts(*button, 0, "#ProduceImage", "#NumLabel");
}

// Five numbers mean the mall. Everything else goes to the shop, where _shopPrice gives no price
// unless there are two.
void ItemInfoPopFrame::_buy() { m_values.size() == 5 ? _buyInMall() : _buyInShop(); }

void ItemInfoPopFrame::_buyInMall() {
    const std::optional<Price> price = _mallPrice();
    LuckMallFrame* mall = LuckMallFrame::m_pThis;
    if (!price) return;
    const bool isForCredit = m_values[0] == 1;
    // The pop-up stays open when the player has too little.
    if (price->held < price->amount) {
        if (isForCredit) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
        return ShowMsg(Phrase::TooFewCoins);
    }
    Close(false);
    // Coins buy at once, while credit goes through PayAlertFrame, which gets the price and the
    // numbers of mall and goods along.
    if (!isForCredit) return mall->BuyGoods(m_values[3], m_values[4]);
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, m_values[1], PayAlert_BuyInLuckMall,
                                  {m_values[1], m_values[3], m_values[4]}, mall);
}

void ItemInfoPopFrame::_buyInShop() {
    const std::optional<Price> price = _shopPrice();
    if (!price) return Close(false);  // the goods have changed meanwhile
    const auto shop = PROPS_SHOP_TYPE(m_values[0]);
    const int slot = m_values[1];
    // The goods' row and, below, the currency exist here: without them _shopPrice would have given
    // no price.
    if (CItemMgr::m_pThis->CheckItemIsFull(m_itemId, CItemMgr::GetGoodsDBInfo(shop, m_itemId)->Number, GetMainFrame()))
        return;
    if (Refuse(price->held < price->amount, GetShopCurrency(shop)->tooLittle)) return;
    // Holds copies, not the members: in the merit shop it runs only after the question, when
    // m_itemId may belong to another item. For the same reason it looks at the shelf again.
    const auto buy = [=, item = m_itemId, cost = price->amount] {
        const auto place = CItemMgr::m_pThis->GetShopItemByIndex(shop, slot);
        if (Refuse(!place || place->item != item, Phrase::NoneLeft)) return;  // the goods changed at midnight
        // The merit shop is told the place on the shelf, the other shops the item's id. The place
        // is marked as bought only if the request returns true.
        if (BuyShopItem(shop, shop == PropsShop_Merit ? u16(slot) : item, 1, cost))
            CItemMgr::m_pThis->SetShopItemBought(shop, slot);
    };
    ItemBatchSecondFrame* question = ItemBatchSecondFrame::m_pThis;
    BaseFrame* opener = GetMainFrame();
    Close(false);
    // Only the merit shop asks first; elsewhere the purchase is made right away.
    if (shop != PropsShop_Merit) return buy();
    if (opener) opener->SetPopFrame(question);
    question->ComfireAllanceBuy(shop, price->amount, 0, buy);
}
