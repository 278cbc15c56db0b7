// Actions that need no more than their request: the screens that offer them come with their features.
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/Net/NetCenter/WishTreeHandler.h"
#include "Classes/UI/Payment/PayType.h"

// The object exists for its constructor, which enters the rows into the shared table during static
// initialisation. No row sets a minimum number of parameters, and order[0] reads as 0 if it is
// missing, so an empty order for PayAlert_AddCampBossEntries would send (0, 1). Some types share a
// request and differ only in its arguments: RequestRedChallengeRefresh() gets 1 to add and 0 to
// refresh, and RequestHeroChampionshipBuyNum() gets 0 for entries but order[0] for a revival, so a
// revival with 0 would send the same as buying entries. The gift's number is cut to 8 bits: 256
// would become 0.
static const PayTypes s_payments({
    {PayAlert_PresentCredit, {.pay = [](auto& order) { RequestConsortiaPresent(0, order[0]); }, .showsCaller = true}},
    {PayAlert_OtherRacers, {.pay = [](auto&) { RequestRacingInfo(1); }}},
    {PayAlert_DrawItem, {.pay = [](auto& order) { RequestItemLottery(order[0]); }}},
    {PayAlert_AddChampionshipEntries, {.pay = [](auto&) { RequestHeroChampionshipBuyNum(0); }, .showsCaller = true}},
    {PayAlert_ReviveChampion, {.pay = [](auto& order) { RequestHeroChampionshipBuyNum(order[0]); }}},
    {PayAlert_BuySlotMachineCoins, {.pay = [](auto& order) { RequestSlotMachineBuyCoins(order[0], true); }}},
    {PayAlert_BuyNobilityGift, {.pay = [](auto& order) { RequestBuyNobilityGift(u8(order[0])); }, .showsCaller = true}},
    {PayAlert_AddCampBossEntries,
     {.pay = [](auto& order) { RequestCampBossBuyInfo(order[0], 1); }, .showsCaller = true}},
    {PayAlert_RefreshCampBoss, {.pay = [](auto&) { RequestCampBossBuyInfo(0, 0); }, .showsCaller = true}},
    {PayAlert_RefreshWishTree, {.pay = [](auto& order) { RequestWishTreeRefresh(order[0]); }, .showsCaller = true}},
    {PayAlert_AddRedChallenge, {.pay = [](auto&) { RequestRedChallengeRefresh(1); }, .showsCaller = true}},
    {PayAlert_RefreshRedChallenge, {.pay = [](auto&) { RequestRedChallengeRefresh(0); }, .showsCaller = true}},
    {PayAlert_UpgradeTeamBuilding,
     {.pay = [](auto& order) { RequestTeamDefendBuildingLevelUp(order[0], 1); }, .showsCaller = true}},
    {PayAlert_BuyTowerStrength, {.pay = [](auto&) { RequestBuyStrength(0, 0); }, .showsCaller = true}},
});
