/*
 * Drives the city and the layout editor with touches and checks that a building's position, its
 * node and the cells of the map agree afterwards. The fixture writes the node files, registers a
 * wall and a house, and puts the city's map on the running scene. A tap picks a building up, a
 * drag moves it, and a tap on empty ground puts it down. The editor's tests swap the city's map
 * for the editor's with editWithoutRoom() and finish with leaveEditor().
 */
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "tests/support/World.h"
#include "xml/XmlRow.h"

using engine::Point;

namespace {

enum E_Kind : u16 { Wall = 14, House = 100 };

struct CityTest : testing::Test {
    // The files and kinds must be there before build() asks for the first node. The camera goes to
    // the corner of cell (20, 20), near which the tests build.
    CityTest() {
        std::string statuses;
        for (int i = 0; i < 8; ++i)
            statuses +=
                "<S Id=\"" + std::to_string(i) + R"(" FrameCount="1" Delay="0" FileName="animation/100/0_%d.png"/>)";
        world.package.write("xml/node/wall.xml", "<Node><S>" + statuses + R"(</S><base width="2" height="2"/></Node>)");
        world.package.write("xml/node/NodeList.xml", R"(<Nodes NodeScaleBase="1">
            <Node Id="14"><Level Id="1" Type="0" FileName="wall.xml"/></Node>
            <Node Id="100"><Level Id="1" Type="0" FileName="100.xml"/></Node>
            <Node Id="30133"><Level Id="1" Type="0" FileName="100.xml"/></Node></Nodes>)");
        addKind(Wall, 1, 4);
        addKind(House, 0, 8);
        city->Init(1);
        city->GetMap()->SetZoomScale(1, 0);
        engine::Director::instance()->getRunningScene()->addChild(city->GetMap());
        city->GetMap()->CameraMoveTo(1000, 600, 0);
    }
    static void addKind(u16 id, u8 type, u8 subType) {
        T_BuildInfo info;
        info.Id = id;
        info.Type = type;
        info.SubType = subType;
        info.Lattice1 = 2;
        info.Lattice2 = 1;
        info.levels.resize(3);
        StaticDB::AddBuildInfo(info);
    }
    Building* build(u16 kind, int x, int y) {
        // The city is handed the building's address, so each building has its own unique_ptr and
        // stays in place when the vector grows. The ids count from 1.
        auto& building = *buildings.emplace_back(std::make_unique<Building>());
        building.SetBaseID(kind);
        building.SetLvl(1);
        building.id = static_cast<int>(buildings.size());
        building.SetPos(u16(x), u16(y));
        city->AddBuilding(&building, false);
        EXPECT_TRUE(building.node);
        return &building;
    }
    Point middleOf(Building* building) {
        return city->GetMap()->GetMapPositionByCell(0, building->x, building->y, true);
    }
    void tap(Point at) { drag(at, at); }
    void tap(Point at, ModifyableMap* map) { drag(at, at, map); }
    void drag(Point from, Point to) { drag(from, to, city->GetMap()); }
    // A tap comes here too, as a drag without distance. Both ends become screen points before the
    // finger goes down, so a map that scrolls during the drag doesn't shift the goal.
    void drag(Point from, Point to, ModifyableMap* map) {
        const Point start = map->GetScenePointByMapPos(from.x, from.y), end = map->GetScenePointByMapPos(to.x, to.y);
        engine::TouchDispatcher& touches = engine::Director::instance()->touches();
        touches.began(1, start);
        for (int i = 1; i <= 10; ++i) touches.moved(1, start + (end - start) * i / 10);
        touches.ended(1, end);
    }
    // Two walls in the layout editor. The second one is put where the first one stands.
    EditScene* editWithoutRoom() {
        const std::vector originals{build(Wall, 20, 20), build(Wall, 24, 20)};
        // The editor's map takes the place of the city's on the scene, so that the touches reach
        // it.
        engine::Director::instance()->getRunningScene()->removeChild(city->GetMap());
        EditScene* scene = SceneManager::GetInstance()->InitEditScene(1);
        scene->GetMap()->SetZoomScale(1, 0);
        engine::Director::instance()->getRunningScene()->addChild(scene->GetMap());
        scene->GetMap()->CameraMoveTo(1000, 600, 0);
        EditPlayer* editor = GetEditPlayer();
        for (const Building* wall : originals) editor->CopyBuilding(*wall, wall->x, wall->y);
        // Taking the walls off the layout makes them wait, and the kind to select is read from
        // that waiting list, so this has to come first.
        editor->RemoveAllBuilding();
        editor->SelectKind(editor->GetWaitingBuildings().at(0).key());
        // The first wall takes the place; the second finds it taken and stays in hand.
        for (int i = 0; i < 2; ++i) editor->AddBuilding(editor->GetSelectedKind(), 20, 20);
        return scene;
    }
    static void leaveEditor() {
        // The player is reset while the editor's scene still exists.
        GetEditPlayer()->ResetAll();
        SceneManager::GetInstance()->DeleteEditScene();
    }
    // The way on the map that a move by so many cells makes: cells(4, 0) is (64, -32), cells(0, 6)
    // is (-96, -48).
    static Point cells(int x, int y) { return Point(16 * (x - y), -8 * (x + y)); }
    std::pair<int, int> cellOf(Building* building) { return {building->x, building->y}; }

