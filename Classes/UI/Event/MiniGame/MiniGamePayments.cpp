// The payments in mini-games.
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Payment/PayType.h"

// The fields of the order are read by position. For currencies 3 and 4, a failed check of the
// balance ends the purchase before anything is requested.
static void buyGift(const T_PayOrder& order) {
    enum { Price, Activity, Gift, Currency };
    enum { Credit = 3, Diamonds = 4 };
    if (order[Currency] == Credit && !HasCredit(order[Price])) return;
    if (order[Currency] == Diamonds && !HasDiamonds(order[Price])) return;
    RequestMiniGameCommonGiftBuy(order[Activity], u8(order[Gift]));
}

// An order for a pass has its price at 0 and the activity at 1.
static const PayTypes s_payments({
    {PayAlert_BuyInDiceStore, {.callsBack = true}},
    {PayAlert_BuyMiniGamePass,
     {.pay = [](auto& order) { HasDiamonds(order[0]) ? RequestMiniGameCommonBPVipBuy(order[1]) : void(); }}},
    {PayAlert_BuyMiniGameGift, {.pay = buyGift}},
});
