/*
 * Times nodes that are shot, scattered or stretched. make() writes a catalogue with one node of
 * the wanted kind, has NodeManager read it and connects two events of the node to ended(), which
 * counts in ends. A test then starts the node with Play() or MoveTo(), and length() advances the
 * world frame by frame until the count is no longer 0. As make() sets the count back, a node is
 * started after it and measured before the next one is made. Other tests look at the layout of a
 * beam, the turning of a gun and the bursts of an emitter.
 */
#include "map/NodeManager.h"
#include "map/ParticleTool.h"
#include "map/TrajectoryNode.h"
#include "tests/support/World.h"

using engine::Point;

namespace {

// Three particles every 0.1 seconds, each living for 0.3. The times expected of the scattering
// kinds follow from these numbers.
constexpr const char* Emitter =
    R"(<E Life="0.3" XSpeed="10" YSpeed="20" Scale="1" StartAlpha="255" OneTimeNodeNum="3" IntervalTime="0.1"
        FrameInterval="9" FileName="animation/200/0_0.png"><P x="0" y="0" w="4" h="4"/></E>)";

// Nodes that fly, scatter or stretch, one of each kind. Each tells when it has arrived or ended.
struct ShotNodes : testing::Test {
    INode* make(int type, const std::string& items) {
        world.package.write("xml/node/shot.xml", "<Node><S>" + items + "</S></Node>");
        world.package.write("xml/node/NodeList.xml", R"(<Nodes NodeScaleBase="1">
            <Node Id="200"><Level Id="1" Type="0" FileName="200.xml"/></Node>
            <Node Id="201"><Level Id="1" Type="4" FileName="flyer.xml"/></Node>
            <Node Id="100"><Level Id="1" Type=")" + std::to_string(type) +
                                                         R"(" FileName="shot.xml"/></Node></Nodes>)");
        world.package.write(
            "xml/node/flyer.xml",
            R"(<N><S><S Id="0" FrameCount="1" Speed="100" FileName="animation/200/0_%d.png"/></S></N>)");
        engine::Node* scene = engine::Director::instance()->getRunningScene();
        // The loop runs over its own copy of the list, so taking nodes out of the scene does not
        // disturb it.
        for (const auto children = scene->getChildren();
             engine::Node * child : children)  // these nodes belong to the old catalogue
            if (dynamic_cast<INode*>(child)) child->removeFromParent();
        // The manager has to forget the old list before GetNode() can find another kind under the
        // same number 100.
        NodeManager::GetInstance()->Clear();
        INode* node = NodeManager::GetInstance()->GetNode(100, 1);
        node->SetPlayStopEvent({this, &ShotNodes::ended});
        node->SetMoveEndEvent({this, &ShotNodes::ended});
        scene->addChild(node);
        node->PlayWithoutMap();
        // Set back last, so that an event during the preparation does not count as the end.
        ends = 0;
        return node;
    }
    // Returns the tenths of a second up to the first event, or 0 if none comes within 59 frames.
    // An event from before the call gives 1, since a frame runs before the first look.
    int length() {
        for (int tenths = 1; tenths < 60; ++tenths) {
            world.frames(1);
            if (ends) return tenths;
        }
        return 0;
    }
    // Serves both events. The result is true, as the count is at least 1 by then.
    bool ended(INode*) { return ++ends; }

    World world;
    int ends = 0;
};

}  // namespace

TEST_F(ShotNodes, TellWhenTheyHaveArrivedOrEnded) {
    const std::string flyer = R"(<S Id="0" FrameCount="1" Speed="100" FileName="animation/200/0_%d.png"/>)";
    const std::string comet = R"(<S Id="0" FlyNodeId="201" FragNum="2">)" + std::string(Emitter) + "</S>";
    // The flights cover 100 points at a speed of 100, hence 10 tenths. With a speed of -0.5 the
    // same way takes 5 tenths, so a negative value acts as a time of 0.5 seconds. The six pieces
    // of kind 8 come in two bursts of three, and the last of them still has to live its 0.3
    // seconds.
    const struct {
        int type;
        std::string items;
        int tenths;  // tenths of a second, for a flight of 100 points or for a play
    } cases[] = {
        {4, flyer, 10},
        {12, comet, 10},
        {29, comet, 10},
        {32, comet, 10},
        {10, R"(<S Id="0" ActionId="200" Interval="40" Duration="0.5"/>)", 5},
        {33, R"(<S Id="0" EffectId="200" DefaultLen="50" Speed="100"/>)", 10},
        {33, R"(<S Id="0" EffectId="200" DefaultLen="50" Speed="-0.5"/>)", 5},
        {8, R"(<S Id="0" FragCount="6">)" + std::string(Emitter) + "</S>", 6},
        {9, R"(<S Id="0" MinValue="3" MaxValue="6">)" + std::string(Emitter) + "</S>", 5},
        {22, R"(<S Id="0" FragNum="3">)" + std::string(Emitter) + "</S>", 5},
    };
    for (const auto& c : cases) {
        INode* node = make(c.type, c.items);
        node->Play(0, 0, false);
        node->MoveTo(1, 0, 100);
        EXPECT_NEAR(length(), c.tenths, 2) << "kind " << c.type << ' ' << c.items;
    }
}

