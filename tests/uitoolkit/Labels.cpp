#include "Classes/Logic/Game/Configuration.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_LabelBMFont.h"
#include "uitoolkit/KqScrollLabel.h"

using namespace engine;

namespace {

struct LabelTest : testing::Test {
    // The font has to be in the package before a layout names it.
    LabelTest() { ui.writeFont("dots.fnt"); }
    D_Label& label(const std::string& attributes) {
        ui.show(R"(<Label Name="L" W="100" H="60" BmpFont="dots.fnt" )" + attributes + "/>");
        return ui.get<D_Label>("L");
    }
    Ui ui;
};

}  // namespace

// In the box of 100, 20 letters are 200 wide and shrink by half to 100 x 15. "1234567 90123" is
// 130 wide and breaks at its blank into lines of 70 and 50; with WidthLimit it stays in one line
// and shrinks to 100 / 130 of 30, about 23. At size 15 letters are 5 wide, so 16 of them fit into
// one line of 80. At size 60 they are 20 wide, and two lines make 120, more than the box's 60:
// here the height doesn't shrink the text.
TEST_F(LabelTest, TextsShrinkOrBreakToFitTheirBox) {
    struct {
        const char* attributes;
        Size size;
    } const cases[] = {
        {R"(FSize="30" Text="12345")", {50, 30}},
        {R"(FSize="30" Text="12345678901234567890")", {100, 15}},
        {R"(FSize="30" Text="1234567 90123")", {70, 60}},
        {R"(FSize="30" Text="1234567 90123" WidthLimit="1")", {100, 23}},
        {R"(FSize="30" Text="1234567 90123 56" Multline="1")", {80, 60}},
        {R"(FSize="15" Text="1234567 90123 56" Multline="1")", {80, 15}},
        {R"(FSize="60" Text="12345 7890" Multline="1")", {100, 120}},
    };
    for (const auto& [attributes, size] : cases) {
        const Size shown = label(attributes).getFontContentSize();
        EXPECT_NEAR(shown.width, size.width, 2) << attributes;
        EXPECT_NEAR(shown.height, size.height, 1) << attributes;
    }
}

TEST_F(LabelTest, ALimitAlsoHoldsForTheTextThatIsThere) {
    D_Label& text = label(R"(FSize="30" Text="1234567 90123")");
    // The text has already broken into two lines, so the setter has to lay it out again.
    text.SetWidthLimit(true);
    EXPECT_LT(text.getFontContentSize().height, 30) << "one line";
}

TEST_F(LabelTest, ATextAfterOneThatHadToShrinkHasItsFullSize) {
    D_Label& text = label(R"(FSize="30" Text="12" WidthLimit="1")");
    // No such file is written, so the label falls back to the outline font, where the shrinking
    // must not stick either.
    text.SetBmpFont("none.fnt");
    const float height = text.getFontContentSize().height;
    text.SetText("12345678901234567890123456789");
    EXPECT_LT(text.getFontContentSize().height, height);
    text.SetText("12");
    // Compared exactly: a size derived from the shrunken one would drift.
    EXPECT_EQ(text.getFontContentSize().height, height);
}

TEST_F(LabelTest, EndlessTextsAreCutBetweenLetters) {
    constexpr size_t Longest = 20'000;
    // Hidden, so that the long texts need no layout.
    D_Label& text = label(R"(Visible="0")");
    // An é takes two bytes in UTF-8. The limit of 20,000 bytes falls into the middle of the first
    // one, so it has to go as a whole and 19,999 letters stay.
    text.SetText(std::string(Longest - 1, 'a') + "\u00e9\u00e9");
    EXPECT_EQ(text.GetText(), std::string(Longest - 1, 'a'));
    // These bytes only continue a letter and never begin one, so a search for a letter's start
    // finds none; the limit must hold nevertheless.
    text.SetText(std::string(2 * Longest, '\x80'));
    EXPECT_LE(std::string(text.GetText()).size(), Longest) << "these are no letters at all";
}

TEST_F(LabelTest, AHiddenLabelIsLaidOutWhenItShows) {
    D_Label& text = label(R"(Visible="0" Text="old")");
    text.SetText("new");
    // A hidden label hasn't built its font yet, which is why the null here doesn't mean the
    // outline font.
    EXPECT_EQ(text.GetBMFont(), nullptr);
    text.setVisible(true);
    ASSERT_TRUE(text.GetBMFont());
    EXPECT_EQ(text.GetBMFont()->getText(), "new");

    const float width = text.getFontContentSize().width;
    text.setVisible(false);
    text.SetText("newer");
    EXPECT_GT(text.getFontContentSize().width, width) << "who asks for its size gets the present text's";
}

TEST_F(LabelTest, AMissingFontGivesWayToTheOutlineFont) {
    D_Label& text = label(R"(Text="hello")");
    text.SetBmpFont("none.fnt");
    EXPECT_EQ(text.GetBMFont(), nullptr);
    EXPECT_FALSE(text.IsBmpFont());
    EXPECT_GT(text.getFontContentSize().width, 0);
}

