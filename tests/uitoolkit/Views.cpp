/*
 * Checks the larger controls on a running screen: scroll views, edit boxes, custom cells, the
 * switch of layouts between languages, the export of a layout, and a ring of cards. The tests
 * write small layouts into a package or show XML directly, act as a player would, and compare
 * positions, texts or offsets. The LayoutSwitch tests keep one variant of a layout in the plain
 * folder and others in "left/" and "arab/", set g_Lang and then call SwitchLayout, which must
 * change the controls already shown instead of building new ones. Language 15 takes its values
 * from "arab/".
 */
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Label.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_LayoutSwitch.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollView.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/KqScrollViewEx.h"
#include "uitoolkit/RoundMoveCanvas.h"

using namespace engine;

// The content is 500 high in a view of 200 and counts from its bottom, so at first it is moved by
// 200 - 500 = -300. A tap at height 150 then meets the content at 450, which is in High (400 to
// 500).
TEST(ScrollViews, AreClickedByTapsAndScrolledByDrags) {
    Ui ui;
    D_Frame& frame = ui.show(R"(<ScrollViewEx Name="V" W="200" H="200" IN_H="500">
        <Canvas Name="Low" W="200" H="100" Touch="1"/><Canvas Name="High" Y="400" W="200" H="100" Touch="1"/></ScrollViewEx>)");
    auto& view = ui.get<D_ScrollViewEx>("V");
    std::string clicked;
    view.GetControl("Low")->OnClick([&](D_Control*) { clicked += 'l'; });
    view.GetControl("High")->OnClick([&](D_Control*) { clicked += 'h'; });
    ui.tap({100, 150});
    EXPECT_EQ(std::exchange(clicked, ""), "h") << "the top of the content shows first";
    // The finger ends at height 190, still over High, so it is the scrolling that prevents the
    // click and not a finger that has left the control.
    ui.drag({100, 150}, {0, 40});
    EXPECT_EQ(clicked, "");
    // Two steps reach the lower end, where the offset is 0 and a tap at height 50 meets Low.
    view.ScrollStep(true);
    view.ScrollStep(true);
    EXPECT_EQ(view.GetViewOffset(), Point(0, 0));
    ui.tap({100, 50});
    EXPECT_EQ(std::exchange(clicked, ""), "l");
    // A frame that is switched off mustn't scroll either.
    frame.SetEnabled(false);
    ui.drag({100, 150}, {0, -100});
    EXPECT_EQ(view.GetViewOffset(), Point(0, 0));

    // Content of 100 in a view of 200 gets the offset 200 - 100 = 100, so the free space lies
    // below it.
    view.setContentSize(Size(200, 100));
    EXPECT_FALSE(view.IsScrollable());
    EXPECT_EQ(view.GetViewOffset(), Point(0, 100)) << "short content stands at the top";
    // Bouncing makes even content that fits scrollable.
    view.SetBounceType(Bounce_Always);
    EXPECT_TRUE(view.IsScrollable());
}

TEST(ScrollViews, MayScrollInBothDirections) {
    Ui ui;
    ui.show(R"(<ScrollViewEx Name="V" W="200" H="200" IN_W="500" IN_H="500" ScrollViewDir="2"/>)");
    auto& view = ui.get<D_ScrollViewEx>("V");
    EXPECT_EQ(view.GetViewOffset(), Point(0, -300)) << "the top shows first";
    // The view need not follow the finger exactly: it is enough that it has gone more than 50 of
    // the 100 units both ways, from 0 to below -50 across and from -300 to above -250 up.
    ui.drag({150, 50}, {-100, 100});
    EXPECT_LT(view.GetViewOffset().x, -50);
    EXPECT_GT(view.GetViewOffset().y, -250);
}

TEST(ScrollViews, ShowThePlaceAskedForWithoutEmptyEdges) {
    Ui ui;
    ui.show(R"(<ScrollView Name="V" W="200" H="200" VC_W="1000" VC_H="800"/>)");
    auto& view = ui.get<D_ScrollView>("V");
    // The place asked for comes to the middle of the view: 200 / 2 - 500 = -400 and 200 / 2 - 300
    // = -200.
    view.CameraMoveTo({500, 300});
    EXPECT_EQ(view.GetScrollView()->getContentOffset(), Point(-400, -200));
    // Centring this corner would give -900 and 100 and show emptiness, so the offset stops at 200
    // - 1000 = -800 and at 0. The frames below let the 0.2 seconds of movement pass.
    view.CameraMoveTo({1000, 0}, 0.2f);
    ui.frames(10);
    EXPECT_EQ(view.GetScrollView()->getContentOffset(), Point(-800, 0));
}

