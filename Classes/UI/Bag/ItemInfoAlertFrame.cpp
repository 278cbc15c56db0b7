/*
 * Shows the outcome of using or selling an item and lets the player use another from the same
 * window. RespUseItemInfo opens the window, or makes an open one pulse, and _show picks the text
 * and remembers the item in m_itemId. The button then asks for the next use through _continue and
 * stays disabled until the next answer enables it.
 */
#include "Classes/UI/Bag/ItemInfoAlertFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/ItemUsePopFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"

constexpr const char *More = "CanvasInfo.ContinueBtn", *Enough = "CanvasInfo.ComfirmBtn";

void ItemInfoAlertFrame::_initUI() {
    Click(More, &ItemInfoAlertFrame::_continue);
    for (const char* closes : {Enough, "CanvasMain.SubMitCanvas"}) Click(closes, [this] { Close(false); });
}

void ItemInfoAlertFrame::_setText() {
    TextId("TitleLabel", Phrase::Notice);
    TextId("CanvasInfo.ComfirmBtn.Label", Phrase::Ok);
    TextId("CanvasMain.SubMitCanvas.Label", Phrase::Ok);
}

void ItemInfoAlertFrame::Close(bool) {
    if (IsShow()) FormBase::Close(false);
}

void ItemInfoAlertFrame::RespUseItemInfo(const MSG_RESP_USE_ITEM_INFO* answer) {
    namespace act = engine::act;
    if (!answer) return;
    if (IsShow() && GetRoot()) {
        D_Control* window = GetRoot()->GetRoot();
        engine::IntervalAction* grow = act::scaleBy(0.1f, 1.06f);
        // A pulse may still be running when the next answer comes. scaleBy is relative, so
        // starting at 1.03 it would also end at 1.03; stopping it and going back to 1 keeps the
        // size from creeping up.
        window->stopAllActions();
        window->setScale(1);
        window->runAction(act::sequence({grow, grow->reverse()}));
    } else {
        Show(true);
    }
    if (!GetRoot()) return;
    Enable(More);
    _show(*answer);
}

void ItemInfoAlertFrame::_offerMore(int count) {
    constexpr int Again = 42084;
    Visible({{More, count >= 1}, {Enough, count < 1}});
    TextId("CanvasInfo.ContinueBtn.Label", Again, count);
}

void ItemInfoAlertFrame::_show(const MSG_RESP_USE_ITEM_INFO& answer) {
    enum { Used = 0, Sold = 1, UsedToo = 3 };
    constexpr int Gains[] = {0, 42081, 42082, 42033, 42032, 42126, 42125};  // texts, by the resource that is gained
    Visible({{"CanvasMain", false}, {"CanvasInfo", true}});
    const u16 id = answer.item, count = answer.count;
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(id);
    if (!row) return Close(false);
    m_itemId = id;
    if (answer.result == Used || answer.result == UsedToo) {
        CItemMgr* items = CItemMgr::m_pThis;
        Text("CanvasInfo.TipLabel", CItemMgr::GetItemDesc(id, count));
        // The bag still holds what was just used: 5 held and 2 used offer 3 more. An item that
        // can't be used now offers none.
        _offerMore(items->CheckUseItemValid(id) ? 0 : items->GetItemNumByID(id) - count);  // not taken yet
    } else if (answer.result == Sold) {
        // SellType is an index into Gains, where 0 has no text. The i64 widens the product: 60000
        // sold at 50000 make 3000000000, too much for an int.
        if (row->SellType && row->SellType < std::size(Gains))
            TextId("CanvasInfo.TipLabel", Gains[row->SellType], i64{count} * row->SellValue);
        _offerMore(0);
    }
}

void ItemInfoAlertFrame::_continue() {
    if (!m_itemId) return Close(false);
    // Checked again, since things may have changed since the answer was shown.
    if (const int error = CItemMgr::m_pThis->CheckUseItemValid(m_itemId)) {
        Close(false);
        return CItemMgr::m_pThis->AlertUseItemError(error, nullptr);
    }
    if (m_itemId == StaticDB::GetBPItem()) ItemUsePopFrame::m_pThis->UseItem(UseType_PassExp, m_itemId, 1);
    FunctionHelp::WantToDo(Help_Item, {-1, m_itemId, 1}, this);
    Enable(More, false);  // until the server answers
}
