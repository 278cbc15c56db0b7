// Purchases on the Sand Table.
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/SandTable/ST_BossFrame.h"
#include "Classes/UI/SandTable/ST_EventShopFrame.h"
#include "Classes/UI/SandTable/ST_StreasureChestFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleReportFrame.h"

// The report goes away without waiting for the answer. It keeps its result, so ShowAgain can bring
// it back if the server refuses.
static void snatch(const T_PayOrder&) {
    RequestSandTableBattleSnatch();
    FrameManager::m_pThis->PopFrame(SandTableMonsterBattleReportFrame::m_pThis, false, true);
}

// Ties the pay alerts to what runs once the player has paid. The lambdas look up their frame or
// player only when they are called, so building this static table doesn't need those objects yet.
// Energy can be confirmed only if order[1] is at least 1. The chest and the shop get order[0]
// passed on to their own BuyItem.
static const PayTypes s_payments({
    {PayAlert_SnatchOnSandTable, {.text = 34319, .pay = snatch}},
    {PayAlert_AddSandTableEnergy,
     {.message = SayOfOrder(34339, PriceInCredit, 0, 1),
      .price = [](auto& order, auto& price) { price.canConfirm = order[1] >= 1; },
      .video = 10,
      .videosLeft = [] { return my<Player_Ads>()->GetAdsNum(Ads_Energy); },
      .pay = [](auto&) { RequestAddSpNum(); }}},
    {PayAlert_OpenSandTableChest,
     {.pay = [](auto& order) { ST_StreasureChestFrame::m_pThis->BuyItem(order[0]); }, .showsCaller = true}},
    {PayAlert_BuyOnSandTable,
     {.pay = [](auto& order) { ST_EventShopFrame::m_pThis->BuyItem(order[0]); }, .showsCaller = true}},
    {PayAlert_AttackSandTableBoss, {.text = 34425, .pay = [](auto&) { ST_BossFrame::m_pThis->AttackBossByPay(); }}},
    {PayAlert_RaiseSandTableLevel, {.pay = [](auto&) { RequestSandTableLvlQuickUp(); }}},
});
