/*
 * Takes the needs of a purchase through Show, lists them in a menu and shows, for the chosen one,
 * how much is held and how to get more. _initData builds the menu and settles the first choice;
 * after that a click goes through _choose to Refresh, which redraws menu, bar and offers from
 * m_needs and m_chosen. _need() indexes m_needs without a check, so m_needs must not be empty and
 * m_chosen must stay within it while the window is open.
 */
#include "Classes/UI/Shop/SupplyResFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Campaign/DungenMapNewFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/GuildWar/NobilityAlertFrame.h"
#include "Classes/UI/Hero/HeroPromotionFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

constexpr const char *Menu = "CanvasMain.CanvasLeft.MenuListBox", *Offers = "CanvasMain.CanvasList.ListBox",
                     *NoOffers = "CanvasMain.CanvasList.CanvasInfo";

static int heldOf(const Player_Res::ResItem& need) { return int(GetResNumByResType(u16(need.type), false)); }
static bool isShort(const Player_Res::ResItem& need) { return heldOf(need) < need.amount; }

void SupplyResFrame::Show(const Needs& needs, BaseFrame* opener, E_PayAlertType alert, const std::vector<int>& order) {
    Needs asked;
    // Needs of zero or less are dropped. If none is left, the call ends without touching the
    // members, so m_needs is never emptied here.
    std::ranges::copy_if(needs, std::back_inserter(asked), [](const auto& need) { return need.amount > 0; });
    if (asked.empty()) return;
    // Read before FormBase::Show opens the window; one that was open already has to be filled anew
    // with the new needs.
    const bool wasShown = IsShow();
    m_needs = std::move(asked);
    m_chosen = 0;
    m_opener = opener;
    m_alert = alert;
    m_order = order;
    FormBase::Show(true);
    if (wasShown) _fillAnew();
}

void SupplyResFrame::_initData() {
    Listen(ResourceChanged, &SupplyResFrame::Refresh);  // resources may change after the bag
    m_chosen = 0;
    auto* menu = Get<D_ListBox>(Menu);
    menu->Build(int(m_needs.size()));
    for (size_t i = 0; i < m_needs.size(); ++i) {
        // The click plays its own sound, so that the chosen entry, which does nothing, stays
        // silent.
        menu->Data(int(i))->Click(
            "ItemCanvas",
            [=, this] {
                if (i == m_chosen) return;
                PlayClickSound();
                _choose(i);
            },
            Audio_None);
        if (StaticDB::GetPlayerResInfo(u16(m_needs[i].type)))
            menu->Data(int(i))->Image("ItemCanvas.ImgRes", GetResIco(u16(m_needs[i].type)));
    }
    // Entry 0 is chosen at this point and stays so if it is short; otherwise the first short entry
    // is taken. With 500 of 300, 20 of 80 and 0 of 5 held, that is entry 1. If nothing is short, 0
    // remains.
    const size_t first = isShort(_need()) ? 0 : _nextShort();
    if (first) PlayClickSound();  // the menu turns to what is missing
    _choose(first);
}

void SupplyResFrame::_choose(size_t place) {
    m_chosen = place;
    Refresh();
}

void SupplyResFrame::Refresh() {
    // Before the first Show, m_needs is empty and _need() would read past its end.
    if (!IsShow()) return;
    _updateMenu();
    _updateTop();
    _updateList();
}

size_t SupplyResFrame::_nextShort() const {
    for (size_t i = 0; i < m_needs.size(); ++i)
        if (i != m_chosen && isShort(m_needs[i])) return i;
    return 0;
}

void SupplyResFrame::_updateMenu() {
    constexpr TabPictures Look{"Img", "ui/res/btn/friend_sel.png", "ui/res/btn/friend_nor.png"};
    auto* menu = Get<D_ListBox>(Menu);
    for (int i = 0; i < menu->Count(); ++i) Look(menu->Data(i)->Get("ItemCanvas"), size_t(i) == m_chosen);
}

