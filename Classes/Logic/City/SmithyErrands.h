// Whom the smithy's errands take, for the game and for its server.
#pragma once
#include "engine/Std.h"

enum E_SmithyCondition : u16 { SmithyCondition_Star = 1, SmithyCondition_Quality = 2, SmithyCondition_Camp = 3 };

struct SmithyHero {
    static constexpr size_t Needed = 3;  // heroes for each errand, who together meet its conditions
    int stars, quality, camp;
    bool isAtPeak;  // beyond all stars

    constexpr bool Meets(int condition, int value) const {
        switch (condition) {
            case SmithyCondition_Star:
                return stars >= value || isAtPeak;
            case SmithyCondition_Quality:
                return quality >= value;
            case SmithyCondition_Camp:
                return camp == value;
        }
        return false;
    }
};
