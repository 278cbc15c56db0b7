/*
 * Builds list boxes and checks how their rows are filled, reused, scrolled, dragged and laid out
 * from a template. ListTest shows a list with room for five rows; its filler writes each row's
 * number and click handler and records the span it was asked for. take() hands over the recorded
 * spans and clears them, and seen() reads the row texts in view from top to bottom. The later
 * tests show layouts of their own, for repeated cells, missing sizes or templates, held pictures
 * and the scroll directions.
 */
#include "engine/Action.h"
#include "tests/support/Canvas.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox_Binder.h"

using namespace engine;

namespace {

constexpr const char* List = R"(
    <ListBox Name="List" W="100" H="500"><Template Name="Row" W="100" H="100">
        <Label Name="Text" W="100" H="40"/><Canvas Name="Button" W="50" H="50" Touch="1"/>
    </Template></ListBox>)";

struct ListTest : testing::Test {
    ListTest() : frame(ui.show(List)), list(*frame.Get<D_ListBox>("List")) {}

    // Fills the rows from from up to, but not including, to. The handler captures i by value, so
    // each button reports its own row.
    void fill(int from, int to) {
        filled.emplace_back(from, to);
        for (int i = from; i < to; ++i) {
            list.Data(i)->Text("Text", "%d", i);
            list.Data(i)->Click("Button", [this, i] { clicked = i; });
        }
    }
    using Spans = std::vector<std::pair<int, int>>;
    // Leaves filled empty, so the next call returns only the spans that came since this one.
    Spans take() { return std::exchange(filled, {}); }
    D_ListBox::Fill filler() { return {this, &ListTest::fill}; }
    std::string seen() {  // the texts from the top of the view to its bottom
        std::map<float, std::string> texts;
        for (Node* row : list.GetTableView()->getContainer()->getChildren()) {
            // y is the row's lower edge in the list's space and grows upwards. A row 100 high at
            // -100 or at 500 only touches the view of 500, so both bounds are exclusive.
            const float y = list.toNode(row->toWorld({})).y;
            // The negated height sorts the map from the top down: row 0 at 400 gets the key -400
            // and comes before row 1 at 300.
            if (y > -100 && y < 500) texts[-y] = static_cast<D_Canvas*>(row)->Get<D_Label>("Text")->GetText();
        }
        std::string all;
        for (const auto& [y, text] : texts) all += text + " ";
        return all;
    }

    Ui ui;
    D_Frame& frame;
    D_ListBox& list;
    Spans filled;
    int clicked = -1;
};

}  // namespace

TEST_F(ListTest, FillsTheFirstScreenAtOnceAndTheRestOverTheFrames) {
    int firstBuild = 0;
    list.SetFirstBuildCallback([&](int rows) { firstBuild = rows; });
    // Nothing is filled during the call. The first frame fills rows 0 to 5, one more than fits,
    // and the other 24 follow in spans of 10, 10 and 4.
    EXPECT_TRUE(list.Build(30, filler(), 3));
    EXPECT_EQ(take(), Spans());
    ui.frames();
    EXPECT_EQ(take(), Spans({{0, 6}}));
    EXPECT_EQ(firstBuild, 6);
    ui.frames(3);
    EXPECT_EQ(take(), Spans({{6, 16}, {16, 26}, {26, 30}}));
    EXPECT_EQ(seen(), "0 1 2 3 4 ");

    // Of the 30 rows already made, 10 are used again and 20 wait as free items. The build of 30
    // below takes those back, so it too is filled at once.
    EXPECT_TRUE(list.Build(10, filler()));
    EXPECT_EQ(take(), Spans({{0, 10}})) << "rows that are used again are filled at once";
    EXPECT_EQ(list.GetFreeItems().size(), 20u);
    EXPECT_TRUE(list.Build(30, filler()));
    EXPECT_EQ(take(), Spans({{0, 30}}));
    EXPECT_FALSE(list.Build(0, filler()));
    EXPECT_EQ(list.Count(), 0);
}

