/*
 * Sells horns for starlight. DoPay() checks the item data and the bag before it opens the dialog,
 * _initData() sets the price and the highest count, and _refresh() shows the total for the chosen
 * count. Buying and closing by the button both end in _return(), which leads back to where the
 * player came from.
 */
#include "Classes/UI/Payment/PayItemAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Canvas.h"

// Unknown goods give 0. The super battle pass adds its privilege to the day's limit: with a DayMax
// of 10 and a privilege of 5, the result is 15.
int PayItemAlertFrame::GetDailyLimit(u16 goods) {
    const T_Cash_Good_Info* info = StaticDB::GetCashGoodInfo(goods);
    if (!info) return 0;
    const bool hasMore = Player_BattlePass::m_pThis->HasSuperBattlePass();
    return info->DayMax + (hasMore ? StaticDB::GetBPSettings().diamondPrivileges[1] : 0);
}

// The refusals come before the fields are set, so a refused call changes nothing here. The checks
// for missing data also cover _initData(), which uses both records without testing them.
void PayItemAlertFrame::DoPay(int type, BaseFrame* caller) {
    if (IsShow() || !StaticDB::GetItemDBInfo(ItemId_Horn) || !StaticDB::GetCashGoodInfo(ItemId_Horn)) return;
    const CItemMgr* bag = CItemMgr::m_pThis;
    if (!bag->IsPropsHouseBuilt()) return;
    // A horn already in the bag means that the new ones can join its stack, so no empty place is
    // needed.
    const bool needsPlace = !bag->IsBagItemOverFlow() && !bag->GetItemByID(ItemId_Horn);
    if (needsPlace && !bag->GetEmptyItemGridNum())  // says so, without an offer of more places
        return bag->ShowAddItemErrorTip(AddItem_NoSlot, nullptr, false);
    if (bag->CheckItemIsFull(ItemId_Horn, 1, caller)) return;
    m_type = type;
    m_caller = caller;
    Show(true);
}

void PayItemAlertFrame::_initUI() {
    m_count.Bind(*Get<D_Canvas>("CanvasMain"), [this] { _refresh(); }, {.runs = false});
    Click("CanvasMain.SubMitCanvas", &PayItemAlertFrame::_confirm);
}

void PayItemAlertFrame::_initData() {
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(ItemId_Horn);
    const CItemMgr* bag = CItemMgr::m_pThis;
    const int room = std::max(item->StackNum - bag->GetItemNumByID(ItemId_Horn), 0);
    // The count is capped by the smaller of room and left. With stacks of 99, 95 horns held, a
    // limit of 10 and 3 bought, room is 4, left is 7 and the cap is 4. left doesn't fall below 1,
    // even when the limit is used up.
    const int left = std::max(GetDailyLimit(ItemId_Horn) - bag->GetCashGoodBought(ItemId_Horn), 1);
    m_price = StaticDB::GetCashGoodInfo(ItemId_Horn)->Value;
    SetTitle(GetTextInfo(Phrase::BuyNow));
    TextId("CanvasMain.NameLabel", item->NameId);
    auto* horn = Get<D_ItemNewCanvas>("CanvasMain.CanvasItem");
    horn->SetItem(ItemId_Horn);
    horn->SetQualityVisible(false);
    m_count.Offer({.most = std::min(room, left)});
    _refresh();
}

void PayItemAlertFrame::_refresh() {
    // Widened to 64 bits before the multiplication, so that a large count times the price can't
    // overflow an int.
    Price("CanvasMain.SubMitCanvas.NumLabel", i64{m_count.Get()} * m_price, GetMainPlayer()->GetCredit());
}

void PayItemAlertFrame::_confirm() {
    // A count of 0 makes the price 0: the dialog then closes and requests nothing.
    const i64 price = i64{m_count.Get()} * m_price;
    Close(price <= 0);
    if (price <= 0) return;
    if (price > GetMainPlayer()->GetCredit()) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    RequestBuyShopItemEx(ItemId_Horn, u16(m_count.Get()));
    _return();
}

void PayItemAlertFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
    _return();
}

// Clears m_caller before showing it, so that a caller is opened once and no old pointer is left
// for the next purchase.
void PayItemAlertFrame::_return() {
    if (m_type == PayItem_Trumpet) ChatFrame::m_pThis->DoExpand(true, ChatTab_World);
    if (BaseFrame* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
}
