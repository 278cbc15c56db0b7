// What is paid for on the way to rewards.
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Payment/PayType.h"

static void buyWithDiamonds(const T_PayOrder& order) {
    if (GetMainPlayer()->GetDiamond() < order[0]) return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    RespCrystalDiamondBuy(E_CrystalDiamondType(order[1]), order[2], order[3]);
}

static const PayTypes s_payments({
    {PayAlert_RecoverResources,
     {.parameters = 1,
      .pay = [](auto& order) { GetMainPlayer()->RequestResRecoveryGet(1, order[0]); },
      .showsCaller = true}},
    {PayAlert_BuyWithDiamonds, {.parameters = 4, .pay = buyWithDiamonds}},
});
