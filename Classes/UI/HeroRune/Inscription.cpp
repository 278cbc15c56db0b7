/*
 * Places a hero's inscription among the levels of the static tables, lists what a level costs and
 * counts what the player holds of it. An Inscription is a snapshot, so a new one is needed once
 * the hero's level has changed.
 */
#include "Classes/UI/HeroRune/Inscription.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player_Res.h"

Inscription::Inscription(const Hero& hero)
    : now(StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel)),
      next(StaticDB::GetInscriptionLvlInfo(u8(hero.inscriptionLevel + 1))) {
    const int level = hero.inscriptionLevel, breach = StaticDB::GetInscriptionBreachLvl();
    // A missing next level decides first, so the last level is Highest whatever the breakthrough
    // level is.
    phase = !next ? Highest : level == breach ? Breach : level < breach ? First : Second;
}

int Inscription::Shown(int level) {
    const int breach = StaticDB::GetInscriptionBreachLvl();
    // With a breakthrough at 50, level 50 is shown as 50 and level 51 as 1.
    return level > breach ? level - breach : level;
}

std::vector<TypeResInfoBig> Inscription::CostsOf(const T_InscriptionLvlInfo& level) {
    std::vector<TypeResInfoBig> costs{{GoodsKind::Resource, ResourceType::Crystal, level.Crystal},
                                      {GoodsKind::Resource, ResourceType::RuneMoney, level.RunesCurrency},
                                      {GoodsKind::Resource, ResourceType::BlueEssence, level.Essence},
                                      level.Item};
    std::erase_if(costs, [](const TypeResInfoBig& cost) { return cost.amount <= 0; });
    return costs;
}

i64 Inscription::HeldOf(const TypeResInfoBig& cost) {
    return cost.kind ? CItemMgr::m_pThis->GetItemNumByID(cost.id) : GetResNumByResType(cost.id, false);
}
