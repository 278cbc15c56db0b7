/*
 * Lets the player choose how many purchases of one good to make, then passes that number on.
 * BuyItem and BuyItemEx set shop, good, unit price and wanted number before they show the window,
 * because _initData, _showTotal and _most read them from the fields. The counter m_count works
 * within the range from _most and keeps the total up to date through _showTotal. _confirm closes
 * the window and leaves the purchase to the caller's callback, to the reel frame or to the second
 * question. Counts mean purchases, not pieces: each purchase brings m_stItem.amount pieces.
 */
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/CentreParts.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Bag/GiftTexts.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Shop/ShopCurrency.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"

constexpr u16 Reward_Ash = 38;
// MostAtOnce stands in wherever no other limit is known, both for pieces of room and for purchases
// left. MostForReputation caps the purchases in the reputation shop alone.
constexpr i64 MostAtOnce = 65000, MostForReputation = 9999;

void ItemBatchBuyPopFrame::_initUI() {
    Click(
        "CanvasInfo.ButtonClose", [this] { Close(false); }, Audio_None);
    Click("CanvasInfo.ComfirmBtn", &ItemBatchBuyPopFrame::_confirm);
    Click(
        "CanvasInfo.BoxBkg", [this] { m_count.TakeTyped(); }, Audio_None);
    Click("CanvasInfo.ViewCanvs", &ItemBatchBuyPopFrame::_showContents);
    Click("CanvasList.ButtonBack", [this] { Visible({{"CanvasInfo", true}, {"CanvasList", false}}); });
    m_count.Bind(*Get<D_Canvas>("CanvasInfo"), [this] { _showTotal(); });
    // The tap that ends the typing may hit the button. It only shows the new price; the next tap pays it.
    Get<D_EditBox>("CanvasInfo.haveNum")->OnTyped([this] {
        using namespace engine::act;
        const auto* price = Get<D_Label>("#ComfirmBtn.NumLabel");
        // The price text tells whether the typed number changed anything. With a unit price of 30,
        // typing 4 over 1 turns 30 into 120 and the button goes off; typing 1 again leaves 30, and
        // the tap counts as a normal one.
        const std::string before = price->GetText();
        m_count.TakeTyped();
        if (price->GetText() == before) return;
        D_Control* button = Get("CanvasInfo.ComfirmBtn");
        button->SetTouchEnable(false);
        // Switching on again is left to an action, so that it happens after this handler and not
        // within it. Enabling the button right here would let the same tap pay.
        button->runAction(sequence({delay(0), call([button] { button->SetTouchEnable(true); })}));
    });
}

void ItemBatchBuyPopFrame::_setText() { TextId("CanvasInfo.TitleLabel", Phrase::BuyNow); }

// Closes without animation whatever the argument says. The callback is dropped here, so code that
// still needs it must copy it first, as _confirm does.
void ItemBatchBuyPopFrame::Close(bool) {
    m_count.EndTyping();
    m_fnOnBuy = {};
    BaseFrame::Close(false);
}

// ---- the goods

bool ItemBatchBuyPopFrame::_hasRoom(int count) const {
    // In these shops a full bag doesn't keep the window from opening.
    constexpr PROPS_SHOP_TYPE Unchecked[] = {PropsShop_FlashSale, PropsShop_DreamLand, PropsShop_Reels};
    // Relics and their chips take no bag space, but their row must exist: ofRelic reads it without
    // asking again.
    if (m_stItem.kind == GoodsKind::RelicChip || m_stItem.kind == GoodsKind::Relic)
        return StaticDB::GetHeroHolyInfo(m_stItem.id);
    if (m_stItem.kind != GoodsKind::Item) return true;
    // _most and ofItem rely on this row, so an item without one is refused before the window
    // opens, even in the unchecked shops.
    if (!CItemMgr::GetItemDBInfo(m_stItem.id)) return false;
    if (std::ranges::count(Unchecked, m_eShopType)) return true;
    // The bag is asked about pieces: 3 purchases of 5 pieces need room for 15.
    return !CItemMgr::m_pThis->CheckItemIsFull(m_stItem.id, m_stItem.amount * count, GetMainFrame());
}

