// What is paid for in the infinity realm.
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "Classes/UI/Payment/PayType.h"

static void buyGoods(const T_PayOrder& order) {
    enum { Currency, Price, Operation, Goods };
    enum { Credit = 3, Diamonds = 27 };
    if (order[Currency] == Credit && !HasCredit(order[Price])) return;
    if (order[Currency] == Diamonds && !HasDiamonds(order[Price])) return;
    MSG_REQUEST_IR_OPERATE request{};
    request.operation = u8(order[Operation]);
    request.goods = u8(order[Goods]);
    RequestInfinityRealmOperate(request);
}

static const PayTypes s_payments({{PayAlert_BuyInRealm, {.pay = buyGoods}}});
