/*
 * Sells the paid track for diamonds. The button has two faces, picked by whether hasPass is 1: the
 * price, or a note that the player owns it. JourneyTasksChanged draws the button again, so a price
 * or purchase that arrives while the window is open shows up. A tap checks both once more and
 * leaves the question and the payment to PayAlertFrame.
 */
#include "Classes/UI/Towers/TowerDefenseBPBuyFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/Lacking.h"

static bool hasPass() { return my<Player_TowerPass>()->GetInfo().hasPass == 1; }

void TowerDefenseBPBuyFrame::_initUI() {
    constexpr u16 PassPoints = 182;
    Click("#BtnGoldBuy", &TowerDefenseBPBuyFrame::_buy);
    if (GetControl("#CloseCanvas")) Click("#CloseCanvas", [this] { Close(false); });  // there may be "#BtnClose", too
    Get<D_ItemNewCanvas>("CanvasMain.CanvasItem0.ItemCanvas")
        ->SetRes(PassPoints, {.count = StaticDB::GetEndlessPass().privilege});
}

void TowerDefenseBPBuyFrame::_initData() {
    constexpr int WhatItBrings = 182074;
    Listen(JourneyTasksChanged, &TowerDefenseBPBuyFrame::_showPrice);
    ScrollText("CanvasMain.LabelInfo", GetTextInfo(WhatItBrings));
    _showPrice();
}

void TowerDefenseBPBuyFrame::_showPrice() {
    const int price = my<Player_TowerPass>()->GetPrice();
    Visible({{"#BtnGoldBuy.Label", hasPass()}, {"#BtnGoldBuy.Label2", !hasPass()}, {"#BtnGoldBuy.Icon", !hasPass()}});
    Grey("#BtnGoldBuy", hasPass());
    TextId("#BtnGoldBuy.Label", Phrase::AlreadyYours);
    // Emptied first, because a price of 0 skips ShowPrice and an earlier text would stay.
    Text("#BtnGoldBuy.Label2", "");
    if (price) ShowPrice(*this, "#BtnGoldBuy.Label2", price);
}

void TowerDefenseBPBuyFrame::_buy() {
    constexpr int Towers = 28, Pass = 2, None = -1;
    // Checked again at the tap, because the pass may have been bought since the window opened.
    if (Refuse(hasPass(), Phrase::AlreadyYours)) return;
    const int price = my<Player_TowerPass>()->GetPrice();
    if (price)  // a price of 0 means that the server hasn't told it yet; DoPay would buy without a question
        PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, Towers, Pass, None});
}
