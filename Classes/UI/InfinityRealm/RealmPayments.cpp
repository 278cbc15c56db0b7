// Purchases in the infinity realm.
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "Classes/UI/Payment/PayType.h"

// Sends a purchase by the order's fields, which stand in the sequence of the first enum. Too
// little credit or too few diamonds stop it; other currencies pass unchecked.
static void buyGoods(const T_PayOrder& order) {
    enum { Currency, Price, Operation, Goods };
    enum { Credit = 3, Diamonds = 27 };
    if (order[Currency] == Credit && !HasCredit(order[Price])) return;
    if (order[Currency] == Diamonds && !HasDiamonds(order[Price])) return;
    RequestInfinityRealmOperate({.operation = E_RealmDeed(order[Operation]), .goods = u8(order[Goods])});
}

// Ties this kind of payment to buyGoods.
static const PayTypes s_payments({{PayAlert_BuyInRealm, {.pay = buyGoods}}});
