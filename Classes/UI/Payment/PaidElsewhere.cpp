// Payments without an action here: the screen that asked carries it out, or nothing is left to do.
#include "Classes/UI/Payment/PayType.h"

static const PayTypes s_payments({
    {E_PayAlertType(63), {.text = 122002}},
    {PayAlert_RefreshTrial, {.message = SayOfOrder(1674, 2), .tellsCaller = true, .showsCaller = true}},
    {E_PayAlertType(85), {.showsCaller = true}},
    {PayAlert_FinishQuickly, {.title = 40062, .message = SayOfOrder(40063, 1, 2), .values = 3}},
    {E_PayAlertType(143), {.tellsCaller = true, .showsCaller = true}},
});
