// The map on which developers try out nodes.
#include "Classes/Logic/scene/TestScene.h"

#include "Classes/Logic/scene/SceneManager.h"
#include "engine/Director.h"
#include "tests/support/Game.h"

// Takes a snapshot in its constructor: ForeachNode() calls add() with the nodes of the map. A new
// Nodes(map) therefore counts afresh, while an older one keeps its list.
struct Nodes {
    explicit Nodes(NormalMap* map) { map->ForeachNode({this, &Nodes::add}); }
    void add(INode* node) { all.push_back(node); }
    std::vector<INode*> all;
};

TEST(TestScene, ItsNodesAnswerTouches) {
    Game game;
    game.enterCity();
    TestScene* scene = SceneManager::GetInstance()->GetTestScene();
    ModifyableMap* map = scene->GetMapLayer();
    engine::Director::instance()->getRunningScene()->addChild(map, 10000);
    map->CameraMoveTo(800, 400, 0);
    game.run(0.1f);
    const INode* figure = scene->GetFigure();
    // Shots are nodes of the map as well. The count rises above this one when the turret fires and
    // returns to it after the hit, so it has to be taken before the tap.
    const size_t standing = Nodes(map).all.size();
    EXPECT_GE(standing, 10u);

    game.tap(map->GetScenePointByMapPos(750, 387));  // in the direction of 120 degrees
    EXPECT_EQ(figure->statusId, 23);
    EXPECT_EQ(scene->GetChangingNode()->statusId, 1);
    EXPECT_TRUE(game.runUntil([&] { return Nodes(map).all.size() > standing; })) << "the turret fires";
    EXPECT_TRUE(game.runUntil([&] { return Nodes(map).all.size() == standing; })) << "and hits";
    EXPECT_TRUE(game.runUntil([&] { return figure->statusId == 13; }));
    EXPECT_LT(figure->getPosition().distance({750, 387}), 2);
    EXPECT_FALSE(map->GetMovingNode());

    // The camera goes to the node first, so that its place is on the screen when it is tapped. The
    // earlier tap on open ground picked up nothing.
    const engine::Point at = scene->GetChangingNode()->getPosition();
    map->CameraMoveTo(int(at.x), int(at.y), 0);
    game.tap(map->GetScenePointByMapPos(int(at.x), int(at.y)));
    EXPECT_EQ(map->GetMovingNode(), scene->GetChangingNode());
    map->removeFromParent();
}
