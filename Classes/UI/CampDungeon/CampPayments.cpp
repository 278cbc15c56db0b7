// The payments for the fight against the camps' boss.
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/UI/Payment/PayType.h"

static const PayTypes s_payments({
    {PayAlert_AddCampBossEntries,
     {.pay = [](auto& order) { RequestCampBossBuyInfo(order[0], Trade_BuyBuff); }, .showsCaller = true}},
    {PayAlert_RefreshCampBoss, {.pay = [](auto&) { RequestCampBossBuyInfo(0, Trade_Challenge); }, .showsCaller = true}},
});
