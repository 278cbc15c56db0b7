#include "uitoolkit/D_LabelBMFont.h"

#include "Classes/Logic/Tool_Edition.h"

using namespace engine;

D_LabelBMFont* D_LabelBMFont::create(const std::string& text, const std::string& fontFile, float width) {
    auto* label = autorelease(new D_LabelBMFont);
    return label->init(text, fontFile, width, Align::Left) ? label : nullptr;
}

void D_LabelBMFont::updateLabel() {
    show(initial());
    const std::u16string text = createLabelStr(getWidth() > 0 ? _wrap(initial()) : initial());
    if (text != shown()) show(text);
    _align();
}

// By their places in the shown text; line breaks have none.
std::vector<Node*> D_LabelBMFont::_glyphs() {
    std::vector<Node*> glyphs(shown().size());
    for (Node* glyph : getChildren())
        if (size_t(glyph->getTag()) < glyphs.size()) glyphs[glyph->getTag()] = glyph;
    return glyphs;
}

static float leftOf(const Node* glyph) { return glyph->getPositionX() - glyph->getContentSize().width / 2; }
static float rightOf(const Node* glyph) { return glyph->getPositionX() + glyph->getContentSize().width / 2; }

// A word that doesn't fit moves to the next line; one that is longer than a line stays whole.
std::u16string D_LabelBMFont::_wrap(const std::u16string& text) {
    const std::vector<Node*> glyphs = _glyphs();
    std::u16string lines, word;
    std::optional<float> wordStart, lineStart;
    for (size_t i = 0; i < text.size(); ++i) {
        const char16_t c = text[i];
        if (c == '\r') continue;
        if (isSpace(c)) {
            if (c == '\n') {
                trimEnd(word);
                lineStart.reset();
            }
            lines += word + c;
            word.clear();
            wordStart.reset();
            continue;
        }
        if (!glyphs[i]) continue;
        if (!wordStart) wordStart = leftOf(glyphs[i]);
        if (!lineStart) lineStart = wordStart;
        if (rightOf(glyphs[i]) - *lineStart > getWidth()) {
            if (isBreakingWithoutSpace()) {
                trimEnd(word);
                lines += word;
                word.clear();
                wordStart = leftOf(glyphs[i]);
            }
            trimEnd(lines);
            if (!lines.empty()) lines += '\n';
            lineStart = wordStart;
        }
        word += c;
    }
    return lines + word;
}

void D_LabelBMFont::_align() {
    Align align = getAlign();
    if (IsArial()) align = align == Align::Left ? Align::Right : align == Align::Right ? Align::Left : align;
    if (align == Align::Left) return;
    const std::vector<Node*> glyphs = _glyphs();
    const float part = align == Align::Center ? 0.5f : 1;
    for (size_t start = 0; start < glyphs.size();) {
        const size_t end = std::min(shown().find('\n', start), glyphs.size());
        const Node* last = end > start ? glyphs[end - 1] : nullptr;
        const float shift = last ? (getContentSize().width - rightOf(last)) * part : 0;
        for (size_t i = start; i < end; ++i)
            if (glyphs[i]) glyphs[i]->setPositionX(glyphs[i]->getPositionX() + shift);
        start = end + 1;
    }
}

static bool isArabic(char16_t c) { return c >= 0x0600 && c <= 0x076D; }

// The line runs from right to left, but numbers and foreign words in it keep their order.
static std::u16string visualLine(std::u16string_view line) {
    std::u16string visual, run;
    for (char16_t c : line) {
        if (isArabic(c) || c == ' ' || c == '(' || c == ')') {
            visual.insert(0, std::exchange(run, {}));
            visual.insert(0, 1, c == '(' ? ')' : c == ')' ? '(' : c);
        } else {
            run += c;
        }
    }
    return run + visual;
}

std::u16string D_LabelBMFont::createLabelStr(const std::u16string& text) {
    if (!IsArial()) return text;
    std::u16string visual;
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find('\n', start), text.size());
        visual += visualLine(std::u16string_view(text).substr(start, end - start));
        if (end < text.size()) visual += '\n';
        start = end + 1;
    }
    return visual;
}
