/*
 * Lays out short texts at size 20 and compares sizes, line counts and drawn pixels, then drives
 * text fields through their static input functions. Most layout checks need no stored pictures:
 * they draw the same line in two ways, one leaving the work to the layout and one spelling out the
 * result, and expect equal pixels. The text field test depends on which field was attached last,
 * since input goes to that one.
 */
#include "engine/TextLayout.h"

#include <filesystem>

#include "tests/support/Package.h"

using namespace engine;

namespace {

TextLayout layOut(const std::string& text, Size dimensions = {}, Align horizontal = Align::Left,
                  Align vertical = Align::Top) {
    return TextLayout(text, 20, dimensions, horizontal, vertical);
}

// The box around what is drawn, from the picture's upper left corner.
Rect inked(const Image& image) {
    // The edges start inside out, so the first pixel with any alpha sets all four. A picture
    // without ink would yield a negative size.
    int left = image.width, top = image.height, right = 0, bottom = 0;
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x)
            if (image.pixels[(size_t(y) * image.width + x) * 4 + 3]) {
                // Right and bottom lie one past the pixel: a single dot at x = 4 gives left 4,
                // right 5 and width 1.
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
    return Rect(left, top, right - left, bottom - top);
}

}  // namespace

TEST(TextLabel, FitsWrapsAndCounts) {
    const Size one = layOut("one").getSize();
    EXPECT_EQ(layOut("one\ntwo").getSize().height, 2 * one.height);
    // One and a half words of room hold one word but not two, so three words take three lines.
    EXPECT_EQ(layOut("one one one", {one.width * 1.5f, 0}).lineCount(), 3u);
    EXPECT_EQ(layOut("oneoneone", {one.width, 0}).lineCount(), 3u) << "a word without end is broken, too";
    // The three wide letters need more room than "i mm" has, so the lines are "i", "mm" and "m".
    EXPECT_EQ(layOut("i mmm", {layOut("i mm").getSize().width, 0}).lineCount(), 3u) << "on the second line as well";
    EXPECT_EQ(layOut("one one", {one.width, 200}).getSize(), Size(one.width, 200));
    // An empty text keeps the height of a line, so that boxes don't collapse, but without width
    // there is nothing to draw.
    EXPECT_EQ(layOut("").getSize(), Size(0, one.height));
    EXPECT_EQ(layOut("").draw().pixels.size(), 0u);
}

TEST(TextLabel, LinesEndWhereReadersExpectIt) {
    // The width of room sets where text must wrap, and lines has the same break made by hand. A
    // full stop or closing bracket may not begin a line and an opening bracket may not end one, so
    // a neighbour moves along.
    const struct {
        const char *text, *room, *lines;
    } cases[] = {
        {"金币金币。金", "金币金币", "金币金\n币。金"},
        {"金币金（币）", "金币金（", "金币金\n（币）"},
        {"one\u200Btwo", "onetw", "one\u200B\ntwo"},  // a word's end in Thai
    };
    for (const auto& [text, room, lines] : cases) {
        const Size size(layOut(room).getSize().width, 0);
        EXPECT_EQ(layOut(text, size).draw().pixels, layOut(lines, size).draw().pixels) << text;
    }
}

TEST(TextLabel, AlignsInItsBox) {
    const Size box(200, 100);
    const Rect upperLeft = inked(layOut("xx", box).draw());
    const Rect middle = inked(layOut("xx", box, Align::Center, Align::Center).draw());
    const Rect lowerRight = inked(layOut("xx", box, Align::Right, Align::Bottom).draw());
    EXPECT_LT(upperLeft.maxX(), 40);
    EXPECT_NEAR(middle.midX(), 100, 1);
    EXPECT_GT(lowerRight.minX(), 160);
    EXPECT_NEAR(middle.minY() - upperLeft.minY(), lowerRight.minY() - middle.minY(), 1);
}

TEST(TextLabel, TheContentsFontComesFirstAndTheDevicesHelpItOut) {
    const Package package;
    package.write("font/outline.ttf", "");
    // The empty file written before holds the place in the package, so the copy has to overwrite
    // it or it would throw.
    std::filesystem::copy_file("/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf",
                               package.path() + "font/outline.ttf", std::filesystem::copy_options::overwrite_existing);
    // Equal widths for narrow and wide letters prove that the package's monospaced font is in use.
    EXPECT_EQ(layOut("iii").getSize(), layOut("mmm").getSize());
    EXPECT_NE(layOut("א").draw().pixels, layOut("ב").draw().pixels) << "letters that this font lacks";
}

TEST(TextLabel, RightToLeftTextsComeInTheOrderOfTheLine) {
    const char* reading = "אב 12 (גד)";
    const char* drawn = "\u202D(דג) 12 בא\u202C";  // the same line, forced to run from left to right
    EXPECT_EQ(layOut(reading).draw().pixels, layOut(drawn).draw().pixels);
    // The zero width non-joiners keep the letters in their separate, wider forms.
    const float joined = layOut("سلام").getSize().width, apart = layOut("س\u200Cل\u200Cا\u200Cم").getSize().width;
    EXPECT_LT(joined, apart) << "Arabic letters join";
}

TEST(TextLabel, VowelSignsBelowTheLastLineAreWhole) {
    const char* word = "\u062C\u0627\u0631\u064D";
    // The added line break leaves room below the word. If the sign under its last letter were cut
    // off without it, the two boxes would differ in height.
    EXPECT_EQ(inked(layOut(word).draw()).size, inked(layOut(word + std::string("\n")).draw()).size);
}

TEST(TextLabel, NumbersKeepTheirSignsFromRightToLeft) {
    const std::string word = "سلام ", mark = "\u200E";  // the mark forces what follows to run from left to right
    for (const char* number : {"+5%", "3-2", "2027/1/30 23:21"})
        EXPECT_EQ(layOut(word + number).draw().pixels, layOut(word + mark + number).draw().pixels) << number;
}

TEST(TextField, DelegatesMayDoTheWorkThemselves) {
    struct Own : TextFieldDelegate {
        bool onTextFieldInsertText(TextField*, const char* text, int length) override {
            told += "+" + std::string(text, length);
            return doesIt;
        }
        // The length counts bytes, not characters: deleting the euro sign reports 3.
        bool onTextFieldDeleteBackward(TextField*, const char*, int length) override {
            told += "-" + std::to_string(length);
            return doesIt;
        }
        std::string told;
        bool doesIt = false;
    } own;
    Ptr<TextField> field = Ptr<TextField>::take(new TextField), other = Ptr<TextField>::take(new TextField);
    other->attachWithIME();
    TextField::insertText("x");
    field->setDelegate(&own);
    field->attachWithIME();
    TextField::insertText("a€");
    TextField::deleteBackward();
    // From here the delegate claims the work, so the field still holds "a" after "b" was offered
    // and a deletion was announced.
    own.doesIt = true;
    TextField::insertText("b");
    TextField::deleteBackward();
    EXPECT_EQ(own.told, "+a€-3+b-1");
    EXPECT_EQ(field->getText(), "a");
    EXPECT_EQ(other->getText(), "x");
    field->setText("€");
    field->setSecure(true);
    // The secure text shows one dot per byte, three for the euro sign, while getInput still
    // returns what was typed.
    EXPECT_EQ(field->getText(), "•••");
    EXPECT_EQ(field->getInput(), "€");
    // The field is released while it has the focus, which must not leave a dangling pointer
    // behind.
    field = nullptr;
    EXPECT_EQ(TextField::focused(), nullptr);
}
