/*
 * Finds a font that has a given character and sets it to a given size. All calls share one list of
 * opened fonts and of files still to try, best first. Another file is opened only when no open
 * font has the character, and it stays open from then on. Each face has one object for all its
 * users, so a request for another size also changes the font that an earlier caller still holds.
 */
#include "engine/OutlineFont.h"

#include <filesystem>

#include "engine/Files.h"
#include "engine/Log.h"

namespace fs = std::filesystem;

namespace engine {

void OutlineFont::setSize(float points) {
    if (std::exchange(size, points) == points) return;
    // FreeType counts in 64ths of a point: 12.5 points become 800. At 72 dots per inch a point is
    // one pixel.
    FT_Set_Char_Size(face, 0, std::lround(points * 64), 72, 72);
    // The shaper keeps measures taken from the face, so without this call it would go on using the
    // old size.
    hb_ft_font_changed(shaper);
}

// A family's other faces have no letters of their own.
static bool isPlain(const fs::path& file) {
    const std::string name = file.filename(), kind = file.extension();
    const auto isIn = [&](const char* face) { return name.find(face) != name.npos; };
    return (kind == ".ttf" || kind == ".ttc" || kind == ".otf") && !isIn("Bold") && !isIn("Italic") && !isIn("Oblique");
}

// The best for reading come first, then regular faces. Among others a short name tells of a plain face.
static auto rank(const fs::path& file) {
    static constexpr std::string_view Best[] = {"Roboto-Regular.", "DejaVuSans.", "NotoSans-Regular.", "-Regular."};
    const std::string name = file.filename();
    // Without a match this points past the last entry, so such files sort behind all matches.
    const auto* found = std::ranges::find_if(Best, [&](std::string_view part) { return name.find(part) != name.npos; });
    return std::tuple(found, name.size(), file);
}

static std::vector<fs::path> deviceFonts() {
    std::vector<fs::path> files;
    std::error_code ignored;
    for (const char* folder : {"/system/fonts", "/usr/share/fonts"})
        for (fs::recursive_directory_iterator file(folder, ignored), end; file != end; file.increment(ignored))
            if (isPlain(*file)) files.push_back(*file);
    std::ranges::sort(files, {}, rank);
    return files;
}

namespace {

// Fonts are opened when the ones before them lack a character.
class Fonts {
  public:
    Fonts() : m_files(deviceFonts()) {
        m_files.insert(m_files.begin(), Files::instance()->fullPath("font/outline.ttf"));
        if (FT_Init_FreeType(&m_library)) m_files.clear();
        if (!openNext()) log("no outline font found: texts stay empty");
    }

    OutlineFont* with(char32_t character) {
        // At the end of the open fonts, openNext adds one at index i, which is then asked in turn.
        for (size_t i = 0; i < m_open.size() || openNext(); ++i)
            if (m_open[i].has(character)) return &m_open[i];
        return m_open.empty() ? nullptr : &m_open.front();
    }

  private:
    bool openNext() {
        while (m_next < m_files.size()) {
            FT_Face face;
            // The index moves on even if opening fails, so no file is tried twice.
            if (FT_New_Face(m_library, m_files[m_next++].c_str(), 0, &face)) continue;
            if (!FT_IS_SCALABLE(face)) {  // pictures of one size, such as coloured emojis
                FT_Done_Face(face);
                continue;
            }
            hb_font_t* shaper = hb_ft_font_create_referenced(face);
            hb_ft_font_set_load_flags(shaper, FT_LOAD_TARGET_LIGHT);
            m_open.push_back({face, shaper});
            return true;
        }
        return false;
    }

    FT_Library m_library;
    std::vector<fs::path> m_files;
    size_t m_next = 0;
    // A deque that grows at its end leaves its elements in place, so the pointers handed out stay
    // valid.
    std::deque<OutlineFont> m_open;
};

}  // namespace

OutlineFont* OutlineFont::with(char32_t character, float size) {
    static auto* fonts = new Fonts;
    OutlineFont* font = fonts->with(character);
    if (font) font->setSize(size);
    return font;
}

}  // namespace engine