// Prepares the fields for a purchase in one shop and returns whether the window may open. The
// fields are overwritten even when the answer is false.
bool ItemBatchBuyPopFrame::_begin(PROPS_SHOP_TYPE shop, u16 itemId, int pieces) {
    m_eShopType = shop;
    m_stItem = {GoodsKind::Item, itemId, 1};
    const bool isEmblem = shop == PropsShop_Emblem;
    if (isEmblem || shop == PropsShop_Reputation) {
        const T_Reputation_Good_Info* goods =
            isEmblem ? CItemMgr::GetEmblemGoodInfoByItemId(itemId) : CItemMgr::GetReputationGoodsDBInfoByItem(itemId);
        if (!goods || goods->ItemID.kind != GoodsKind::Item) return false;
        m_stItem = goods->ItemID;
        m_iUnitPrice = goods->Value;
    } else if (shop == PropsShop_Score) {
        const auto goods = CItemMgr::GetGoodsDBInfo(shop, itemId);
        if (!goods) return false;
        m_stItem.amount = goods->Number;
        m_iUnitPrice = goods->GetPrice();
    } else if (shop == PropsShop_Reels) {
        m_iUnitPrice = EquipExtraFrame::m_pThis->GetReelPrice(itemId);
    }
    // Turns pieces into purchases, rounded up: 25 pieces at 10 each are (25 + 9) / 10 = 3
    // purchases. The max keeps an amount of 0 from becoming a divisor.
    const int each = std::max(m_stItem.amount, 1);
    m_wanted = (pieces + each - 1) / each;
    // The reputation shop must have room for the whole wanted number, the others for one purchase.
    // _most narrows the choice later.
    return _hasRoom(shop == PropsShop_Reputation ? m_wanted : 1);
}

// How many of its limited goods a shop still sells.
static i64 leftOf(const T_Reputation_Good_Info* goods, int bought) {
    // A LimitNum of 0 means no limit, and a missing row is treated the same way. With a limit of
    // 10, 4 bought leave 6, and 12 bought leave 0, not a negative number.
    return goods && goods->LimitNum ? std::max(goods->LimitNum - bought, 0) : MostAtOnce;
}
static i64 leftForReputation(u16 item) {
    const auto* goods = CItemMgr::GetReputationGoodsDBInfoByItem(item);
    return leftOf(goods, goods ? CItemMgr::m_pThis->GetReputationItemByID(goods->ID) : 0);
}

void ItemBatchBuyPopFrame::BuyItem(PROPS_SHOP_TYPE shop, u16 itemId, u16 pieces, bool fallback, int extra) {
    if (IsShow()) return;
    // BuyItemEx stores its callback before its last checks, so a refused purchase can leave one
    // behind. It must not receive this purchase.
    m_fnOnBuy = {};
    m_iExtra = extra;
    if (!_begin(shop, itemId, pieces)) return;
    // Compares with the price of a single purchase, not of the wanted number: whoever can pay for
    // one stays in this shop.
    const bool isTooDear = shop == PropsShop_Score && GetShopCurrency(shop)->GetHeld() < m_iUnitPrice;
    const bool fallsBack = fallback && isTooDear && leftForReputation(itemId);
    // A failed attempt has already replaced shop, good and price, so the first shop is set up
    // again. The window then opens there although the player can't pay.
    if (fallsBack && !_begin(PropsShop_Reputation, itemId, pieces)) _begin(shop, itemId, pieces);
    Show();
}

void ItemBatchBuyPopFrame::BuyItemEx(PROPS_SHOP_TYPE shop, const TypeResInfoBig& item, u16 count, u32 price, int extra,
                                     std::function<void(int)> onBuy) {
    constexpr u16 Sold[] = {GoodsKind::Item, GoodsKind::Equipment, GoodsKind::RelicChip, GoodsKind::Relic, Reward_Ash};
    // Other kinds are turned away without a message, because _describe and _most have no case for
    // them.
    if (IsShow() || !std::ranges::count(Sold, item.kind)) return;
    m_eShopType = shop;
    m_stItem = item;
    // Taken as a number of purchases and not divided by the amount, unlike the pieces in BuyItem.
    m_wanted = count;
    m_iUnitPrice = price;
    m_iExtra = extra;
    m_fnOnBuy = std::move(onBuy);
    if (item.kind == GoodsKind::Equipment &&
        Refuse(my<Player_Equipment>()->GetEquipmentRoom() < 1, Phrase::NoEquipRoom))
        return;
    if (_hasRoom(count)) Show();
}

// ---- filling the window

