/*
 * Sends the request for a pass or gift if HasDiamonds accepts the price in order[0]; order[2] is
 * the gift.
 */
#include "Classes/Net/NetCenter/EvolutionHandler.h"
#include "Classes/UI/Payment/PayType.h"

static const PayTypes s_payments({
    {PayAlert_BuyDragonPass, {.pay = [](auto& order) { HasDiamonds(order[0]) ? RequestEvolutionBPBuyVip() : void(); }}},
    {PayAlert_BuyDragonGift,
     {.pay = [](auto& order) { HasDiamonds(order[0]) ? RequestEvolutionBuyGift(order[2]) : void(); }}},
});
