// Shows in red what the player has too little of. The red is as bright as the label's own colour, so it can be read on
// the same ground.  ShowLacking(*this, "#BtnBuy.Label", price > held);
#pragma once
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_Paths.h"

engine::Color RedLike(engine::Color own);
void ShowLacking(D_Label& label, bool lacking);  // false: gives the label its own colour again
bool IsLacking(const D_Label& label);

inline void ShowLacking(D_Paths& screen, std::string_view path, bool lacking) {
    if (auto* label = screen.Get<D_Label>(path)) ShowLacking(*label, lacking);
}
