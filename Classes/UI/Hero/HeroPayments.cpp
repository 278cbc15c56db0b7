// The payments on the heroes' pages.
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Hero/HeroNewPromotionSubFrame.h"
#include "Classes/UI/Hero/HeroPromotionFrame.h"
#include "Classes/UI/Payment/PayType.h"

// Two windows can be behind this payment. The promotion window, if it is shown, sends its request;
// otherwise the sub frame goes on with its own action.
static void promote(const T_PayOrder&) {
    if (HeroPromotionFrame* window = HeroPromotionFrame::m_pThis.Shown()) return window->Promote();
    HeroNewPromotionSubFrame::m_pThis->PlayUpdateAction();
}

// Each entry ties a kind of payment to what follows it; paying for places asks for one.
static const PayTypes s_payments({
    {PayAlert_PromoteHero, {.pay = promote, .showsCaller = true}},
    {PayAlert_AddHeroPlaces,
     {.title = 68, .text = 91001, .pay = [](auto&) { RequestAddHeroGrid(1); }, .showsCaller = true}},
});
