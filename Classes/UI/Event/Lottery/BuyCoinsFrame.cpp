/*
 * Lets the player choose a number of coins and hands the purchase to the payment alert. Price and
 * coins held come from the machine's stored state, which may be null, so the steps that need it
 * check first.
 */
#include "Classes/UI/Event/Lottery/BuyCoinsFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Options = "PopFrame.CanvasMain.OptCanvas";

static const MSG_RESP_SLOTMACHINE_INFO* machine() { return Player_SlotMachine::m_pThis->GetSlotMachineInfo(); }

void BuyCoinsFrame::_initUI() {
    constexpr int AtOnce = 10;
    Click("PopFrame.CloseImg", [this] { Close(true); });
    Click("PopFrame.BuyBtn", &BuyCoinsFrame::_buy);
    auto& options = *Get<D_Canvas>(Options);
    m_count.Bind(options, [this] { _showPrice(); },
                 {.minus = "MinusBtn", .plus = "PlusBtn", .most = "MaxBtn", .box = "NumLabel"});
    // Comes after Bind, which is given the same button; a press with 5 chosen asks for 15.
    options.Click("MaxBtn", [this] { m_count.Set(m_count.Get() + AtOnce); });
}

void BuyCoinsFrame::_setText() {
    TextId("PopFrame.TitleLabel", Phrase::BuyNow);
    TextId("PopFrame.CanvasMain.Label", 41378);
}

void BuyCoinsFrame::_initData() {
    constexpr int Most = 999;
    // Holding 990 coins leaves 9 to buy; at 999 or above the offer is 0 instead of negative.
    if (machine()) m_count.Offer({.most = std::max(Most - machine()->coins, 0)});
}

void BuyCoinsFrame::_showPrice() {
    if (!machine()) return;
    Price("PopFrame.BuyBtn.Canvas.Label", machine()->price * m_count.Get(), GetMainPlayer()->GetCredit());
    CentreRow(Get<D_Canvas>("PopFrame.BuyBtn.Canvas"), 0);
}

void BuyCoinsFrame::_buy() {
    if (!machine()) return;
    const int count = m_count.Get();
    Close(false);
    // The count goes along as the order's first argument, from which the payment makes its
    // request.
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, machine()->price * count, PayAlert_BuySlotMachineCoins, {count}, this);
}
