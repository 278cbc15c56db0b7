/*
 * Checks how layout files become frames: where controls are placed, how paths find them, how
 * layouts include or inherit one another, and what happens when a file or a control is faulty.
 * Most tests write a layout through Ui, then look at the controls and at the log. Ui::logged()
 * empties the log, so a check of it covers what has happened since the previous one.
 */
#include "Classes/Logic/Game/Configuration.h"
#include "tests/support/Canvas.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using namespace engine;

// The frame is 1024 x 768 and plain numbers count double. Right="10" gives 1024 - 20 - 200 = 804
// and wins over X; R_Right="0.25" gives 768 - 200 = 568. R_X wins over X and over Center, even
// when it is 0. Fixed="1" takes the width from the frame's height, 768 / 2 = 384, and Fixed="2"
// the height from its width, 1024 / 2 = 512. OR_W="12" leaves 1024 - 24 = 1000. Padding takes 2 x
// (10 + 30) from a relative width but nothing from a plain one.
TEST(Layout, PlacesControlsByTheirAttributes) {
    // SizeRange holds the least width and height, then the greatest, with 0 for no limit: 200 x
    // 100 becomes 100 x 120.
    struct {
        const char* attributes;
        Rect place;
    } const cases[] = {
        {R"(X="10" Y="20" W="30" H="40")", {20, 40, 60, 80}},
        {R"(R_X="0.5" R_Y="0.25" R_W="0.5" R_H="0.1")", {512, 192, 512, 77}},
        {R"(W="100" R_W="0.5" H="50" R_H="0.5")", {0, 0, 200, 100}},
        {R"(Right="10" X="5" Top="20" Y="5" W="100" H="100")", {804, 528, 200, 200}},
        {R"(R_Right="0.25" R_Top="0.5" Center="3" W="100" H="100")", {568, 184, 200, 200}},
        {R"(Center="3" W="100" H="100")", {412, 284, 200, 200}},
        {R"(Center="3" X="1" R_X="0" W="100" H="100")", {0, 284, 200, 200}},
        {R"(Fixed="1" R_W="0.5" H="10")", {0, 0, 384, 20}},
        {R"(Fixed="2" W="10" R_H="0.5")", {0, 0, 20, 512}},
        {R"(Fixed="3" OR_W="12" H="10")", {0, 0, 1000, 20}},
        {R"(R_W="1" R_H="1" Padding="{10,20,30,40}")", {0, 0, 944, 648}},
        {R"(W="100" H="50" Padding="{10,20,30,40}")", {0, 0, 200, 100}},
        {R"(W="100" H="50" SizeRange="0,60,50,0")", {0, 0, 100, 120}},
    };
    Ui ui({2048, 1536});  // twice the size that layouts are designed for
    for (const auto& [attributes, place] : cases) {
        // The frame's 512 x 384 doubles to 1024 x 768, half the window, so a relative size that
        // took the window for its parent would show.
        D_Frame& frame = ui.show(std::string("<Canvas Name=\"C\" ") + attributes + "/>", "W=\"512\" H=\"384\"");
        const D_Control* control = frame.GetControl("C");
        EXPECT_EQ(Rect(control->getPosition(), control->getContentSize()), place) << attributes;
    }
}

TEST(Layout, WhatPlayersWriteGrowsWithItsBox) {
    Ui ui({2048, 1536});  // twice the size that layouts are designed for
    // A fifth of the box's height of 100 is 20, doubled by the window's scale.
    EXPECT_EQ(ui.show(R"(<EditBox Name="E" W="200" H="100" R_FSize="0.2"/>)").Get<D_EditBox>("E")->GetFontSize(), 40);
}

TEST(Layout, CentresViewsThatScrollByWhatShows) {
    Ui ui;
    const std::string view = R"(<ScrollViewEx Name="V" Right="10" W="200" H="100" VC_W="150" )";
    // On the right the view's own width counts: 1024 - 10 - 200 = 814.
    EXPECT_EQ(ui.show(view + "/>").GetControl("V")->getPositionX(), 814);
    // In the centre VC_W counts: (1024 - 150) / 2 = 437, where the view's own width would give
    // 412. Center also wins over Right.
    EXPECT_EQ(ui.show(view + R"(Center="1"/>)").GetControl("V")->getPositionX(), 437);
}

