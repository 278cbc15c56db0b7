/*
 * Checks how controls are put in rows and columns, how a list is turned for the language and how a
 * long text is made to scroll. Each test lets Ui build a small layout from markup, calls the tools
 * on it and reads the places back. Where many cases share the same steps, a table holds them with
 * the places worked out by hand.
 */
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Layout.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Common/RewardList.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollViewEx.h"

// Three controls of 100, 50 and 100, the second at 7 and hidden, in a row of 400 and in a column of 400.
TEST(ToolLayout, PlacesTheVisibleControls) {
    // At twice the size a spacing of 10 is 20, so the third control stands at 100 + 20 = 120.
    // "between" makes one gap of the 200 that are free. "around" makes three of 66.7, so the
    // controls stand at 66.7 and 233.3, and the length, 333.3, includes the gap in front. From the
    // far end the first one stands at 400 - 100 = 300.
    struct {
        const char* name;
        float spacing;
        T_Run run;
        std::array<float, 3> places;
        float length;
    } const cases[] = {
        {"spaced", 10, {}, {0, 7, 120}, 220},
        {"between", Gaps_Between, {}, {0, 7, 300}, 400},
        {"around", Gaps_Around, {}, {400 / 6.f, 7, 700 / 3.f}, 1000 / 3.f},
        {"from the right", 10, {.fromFarEnd = true}, {300, 7, 180}, 220},
        {"from the right in reverse", 10, {.fromFarEnd = true, .reverse = true}, {180, 7, 300}, 220},
        {"down", 10, {.column = true}, {300, 7, 180}, 220},
        {"up", 10, {.column = true, .fromFarEnd = true}, {0, 7, 120}, 220},
    };
    Ui ui({2048, 1536});  // twice the size that layouts are designed for
    for (const auto& [name, spacing, run, places, length] : cases) {
        auto& canvas = *ui.show(R"(<Canvas Name="C" W="200" H="200"><Canvas Name="1" W="50" H="50"/>
                                   <Canvas Name="2" W="25" H="25" Visible="0"/><Canvas Name="3" W="50" H="50"/>
                                   </Canvas>)")
                            .Get<D_Canvas>("C");
        canvas.GetControl("2")->setPosition(7, 7);
        EXPECT_NEAR(Tool_forceDoLayout(&canvas, spacing, run), length, 0.01f) << name;
        for (int i = 0; i < 3; ++i) {
            const engine::Point at = canvas.GetControls()[i]->getPosition();
            EXPECT_NEAR(run.column ? at.y : at.x, places[i], 0.01f) << name << i;
        }
    }
}

TEST(ToolLayout, CentresTheRun) {
    Ui ui;
    D_Frame& frame = ui.show(R"(<Canvas Name="C" W="400" H="50"><Canvas Name="A" W="100" H="50"/>
                                <Canvas Name="B" W="100" H="50"/></Canvas>)");
    auto* canvas = frame.Get<D_Canvas>("C");
    // 100 + 20 + 100 = 220 leaves 180 free, so A stands at 90 and B at 90 + 120 = 210.
    Tool_forceDoLayoutCenter(canvas, 20);
    EXPECT_EQ(frame.Get("C.A")->getPositionX(), 90);
    EXPECT_EQ(frame.Get("C.B")->getPositionX(), 210);
    frame.Visible("C.B", false);
    Tool_forceDoLayout(canvas, Gaps_Between);
    EXPECT_EQ(frame.Get("C.A")->getPositionX(), 150) << "a single control stands in the middle";
}

