/*
 * Lists the goods of the shop with their prices and passes the chosen one on to BPShopBuyFrame. A
 * change of resources rewrites just the two totals at the screen's edge of the list, while a
 * purchase goes through Refresh, which binds the goods anew as well. Both do nothing while the
 * page is hidden.
 */
#include "Classes/UI/BattlePass/BPShopFrame.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/BattlePass/BPShopBuyFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

void BPShopFrame::_initUI() {
    m_goods.OnClick(this, &BPShopFrame::_choose);
    m_goods.Bind(this, "#ListViewItems", &BPShopFrame::_fillGoods);
}

void BPShopFrame::_initData() {
    Listen(ResourceChanged, &BPShopFrame::_refreshNum);
    Listen(PassGoodsBought, [this] { Refresh(false); });
    Refresh(false);
}

void BPShopFrame::_refreshNum() {
    if (!IsShow()) return;
    Text("#N_2", "%d", my<Player_Wealth>()->GetBPShopIntegral());
    Text("#N_1", "%d", GetMainPlayer()->GetDiamond());
}

void BPShopFrame::Refresh(bool) {
    if (!IsShow()) return;
    _refreshNum();
    // Copies the goods, so that the list owns its items apart from the player's data.
    m_goods.BindItemDatas(std::vector(Player_BattlePass::m_pThis->GetBPShopGoods()));
}

void BPShopFrame::_fillGoods(D_Canvas& cell, const BPShopItemInfo& goods) {
    constexpr u16 PassPoints = 187;
    auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    item->SetTypeResInfoBig({goods.kind, goods.item, 1}, false);
    item->SetClickEnabled(false);
    // A limit of 0 means unlimited. With a limit of 5 and 2 bought, the cell shows 3 of 5.
    if (goods.limit) item->SetLabelNum(goods.limit - goods.bought, goods.limit);
    if (D_Control* unlimited = cell.GetControl("Imglimit")) unlimited->setVisible(!goods.limit);
    int place = 0;
    // Fills the price places from the first on and skips a price of zero: goods for 0 points and
    // 50 diamonds show the diamonds in A1, and A2 stays hidden.
    const auto show = [&](u16 resource, int price, i64 held) {
        if (!price) return;
        auto& shown = *cell.Get<D_Canvas>(FormatText("A%d", {++place}));
        shown.setVisible(true);
        shown.Get<D_ResImage>("b")->SetResID(resource);
        ShowPrice(shown, "N", price, held, {{254, 38, 38}});
    };
    cell.Visible({{"A1", false}, {"A2", false}});
    show(PassPoints, goods.points, my<Player_Wealth>()->GetBPShopIntegral());
    show(ResourceType::Diamonds, goods.diamonds, GetMainPlayer()->GetDiamond());
}

// Goods that are sold out or do not fit into the bag even once are refused here. Whether the
// player can pay is left to BPShopBuyFrame.
void BPShopFrame::_choose(const BPShopItemInfo& goods) {
    constexpr int SoldOut = 127111;
    if (Refuse(goods.limit && goods.bought >= goods.limit, SoldOut)) return;
    if (const ADDITEM_ERROR error = CItemMgr::m_pThis->CheckAddItemToBagValid(goods.item, 1))
        return CItemMgr::m_pThis->ShowAddItemErrorTip(error, nullptr, false);
    BPShopBuyFrame::m_pThis->Show(goods);
}
