/*
 * Breaks text into lines of placed glyphs and draws them into an image. The constructor cuts the
 * text into paragraphs; each Paragraph gets its directions from FriBidi, splits into runs of one
 * direction and font, and is broken into lines that HarfBuzz shapes. The size is therefore known
 * before draw renders the glyphs with FreeType.
 */
#include "engine/TextLayout.h"

#include <fribidi.h>

#include <numeric>

#include "engine/OutlineFont.h"

namespace engine {

// True for characters that join or mark the character before them. They need no font of their own.
static bool isCombining(char32_t c) {
    // The shift matches 0xFE00 to 0xFE0F, the variation selectors.
    return (c >= 0x300 && c < 0x370) || (c >= 0x200B && c < 0x2010) || c >> 4 == 0xFE0;
}

// Chinese, Japanese and Korean texts may be broken anywhere.
static bool isIdeograph(char32_t c) {
    return (c >= 0x2E80 && c < 0xA000) || (c >= 0xAC00 && c < 0xD7B0) || (c >= 0xF900 && c < 0xFB00) ||
           (c >= 0xFF00 && c < 0xFFF0) || (c >= 0x20000 && c < 0x40000);
}

static bool isClockTime(const std::u32string& text, size_t from) {
    const size_t end = text.find_first_not_of(U"0123456789", from);
    // Needs at least one digit and then a colon: "12:30" passes, "12" doesn't.
    return end > from && end < text.size() && text[end] == U':';
}

// A number keeps its signs in their places in texts from right to left, too: "+5%", "3-2". So does a date its time.
static void joinNumbers(const std::u32string& text, std::vector<FriBidiCharType>& types) {
    const auto isNumber = [&](size_t i) { return i < text.size() && types[i] == FRIBIDI_TYPE_EN; };
    for (size_t i = 0; i < text.size(); ++i) {
        // A sign after a letter stays as it is, so "a-2" is no number but "3-2" is one.
        const bool isSign = text[i] == U'+' || text[i] == U'-', followsWord = i && FRIBIDI_IS_STRONG(types[i - 1]);
        if (isSign ? isNumber(i + 1) && !followsWord : text[i] == U'%' && i && isNumber(i - 1))
            types[i] = FRIBIDI_TYPE_EN;
        // Makes the space in "2024 12:30" part of the number, which keeps the time behind the
        // date.
        if (text[i] == U' ' && i && isNumber(i - 1) && isClockTime(text, i + 1)) types[i] = FRIBIDI_TYPE_EN;
    }
}

class TextLayout::Paragraph {
  public:
    Paragraph(std::u32string text, float fontSize) : m_text(std::move(text)) {
        // No runs are made, but breakInto still adds an empty line, so blank lines take up height.
        if (m_text.empty()) return;
        const int length = int(m_text.size());
        const auto* characters = reinterpret_cast<const FriBidiChar*>(m_text.data());
        std::vector<FriBidiCharType> types(length);
        std::vector<FriBidiBracketType> brackets(length);
        std::vector<FriBidiLevel> levels(length);
        FriBidiParType direction = FRIBIDI_PAR_ON;
        fribidi_get_bidi_types(characters, length, types.data());
        fribidi_get_bracket_types(characters, length, types.data(), brackets.data());
        // Must come before the levels are computed, since they follow from the changed types.
        joinNumbers(m_text, types);
        if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction, levels.data()))
            levels.assign(length, 0);