// A canvas of 300, from the left, in its middle and from its end: what matters is which controls share a line.
TEST(ToolLayout, EachLineOfACanvasIsARowOfItsOwn) {
    constexpr const char *Left = R"(<Canvas Name="A" Y="%d" W="100" H="40"/>)",
                         *Right = R"(<Canvas Name="B" Y="%d" W="60" H="20"/>)";
    // Controls whose heights overlap share a line: A is 40 high and B 20, so at 0 and 15 they do,
    // at 50 and 0 they don't. A visible C of 90 reaches both and makes one line of 100 + 10 + 60 +
    // 10 + 20 = 200, centred from 50. A picture as large as the row takes no place in a line.
    struct {
        const char* name;
        std::string before, after;  // other controls
        int left, right;            // the heights at which both stand
        std::array<float, 2> placed, centred, atEnd;
    } const cases[] = {
        {"one line", "", "", 0, 15, {0, 110}, {65, 175}, {130, 240}},
        {"two lines", "", "", 50, 0, {0, 0}, {100, 120}, {200, 240}},
        {"beside both lines", "", R"(<Canvas Name="C" W="20" H="90"/>)", 50, 0, {0, 110}, {50, 160}, {100, 210}},
        {"a ground", R"(<Image Name="G" W="300" H="90"/>)", "", 0, 15, {0, 110}, {65, 175}, {130, 240}},
        {"a hidden control",
         R"(<Canvas Name="C" W="20" H="90" Visible="0"/>)",
         "",
         50,
         0,
         {0, 0},
         {100, 120},
         {200, 240}},
    };
    Ui ui;
    for (const auto& [name, before, after, left, right, placed, centred, atEnd] : cases) {
        D_Frame& frame = ui.show(R"(<Canvas Name="Row" W="300" H="90">)" + before + FormatText(Left, {left}) +
                                 FormatText(Right, {right}) + after + "</Canvas>");
        auto* row = frame.Get<D_Canvas>("Row");
        const auto places = [&] {
            return std::array{frame.Get("Row.A")->getPositionX(), frame.Get("Row.B")->getPositionX()};
        };
        // The three run one after another on the same row, so each must set the places afresh,
        // whatever the one before has left.
        PlaceRow(row, 10);
        EXPECT_EQ(places(), placed) << name;
        CentreRow(row, 10);
        EXPECT_EQ(places(), centred) << name;
        PlaceAtEnd(row, 10);
        EXPECT_EQ(places(), atEnd) << name;
        EXPECT_EQ(frame.Get("Row.A")->getPositionY(), float(left)) << name;
    }
}

TEST(ToolLayout, AListBeginsWhereReadingBegins) {
    Ui ui;
    D_Frame& frame = ui.show(R"(<Canvas Name="C" W="400" H="50">
        <ListBox Name="Middle" X="50" W="300" H="50" ScrollViewDir="0"><Template Name="Row" W="50" H="50"/></ListBox>
        <ListBox Name="Aside" X="100" W="300" H="50" ScrollViewDir="0"><Template Name="Row" W="50" H="50"/></ListBox>
        </Canvas>)");
    // In language 15 the first row of the centred list goes to the right end, 300 - 50 = 250,
    // while the list that stands aside still begins at 0. The last case takes the centred list
    // again, so language 2 must also undo the turn.
    struct {
        u8 language;
        const char* name;
        float first;
    } const cases[] = {{15, "C.Middle", 250}, {15, "C.Aside", 0}, {2, "C.Middle", 0}};
    for (const auto& [language, name, first] : cases) {
        g_Lang = language;
        auto& list = *frame.Get<D_ListBox>(name);
        TurnList(list);
        list.Build(2);
        EXPECT_EQ(list.toNode(list.Data(0)->toWorld({})).x, first) << name;
    }
}

TEST(ToolLayout, ALongTextScrollsFromItsTop) {
    Ui ui;
    ui.show(
        R"(<ScrollViewEx Name="View" W="300" H="90"><Label Name="Text" W="300" H="240" Multline="1"/></ScrollViewEx>)");
    auto& view = ui.get<D_ScrollViewEx>("View");
    auto& label = *view.Get<D_Label>("Text");
    label.SetFontSize(20);
    label.SetText("1\n2\n3\n4\n5\n6\n7\n8");
    Tool_AutofixLabelInScrollView(&label);
    const float text = label.getFontContentSize().height;
    EXPECT_GT(text, 90);
    // Negative while the text is taller than the view: a height of 200 would give 90 - 200 = -110,
    // which shows the top.
    EXPECT_FLOAT_EQ(view.GetViewOffset().y, 90 - std::floor(text));
    // The short text comes second, so the content has to shrink from the long one's height back to
    // the view's 90.
    label.SetText("1");
    Tool_AutofixLabelInScrollView(&label);
    EXPECT_EQ(view.GetContent()->_height(), 90);
    EXPECT_EQ(view.GetViewOffset().y, 0);
}
