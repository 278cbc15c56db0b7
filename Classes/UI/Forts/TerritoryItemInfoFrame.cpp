/*
 * Asks how many used revivals to buy back and hands the purchase to PayAlertFrame. The picker's
 * callback keeps the number in m_count, from which both the price on the button and the payment
 * are worked out.
 */
#include "Classes/UI/Forts/TerritoryItemInfoFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/Lacking.h"

void TerritoryItemInfoFrame::_initUI() {
    Get<D_NumPickerCanvas>("#NumPickerCanvas")->SetCallback([this](int count) {
        m_count = count;
        _setBtnInfo();
    });
}

void TerritoryItemInfoFrame::_initData() {
    constexpr int About = 959722, IconButton = 2;
    SetTitle(Phrase::Buy);
    const u32 used = ConsortiaTerritoryMgr::m_pThis->GetEntered().revivals;
    // With none used, the count and so the price are 0, and the icon button is disabled below.
    m_count = used ? 1 : 0;
    SetContent(About);
    Get<D_NumPickerCanvas>("#NumPickerCanvas")->SetPicker(used, 1, 1);
    _setBtnInfo();
    SetButtonOKVisible(false);
    SetButtonIconVisible(true);
    SetButtonIconEnabled(used);
    SetCallback([this](bool confirmed, int button) {
        // The OK button is hidden, so just the icon button may start a payment.
        if (confirmed && button == IconButton) _buy();
    });
}

void TerritoryItemInfoFrame::_setBtnInfo() {
    const int price = StaticDB::GetTerritoryRespawns().price * m_count;
    const T_ItemCustomData icon{.id = 3, .kind = ItemCell_Res};
    SetButtonIconText(std::to_string(price), &icon);
    // Credits equal to the price suffice: at 3 revivals of 50, 149 counts as lacking and 150
    // doesn't.
    SetButtonIconTextColor(LackingColors().Of(GetResNum(GoodsKind::Credit, 0) < price));
}

void TerritoryItemInfoFrame::_buy() {
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, StaticDB::GetTerritoryRespawns().price * m_count,
                                  PayAlert_BuyTerritoryRespawns, {m_count});
}