TEST_F(ListTest, ANewBuildForgetsWhatWasStillToBeFilled) {
    list.Build(30, filler());
    // Replaces a build whose filling is still pending. These eight rows have no filler and must be
    // visible all the same.
    list.Build(8);
    for (D_Canvas* row : list.GetItems()) EXPECT_TRUE(row->isVisible());
    list.Build(30, filler(), 30);
    ui.frames();
    take();
    list.Build(0);
    // The new rows make the old indices valid again, so a span left over from the build of 30
    // would be filled and recorded here.
    for (int i = 0; i < 20; ++i) list.Append();
    ui.frames(3);
    EXPECT_EQ(take(), Spans());
}

TEST_F(ListTest, WhatARowDoesGoesOnWhenItIsSeenAgain) {
    list.Build(20);
    bool isDone = false;
    list.Data(0)->runAction(act::sequence({act::delay(0.5f), act::call([&] { isDone = true; })}));
    // Row 0 leaves the view before its half second is over. The action must stand still for these
    // 30 frames and finish once the row is back in sight.
    list.AdjustViewAtIndex(19);
    ui.frames(30);
    EXPECT_FALSE(isDone);
    list.AdjustViewAtIndex(0);
    ui.frames(30);
    EXPECT_TRUE(isDone);
}

TEST_F(ListTest, ScrollsAndTellsTapsFromDrags) {
    list.Build(20, filler());
    ui.frames(2);
    // A fixed point on the screen, which lies over other rows once the list has scrolled.
    const Point second = ui.middle(list.Data(1)->GetControl("Button"));
    ui.tap(second);
    EXPECT_EQ(clicked, 1);
    ui.drag(second, {0, 5}, 1);
    EXPECT_EQ(std::exchange(clicked, -1), 1);

    ui.drag(second, {0, 20}, 4);
    EXPECT_EQ(clicked, -1) << "a drag clicks nothing, even where it ends on the button it began on";
    list.Data(3)->GetControl("Button")->TriggerClick();
    EXPECT_EQ(std::exchange(clicked, -1), 3) << "the game itself clicks whatever was dragged";
    list.AdjustViewAtIndex(0);
    // The rows are read while the finger is still down: 100 up is exactly one row, with no run-on
    // after a lift.
    ui.press(second);
    ui.move(second + Point(0, 100));
    EXPECT_EQ(seen(), "1 2 3 4 5 ");
    ui.lift();

    // Row 19 can't reach the top of the view because the list ends there, so the last five rows
    // show.
    list.AdjustViewAtIndex(19);
    EXPECT_EQ(seen(), "15 16 17 18 19 ");
    list.AdjustViewAtIndex(10, false, Adjust_Center);
    EXPECT_EQ(seen(), "8 9 10 11 12 ");
    list.AdjustViewAtIndex(10, false, Adjust_End);
    EXPECT_EQ(seen(), "6 7 8 9 10 ");

    // Taken with 20 rows and handed to a build of 25, whose content is 500 taller.
    const Point offset = list.GetViewOffset();
    list.Build(25, true, offset, filler());
    ui.frames(2);
    EXPECT_EQ(seen(), "6 7 8 9 10 ") << "the same rows stay in sight";

    list.Build(3, filler());
    ui.drag(second, {0, -200});
    ui.frames(30);
    EXPECT_EQ(seen(), "0 1 2 ") << "what fits doesn't scroll";
    // Three rows are 300 high in a view of 500, which leaves an offset of 500 - 300 = 200.
    EXPECT_EQ(list.GetViewOffset(), Point(0, 200)) << "and stands at the top";
}

TEST_F(ListTest, AFingerThatStopsItInFullFlightClicksNothing) {
    list.Build(200, filler());
    ui.frames(30);
    // Flings the list from its top, lets it run for the given frames, then taps a button in sight.
    // The tap has to stop the list in any case; the result tells whether it also clicked.
    const auto tapAfter = [&](int frames) {
        list.AdjustViewAtIndex(0);
        ui.drag({25, 100}, {0, 300}, 5);
        ui.frames(frames);
        const float before = list.GetViewOffset().y;
        // Cleared after the fling, so only the tap below can set it.
        clicked = -1;
        // The row is looked up at this moment, because the flight decides which rows are in sight.
        ui.tap(list.Data(list.GetTableView()->GetFirstInSight() + 2)->GetControl("Button"));
        ui.frames(5);
        EXPECT_EQ(list.GetViewOffset().y, before) << "it stops";
        return clicked != -1;
    };
    EXPECT_FALSE(tapAfter(2));
    EXPECT_TRUE(tapAfter(45)) << "it only crawls on";
}

