/*
 * Offers the sign-in bonus and leads to its payment. The price is read from the sign-in info both
 * for the label and again in Buy, so the payment asks for the price that holds at that moment.
 */
#include "Classes/UI/Reward/SignBuyFrame.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Net/NetCenter/SignHandler.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

// Uses nothing of the window, so a purchase can also start without it.
void SignBuyFrame::Buy() {
    constexpr int SignInBonus = 23, None = -1;
    const int price = int(my<Player_CashReward>()->GetSignInfo().price);
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, SignInBonus, None, None});
}

void SignBuyFrame::_initUI() {
    if (GetControl("ImgBkg")) Click("ImgBkg", [this] { Close(false); });  // the way out of layouts without a button
    Click("#SignCanvs", [this] {
        // After the purchase a tap does nothing, and the window stays open.
        if (my<Player_CashReward>()->GetSignInfo().hasBought == 1) return;
        PlayClickSound();  // a second time, as the next window opens
        Close(false);
        Buy();
    });
}

void SignBuyFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void SignBuyFrame::_initData() { Text("#SignCanvs.Label", "%d", i64(my<Player_CashReward>()->GetSignInfo().price)); }
