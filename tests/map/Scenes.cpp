/*
 * Checks how scenes treat what stands and moves on them: the values a building leaves in the
 * cells, the pictures of walls beside each other, the fading view of a zone, the path of a role
 * and the results of actions. Except for the directions, the tests share a fixture that writes a
 * small node catalogue and holds a bare scene. Nodes come from NodeManager, are put on the map
 * layer with AddNodeToCell() and are then made known to the scene with AddDefenseInfo(). Time
 * passes through world.frames() or OnFrame(), so a result is reached in a known number of steps.
 */
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "tests/support/World.h"

using engine::Point;

namespace {

struct Meadow : BaseScene {
    Meadow() {
        _setMap(1, MapManager::Map_Modifyable, true);
        InitDefenseInfo();
    }
};

struct SceneTest : testing::Test {
    SceneTest() {
        // Walls stand on every second cell. Their pictures depend on the walls beside them.
        std::string statuses;
        for (int i = 0; i < 8; ++i)
            statuses += "<Status Id=\"" + std::to_string(i) +
                        R"(" FrameCount="1" Delay="0" FileName="animation/100/0_%d.png"/>)";
        world.package.write("xml/node/wall.xml", "<Node><S>" + statuses + R"(</S><base width="2" height="2"/></Node>)");
        world.package.write("xml/node/NodeList.xml", R"(<Nodes NodeScaleBase="1">
            <Node Id="14"><Level Id="1" Type="0" FileName="wall.xml"/></Node>
            <Node Id="100"><Level Id="1" Type="0" FileName="100.xml"/></Node>
            <Node Id="300"><Level Id="1" Type="3" FileName="300.role"/></Node></Nodes>)");
        wallInfo.Type = 1;
        wallInfo.SubType = 4;
        houseInfo.Lattice3 = 2;
    }
    INode* wall(int x, int y) {
        // The map and the scene are given the address of the building. It has its own allocation,
        // so the address holds when the vector grows. The order of the calls is kept: buildings[0]
        // belongs to the first wall.
        auto& building = *buildings.emplace_back(std::make_unique<Building>());
        building.info = &wallInfo;
        INode* node = NodeManager::GetInstance()->GetNode(14, 1);
        // EXPECT, because an ASSERT cannot be used in a function that returns a value.
        EXPECT_TRUE(scene->GetMapLayer()->AddNodeToCell(0, x, y, node, &building));
        scene->AddDefenseInfo(node, &building);
        return node;
    }

    // Members are made in this order, before the body of the constructor runs. The scene finds the
    // world in place, and as the last member it goes first, while the buildings and infos of the
    // fixture still exist.
    World world;
    T_BuildInfo wallInfo, houseInfo;
    std::vector<std::unique_ptr<Building>> buildings;
    engine::Ptr<Meadow> scene = scene.take(new Meadow);
};

}  // namespace

TEST_F(SceneTest, ABuildingMarksItsCellsAndTheZoneAroundThem) {
    Building house;
    house.info = &houseInfo;
    INode* node = NodeManager::GetInstance()->GetNode(100, 1);
    // Takes the cells 9 to 12, with the road around it.
    ASSERT_TRUE(scene->GetMapLayer()->AddNodeToCell(0, 10, 10, node, &house));
    scene->AddDefenseInfo(node, &house);
    // Lattice3 is 2, so the zone reaches two cells beyond the cells 9 to 12, from 7 to 14, and
    // adds 1 there. The outer ring of the building's own cells has 100 more, the inner cells 10
    // and 11 have 200 more. The cells 6 and 15 lie just outside and stay 0.
    const struct {
        int x, y, value;
    } cells[] = {{6, 9, 0},     {7, 7, 1},     {8, 12, 1},  {9, 9, 101}, {12, 10, 101},
                 {10, 10, 201}, {11, 11, 201}, {14, 14, 1}, {15, 14, 0}};
    for (const auto& c : cells) EXPECT_EQ(scene->GetCellValue(c.x, c.y), c.value) << c.x << ' ' << c.y;

    // The 200 of the base goes, from 201 to 1, while the zone is counted apart from it and stays.
    // A further AddDefenseInfo() raises that count again, and one RemoveDefenseInfo() takes off
    // one.
    scene->RemoveBase(node);  // the house is destroyed, but its ruin stays
    EXPECT_EQ(scene->GetCellValue(10, 10), 1);
    scene->AddDefenseInfo(node, &house);
    scene->RemoveDefenseInfo(node, &house);
    EXPECT_EQ(scene->GetCellValue(7, 7), 1) << "what was added twice leaves once";
}

TEST_F(SceneTest, WallsJoinTheirNeighbours) {
    INode* first = wall(10, 10);
    EXPECT_EQ(first->statusId, 4) << "alone";
    INode* right = wall(12, 10);
    // A neighbour at a greater x makes no difference to a wall that has none at a smaller x.
    // Together with one there it does: right changes from 7 to 3 below.
    EXPECT_EQ(first->statusId, 4);
    EXPECT_EQ(right->statusId, 7) << "the end of a row that comes from the left";
    INode* farther = wall(14, 10);
    EXPECT_EQ(right->statusId, 3) << "in the middle of the row";
    EXPECT_EQ(farther->statusId, 7);
    // Two cells further along y than right, so this wall has its neighbour on the other axis,
    // which gives a picture of its own.
    INode* corner = wall(12, 12);
    EXPECT_EQ(corner->statusId, 6);

    // The scene forgets the wall before its node leaves the map. After that right still has
    // farther and corner beside it, yet it shows 4 like a wall that stands alone.
    scene->RemoveDefenseInfo(first, buildings[0].get());
    scene->GetMapLayer()->RemoveNode(first);
    EXPECT_EQ(right->statusId, 4) << "nothing joins it from the left any more";
}

