#pragma once
#include <hb-ft.h>

#include "engine/Std.h"

namespace engine {

struct OutlineFont {
    FT_Face face;
    hb_font_t* shaper;
    float size = 0;

    void setSize(float points);
    bool has(char32_t character) const { return FT_Get_Char_Index(face, character); }

    // The first font that has the character, in this size: the content's own, then what the device has. If none has it,
    // the first of all; null if there is no font.
    static OutlineFont* with(char32_t character, float size);
};

}  // namespace engine
