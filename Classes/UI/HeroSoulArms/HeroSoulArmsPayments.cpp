// The payments for refining soul arms. HeroSoulArmsRefineSubFrame carries out the paid action.
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

// Only the locks cost starlight. The rest is paid with merit or, if the player has too little, with reputation.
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
      .privilege = Privilege_RefiningPrice,
      .pay = [](auto&) { PayAlertFrame::m_pThis->FollowBox(PayAlert_Refine); },
      .tellsCaller = true,
      .showsCaller = true}},
    {PayAlert_RefineAndLock,
     {.message = SayOfOrder(117752, 1, 2),
      .tick = Tick_Shared,
      .privilege = Privilege_RefiningPrice,
      .tellsCaller = true,
      .showsCaller = true}},
    {PayAlert_RefineTop,
     {.tick = Tick_Shared, .privilege = Privilege_RefiningPrice, .tellsCaller = true, .showsCaller = true}},
});