TEST_F(LabelTest, ATextWithLettersThatTheFontLacksShowsInTheOutlineFont) {
    D_Label& text = label(R"(Text="Cafe" Color="9,9,9")");
    // The test font ends at code 126, so one foreign letter is enough to send the whole text to
    // the outline font.
    for (const char* lacking : {"Café", "第一", "مقهى"}) {
        text.SetText(lacking);
        EXPECT_EQ(text.GetBMFont(), nullptr) << lacking;
        EXPECT_GT(text.getFontContentSize().width, 0) << lacking;
        EXPECT_TRUE(text.IsBmpFont()) << "the next text may show in it";
        // A zero-width space, a word joiner and line ends have no picture in the font either, but
        // they must not drive the label out of it.
        text.SetText("Ca\u200Bfe\u2060\r\n");
        ASSERT_TRUE(text.GetBMFont()) << "marks need no picture";
    }
}

// In the first case a second line would need 60 of the 30 there are, so the text stays in one line
// at 100 / 130 = 0.77. In the others it breaks after 7, 8 and 10 letters; these three lines are 90
// high and may leave the box of 60, because Multline asks for them.
TEST_F(LabelTest, ALineThatLeavesItsBoxShrinksInstead) {
    const struct {
        const char* attributes;
        float height;  // in letters' heights
    } cases[] = {
        {R"(H="30" FSize="30" Text="1234567 90123")", 0.77f},                         // no second line
        {R"(H="60" FSize="30" Text="1234567 90123 56 89 123 567" Multline="1")", 3},  // as the layout says
        {R"(H="60" FSize="30" Text="1234567 90123 56 89 123 567" Multline="1" WidthLimit="1")", 3},
    };
    for (const auto& [attributes, height] : cases) {
        ui.show(std::string(R"(<Label Name="L" W="100" BmpFont="dots.fnt" )") + attributes + "/>");
        EXPECT_NEAR(ui.get<D_Label>("L").getFontContentSize().height, height * 30, 2) << attributes;
    }
}

TEST_F(LabelTest, ATextThatTheLanguageLacksGivesWayToTheLayoutsWords) {
    constexpr int OfNoLanguage = 999999;
    ui.show(R"(<Canvas Name="Box" W="90" H="30"><Label Name="L" W="90" H="30" Text="Save"/></Canvas>)");
    auto& box = ui.get<D_Canvas>("Box");
    box.Text("L", "+12%");
    // The label has to return to "Save" from its layout, not keep the "+12%" that was set in
    // between.
    box.TextId("L", OfNoLanguage);
    EXPECT_EQ(box.Get<D_Label>("L")->GetText(), "Save");
}

TEST_F(LabelTest, TheRightToLeftLanguageHasTheOutlineFontAlone) {
    // Set before the layout is loaded, which is when the label's attributes are read.
    g_Lang = 15;
    D_Label& text =
        label(R"(Text="hello world" Multline="1" TextAlignment="0" AColor="1,2,3" Color="9,9,9" AShow="1")");
    EXPECT_TRUE(g_IsFontTTF);
    EXPECT_EQ(text.GetBMFont(), nullptr);
    // TextAlignment 0 comes out as right, and AColor and AShow take the place of the usual colour
    // and visibility.
    EXPECT_EQ(text.GetHorizontalAlignment(), Text_Right);
    EXPECT_EQ(text.GetColor(), Color(1, 2, 3));
    EXPECT_TRUE(text.isVisible()) << "hidden in the other languages";

    // The Arabic letters are put in reverse order for drawing from left to right, while "(12)"
    // keeps its order and its brackets. Each line is turned by itself, and the Latin one stays as
    // it is.
    EXPECT_EQ(D_LabelBMFont::createLabelStr(u"\u0627\u0628 (12) \u062C\nabc"), u"\u062C (12) \u0628\u0627\nabc");
}

TEST_F(LabelTest, ALongTextScrollsInItsLabelsPlace) {
    ui.show(
        R"(<Canvas Name="Box" W="300" H="100"><Label Name="L" W="100" H="90" FSize="30" BmpFont="dots.fnt" Multline="1"
            VTextAlignment="0"/><Canvas Name="Next" X="200" W="50" H="50" Touch="1"/></Canvas>)");
    auto& text = ui.get<D_Label>("Box.L");
    // The third control turns the page when it is tapped.
    auto* scroll = text.CreateScrollLabel("Scroll", &ui.get<D_Canvas>("Box"), &ui.get<D_Canvas>("Box.Next"));
    // One line of 30 fits into the view of 90.
    text.SetText("a");
    EXPECT_FALSE(scroll->IsScrollable());
    text.SetText("1\n2\n3\n4\n5\n6\n7\n8");
    EXPECT_NEAR(text.getFontContentSize().height, 8 * 30, 2);
    EXPECT_TRUE(scroll->IsScrollable());
    const float top = scroll->GetViewOffset().y;
    ui.tap("Box.Next");
    // One tap moves the text by the view's height. Eight lines are 240 high, which leaves 150
    // outside the view: the first tap uses 90 of them, the second the other 60, and further taps
    // change nothing.
    EXPECT_EQ(scroll->GetViewOffset().y, top + 90);
    for (int i = 0; i < 5; ++i) ui.tap("Box.Next");
    EXPECT_EQ(scroll->GetViewOffset().y, 0) << "the text's end stays in the view";
    ui.get<D_Canvas>("Box").setVisible(false);
    text.SetText("a");
    ui.get<D_Canvas>("Box").setVisible(true);
    EXPECT_FALSE(scroll->IsScrollable()) << "a text that came while the label was hidden counts, too";
    text.RemoveScrollLabel();
    EXPECT_EQ(ui.get<D_Canvas>("Box").GetControl("Scroll"), nullptr);
}