void ItemBatchBuyPopFrame::_initData() {
    Visible({{"CanvasInfo", true}, {"CanvasList", false}, {"CanvasInfo.LimitLabel", m_eShopType == PropsShop_Reels}});
    TextId("CanvasInfo.LimitLabel", Phrase::LeftToday, m_iExtra);
    _describe();
    // Has to follow _describe, since the position depends on the height of the text written there.
    if (m_eShopType == PropsShop_Reels) _placeLimit();
    if (auto* cell = Get<D_ItemNewCanvas>("#ItemNewCanvas")) {
        cell->SetTypeResInfoBig(m_stItem);
        cell->ShowCountDown();
    }
    // Ids are unique within a kind only, so a relic or a piece of equipment must not be looked up
    // among the gifts.
    const T_GiftInfo* gift = m_stItem.kind == GoodsKind::Item ? CItemMgr::GetGiftOf(m_stItem.id) : nullptr;
    Visible("CanvasInfo.ViewCanvs", gift && gift->IsViewable());
    if (const ShopCurrency* currency = GetShopCurrency(m_eShopType))
        Image("#ComfirmBtn.ProduceImage", GetResIco(currency->resource));
    // Reels that are used up for today still open the window, with a count of 0, and _confirm then
    // explains why. In all other cases the least is 1.
    const bool areSoldOut = m_eShopType == PropsShop_Reels && !m_iExtra;
    m_count.Offer({.least = !areSoldOut, .most = _most()}, areSoldOut ? 0 : m_wanted);
    // The button may still be off from typing, if the window closed before the action could switch
    // it on.
    Get("CanvasInfo.ComfirmBtn")->SetTouchEnable(true);
}

// Right below the description.
void ItemBatchBuyPopFrame::_placeLimit() {
    auto& story = *Get<D_Label>("CanvasInfo.ContentLabel");
    // A text longer than its label scrolls, so no more than the label's height counts.
    const float text = std::min(story.getFontContentSize().height, float(story._height()));
    D_Control* limit = Get("CanvasInfo.LimitLabel");
    // With the label at 100 and 200 high, 50 of text, a limit 20 high and a gap of 10, this gives
    // 100 + 180 - 50 - 10 = 220. A text of 80 moves it down to 190.
    limit->setPositionY(story.getPositionY() + float(story._height() - limit->_height()) - text - GetFixedSize(10));
}

namespace {

struct Story {
    std::string name, held, about;
};

Story ofItem(u16 id) {
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(id);
    const std::string held = FormatText("%d/%d", {CItemMgr::m_pThis->GetItemNumByID(id), row->StackNum});
    return {GetTextInfo(row->NameId), held, CItemMgr::GetItemDesc(id, 1)};
}

Story ofRelic(u16 id, bool isChip) {
    constexpr int ItsChips = 175116;
    const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(id);
    // Null for a relic that the player doesn't own, which is shown as 0.
    const auto* owned = Player_Holy::m_pThis->GetHeroHolyData(id);
    const char* name = GetTextInfo(relic->NameID);
    Story story{isChip ? FormatText(GetTextInfo(ItsChips), {name}) : name, std::to_string(owned ? owned->amount : 0),
                ""};
    if (relic->stars.empty()) return story;
    const T_HeroHolyStarInfo& first = relic->stars.front();
    // Describes the relic at its first star. The last value is raised to at least 1, so the text
    // never mentions 0.
    story.about = FormatText(GetTextInfo(first.Text0), {first.GetPassive(), 1, std::max<int>(first.MaxNum1, 1)});
    return story;
}

Story ofOther(const TypeResInfoBig& goods) {
    constexpr int AboutEquipment = 160407;
    constexpr u16 AshResource = 179;
    const std::string held = std::to_string(GetResNumByRewardType(goods));
    if (goods.kind == GoodsKind::Equipment) {
        const T_EquipBaseInfo* piece = StaticDB::GetEquipBaseInfo(goods.id);
        return {piece ? GetTextInfo(piece->EquipName) : "", held, GetTextInfo(AboutEquipment)};
    }
    // Equipment is dealt with above, and the kinds let in by BuyItemEx leave nothing but ash here.
    // It is described by a fixed resource row, not by goods.id.
    const PlayerResInfo* ash = StaticDB::GetPlayerResInfo(AshResource);
    return ash ? Story{GetTextInfo(ash->NameID), held, GetTextInfo(ash->Tip)} : Story{};
}

}  // namespace

void ItemBatchBuyPopFrame::_describe() {
    const bool isChip = m_stItem.kind == GoodsKind::RelicChip, isRelic = isChip || m_stItem.kind == GoodsKind::Relic;
    const Story story = m_stItem.kind == GoodsKind::Item ? ofItem(m_stItem.id)
                        : isRelic                        ? ofRelic(m_stItem.id, isChip)
                                                         : ofOther(m_stItem);
    Text("CanvasInfo.NameLabel", story.name);
    _showHeld("CanvasInfo", story.held);
    ScrollText("CanvasInfo.ContentLabel", story.about);
}

