/*
 * Pays for event goods by passing the order's first two values to RequestOpTagGemBuy.
 */
#include "Classes/Net/NetCenter/OpTagHandler.h"
#include "Classes/UI/Payment/PayType.h"

static const PayTypes s_payments({
    {PayAlert_BuyEventGoods, {.pay = [](auto& order) { RequestOpTagGemBuy(order[0], order[1]); }, .showsCaller = true}},
});
