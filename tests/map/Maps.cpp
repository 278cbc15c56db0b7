/*
 * Drives maps by touches, camera calls and simulated frames, and checks what comes back as events,
 * positions, zoom and visibility. Each test builds a World first, because the managers read their
 * files from its package and the map under test is found through it. An Owner hooked to a map or a
 * node writes the calls it gets down as strings, so a test compares their number and order at
 * once. Touches are handled when they are sent, while walks, springs, glides and hiding need
 * world.frames() to go on. The editing tests follow a building from the start of a move through
 * its drops to the end or the cancelling.
 */
#include "map/EffectPlayer2.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "tests/support/World.h"

using engine::Point;

namespace {

// Stands in for the game that listens to a map. The events keep their order, so one comparison
// shows a missing call, an extra one and a wrong order alike. It must outlive the touches and
// frames that can reach it, since the events hold its address.
struct Owner {
    std::vector<std::string> events;
    bool accepts = true;
    void touched(int area, int x, int y, INode* node) {
        events.push_back(std::to_string(area) + " " + std::to_string(x) + " " + std::to_string(y) +
                         (node ? " node" : ""));
    }
    // The flag means two things: while the building is only dropped it says whether the place is
    // possible, and at the end it says whether the building went back. It is read before it is
    // changed, so the text shows what the map had decided.
    void moveEnd(INode*, bool ended, bool* flag) {
        events.push_back(ended ? *flag ? "ended, back" : "ended" : *flag ? "dropped" : "dropped wrongly");
        // The answer can only turn a possible place into a refused one. A place that the map found
        // impossible stays so even if the owner accepts.
        if (!ended) *flag = *flag && accepts;
    }
    bool arrived(INode*) {
        events.push_back("arrived");
        return true;
    }
};

// Puts a soldier on the ground layer of the world's map. The position is set before AddNode, so
// the map meets the node where it is to stand.
INode* soldier(World& world, Point at) {
    INode* node = NodeManager::GetInstance()->GetNode(300, 1);
    node->setPosition(at);
    world.map()->AddNode(node, nullptr, NormalMap::Layer_Ground, 100, 0);
    return node;
}

// A map that a held finger touches again and again, as where troops are sent.
engine::Ptr<NormalMap> battleground(World& world) {
    // The file has to be in the package before map 2 is asked for below, as its attributes come
    // from there.
    world.package.write("xml/map/2.xml", R"(<Map><Images MapWidth="2000" MapHeigth="1200" SceneWidth="1024" MaxZoom="1"
        MaxScale="1" ContinueTouchLive="0.5" ContinueTouchInterval="0.2"/><Areas/></Map>)");
    // take is a static function, so naming the variable inside its own initializer reads nothing
    // from it. It takes over the reference that GetMap hands out.
    const engine::Ptr<NormalMap> map = map.take(MapManager::GetInstance()->GetMap(2, MapManager::Map_Normal, true));
    engine::Director::instance()->getRunningScene()->addChild(map);
    return map;
}

}  // namespace

// Both taps give an event with their place on the map, but only the first lies on the house and
// brings a node along. The drag of 100 units adds nothing, which is why exactly two events are
// expected.
TEST(Maps, ATapFindsTheNodeAndADragDoesNot) {
    World world;
    Owner owner;
    world.map()->events.touch = {&owner, &Owner::touched};
    INode* house = world.house(20, 20);
    world.map()->CameraMoveTo(1000, 600, 0);
    world.tap({1000, 592});
    world.tap({1000, 480});
    world.drag({1000, 592}, {1100, 592});
    EXPECT_EQ(owner.events, (std::vector<std::string>{"0 1000 592 node", "0 1000 480"}));
    EXPECT_TRUE(house->isVisible());
}