void SupplyResFrame::_updateTop() {
    auto& top = *Get<D_Canvas>("CanvasMain.CanvasTop");
    const int held = heldOf(_need()), needed = _need().amount;
    if (auto* bar = top.Get<D_ProgressEx>("Pro")) {
        bar->SetMaximum(needed);
        // The bar stops at full while the label tells the true number: 900 of 300 fills it to 300
        // and reads 900/300.
        bar->SetContentValue(std::min(held, needed));
    }
    top.Text("Num", "%d/%d", held, needed);
    ShowLacking(top, "Num", held < needed);
    top.Get<D_ResImage>("ImgRes")->SetResID(_need().type);
}

// ---- offers

// Resources aren't sold if nothing is ordered, nor for sweeps, nor for an order that has no name here.
bool SupplyResFrame::_sellsMissing() const {
    constexpr int ThingsAlone[] = {0, PayAlert_SweepStage, 112};
    const bool isSold = _need().type == Pay_Money || _need().type == Pay_Crystal;
    return isSold && isShort(_need()) && !std::ranges::count(ThingsAlone, int(m_alert));
}

void SupplyResFrame::_updateList() {
    auto* list = Get<D_ListBox>(Offers);
    m_offers.clear();
    if (_need().type == ResourceType::DungeonStars) {
        // An earlier choice without offers may have hidden the list, so it is shown again here.
        // m_offers stays empty, because the row for stars doesn't come from an offer.
        Visible({{Offers, true}, {NoOffers, false}});
        list->Build(1);
        return _fillStars(*list->Data(0)->Get<D_Canvas>("ItemCanvas"));
    }
    std::vector<ItemInfo> items;
    CItemMgr::m_pThis->GetItemByItemType(Player_Res::GetItemTypeFromResType(u16(_need().type)), items);
    // Keeps the rows in the same order from one refresh to the next, whatever order the bag gives.
    std::ranges::sort(items, {}, &ItemInfo::id);
    for (const ItemInfo& item : items) m_offers.push_back({StaticDB::GetItemDBInfo(item.id), item.count});
    if (_sellsMissing()) m_offers.emplace_back();
    Visible({{Offers, !m_offers.empty()}, {NoOffers, m_offers.empty()}});
    list->Build(int(m_offers.size()));
    for (size_t i = 0; i < m_offers.size(); ++i) {
        auto& row = *list->Data(int(i))->Get<D_Canvas>("ItemCanvas");
        m_offers[i].item ? _fillItem(row, m_offers[i]) : _fillPurchase(row);
    }
}

// The kinds of row share one layout, so every part in the table is switched on or off, and none
// stays from an earlier filling. The names are compared as string_view, by text and not by
// address.
static void showParts(D_Canvas& row, std::initializer_list<const char*> shown) {
    for (const char* part :
         {"Icon", "Icon2", "ItemNewCanvas", "LabelDes", "LabelResDes", "GoBtn", "MultipleCanvas", "BuyBtn"})
        row.Visible(part, std::ranges::count(shown, std::string_view(part)));
}

// Units that cover the gap, rounded up and capped by the batch limit and the count held. Needing
// 1000 with 350 held and 200 per unit gives 3.25, so 4, or 3 if there are just 3. Once enough is
// held the result is 0 or less, and _fillItem hides the batch button. The max keeps a Data of 0
// from dividing by zero.
int SupplyResFrame::_missingUnits(const Offer& offer) const {
    const int most = std::min(CItemMgr::m_pThis->CheckBatchUseItem(offer.item->Id), offer.count);
    const float units = float(_need().amount - heldOf(_need())) / float(std::max<int>(offer.item->Data, 1));
    return std::min(int(std::ceil(units)), most);
}

