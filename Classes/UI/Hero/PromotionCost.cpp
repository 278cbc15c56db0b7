/*
 * Gathers the three costs of a promotion and checks them against what the player owns. If
 * something is missing, it tries substitutes first, then a payment of money, and last a plain
 * message.
 */
#include "Classes/UI/Hero/PromotionCost.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

std::array<Player_Res::ResItem, 3> PromotionCosts(const T_HeroInfo& hero) {
    return {{{ResourceType::Money, hero.NeedGold},
             {ResourceType::Honour, hero.NeedHonor},
             {ResourceType::DungeonStars, hero.DungeonStar}}};
}

bool CanPay(const Player_Res::ResItem& cost) { return GetResNumByResType(u16(cost.type), false) >= cost.amount; }

bool CheckPromotionCosts(const Hero& hero, BaseFrame* caller) {
    constexpr int TooLittle = 31229;
    const auto costs = PromotionCosts(*hero.info);
    if (std::ranges::all_of(costs, CanPay)) return true;
    if (Player_Res::AlertSupplyWithItemToType({costs.begin(), costs.end()}, PayAlert_PromoteHero, {hero.id}))
        return false;
    // Something is known to be missing here, so if honour (1) and dungeon stars (2) suffice, it
    // must be money. The result stays false even after an offer, and the caller must not go on.
    if (CanPay(costs[1]) && CanPay(costs[2]))
        PayAlertFrame::m_pThis->DoPay(Pay_Money, hero.info->NeedGold, PayAlert_PromoteHero, {hero.id}, caller, true);
    else
        ShowMsg(TooLittle);
    return false;
}
