/*
 * Lets the player choose a number of purchases and prepares the request for them. Show keeps a
 * pointer to the goods, _initData fills the frame from it, and the picker's callback keeps both
 * prices in step with the number. _buy then checks the means and the room for that number and
 * passes the request as a closure to ItemBatchSecondFrame. The goods must outlive their use here,
 * as the frame holds no copy.
 */
#include "Classes/UI/Bag/BagAllianceShopPopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/AllianceShopHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "uitoolkit/D_Label.h"

static int wealth() { return my<Player_Wealth>()->GetConsortiaWealth(); }
static int points() { return my<Player_Wealth>()->GetGuildIntegral(); }
static bool canPay(const T_Consortia_Good_Info& goods, int count) {
    return wealth() >= i64{goods.UnitPrice} * count && points() >= i64{goods.UnitPrice1} * count;
}

void BagAllianceShopPopFrame::Show(const T_Consortia_Good_Info& goods) {
    // _initData reads m_goods, so it is set before the frame is shown.
    m_goods = &goods;
    AlertSimpleEmptyFrame::Show(true);
}

void BagAllianceShopPopFrame::_initUI() {
    Get<D_Label>("CanvasMain.LabelItemDes")->SetVerticalAlignment(Text_Top);
    Click("CanvasMain.ButtonBuy", &BagAllianceShopPopFrame::_buy);
    Click(
        "CanvasMain.CanvasEditBoxEmptyClick", [this] { m_picker->GetValue(); }, Audio_None);
    // Kept for the other methods, which use it without a check, so the layout must contain this
    // picker.
    m_picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    m_picker->SetIsUseEditBox(true, 5);
    m_picker->SetCallback([this](int count) { _showPrices(count); });
}

void BagAllianceShopPopFrame::_setText() { SetTitleId(Phrase::Buy); }

void BagAllianceShopPopFrame::_initData() {
    const T_ItemInfo* row = m_goods ? CItemMgr::GetItemDBInfo(m_goods->Item.id) : nullptr;
    if (!row) return;
    if (auto* cell = Get<D_ItemNewCanvas>("CanvasMain.ItemNewCanvas")) {
        cell->SetItem(row->Id, {.count = m_goods->Item.count});
        cell->ShowCountDown();
    }
    TextId("CanvasMain.LabelItemName", row->NameId);
    const int held = CItemMgr::m_pThis->GetItemNumByID(row->Id);
    Text("CanvasMain.LabelItemNum", "%d/%d", held, row->StackNum);
    PlaceAfter(Get("CanvasMain.LabelItemNumDes"), Get("CanvasMain.LabelItemNum"), 10);
    ScrollText("CanvasMain.LabelItemDes", CItemMgr::GetItemDesc(row->Id, 1));
    m_picker->SetPicker(u32(my<Player_Consortia>()->GetMostToBuy(*m_goods)), 1, 1);
    // Judged for one purchase and not updated as the number changes, which is why _buy calls
    // canPay again.
    Grey("CanvasMain.ButtonBuy", !canPay(*m_goods, 1));
    _showPrices(1);
}

void BagAllianceShopPopFrame::_showPrices(int count) {
    Price("#LabelWealth", i64{m_goods->UnitPrice} * count, wealth());
    Price("#LabelTax", i64{m_goods->UnitPrice1} * count, points());
}

void BagAllianceShopPopFrame::_buy() {
    const T_Consortia_Good_Info& goods = *m_goods;
    const int count = int(m_picker->GetValue());
    // The number is read before this, and the frame closes even if the purchase is refused below.
    Close(false);
    if (count < 1 || Refuse(!canPay(goods, count), Phrase::MoreThanHeld)) return;
    // Counts items, not purchases: 3 purchases of goods that hold 20 need room for 60.
    if (CItemMgr::m_pThis->CheckItemIsFull(goods.Item.id, count * goods.Item.count)) return;
    // Captures the id and the number by value, so the closure depends neither on this call's
    // locals nor on m_goods, which the next Show replaces.
    const auto buy = [id = goods.Id, count] {
        RequestGuildShopBuy(GetMainPlayer()->GetConsortiaMySelf()->consortiaId, id, count);
    };
    ItemBatchSecondFrame::m_pThis->ComfireAllanceBuy(PropsShop_Alliance, i64{goods.UnitPrice} * count,
                                                     i64{goods.UnitPrice1} * count, buy);
}
