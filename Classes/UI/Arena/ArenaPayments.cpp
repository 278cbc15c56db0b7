// The payments in the arena and the other contests between players.
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/UI/Payment/PayType.h"

// The order's second number is the id of a text, which is looked up and set into the message. The
// first number is left for changeSession, so whoever makes the order has to keep both in this
// sequence.
static std::string leaveSession(const T_PayOrder& order) {
    constexpr int Leave = 174112;
    return FormatText(GetTextInfo(Leave), {GetTextInfo(order[1])});
}

// Only the low byte of the order's first number is sent, so a session has to stay within 0 to 255.
static void changeSession(const T_PayOrder& order) {
    MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP request{};
    request.operation = PvpApply_Change;
    request.session = u8(order[0]);
    RequestPvpApply(&request);
}

// Both championship payments use one request: 0 stands for more entries, so an order to revive
// needs another number to be told apart.
static const PayTypes s_payments({
    {PayAlert_OtherRacers, {.pay = [](auto&) { RequestRacingInfo(1); }}},
    {PayAlert_AddChampionshipEntries,
     {.message = SayOfOrder(117039, PriceInCredit),
      .pay = [](auto&) { RequestHeroChampionshipBuyNum(0); },
      .showsCaller = true}},
    {PayAlert_ReviveChampion, {.text = 117050, .pay = [](auto& order) { RequestHeroChampionshipBuyNum(order[0]); }}},
    {PayAlert_ApplyForPvp, {.message = leaveSession, .pay = changeSession, .showsCaller = true}},
});
