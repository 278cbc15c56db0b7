// Purchases in the barracks.
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Soldier/BarracksAllBuyAlertFrame.h"
#include "Classes/UI/Soldier/BarracksAllFrame.h"

// The number in parameters matches the values a caller passes, and pay reads them by position:
// training gets barracks, soldier and count in the order BarracksFrame builds them. Training also
// passes on whether credit was spent. The last two entries ignore their parameter and let the open
// screens send what they hold.
static const PayTypes s_payments({
    {PayAlert_TrainSoldier,
     {.parameters = 3,
      .pay = [](auto& order) { my<Player_Soldier>()->CreatSoldier(order[0], order[1], order[2], order.credit > 0); },
      .showsCaller = true}},
    {PayAlert_SpeedUpSoldier,
     {.parameters = 1, .tick = Tick_Shared, .pay = [](auto& order) { my<Player_Soldier>()->SpeedSoldier(order[0]); }}},
    {PayAlert_UpgradeSoldier,
     {.parameters = 1,
      .pay = [](auto& order) { my<Player_Soldier>()->UpgradeSoldier(order[0]); },
      .showsCaller = true}},
    {PayAlert_SpeedUpSoldierUpgrade,
     {.pay = [](auto&) { my<Player_Soldier>()->SpeedUpgradeSoldier(); }, .showsCaller = true}},
    {PayAlert_TrainLostSoldiers, {.parameters = 1, .pay = [](auto&) { BarracksAllFrame::m_pThis->SendPlan(true); }}},
    {PayAlert_FinishAllSoldiers,
     {.parameters = 1, .pay = [](auto&) { BarracksAllBuyAlertFrame::m_pThis->SendBarracks(); }}},
});