TEST_F(ListTest, PullingPastTheTopIsTold) {
    list.Build(20, filler());
    int pulls = 0;
    list.GetTableView()->SetScrollOutCallBack([&] { ++pulls; });
    // A pull of 40 stays silent and one of 80 is told. The frames between them let the list
    // settle, so the two pulls don't add up.
    ui.drag({50, 300}, {0, -40});
    ui.frames(60);
    EXPECT_EQ(pulls, 0);
    ui.drag({50, 300}, {0, -80});
    EXPECT_EQ(pulls, 1);
    ui.frames(60);
    EXPECT_EQ(seen(), "0 1 2 3 4 ") << "and it springs back";

    const float top = list.GetViewOffset().y;
    ui.press({50, 300});
    ui.move({50, 220});
    EXPECT_LT(list.GetViewOffset().y, top);
    // The frame is disabled while the finger still holds the list 80 below its rest, and the list
    // must spring back even so.
    frame.SetEnabled(false);
    ui.lift();
    ui.frames(60);
    EXPECT_FLOAT_EQ(list.GetViewOffset().y, top) << "also when a window has opened over it meanwhile";
}

TEST_F(ListTest, ALazyListHasAsManyCellsAsAreSeen) {
    list.SetUseLazyMode(true);
    list.Build(10000, filler());
    ui.frames(2);
    EXPECT_EQ(take(), Spans({{0, 6}}));
    // Scrolls through many rows first, so cells that weren't handed on would pile up and show in
    // the count below.
    for (int i = 0; i < 30; ++i) {
        ui.drag({50, 100}, {0, 350}, 5);
        ui.frames(5);
    }
    list.AdjustViewAtIndex(5000);
    EXPECT_EQ(seen(), "5000 5001 5002 5003 5004 ");
    int rowsWithCells = 0;
    // All 10000 rows exist, but only those with cells have controls. A view of 500 cuts at most
    // six rows of 100, so 7 leaves one to spare.
    for (D_Canvas* row : list.GetItems()) rowsWithCells += !row->GetControls().empty();
    EXPECT_LE(rowsWithCells, 7);
    ui.tap(ui.middle(list.Data(5002)->GetControl("Button")));
    EXPECT_EQ(clicked, 5002);
}

TEST(Lists, RepeatTheirCellOverTheRow) {
    Ui ui;
    struct {
        const char *list, *cell;
        // The x of Cell1, Cell2 and so on. With CellSpace 40 a third cell would start at 10 + 2 *
        // 220 = 450 and end at 630, past the row's 600, so two remain and spread out to margins of
        // 10. Right="10" starts at 600 - 10 - 180 = 410 and goes leftwards, while Right="410"
        // starts at 10 and goes rightwards.
        std::vector<float> places;
    } const cases[] = {{"", R"(X="10")", {10, 210, 410}},
                       {R"(CellSpace="40")", R"(X="10")", {10, 410}},
                       {"", R"(Right="10")", {410, 210, 10}},
                       {"", R"(Right="410")", {10, 210, 410}}};
    for (const auto& [list, cell, places] : cases) {
        SCOPED_TRACE(testing::Message() << list << " " << cell);
        ui.show(std::string(R"(<ListBox Name="List" W="600" H="400" )") + list +
                R"(><Template Name="Row" W="600" H="100"><Canvas Name="Cell" W="180" H="100" )" + cell +
                "/></Template></ListBox>");
        // No row has been built yet: the template itself already holds the copies.
        D_Canvas* row = ui.get<D_ListBox>("List").GetTemplate();
        ASSERT_EQ(row->GetControls().size(), places.size());
        for (size_t i = 0; i < places.size(); ++i)
            EXPECT_EQ(row->GetControl("Cell" + std::to_string(i + 1))->getPositionX(), places[i]);
    }
}

