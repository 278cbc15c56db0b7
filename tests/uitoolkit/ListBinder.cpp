/*
 * Binds items to a list through a binder and checks the cells, the highlight, the page requests
 * and the stored items that result. Screen shows the list and supplies the two callbacks: one
 * writes an item's id into a cell's label, the other records a click and may refuse it. BinderTest
 * puts such a screen, with three cells a row, under a fixture, while the plain tests bring their
 * own row layouts. Screen::bind also runs two frames before the cells are looked at; the paging
 * tests call the binder directly.
 */
#include "tests/support/Ui.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox_Binder.h"

using namespace engine;

namespace {

struct Item {
    int id;
    // Equality goes by id, which lets the tests compare whole vectors of items.
    bool operator==(const Item&) const = default;
};

// A screen with a list.
struct Screen : D_Paths {
    explicit Screen(const std::string& row)
        : frame(ui.show(FormatText(
              R"(<ListBox Name="List" W="300" H="300"><Template Name="Row" W="300" H="100">%s</Template></ListBox>)",
              {row}))) {
        items.Bind(this, "List", &Screen::fill);
        items.OnClick(this, &Screen::choose);
    }
    D_Control* GetControl(std::string_view path) override { return frame.GetControl(path); }
    std::string _describe() const override { return "Screen"; }

    void fill(D_Canvas& cell, const Item& item) { cell.Text("Text", "%d", item.id); }
    // Refuses 13 by returning false, but stores the id first, so a test can tell a refused click
    // from one that never came.
    bool choose(const Item& item) {
        chosen = item.id;
        return item.id != 13;
    }
    void bind(std::vector<Item> all, bool rehighlight = false) {
        items.BindItemDatas(all, false, 1, rehighlight);
        ui.frames(2);
    }
    // Returns the first marked index, so a second mark further on would go unnoticed. The cell
    // layout must contain CanvasSelected.
    int marked() {  // the index of the cell that shows its mark, or -1
        for (int i = 0; i < items.Count(); ++i)
            if (items.GetCellByIndex(i)->GetControl("CanvasSelected")->isVisible()) return i;
        return -1;
    }

    // Declared before frame, whose initialiser calls ui.show: members are initialised in the order
    // of their declaration.
    Ui ui;
    D_Frame& frame;
    D_ListBox_Binder<Item> items;
    int chosen = 0;
};

struct BinderTest : testing::Test, Screen {  // three cells in a row
    // A cell 100 wide fits three times into the row of 300, and the copies are numbered from
    // CanvasCell1.
    BinderTest()
        : Screen(R"(<Canvas Name="CanvasCell" W="100" H="100" Touch="1"><Label Name="Text" W="50" H="20"/>
                        <Canvas Name="CanvasSelected" W="9" H="9" Visible="0"/></Canvas>)") {}
};

}  // namespace

TEST_F(BinderTest, FillsCellsAndHidesTheEmptyPlaces) {
    // Seven items take three rows of 3, 3 and 1, so the last row shows only its first cell.
    bind({{1}, {2}, {3}, {4}, {5}, {6}, {7}});
    D_ListBox& list = *Get<D_ListBox>("List");
    EXPECT_EQ(list.Count(), 3);
    EXPECT_TRUE(list.Data(2)->GetControl("CanvasCell1")->isVisible());
    EXPECT_FALSE(list.Data(2)->GetControl("CanvasCell2")->isVisible());
    bind({{1}, {2}});
    EXPECT_EQ(list.Count(), 1);
    EXPECT_TRUE(list.Data(0)->GetControl("CanvasCell2")->isVisible());

    // The third item fills the free place in row 0, and the fourth opens row 1.
    items.AppendCell({3});
    items.AppendCell({4});
    EXPECT_EQ(list.Count(), 2);
    // Item 3 is the first cell of row 1, and its tag is 0, not 3.
    EXPECT_EQ(items.GetCellByIndex(3)->getTag(), 0);
}

TEST(ListBinder, ShowsACellThatTheLayoutHidesUntilItIsFilled) {
    Screen screen(R"(<Canvas Name="CanvasCell1" W="300" H="50" Visible="0"><Label Name="Text" W="9" H="9"/></Canvas>)");
    screen.bind({{1}});
    EXPECT_TRUE(screen.items.GetCellByIndex(0)->isVisible());
}