TEST_F(SceneTest, TheZoneFadesInAndOut) {
    world.package.write("map/FillAreaWhite.png.pvr.ccz", world.package.read("map/ground.png"));
    Building house;
    house.info = &houseInfo;
    INode* node = NodeManager::GetInstance()->GetNode(100, 1);
    scene->GetMapLayer()->AddNodeToCell(0, 10, 10, node, &house);
    scene->AddDefenseInfo(node, &house);
    engine::Director::instance()->getRunningScene()->addChild(scene->GetMapLayer());
    engine::Node* ground = scene->GetMapLayer()->GetContentNode()->getChildren()[0];
    const size_t before = ground->getChildrenCount();
    // Half a second to fade in and as much to fade out. A frame is a tenth of a second, so the
    // picture is still there after 8 frames and gone after 12.
    scene->ShowDefenseView(0.5f, true);
    EXPECT_EQ(ground->getChildrenCount(), before + 1);
    world.frames(8);
    EXPECT_EQ(ground->getChildrenCount(), before + 1);
    world.frames(4);
    EXPECT_EQ(ground->getChildrenCount(), before);
}

TEST(Directions, AreEighthsOfACircle) {
    // Directions count clockwise from 0 for straight down, with y growing upwards, so left is 2,
    // up is 4 and right is 6. The case {1, -0.01} lies about half a degree below the axis, where
    // the sign of the angle changes, and must still give 6.
    const struct {
        float x, y;
        int direction;
    } cases[] = {{1, 0, 6}, {0, 1, 4}, {-1, 0, 2}, {0, -1, 0}, {1, -0.01f, 6}, {1, 1, 5}, {-1, -1, 1}, {1, -1, 7}};
    for (const auto& c : cases) EXPECT_EQ(ActionPlayer::GetDir(0, 0, c.x, c.y), c.direction) << c.x << ' ' << c.y;
}

TEST_F(SceneTest, ARoleFollowsItsPathAndThenStands) {
    // The role walks on the map of the world, so the scene of the fixture is let go first.
    scene = nullptr;
    INode* role = NodeManager::GetInstance()->GetNode(300, 1);
    role->setPosition(500, 500);
    world.map()->AddNode(role, nullptr, NormalMap::Layer_Ground, 100, 0);
    ActionPlayer* player = ActionPlayer::GetInstance();
    player->RegisterRole(role);
    // The first point sets the role going at once, without a frame, as its direction shows. Each
    // leg is 100 points long and 12 frames are enough for one: at the first check the role is on
    // the second leg, at the next it has arrived.
    player->AddMovePoint(role, 600, 500, 0);
    player->AddMovePoint(role, 600, 600, 0);
    EXPECT_EQ(player->GetActionType(role), Action_Move);
    EXPECT_EQ(role->direction, Dir_Right);
    world.frames(12);
    EXPECT_EQ(role->direction, Dir_Up);
    world.frames(12);
    EXPECT_EQ(role->getPosition(), Point(600, 600));
    EXPECT_EQ(player->GetActionType(role), Action_Stand);
}

TEST_F(SceneTest, AResultCountsOnceWithAndWithoutAnActionList) {
    // The list has two tracks and both report a result, so the amount must come with just one of
    // them: 0 from the track that lands at once, 5 from the other within the next tenth of a
    // second.
    world.package.write("xml/act/list.xml", R"(<L><List Id="1"><T a="-100" b="0"/><T a="0"/></List></L>)");
    world.package.write("xml/act/NodeAction.xml", R"(<L><Node Id="95" act="1" hurt="1"/></L>)");
    struct Shown {
        std::vector<int> amounts;
        void show(ActionData& data) { amounts.push_back(data.amount); }
    } shown;
    ActionListController* lists = ActionListController::GetInstance();
    lists->SetPlayEndEvent({&shown, &Shown::show});
    INode* house = NodeManager::GetInstance()->GetNode(100, 1);  // its group has the entry 95
    const auto attack = [&](INode* by, int amount) {
        const auto event = std::make_shared<ActionData>();
        event->target = house;
        event->amount = amount;
        lists->PlayNodeAction(by, event, ActionListController::Event_Attack);
    };
    attack(house, 5);
    EXPECT_EQ(shown.amounts, std::vector<int>{0}) << "the second track lands at once, without the amount";
    lists->OnFrame(0.05f);
    lists->OnFrame(0.05f);
    EXPECT_EQ(shown.amounts, (std::vector<int>{0, 5}));
    // This node has no entry in NodeAction.xml, so there is no list to wait for and the 7 is
    // reported within the call.
    attack(NodeManager::GetInstance()->GetNode(300, 1), 7);
    EXPECT_EQ(shown.amounts, (std::vector<int>{0, 5, 7}));
    lists->OnFrame(0.2f);  // a slow frame leaves decorations out
    attack(house, 9);
    EXPECT_EQ(shown.amounts.back(), 9);
}
