// What is paid for when soul arms are refined. Each has a tick of its own for not being asked again.
#include "Classes/UI/HeroSoulArms/HeroSoulArmsRefineSubFrame.h"
#include "Classes/UI/Payment/PayType.h"

constexpr int Refining = 2;  // the privilege

static void refine(const T_PayOrder& order) { HeroSoulArmsRefineSubFrame::m_pThis->Refine(order[0]); }

static const PayTypes s_payments({
    {PayAlert_RefineLocked,
     {.message = SayOfOrder(117743, PriceInCredit), .group = PayAlert_RefineLocked, .pay = refine}},
    {PayAlert_Refine,
     {.message = SayOfOrder(117751, PriceInCredit), .group = PayAlert_Refine, .privilege = Refining, .pay = refine}},
    {PayAlert_RefineAndLock,
     {.message = SayOfOrder(117752, 1, 2), .group = PayAlert_RefineAndLock, .privilege = Refining, .pay = refine}},
    {PayAlert_RefineTop, {.group = PayAlert_RefineTop, .privilege = Refining, .pay = refine}},
});