void SupplyResFrame::_fillItem(D_Canvas& row, const Offer& offer) {
    const u16 id = offer.item->Id;
    const int units = _missingUnits(offer);
    showParts(row, {"ItemNewCanvas", "LabelResDes", "GoBtn"});
    row.Visible("MultipleCanvas", units > 0 && !CItemMgr::m_pThis->CheckUseItemValid(id));
    row.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetItemInfo(id, {.count = offer.count});
    row.Text("LabelResDes", CItemMgr::GetItemDesc(id, 1));
    row.TextId("GoBtn.Label", Phrase::Use);
    // The capture copies the offer, since _updateList clears m_offers on the next refresh, which
    // may come before the click.
    row.Click("GoBtn", [=, this] { _use(offer); });
    row.Text("MultipleCanvas.BtnUseMultiple.Label", "x%d", units);
    row.Click("MultipleCanvas.BtnUseMultiple", [=] { CItemMgr::m_pThis->BatchUseItem(id, units); });
}

// If other resources are missing, too, the button leads to the next one, because the price covers the whole order.
void SupplyResFrame::_fillPurchase(D_Canvas& row) {
    constexpr int Coins = 42081, Crystal = 42082, MoreIsMissing = 1679;
    const bool isMoney = _need().type == Pay_Money;
    const int missing = _need().amount - heldOf(_need());
    const size_t next = _nextShort();
    showParts(row, {"Icon2", "LabelDes", "BuyBtn"});
    row.Image("Icon2", isMoney ? "icon/shop/4_2_2.png" : "icon/shop/4_3_3.png");
    next ? row.TextId("LabelDes", MoreIsMissing) : row.TextId("LabelDes", isMoney ? Coins : Crystal, missing);
    row.Visible({{"BuyBtn.Num", !next}, {"BuyBtn.Image", !next}, {"BuyBtn.Label", next > 0}});
    // Priced on the missing part: with 180 of 500 held, on 320.
    row.Text("BuyBtn.Num", "%d", my<Player_Wealth>()->ProduceExchange(missing, E_PayInfoType(_need().type)));
    row.TextId("BuyBtn.Label", Phrase::Go);
    row.Click("BuyBtn", [=, this] { next ? _choose(next) : _buy(); });
}

// Stars can't be bought, so the button leads to the campaign.
void SupplyResFrame::_fillStars(D_Canvas& row) {
    constexpr int WinStars = 40002;
    showParts(row, {"Icon", "LabelDes", "GoBtn"});
    row.TextId("LabelDes", WinStars);
    row.TextId("GoBtn.Label", Phrase::GoThere);
    row.Click("GoBtn", [this] {
        // Closes directly, not through _closeClickEvt, so the opener isn't shown again on the way
        // to the campaign.
        Close(false);
        DungenMainNewFrame::m_pThis->Show();
        FrameManager::m_pThis->PopFrame(HeroPromotionFrame::m_pThis, false, true);
    });
}

void SupplyResFrame::_use(const Offer& offer) {
    const u16 id = offer.item->Id;
    // An item that can't be used now gets its reason shown; a batch limit below 1 ends the call
    // before the window opens.
    if (const int error = CItemMgr::m_pThis->CheckUseItemValid(id))
        return CItemMgr::m_pThis->AlertUseItemError(error, this);
    if (CItemMgr::m_pThis->CheckBatchUseItem(id) < 1) return;
    SetPopFrame(ItemBatchUsePopFrame::m_pThis);
    ItemBatchUsePopFrame::m_pThis->Show(BatchUse_Use, id);
}

void SupplyResFrame::_buy() {
    PayAlertFrame::m_pThis->DoPayBySupply(E_PayInfoType(_need().type), _need().amount, m_alert, m_order, m_opener, true,
                                          this);
}

// ---- closing

void SupplyResFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    BaseFrame* opener = std::exchange(m_opener, nullptr);
    Close(false);
    if (!opener) return;
    // After a sweep the map is refreshed instead of showing the opener.
    m_alert == PayAlert_SweepStage ? DungenMapNewFrame::m_pThis->Refresh(false) : opener->ShowFrame();
}

void SupplyResFrame::_doClose() {
    FormBase::_doClose();
    // An open NobilityAlertFrame is refreshed on closing, as the resources may have changed
    // meanwhile.
    if (NobilityAlertFrame::m_pThis.Shown()) NobilityAlertFrame::m_pThis->RefreshResState();
}
