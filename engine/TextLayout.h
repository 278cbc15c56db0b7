#pragma once
#include "engine/Label.h"

namespace engine {

struct OutlineFont;

// A text in the outline font: shaped and ordered for every script, broken into lines, and drawn into a picture.
class TextLayout {
  public:
    // dimensions: 0 fits the text; a width with height 0 wraps.
    TextLayout(const std::string& text, float fontSize, Size dimensions, Align horizontal, Align vertical);
    Size getSize() const { return m_size; }
    size_t lineCount() const { return m_lines.size(); }
    // White letters, their coverage as alpha. The picture is higher than the size if signs reach out of their lines, by
    // as much above as below.
    Image draw() const;

  private:
    struct Glyph {
        OutlineFont* font;
        u32 index;
        float x, y;  // from the beginning of the line, y up
    };
    struct Line {
        std::vector<Glyph> glyphs;
        float width = 0;
    };
    class Paragraph;

    std::vector<Line> m_lines;
    Size m_size;
    float m_fontSize, m_lineHeight = 0, m_ascent = 0;
    Align m_horizontal, m_vertical;
};

}  // namespace engine
