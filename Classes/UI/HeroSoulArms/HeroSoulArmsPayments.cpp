// What the refinement of soul arms asks to be paid for; its page does it then.
#include "Classes/UI/Payment/PayType.h"

constexpr int Refining = 2;  // the privilege

static const PayTypes s_payments({
    {PayAlert_RefineLocked,
     {.message = SayOfOrder(117743, PriceInCredit), .tick = Tick_Shared, .tellsCaller = true, .showsCaller = true}},
    {PayAlert_Refine,
     {.message = SayOfOrder(117751, PriceInCredit),
      .tick = PayAlert_Refine,
      .privilege = Refining,
      .tellsCaller = true,
      .showsCaller = true}},
    {PayAlert_RefineAndLock,
     {.message = SayOfOrder(117752, 1, 2),
      .tick = Tick_Shared,
      .privilege = Refining,
      .tellsCaller = true,
      .showsCaller = true}},
    {PayAlert_RefineTop, {.tick = Tick_Shared, .privilege = Refining, .tellsCaller = true, .showsCaller = true}},
});
