// The developers' map editor, used by touches.
#include "Classes/UI/Developer/MapEdit.h"

#include <filesystem>

#include "Classes/DBC/GetTextInfo.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Drives the map editor by taps and typed text, then compares what the world data holds with what
// was drawn and with the .xml and .data files on disk. The tests set a grid, click a mode, choose
// textures and touch cells; lands, covered cells, nations, birthplaces and decorations are then
// read from StaticDB_Thorns. Reading and saving go by the name in #EditRead, which the fixture
// fills with one of its own, so a test that uses another name has to type it first.
constexpr const char *Editor = "MapEdit", *Question = "AlertSimpleFrame", *Ok = "CanvasBaseMain.CanvasButtons.ButtonOK";
StaticDB_Thorns* world() { return StaticDB_Thorns::m_pThis; }

struct MapEditor : testing::Test {
    MapEditor() {
        game.enterCity();
        open();
        type("#EditRead", name);
    }
    // The two-file cleanup also copes with a test that saved nothing, because remove() just
    // returns false for a missing path. It deletes an empty folder too, which is what
    // AFailureTakesNothingFromHim leaves in place of the .xml file.
    ~MapEditor() override {
        for (const char* ending : {".xml", ".data"}) std::filesystem::remove(file(ending));
    }

    void open() {
        MapEdit::m_pThis->Show();
        game.run(0.3f);
    }
    std::string file(const std::string& ending) const {
        return engine::Files::instance()->fullPath("kq_data") + "/" + name + ending;
    }
    // A file that can't be read counts as empty text.
    std::string read(const std::string& ending) { return engine::Files::instance()->read(file(ending)).value_or(""); }
    void type(const char* box, const std::string& text) { MapEdit::m_pThis->Get<D_EditBox>(box)->SetText(text); }
    void click(const std::string& path) { game.tap(Editor, path); }
    // The typed numbers take effect with #Refresh. If painted lands would be lost, the editor
    // first asks, and the old grid stays until the question is answered.
    void setGrid(int columns, int rows) {
        type("#EditX", std::to_string(columns));
        type("#EditY", std::to_string(rows));
        type("#EditWidth", "60");
        type("#EditHeight", "40");
        click("#Refresh");
    }
    // Clicks the kind first, so that the list shows its textures. They lie three to a row, with
    // rows counted from 0 and items from 1: texture 4 is row 4 / 3 = 1 and Item 4 % 3 + 1 = 2.
    void choose(const char* kind, int texture) {
        click(kind);
        click("#ListBox[" + std::to_string(texture / 3) + "].ItemCanvas.Item" + std::to_string(texture % 3 + 1) +
              ".Touch");
    }
    void touch(int x, int y) {
        const engine::Point at = MapEdit::m_pThis->GetScreenPoint(x, y);
        game.tap(at);
    }
    // A land is filed under one cell, the middle one for a building. The other cells that a
    // building covers give 0 here and are found in the list of occupied cells.
    i32 cityAt(int x, int y) {
        const MapEdit_Data* land = world()->GetMapEdit_LandListData(world()->GetMapEdit_MapXML().GetMapCellID(x, y));
        return land ? land->CityId : 0;
    }

    Game game;
    // The process id keeps test runs that go on side by side from writing the same files.
    const std::string name = "Test" + std::to_string(getpid());
};

}  // namespace

