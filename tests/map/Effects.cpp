/*
 * Plays effects step by step on a single node and checks where it is, how it looks and when the
 * end is reported. The fixture's play() writes an effect file around the given steps and starts
 * it; wait() moves the scheduler on by hand, so the times are exact and no scene is needed. Two
 * further tests go below the player: one runs each kind of step directly, the other checks the
 * curves.
 */
#include "map/EffectPlayer2.h"
#include "map/EffectTool.h"
#include "tests/support/Allocations.h"
#include "tests/support/World.h"

using engine::Node;
using engine::Point;

namespace {

struct EffectTest : testing::Test {
    World world;
    engine::Ptr<Node> node = Node::create();
    int ends = 0;

    // Plays an effect that consists of these steps.
    Node* play(const std::string& steps) {
        // The list leads from file id 1 to 1.xml, and Play() below asks for effect 3 in it. The
        // node starts at (20, 10), from which the tests reckon.
        world.package.write("xml/effect/EffectList.xml", R"(<List NodeScaleBase="1"><File Id="1" fn="1.xml"/></List>)");
        world.package.write("xml/effect/1.xml", R"(<File><Effects><Effect Id="3"><Textures/><effects>)" + steps +
                                                    "</effects></Effect></Effects></File>");
        node->setContentSize({10, 10});
        node->setPosition(20, 10);
        return EffectPlayer2::GetInstance()->Play(node, 1, 3, {this, &EffectTest::ended});
    }
    void ended(int, Node*) { ++ends; }
    static void wait(float seconds) { engine::Director::instance()->scheduler().step(seconds); }
};

}  // namespace

TEST_F(EffectTest, MovesANodeToItsGoal) {
    play(R"(<s t="0" k="1" a="0.5" x="100" y="50"/>)");
    // Half of the time makes half of the way: 20 + 80 / 2 = 60 and 10 + 40 / 2 = 30.
    wait(0.25f);
    EXPECT_EQ(node->getPosition(), Point(60, 30));
    wait(0.25f);
    EXPECT_EQ(node->getPosition(), Point(100, 50));
    EXPECT_EQ(ends, 1);
}

TEST_F(EffectTest, ALateStepCatchesUp) {
    play(R"(<s t="0.5" k="8" d="0.5" from="0" to="255"/>)");
    EXPECT_EQ(node->getOpacity(), 255);
    // One long frame passes the start at 0.5, and the step has to count the 0.25 seconds since
    // then: 255 * 0.25 / 0.5 = 127.5, cut to 127. Before its start it leaves the opacity alone.
    wait(0.75f);
    EXPECT_EQ(node->getOpacity(), 127);
    wait(0.25f);
    EXPECT_EQ(node->getOpacity(), 255);
}

// A battle plays hundreds of effects, and no frame may wait for memory.
TEST_F(EffectTest, TakesNoMemoryOnceItHasBegun) {
    play(R"(<s t="0" k="6" d="0.5" x="9" y="9" curve="0"/><s t="0.2" k="6" d="0.5" x="9" y="9" curve="0"/>)"
         R"(<s t="0.3" k="20" d="0.3" x="8" y="0" mode="3" pause="0" repeats="2"/>)");
    // Reading the files and starting is not measured. The 1.2 seconds here hold the starts at 0.2
    // and 0.3 as well as the end of the effect.
    EXPECT_EQ(allocationsDuring([] { for (int i = 0; i < 30; ++i) wait(0.04f); }), 0);
    EXPECT_EQ(ends, 1);
}

TEST_F(EffectTest, AShakeComesToRestWhereItBegan) {
    play(R"(<s t="0" k="18" d="0.1" x="28" y="10" damping="0.5" mode="1"/>)");
    float farthest = 0;
    // The limit of 200 steps keeps a shake that doesn't end from hanging the test. Here x is the
    // turning point itself, 28, and not a distance from the start at 20.
    for (int i = 0; i < 200 && !ends; ++i) {
        wait(0.05f);
        farthest = std::max(farthest, node->getPositionX());
    }
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(farthest, 28);
    EXPECT_NEAR(node->getPositionX(), 20, 1);
}

