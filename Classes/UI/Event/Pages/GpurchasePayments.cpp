/*
 * Sends the order for a shared pack, provided the diamonds still suffice when payment is made.
 */
#include "Classes/Net/NetCenter/GpurchaseHandler.h"
#include "Classes/UI/Payment/PayType.h"

static void buyTogether(const T_PayOrder& order) {
    if (HasDiamonds(order[0])) RequestGpurchaseBuy(order[1], order[2]);
}

static const PayTypes s_payments({{PayAlert_BuyTogether, {.pay = buyTogether}}});