// The offset is the map's corner relative to the window, so it runs from 0 down to window minus
// map. For a map of 2000 by 1200 in a window of 1024 by 768 the far end is -976, -432, whatever
// the camera is asked for.
TEST(Maps, StayInsideTheWindow) {
    World world;
    const auto corner = [&] { return world.map()->getContentOffset(); };
    world.map()->CameraMoveTo(0, 0, 0);
    EXPECT_EQ(corner(), Point(0, 0));
    world.map()->CameraMoveTo(5000, 5000, 0);
    EXPECT_EQ(corner(), Point(1024 - 2000, 768 - 1200));
    world.map()->SetZoomScale(0.01f, 0);
    // The larger of the two ratios decides: 1024 / 2000 is 0.512 and 768 / 1200 is 0.64. At 0.512
    // the map would be only about 614 high and leave part of the window bare.
    EXPECT_FLOAT_EQ(world.map()->GetZoomScale(), 768 / 1200.f) << "the map covers the window";
    world.map()->SetZoomScale(5, 0);
    EXPECT_FLOAT_EQ(world.map()->GetZoomScale(), world.map()->GetScrollView()->zoomCeiling);
}

// The fingers are 200 apart when the second one comes down, 400 to 600, and 300 apart after it has
// moved. That is a ratio of 1.5, so a zoom above 1.2 leaves some room for how the map follows.
TEST(Maps, ASecondFingerTurnsADragIntoAPinch) {
    World world;
    Owner owner;
    world.map()->events.touch = {&owner, &Owner::touched};
    world.map()->CameraMoveTo(1000, 600, 0);
    world.map()->SetZoomMaxScale(2);
    engine::TouchDispatcher& touches = engine::Director::instance()->touches();
    touches.began(1, {500, 400});
    touches.moved(1, {450, 400});
    touches.moved(1, {400, 400});
    touches.began(2, {600, 400});
    touches.moved(2, {700, 400});
    EXPECT_GT(world.map()->GetZoomScale(), 1.2f);
    touches.ended(2, {700, 400});
    // The first finger is lifted exactly where it came down. A check that compares only the start
    // and the end would take it for a tap, so the way in between has to count.
    touches.ended(1, {500, 400});
    EXPECT_TRUE(owner.events.empty()) << "a finger that rested is no tap";
}

// Two fingers that are down together may be two taps or one pinch, and only their movement tells
// which. The same steps run on both kinds of map, since each must decide alike.
TEST(Maps, TwoThumbsTapInTurnAndAPinchDoesNot) {
    World world;
    Owner owner;
    const engine::Ptr<NormalMap> battle = battleground(world);
    engine::TouchDispatcher& touches = engine::Director::instance()->touches();
    for (NormalMap* map : {battle.get(), static_cast<NormalMap*>(world.map())}) {
        // Only one of the two maps is shown in each round, so the touches reach the one whose
        // events are counted.
        battle->setVisible(map == battle);
        world.map()->setVisible(map != battle);
        map->events.touch = {&owner, &Owner::touched};
        // With both limits at 1 a pinch can't change the scale. The map must still know it for a
        // pinch and not report taps.
        map->SetZoomMinScale(1);
        map->SetZoomMaxScale(1);
        for (int i = 0; i < 2; ++i) {
            touches.began(1, {300, 400});
            touches.began(2, {700, 400});
            // A shift of 3 and 2 units is the shake of a thumb and keeps the touch a tap, while
            // the 15 units further down are too many.
            touches.moved(1, {303, 402});
            touches.ended(1, {303, 402});
            touches.began(1, {300, 400});
            touches.ended(2, {700, 400});
            touches.ended(1, {300, 400});
        }
        // Each round lifts a finger three times, so two rounds give six taps. The exchange also
        // empties the list for the pinch that follows.
        EXPECT_EQ(std::exchange(owner.events, {}).size(), 6u);
        touches.began(1, {300, 400});
        touches.began(2, {700, 400});
        touches.moved(2, {715, 400});
        EXPECT_EQ(map->GetZoomScale(), 1) << "it can't come nearer";
        touches.ended(1, {300, 400});
        touches.ended(2, {715, 400});
        EXPECT_TRUE(owner.events.empty());
    }
}