TEST(EditBox, TakesWhatItsLimitsAllow) {
    Ui ui;
    // MaxLength counts bytes of UTF-8, not letters.
    ui.show(R"(<EditBox Name="E" W="300" H="39" MaxLength="4"/><EditBox Name="N" Y="100" W="300" H="39" IsNum="1"/>)");
    auto &text = ui.get<D_EditBox>("E"), &number = ui.get<D_EditBox>("N");
    ui.tap("E");
    EXPECT_TRUE(text.IsOnInput());
    TextField::insertText("ab");
    // The euro sign needs three bytes and only two are free. It is refused whole, and the x behind
    // it doesn't slip into the gap.
    TextField::insertText("\u20acx");
    EXPECT_EQ(text.GetText(), "ab") << "half a character is none";
    // The two bytes of this letter fill the box up to four, so "cd" finds no room.
    TextField::insertText("\u00e4cd");
    EXPECT_EQ(text.GetText(), "ab\u00e4");
    // One step back removes both bytes of the letter; taking one would leave broken text.
    TextField::deleteBackward();
    EXPECT_EQ(text.GetText(), "ab");

    // The field's first child is the caret and its second the tip. The tests here rely on that
    // order.
    const Node* caret = TextField::focused()->getChildren()[0];
    EXPECT_TRUE(caret->isVisible());
    ui.tap("N");
    EXPECT_FALSE(caret->isVisible()) << "only one field has the keyboard";
    // Letters and line breaks are dropped one by one, and the digits around them stay.
    TextField::insertText("1a2\n3");
    EXPECT_EQ(number.GetText(), "123");
    // The Arabic four and the Persian five are turned into plain "4" and "5", so whoever reads the
    // number needs to know one kind of digit.
    TextField::insertText("\u0664\u06f5");
    EXPECT_EQ(number.GetText(), "12345") << "Arabic and Persian keyboards have digits of their own";
    EXPECT_EQ(text.GetText(), "ab");
    ui.tap({500, 500});
    EXPECT_EQ(TextField::focused(), nullptr) << "a touch beside it closes the keyboard";
    ui.get<D_EditBox>("E").SetEditEnable(false);
    ui.tap("E");
    EXPECT_EQ(TextField::focused(), nullptr);
}

TEST(EditBox, ItsTipGivesWayToLettersAlsoWhenTheScreenEmptiedItMeanwhile) {
    Ui ui;
    ui.show(R"(<EditBox Name="E" W="300" H="39"/>)");
    auto& box = ui.get<D_EditBox>("E");
    box.SetTip("tip");
    ui.tap("E");
    const Node* tip = TextField::focused()->getChildren()[1];
    EXPECT_FALSE(tip->isVisible());
    // Emptying the box while it has the keyboard could bring the tip back, so the next letter has
    // to hide it again.
    box.SetText("");
    TextField::insertText("a");
    EXPECT_FALSE(tip->isVisible());
}

TEST(EditBox, TheCaretStandsWhereTheNextLetterGoes) {
    constexpr u8 English = 2, Arabic = 15;
    for (u8 language : {English, Arabic}) {
        g_Lang = language;
        Ui ui;
        ui.show(R"(<EditBox Name="E" W="300" H="39"/>)");
        const auto caret = [] { return TextField::focused()->getChildren()[0]->getPositionX(); };
        // Arabic runs to the left, so its positions shrink as the text grows. Multiplied by -1,
        // "further on" is the greater value in both languages: a caret that goes from 290 to 280
        // gives -280 > -290.
        const float forward = language == Arabic ? -1 : 1;
        ui.tap("E");
        EXPECT_EQ(caret(), language == Arabic ? 300 : 0);
        TextField::insertText("ab");
        const float behindLetters = caret();
        // A space at the end draws nothing but must still move the caret.
        TextField::insertText(" ");
        const float behindSpace = caret();
        EXPECT_GT(behindSpace * forward, behindLetters * forward);
        // Closing and opening the keyboard places the caret anew, and it must count that last
        // space again.
        ui.tap({500, 500});
        ui.tap("E");
        EXPECT_EQ(caret(), behindSpace);
    }
}