TEST_F(MapEditor, WhatIsDrawnByTouchesIsReadAgainAsItWas) {
    setGrid(6, 4);
    click("#Smear");
    choose("#Resource", 0);  // food of level 1
    type("#EditRange", "2");
    touch(1, 1);  // only four cells, because the rest of the square lies outside the map
    choose("#Building", 0);
    touch(4, 3);
    click("#International");
    // The choice of row 2 outlasts the change of mode below, so the nation's ground and the
    // birthplace both get the value 2.
    click("#InternationalBox[2].ItemCanvas.Item.CheckBox");
    touch(1, 1);
    click("#CSModeAdd");
    touch(1, 1);
    click("#Smear");
    choose("#Decorate", 1);
    touch(6, 1);

    // Runs once on the drawn map and again on the map that was read back, so both have to pass the
    // very same checks.
    const auto expectAll = [&] {
        EXPECT_EQ(cityAt(1, 1), 101);
        EXPECT_EQ(cityAt(2, 2), 101);
        EXPECT_EQ(cityAt(3, 1), 0);
        // Four cells of food and one building. The building covers nine cells: its middle is the
        // land, and the other eight are counted as occupied below.
        EXPECT_EQ(world()->GetMapEdit_LandList().size(), 5u);
        EXPECT_EQ(world()->GetCityData(cityAt(4, 3))->CityType, 4);
        EXPECT_EQ(world()->GetMapEdit_OccupyCellList().size(), 8u);
        // Cell ids run row by row from 1. With six columns, cell 9 is (3,2) and its building's
        // middle is (4,3), that is (3 - 1) * 6 + 4 = 16.
        EXPECT_EQ(world()->GetMapEdit_OccupyCellListByCellId(9), 16);
        EXPECT_EQ(world()->GetMapEdit_NationList(), (std::map<i32, i32>{{1, 2}}));
        EXPECT_EQ(world()->GetMapEdit_BornList(), (std::map<i32, i32>{{1, 2}}));
        // A failed ASSERT leaves just this lambda, not the test. It has to come before the next
        // line, which would otherwise read from an empty list.
        ASSERT_EQ(world()->GetMapEdit_DecorateList().size(), 1u);
        EXPECT_EQ(world()->GetMapEdit_DecorateList()[0].File, "mountains2");
    };
    expectAll();
    click("#Save");
    // Kept in memory, because the second save below writes over the same two files.
    const std::string xml = read(".xml"), data = read(".data");
    click("#Delete");
    click("#Resource");
    // A range of 9 around (3,2) reaches past every edge of the 6 by 4 grid, so one touch erases
    // the food and the building with its covered cells.
    type("#EditRange", "9");
    touch(3, 2);
    EXPECT_TRUE(world()->GetMapEdit_LandList().empty());
    EXPECT_TRUE(world()->GetMapEdit_OccupyCellList().empty());
    // Another grid makes sure that reading brings back the size as well. Cell ids depend on the
    // number of columns, so with a wrong width the checks would look at other cells.
    setGrid(3, 3);
    click("#Read");
    game.tap(Question, Ok);  // agrees to lose the changes
    // The grid has 6 * 4 = 24 cells, and one of them belongs to row 2, which leaves 23 for row 0.
    EXPECT_EQ(game.text(Editor, "#InternationalBox[0].ItemCanvas.Item.LabN"), "23");
    expectAll();
    click("#Save");
    EXPECT_EQ(read(".xml"), xml);
    EXPECT_EQ(read(".data"), data);
}

// After each failure the editor shows a message, and the map stays as it was.
TEST_F(MapEditor, AFailureTakesNothingFromHim) {
    enum { BadName = 984010, NoMap = 984012, NotSaved = 984014, OtherFile = 984015, OtherGrid = 984016 };
    setGrid(6, 4);
    click("#Smear");
    choose("#Resource", 0);
    touch(3, 2);
    // Clicks the button with this name in the box, then checks the message and that the food
    // painted at (3,2) is still there. The name is printed if a check fails.
    const auto expect = [&](const char* button, const std::string& map, u32 told) {
        type("#EditRead", map);
        click(button);
        EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(told)) << map;
        EXPECT_EQ(cityAt(3, 2), 101) << map;
    };
    const auto* files = engine::Files::instance();
    expect("#Read", name, NoMap);
    // The text breaks off in the middle of an attribute, as after a write that was cut short.
    files->write(file(".xml"), "<Config CellX=\"9\" CellY=\"9\"><NationArea/><Born/><Lands><A Id=");
    expect("#Read", name, NoMap);
    // This one is complete XML, but 9999999 columns by 9 rows would make 89,999,991 cells. It is
    // refused with the same message as a missing map.
    files->write(file(".xml"),
                 "<Config CellX=\"9999999\" CellY=\"9\" CellWidth=\"9\" CellHeight=\"9\"><NationArea/>"
                 "<Born/><Lands/><Decorates/></Config>");
    expect("#Read", name, NoMap);
    // The name becomes part of a path, so one that climbs out of the folder or starts at the root
    // is refused, both for reading and for saving.
    for (const char* bad : {"", "../other", "/tmp/a", "aNameThatIsFarTooLong"}) {
        expect("#Read", bad, BadName);
        expect("#Save", bad, BadName);
    }
    // The game's own data lies in the same folder. Saving over a file that isn't a map must leave
    // it as it was, byte for byte.
    const std::string heroes = files->read("kq_data/Hero.xml").value();
    expect("#Save", "Hero", OtherFile);
    EXPECT_EQ(files->read("kq_data/Hero.xml"), heroes);
    expect("#Save", "HugeWorld2", OtherGrid);
    // The broken map from above has to go first, since a folder can't be made where a file stands.
    std::filesystem::remove(file(".xml"));
    // A folder in the file's place: like a full disk, it can't be written.
    std::filesystem::create_directory(file(".xml"));
    expect("#Save", name, NotSaved);
}

