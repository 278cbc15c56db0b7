#pragma once
#include "xml/XmlRow.h"

// What a row of a table adds to heroes.
struct T_Passives {
    i32 PassiveHP = xml("PassiveHP");
    i32 PassiveAttack = xml("PassiveAttack");
    i32 PassiveTenacity = xml("PassiveTenacity");
    i32 PassiveHit_DMG = xml("PassiveHit_DMG");
    i32 PassiveDodge = xml("PassiveDodge");
    i32 PassiveRoquet = xml("PassiveRoquet");
    i32 PassiveCrit = xml("PassiveCrit");

    std::array<i32, 7> GetPassives() const {  // in the order of HeroBonus
        return {PassiveHP, PassiveAttack, PassiveTenacity, PassiveHit_DMG, PassiveDodge, PassiveRoquet, PassiveCrit};
    }
};