TEST_F(EffectTest, DuringAPauseOthersMayChangeWhatWasSet) {
    // Here x is a distance: the way goes from 20 to 28 in a second, followed by a hidden pause of
    // two. The second round begins at 3 seconds, and the waits add up to 3.5.
    play(R"(<s t="0" k="20" d="1" x="8" y="0" mode="3" pause="2" repeats="2"/>)");
    wait(0.5f);
    EXPECT_EQ(node->getPosition(), Point(24, 10));
    wait(1);
    EXPECT_EQ(node->getPosition(), Point(28, 10));
    EXPECT_FALSE(node->isVisible());
    node->setPosition(1, 2);
    wait(0.5f);
    EXPECT_EQ(node->getPosition(), Point(1, 2));
    wait(1.5f);
    EXPECT_TRUE(node->isVisible());
}

TEST_F(EffectTest, AFadeKeepsTheChildrenOfMarkedNodes) {
    // The tag by which a fade knows such a node. The node itself fades, but its children keep
    // their opacity.
    constexpr int KeepsItsChildren = 200;
    Node *marked = Node::create(), *plain = Node::create(), *kept = Node::create(), *faded = Node::create();
    node->addChild(marked, 0, KeepsItsChildren);
    node->addChild(plain);
    marked->addChild(kept);
    plain->addChild(faded);
    play(R"(<s t="0" k="8" d="0.5" from="100" to="0"/>)");
    EXPECT_EQ(marked->getOpacity(), 100);
    EXPECT_EQ(kept->getOpacity(), 255);
    EXPECT_EQ(faded->getOpacity(), 100);
}

TEST_F(EffectTest, ANodeThatIsGoneIsLeftAlone) {
    play(R"(<s t="0" k="17" d="1" axis="2" angle="360"/>)");
    EXPECT_TRUE(EffectPlayer2::GetInstance()->IsPlaying(node));
    // The fixture's reference and the one of the autorelease pool both have to go before the node
    // does.
    node = nullptr;
    engine::drainAutoreleased();
    wait(0.1f);
    EXPECT_EQ(ends, 0);
}

TEST_F(EffectTest, EveryKindOfStepPlaysWithoutParameters) {
    for (int kind = 0; kind <= 25; ++kind) {
        RunningStep step = StartEffectStep(node, {0, kind, {}});
        // A kind may give back an empty step, and a step returns true when it is done. Without a
        // duration there is nothing to divide by, so the numbers have to stay finite.
        for (int i = 0; i < 3 && step; ++i)
            if (step(0.1f, node)) step = nullptr;
        EXPECT_TRUE(std::isfinite(node->getPositionX()) && std::isfinite(node->getScaleX())) << kind;
    }
}

TEST(Easing, FollowsItsCurves) {
    // At half time curve 0 gives 1 - 0.5^4 = 0.9375 and curve 1 gives 0.5^4 = 0.0625. Curve -1 is
    // at the goal at once, and a time past the end, 1.1, stays at 1.
    const struct {
        int curve;
        float time, value;
    } cases[] = {
        {0, 0.5f, 0.9375f},      {1, 0.5f, 0.0625f}, {2, 1, 1},         {5, 0.6f, 1},
        {5, 0.25f, 7.5625f / 9}, {6, 0, 0},          {8, 0.5f, 0.125f}, {11, 0.5f, 0.25f},
        {12, 0.5f, 1},           {-1, 0.5f, 1},      {3, 1.1f, 1},
    };
    for (const auto& c : cases) EXPECT_NEAR(EffectTool::Elastic(c.curve, 1, c.time), c.value, 1e-6f) << c.curve;
}