TEST_F(MapEditor, AStrokeIsDroppedOutsideTheMapAndErasedLandsGoWithTheirBuilding) {
    setGrid(7, 7);
    click("#Smear");
    choose("#Building", 0);
    const auto at = [](int x, int y) { return MapEdit::m_pThis->GetScreenPoint(x, y); };
    // The finger goes down on a cell where the building would fit. Nothing may stay drawn from
    // that, because the place where the stroke ends decides.
    game.press(at(4, 4));
    game.move({2, 2});  // ends over the editor's tools, so nothing is drawn
    game.lift();
    EXPECT_TRUE(world()->GetMapEdit_LandList().empty());
    EXPECT_TRUE(world()->GetMapEdit_OccupyCellList().empty());

    touch(4, 4);
    // A building at (6,5) would cover columns 5 to 7 and rows 4 to 6. The one at (4,4) already
    // holds (5,4) and (5,5).
    touch(6, 5);  // there is no room for the building
    // Here the building would need column 0, and columns start at 1.
    touch(1, 4);  // the map's edge is too near
    EXPECT_EQ(world()->GetMapEdit_LandList().size(), 1u);
    click("#Select");
    touch(5, 5);  // the building covers this cell, so the tap selects it
    EXPECT_EQ(game.text(Editor, "#Lab8"), "(4,4)");
    type("#EditTexture", "1001");
    // This group can't be read, so the whole change is refused: the new texture isn't taken
    // either, and the city stays 501.
    type("#EditGroup", "1<2");
    click("#Alter");
    EXPECT_EQ(cityAt(4, 4), 501);
    type("#EditGroup", "1,2");
    click("#Alter");
    EXPECT_EQ(cityAt(4, 4), 1001);
    EXPECT_EQ(world()->GetMapEdit_OccupyCellList().size(), 8u);
    click("#CellDel");
    EXPECT_TRUE(world()->GetMapEdit_LandList().empty());
    EXPECT_TRUE(world()->GetMapEdit_OccupyCellList().empty());

    // A wood that covers one cell.
    world()->GetMapEdit_LandList()[25] = {.Id = 25, .CellX = 4, .CellY = 4, .CityId = 1201};
    touch(4, 4);
    type("#EditTexture", "501");
    // The change from one cell to nine has to claim the eight cells around the middle, which are
    // free since the first building was deleted.
    click("#Alter");
    EXPECT_EQ(cityAt(4, 4), 501);
    EXPECT_EQ(world()->GetMapEdit_OccupyCellList().size(), 8u) << "a town takes nine";
}

// An unsaved map can be lost by one wrong key or digit, so the editor asks first.
TEST_F(MapEditor, HeIsAskedBeforeWhatIsNotSavedGoes) {
    setGrid(6, 4);
    click("#Smear");
    choose("#Resource", 0);
    touch(3, 2);
    // Cell (3,2) lies outside a grid of 2 by 2, so agreeing would lose the food. Closing the
    // question keeps both the grid and the food.
    setGrid(2, 2);
    game.tap(Question, "CanvasBaseMain.ButtonClose");
    EXPECT_EQ(cityAt(3, 2), 101);
    // The back key has to bring up the question while the editor stays open. It closes when the
    // answer is yes.
    engine::Director::instance()->keys().back();
    EXPECT_TRUE(MapEdit::m_pThis->IsShow());
    game.tap(Question, Ok);
    EXPECT_FALSE(MapEdit::m_pThis->IsShow());
}