// A zoom beyond the ceiling springs back once the fingers are gone. The test catches the map in
// the middle of that spring and holds it there with a second pinch.
TEST(Maps, ASecondPinchStopsTheSpringOfTheFirst) {
    World world;
    world.map()->SetZoomMaxScale(4);
    engine::TouchDispatcher& touches = engine::Director::instance()->touches();
    // The fingers start 200 apart, so a reach of 300 spreads them to 500, which is 2.5 times as
    // far. A reach of 0 sends a move that changes nothing and just keeps both fingers down.
    const auto pinch = [&](float reach) {
        touches.began(1, {400, 400});
        touches.began(2, {600, 400});
        touches.moved(2, {600 + reach, 400});
    };
    pinch(300);
    touches.ended(1, {400, 400});
    touches.ended(2, {900, 400});
    // Long enough for the spring to start and too short for it to end. The check for a zoom above
    // the ceiling below depends on this.
    world.frames(2);
    pinch(0);
    const float zoom = world.map()->GetZoomScale();
    EXPECT_GT(zoom, world.map()->GetScrollView()->zoomCeiling);
    world.frames(10);
    // An exact comparison is meant here: if the first spring were still running, ten frames would
    // have moved the zoom.
    EXPECT_EQ(world.map()->GetZoomScale(), zoom);
    touches.ended(1, {400, 400});
    touches.ended(2, {600, 400});
    world.frames(10);
    EXPECT_FLOAT_EQ(world.map()->GetZoomScale(), world.map()->GetScrollView()->zoomCeiling);
}

// The finger is never moved or lifted, so more than one event can come only from the frames that
// pass while it is held.
TEST(Maps, AHeldFingerTouchesAgainAndAgainUntilItIsTakenAway) {
    World world;
    Owner owner;
    const engine::Ptr<NormalMap> map = battleground(world);
    map->events.touch = {&owner, &Owner::touched};
    engine::TouchDispatcher& touches = engine::Director::instance()->touches();
    touches.began(1, {500, 400});
    // A frame lasts 0.1 seconds unless told otherwise, so these are 1.2 seconds, beyond the 0.5
    // and several times the 0.2 of the map file.
    world.frames(12);
    EXPECT_GT(owner.events.size(), 1u);
    touches.cancelled(1, {500, 400});
    // Emptied after the cancelling and not before, so that only touches from the later frames
    // would count.
    owner.events.clear();
    world.frames(12);
    EXPECT_TRUE(owner.events.empty());
}

// The held finger comes first because what it leaves behind must not spoil the swipe after it.
TEST(Maps, GlideOnAfterASwipeThatFollowsAHeldFinger) {
    World world;
    Owner owner;
    const engine::Ptr<NormalMap> map = battleground(world);
    map->events.touch = {&owner, &Owner::touched};
    engine::TouchDispatcher& touches = engine::Director::instance()->touches();
    touches.began(1, {500, 400});
    world.frames(12);
    touches.ended(1, {500, 400});
    touches.began(1, {500, 400});
    // Ten moves from 500 to 320, one each 0.02 seconds, make a speed of about 1000 units a second.
    // A frame has to pass after each move, or there would be no time from which to get a speed.
    for (int x = 500; x > 300; x -= 20) {
        touches.moved(1, {float(x), 400});
        world.frames(1, 0.02f);
    }
    touches.ended(1, {300, 400});
    const float left = map->getContentOffset().x;
    // Makes sure that the finger really pulled the map, since without this the check of the glide
    // would say little. The map can go as far as 1024 - 2000 = -976, so there is room left to
    // glide.
    ASSERT_LT(left, -100);
    world.frames(5, 0.02f);
    EXPECT_LT(map->getContentOffset().x, left - 10);
}

// Visibility is settled while a frame runs, so one has to pass after the camera or the house has
// moved. With the camera in the corner the window ends at 1024, 768 and a house at 1900, 1100 is
// well outside.
TEST(Maps, HideWhatIsOutOfView) {
    World world;
    INode* house = world.house(20, 20);
    world.map()->CameraMoveTo(1000, 600, 0);
    world.frames(1);
    EXPECT_TRUE(house->isVisible());
    world.map()->CameraMoveTo(0, 0, 0);
    house->setPosition(1900, 1100);
    world.frames(1);
    EXPECT_FALSE(house->isVisible());
}

