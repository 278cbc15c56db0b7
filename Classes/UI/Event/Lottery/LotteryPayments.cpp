// The payments in games of chance.
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/Net/NetCenter/TreasureHandler.h"
#include "Classes/Net/NetCenter/WishTreeHandler.h"
#include "Classes/UI/Event/Lottery/TreasureFrame.h"
#include "Classes/UI/Payment/PayType.h"

static void dig(T_PayOrder& order) {
    RequestAcTreasureBegin(order[0], order[1]);
    // An order placed without a caller gets the treasure screen, because this payment is
    // registered with showsCaller.
    if (!order.caller) order.caller = TreasureFrame::m_pThis;
}

// The entries read their arguments by position from the order: BuyCoinsFrame passes its count, so
// for 20 coins order[0] is 20. The index must match what the ordering screen passes.
static const PayTypes s_payments({
    {PayAlert_BuySlotMachineCoins,
     {.message = SayOfOrder(121003, 0), .pay = [](auto& order) { RequestSlotMachineBuyCoins(order[0], true); }}},
    {PayAlert_DigTreasure, {.pay = dig, .showsCaller = true}},
    {PayAlert_RefreshWishTree,
     {.title = 1601, .text = 1972, .pay = [](auto& order) { RequestWishTreeRefresh(order[0]); }, .showsCaller = true}},
    {PayAlert_PickWishTree, {.pay = [](auto& order) { RequestWishTreeGet(order[0]); }, .showsCaller = true}},
});
