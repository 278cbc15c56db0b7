// Purchases on the screens of rewards.
#include "Classes/Logic/City/Player_ResRecovery.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Payment/PayType.h"

static void recover(const T_PayOrder& order) {
    if (order.caller) order.caller->ShowFrame();  // visible again, so that the answer updates it
    my<Player_ResRecovery>()->RequestResRecoveryGet(1, order[0]);
}

static const PayTypes s_payments({
    {PayAlert_RecoverResources, {.title = 1601, .text = 2103, .parameters = 1, .pay = recover}},
});
