/*
 * Offers one box at a time and starts its payment in diamonds. The price and the number left come
 * from the hub page; _buy checks the diamonds, then the room for letters, and passes the purchase
 * on to PayAlertFrame.
 */
#include "Classes/UI/Event/MineCave/MineCavePayFrame.h"

#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

static const MSG_RESP_AC_TAG_MINECAVE_INFO& cave() { return ActivityExMineCaveSubFrame::m_pThis->GetMineCaveInfo(); }

void MineCavePayFrame::_initUI() {
    Click("Close", [this] { Close(true); });
    Click("#Btn", &MineCavePayFrame::_buy);
}

void MineCavePayFrame::_initData() {
    constexpr int LeftAndGiven = 160291;
    TextId("#Time", LeftAndGiven, int(cave().boxesLeft), 1);
    Price("#Num", cave().boxPrice, GetMainPlayer()->GetDiamond());
}

void MineCavePayFrame::_buy() {
    constexpr int MineCaveBox = 57;
    const int price = int(cave().boxPrice);
    if (GetMainPlayer()->GetDiamond() < price) {
        Close(false);
        return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    }
    // Without room the form stays open, whereas too few diamonds close it and lead to the alert.
    if (!HasMailRoom()) return;
    Close(false);
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds,
                                  {price, MineCaveBox, cave().activity, -1});
}
