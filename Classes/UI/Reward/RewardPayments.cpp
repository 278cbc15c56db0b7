// What is paid for on the way to rewards.
#include "Classes/Logic/Player.h"
#include "Classes/UI/Payment/PayType.h"

static const PayTypes s_payments({
    {PayAlert_RecoverResources,
     {.title = 1601,
      .text = 2103,
      .parameters = 1,
      .pay = [](auto& order) { GetMainPlayer()->RequestResRecoveryGet(1, order[0]); },
      .showsCaller = true}},
});