        for (size_t i = 0; i < m_text.size(); ++i) {
            // The first character never joins, as there is no run before it to take the font from.
            const bool joins = i && isCombining(m_text[i]);
            OutlineFont* font = joins ? m_runs.back().font : OutlineFont::with(m_text[i], fontSize);
            if (m_runs.empty() || m_runs.back().level != levels[i] || m_runs.back().font != font)
                m_runs.push_back({i, i, levels[i], font});
            m_runs.back().end = i + 1;
        }
    }

    void breakInto(std::vector<Line>& lines, float width) const {
        // Keeps the last spaces, since a caret may follow.
        if (width <= 0) return lines.push_back(line(0, m_text.size()));
        const std::vector<float> advances = measure();
        // The current line starts at begin; mayBreak is the position after the last character that
        // may end it, and counts only if it lies beyond begin.
        size_t begin = 0, mayBreak = 0;
        float reached = 0;
        for (size_t i = 0; i < m_text.size(); ++i) {
            // A long word that doesn't fit on the next line either is broken there.
            while (reached + advances[i] > width && i > begin && !isSpace(m_text[i])) {
                // With width 50 and 10 for each character, "aaa bbb" overflows at the second b:
                // the line ends after the space, at 4, and the first b moves on with reached = 10.
                // Without such a place the break comes right before i.
                const size_t end = mayBreak > begin ? mayBreak : i;
                lines.push_back(line(begin, endOfWords(begin, end)));
                reached = std::accumulate(&advances[end], &advances[i], 0.f);
                begin = end;
            }
            reached += advances[i];
            if (mayEnd(i)) mayBreak = i + 1;
        }
        lines.push_back(line(begin, endOfWords(begin, m_text.size())));
    }

  private:
    // Thai has no spaces between its words: translators mark their ends.
    bool mayEnd(size_t i) const {
        constexpr char32_t WordEnd = 0x200B;
        const char32_t c = m_text[i], next = i + 1 < m_text.size() ? m_text[i + 1] : 0;
        return isSpace(c) || c == WordEnd || (isIdeograph(c) && !staysTogether(c, next));
    }

    struct Run {  // characters of one direction and font
        size_t begin, end;
        FriBidiLevel level;
        OutlineFont* font;
    };

    // Calls each(glyph, position) from left to right.
    template <class F>
    void shape(const Run& run, F each) const {
        hb_buffer_t* buffer = hb_buffer_create();
        // HarfBuzz gets the whole text and the run's range, so letters at the edges can join their
        // neighbors, and clusters are indices into m_text.
        hb_buffer_add_utf32(buffer, reinterpret_cast<const u32*>(m_text.data()), int(m_text.size()),
                            unsigned(run.begin), int(run.end - run.begin));
        hb_buffer_guess_segment_properties(buffer);
        // Overrides the guessed direction: odd levels run from right to left.
        hb_buffer_set_direction(buffer, run.level & 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_shape(run.font->shaper, buffer, nullptr, 0);
        unsigned count;
        const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
        for (unsigned i = 0; i < count; ++i) each(glyphs[i], positions[i]);
        hb_buffer_destroy(buffer);
    }

    std::vector<float> measure() const {  // by character
        std::vector<float> advances(m_text.size());
        // A glyph made of several characters adds its advance to its cluster's character; the
        // others keep 0.
        for (const Run& run : m_runs)
            shape(run, [&](auto& glyph, auto& place) { advances[glyph.cluster] += place.x_advance / 64.f; });
        return advances;
    }

    size_t endOfWords(size_t begin, size_t end) const {
        while (end > begin && isSpace(m_text[end - 1])) --end;
        return end;
    }

    Line line(size_t begin, size_t end) const {
        std::vector<Run> runs;
        FriBidiLevel highest = 0;
        for (Run run : m_runs) {
            // Cuts the run to this line. Shaping happens anew for each line, since a break can
            // change how letters join.
            run.begin = std::max(run.begin, begin);
            run.end = std::min(run.end, end);
            if (run.begin >= run.end) continue;
            highest = std::max(highest, run.level);
            runs.push_back(run);
        }
        // Brings the characters from reading order into the order on the line: the most deeply embedded text is
        // reversed first.
        for (FriBidiLevel level = highest; level > 0; --level)
            for (auto first = runs.begin(); first != runs.end();) {
                // Runs A B C D with levels 0 1 2 1: level 2 reverses C alone, level 1 reverses B C
                // D, which gives A D C B.
                first = std::find_if(first, runs.end(), [&](const Run& run) { return run.level >= level; });
                const auto last = std::find_if(first, runs.end(), [&](const Run& run) { return run.level < level; });
                std::reverse(first, last);
                first = last;
            }
        Line line;
        for (const Run& run : runs)
            shape(run, [&](auto& glyph, auto& place) {
                // The offset moves this glyph only; the advance moves those after it.
                const float x = line.width + place.x_offset / 64.f;
                line.glyphs.push_back({run.font, glyph.codepoint, x, place.y_offset / 64.f});
                line.width += place.x_advance / 64.f;
            });
        return line;
    }

    std::u32string m_text;
    std::vector<Run> m_runs;
};

static constexpr float Margin = 1;  // on both sides, for letters that are wider than their space