// A path goes from parent to child at its dots, while a name with a # is found at any depth.
TEST(Layout, FindsControlsByPath) {
    Ui ui;
    D_Frame& frame = ui.show(R"(
        <Canvas Name="Main" W="100" H="100">
            <Canvas Name="Inner" W="50" H="50"><Label Name="Text" W="50" H="20" Text="deep"/></Canvas>
            <Label Name="#Title" W="50" H="20" Text="anywhere"/>
            <ListBox Name="List" W="50" H="50"><Template Name="Row" W="50" H="10">
                <Label Name="Text" W="50" H="10"/></Template></ListBox>
        </Canvas>)");
    EXPECT_EQ(frame.Get<D_Label>("Main.Inner.Text")->GetText(), "deep");
    EXPECT_EQ(frame.Get<D_Label>("#Title")->GetText(), "anywhere");
    EXPECT_EQ(frame.GetControl("Main.List.Text"), nullptr) << "a path stops at a list";
    EXPECT_EQ(frame.GetControl("Main.Nothing"), nullptr);
    EXPECT_TRUE(ui.logged().empty()) << "looking for a control says nothing";
    // Unlike GetControl, Text reports a control it can't find, but the second call for the same
    // path adds no line.
    frame.Text("Main.Nothing", "x");
    frame.Text("Main.Nothing", "y");
    EXPECT_EQ(ui.logged(), std::vector<std::string>{"ui/Test.xml: no such control: Main.Nothing"});
}

TEST(Layout, FindsNamesWithAndWithoutTheirSign) {
    Ui ui;
    D_Frame& frame = ui.show(R"(
        <Canvas Name="Main" W="100" H="100">
            <Canvas Name="#Marked" W="50" H="50"><Label Name="Deep" W="50" H="20" Text="deep"/></Canvas>
            <ScrollViewEx Name="View" W="50" H="50"><Label Name="InView" W="50" H="20" Text="in view"/></ScrollViewEx>
            <ListBox Name="List" W="50" H="50"><Template Name="Row" W="50" H="10">
                <Label Name="InRow" W="50" H="10"/></Template></ListBox>
        </Canvas>)");
    // The sign in a path asks for a search at any depth, whether or not the control's own name has
    // one. In the next line a name with the sign is found without it.
    EXPECT_EQ(frame.Get<D_Label>("#Deep")->GetText(), "deep");
    EXPECT_EQ(frame.Get<D_Label>("Main.Marked.Deep")->GetText(), "deep");
    EXPECT_EQ(frame.Get<D_Label>("#InView")->GetText(), "in view");
    // With a row appended, a control of that name exists in the list, and the search still has to
    // pass it by.
    frame.Get<D_ListBox>("#List")->Append();
    EXPECT_EQ(frame.GetControl("#InRow"), nullptr) << "a list has many of that name";
    EXPECT_EQ(frame.GetControl("Deep"), nullptr) << "without the sign, a name stands at the root";
}

// A layout may lack anything: the screen goes on, and the log tells it once.
TEST(Layout, HasStandInsForWhatItLacks) {
    Ui ui;
    D_Frame& frame = ui.show(R"(<Label Name="Title" W="50" H="20"/>)");
    auto* missing = frame.Get<D_Canvas>("Panel");
    missing->Text("Name", "x");
    missing->ForEach("Item%d", 1, 3, [](D_Canvas& cell, int) { cell.Visible("Sign"); });
    // A control of another class counts as missing, too, and is logged in the same words; the real
    // label stays in the layout.
    frame.Get<D_Canvas>("Title")->Text("Label", "x");  // a label, where the screen expects a canvas
    // Hides the label that is there. The name that isn't there leaves no line in the log.
    frame.HideLeftovers({"Title", "Nothing"});
    EXPECT_EQ(ui.logged(),
              (std::vector<std::string>{"ui/Test.xml: no such control: Panel", "ui/Test.xml: no such control: Title"}));
    EXPECT_FALSE(frame.GetControl("Title")->isVisible());
    EXPECT_EQ(frame.Get<D_Canvas>("Panel"), missing) << "what it was told is still known";
    EXPECT_FALSE(missing->IsVisibleEx());
    EXPECT_TRUE(missing->getParent()) << "other controls are placed beside it";
    frame.Get<D_ListBox>("List")->Build(3);
    EXPECT_EQ(frame.Get<D_ListBox>("List")->Count(), 3);
}