    // Declared first, the world is up before GetSelfScene() is called for the member below, and it
    // goes after the buildings.
    World world;
    std::vector<std::unique_ptr<Building>> buildings;
    SelfScene* city = GetSelfScene();
};

}  // namespace

TEST_F(CityTest, ABuildingIsTappedAndThenMoved) {
    Building* house = build(House, 21, 21);
    tap(middleOf(house));
    EXPECT_EQ(GetMainPlayer()->GetPickedUp(), house);
    world.frames(10);
    drag(middleOf(house), middleOf(house) + cells(4, 0));
    EXPECT_EQ(cellOf(house), std::pair(25, 21));
    // A value above 200 marks the cell of a standing house, 0 a free one.
    EXPECT_GT(city->GetCellValue(25, 21), 200);
    EXPECT_EQ(city->GetCellValue(19, 21), 0) << "it left nothing behind";
    // This point is the middle of cell (32, 32), far from the buildings of these tests. Tapping
    // there lets go of what is picked up.
    tap({1000, 400});
    EXPECT_FALSE(GetMainPlayer()->GetPickedUp());
}

TEST_F(CityTest, ABuildingOnATakenPlaceGoesBack) {
    Building *house = build(House, 21, 21), *neighbour = build(House, 27, 21);
    tap(middleOf(house));
    // The goal is cell (27, 21), the neighbour's own. The house's position stays the old one,
    // while its node returns to the map's cells with the tap on empty ground below.
    drag(middleOf(house), middleOf(house) + cells(6, 0));
    EXPECT_EQ(cellOf(house), std::pair(21, 21)) << "nothing is sent";
    tap({1000, 400});
    EXPECT_EQ(city->GetMap()->GetNodeByCell(0, 21, 21), house->node);
    EXPECT_EQ(city->GetMap()->GetNodeByCell(0, 27, 21), neighbour->node);
    EXPECT_GT(city->GetCellValue(21, 21), 200);
}

TEST_F(CityTest, WallsMoveAndTurnAsALine) {
    Building *first = build(Wall, 20, 20), *second = build(Wall, 22, 20), *third = build(Wall, 24, 20);
    tap(middleOf(second));
    city->SelectAllWall();
    EXPECT_EQ(city->GetWallArray(), (std::vector{first, second, third}));
    // The line turns around the wall that was tapped, at (22, 20). The first wall, two cells
    // before it in x, comes to (22, 22) and the third to (22, 18); the drag then adds 2 to each x.
    EXPECT_TRUE(city->RotateSelected());
    const Point grab = middleOf(second);
    drag(grab, grab + cells(2, 0));
    EXPECT_EQ(cellOf(second), std::pair(24, 20));
    EXPECT_EQ(cellOf(first), std::pair(24, 22));
    EXPECT_EQ(cellOf(third), std::pair(24, 18));
    for (Building* wall : {first, second, third})
        EXPECT_EQ(city->GetMap()->GetNodeByCell(0, wall->x, wall->y), wall->node);
    EXPECT_TRUE(city->GetWallArray().empty());
    for (int x : {20, 22})
        EXPECT_FALSE(city->GetMap()->IsOccupied(0, x, 20)) << "the line left nothing behind at " << x;
}

TEST_F(CityTest, WallsOfALineThatIsTurnedRoundKeepTheirCells) {
    const std::vector walls{build(Wall, 20, 20), build(Wall, 22, 20), build(Wall, 24, 20)};
    tap(middleOf(walls[1]));
    city->SelectAllWall();
    // After two quarter turns each end of the line lies where the other one stood. If a wall freed
    // its old cells after the other had taken them, that one would stand on the map without cells.
    for (int turn = 0; turn < 2; ++turn) EXPECT_TRUE(city->RotateSelected());
    tap({1000, 400});
    for (Building* wall : walls) {
        EXPECT_EQ(city->GetMap()->GetNodeByCell(0, wall->x, wall->y), wall->node);
        EXPECT_EQ(std::pair(wall->node->cellX, wall->node->cellY), cellOf(wall));
    }
}