TEST(EditBox, ShowsTheEndOfALongLine) {
    Ui ui;
    ui.show(R"(<EditBox Name="E" W="100" H="39"/>)");
    auto& box = ui.get<D_EditBox>("E");
    ui.tap("E");
    // Twenty letters of two bytes each make 40 bytes, far more than a width of 100 can show.
    for (int i = 0; i < 20; ++i) TextField::insertText("\u00e4");
    // The field's input is just the part that is shown, while the box keeps the whole text.
    const auto* field = TextField::focused();
    EXPECT_LE(field->getContentSize().width, 100);
    EXPECT_EQ(box.GetText().size(), 40u);
    const size_t shown = field->getInput().size();
    EXPECT_GT(shown, 0u);
    // Deletes as many letters as were visible (two bytes each). The text gets shorter by just
    // these, and earlier letters must move into view, or the player would face an empty box that
    // still holds text.
    for (size_t i = 0; i < shown / 2; ++i) TextField::deleteBackward();
    EXPECT_EQ(box.GetText().size(), 40 - shown);
    EXPECT_GT(field->getInput().size(), 0u) << "the end of what is left shows";
}

namespace {

// A cell class with something of its own, so that a cast tells it from a plain D_Custom.
struct StarCell : D_Custom {
    using D_Custom::D_Custom;
    int stars = 0;
};
// Ties the class to the name of its layout file. As a global it is registered before the tests
// run.
CRegist<StarCell> s_regist("StarCell.xml");

}  // namespace

TEST(CustomCells, HaveTheClassOfTheirLayoutEverywhere) {
    Ui ui;
    ui.package.write("ui/StarCell.xml", R"(<Layout><Label Name="Text" W="9" H="9"/></Layout>)");
    ui.show(R"(<Custom Name="C" W="50" H="50" File="StarCell.xml"/>
        <ListBox Name="L" W="50" H="50"><Template Name="Row" W="50" H="50"><Custom Name="C" W="50" H="50" File="StarCell.xml"/>
        </Template></ListBox>)");
    EXPECT_TRUE(ui.get<StarCell>("C").GetControl("Text"));
    auto& list = ui.get<D_ListBox>("L");
    // Rows are copies made from the template, so the class has to be found there too and not only
    // for a cell that stands directly on the screen.
    list.Build(2);
    EXPECT_TRUE(dynamic_cast<StarCell*>(list.Data(1)->GetControl("C")));
    EXPECT_TRUE(list.Data(1)->GetControl("C.Text"));
}

// The layout gives left edges. For a control placed by its middle, the switch has to add half its
// width: 70 + 20 / 2 = 80. Writing a bare 70 would put it 10 too far to the left.
TEST(LayoutSwitch, LeavesAControlThePivotThatItsScreenHasSet) {
    Ui ui;
    const auto write = [&](const std::string& folder, int x) {
        ui.package.write(
            folder + "S.xml",
            engine::format(R"(<Layout Name="S" W="100" H="100"><Canvas Name="Egg" X="%d" W="20" H="10"/></Layout>)",
                           x));
    };
    write("", 10);
    write("arab/", 70);
    D_Frame& frame = ui.showFile("S.xml");
    auto& egg = ui.get<D_Canvas>("Egg");
    egg.setIgnoreAnchor(false);  // from now on, its position means its middle
    g_Lang = 15;
    D_LayoutSwitch::Instance()->SwitchLayout("S.xml", &frame);
    EXPECT_EQ(egg.getPositionX(), 80);
}

