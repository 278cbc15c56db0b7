#pragma once
#include "uitoolkit/D_Paths.h"

// What a lottery offers under its first or second button, "#OneCanvas" and "#TenCanvas". Their prices stand in
// "#CostCanvas".
struct DrawOffer {
    int text;
    std::string icon{};       // the layout's if empty
    i64 price = 0, held = 0;  // price 0: it costs nothing
    bool standsOut = false;
};
void ShowDrawOffer(D_Paths& screen, int place, const DrawOffer& offer);