void ItemBatchBuyPopFrame::_showContents() {
    const T_GiftInfo* gift = CItemMgr::GetGiftOf(m_stItem.id);
    Visible({{"CanvasInfo", false}, {"CanvasList", true}});
    if (!gift) return;
    TextId("CanvasList.TipLabel", GiftTipText(gift->Tiptype));
    _showItems("CanvasList.ListBoxItem", int(gift->items.size()), [&](D_ItemNewCanvas& cell, int i) {
        cell.SetGiftItem(gift->items[i]);
        cell.RemoveAllEvent();
    });
}

void ItemBatchBuyPopFrame::_showTotal() {
    Price("#ComfirmBtn.NumLabel", m_iUnitPrice * m_count.Get(), _held());
    // Follows the price, because the width of the row changes with the number of digits.
    CentreParts(*this, 4, "#ComfirmBtn.ProduceImage", "#ComfirmBtn.NumLabel");
}

// ---- how many?

i64 ItemBatchBuyPopFrame::_held() const {
    const ShopCurrency* currency = GetShopCurrency(m_eShopType);
    // A shop without a currency sets no bound through money: the huge value makes the price drop
    // out of the min in _most.
    return currency ? currency->GetHeld() : INT64_MAX;
}

// Takes the smallest of room, money and shop limit. With a stack of 99, 80 held and 5 pieces each,
// the room allows 19 / 5 = 3 purchases; 1000 held at a price of 400 allow 2, so the result is 2.
i64 ItemBatchBuyPopFrame::_most() const {
    const CItemMgr* items = CItemMgr::m_pThis;
    i64 room = MostAtOnce;
    if (m_stItem.kind == GoodsKind::Item)
        room = std::max(CItemMgr::GetItemDBInfo(m_stItem.id)->StackNum - items->GetItemNumByID(m_stItem.id), 1);
    if (m_stItem.kind == Reward_Ash) room = Rules::MostGreedAsh - Player_Pandora::m_pThis->GetGreedAsh();
    // Room is in pieces and is divided by the amount, while money is divided by the price. A price
    // of 0 allows no purchase, which also avoids a division by zero.
    i64 most = std::min(room / std::max(m_stItem.amount, 1), m_iUnitPrice > 0 ? _held() / m_iUnitPrice : 0);
    if (m_eShopType == PropsShop_Emblem) {
        const auto* goods = CItemMgr::GetEmblemGoodInfoByItemId(m_stItem.id);
        return std::min(most, leftOf(goods, goods ? items->GetEmblemItemByID(goods->ID) : 0));
    }
    if (m_eShopType == PropsShop_Reputation) return std::min({most, leftForReputation(m_stItem.id), MostForReputation});
    // For reels an m_iExtra of 0 means that none are left, so it takes part in the min. For the
    // shops below, 0 means no limit.
    if (m_eShopType == PropsShop_Reels) return std::min<i64>({most, m_iExtra, EquipExtraFrame::m_pThis->GetReelRoom()});
    return m_iExtra ? std::min<i64>(most, m_iExtra) : most;
}

void ItemBatchBuyPopFrame::_confirm() {
    // Copied before Close, which empties the member.
    const std::function<void(int)> onBuy = m_fnOnBuy;
    const ShopCurrency* currency = GetShopCurrency(m_eShopType);
    const int count = m_count.Get();
    const i64 cost = m_iUnitPrice * count;
    BaseFrame* opener = GetMainFrame();
    Close(false);
    // Must precede the test of the cost: sold-out reels have a count of 0 and so a cost of 0, and
    // would end there without a word.
    if (m_eShopType == PropsShop_Reels && Refuse(!m_iExtra, Phrase::NoneLeft)) return;
    if (cost <= 0) return;
    // Missing money for reels opens the credit alert, while other shops show their currency's own
    // message, if it has one.
    if (m_eShopType == PropsShop_Reels && _held() < cost) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    if (currency && currency->tooLittle && Refuse(currency->GetHeld() < cost, currency->tooLittle)) return;
    // The caller knows the price and does the buying, so neither the second question nor the reel
    // frame is involved.
    if (onBuy) return onBuy(count);
    if (m_eShopType == PropsShop_Reels) return EquipExtraFrame::m_pThis->BuyReels(count);
    ItemBatchSecondFrame* question = ItemBatchSecondFrame::m_pThis;
    if (opener) opener->SetPopFrame(question);
    question->secondComfireBuy(m_eShopType, cost, m_stItem.id, count);
}