TEST(LayoutSwitch, MirrorsAScreenAfterTheLanguageAndBack) {
    Ui ui;
    const auto write = [&](const std::string& folder, int x, int alignment, int turn) {
        ui.package.write(folder + "S.xml", R"(<Layout Name="S" W="100" H="100"><Canvas Name="C" W="100" H="100">
            <Label Name="L" W="20" H="20" X=")" +
                                               std::to_string(x) + R"(" TextAlignment=")" + std::to_string(alignment) +
                                               R"(" RotationY=")" + std::to_string(turn) + R"("/></Canvas></Layout>)");
    };
    write("", 10, 0, 0);
    write("left/", 10, 0, 0);
    write("arab/", 70, 2, 180);
    D_Frame& frame = ui.showFile("S.xml");
    auto& label = ui.get<D_Label>("C.L");
    // The cases build on each other: the first keeps the direction, the second mirrors the label,
    // and the third starts from the mirrored one and must bring it all back.
    struct {
        u8 language;
        float x;
        D_TextAlignmentH alignment;
        float turn;
    } const cases[] = {{2, 10, Text_Left, 0}, {15, 70, Text_Right, 180}, {3, 10, Text_Left, 0}};
    for (const auto& [language, x, alignment, turn] : cases) {
        // As a u8, the language would be printed as a character instead of a number.
        SCOPED_TRACE(int{language});
        g_Lang = language;
        D_LayoutSwitch::Instance()->SwitchLayout("S.xml", &frame);
        EXPECT_EQ(label.getPositionX(), x);
        EXPECT_EQ(label.GetHorizontalAlignment(), alignment);
        EXPECT_EQ(label.getRotationY(), turn);
    }
}

// A position set by the screen survives a switch between languages of the same direction (50 stays
// 50) and gives way to the layout's when the direction changes. With no frame, the label stays at
// 70 although the language is now 2. The last case shows why the direction has to be remembered
// for the frame: going from 2 to 3 changes nothing by itself, but this frame was last seen in
// Arabic and has to return to 10.
TEST(LayoutSwitch, PutsBackWhatAScreenHasMovedOnceTheReadingDirectionHasChanged) {
    Ui ui;
    for (const auto& [folder, x] : {std::pair("", 10), {"left/", 10}, {"arab/", 70}})
        ui.package.write(
            std::string(folder) + "S.xml",
            engine::format(R"(<Layout Name="S" W="99" H="99"><Label Name="L" X="%d" W="9" H="9"/></Layout>)", x));
    D_Frame& frame = ui.showFile("S.xml");
    auto& label = ui.get<D_Label>("L");
    // Who closes a screen doesn't see it in each language.
    const std::tuple<int, D_Frame*, float> cases[] = {
        {2, &frame, 50}, {3, &frame, 50}, {15, &frame, 70}, {2, nullptr, 70}, {3, &frame, 10}};
    label.setPositionX(50);
    for (const auto& [language, shown, x] : cases) {
        SCOPED_TRACE(language);
        g_Lang = u8(language);
        D_LayoutSwitch::Instance()->SwitchLayout("S.xml", shown);
        EXPECT_EQ(label.getPositionX(), x);
    }
}

TEST(LayoutSwitch, LetsListsBeginAtTheOtherSide) {
    Ui ui;
    const auto write = [&](const std::string& folder, int order) {
        ui.package.write(folder + "S.xml",
                         engine::format(R"(<Layout Name="S" W="300" H="100"><ListBox Name="L" W="300" H="100"
            ScrollViewDir="0" HFillOrder="%d"><Template Name="Row" W="100" H="100"/></ListBox></Layout>)",
                                        order));
    };
    write("", 0);
    write("left/", 0);
    write("arab/", 1);
    D_Frame& frame = ui.showFile("S.xml");
    auto& list = ui.get<D_ListBox>("L");
    // The rows exist before the switch, so it must move them and not only affect those built
    // later.
    list.Build(2);
    for (const auto& [language, x] : {std::pair{15, 200.f}, {3, 0.f}}) {
        g_Lang = u8(language);
        D_LayoutSwitch::Instance()->SwitchLayout("S.xml", &frame);
        // Goes by way of the world, so that an offset of the list's content counts too. Filled
        // from the right, the first row begins at 300 - 100 = 200.
        EXPECT_EQ(list.toNode(list.Data(0)->toWorld({})), Point(x, 0));
    }
}

