// The bonuses that The long journey gives in its duels, as its screens show them: cells "A_1", "A_2" ... with an icon
// and a value.
#pragma once
#include <span>

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "uitoolkit/D_Paths.h"

struct BonusLook {
    u16 attribute;  // number of the attribute in messages
    bool isPercentage;
    Hero_Attr icon;
    std::string Write(int value) const { return std::to_string(value) + (isPercentage ? "%" : ""); }
};

// Bonuses for all heroes, in the order of the places that give them; then for the heroes whom the event lends.
inline constexpr BonusLook BoardBonuses[] = {{8, true, Attr_Attack},
                                             {13, true, Attr_HP},
                                             {24, false, Attr_HitDamage},
                                             {20, false, Attr_Accuracy},
                                             {22, false, Attr_Critical}};
inline constexpr BonusLook HeroBonuses[] = {
    {8, true, Attr_Attack}, {13, true, Attr_HP}, {95, false, Hero_Attr(73)}, {98, false, Hero_Attr(74)}};

using BonusValues = std::map<u16, int>;  // by attribute
void BindBonuses(D_Paths& cells, std::span<const BonusLook> looks, int first = 1);
void ShowBonuses(D_Paths& cells, std::span<const BonusLook> looks, const BonusValues& values, int first = 1);
void AddBonuses(BonusValues& values, RecordList<MonopolyBonus> more);
