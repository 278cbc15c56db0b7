// The payments in the War of Alliances and the War of Nations.
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Net/NetCenter/PowerWarHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/TerritoryHandler.h"
#include "Classes/UI/Payment/PayType.h"

// Asks for the chosen side while enrolling lasts. In any other stage no request goes out and the
// order is told to stay, since the stage can change while the alert is open.
static void chooseSide(T_PayOrder& order) {
    const bool isOpen = Player_PowerWar::m_pThis->GetStage() == PowerWar_Enrolling;
    isOpen ? RequestPWApply(u8(order[0])) : order.Stay();
}

// Ties each alert to the request that its payment sends. The order's arguments keep the places the
// alert gave them, so order[0] means something different in each entry.
static const PayTypes s_payments({
    {PayAlert_BuyNobilityGift,
     {.text = 34989, .pay = [](auto& order) { RequestBuyNobilityGift(u8(order[0])); }, .showsCaller = true}},
    {PayAlert_BuyTerritoryRespawns,
     {.text = 219, .pay = [](auto& order) { RequestTerritoryBuyRespawn(order[0]); }, .showsCaller = true}},
    {PayAlert_RespawnTerritoryHero,
     {.text = 101041, .pay = [](auto& order) { RequestTerritoryRespawnHero(order[0], 1); }, .showsCaller = true}},
    {PayAlert_ApplyForPowerWar, {.title = 1601, .text = 192013, .pay = chooseSide, .showsCaller = true}},
});