// A small slip of the finger moves no wall.
TEST_F(CityTest, AWallThatWasTouchedBeforeItsLineWasTakenKeepsItsCells) {
    Building* wall = build(Wall, 22, 20);
    const int taken = city->GetCellValue(22, 20);
    tap(middleOf(wall));
    // The finger slips 20 down, more than a cell's height of 16, and ends over cell (23, 21). The
    // wall was touched on its own before the line was taken, so both selections have to leave the
    // same cells behind.
    drag(middleOf(wall), middleOf(wall) + Point(0, -20));
    city->SelectAllWall();
    tap({1000, 400});
    EXPECT_EQ(cellOf(wall), std::pair(22, 20));
    EXPECT_EQ(city->GetCellValue(22, 20), taken);
}

TEST_F(CityTest, ALineOfWallsStaysOneWhenItsWallsAreReplaced) {
    const std::vector walls{build(Wall, 20, 20), build(Wall, 22, 20), build(Wall, 24, 20)};
    tap(middleOf(walls[1]));
    city->SelectAllWall();
    // Compared as sets, because replacing may change the order of the line.
    const auto isWhole = [&] {
        const std::vector<Building*> line = city->GetWallArray();
        return std::set(line.begin(), line.end()) == std::set(walls.begin(), walls.end());
    };
    city->ReplaceBatchBuilding(walls);
    EXPECT_TRUE(isWhole());
    city->ReplaceBuilding(walls[0], walls[0]->node);
    EXPECT_TRUE(isWhole()) << "when only one is raised, too";
    // A wall leaves while the line is still selected; putting the line down must then place the
    // two others and not trip over the third.
    city->RemoveBuilding(walls[2]);
    tap({1000, 400});
    for (Building* wall : {walls[0], walls[1]})
        EXPECT_EQ(city->GetMap()->GetNodeByCell(0, wall->x, wall->y), wall->node);
}

TEST_F(CityTest, ANewBuildingIsOfferedAPlaceAndCanBeRefused) {
    build(House, 21, 21);
    // With -1 for both coordinates the city looks for a free place itself.
    EXPECT_TRUE(city->TestAddBuilding(House, 0, -1, -1));
    ASSERT_TRUE(city->GetTestAddNode());
    EXPECT_TRUE(city->IsOnBuilding());
    const INode* preview = city->GetTestAddNode();
    EXPECT_FALSE(city->GetMap()->IsOccupied(0, preview->cellX, preview->cellY));
    city->CancelTestAddBuilding();
    EXPECT_FALSE(city->IsOnBuilding());
}

TEST_F(CityTest, ABuildingThatIsReplacedStandsWhereItStood) {
    Building* house = build(House, 21, 21);
    INode* before = house->node;
    tap(middleOf(house));
    city->ReplaceBuilding(house, before);
    EXPECT_EQ(city->GetMap()->GetNodeByCell(0, 21, 21), house->node);
    // There is no tap before this drag: the selection has to pass from the old node to the one
    // that replaced it.
    drag(middleOf(house), middleOf(house) + cells(2, 2));
    EXPECT_EQ(cellOf(house), std::pair(23, 23)) << "it is still selected";
    city->RemoveBuilding(house);
    EXPECT_FALSE(city->GetMap()->IsOccupied(0, 23, 23));
    EXPECT_EQ(city->GetCellValue(23, 23), 0);
}

TEST_F(CityTest, ABuildingThatIsReplacedWhereItCantStandGoesBack) {
    Building* house = build(House, 21, 21);
    build(House, 27, 21);
    // The house hangs over its neighbour when it is replaced, once with the map on the scene and
    // once after the map has left it. Both times the new node belongs at (21, 21), the last place
    // where the house could stand.
    for (bool isCityLeft : {false, true}) {
        tap(middleOf(house));
        drag(middleOf(house), middleOf(house) + cells(6, 0));
        if (isCityLeft) engine::Director::instance()->getRunningScene()->removeChild(city->GetMap());
        city->ReplaceBuilding(house, house->node);
        ASSERT_TRUE(house->node) << isCityLeft;
        EXPECT_EQ(city->GetMap()->GetNodeByCell(0, 21, 21), house->node) << isCityLeft;
    }
}