// A covered screen leaves the scene with all that plays on it, and so does a map.
TEST_F(ShotNodes, GoOnWhenTheyComeBackToTheScene) {
    engine::Node* scene = engine::Director::instance()->getRunningScene();
    const auto leaveAndReturn = [&](INode* node) {
        // The node has no parent for a moment, and this reference keeps it alive until it is back
        // in the scene.
        const engine::Ptr<INode> keep = node;
        scene->removeChild(node);
        scene->addChild(node);
    };
    INode* sparks = make(22, R"(<S Id="0" FragNum="3">)" + std::string(Emitter) + "</S>");
    sparks->Play(0, 0, false);
    leaveAndReturn(sparks);
    EXPECT_GT(length(), 0);
    INode* beam = make(10, R"(<S Id="0" ActionId="200" Interval="40" Duration="0.5"/>)");
    beam->Play(0);
    beam->MoveTo(1, 0, 100);
    leaveAndReturn(beam);
    EXPECT_GT(length(), 0);

    auto* light = static_cast<TrajectoryNode*>(
        make(23, R"(<S Id="0" FlyNodeId="201" FragNum="2">)" + std::string(Emitter) + "</S>"));
    light->PlayWidthRect(4, 100, 100, true);
    const engine::Node* head = light->getChildren().front();
    world.frames(2);
    leaveAndReturn(light);
    // Taken after the return, so that only movement since then counts.
    const Point before = head->getPosition();
    world.frames(3);
    EXPECT_FALSE(head->getPosition() == before) << "it goes round again";
}

TEST_F(ShotNodes, ABeamIsLaidOutOfSegmentsAndTheLastOneIsCut) {
    INode* beam = make(10, R"(<S Id="0" ActionId="200" Interval="40" Duration="0.5"/>)");
    beam->Play(0);
    beam->MoveTo(2, 0, 100);
    // 100 points with a segment every 40 make 2.5 segments: three nodes, the last scaled to half.
    // The first argument of MoveTo() is 2 here, and the beam is over sooner than the 5 tenths
    // expected with 1 in the table above.
    ASSERT_EQ(beam->GetNodeList()->size(), 3u);
    EXPECT_FLOAT_EQ(beam->GetNodeList()->back()->getScaleY(), 0.5f);
    EXPECT_LE(length(), 4);
}

TEST_F(ShotNodes, AGunTurnsTheShorterWay) {
    INode* gun = make(16, R"(<S Id="0" FrameCount="5" Delay="100" FileName="animation/200/0_%d.png"/>)");
    gun->MoveTo(0, 100, 0);
    // Of eight directions none is more than 4 steps away by the shorter way. The 8 added below
    // keeps the remainder from being negative when the gun turns backwards: from 1 with three
    // steps of -1, 1 - 3 + 8 gives 6.
    const int steps = gun->playState->framesLeft;
    EXPECT_LE(steps, 4);
    EXPECT_EQ((gun->playState->frame + gun->playState->step * steps + 8) % 8, gun->playState->endFrame);
}

TEST_F(ShotNodes, ParticlesComeInBurstsAndAreGoneAtTheEnd) {
    struct {
        void ended(ParticleTool*) { over = true; }
        bool over = false;
    } owner;
    world.package.write("emitter.xml", Emitter);
    make(8, R"(<S Id="0" FragCount="7">)" + std::string(Emitter) + "</S>");
    // This node serves only for the emitter in its info. The tool made from it is driven by hand
    // with update().
    const auto* info = NodeManager::GetInstance()->GetNode(100, 1)->GetNodeInfo()->kind<ExplodeInfo>(0);
    ASSERT_TRUE(info && info->emitter);
    ParticleTool* tool = ParticleTool::create(*info->emitter, {&owner, &decltype(owner)::ended});
    engine::Director::instance()->getRunningScene()->addChild(tool);
    tool->Play(7);
    std::vector<size_t> counts;
    for (int i = 0; i < 4; ++i) {
        tool->update(0.1f);
        counts.push_back(tool->getChildrenCount());
    }
    // Bursts of three reach the total of 7 in the third step, which adds just one. That last
    // particle appears after 0.3 seconds and lives for 0.3 more, so the end has not come after
    // four steps but has after eight.
    EXPECT_EQ(counts, (std::vector<size_t>{3, 6, 7, 7}));
    EXPECT_FALSE(owner.over);
    for (int i = 0; i < 4; ++i) tool->update(0.1f);
    EXPECT_TRUE(owner.over);
}