TEST(Lists, GiveEachRowWhatItsTemplateShows) {
    Ui ui;
    ui.package.write("a.png", picture({"R"}));
    ui.show(R"(<ListBox Name="List" W="100" H="100"><Template Name="Row" W="100" H="50">
        <Canvas Name="Cell" W="50" H="50" Background="{1,a.png}"><Label Name="New" W="9" H="9" Visible="0"/></Canvas>
        </Template></ListBox>)");
    auto& list = ui.get<D_ListBox>("List");
    // The first round leaves the cells grey with New showing. The second build must bring back
    // what the template says.
    for (int build = 0; build < 2; ++build) {
        list.Build(2);
        for (const char* name : {"Cell1", "Cell2"}) {
            auto* cell = list.Data(1)->Get<D_Canvas>(name);
            EXPECT_FALSE(cell->IsGray());
            EXPECT_FALSE(cell->GetControl("New")->isVisible());
            cell->SetGray(true);
            cell->Visible("New");
        }
    }
}

TEST(Lists, HoldThePicturesOfTheRowsInSight) {
    Ui ui;
    for (const char* name : {"a.png", "b.png"}) ui.package.write(name, picture({"R"}));
    ui.show(R"(<ListBox Name="List" W="100" H="99"><Template Name="Row" W="100" H="50">
        <Canvas Name="Cell" W="90" H="50"><Image Name="Icon" W="9" H="9" Image="a.png"/></Canvas></Template></ListBox>)");
    auto& list = ui.get<D_ListBox>("List");
    const auto icon = [&](int row) { return list.Data(row)->Get<D_Image>("Cell.Icon"); };
    // Joins the numbers of the rows whose icon holds a picture. Nine rows keep each number to one
    // digit.
    const auto held = [&] {
        std::string rows;
        for (int i = 0; i < list.Count(); ++i) rows += icon(i)->GetImage() ? std::to_string(i) : "";
        return rows;
    };
    list.Build(9);
    // Every row is given a new picture, but only the two in sight may load it.
    for (int i = 0; i < 9; ++i) icon(i)->SetImage("b.png");
    EXPECT_EQ(held(), "01");
    list.AdjustViewAtIndex(8);
    EXPECT_EQ(held(), "78");
}

TEST(Lists, StayEmptyWithoutARowSize) {
    Ui ui;
    ui.show(R"(<ListBox Name="List" W="100" H="100"><Template Name="Row"/></ListBox>)");
    // The template has no width or height, so Build fails and Append returns null.
    EXPECT_FALSE(ui.get<D_ListBox>("List").Build(3));
    EXPECT_EQ(ui.get<D_ListBox>("List").Append(), nullptr);
}

TEST(Lists, HaveEmptyRowsWithoutATemplate) {
    Ui ui;
    ui.show(R"(<ListBox Name="List" W="100" H="100"/>)");
    auto& list = ui.get<D_ListBox>("List");
    ASSERT_TRUE(list.Append());
    // The build replaces the appended row: 3 rows, not 4.
    list.Build(3);
    EXPECT_EQ(list.Count(), 3);
}

TEST(Lists, FillInAllDirections) {
    Ui ui;
    struct {
        const char* attributes;
        Point first, last;  // the places of rows 0 and 9 when they are brought into view
    } const cases[] = {
        {R"(ScrollViewDir="1")", {0, 200}, {0, 0}},
        {R"(ScrollViewDir="1" VFillOrder="1")", {0, 0}, {0, 200}},
        {R"(ScrollViewDir="0")", {0, 0}, {200, 0}},
        {R"(ScrollViewDir="0" HFillOrder="1")", {200, 0}, {0, 0}},
    };
    for (const auto& [attributes, first, last] : cases) {
        ui.show(std::string(R"(<ListBox Name="List" W="300" H="300" )") + attributes +
                R"(><Template Name="Row" W="100" H="100"/></ListBox>)");
        auto& list = ui.get<D_ListBox>("List");
        list.Build(10);
        // Checked straight after the build, so this is also where an unscrolled list starts. y
        // counts from below, so 200 is the top place for a row of 100 in a list of 300.
        EXPECT_EQ(list.toNode(list.Data(0)->toWorld({})), first) << attributes;
        list.AdjustViewAtIndex(9);
        EXPECT_EQ(list.toNode(list.Data(9)->toWorld({})), last) << attributes;
    }
}