TEST_F(CityTest, ABuildingThatIsRemovedWhereItCantStandFreesItsOwnPlace) {
    Building *house = build(House, 21, 21), *neighbour = build(House, 27, 21);
    const int taken = city->GetCellValue(27, 21);
    tap(middleOf(house));
    drag(middleOf(house), middleOf(house) + cells(6, 0));
    // The node hangs over (27, 21) but the house still owns the cells at (21, 21). Clearing by
    // where the node is would take the neighbour's cells away.
    city->RemoveBuilding(house);
    EXPECT_EQ(city->GetCellValue(21, 21), 0);
    EXPECT_EQ(city->GetCellValue(27, 21), taken);
    EXPECT_EQ(city->GetMap()->GetNodeByCell(0, 27, 21), neighbour->node);
    EXPECT_FALSE(city->GetMap()->IsOccupied(0, 21, 21));
}

TEST_F(CityTest, AWallWithoutRoomInTheLayoutEditorIsDraggedOn) {
    EditScene* scene = editWithoutRoom();
    const Point from = scene->GetMap()->GetMapPositionByCell(0, 20, 20, true);
    // No tap comes first, since the wall without room is already in hand. The drag takes it six
    // cells on in y, to free ground.
    drag(from, from + cells(0, 6), scene->GetMap());
    EXPECT_NE(cellOf(GetEditPlayer()->GetBuilding(1)), cellOf(GetEditPlayer()->GetBuilding(2)));
    scene->SelectAllWall();
    EXPECT_EQ(scene->GetWallArray().size(), 1u) << "it is selected";
    leaveEditor();
}

TEST_F(CityTest, WhatFoundNoRoomInTheLayoutEditorGoesWithIt) {
    EditScene* scene = editWithoutRoom();
    GetEditPlayer()->RemoveAllBuilding();
    // The walls are given to the scene directly and both at (20, 20), so one of them finds no room
    // and its node is kept aside until ClearErrorNode().
    for (const auto& [id, wall] : GetEditPlayer()->GetBuildingList()) {
        wall->SetPos(20, 20);
        scene->AddBuilding(wall, false);
    }
    scene->ClearErrorNode();
    leaveEditor();
    // A frame after the editor is gone, so that anything left behind in the running scene would be
    // used.
    world.frames(1);
}

TEST_F(CityTest, AWallWithoutRoomInTheLayoutEditorWaitsAgain) {
    EditScene* scene = editWithoutRoom();
    const int taken = scene->GetCellValue(20, 20);
    // Letting go of the wall without room sends it back to the waiting ones. It had taken no
    // cells, so the value at (20, 20) must not change.
    drag({1000, 400}, {1000, 400}, scene->GetMap());
    EXPECT_EQ(GetEditPlayer()->GetWaitingBuildings().size(), 1u);
    EXPECT_EQ(scene->GetCellValue(20, 20), taken) << "the other one still stands there";
    leaveEditor();
}

TEST_F(CityTest, ALineOfWallsWhoseFingerTheSystemTakesAwayIsntPlaced) {
    EditScene* scene = editWithoutRoom();
    drag({1000, 400}, {1000, 400}, scene->GetMap());  // the second wall waits again
    ModifyableMap* map = scene->GetMap();
    const auto at = [&](Point cell) { return map->GetScenePointByMapPos(int(cell.x), int(cell.y)); };
    // The arrow is grabbed 48 left of the tapped wall and 16 above it. Pulling it draws the line
    // out and takes the waiting wall for it.
    const Point wall = map->GetMapPositionByCell(0, 20, 20, true), arrow = wall + Point(-48, 16);
    tap(wall, map);
    engine::TouchDispatcher& touches = engine::Director::instance()->touches();
    // The cancelled touch comes first because it gives the wall back, so the second round has one
    // to place. A lifted finger uses it up: 0 are left waiting, against 1 after the cancel.
    for (bool isLifted : {false, true}) {
        touches.began(1, at(arrow));
        touches.moved(1, at(wall + cells(-8, 0)));
        EXPECT_EQ(GetEditPlayer()->GetWaitingBuildings().size(), 0u);
        isLifted ? touches.ended(1, at(wall + cells(-8, 0))) : touches.cancelled(1, {});
        EXPECT_EQ(GetEditPlayer()->GetWaitingBuildings().size(), isLifted ? 0u : 1u);
    }
    leaveEditor();
}

TEST_F(CityTest, ACountdownBarIsMadeOnceAndGivenBack) {
    Building* house = build(House, 21, 21);
    const size_t before = house->node->getChildrenCount();
    city->CreateHpProgress(house->node, 100, 10);
    // The second call has to find the bar of the first, so there is one more child and not two.
    city->CreateHpProgress(house->node, 100, 10);
    EXPECT_EQ(house->node->getChildrenCount(), before + 1);
    city->RemoveHpProgress(house->node);
    EXPECT_EQ(house->node->getChildrenCount(), before);
}