TextLayout::TextLayout(const std::string& text, float fontSize, Size dimensions, Align horizontal, Align vertical)
    : m_size(dimensions), m_fontSize(fontSize), m_horizontal(horizontal), m_vertical(vertical) {
    const OutlineFont* main = fontSize > 0 ? OutlineFont::with(U' ', fontSize) : nullptr;
    // Without a font there are no lines, and the size stays as requested.
    if (!main) return;
    const FT_Size_Metrics& metrics = main->face->size->metrics;
    m_ascent = std::ceil(metrics.ascender / 64.f);
    // FreeType gives 1/64 pixels, with the descender negative: 1180 and -300 become 19 and 5, a
    // line height of 24.
    m_lineHeight = m_ascent + std::ceil(-metrics.descender / 64.f);

    std::u32string paragraph;
    const auto endParagraph = [&] {
        // A width of 0 becomes negative here, which breakInto takes as no limit.
        Paragraph(std::exchange(paragraph, {}), fontSize).breakInto(m_lines, dimensions.width - 2 * Margin);
    };
    for (char32_t c : utf32(text)) {
        if (c == U'\n')
            endParagraph();
        else if (c != U'\r')
            paragraph += c < U' ' ? U' ' : c;
    }
    // The last paragraph has no newline to end it. Empty text thus has one line.
    endParagraph();

    float width = 0;
    for (const Line& line : m_lines) width = std::max(width, line.width);
    if (m_size.width <= 0 && width > 0) m_size.width = std::ceil(width) + 2 * Margin;
    if (m_size.height <= 0) m_size.height = m_lines.size() * m_lineHeight;
}

Image TextLayout::draw() const {
    constexpr float Largest = 4096;  // a limit that every graphics chip allows
    // Half a line of spare rows above and below catches signs that reach out. A line height of 24
    // gives 12, so a text 100 high starts with 124 rows.
    const int room = int(std::ceil(m_lineHeight / 2)), highest = int(Largest) - 2 * room;
    Image image{int(std::min(m_size.width, Largest)), std::min(int(m_size.height), highest) + 2 * room, {}};
    if (image.width <= 0 || image.height <= 0) return {};
    image.pixels.resize(size_t(image.width) * image.height * 4);
    // The part of the free space that goes before the text: 0, 1 and 2 give none, half and all of
    // it.
    const auto share = [](Align align) { return int(align) / 2.f; };

    int overhang = 0;  // how far vowel signs reach out of their line
    // Height 100 with two lines of 24 leaves 52; half of it puts the first baseline at 12 + 26 +
    // 19 = 57.
    float baseline = float(room) + (m_size.height - m_lines.size() * m_lineHeight) * share(m_vertical) + m_ascent;
    for (const Line& line : m_lines) {
        const float left = Margin + (m_size.width - 2 * Margin - line.width) * share(m_horizontal);
        for (const Glyph& glyph : line.glyphs) {
            // A face has one current size, which a text of another size may have changed.
            glyph.font->setSize(m_fontSize);
            // The slot belongs to the face, and each load overwrites it.
            FT_GlyphSlot drawn = glyph.font->face->glyph;
            if (FT_Load_Glyph(glyph.font->face, glyph.index, FT_LOAD_RENDER | FT_LOAD_TARGET_LIGHT)) continue;
            if (drawn->bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) continue;
            const int x = int(std::lround(left + glyph.x)) + drawn->bitmap_left;
            const int y = int(std::lround(baseline - glyph.y)) - drawn->bitmap_top;
            const int top = int(std::lround(baseline - m_ascent)), bottom = top + int(m_lineHeight);
            // Takes the larger reach, above or below the line: a line top at 38 and a glyph top at
            // 35 give 3.
            overhang = std::max({overhang, top - y, y + int(drawn->bitmap.rows) - bottom});
            // Starts at -y if the glyph begins above the image, so no row outside is written.
            for (int row = std::max(0, -y); row < int(drawn->bitmap.rows) && y + row < image.height; ++row)
                for (int column = std::max(0, -x); column < int(drawn->bitmap.width) && x + column < image.width;
                     ++column) {
                    u8* pixel = &image.pixels[(size_t(y + row) * image.width + x + column) * 4];
                    // Rows are pitch bytes apart, which can be more than the width.
                    const u8 coverage = drawn->bitmap.buffer[row * drawn->bitmap.pitch + column];
                    std::fill_n(pixel, 3, 255);
                    // Glyphs may overlap, as a mark does its letter; the maximum keeps the empty
                    // parts of one from erasing the other. The pixels are white so that the
                    // sprite's tint colors them.
                    pixel[3] = std::max(pixel[3], coverage);
                }
        }
        baseline += m_lineHeight;
    }
    // Removes the same number of spare rows on both sides, which keeps the text centered for
    // TextLabel: room 12 and overhang 3 drop 9 each, so 124 rows become 106.
    const int surplus = room - std::min(overhang, room);
    const auto rows = ptrdiff_t(surplus) * image.width * 4;
    image.pixels.erase(image.pixels.end() - rows, image.pixels.end());
    image.pixels.erase(image.pixels.begin(), image.pixels.begin() + rows);
    image.height -= 2 * surplus;
    return image;
}

}  // namespace engine