// Both labels have the same name and parent, so only their order tells which belongs to which
// entry of the new layout. A search by name alone would give both the place of the first.
TEST(LayoutSwitch, TellsControlsOfOneNameApart) {
    Ui ui;
    const auto write = [&](const std::string& folder, int first, int second) {
        ui.package.write(folder + "S.xml",
                         engine::format(R"(<Layout Name="S" W="100" H="100"><Canvas Name="Button" W="100" H="100">
            <Label Name="Label" X="%d" W="9" H="9"/><Label Name="Label" X="%d" W="9" H="9"/></Canvas></Layout>)",
                                        first, second));
    };
    write("", 10, 20);
    write("arab/", 70, 60);
    D_Frame& frame = ui.showFile("S.xml");
    g_Lang = 15;
    D_LayoutSwitch::Instance()->SwitchLayout("S.xml", &frame);
    const auto& labels = ui.get<D_Canvas>("Button").GetControls();
    EXPECT_EQ(labels[0]->getPositionX(), 70);
    EXPECT_EQ(labels[1]->getPositionX(), 60);
}

// Only the side changes. The height stays where the screen has put it, at 50, and doesn't return
// to the layout's 200; otherwise content placed below a text of varying length would jump.
TEST(LayoutSwitch, MirrorsWhatAViewScrollsOverAtItsHeight) {
    Ui ui;
    const auto write = [&](const std::string& folder, int x) {
        ui.package.write(
            folder + "S.xml",
            engine::format(R"(<Layout Name="S" W="100" H="100"><ScrollViewEx Name="V" W="100" H="100" IN_H="300">
            <Label Name="L" X="%d" Y="200" W="9" H="9"/></ScrollViewEx></Layout>)",
                           x));
    };
    write("", 10);
    write("arab/", 70);
    D_Frame& frame = ui.showFile("S.xml");
    D_Control* label = ui.get<D_ScrollViewEx>("V").GetControl("L");
    label->setPositionY(50);  // as screens place what stands below a text
    g_Lang = 15;
    D_LayoutSwitch::Instance()->SwitchLayout("S.xml", &frame);
    EXPECT_EQ(label->getPositionX(), 70);
    EXPECT_EQ(label->getPositionY(), 50);
}

// S.xml is the same for both directions; the difference is in the cell's own file. The switch
// therefore has to follow a Custom into the layout it names.
TEST(LayoutSwitch, MirrorsTheRowsOfRankings) {
    Ui ui;
    const auto write = [&](const std::string& folder, int x) {
        ui.package.write(folder + "ConsortiaRankCellCanvas.xml",
                         engine::format(R"(<Layout><Label Name="L" X="%d" W="20" H="20"/></Layout>)", x));
        ui.package.write(folder + "S.xml", R"(<Layout Name="S" W="100" H="100">
            <Custom Name="C" W="100" H="50" File="ConsortiaRankCellCanvas.xml"/></Layout>)");
    };
    write("", 10);
    write("arab/", 70);
    D_Frame& frame = ui.showFile("S.xml");
    g_Lang = 15;
    D_LayoutSwitch::Instance()->SwitchLayout("S.xml", &frame);
    EXPECT_EQ(ui.get<D_Label>("C.L").getPositionX(), 70);
}

// Exports a screen, shows the export and exports that again; both files must be equal.
TEST(LayoutExport, WritesWhatItReads) {
    Ui ui;
    constexpr const char* Controls = R"(
        <Canvas Name="A" X="10" Y="20" R_W="0.5" H="40" Touch="1" Tag="3"><Label Name="L" W="30" H="20" Text="hi" Color="1,2,3"/>
        </Canvas>
        <ListBox Name="List" W="50" H="90"><Template Name="Row" W="50" H="10"><Image Name="I" W="9" H="9"/></Template></ListBox>
        <CheckBox Name="Check" Center="3" W="9" H="9"/><Layer Name="Y" W="9" H="9" Color="1,2,3,4"/>)";
    ui.show(Controls).Export("first.xml", false, false);
    const std::string first = *Files::instance()->read("first.xml");
    // Two equal files could still both lack something, so one label is checked in full. It also
    // shows that X and Y are written as 0 when the source leaves them out.
    EXPECT_NE(first.find(R"(<Label Name="L" X="0" Y="0" W="30" H="20" Text="hi" Color="1,2,3")"), first.npos) << first;
    ui.showFile("first.xml").Export("second.xml", false, false);
    EXPECT_EQ(*Files::instance()->read("second.xml"), first);
}