TEST_F(BinderTest, HighlightsTheChosenItemAndFindsItAgain) {
    bind({{11}, {12}, {13}, {14}});
    ui.tap(ui.middle(items.GetCellByIndex(1)));
    EXPECT_EQ(chosen, 12);
    EXPECT_EQ(marked(), 1);
    chosen = 0;
    ui.tap(ui.middle(items.GetCellByIndex(1)));
    EXPECT_EQ(chosen, 0) << "the highlighted cell isn't clicked again";
    // Item 13 is the one that choose refuses, so chosen changes while the mark stays at index 1.
    ui.tap(ui.middle(items.GetCellByIndex(2)));
    EXPECT_EQ(chosen, 13);
    EXPECT_EQ(marked(), 1) << "a refused click leaves the highlight";

    // The order is reversed, so 12 moves from index 1 to 2 and has to be found by its value.
    // chosen goes from 13 back to 12, which shows that choose is called again.
    bind({{14}, {13}, {12}, {11}}, true);
    EXPECT_EQ(chosen, 12);
    EXPECT_EQ(marked(), 2);
    bind({{1}, {2}});
    EXPECT_EQ(marked(), -1);
    // Selecting by index calls choose too: index 2 holds item 9. This doesn't go through bind, so
    // the frames are run here.
    items.BindAndSelect({{7}, {8}, {9}}, 2);
    ui.frames(2);
    EXPECT_EQ(chosen, 9);
    EXPECT_EQ(marked(), 2);
}

TEST_F(BinderTest, AsksForTheNextPageAtTheEndOfTheList) {
    std::vector<int> asked;
    items.OnAddIn([&](int page) { asked.push_back(page); }, 5);
    // Fifteen items make five rows and only three fit in the view, so nothing is asked until row
    // 4, the last, is brought into sight.
    items.BindItemDatasOnAddIn(std::vector<Item>(15), 0);
    EXPECT_EQ(asked, std::vector<int>());
    Get<D_ListBox>("List")->AdjustViewAtIndex(4);
    EXPECT_EQ(asked, std::vector<int>{1});
}

TEST_F(BinderTest, AsksAgainForAPageThatNeverCame) {
    std::vector<int> asked;
    items.OnAddIn([&](int page) { asked.push_back(page); }, 1);
    items.BindItemDatasOnAddIn({{0}}, 0);
    // Page 1 is never delivered. Two rounds of hiding and showing must leave two requests for it
    // in all.
    for (int visit = 0; visit < 2; ++visit) {
        Get<D_ListBox>("List")->setVisible(false);
        Get<D_ListBox>("List")->setVisible(true);
    }
    EXPECT_EQ(asked, (std::vector<int>{1, 1}));
}

TEST_F(BinderTest, PutsPagesInTheirPlaces) {
    std::vector<Item> released;
    // With 6 as the page size, page 1 starts at index 1 * 6 = 6.
    items.OnAddIn([](int) {}, 6);
    items.OnRelease([&](std::vector<Item>& gone) { released = gone; });
    items.BindItemDatasOnAddIn({{0}, {1}, {2}, {3}, {4}, {5}}, 0);
    items.BindItemDatasOnAddIn({{6}, {7}, {8}, {9}, {10}, {11}}, 1);
    // Page 1 comes again, shorter and with a total of 9: 60 and 70 replace indices 6 and 7, 8
    // stays at index 8, and 9, 10 and 11 lie past the total and go to OnRelease.
    items.BindItemDatasOnAddIn({{60}, {70}}, 1, 9);
    items.BindItemDatasOnAddIn({{80}}, -1);  // there is no such place
    EXPECT_EQ(items.GetItems(), (std::vector<Item>{{0}, {1}, {2}, {3}, {4}, {5}, {60}, {70}, {8}}));
    EXPECT_EQ(released, (std::vector<Item>{{9}, {10}, {11}}));
    EXPECT_EQ(Get<D_ListBox>("List")->Count(), 3);
    // An empty page 0 empties the whole list.
    items.BindItemDatasOnAddIn({}, 0);
    EXPECT_EQ(items.Count(), 0);
}

TEST(ListBinder, APressDoesntMeanTheItemThatMovesUnderIt) {
    Screen screen(R"(<Canvas Name="Item" W="300" H="100"><Label Name="Text" W="9" H="9"/>
                         <Canvas Name="Button" W="50" H="50" Touch="1"/></Canvas>)");
    screen.items.BindItemDatasOnAddIn({{1}, {2}, {3}}, 0);
    screen.ui.frames(2);
    // The items change between press and lift. At place 0 item 1 stays where it was, so the click
    // counts. At place 1 the first round has left item 3, which becomes item 2 under the finger,
    // so the click is dropped.
    for (const auto& [place, isClicked] : {std::pair(0, true), {1, false}}) {
        bool clicked = false;
        D_Canvas* cell = screen.items.GetCellByIndex(place);
        cell->Click("Button", [&] { clicked = true; });
        screen.ui.press(screen.ui.middle(cell->GetControl("Button")));
        screen.items.BindItemDatasOnAddIn({{1}, {place ? 2 : 3}}, 0);
        screen.ui.lift();
        EXPECT_EQ(clicked, isClicked) << place;
    }
}