TEST(Layout, InheritsControlsAndSize) {
    Ui ui;
    ui.package.write("ui/Window.xml",
                     R"(<Layout Name="Window" W="300" H="200" IsPop="1"><Label Name="Title" W="10" H="10" Text="base"/>
                        </Layout>)");
    // The frame keeps its own name but takes its size and IsPop from the base, so W="1000" has no
    // effect and Own fills 300 x 200. Of the two controls called Title, the path finds the base's.
    D_Frame& frame = ui.show(R"(<Label Name="Title" W="10" H="10" Text="own"/><Canvas Name="Own" R_W="1" R_H="1"/>)",
                             R"(Inherit="Window.xml" W="1000")");
    EXPECT_EQ(frame.GetName(), "Test");
    EXPECT_TRUE(frame.IsPop());
    EXPECT_EQ(frame.GetControl("Own")->getContentSize(), Size(300, 200));
    EXPECT_EQ(frame.Get<D_Label>("Title")->GetText(), "base") << "the base's controls come first";
    EXPECT_TRUE(frame.IsInheritCtrl(frame.GetControl("Title")));
    EXPECT_FALSE(frame.IsInheritCtrl(frame.GetControl("Own")));
}

TEST(Layout, StyleFilesAndCustomCellsFillCanvases) {
    Ui ui;
    ui.package.write("ui/Button.xml", R"(<Layout><Label Name="Label" R_W="1" R_H="1" Text="press"/></Layout>)");
    ui.package.write("ui/Item.xml", R"(<Layout><Label Name="Count" R_W="0.5" H="20" Text="7"/>
        <Button Name="Use" X="5" W="20" H="20" Visible="0"/></Layout>)");
    D_Frame& frame = ui.show(R"(
        <Canvas Name="A" W="80" H="30" Style="Button.xml;"><Label Name="Own" W="5" H="5"/></Canvas>
        <Custom Name="B" W="60" H="60" File="Item.xml"/><Custom Name="C" W="90" H="60" File="Item.xml"/>)");
    // The style's controls join the canvas's own children, and neither replaces the other.
    EXPECT_EQ(frame.Get<D_Label>("A.Label")->GetText(), "press");
    EXPECT_TRUE(frame.GetControl("A.Own"));
    // One file fills two cells, and its relative width is worked out for each: half of 60 is 30,
    // half of 90 is 45.
    EXPECT_EQ(frame.GetControl("B.Count")->getContentSize(), Size(30, 20));
    EXPECT_EQ(frame.GetControl("C.Count")->getContentSize(), Size(45, 20));
    EXPECT_EQ(frame.GetControl("C.Use")->getPositionX(), 5);
    // The file says Visible="0" for this button, which doesn't count inside a Custom cell.
    EXPECT_TRUE(frame.GetControl("C.Use")->isVisible()) << "the cell's class hides what it doesn't need";
}

