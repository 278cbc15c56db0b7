// What the refinement of soul arms asks to be paid for; its page does it then.
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

constexpr int Refining = 2;  // the privilege

// Only the locks cost credit; merit or, without it, reputation pays for the rest.
static std::string sayLocked(const T_PayOrder& order) {
    constexpr int ForMerit = 117743, ForReputation = 117797;
    const bool hasMerit = my<Player_Wealth>()->GetMeritWealth() >= StaticDB::GetSoulArmsRefineRules().FeatsRefresh;
    return SayOfOrder(hasMerit ? ForMerit : ForReputation, PriceInCredit)(order);
}

static const PayTypes s_payments({
    {PayAlert_RefineLocked, {.message = sayLocked, .tick = Tick_Shared, .tellsCaller = true, .showsCaller = true}},
    {PayAlert_Refine,
     {.message = SayOfOrder(117751, PriceInCredit),
      .tick = PayAlert_Refine,
      .privilege = Refining,
      .pay = [](auto&) { PayAlertFrame::m_pThis->FollowBox(PayAlert_Refine); },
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
