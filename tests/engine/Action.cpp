/*
 * Checks how actions change a node over time, by stepping the director's action manager by hand.
 * Some tests read the node's own properties after a step; others build actions from delays and
 * calls that append letters to one string, which then shows what ran and in which order. The
 * manager outlives each fixture, whose destructor therefore removes the node's actions.
 */
#include "engine/Director.h"

using namespace engine;

namespace {

struct ActionTest : testing::Test {
    Ptr<Node> node = Node::create();
    ActionManager& actions = Director::instance()->actions();
    std::string told;

    void run(Action* action, std::initializer_list<float> steps = {}) {
        actions.add(action, node, false);
        for (float dt : steps) actions.step(dt);
    }
    IntervalAction* say(const char* word) {
        return act::call([=, this] { told += word; });
    }
    ~ActionTest() override { actions.removeAll(node); }
};

}  // namespace

TEST_F(ActionTest, TimedActionsEndExactlyAtTheirEnds) {
    struct Case {
        const char* name;
        IntervalAction* action;
        std::function<float()> value;
        float half, end;
    };
    const auto x = [&] { return node->getPositionX(); };
    const auto y = [&] { return node->getPositionY(); };
    const auto scale = [&] { return node->getScaleY(); };
    const auto rotation = [&] { return node->getRotation(); };
    const auto opacity = [&] { return float(node->getOpacity()); };
    const auto green = [&] { return float(node->getColor().g); };
    // The values follow from the state reset below: x 10, scale 2, opacity 200, white. Halfway,
    // the jump is at 9: half of its rise to 2 plus its full height of 8. Reversing a scale by 4
    // divides, so 2 passes 1.25 and ends at 0.5. Fading in starts from 0, not 200, and 127.5 is
    // cut to 127. Square in gives 10 + 100 * 0.25 = 35.
    const Case cases[] = {
        {"move to", act::moveTo(1, {30, 0}), x, 20, 30},
        {"move by", act::moveBy(1, {30, 0}), x, 25, 40},
        {"jump", act::jumpTo(1, {30, 2}, 8, 1), y, 9, 2},
        {"scale to", act::scaleTo(1, 1, 4), scale, 3, 4},
        {"scale by", act::scaleBy(1, 1, 4), scale, 5, 8},
        {"scale back", act::scaleBy(1, 1, 4)->reverse(), scale, 1.25, 0.5},
        {"many turns", act::rotateBy(1, -8400), rotation, -4200, -8400},
        {"fade in", act::fadeIn(1), opacity, 127, 255},
        {"fade out", act::fadeOut(1), opacity, 100, 0},
        {"tint", act::tintBy(1, 0, -100, 0), green, 205, 155},
        {"sine in", act::sineIn(act::moveTo(1, {110, 0})), x, 10 + 29.2893f, 110},
        {"sine out", act::sineOut(act::moveTo(1, {110, 0})), x, 10 + 70.7107f, 110},
        {"sine in and out", act::sineInOut(act::moveTo(1, {110, 0})), x, 60, 110},
        {"square in", act::easeIn(act::moveTo(1, {110, 0}), 2), x, 35, 110},
        {"square out", act::easeOut(act::moveTo(1, {110, 0}), 2), x, 10 + 70.7107f, 110},
    };
    for (const Case& c : cases) {
        node->setPosition(10, 0);
        node->setScale(2);
        node->setRotation(0);
        node->setOpacity(200);
        node->setColor({});
        run(c.action, {5, 0.5f});  // an action's first step only begins it
        EXPECT_NEAR(c.value(), c.half, 1e-3f) << c.name;
        // 0.5 + 0.7 passes the end at 1, yet the value must be exact and the action gone.
        actions.step(0.7f);
        EXPECT_EQ(c.value(), c.end) << c.name;
        EXPECT_EQ(actions.count(node), 0) << c.name;
    }
}

TEST_F(ActionTest, SequencesRunInOrderHoweverLongTheSteps) {
    const auto make = [&] {
        return act::sequence(
            {say("a"), act::delay(1), say("b"), act::repeat(act::sequence({act::delay(1), say("c")}), 2),
             act::sequence(std::vector<IntervalAction*>()), act::together({say("d"), act::delay(1)}), say("e")});
    };
    run(make(), {0});
    EXPECT_EQ(told, "a");
    actions.step(1);
    EXPECT_EQ(told, "ab");
    // One second ends the first round of the repeat, and the half second left over counts towards
    // the next.
    actions.step(1.5f);
    EXPECT_EQ(told, "abc");
    actions.step(0.5f);
    EXPECT_EQ(told, "abccd");
    actions.step(1);
    EXPECT_EQ(told, "abccde");
    told.clear();
    run(make(), {0, 100});
    EXPECT_EQ(told, "abccde");
}

TEST_F(ActionTest, StoppingDropsWhatWasToCome) {
    // The call empties the manager while the sequence is running, so b must not follow even in the
    // same step.
    run(act::sequence({say("a"), act::call([&] { actions.removeAll(node); }), say("b")}), {0, 1});
    EXPECT_EQ(told, "a");

    Ptr<Action> tagged = act::forever(act::sequence({act::delay(1), say("c")}));
    tagged->setTag(7);
    run(tagged, {0, 1, 1});
    EXPECT_EQ(actions.find(7, node), tagged.get());
    actions.removeByTag(7, node);
    actions.step(5);
    EXPECT_EQ(told, "acc");
    EXPECT_EQ(tagged->references(), 2);  // the other reference goes at the end of the frame
}

TEST_F(ActionTest, ANodeMayLeaveInItsOwnAction) {
    Node* child = Node::create();
    node->addChild(child);
    // After the drain the pool no longer holds the child, so leaving its parent can free it during
    // the step.
    drainAutoreleased();
    actions.add(act::sequence({act::removeSelf(), say("never")}), child, false);
    actions.add(act::forever(say("never")), child, false);
    actions.step(1);
    EXPECT_EQ(node->getChildrenCount(), 0u);
    EXPECT_EQ(told, "");
}

TEST_F(ActionTest, ForeverKeepsItsBeat) {
    run(act::forever(act::sequence({act::delay(1), say("x")})), {0});
    // 16 * 0.75 = 12 seconds give 12 beats; losing the time left over at each beat would stretch
    // it to 1.5 seconds and give 8.
    for (int i = 0; i < 16; ++i) actions.step(0.75f);
    EXPECT_EQ(told.size(), 12u);
}

TEST_F(ActionTest, ADarkColourComesBackFromATint) {
    node->setColor({50, 50, 50});
    IntervalAction* tint = act::tintBy(1, -100, -100, -100);
    run(act::sequence({tint, tint->reverse()}), {0, 1});
    // The tint has gone down to -50, shown as 0. The way back must start from -50, since 0 + 100
    // would give 100.
    EXPECT_EQ(node->getColor(), Color(0, 0, 0));
    actions.step(1);
    EXPECT_EQ(node->getColor(), Color(50, 50, 50));
}