// Each fault is logged in one line. Controls beside the faulty one still work.
TEST(Layout, SurvivesWhatIsBroken) {
    struct {
        const char *controls, *line;
    } const cases[] = {
        {R"(<Labell Name="A" W="9" H="9"/>)", R"(<Labell Name="A">: an unknown kind of control, read as a Canvas)"},
        {R"(<Layer Name="A" W="9" H="9"/>)", R"(<Layer Name="A">: a Layer needs a Color of four numbers)"},
        {R"(<Custom Name="A" W="9" H="9" File="No.xml"/>)", R"(<Custom Name="A">: no such layout: ui/No.xml)"},
        {R"(<Canvas Name="A" W="9" H="9" Style="Test.xml"/>)",
         R"(<Canvas Name="A">: the layout holds itself: ui/Test.xml)"},
        {R"(<Image Name="A" W="9" H="9" Image="ui/no.png"/>)", "ui/Test.xml: A: no picture file: ui/no.png"},
        {R"(<Image Name="A" W="9" H="9" Background="{3,no}"/>)", "ui/Test.xml: A: no picture in the loaded sheets: no"},
    };
    for (const auto& [controls, line] : cases) {
        // A new Ui for each case, so that the single line expected below belongs to this fault.
        Ui ui;
        D_Frame& frame = ui.show(std::string(controls) + R"(<Label Name="Next" W="9" H="9" Text="works"/>)");
        EXPECT_EQ(frame.Get<D_Label>("Next")->GetText(), "works");
        const auto logged = ui.logged();
        ASSERT_EQ(logged.size(), 1u) << controls;
        // A line begins with the layout's file and ends with the control and its fault; what may
        // stand between them is left open.
        EXPECT_TRUE(logged[0].ends_with(line)) << logged[0];
        EXPECT_TRUE(logged[0].starts_with("ui/Test.xml")) << logged[0];
    }
}

TEST(Layout, FilesThatCannotBeReadGiveNoFrame) {
    Ui ui;
    ui.package.write("ui/Broken.xml", "<Layout Name=\"Broken\"><Label");
    ui.package.write("ui/Nameless.xml", "<Layout W=\"9\" H=\"9\"/>");
    ui.package.write("ui/Circle.xml",
                     R"(<Layout Name="Circle" Inherit="Circle.xml"><Canvas Name="A" W="9" H="9"/></Layout>)");
    // The three can't be loaded for different reasons: no file, a tag that breaks off, and a
    // layout without a name. Each gives null and one line that names the file.
    for (const char* file : {"ui/None.xml", "ui/Broken.xml", "ui/Nameless.xml"}) {
        EXPECT_EQ(D_UI::m_pThis->LoadFrame(file), nullptr) << file;
        const auto logged = ui.logged();
        ASSERT_EQ(logged.size(), 1u) << file;
        EXPECT_TRUE(logged[0].find(file) != std::string::npos) << logged[0];
    }
    // A layout that inherits itself is no such case: the circle is logged once, and the frame
    // still has its own controls.
    EXPECT_TRUE(ui.showFile("ui/Circle.xml").GetControl("A"));
    EXPECT_EQ(ui.logged().size(), 1u);
}

// Chats measure a text in one line before they wrap it.
TEST(Layout, ATextThatWrapsLaterAlsoBeginsAtTheRightInArabic) {
    constexpr int Width = 200, Height = 60;
    g_Lang = 15;
    Canvas canvas(Width, Height);
    auto* label = autorelease(new D_Label(Width, Height));
    // Left is asked for on purpose; in this language the text has to begin at the right
    // nevertheless.
    label->SetHorizontalAlignment(Text_Left);
    label->SetFontSize(20);
    canvas.scene()->addChild(label);
    // The text is first laid out in one line and then, with wrapping on, once more in the same
    // label, so an alignment lost between the two rounds would show in the picture.
    for (bool wraps : {false, true}) {
        label->SetMultline(wraps);
        label->SetText("xxx\nx", true);
    }
    const Image drawn = seen();
    // Starts beyond the last column, so a picture without any drawn pixel leaves it at 200 and
    // fails the last check.
    int left = Width;
    for (size_t i = 0; i < drawn.pixels.size(); i += 4)
        if (drawn.pixels[i]) left = std::min(left, int(i / 4) % drawn.width);
    // A pixel takes four bytes, so byte 2404 belongs to pixel 601, which is column 1 in a picture
    // 200 wide. The smallest column with something drawn is the text's left edge, and three
    // letters that begin at the right leave the left half empty.
    EXPECT_GT(left, Width / 2);
    EXPECT_LT(left, Width) << "nothing was drawn";
}
