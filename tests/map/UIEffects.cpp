/*
 * Plays effects on a control and checks where they stand, when they end and who is told. The
 * fixture writes a list of six effects, gets the player and puts a control of 100 by 60 into the
 * scene. PlayEffect() returns a handle, by which getChild() finds the effect and StopEffect() ends
 * it. A callback receives the same handle, and ended() notes it in done.
 */
#include "Classes/Logic/scene/UIEffectPlayer.h"

#include "tests/support/Canvas.h"
#include "tests/support/World.h"

using engine::Node;
using engine::Point;

namespace {

// Effect 1 loops for half a second, effects 2 and 4 play their frames once, effect 3 goes on, effect 5 moves the
// control, and in effect 6 a light circles around it.
struct UIEffectTest : testing::Test {
    UIEffectTest() {
        world.package.write("xml/act/UIEffect.xml", R"(<List><Effects>
            <E id="1" kind="8" w="512" h="384" node="100" x="10" y="5" s="0.5" z="3" at="1" end="0" t="0.5" mode="1"/>
            <E id="2" kind="9" w="0" h="0" node="200" x="0" y="0" s="1" z="0" at="3" end="0" t="0" mode="0"/>
            <E id="3" kind="8" w="0" h="0" node="100" x="0" y="0" s="1" z="0" at="0" end="1" t="0" mode="0"/>
            <E id="4" kind="6" w="0" h="0" node="200" x="0" y="0" s="1" z="0" at="3" end="0" t="0" mode="0"/>
            <E id="5" kind="12" w="0" h="0" node="2001" x="0" y="0" s="1" z="0" at="0" end="1" t="0" mode="0"/>
            <E id="6" kind="1" w="0" h="0" picture="100" period="1"/>
        </Effects></List>)");
        player = UIEffectPlayer::GetInstance();
        control->setContentSize({100, 60});
        engine::Director::instance()->getRunningScene()->addChild(control);
    }
    void ended(int handle) { done.push_back(handle); }

    World world;
    Node* control = Node::create();
    std::vector<int> done;
    UIEffectPlayer* player;  // made after the list of effects, because it reads the list at once
};

}  // namespace

TEST_F(UIEffectTest, StandWhereTheyAreToldAndEndInTime) {
    const int handle = player->PlayEffect(1, control);
    const Node* effect = player->getChild(handle);
    ASSERT_TRUE(effect);
    // The middle of the control is at 50 and 30, and the offset of 10 and 5 is doubled because the
    // effect is planned for 512 by 384. Its scale of 0.5 is doubled too and becomes 1.
    EXPECT_EQ(effect->getPosition(), Point(50 + 2 * 10, 30 + 2 * 5)) << "the window is twice as large as planned";
    EXPECT_EQ(effect->getScale(), 1);
    EXPECT_EQ(effect->getZ(), 3);
    // The effect lasts 0.5 seconds: it is there after 0.4, and after 0.6 it has left the control
    // by itself, as nobody asked to be told.
    world.frames(4);
    EXPECT_TRUE(player->getChild(handle));
    world.frames(2);
    EXPECT_EQ(control->getChildrenCount(), 0u);
}

TEST_F(UIEffectTest, AreNamedOnceIfTheContentLacksThem) {
    // Empties the log, so that only the messages of the two calls below are compared.
    world.logged();
    for (int i = 0; i < 2; ++i) EXPECT_EQ(player->PlayEffect(77, control), -1);
    EXPECT_EQ(world.logged(), std::vector<std::string>{"xml/act/UIEffect.xml: no number 77"});
}

TEST_F(UIEffectTest, TakeTheirLightsWithThemAlsoFromAHiddenPage) {
    world.package.write("animation/100/1.png.pvr.ccz", picture({"R"}));
    // The page is in no scene and has no parent, so this pointer is what keeps it. The light
    // becomes a child of the page, beside the button, and would stay behind if stopping looked at
    // the button alone.
    const engine::Ptr<Node> page = Node::create();
    auto* button = Node::create();
    page->addChild(button);
    const int handle = player->PlayEffect(6, button);
    EXPECT_GT(page->getChildrenCount(), 1u);
    player->StopEffect(handle);
    EXPECT_EQ(page->getChildrenCount(), 1u);
}

TEST_F(UIEffectTest, TellTheirEndOnce) {
    int once = 0;
    for (int effect : {4, 2}) {
        done.clear();
        once = player->PlayEffect(effect, control, nullptr, {this, &UIEffectTest::ended});
        world.frames(4, 0.11f);
        EXPECT_EQ(done, std::vector{once});
        EXPECT_EQ(control->getChildrenCount(), 0u);
    }

    // done still holds the handle of the last round. With a callback the effect is not taken away
    // when its time is up, and the later StopEffect() does not tell the end a second time.
    const int timed = player->PlayEffect(1, control, nullptr, {this, &UIEffectTest::ended});
    world.frames(6);
    EXPECT_EQ(done, (std::vector{once, timed}));
    EXPECT_TRUE(player->getChild(timed)) << "who is told decides whether it goes on";
    player->StopEffect(timed);
    const int silent = player->PlayEffect(3, control, nullptr, {this, &UIEffectTest::ended});
    // With 1 as the second argument the effect ends without a word: its handle is missing from
    // done below, while that of stopped is there.
    player->StopEffect(silent, 1);
    const int stopped = player->PlayEffect(3, control, nullptr, {this, &UIEffectTest::ended});
    player->StopEffect(stopped);
    EXPECT_EQ(done, (std::vector{once, timed, stopped}));
}

TEST_F(UIEffectTest, MoveAControlUntilTheyAreStopped) {
    world.package.write("xml/effect/1.xml", R"(<File><Effects><Effect Id="0"><Textures/><effects>
        <s t="0" k="1" a="1" x="100" y="0"/></effects></Effect></Effects></File>)");
    const int handle = player->PlayEffect(5, control);
    world.frames(4);
    const float place = control->getPositionX();
    // The effect moves the control by 100 points a second, which makes 40 in four frames.
    EXPECT_NEAR(place, 40, 1);
    player->StopEffect(handle);
    world.frames(4);
    EXPECT_EQ(control->getPositionX(), place);
}

TEST_F(UIEffectTest, LetTheirChildrenChangePlaces) {
    const int handle = player->PlayEffect(3, control);
    Node* children[3];
    for (int i = 0; i < 3; ++i) {
        children[i] = Node::create();
        children[i]->setPosition(10 * i, 0);
        player->getChild(handle)->addChild(children[i], 0, 100 + i);
    }
    const auto places = [&] {
        return std::array{children[0]->getPositionX(), children[1]->getPositionX(), children[2]->getPositionX()};
    };
    // -1 sends each child to the place of the one before it, and the first to the last place: 0,
    // 10, 20 become 20, 0, 10. Another exchange is refused during the 0.2 seconds, as it would
    // start from places in between.
    ASSERT_TRUE(player->ExchangeLocation(handle, -1, 0.2f, {this, &UIEffectTest::ended}));
    EXPECT_FALSE(player->ExchangeLocation(handle, 1, 0.2f, {})) << "they are on their way";
    world.frames(5);
    EXPECT_EQ(places(), (std::array{20.f, 0.f, 10.f}));
    EXPECT_EQ(done, std::vector{handle});
}
