/*
 * Fills the cells of a shelf shop and opens the batch purchase window for a clicked item; the base
 * class supplies the list, the prices and the checks before a click gets here.
 */
#include "Classes/UI/Shop/ItemShopConsumptiveSub.h"

#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

void ItemShopConsumptiveSub::_initData() {
    Listen(ConsumptiveScoreChanged, [this] { _list(false); });
}

void ItemShopConsumptiveSub::_fill(D_Canvas& cell, const ShopItem& item) {
    auto* node = cell.Get<D_ItemNewCanvas>("ItemNode");
    if (!node) return;
    node->SetItem(item.item, {.count = 1});
    node->SetClickEnabled(false);
}

void ItemShopConsumptiveSub::_open(const ShopItem& item, const T_Goods_Info&) {
    SetPopFrame(ItemBatchBuyPopFrame::m_pThis);
    ItemBatchBuyPopFrame::m_pThis->BuyItem(m_shop, item.item, 1, true, 0);
}