TEST(ListBinder, AListWithoutCellsTakesPagesAndShowsNothing) {
    Screen screen("");
    // The second total cuts the stored items from 3 to 1, although the empty template offers no
    // cell to fill.
    for (int total : {3, 1}) screen.items.BindItemDatasOnAddIn({{1}, {2}, {3}}, 0, total);
    EXPECT_EQ(screen.items.Count(), 1);
}

// A layout may have a cell for each item, or the item itself as the cell, alone or side by side with others.
TEST(ListBinder, AnItemIsFoundInItsCellOrAsTheCellItself) {
    // Hides the struct of the same name inside this test, so the items below are written as bare
    // braces.
    constexpr const char* Item =
        R"(<Canvas Name="Item" W="%d" H="100"><Label Name="Text" W="9" H="9"/><Label Name="Item2" W="9" H="9"/></Canvas>)";
    for (const std::string& row :
         {FormatText(Item, {300}), FormatText(Item, {100}),
          R"(<Canvas Name="CanvasCell1" W="300" H="100">)" + FormatText(Item, {300}) + "</Canvas>"}) {
        Screen screen(row);
        screen.bind({{11}, {12}, {14}});
        D_Canvas* cell = screen.items.GetCellByIndex(1);
        ASSERT_TRUE(cell->GetControl("Item.Text")) << row;
        // The path "Item" must lead to the canvas that holds Text, whether that is the cell itself
        // or a child of it.
        EXPECT_EQ(cell->GetControl("Item"), cell->GetControl("Item.Text")->GetCanvas()) << row;
        // Item2 is a label inside the cell here and must not be taken for the second copy of a
        // repeated Item.
        EXPECT_EQ(cell->GetControl("Item.Item2")->GetKind(), Kind_Label) << row;
        EXPECT_FALSE(cell->GetControl("It")) << row;
    }
}

TEST(ListBinder, TakesTheCellsOfAnyLayout) {
    const auto cell = [](const char* name, int x) {
        return FormatText(
            R"(<Canvas Name="%s" X="%d" W="100" H="100" Touch="1"><Label Name="Text" W="50" H="20"/></Canvas>)",
            {name, x});
    };
    const std::string ground = R"(<Image Name="Ground" W="300" H="100"/>)",
                      pair = cell("Hero_1", 0) + cell("Hero_2", 100),
                      row = R"(<Canvas Name="ListRow" W="300" H="100">)";
    struct {
        std::string row;
        const char* second;  // the second item's place in its row, and the row's number
        // Two cells side by side put the second item in row 0. A single cell beside other controls
        // isn't repeated, even at 100 wide, so the second item is in row 1.
        int at;
    } const cases[] = {
        {pair, "Hero_2", 0},
        {ground + pair, "Hero_2", 0},
        {row + pair + "</Canvas>", "ListRow.Hero_2", 0},
        {cell("Item0", 0) + cell("Item1", 100), "Item1", 0},
        {R"(<Canvas Name="ItemCanvas" W="300" H="100" Touch="1"><Label Name="Text" W="9" H="9"/></Canvas>)",
         "ItemCanvas", 1},
        {R"(<Label Name="Text" W="9" H="9"/><Image Name="Hot" W="9" H="9"/>)" + cell("Item", 0), "Item", 1},
        {R"(<Image W="300" H="100"/>)" + cell("Goods", 0), "Goods", 1},
        {ground + cell("ItemCanvas", 0), "ItemCanvas", 1},
        {ground + row + pair + "</Canvas>", "ListRow.Hero_2", 0},
    };
    for (const auto& [row, second, at] : cases) {
        Screen screen(row);
        screen.bind({{11}, {12}, {14}});
        // The tap finds its target by the layout path, not through the binder, so a wrong pairing
        // of items and cells shows up.
        screen.ui.tap(screen.ui.middle(screen.Get<D_ListBox>("List")->Data(at)->GetControl(second)));
        EXPECT_EQ(screen.chosen, 12) << row;
        EXPECT_EQ(screen.items.GetCellByIndex(1)->Get<D_Label>("Text")->GetText(), "12") << row;
    }
}
