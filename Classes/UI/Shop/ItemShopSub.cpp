/*
 * Drives two kinds of shop on a common base that shows the currency held and the prices. Shelf
 * shops bind items kept by the item manager, while goods shops bind what a subclass collects and
 * also show a countdown. In both, the list binder calls _fillCell for the cells and _click for a
 * tap, which leads to a purchase window. UpdatePlayReputation redraws a shop after a change.
 */
#include "Classes/UI/Shop/ItemShopSub.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Shop/ShopCurrency.h"
#include "uitoolkit/Lacking.h"

void ItemShopSub::_beginUI() {
    constexpr int Shops = 4;
    BaseSubFrame::_beginUI();
    if (!GetRoot()) return;
    for (int i = 0; i < Shops; ++i)
        Click(FormatText("#Btn%d", {i}), [](D_Control* button) {
            // The button's tag is the tab to open, so the tags in the layout must match the
            // ItemChangeTab values.
            ItemEntranceFrame::m_pThis->ShowChangeSubFrame(ItemChangeTab(button->getTag()));
        });
}

i64 ItemShopSub::_held() const { return GetShopCurrency(m_shop)->GetHeld(); }
void ItemShopSub::_showHeld() { Text("#LabelCount", "%d", _held()); }
void ItemShopSub::_showPrice(D_Canvas& cell, i64 price) {
    ShowPrice(cell, "LabelNum", price, _held(), {{255, 38, 38}});
}

// ---- shops whose goods come from the server

void ItemShelfSub::_initUI() {
    m_goodsBinder.OnClick(this, &ItemShelfSub::_click);
    m_goodsBinder.Bind(this, "#ListBox", &ItemShelfSub::_fillCell);
    m_goodsBinder.SetIgnoreHighlightedClick(false);
}

void ItemShelfSub::_beginData() {
    ItemShopSub::_beginData();
    UpdatePlayReputation();
}

void ItemShelfSub::_list(bool keepOffset) {
    if (!_canShow()) return;
    _showHeld();
    m_goodsBinder.BindItemDatas(CItemMgr::m_pThis->GetShopItems(m_shop), keepOffset);
}

void ItemShelfSub::_fillCell(D_Canvas& cell, const ShopItem& item) {
    const auto goods = CItemMgr::GetGoodsDBInfo(m_shop, item.item);
    // Visibility is set both ways before returning, so a cell without an item or a goods entry is
    // hidden and a filled one is shown again.
    cell.setVisible(item.item && goods);
    if (!item.item || !goods) return;
    cell.Visible("Imglimit", false);
    _showPrice(cell, goods->GetPrice());
    _fill(cell, item);
}

bool ItemShelfSub::_click(const ShopItem& item) {
    const auto goods = CItemMgr::GetGoodsDBInfo(m_shop, item.item);
    // _fill and _open can rely on the goods existing, because this test and the one in _fillCell
    // stop the other cases.
    if (item.item && goods && !CItemMgr::m_pThis->CheckItemIsFull(item.item, goods->Number, this)) _open(item, *goods);
    return true;
}

// ---- shops whose goods stand in a table

void ItemGoodsSub::_beginUI() {
    ItemShopSub::_beginUI();
    m_goodsBinder.OnClick(this, &ItemGoodsSub::_click);
    m_goodsBinder.Bind(this, "#ListBox", &ItemGoodsSub::_fillCell);
    m_goodsBinder.SetIgnoreHighlightedClick(false);
}

void ItemGoodsSub::_beginData() {
    ItemShopSub::_beginData();
    m_buyIndex = 0;
    // Writes the countdown now instead of leaving it blank until the next tick.
    Update(0);
    UpdatePlayReputation();
}

void ItemGoodsSub::UpdatePlayReputation() {
    if (!_canShow()) return;
    _showHeld();
    // _collect may read m_buyIndex, so it is cleared only afterwards. With an index of 3, the
    // emblem shop passes false for the offset and the others pass true.
    m_goodsBinder.BindItemDatas(_collect(), !m_buyIndex || m_shop != PropsShop_Emblem);
    m_buyIndex = 0;
}

std::string UntilNewGoods(int seconds) {
    constexpr int UntilThen = 36636, Day = 86400, Hour = 3600;
    // The unit gets finer as time runs out: 90000 seconds picks Time_Hours, 7200 picks
    // Time_Minutes and 1800 picks Time_Seconds.
    const E_FormateTimeType unit = seconds >= Day ? Time_Hours : seconds >= Hour ? Time_Minutes : Time_Seconds;
    return FormatText(GetTextInfo(UntilThen), {FormateTime(u32(seconds), unit, unit == Time_Seconds)});
}

void ItemGoodsSub::Update(float) {
    if (_canShow()) Text("#LabelTip", UntilNewGoods(_secondsLeft()));
}

void ItemGoodsSub::_fillCell(D_Canvas& cell, const T_Reputation_Good_Info* goods) {
    cell.setVisible(goods->ID);
    if (!goods->ID) return;
    // Clamped because more may have been bought than the limit allows: a limit of 5 with 7 bought
    // leaves 0. Goods without a limit don't show this number.
    const int left = std::max(goods->LimitNum - _bought(*goods), 0);
    _showPrice(cell, goods->Value);
    cell.Visible("Imglimit", !goods->LimitNum);
    auto* node = cell.Get<D_ItemNewCanvas>("ItemNode");
    if (!node) return;
    node->SetItem(goods->ItemID.id);
    node->SetClickEnabled(false);
    if (goods->LimitNum) node->SetLabelNum(left, goods->LimitNum);
}

bool ItemGoodsSub::_click(D_Canvas&, const T_Reputation_Good_Info* goods, int index) {
    constexpr int SoldOut = 36635;
    if (!goods->ID || Refuse(_isSoldOut(*goods), SoldOut)) return true;
    m_buyIndex = index;
    SetPopFrame(ItemBatchBuyPopFrame::m_pThis);
    ItemBatchBuyPopFrame::m_pThis->BuyItem(m_shop, goods->ItemID.id, 1, true, 0);
    return true;
}
