/*
 * Draws text from fonts whose letters are parts of a picture: a font file is parsed once into
 * glyphs, kernings and a texture, which labels then share. The setters that change the text or its
 * layout end in updateLabel(). It places a sprite for each character that has a glyph, breaks the
 * text where those sprites pass the width, places them anew and then shifts the lines. The sprites
 * carry the result from step to step, so wrapping and aligning measure whatever show() has placed
 * last.
 */
#include "engine/Files.h"
#include "engine/Label.h"

namespace engine {

LineSettings& lineSettings() {
    static LineSettings settings;
    return settings;
}

struct BitmapLabel::Font {
    struct Glyph {
        Rect rect;
        Point offset;  // from the pen and the line's top to the picture's upper left corner
        float advance;
    };
    using Loaded = std::map<std::string, std::shared_ptr<const Font>>;
    static Loaded& loaded();
    static std::shared_ptr<const Font> load(const std::string& file);
    bool read(const std::string& file);
    float kerning(char16_t first, char16_t second) const {
        // The first character fills the upper 16 bits: A (65) and V (86) make the key 65 * 65536 +
        // 86 = 4259926. read() must build its keys the same way.
        const auto pair = kernings.find(first << 16 | second);
        return pair == kernings.end() ? 0 : pair->second;
    }

    float lineHeight = 0;
    std::unordered_map<char16_t, Glyph> glyphs;
    std::unordered_map<u32, float> kernings;  // by the pair of characters
    Ptr<Texture> texture;
};

// Never destroyed, since the fonts' textures must not outlive the surface.
BitmapLabel::Font::Loaded& BitmapLabel::Font::loaded() {
    static auto* fonts = new Loaded;
    return *fonts;
}

// A line of a font file: char id=65 x=1 y=2 ...
static float number(const std::string& line, const char* key) {
    // The keys begin with a space and end in "=", so " x=" isn't found inside " xoffset=". An
    // absent key counts as 0.
    const size_t place = line.find(key);
    return place == std::string::npos ? 0 : std::strtof(line.c_str() + place + std::strlen(key), nullptr);
}

bool BitmapLabel::Font::read(const std::string& file) {
    const auto text = Files::instance()->read(file);
    if (!text) return false;
    for (size_t begin = 0, end; begin < text->size(); begin = end + 1) {
        // A last line without a line break ends at the text's size, which also ends the loop.
        end = std::min(text->find('\n', begin), text->size());
        const std::string line = text->substr(begin, end - begin);
        const auto is = [&](const char* kind) { return line.starts_with(kind); };
        if (is("char ")) {
            glyphs[number(line, " id=")] = {
                {number(line, " x="), number(line, " y="), number(line, " width="), number(line, " height=")},
                {number(line, " xoffset="), number(line, " yoffset=")},
                number(line, " xadvance=")};
        } else if (is("kerning ")) {
            kernings[u32(number(line, " first=")) << 16 | u32(number(line, " second="))] = number(line, " amount=");
        } else if (is("common ")) {
            lineHeight = number(line, " lineHeight=");
        } else if (is("page ")) {
            const size_t name = line.find(" file=\"") + 7;
            const std::string folder = file.substr(0, file.rfind('/') + 1);
            texture = TextureCache::instance()->load(folder + line.substr(name, line.find('"', name) - name));
        }
    }
    return texture && lineHeight > 0;
}

std::shared_ptr<const BitmapLabel::Font> BitmapLabel::Font::load(const std::string& file) {
    // The entry stays null if reading fails, so the next call for this file tries again.
    auto& known = loaded()[file];
    if (known) return known;
    const auto font = std::make_shared<Font>();
    if (font->read(file)) known = font;
    return known;
}

BitmapLabel* BitmapLabel::create(const std::string& text, const std::string& fontFile, float width, Align align) {
    auto* label = autorelease(new BitmapLabel);
    return label->init(text, fontFile, width, align) ? label : nullptr;
}

bool BitmapLabel::init(const std::string& text, const std::string& fontFile, float width, Align align) {
    m_font = Font::load(fontFile);
    if (!m_font) return false;
    m_width = width;
    m_align = align;
    setTexture(m_font->texture);
    setAnchor({0.5f, 0.5f});
    setCascadeColor(true);
    setCascadeOpacity(true);
    setText(text);
    return true;
}

// Marks that only order or join letters need no picture.
static bool isSeen(char16_t c) {
    const bool isMark = (c >= 0x200b && c <= 0x200f) || (c >= 0x202a && c <= 0x202e) || (c >= 0x2060 && c <= 0x206f) ||
                        (c >= 0xfe00 && c <= 0xfe0f) || c == 0xfeff;
    return c > u' ' && !isSpace(c) && !isMark;
}

// Also false if the font can't be loaded. Unseen characters may lack a glyph.
bool BitmapLabel::canShow(const std::string& text, const std::string& fontFile) {
    const auto font = Font::load(fontFile);
    return font && std::ranges::all_of(utf16(text), [&](char16_t c) { return !isSeen(c) || font->glyphs.contains(c); });
}

void BitmapLabel::setText(const std::string& text) {
    m_text = text;
    // Kept without the inserted breaks, so that another width can wrap the text from the start.
    m_initial = utf16(text);
    updateLabel();
}

void BitmapLabel::setWidth(float width) {
    if (width == m_width) return;
    m_width = width;
    updateLabel();
}

void BitmapLabel::setAlign(Align align) {
    if (align == m_align) return;
    m_align = align;
    updateLabel();
}

void BitmapLabel::setBreakWithoutSpace(bool breaks) {
    if (breaks == m_breakWithoutSpace) return;
    m_breakWithoutSpace = breaks;
    updateLabel();
}

float BitmapLabel::getLineHeight() const {
    return m_font->lineHeight * lineSettings().spacing + lineSettings().addedHeight;
}

void BitmapLabel::updateLabel() {
    // This pass sets no breaks of its own; it gives wrapped() the positions to measure.
    show(m_initial);
    if (m_width > 0) show(wrapped());
    alignLines(m_align);
}

void BitmapLabel::show(const std::u16string& text) {
    m_shown = text;
    // Slot i belongs to character i of the shown text, so a line break leaves its slot empty or
    // hidden. Sprites are hidden rather than removed, and later texts use them again.
    if (m_characters.size() < text.size()) m_characters.resize(text.size());
    for (Sprite* sprite : m_characters)
        if (sprite) sprite->setVisible(false);

    const float lineHeight = getLineHeight();
    // With y upwards the first line begins at the full height: two lines of 20 have their tops at
    // 40 and 20, before the shift.
    const float height = lineHeight * (1 + std::count(text.begin(), text.end(), u'\n'));
    float x = 0, top = height + lineSettings().shift, width = 0;
    char16_t previous = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        const char16_t c = text[i];
        if (c == u'\n') {
            x = 0;
            top -= lineHeight;
            previous = 0;
            continue;
        }
        const auto found = m_font->glyphs.find(c);
        // Such a character takes no room and leaves `previous` alone, so its neighbours are kerned
        // as a pair.
        if (found == m_font->glyphs.end()) continue;
        const Font::Glyph& glyph = found->second;
        if (!m_characters[i]) addChild(m_characters[i] = Sprite::create(m_font->texture), 0, int(i));
        Sprite& sprite = *m_characters[i];
        sprite.setVisible(true);
        sprite.setTextureRect(glyph.rect);
        x += m_font->kerning(std::exchange(previous, c), c);
        const Size size = glyph.rect.size;
        // A sprite is placed by its middle: with x 10, offset 1 and width 8 that is 15. The
        // vertical offset counts downwards, hence the minus.
        sprite.setPosition(Point(x + glyph.offset.x + size.width / 2, top - glyph.offset.y - size.height / 2));
        x += glyph.advance;
        width = std::max(width, x);
    }
    setContentSize({width, height});
}

