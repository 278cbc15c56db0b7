/*
 * Sells goods for event currencies, with one screen serving every page. Events register their
 * pages as EventShop objects; Show picks one, and from then on goods, purchases, end and looks are
 * read through m_shop. Each redraw takes a fresh copy of what was bought, from which the cells
 * work out what is left. A tap checks the funds, asks for a count and hands the purchase to the
 * page's own function.
 */
#include "Classes/UI/Event/EventShopFrame.h"

#include "Classes/DBC/EventShopGoods.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Shop/ShopCurrency.h"
#include "Classes/UI/Shop/TellLack.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

constexpr int InARow = 3;

// Built on first use, because pages are registered by static objects in other files, whose order
// of construction isn't fixed.
static std::map<int, EventShop::Page>& pages() {
    static std::map<int, EventShop::Page> all;
    return all;
}

// A second registration of the same page is ignored, as emplace keeps the first.
EventShop::EventShop(T_EventShop page, const Page& what) { pages().emplace(page, what); }

void EventShopFrame::Show(T_EventShop page) {
    const auto shop = pages().find(page);
    if (IsShow() || shop == pages().end()) return;
    // The pointer stays good when more pages are added, since a map doesn't move its entries.
    m_shop = &shop->second;
    Show(true);
}

void EventShopFrame::_initUI() {
    for (int i = 1; i <= 5; ++i)
        if (GetControl(FormatText("#Close%d", {i}))) Click(FormatText("#Close%d", {i}), [this] { Close(false); });
}

void EventShopFrame::_setText() {
    constexpr int Exchange = 175010;
    TextId("Main.Title", Exchange);
}

void EventShopFrame::_initData() {
    Listen(SecondPassed, &EventShopFrame::_update);
    _showBackdrop();
    _updateUI(false);
    _update(0);
}

// Closes with the animation whatever the caller passes.
void EventShopFrame::Close(bool) {
    if (!IsShow()) return;
    _stopUIEffect("Main.Effect");
    FormBase2::Close(true);
}

bool EventShopFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // Has to be read before the base class acts, which may show the screen again.
    const bool wasHidden = !IsShow();
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (wasHidden) Refresh();  // while it was covered, nothing that was bought or earned was drawn
    return rises;
}

void EventShopFrame::_showBackdrop() {
    // Of the five sets only the page's own is visible. Parts that the layout lacks are skipped.
    for (int i = 1; i <= 5; ++i)
        for (const char* part : {"#Bkg", "#Npc", "#Close"})
            if (D_Control* control = GetControl(part + std::to_string(i))) control->setVisible(i == m_shop->backdrop);
    const auto effect = u16(m_shop->effect);
    Get("Main.Effect")->ResetEffectTags(effect ? std::vector{effect} : std::vector<u16>());
}

void EventShopFrame::_update(float) {
    const u32 left = u32(TimeLeft(m_shop->end()));
    if (!left) return Close(false);
    Text("Main.Time", FormatTimeLeft(left));
}

// ---- the goods

void EventShopFrame::_updateUI(bool keepScroll) {
    // Refresh may be called before any page was chosen, when m_shop is still null.
    if (!IsShow()) return;
    if (m_shop->isOver()) return Close(false);
    const ShopCurrency* currency = GetShopCurrency(m_shop->type);
    m_bought = m_shop->bought();
    Get<D_ResImage>("Main.Res.ImgRes")->SetResID(currency->resource);
    Text("Main.Res.Label", "%d", currency->GetHeld());
    auto* list = Get<D_ListBox>("Main.ListBox");
    // Rounds up: 7 goods need (7 + 2) / 3 = 3 rows. The last row starts at index 6, and its other
    // two cells are hidden.
    const int rows = (int(m_shop->goods().size()) + InARow - 1) / InARow;
    list->Build(rows, keepScroll, list->GetViewOffset(), {this, &EventShopFrame::_fillRows});
}

void EventShopFrame::_fillRows(int from, int to) {
    const auto& goods = m_shop->goods();
    for (int row = from; row < to; ++row)
        Get<D_ListBox>("Main.ListBox")->Data(row)->ForEach("A_%d", 1, InARow, [&](D_Canvas& cell, int place) {
            const size_t i = size_t(row * InARow + place - 1);
            cell.setVisible(i < goods.size());
            if (i < goods.size()) _fillGoods(cell, goods[i]);
        });
}

// With a limit of 5 and 2 bought, 3 are left; more bought than allowed gives 0, not a negative
// number. Callers must look at BuyNum to tell sold out from unlimited.
int EventShopFrame::_leftOf(const T_WorldTreeShopData& goods) const {
    const auto bought = m_bought.find(u8(goods.ID));
    return goods.BuyNum ? std::max(goods.BuyNum - (bought == m_bought.end() ? 0 : bought->second), 0) : 0;
}

void EventShopFrame::_fillGoods(D_Canvas& cell, const T_WorldTreeShopData& goods) {
    const bool isLimited = goods.BuyNum, isSoldOut = isLimited && !_leftOf(goods);
    cell.Image("Bkg", m_shop->card);
    D_ItemNewCanvas& picture = PrizePicture(cell, "Img");
    picture.SetTypeResInfoBig(goods.Reward, false);
    Unframe(picture);
    cell.Text("Num1", "x%d", goods.Reward.amount);
    cell.Visible({{"Num2", isLimited}, {"Flag", !isLimited}, {"Res", !isSoldOut}, {"Label", isSoldOut}});
    cell.Text("Num2", "%d/%d", _leftOf(goods), goods.BuyNum);
    cell.Get<D_Label>("Num2")->SetColor(isSoldOut ? m_shop->soldOut : m_shop->left);
    cell.TextId("Label", Phrase::SoldOut);
    cell.Get<D_ResImage>("Res.ImgRes")->SetResID(GetShopCurrency(m_shop->type)->resource);
    ShowPrice(cell, "Res.Label", goods.Num, GetShopCurrency(m_shop->type)->GetHeld(), {{225, 88, 56}});
    // The handler keeps a reference, so the page's goods() must return a list that outlives the
    // cells.
    cell.OnClick([this, &goods](D_Control*) { _buy(goods); });
    cell.SetTouchEnable(!isSoldOut);
    cell.SetGray(isSoldOut);
}

bool EventShopFrame::_refuseLack(i64 price) const {
    const ShopCurrency* currency = GetShopCurrency(m_shop->type);
    const bool isLacking = currency->GetHeld() < price;
    if (isLacking) TellLack(currency->resource);
    return isLacking;
}

void EventShopFrame::_buy(const T_WorldTreeShopData& goods) {
    if (!Get<D_ListBox>("Main.ListBox")->IsClicked() || _refuseLack(goods.Num)) return;
    ItemBatchBuyPopFrame* counter = ItemBatchBuyPopFrame::m_pThis;
    SetPopFrame(counter);
    // The first check covered a single piece. At a price of 40 with 100 held, one passes but three
    // cost 120 and are refused. The product is taken in 64 bits so that a large count can't
    // overflow.
    counter->BuyItemEx(m_shop->type, goods.Reward, 1, u32(goods.Num), _leftOf(goods), [this, &goods](int count) {
        if (!_refuseLack(i64(count) * goods.Num)) m_shop->buy(u8(goods.ID), count);
    });
}