TEST(Maps, ASoldierWalksToItsGoalAndTellsIt) {
    World world;
    Owner owner;
    INode* node = soldier(world, {500, 500});
    node->SetMoveEndEvent({&owner, &Owner::arrived});
    EXPECT_FLOAT_EQ(node->MoveTo(1, 600, 500), 1);
    // A second order to the same goal returns 0 and leaves the walk as it is. Were it started
    // anew, the position after five frames would still have to be 550, but the returned time would
    // not be 0.
    EXPECT_EQ(node->MoveTo(1, 600, 500), 0) << "it is on its way there";
    world.frames(5);
    EXPECT_NEAR(node->getPositionX(), 550, 0.01f);
    // Eleven frames in total are 1.1 seconds for a walk of 1 second. The spare frame keeps
    // rounding from deciding whether the soldier has arrived, and it would show a second arrival.
    world.frames(6);
    EXPECT_EQ(node->getPosition(), Point(600, 500));
    EXPECT_EQ(owner.events, std::vector<std::string>{"arrived"});
    EXPECT_FALSE(node->IsMoving());
}

// Start and goal are on the same height, so after half the time the whole 40 units of the hop are
// on top of 500. The depth has to grow by more than 40 map widths, so that the node is drawn over
// what stands near it.
TEST(Maps, AHopRisesAndIsDrawnOverItsNeighbours) {
    World world;
    INode* node = soldier(world, {500, 500});
    const int ground = node->depth;
    EXPECT_FLOAT_EQ(node->JumpTo(1, 600, 500, 40, 20), 1);
    world.frames(5);
    EXPECT_NEAR(node->getPositionY(), 540, 0.5f);
    EXPECT_GT(node->depth, ground + 40 * world.map()->GetMapWidth());
    world.frames(6);
    EXPECT_NEAR(node->getPosition().distance({600, 500}), 0, 0.01f);
}

// The arrival handler runs while the map goes through its nodes. It removes a node that isn't the
// current one, then the current one, and adds a third, so the walk through the nodes has to bear
// each of these.
TEST(Maps, NodesMayComeAndGoWhileAllAreUpdated) {
    World world;
    struct Changer {
        World& world;
        INode* other;
        bool arrived(INode* node) {
            world.map()->RemoveNode(other);
            world.map()->RemoveNode(node);
            soldier(world, {700, 700});
            return true;
        }
    } changer{world, soldier(world, {400, 400})};
    // Keeps the removed node alive, as it is put back into the map further down.
    const engine::Ptr<INode> other = changer.other;
    INode* node = soldier(world, {500, 500});
    node->SetMoveEndEvent({&changer, &Changer::arrived});
    node->MoveTo(1, 510, 500);
    // The way of 10 units takes a tenth of a second, by the 100 units a second of the walk tested
    // above, so the handler runs within these three frames.
    world.frames(3);
    struct Count {
        int nodes = 0;
        void add(INode*) { ++nodes; }
    } count;
    world.map()->ForeachNode({&count, &Count::add});
    // Two soldiers were there, both are gone, and the one from the handler is left.
    EXPECT_EQ(count.nodes, 1);

    world.map()->AddNode(other, nullptr, NormalMap::Layer_Ground, 100, 0);
    other->MoveTo(1, 410, 400);
    world.frames(3);
    EXPECT_EQ(other->getPositionX(), 410) << "one that comes back is alive again";
}

TEST(Maps, ANodeHasOneShadowWhereverItIsDrawn) {
    World world;
    // Written before the soldier is made, so that its shadow can be found.
    world.package.write("xml/node/Shadow.xml", R"(<S defalut="1" ShadowFileName="map/ground.png">
        <Pictures><P Id="1" x="0" y="0" w="5" h="5"/></Pictures><Nodes/><Ranges/></S>)");
    INode* node = soldier(world, {500, 500});
    const engine::Node* onGround = node->shadow->getParent();
    world.map()->ResetNodeLayer(node, NormalMap::Layer_Upper);
    world.map()->ShowNodeShadow(node);
    EXPECT_NE(node->shadow->getParent(), onGround);
    // The soldier is the only node with a shadow here, so its old parent must be empty. Anything
    // left there would be a second shadow.
    EXPECT_EQ(onGround->getChildrenCount(), 0u);
}