const Sprite* BitmapLabel::character(size_t index) const {
    const Sprite* sprite = m_characters[index];
    return sprite && sprite->isVisible() ? sprite : nullptr;
}

static float leftEdge(const Sprite& sprite) { return sprite.getPositionX() - sprite.getContentSize().width / 2; }
static float rightEdge(const Sprite& sprite) { return sprite.getPositionX() + sprite.getContentSize().width / 2; }

// Copies the shown text and puts breaks where a line would pass m_width. Take "aa bb" with each
// character 10 wide and a width of 45: the second b ends at 50, so the text is cut at the word's
// start, 3, the space before it goes, and "aa\nbb" results. The sprites keep their unwrapped
// places meanwhile, so lineLeft moves to 30, where the new line's first word begins.
std::u16string BitmapLabel::wrapped() const {
    std::u16string text;
    size_t line = 0, word = 0;  // where the present line and word begin
    float lineLeft = 0, wordLeft = 0;
    for (size_t i = 0; i < m_shown.size(); ++i) {
        const char16_t c = m_shown[i];
        if (c == u'\n') {
            text += c;
            line = word = text.size();
            continue;
        }
        const Sprite* sprite = character(i);
        if (!sprite || c == u'\r') continue;
        const float left = leftEdge(*sprite);
        if (text.size() == line) lineLeft = left;
        if (m_breakWithoutSpace && text.size() > line && !staysTogether(text.back(), c)) word = text.size();
        if (text.size() == word) wordLeft = left;

        // Such a line is cut just before the character that doesn't fit, but keeps at least one.
        // Without m_breakWithoutSpace a word wider than m_width sticks out.
        const bool isEndless = m_breakWithoutSpace && word == line;  // nothing but marks
        const size_t end = isEndless ? text.size() : word;
        if (!isSpace(c) && end > line && rightEdge(*sprite) - lineLeft > m_width) {
            const std::u16string rest = text.substr(end);
            text.resize(end);
            while (text.size() > line && isSpace(text.back())) text.pop_back();
            if (text.size() > line) text += u'\n';
            line = word = text.size();
            lineLeft = isEndless ? left : wordLeft;
            text += rest;
        }
        text += c;
        if (isSpace(c)) word = text.size();
    }
    return text;
}

// Adds to the present positions, so it may run only once after each show(), which starts the lines
// at the left again.
void BitmapLabel::alignLines(Align align) {
    if (align == Align::Left) return;
    for (size_t begin = 0, end; begin < m_shown.size(); begin = end + 1) {
        end = std::min(m_shown.find(u'\n', begin), m_shown.size());
        float right = 0;
        for (size_t i = begin; i < end; ++i)
            if (const Sprite* sprite = character(i)) right = rightEdge(*sprite);
        // In a label 100 wide, a line that ends at 60 moves by 40 to the right edge, or by 20 to
        // the middle.
        const float free = getContentSize().width - right, shift = align == Align::Right ? free : free / 2;
        for (size_t i = begin; i < end; ++i)
            if (m_characters[i]) m_characters[i]->setPositionX(m_characters[i]->getPositionX() + shift);
    }
}

}  // namespace engine
