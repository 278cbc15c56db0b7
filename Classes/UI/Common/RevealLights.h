// Lights that tell how good a hidden hero or prize is, before it appears in its place.
#pragma once
#include "engine/Std.h"

class D_Control;

struct RevealLight {
    u16 lantern;
    int height;  // of the lantern above the middle of the place
    u16 flash;
};
inline constexpr RevealLight RevealLights[] = {
    {664, 5, 673}, {663, 5, 672}, {665, 30, 674}, {662, 55, 671}};  // by quality

// Plays an effect above the middle of a control that may still be hidden. Returns the effect's handle.
int PlayInPlaceOf(const D_Control& place, u16 effect, float height);
