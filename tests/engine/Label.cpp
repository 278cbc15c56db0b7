/*
 * Checks where BitmapLabel puts its characters, how it breaks and aligns lines, and how UTF-8
 * texts are counted and converted. The fixture writes a font with round measures, so that expected
 * positions can be worked out by hand. Sprites are looked up by tag, which is the character's
 * index in the text.
 */
#include "engine/Label.h"

#include "tests/support/Package.h"

using namespace engine;

namespace {

// A font whose letters and spaces are 10 wide, on lines 20 high.
struct BitmapLabelTest : testing::Test {
    BitmapLabelTest() {
        package.write("dots.png", Image{1, 1, {255, 255, 255, 255}});
        std::string font = "common lineHeight=20 base=16\npage id=0 file=\"dots.png\"\n";
        // The carriage return has a glyph too, so it would show up if a label failed to drop it.
        for (char c : std::string(" abcdefgh.\r"))
            font +=
                "char id=" + std::to_string(int(c)) + " x=0 y=0 width=10 height=10 xoffset=0 yoffset=5 xadvance=10\n";
        font += "kerning first=97 second=98 amount=-3\n";
        package.write("dots.fnt", font);
    }
    // The line settings are shared by all labels and would otherwise reach the next test.
    ~BitmapLabelTest() override { lineSettings() = {}; }
    Package package;
};

struct Lines : BitmapLabel {
    std::string text() const { return utf8(shown()); }
};

// Line breaks count as characters but have no sprite, so asking for one here would follow a null
// pointer.
float x(Node* label, int character) { return label->getChildByTag(character)->getPositionX(); }

}  // namespace

TEST_F(BitmapLabelTest, PlacesEachCharacterOnItsLine) {
    lineSettings() = {.spacing = 1.5f, .shift = 2, .addedHeight = 1};
    BitmapLabel* label = BitmapLabel::create("ab\nac", "dots.fnt");
    // A line is 20 * 1.5 + 1 = 31 high. The width comes from "ac", as kerning makes "ab" only 17
    // wide.
    EXPECT_EQ(label->getContentSize(), Size(20, 62));
    EXPECT_EQ(label->getChildByTag(0)->getPosition(), Point(5, 62 + 2 - 10));
    EXPECT_EQ(x(label, 1), 12);  // moved by kerning
    EXPECT_EQ(label->getChildByTag(2), nullptr);
    EXPECT_EQ(label->getChildByTag(3)->getPosition(), Point(5, 31 + 2 - 10));
    label->setText("c");
    EXPECT_EQ(label->getContentSize(), Size(10, 31));
    // The sprite of the longer text stays a child and is just hidden.
    EXPECT_FALSE(label->getChildByTag(1)->isVisible());
    EXPECT_EQ(BitmapLabel::create("a", "missing.fnt"), nullptr);
}

TEST_F(BitmapLabelTest, BreaksLinesAtTheWidth) {
    struct Case {
        const char* text;
        float width;
        bool anywhere;
        const char* lines;
    };
    // A width of 0 sets no limit. At 50 "cc dd" fits exactly, and the spaces at a break vanish. A
    // word that is too wide stays whole unless breaks are allowed anywhere.
    const Case cases[] = {
        {"cc dd ee", 0, false, "cc dd ee"},
        {"cc dd ee", 50, false, "cc dd\nee"},
        {"cc   dd", 45, false, "cc\ndd"},
        {"c cccccccc c", 50, false, "c\ncccccccc\nc"},
        {"cc\n\ndddddd\r\n", 50, false, "cc\n\ndddddd\n"},
        {"cccccccccc", 45, true, "cccc\ncccc\ncc"},
        {"ccc ccccc", 40, true, "ccc\ncccc\nc"},
        {"cccc.ccc", 40, true, "ccc\nc.cc\nc"},  // no line begins with a full stop
        {"..........", 45, true, "....\n....\n.."},
    };
    for (const Case& c : cases) {
        Ptr<Lines> label = Ptr<Lines>::take(new Lines);
        ASSERT_TRUE(label->init("", "dots.fnt", c.width, Align::Left));
        label->setBreakWithoutSpace(c.anywhere);
        label->setText(c.text);
        EXPECT_EQ(label->text(), c.lines) << c.text << " in " << c.width;
        EXPECT_EQ(label->getText(), c.text);
    }
}

TEST_F(BitmapLabelTest, AlignsLinesInsideTheWidest) {
    BitmapLabel* label = BitmapLabel::create("cccccc\nc\n\ncc", "dots.fnt", 0, Align::Center);
    // The widest line has 60, so the single c on the second line is centred at 25 + 5 = 30, and on
    // the right at 50 + 5 = 55.
    EXPECT_EQ(x(label, 0), 5);
    EXPECT_EQ(x(label, 7), 30);
    EXPECT_EQ(x(label, 10), 25);
    label->setAlign(Align::Right);
    EXPECT_EQ(x(label, 7), 55);
    label->setAlign(Align::Left);
    EXPECT_EQ(x(label, 7), 5);
}

TEST(Utf, CountsCharactersOfValidTextsOnly) {
    EXPECT_EQ(utf8Length("aé€😀"), 4);
    // One broken sequence makes the count 0 for the whole text, but a genuine U+FFFD, as in the
    // next check, counts as a character.
    EXPECT_EQ(utf8Length("a\xC3"), 0);
    EXPECT_EQ(utf8Length("\xEF\xBF\xBD"), 1);
    EXPECT_EQ(utf8(utf16("é€😀\xFF")), "é€😀\xEF\xBF\xBD");
}
