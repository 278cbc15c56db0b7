// What is paid for in the barracks.
#include "Classes/Logic/Player.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Soldier/BarracksAllFrame.h"

constexpr int Training = 11;  // the group of its tick

static const PayTypes s_payments({
    {PayAlert_TrainSoldier,
     {.parameters = 3,
      .pay = [](auto& order) { GetMainPlayer()->CreatSoldier(order[0], order[1], order[2], order.credit > 0); }}},
    {PayAlert_SpeedUpSoldier,
     {.parameters = 1, .group = Training, .pay = [](auto& order) { GetMainPlayer()->SpeedSoldier(order[0]); }}},
    {PayAlert_UpgradeSoldier,
     {.parameters = 1, .pay = [](auto& order) { GetMainPlayer()->UpgradeSoldier(order[0]); }}},
    {PayAlert_SpeedUpSoldierUpgrade, {.pay = [](auto&) { GetMainPlayer()->SpeedUpgradeSoldier(); }}},
    {PayAlert_TrainLostSoldiers, {.pay = [](auto&) { BarracksAllFrame::m_pThis->SendPlan(true); }}},
});
