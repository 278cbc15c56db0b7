// Shows in red what the player has too little of, or in another pair of colours:
//   ShowLacking(*this, "#BtnBuy.Label", price > held, {.enough = {245, 249, 255}});
#pragma once
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_Paths.h"

struct LackingColors {
    engine::Color lacking{255, 0, 0}, enough{255, 255, 255};
    engine::Color Of(bool isLacking) const { return isLacking ? lacking : enough; }
};

inline void ShowLacking(D_Label& label, bool lacking, const LackingColors& colors = {}) {
    label.SetColor(colors.Of(lacking));
}

inline void ShowLacking(D_Paths& screen, std::string_view path, bool lacking, const LackingColors& colors = {}) {
    if (auto* label = screen.Get<D_Label>(path)) ShowLacking(*label, lacking, colors);
}

// D_Paths::Price in other colours. Without them, the price keeps the layout's.
inline void ShowPrice(D_Paths& screen, std::string_view path, i64 price, i64 held, const LackingColors& colors) {
    screen.Price(path, price, held);
    ShowLacking(screen, path, held < price, colors);
}

inline void ShowPrice(D_Paths& screen, std::string_view path, i64 price) {
    const engine::Color own = screen.Get<D_Label>(path)->GetColor();
    ShowPrice(screen, path, price, price, {own, own});
}
