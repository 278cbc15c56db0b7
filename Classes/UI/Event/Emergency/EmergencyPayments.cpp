/*
 * Carries out the paid raise of a boss's grade that EmergencySel orders: parameter 1 is the boss,
 * 2 the grade. The request goes first, then both windows make way for the boss's screen.
 */
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayType.h"

static void callBoss(const T_PayOrder& order) {
    FrameManager* screens = FrameManager::m_pThis;
    RequestEmergencyBossSelect(u32(order[1]), u8(order[2]), true);
    PayAlertFrame::m_pThis->Close(false);
    screens->PopFrame(PayAlertFrame::m_pThis, false, true);
    if (order.caller) screens->PopFrameOnly(order.caller);
    EmergencyMain::m_pThis->Show(order[1]);
}

static const PayTypes s_payments({{PayAlert_CallEmergencyBoss, {.pay = callBoss}}});
