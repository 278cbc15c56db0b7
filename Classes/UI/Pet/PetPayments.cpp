// Purchases on the pets' screens.
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Pet/HeroPetTrainTalentSubFrame.h"
#include "Classes/UI/Pet/PetEggTrainFrame.h"

// Describes each kind of pet purchase to the payment code: what to ask, how many parameters the
// order carries and what to do on payment. The handlers mostly send a request to the server, built
// from the order's parameters.
constexpr int Question = 1601;

static void raise(T_PayOrder& order) {
    // Has to precede order[0] below, which needs at least one parameter.
    if (order.parameters.empty()) return order.Stay();
    RequestPetUpGrade(u16(order[0]), true, PetUp_Level);
    AudioManager::m_pThis->PlayEffect(159);
}

static void drawTalent(const T_PayOrder& order) {
    // until the server answers
    if (auto* page = HeroPetTrainTalentSubFrame::m_pThis.Shown()) page->DisableRefreshBtn();
    RequestPetUpGrade(u16(order[0]), false, PetUp_TalentDraw);
}

// Handlers read parameters by position, so an order for PayAlert_OpenPetEgg must hold slot, kind
// and way of opening, as PetHatcheryFrame::_openNow fills it.
static const PayTypes s_payments({
    {PayAlert_RaisePet, {.pay = raise, .showsCaller = true}},
    {PayAlert_OpenPetEgg,
     {.parameters = 3,
      .pay = [](auto& order) { Player_Pet::m_pThis->MyRequestPetOpenEgg(order[0], order[1], order[2]); }}},
    {PayAlert_RefinePet,
     {.tick = Tick_Shared, .privilege = Privilege_PetPrice, .tellsCaller = true, .showsCaller = true}},
    {PayAlert_DrawPetTalent,
     {.title = Question,
      .message = SayOfOrder(1674, PriceInCredit),
      .parameters = 1,
      .tick = Tick_Shared,
      .pay = drawTalent,
      .showsCaller = true}},
    {PayAlert_TrainPetEggs, {.pay = [](auto&) { PetEggTrainFrame::m_pThis->RequestEggUp(1); }}},
});