namespace {

// Sets up a ring of three cards, which stand 360 / 3 = 120 degrees apart, and is itself the
// delegate that notes when a turn starts and ends.
struct RingTest : testing::Test, RoundMoveCanvasDelegate {
    RingTest() {
        ui.show(R"(<Canvas Name="Box" W="400" H="200"><Canvas Name="Places" W="400" H="200"/>
            <Canvas Name="Card" W="50" H="50"/></Canvas>)");
        auto& box = ui.get<D_Canvas>("Box");
        // The fixture doesn't delete the ring; Box holds it from the Append below on.
        ring = autorelease(new RoundMoveCanvas(400, 200, 0, 2, 2, false, 1));
        box.Append(ring, "Ring");
        ring->SetTouchEnable(true);
        ring->SetTemplate(&ui.get<D_Canvas>("Box.Card"));
        ring->SetRoundCanvas(&ui.get<D_Canvas>("Box.Places"));
        ring->SetDelegate(this);
        for (int i = 0; i < 3; ++i) ring->Append(i == 2);
    }
    void RoundMoveCanvasStartRotate() override { heard += 's'; }
    // Left silent, so that the record shows starts and ends alone.
    void RoundMoveCanvasRotating() override {}
    void RoundMoveCanvasEndRotate() override { heard += 'e'; }

    Ui ui;
    RoundMoveCanvas* ring;
    std::string heard;
};

}  // namespace

TEST_F(RingTest, SettlesOnThePlaceThatIsNearest) {
    // The border between two places is at 60 degrees: 50 falls back to 0 and 70 goes on to 120,
    // and likewise on the negative side. The offset is set anew each time, so the order of the
    // cases doesn't matter.
    for (const auto& [from, to] : std::map<float, float>{{50, 0}, {70, 120}, {-50, 0}, {-70, -120}}) {
        ring->setRotateOffset(from, false);
        ring->RelocateContainer(true);
        ui.frames(10);
        EXPECT_EQ(ring->getRotateOffset(), to) << from;
    }
}

TEST_F(RingTest, TurnsByDragsAndSteps) {
    D_Control* front = ring->GetTopChild();
    ui.drag({300, 100}, {-100, 0}, 10);
    ui.frames(40);
    EXPECT_EQ(ring->getRotateOffset(), 120);
    // The drag and the settling after it count as one turn, with one start and one end.
    EXPECT_EQ(heard, "se");
    EXPECT_NE(ring->GetTopChild(), front);
    // Two calls in the same frame: the second meets a ring that is already turning. Were it
    // carried out as well, the ring would end at -120 and not at 0.
    ring->AnticlockwiseRotate();
    ring->AnticlockwiseRotate();
    ui.frames(40);
    EXPECT_EQ(ring->getRotateOffset(), 0) << "a step during another is ignored";
    EXPECT_EQ(ring->GetTopChild(), front);
}

TEST_F(RingTest, FollowsTheFirstFingerAlone) {
    TouchDispatcher& touches = Director::instance()->touches();
    ui.press({300, 100});
    // A second finger lands on the ring during the drag. Neither its moves nor its lifting may
    // turn the ring or end the first finger's hold.
    touches.began(2, {100, 100});
    ui.move({260, 100});
    ui.move({255, 100});
    const float angle = ring->getRotateOffset();
    touches.moved(2, {120, 100});
    EXPECT_EQ(ring->getRotateOffset(), angle);
    touches.ended(2, {120, 100});
    ui.move({250, 100});
    EXPECT_GT(ring->getRotateOffset(), angle);
    // The first finger has gone 45 units so far and now goes 5 more, so the angle may grow only a
    // little. A jump would mean that the distance was taken from the other finger's place.
    EXPECT_LT(ring->getRotateOffset(), 2 * angle + 1);
    ui.lift();
}

TEST_F(RingTest, RestsWhileItIsSwitchedOff) {
    ring->ClockwiseRotate();
    ui.frames(5);
    // Switching off in the middle of a step ends it at once, with its 'e', and leaves the ring
    // between two places.
    ring->SetRoundEnabled(false);
    EXPECT_EQ(heard, "se");
    const float place = ring->getRotateOffset();
    ui.frames(40);
    EXPECT_EQ(ring->getRotateOffset(), place);
    ring->SetRoundEnabled(true);
    ui.drag({300, 100}, {-100, 0}, 10);
    ui.frames(40);
    // The drag adds one whole place to wherever the ring rested. Had it stopped at 40, it would
    // now stand at 160, not at 120.
    EXPECT_EQ(ring->getRotateOffset(), place + 120);
}
