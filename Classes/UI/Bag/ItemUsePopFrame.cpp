/*
 * Lets the player choose how many pieces of one item to use, and then uses them in one go. UseItem
 * stores the item and the type of use, which both the limit and the final check read, and then
 * opens the screen or fills it again. Filling it hands the limit to the count editor. The button
 * reads the chosen count, closes the screen, checks tickets once more, and then either uses the
 * items or asks first.
 */
#include "Classes/UI/Bag/ItemUsePopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Canvas.h"

// An id without a row in the item table is dropped here, so the later reads of its Data need no
// check of their own. If the screen is already open, it is filled again for the new item.
void ItemUsePopFrame::UseItem(E_UseType type, u16 itemId, u16) {
    if (!CItemMgr::GetItemDBInfo(itemId)) return;
    m_itemId = itemId;
    m_useType = type;
    IsShow() ? _fillAnew() : Show();
}

void ItemUsePopFrame::_initUI() {
    _closeBy("CanvasInfo.ButtonClose");
    Click("CanvasInfo.UseBtn", &ItemUsePopFrame::_use);
    m_count.Bind(*Get<D_Canvas>("CanvasInfo"), {});
}

void ItemUsePopFrame::_setText() {
    TextId("CanvasInfo.TitleLabel", Phrase::Use);
    // A layout may have either caption or both, so each is set only if it exists.
    for (const char* caption : {"CanvasInfo.UseBtn.Label", "CanvasInfo.UseBtn.TxtLabel"})
        if (GetControl(caption)) TextId(caption, 1);
}

// ---- how many there is room for

static int attemptsMissing() {
    // The pet bonus is optional and counts as 0 without a row. With 5 attempts, a bonus of 2 and 4
    // from GetEctypeNum, 3 are missing.
    const T_PetAddLvl* bonus = Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_DungenNum);
    return StaticDB::GetDungenNum() + (bonus ? bonus->Number2 : 0) - GetMainPlayer()->GetEctypeNum();
}

static int passItemsMissing(int worth) {
    if (worth <= 0) return 0;
    // Rounds up, so that the last item may overshoot: 250 missing points at 100 each take (250 +
    // 99) / 100 = 3 items. The check above keeps a worth of 0 from dividing.
    return (Player_BattlePass::m_pThis->GetUpLvExp(StaticDB::GetBPLoopLevel()) + worth - 1) / worth;
}

int ItemUsePopFrame::_most() const {
    const int held = CItemMgr::m_pThis->GetItemNumByID(m_itemId), each = StaticDB::GetDungenAddCount();
    if (m_useType == UseType_PassExp) return std::min(held, passItemsMissing(CItemMgr::GetItemDBInfo(m_itemId)->Data));
    if (m_useType != UseType_DungenTicket) return held;
    // Rounds down, so that no ticket is partly wasted: 5 missing attempts at 2 each allow 2
    // tickets. A negative number per ticket allows one ticket, and 0 allows none.
    return std::min(held, each > 0 ? attemptsMissing() / each : each < 0);
}

void ItemUsePopFrame::_initData() {
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(m_itemId);
    if (!row) return;
    TextId("CanvasInfo.NameLabel", row->NameId);
    _showHeld("CanvasInfo", FormatText("%d/%d", {CItemMgr::m_pThis->GetItemNumByID(m_itemId), row->StackNum}));
    if (auto* cell = Get<D_ItemNewCanvas>("#ItemNewCanvas")) {
        cell->SetItemInfo(m_itemId);
        cell->ShowCountDown();
    }
    Text("CanvasInfo.ContentLabel", CItemMgr::GetItemDesc(m_itemId, 1));
    m_count.Offer({.most = _most()});
}

void ItemUsePopFrame::_use() {
    constexpr int TooManyAttempts = 34937;
    const int count = m_count.Get();
    Close(false);
    // This count would fill the pass, so the player is asked first, and nothing is used here.
    if (m_useType == UseType_PassExp && count == passItemsMissing(CItemMgr::GetItemDBInfo(m_itemId)->Data))
        return AlertFrame::m_pThis->Show(Alert_UseItemAgain, {}, this);
    const int each = StaticDB::GetDungenAddCount();
    // A negative number per ticket needs room for just one attempt, as in _most. The product has
    // 64 bits, so that it can't overflow.
    const i64 needed = each < 0 ? 1 : i64{count} * each;
    if (m_useType == UseType_DungenTicket && Refuse(attemptsMissing() < needed, TooManyAttempts)) return;
    CItemMgr::m_pThis->BatchUseItem(m_itemId, count);
}
