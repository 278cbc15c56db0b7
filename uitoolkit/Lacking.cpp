#include "uitoolkit/Lacking.h"

#include "uitoolkit/ColorLike.h"

using engine::Color;

Color ColorLike(Color own, Color light, Color dark) {
    const bool isLight = 3 * own.r + 6 * own.g + own.b > 1600;
    return isLight ? light : dark;
}

void ColorIfPlain(D_Label& label, Color color) {
    constexpr Color White{255, 255, 255};
    if (label.GetColor() == White && label.GetTTFColor() == White) label.SetColor(color);
}

Color RedLike(Color own) { return ColorLike(own, {255, 150, 130}, {200, 60, 40}); }

// A label has a colour for the bitmap font and one for the outline font. Only the colour that shows is changed.
void ShowLacking(D_Label& label, bool lacking) {
    const bool isBitmap = label.IsBmpFont();
    const Color own = isBitmap ? label.GetTTFColor() : label.GetColor(), shown = lacking ? RedLike(own) : own;
    label.SetColor(isBitmap ? shown : own);
    label.SetTTFColor(isBitmap ? own : shown);
}

bool IsLacking(const D_Label& label) { return label.GetColor() != label.GetTTFColor(); }