// The file has one node, so a second ShowMapNode that added it again would show up as number 1.
TEST(Maps, ShowTheNodesOfTheirFileOnce) {
    World world;
    world.map()->ShowMapNode();
    world.map()->ShowMapNode();
    ASSERT_TRUE(world.map()->GetMapNode(0));
    EXPECT_EQ(world.map()->GetMapNode(0)->getPosition(), Point(300, 500));
    EXPECT_FALSE(world.map()->GetMapNode(1));
    world.map()->RemoveMapNode();
    EXPECT_FALSE(world.map()->GetMapNode(0));
}

TEST(Maps, WhatLiesOnTheGroundGoesLikeOtherNodes) {
    World world;
    // Returns a Ptr so that the node outlives its removal and can still be asked for its parent.
    const auto lay = [&] {
        const engine::Ptr<INode> node = NodeManager::GetInstance()->GetNode(200, 1);
        world.map()->AddNode(node, nullptr, NormalMap::Layer_Below, 0, 0);
        EXPECT_TRUE(node->getParent());
        return node;
    };
    const engine::Ptr<INode> first = lay(), second = lay();
    EXPECT_TRUE(world.map()->RemoveNode(first));
    EXPECT_FALSE(first->getParent());
    world.map()->ClearNode(true);
    EXPECT_FALSE(second->getParent());
}

// The last argument of GetMap is false, so the ground isn't loaded along with the map and LoadMap
// can do it in portions. Asking for more than is left ends at the 21 pieces there are.
TEST(Maps, GroundIsLoadedPieceByPiece) {
    World world;
    const engine::Ptr<NormalMap> map = map.take(MapManager::GetInstance()->GetMap(2, MapManager::Map_Normal, false));
    EXPECT_EQ(map->GetMapCount(), 21);
    engine::Node* ground = map->GetContentNode()->getChildren()[0];
    const auto pieces = [&] {
        // The pieces are told from other children of the ground by their depth of -3.
        return std::count_if(ground->getChildren().begin(), ground->getChildren().end(),
                             [](engine::Node* child) { return child->getZ() == -3; });
    };
    map->LoadMap(5);
    EXPECT_EQ(pieces(), 5);
    map->LoadMap(100);
    EXPECT_EQ(pieces(), 21);
}

// A map that is in the list but can't be read still gives an object to work with. Showing its
// nodes must not bring the message a second time.
TEST(Maps, ABrokenFileIsToldAndGivesAnEmptyMap) {
    World world;
    const engine::Ptr<NormalMap> map = map.take(MapManager::GetInstance()->GetMap(3, MapManager::Map_Normal, true));
    ASSERT_TRUE(map);
    map->ShowMapNode();
    const std::vector<std::string> log = world.logged();
    EXPECT_EQ(std::count(log.begin(), log.end(), "map 3 can't be read: xml/map/3.xml"), 1);
    const engine::Ptr<NormalMap> none = none.take(MapManager::GetInstance()->GetMap(77, MapManager::Map_Normal, true));
    EXPECT_EQ(world.logged().front(), "the map list has no map 77");
}

// ---- editing

TEST(MapEditing, ABuildingIsDraggedInStepsOfTwoCells) {
    World world;
    Owner owner;
    ModifyableMap* map = world.map();
    map->events.moveNodeEnd = {&owner, &Owner::moveEnd};
    map->CameraMoveTo(1000, 600, 0);
    INode* house = world.house(21, 21);
    map->MoveNodeBegin(house);
    const Point start = map->GetMapPositionByCell(0, 20, 20, true);
    world.drag(start, start + Point(16, -8));  // moves the house by one cell
    EXPECT_EQ(house->cellX, 21);
    owner.events.clear();
    map->MoveNodeBegin(house);  // a tap, which ends the edit
    world.drag(start, start + Point(16, -8) * 4);
    EXPECT_EQ(std::pair(house->cellX, house->cellY), std::pair(25, 21));
    EXPECT_EQ(map->GetNodeByCell(0, 25, 21), house);
    EXPECT_FALSE(map->IsOccupied(0, 20, 20));
    map->MoveNodeEnd(false);
    EXPECT_EQ(owner.events, (std::vector<std::string>{"dropped", "ended"}));
}

