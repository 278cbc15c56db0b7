/*
 * Checks nodes that are put together from other nodes and must behave as one when they are played,
 * touched or given a tip. The fixture writes its own descriptions and a catalogue into the package
 * of a World, then fetches the farm from them. Time passes only by run(), which hands seconds
 * straight to the ActionManager, so no map is needed.
 */
#include "map/ActionManager.h"
#include "map/MixNode.h"
#include "map/NodeManager.h"
#include "map/StaticNode.h"
#include "tests/support/World.h"

using engine::Point;

// A house (100), a bird over its roof (200) and a sign that never moves.
struct MixTest : testing::Test {
    // The files come before GetNode, which builds the farm from them. The order of the parts
    // matters too: the tests reach the bird as part 1 and the sign as part 2.
    MixTest() {
        world.package.write("xml/node/sign.xml", R"(<Node><S><S Id="0" FileName="map/ground.png"/></S></Node>)");
        world.package.write("map/ground.png.pvr.ccz", world.package.read("map/ground.png"));
        world.package.write("xml/node/farm.xml",
                            R"(<Node><Parts><P Id="100"/><P Id="200" x="20" y="60"/><P Id="500" y="-30"/>
            </Parts><base width="2" height="2"/></Node>)");
        world.package.write("xml/node/hit.xml",
                            R"(<Node><Parts><P Id="100"/><P Id="300"/><P Id="999"/></Parts></Node>)");
        world.package.write("xml/node/NodeList.xml", R"(<Nodes NodeScaleBase="1">
            <Node Id="100"><Level Id="1" Type="0" FileName="100.xml"/></Node>
            <Node Id="200"><Level Id="1" Type="0" FileName="200.xml"/></Node>
            <Node Id="300"><Level Id="1" Type="13" FileName="200.xml"/></Node>
            <Node Id="500"><Level Id="1" Type="1" FileName="sign.xml"/></Node>
            <Node Id="600"><Level Id="1" Type="2" FileName="farm.xml"/></Node>
            <Node Id="700"><Level Id="1" Type="2" FileName="hit.xml"/></Node></Nodes>)");
        farm = NodeManager::GetInstance()->GetNode(600, 1);
    }
    void run(float seconds) { Kq_SAME_NAME::ActionManager::GetInstance()->UpdateNodeFrame(farm, seconds, true); }
    // The count is returned as a bool, which is true from the first end on.
    bool ended(INode*) { return ++ends; }

    World world;
    INode* farm;
    int ends = 0;
};

// The house has four frames of 0.1 seconds, so it is still playing at 0.25 and done at 0.5. A
// length of 2 seconds spread over those four frames gives the 0.5 at the end.
TEST_F(MixTest, ItsPartsPlayAsOne) {
    farm->SetPlayStopEvent({this, &MixTest::ended});
    farm->Play(0, 0, false);
    run(0.25f);
    EXPECT_EQ(ends, 0) << "the bird is done, the house isn't";
    run(0.25f);
    EXPECT_EQ(ends, 1) << "nobody waits for the sign";
    farm->Play(0, 2, true);
    EXPECT_FLOAT_EQ(farm->GetNodeList()->front()->playState->frameDelay, 0.5f) << "as long as it was told to";
}

// A mark tells its end by the event with which other nodes tell their arrival. The last part isn't in the catalogue.
TEST_F(MixTest, EndsWithAMarkAmongItsParts) {
    INode* hit = NodeManager::GetInstance()->GetNode(700, 1);
    hit->SetPlayStopEvent({this, &MixTest::ended});
    hit->Play(0, 0, false);
    Kq_SAME_NAME::ActionManager::GetInstance()->UpdateNodeFrame(hit, 0.55f, true);
    EXPECT_EQ(ends, 1);
}

TEST_F(MixTest, IsTouchedWhereItsPartsAre) {
    farm->Play(0);
    farm->setPosition(500, 500);
    const auto* parts = farm->GetNodeList();
    ASSERT_EQ(parts->size(), 3u);
    // The bird is centred on its place at 60, so the farm reaches up to 60 and half the bird's
    // height. The points one unit below and above this edge show that it is exact.
    const float top = 60 + std::trunc((*parts)[1]->getContentSize().height / 2);
    EXPECT_TRUE(farm->NodeTouched(Point(500, 500 + top - 1)));
    EXPECT_FALSE(farm->NodeTouched(Point(500, 500 + top + 1)));
    // The sign is centred 30 below the farm, at 470, so this point lies on it.
    EXPECT_TRUE(farm->NodeTouched(Point(500, 471))) << "the sign below";
    engine::Node* tip = engine::Node::create();
    farm->AddTip(tip);
    EXPECT_EQ(tip->getPositionY(), top);
    // Were the tip counted among the parts, it would be played and touched with them.
    EXPECT_EQ(parts->size(), 3u) << "a bubble is no part";
}

// The sign has only status 0. Asking for 7 leaves it without a status, yet the picture it had
// stays visible instead of leaving a hole.
TEST_F(MixTest, AStillPictureStaysWhenTheNextIsMissing) {
    INode* sign = (*farm->GetNodeList())[2];
    sign->Play(0);
    EXPECT_TRUE(sign->GetTextureBase()->getTexture());
    sign->Play(7);
    EXPECT_EQ(sign->statusId, -1);
    EXPECT_TRUE(sign->GetTextureBase()->isVisible());
}