TEST_F(MapEditor, TwoFingersZoomAndPaintNothing) {
    setGrid(40, 40);
    click("#Smear");
    choose("#Resource", 0);
    NormalMap* map = MapEdit::m_pThis->GetMap();
    const engine::Point middle = MapEdit::m_pThis->GetScreenPoint(20, 20);
    // Both points are distances from the middle, so the fingers lie opposite each other. Both go
    // down before either moves; otherwise the first would draw a stroke of its own.
    const auto pinch = [&](engine::Point from, engine::Point to) {
        auto& touches = engine::Director::instance()->touches();
        touches.began(1, middle - from);
        touches.began(2, middle + from);
        touches.moved(1, middle - to);
        touches.moved(2, middle + to);
        touches.ended(1, middle - to);
        touches.ended(2, middle + to);
    };
    pinch({60, 0}, {90, 0});
    // The fingers move apart from 60 to 90, a factor of 1.5. The limit of 1.3 leaves room for
    // movement that is lost before the zoom begins.
    EXPECT_GT(map->GetZoomScale(), 1.3f);
    EXPECT_TRUE(world()->GetMapEdit_LandList().empty());
    click("#CSModeAdd");
    pinch({90, 0}, {60, 0});
    EXPECT_TRUE(world()->GetMapEdit_BornList().empty());
    click("#Smear");

    game.drag(middle, {40, 0});
    const size_t painted = world()->GetMapEdit_LandList().size();
    EXPECT_GE(painted, 1u);
    const engine::Point offset = map->getContentOffset();
    game.tap(Finger::middle(game.control(Editor, "#HorizontalSlip")) + engine::Point(150, 0));
    EXPECT_LT(map->getContentOffset().x, offset.x - 100) << "a slider moves the map in every mode";
    click("#Drag");
    game.drag(middle, {60, 0});
    EXPECT_EQ(world()->GetMapEdit_LandList().size(), painted);
}

TEST_F(MapEditor, TexturesComeAsOftenAsTheirWeightsSay) {
    setGrid(40, 40);
    click("#Smear");
    // Three textures are chosen, but the third gets no weight and so must not appear among the
    // painted lands.
    for (int texture : {0, 1, 2}) choose("#Resource", texture);
    const auto weigh = [&](int texture, const char* weight) {
        click("#ListBox[0].ItemCanvas.Item" + std::to_string(texture + 1) + ".Weight");
        type("#QZEdit", weight);
        click("#QZConfirm");
    };
    weigh(0, "1");
    weigh(1, "3");
    // From (20,20) this range covers the whole grid of 40 * 40 = 1600 cells.
    type("#EditRange", "99");
    touch(20, 20);
    std::map<i32, int> counts;
    for (const auto& [cell, land] : world()->GetMapEdit_LandList()) ++counts[land.CityId];
    // Has to come before the lines below, since counts[...] would add a missing city and change
    // the size.
    EXPECT_EQ(counts.size(), 2u);
    // Weights of 1 and 3 share 1600 cells as 400 and 1200. The standard deviation is about 17
    // cells, so chance alone will hardly ever miss by 150.
    EXPECT_NEAR(counts[101], 400, 150);
    EXPECT_NEAR(counts[102], 1200, 150);

    click("#Nodelist");
    EXPECT_EQ(game.text(Editor, "#SUMListBox[1].ItemCanvas.Item.LabZ"), "102");
    EXPECT_EQ(game.text(Editor, "#SUMListBox[1].ItemCanvas.Item.LabN"), std::to_string(counts[102]));
}

// The build writes the map of the nations' war. The editor has to save the same file.
TEST_F(MapEditor, TheNationsGroundIsReadAndSavedAsItIs) {
    // Compares the files up to the closing tag, so whatever follows it may differ.
    const auto upToEnd = [](std::string xml) { return xml.substr(0, xml.find("</Config>")); };
    const auto* files = engine::Files::instance();
    type("#EditRead", "HugeWorld2");
    click("#Read");
    type("#EditRead", name);
    click("#Save");
    // With EXPECT_EQ a failure would print both files in full. If the original can't be read, the
    // comparison is false and the test fails.
    EXPECT_TRUE(read(".data") == files->read("kq_data/HugeWorld2.data"));
    EXPECT_TRUE(upToEnd(read(".xml")) == upToEnd(files->read("kq_data/HugeWorld2.xml").value()));
    EXPECT_EQ(world()->GetMapAreaGateList(e_Thorns_NationType(1)).size(), 4u) << "marches find their way at once";
}
