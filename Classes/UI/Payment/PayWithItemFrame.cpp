/*
 * Builds something in exchange for items. DoPay() keeps the order, _initData() shows the items
 * needed and held, and _confirm() sends the building request. The order holds the item's id, the
 * number needed and then three arguments for that request.
 */
#include "Classes/UI/Payment/PayWithItemFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

// The first argument is ignored. Orders with fewer than five values are refused, because the other
// methods index m_order up to 4 without a check.
void PayWithItemFrame::DoPay(int, const std::vector<int>& order, BaseFrame* caller) {
    constexpr size_t ForBuilding = 5;
    if (IsShow() || order.size() < ForBuilding) return;
    m_order = order;
    m_caller = caller;
    Show(true);
}

bool PayWithItemFrame::_isEnough() const { return CItemMgr::m_pThis->GetItemNumByID(u16(m_order[0])) >= m_order[1]; }

void PayWithItemFrame::_initUI() { Click("CanvasMain.SubMitCanvas", &PayWithItemFrame::_confirm); }

void PayWithItemFrame::_initData() {
    constexpr int Question = 9621;
    SetTitle(GetTextInfo(Phrase::Exchange));
    TextId("CanvasMain.TipLabel", Question);
    TextId("CanvasMain.SubMitCanvas.Label", Phrase::Exchange);
    Get<D_ItemNewCanvas>("#ItemNewCanvas")
        ->SetItemInfo(u16(m_order[0]), {m_order[1], 0, CItemMgr::m_pThis->GetItemNumByID(u16(m_order[0]))});
    Grey("CanvasMain.SubMitCanvas", !_isEnough());
}

void PayWithItemFrame::_confirm() {
    constexpr int TooFew = 2213, Placed = 159;
    Close(false);
    // Tested again although the button is greyed when too few are held, since the bag can change
    // while the dialog is open.
    if (Refuse(!_isEnough(), TooFew)) return;
    RequestCreateBuilding(m_order[2], u16(m_order[3]), u16(m_order[4]), 0);
    AudioManager::m_pThis->PlayEffect(Placed);
    if (BaseFrame* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
}

// Closing without a purchase also opens the caller again; m_caller is cleared first, so that it
// can't be opened twice.
void PayWithItemFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
    if (BaseFrame* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
}
