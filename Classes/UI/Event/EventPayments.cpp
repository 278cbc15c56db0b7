// The payments in events.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetCenter/EvolutionHandler.h"
#include "Classes/Net/NetCenter/ForgeEventHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

// Shows the price of an event's weapon in items: a free turn, or how many the player has.
static void showWeaponPrice(const T_PayOrder& order, T_ShownPrice& price) {
    // The number held stands at place 2, so a shorter order keeps the price it came with.
    if (order.parameters.size() < 3) return;
    // Parameter 1 tells of free turns. Without one, a price of 5 with 12 held reads "5/12".
    if (order[1] > 0)
        price = {GetTextInfo(Phrase::Free), ""};
    else
        price.text = FormatText("%d/%d", {order.amount, order[2]});
}

// Expects the boss at place 1 and the grade at place 2. The payment window goes before its caller,
// and the boss's screen opens last, when neither is left above it.
static void callBoss(const T_PayOrder& order) {
    FrameManager* screens = FrameManager::m_pThis;
    RequestEmergencyBossSelect(u32(order[1]), u8(order[2]), true);
    PayAlertFrame::m_pThis->Close(false);
    screens->PopFrame(PayAlertFrame::m_pThis, false, true);
    if (order.caller) screens->PopFrameOnly(order.caller);
    EmergencyMain::m_pThis->Show(order[1]);
}

// The order's parameters mean something different for each type, so a change at the caller needs
// one here. The weapon's second argument is true when no free turn is left. The two dragon
// purchases compare the diamonds held with parameter 0 and send nothing if they fall short.
static const PayTypes s_payments({
    {PayAlert_BuyForgeBuilding,
     {.text = 2805,
      .paidWith = Pay_Resource,
      .alwaysAsks = true,
      .pay = [](auto& order) { RequestAcForgeBuilding(ForgeWork_FinishNow, order[1], 0); }}},
    {PayAlert_BuyForgeWeapon,
     {.text = 2816,
      .paidWith = Pay_Resource,
      .price = showWeaponPrice,
      .alwaysAsks = true,
      .pay = [](auto& order) { RequestAcForgeWeaponInfo(1, order[1] < 1); }}},
    {PayAlert_CallEmergencyBoss, {.pay = callBoss}},
    {PayAlert_BuyDragonPass, {.pay = [](auto& order) { HasDiamonds(order[0]) ? RequestEvolutionBPBuyVip() : void(); }}},
    {PayAlert_BuyDragonGift,
     {.pay = [](auto& order) { HasDiamonds(order[0]) ? RequestEvolutionBuyGift(order[2]) : void(); }}},
});
