// The payments in the Red Challenge.
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/UI/Payment/PayType.h"

// Both send the same request and differ in its argument: 1 for PayAlert_AddRedChallenge, 0 for
// PayAlert_RefreshRedChallenge.
static const PayTypes s_payments({
    {PayAlert_AddRedChallenge, {.pay = [](auto&) { RequestRedChallengeRefresh(1); }, .showsCaller = true}},
    {PayAlert_RefreshRedChallenge,
     {.text = 140008, .pay = [](auto&) { RequestRedChallengeRefresh(0); }, .showsCaller = true}},
});
