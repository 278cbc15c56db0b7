/*
 * Plays small effects written as node files and checks when they end, when they show and which way
 * they turn. EffectNodeTest::play() writes a node with the given steps, hooks up the end event and
 * starts it; length() then lets frames pass until ended() has been called. The last test plays a
 * scripted node that leaves the scene and comes back.
 */
#include "engine/Action.h"
#include "map/ActionManager.h"
#include "map/NodeManager.h"
#include "tests/support/World.h"

namespace {

struct EffectNodeTest : testing::Test {
    // The files are written before GetNode() reads them, and the end event is set before Play(),
    // so that an early end would be counted too.
    INode* play(const std::string& steps) {
        world.package.write("xml/node/spark.xml",
                            R"(<Node><S><S Id="0" FileName="animation/100/0_0.png">)" + steps + "</S></S></Node>");
        world.package.write("xml/node/NodeList.xml", R"(<Nodes NodeScaleBase="1">
            <Node Id="100"><Level Id="1" Type="14" FileName="spark.xml"/></Node></Nodes>)");
        INode* node = NodeManager::GetInstance()->GetNode(100, 1);
        engine::Director::instance()->getRunningScene()->addChild(node);
        node->SetPlayStopEvent({this, &EffectNodeTest::ended});
        node->Play(0);
        return node;
    }
    // The length of the play in tenths of a second; 0: it never ends.
    int length() {
        // Gives up after 99 frames, 9.9 seconds, which stands for an endless play.
        for (int tenths = 1; tenths < 100; ++tenths) {
            world.frames(1);
            if (ends) return tenths;
        }
        return 0;
    }
    bool ended(INode*) { return ++ends; }

    World world;
    int ends = 0;
};

}  // namespace

TEST_F(EffectNodeTest, EndsWithTheLastOfItsCountedSteps) {
    // Steps run side by side, so 0.5 and 1 second end after 10 tenths. A beat goes there and back:
    // 2 beats * 2 ways * 0.2 seconds make 8 tenths. Three shakes of 4 * 0.1 seconds make 12.
    const struct {
        const char* steps;
        int tenths;
    } cases[] = {
        {R"(<s c="50" s="0.5" x="2" y="2"/><s c="64" s="1"/>)", 10},  // growing, fading out
        {R"(<s c="4" s="0.5" a="90"/><s c="55" s="1" r="5"/>)", 0},   // endless turns
        {R"(<s c="100" s="0.5" a="0" b="255"/>)", 5},                 // down to nothing
        {R"(<s c="58" s="0.2" x="2" y="2" n="2"/>)", 8},              // two beats
        {R"(<s c="69" s="0.1" a="8" f="0.5"/>)", 12},                 // shaken by 8, 4 and 2
    };
    for (const auto& c : cases) {
        // The same file name is written anew for each case, so what the manager keeps of the last
        // one has to go.
        NodeManager::GetInstance()->Clear();
        ends = 0;
        play(c.steps);
        // A timed play may be a frame off, an endless one must give exactly 0.
        EXPECT_NEAR(length(), c.tenths, c.tenths ? 1 : 0) << c.steps;
        EXPECT_LE(ends, 1);
    }
}

TEST_F(EffectNodeTest, WaitsHiddenForItsStartAndAnewWhenItWasStopped) {
    INode* node = play(R"(<s c="60" s="0.45"/><s c="66" a="30"/>)");
    world.frames(4);
    EXPECT_FALSE(node->GetTextureBase()->isVisible());
    node->stop();
    // 0.4 of the 0.45 seconds had passed. The wait begins anew, so after 0.4 more it is still
    // hidden and after 0.6 it shows. The angle is 30 and hasn't added up over the two plays.
    node->Play(0);
    world.frames(4);
    EXPECT_FALSE(node->GetTextureBase()->isVisible());
    world.frames(2);
    EXPECT_TRUE(node->GetTextureBase()->isVisible());
    EXPECT_EQ(node->GetTextureBase()->getRotation(), 30);
}

TEST_F(EffectNodeTest, PointsWhereItFaces) {
    INode* node = play("");
    node->direction = Dir_Left;
    // A move to its own place has no direction, so the one set before counts: left is 270 degrees.
    // The next move goes to the right, 90.
    node->MoveTo(0, node->getPositionX(), node->getPositionY());
    EXPECT_FLOAT_EQ(node->getRotation(), 270);
    node->MoveTo(0, node->getPositionX() + 10, node->getPositionY());
    EXPECT_FLOAT_EQ(node->getRotation(), 90);
}

TEST(ScriptedNode, KeepsWhatItWasToldOutsideTheScene) {
    World world;
    world.package.write("xml/node/NodeList.xml",
                        R"(<N NodeScaleBase="1"><Node Id="2001"><L Id="1" Type="24" FileName="100.xml"/></Node></N>)");
    world.package.write("xml/effect/1.xml", R"(<File><Effects>
        <Effect Id="0"><Textures/><effects><s t="0" k="1" a="9" x="90" y="0"/></effects></Effect>
        <Effect Id="1"><Textures/><effects><s t="0" k="1" a="9" x="0" y="90"/></effects></Effect></Effects></File>)");
    engine::Node* scene = engine::Director::instance()->getRunningScene();
    // The Ptr keeps the node alive while it has no parent.
    const engine::Ptr<INode> node = NodeManager::GetInstance()->GetNode(2001, 1);
    scene->addChild(node);
    node->Play(0);
    // Leaves the scene without a cleanup, so the first effect is still pending when the second is
    // asked for. Back in the scene, the later order has to win.
    node->removeFromParent(false);
    node->Play(1);
    scene->addChild(node);
    node->ResumeActions();
    EXPECT_EQ(node->statusId, 1);
}
