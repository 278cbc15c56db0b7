/*
 * Puts text that is stored in reading order into drawing order, each line by itself. If IsArial()
 * holds, updateLabel sends the wrapped text through createLabelStr and swaps left and right
 * alignment; otherwise the base class does all the work.
 */
#include "uitoolkit/D_LabelBMFont.h"

#include "Classes/Logic/Tools/Tool_Edition.h"

using namespace engine;

D_LabelBMFont* D_LabelBMFont::create(const std::string& text, const std::string& fontFile, float width) {
    auto* label = autorelease(new D_LabelBMFont);
    return label->init(text, fontFile, width, Align::Left) ? label : nullptr;
}

void D_LabelBMFont::updateLabel() {
    if (!IsArial()) return BitmapLabel::updateLabel();
    show(initial());
    // Wrapping has to come before the reversal, or the end of the text would land on the first
    // line.
    show(createLabelStr(getWidth() > 0 ? wrapped() : initial()));
    const Align align = getAlign();
    alignLines(align == Align::Left ? Align::Right : align == Align::Right ? Align::Left : align);
}

static bool isArabic(char16_t c) { return c >= 0x0600 && c <= 0x076D; }

// Reverses a line for drawing. Numbers and foreign words in it keep their order.
static std::u16string visualLine(std::u16string_view line) {
    std::u16string visual, run;
    for (char16_t c : line) {
        if (isArabic(c) || c == ' ' || c == '(' || c == ')') {
            // The gathered run goes to the front before the character does. With A and B as Arabic
            // letters, "AB 12" grows from "A" to "BA" to " BA", and the return gives "12 BA".
            visual.insert(0, std::exchange(run, {}));
            visual.insert(0, 1, c == '(' ? ')' : c == ')' ? '(' : c);
        } else {
            run += c;
        }
    }
    return run + visual;
}

std::u16string D_LabelBMFont::createLabelStr(std::u16string_view text) {
    std::u16string visual;
    for (size_t end; (end = text.find('\n')) != text.npos; text.remove_prefix(end + 1))
        visual += visualLine(text.substr(0, end)) + u'\n';
    return visual + visualLine(text);
}
