// The developers' map editor, led by touches.
#include "Classes/UI/Developer/MapEdit.h"

#include <filesystem>

#include "engine/Files.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ListBox.h"

namespace {

constexpr const char* Editor = "MapEdit";
StaticDB_Thorns* world() { return StaticDB_Thorns::m_pThis; }

struct MapEditor : testing::Test {
    MapEditor() {
        game.enterCity();
        open();
        type("#EditRead", name);
    }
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
    std::string read(const std::string& ending) { return engine::Files::instance()->read(file(ending)).value_or(""); }
    void type(const char* box, const std::string& text) { MapEdit::m_pThis->Get<D_EditBox>(box)->SetText(text); }
    void click(const std::string& path) { game.tap(Editor, path); }
    void setGrid(int columns, int rows) {
        type("#EditX", std::to_string(columns));
        type("#EditY", std::to_string(rows));
        type("#EditWidth", "60");
        type("#EditHeight", "40");
        click("#Refresh");
    }
    void choose(const char* kind, int texture) {
        click(kind);
        click("#ListBox[" + std::to_string(texture / 3) + "].ItemCanvas.Item" + std::to_string(texture % 3 + 1) + ".Touch");
    }
    void touch(int x, int y) {
        const engine::Point at = MapEdit::m_pThis->GetScreenPoint(x, y);
        game.tap(at);
    }
    i32 cityAt(int x, int y) {
        const MapEdit_Data* land = world()->GetMapEdit_LandListData(world()->GetMapEdit_MapXML().GetMapCellID(x, y));
        return land ? land->CityId : 0;
    }

    Game game;
    const std::string name = "Test" + std::to_string(getpid());
};

}  // namespace

TEST_F(MapEditor, WhatIsDrawnByTouchesIsReadAgainAsItWas) {
    setGrid(6, 4);
    click("#Smear");
    choose("#Resource", 0);  // food of level 1
    type("#EditRange", "2");
    touch(1, 1);  // four cells, as the others of the square would lie outside
    choose("#Building", 0);
    touch(4, 3);
    click("#International");
    click("#InternationalBox[2].ItemCanvas.Item.CheckBox");
    touch(1, 1);
    click("#CSModeAdd");
    touch(1, 1);
    click("#Smear");
    choose("#Decorate", 1);
    touch(6, 1);

    const auto expectAll = [&] {
        EXPECT_EQ(cityAt(1, 1), 101);
        EXPECT_EQ(cityAt(2, 2), 101);
        EXPECT_EQ(cityAt(3, 1), 0);
        EXPECT_EQ(world()->GetMapEdit_LandList().size(), 5u);
        EXPECT_EQ(world()->GetCityData(cityAt(4, 3))->CityType, 4);
        EXPECT_EQ(world()->GetMapEdit_OccupyCellList().size(), 8u);
        EXPECT_EQ(world()->GetMapEdit_OccupyCellListByCellId(9), 16);
        EXPECT_EQ(world()->GetMapEdit_NationList(), (std::map<i32, i32>{{1, 2}}));
        EXPECT_EQ(world()->GetMapEdit_BornList(), (std::map<i32, i32>{{1, 2}}));
        ASSERT_EQ(world()->GetMapEdit_DecorateList().size(), 1u);
        EXPECT_EQ(world()->GetMapEdit_DecorateList()[0].File, "mountains2");
    };
    expectAll();
    click("#Save");
    const std::string xml = read(".xml"), data = read(".data");
    click("#Delete");
    click("#Resource");
    type("#EditRange", "9");
    touch(3, 2);
    EXPECT_TRUE(world()->GetMapEdit_LandList().empty());
    EXPECT_TRUE(world()->GetMapEdit_OccupyCellList().empty());
    setGrid(3, 3);
    click("#Read");
    EXPECT_EQ(game.text(Editor, "#InternationalBox[0].ItemCanvas.Item.LabN"), "23");
    expectAll();
    click("#Save");
    EXPECT_EQ(read(".xml"), xml);
    EXPECT_EQ(read(".data"), data);
}
