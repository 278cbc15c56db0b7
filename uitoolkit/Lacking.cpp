#include "uitoolkit/Lacking.h"

using engine::Color;

Color RedLike(Color own) {
    const bool isLight = 3 * own.r + 6 * own.g + own.b > 1600;
    return isLight ? Color(255, 150, 130) : Color(200, 60, 40);
}

// A label has a colour for the bitmap font and one for the outline font. Only the colour that shows is changed.
void ShowLacking(D_Label& label, bool lacking) {
    const bool isBitmap = label.IsBmpFont();
    const Color own = isBitmap ? label.GetTTFColor() : label.GetColor(), shown = lacking ? RedLike(own) : own;
    label.SetColor(isBitmap ? shown : own);
    label.SetTTFColor(isBitmap ? own : shown);
}

bool IsLacking(const D_Label& label) { return label.GetColor() != label.GetTTFColor(); }
