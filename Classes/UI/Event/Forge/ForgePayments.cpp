#include "Classes/DBC/Phrase.h"
#include "Classes/Net/NetCenter/ForgeEventHandler.h"
#include "Classes/UI/Payment/PayType.h"

// Shows the price of an event's weapon in items: a free turn, or how many the player has.
static void showWeaponPrice(const T_PayOrder& order, T_ShownPrice& price) {
    if (order.parameters.size() < 3) return;
    if (order[1] > 0)
        price = {GetTextInfo(Phrase::Free), ""};
    else
        price.text = FormatText("%d/%d", {order.amount, order[2]});
}

static const PayTypes s_payments({
    {PayAlert_BuyForgeBuilding,
     {.text = 2805,
      .paidWith = Pay_Resource,
      .alwaysAsks = true,
      .pay = [](auto& order) { RequestAcForgeBuilding(ForgeWork_FinishNow, order[1], 0); }}},
    {PayAlert_BuyForgeWeapon,
     {.text = 2816,
      .paidWith = Pay_Resource,
      .price = showWeaponPrice,
      .alwaysAsks = true,
      .pay = [](auto& order) { RequestAcForgeWeaponInfo(1, order[1] < 1); }}},
});