// The two rounds fail for different reasons. With accepts true a second house stands at 25, 21,
// just where the drag of four cells ends; with accepts false the place is free and the owner
// refuses it. Both must leave the house and its cells as they were.
TEST(MapEditing, ARefusedOrImpossibleMoveGoesBack) {
    for (const bool accepts : {true, false}) {
        World world;
        Owner owner;
        owner.accepts = accepts;
        ModifyableMap* map = world.map();
        map->events.moveNodeEnd = {&owner, &Owner::moveEnd};
        map->CameraMoveTo(1000, 600, 0);
        if (accepts) world.house(25, 21);  // another house in the way
        INode* house = world.house(21, 21);
        map->MoveNodeBegin(house);
        const Point start = map->GetMapPositionByCell(0, 21, 21, true);
        world.drag(start, start + Point(16, -8) * 4);
        EXPECT_FALSE(map->MoveNodeCancel());
        EXPECT_EQ(std::pair(house->cellX, house->cellY), std::pair(21, 21));
        EXPECT_EQ(map->GetNodeByCell(0, 21, 21), house);
        EXPECT_EQ(owner.events.back(), "ended, back");
    }
}

TEST(MapEditing, ATapElsewhereEndsWhatASecondFingerInterrupted) {
    World world;
    Owner owner;
    ModifyableMap* map = world.map();
    map->events.touch = {&owner, &Owner::touched};
    map->CameraMoveTo(1000, 600, 0);
    INode* house = world.house(21, 21);
    map->MoveNodeBegin(house);
    const Point middle = map->GetMapPositionByCell(0, 21, 21, true);
    // The dispatcher takes points of the window, while world.tap and world.drag take places on the
    // map, so the start has to be converted here.
    const Point from = map->GetScenePointByMapPos(int(middle.x), int(middle.y)), to = from + Point(16, -8) * 4;
    engine::TouchDispatcher& touches = engine::Director::instance()->touches();
    touches.began(1, from);
    touches.moved(1, to);
    touches.began(2, {100, 100});
    touches.ended(2, {100, 100});
    touches.ended(1, to);
    // The second finger neither drops the house nor makes the map report a touch: it stays at 25,
    // still being moved.
    EXPECT_EQ(house->cellX, 25);
    EXPECT_TRUE(owner.events.empty());
    // A tap beside the house gives the move up, so the house returns to 21, and the same tap is
    // still reported as an ordinary touch.
    world.tap({1000, 480});
    EXPECT_EQ(house->cellX, 21);
    EXPECT_EQ(owner.events, std::vector<std::string>{"0 1000 480"});
}

TEST(MapEditing, WhatLiesUnderANewBuildingGoesWithIt) {
    World world;
    ModifyableMap* map = world.map();
    INode* node = NodeManager::GetInstance()->GetNode(100, 1);
    map->TestAddNodeToCell(0, 21, 21, node, nullptr, false);
    // The test keeps a reference of its own, so the base can be asked for its parent after the map
    // has let it go.
    const auto reach = engine::Ptr<AdditionalBase>::take(new AdditionalBase);
    map->SetAdditionalBase(node, reach);
    map->MoveNodeCancel();
    EXPECT_FALSE(reach->getParent());
}

// Cell -1 leaves the choice to the map. The house at 21, 21 lies near the middle of the view, so
// the map has to look further for a free place.
TEST(MapEditing, ANewBuildingFindsAFreePlaceNearTheMiddle) {
    World world;
    ModifyableMap* map = world.map();
    map->CameraMoveTo(1000, 600, 0);
    world.house(21, 21);
    INode* node = NodeManager::GetInstance()->GetNode(100, 1);
    EXPECT_TRUE(map->TestAddNodeToCell(0, -1, 0, node, nullptr, false));
    EXPECT_FALSE(map->IsOccupied(0, node->cellX, node->cellY)) << "it takes its cells when it is kept";
    // Keeping the building hands the node back and enters it in the cells. Until then
    // GetNodeByCell can't find it.
    EXPECT_EQ(map->EndTestAddNode(true).get(), node);
    EXPECT_EQ(map->GetNodeByCell(0, node->cellX, node->cellY), node);
}
