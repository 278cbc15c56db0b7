/*
 * Fills the cells of a shelf shop whose items show as sold once bought, and opens the item's
 * information window on a click. A change of merit lists the goods again.
 */
#include "Classes/UI/Shop/ItemShopReputationSub.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Label.h"

void ItemShopReputationSub::_initData() {
    Listen(MeritChanged, [this] { _list(false); });
}

void ItemShopReputationSub::_fill(D_Canvas& cell, const ShopItem& item) {
    if (auto* node = cell.Get<D_ItemNewCanvas>("ItemNode")) {
        // The base calls this only after finding the goods' entry, so the lookup isn't tested
        // again.
        node->SetItem(item.item, {.count = CItemMgr::GetGoodsDBInfo(m_shop, item.item)->Number});
        node->SetClickEnabled(false);
        node->SetGray(item.bought);
    }
    if (!item.bought) return;
    // The base has already written the price into this label, so the sold-out text must come after
    // it.
    cell.TextId("LabelNum", Phrase::SoldOut);
    cell.Get<D_Label>("LabelNum")->SetColor({255, 255, 255});
}

void ItemShopReputationSub::_open(const ShopItem& item, const T_Goods_Info& goods) {
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(ItemInfoPop_Shop, item.item, goods.Number, {m_shop, item.slot});
}
