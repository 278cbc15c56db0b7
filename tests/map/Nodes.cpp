/*
 * Checks how nodes are found in the catalogue, how their frames follow the time and how they show
 * what is there while pictures are still missing. Tests fetch nodes from the NodeManager and
 * mostly pass seconds straight to UpdateNodeFrame, so the frame that must be shown can be worked
 * out by hand. The World comes first in each test, as it provides the package that the managers
 * read. The last tests deal with reading the catalogue in portions, comparing packed pictures with
 * their sources, and writing the index of picture sheets.
 */
#include "map/ActionManager.h"
#include "map/NodeManager.h"
#include "map/RoleNode.h"
#include "tests/support/World.h"
#include "xml/ByteReader.h"

using Kq_SAME_NAME::ActionManager;

TEST(Nodes, AreFoundByIdAndLevel) {
    World world;
    const struct {
        int id, level, foundId, foundLevel;
    } cases[] = {
        {100, 1, 100, 1},     {100, 0, 100, 1},     {100, 2, 100, 1}, {100, 3, 100, 3}, {100, 99, 100, 3},
        {12350, 1, 12341, 1}, {12349, 4, 12341, 1}, {12351, 1, 0, 0}, {555, 1, 0, 0},
    };
    for (const auto& c : cases) {
        const INode* node = NodeManager::GetInstance()->GetNode(c.id, c.level);
        // Even an unknown id gives a node, just one without NodeInfo, so callers have to check the
        // info and not only the pointer.
        ASSERT_TRUE(node);
        const NodeInfo* info = node->GetNodeInfo();
        EXPECT_EQ(info ? info->nodeId : 0, c.foundId) << c.id;
        EXPECT_EQ(info ? info->level : 0, c.foundLevel) << c.id;
    }
    // Here there is no node at all, unlike for the unknown ids above.
    EXPECT_FALSE(NodeManager::GetInstance()->GetNode(401, 1)) << "a type without a kind";
    EXPECT_EQ(NodeManager::GetInstance()->GetNode(100, 3)->getScale(), 2);
}

TEST(Nodes, AMissingDescriptionIsToldAndShowsNothing) {
    World world;
    INode* node = NodeManager::GetInstance()->GetNode(400, 1);
    ASSERT_TRUE(node);
    node->Play(0);
    EXPECT_EQ(node->getContentSize().width, 0);
    EXPECT_EQ(world.logged().back(), "node description xml/node/missing.xml can't be read");
}

TEST(Nodes, PlayTheirFramesInTime) {
    World world;
    INode* node = NodeManager::GetInstance()->GetNode(100, 1);
    // Passes the time and returns the frame then shown. The calls build on each other, as time
    // that doesn't fill a frame is kept.
    const auto frameAfter = [&](float seconds) {
        ActionManager::GetInstance()->UpdateNodeFrame(node, seconds, true);
        return int(node->playState->frame);
    };
    node->Play(0);
    EXPECT_EQ(frameAfter(0.09f), 0);
    // 0.09 and 0.02 make 0.11, which is past the 0.1 of the first frame.
    EXPECT_EQ(frameAfter(0.02f), 1);
    // Three frames on from frame 1 is frame 4, and with four frames that is frame 0 again. A long
    // pause must skip frames and not show one per update.
    EXPECT_EQ(frameAfter(0.31f), 0) << "three frames at once";

    // The factor is multiplied with the length of a frame, so 0.5 makes 0.1 into 0.05 and the
    // 0.055 seconds below are enough for the next frame.
    ActionManager::GetInstance()->SetSpeedFactor(0.5f);  // a battle at double speed
    EXPECT_EQ(frameAfter(0.055f), 1);
    node->Play(0, 2, true);
    // 2 seconds over four frames are 0.5 each. With the factor applied it would be 0.25.
    EXPECT_FLOAT_EQ(node->playState->frameDelay, 0.5f) << "a given length counts whatever the speed";
}

TEST(Nodes, TellWhenAPlayHasEnded) {
    World world;
    struct Owner {
        int ends = 0;
        bool ended(INode*) { return ++ends; }
    } owner;
    INode* node = NodeManager::GetInstance()->GetNode(100, 1);
    node->SetPlayStopEvent({&owner, &Owner::ended});
    // The last argument is false, so the play isn't repeated and has an end to tell.
    node->Play(0, 0, false);
    for (int i = 0; i < 3; ++i) ActionManager::GetInstance()->UpdateNodeFrame(node, 0.1f, true);
    EXPECT_EQ(owner.ends, 0);
    // The four frames are over after 0.4 seconds, and these updates go on to 0.6. The extra ones
    // show that the end is told once and that the frame doesn't start again from 0.
    for (int i = 0; i < 3; ++i) ActionManager::GetInstance()->UpdateNodeFrame(node, 0.1f, true);
    EXPECT_EQ(owner.ends, 1);
    EXPECT_EQ(node->playState->frame, 3) << "it stays on the last frame";
}

TEST(Nodes, ASoldierFacesEightDirectionsWithFivePictures) {
    World world;
    INode* soldier = NodeManager::GetInstance()->GetNode(300, 1);
    int x = 0, y = 0;
    soldier->direction = Dir_Right;
    ASSERT_TRUE(soldier->GetAttackPoint(x, y));
    EXPECT_EQ(std::pair(x, y), std::pair(12, 32));
    // The left side is the right one mirrored, so the attack point keeps its height and only its x
    // changes sign.
    soldier->direction = Dir_Left;
    ASSERT_TRUE(soldier->GetAttackPoint(x, y));
    EXPECT_EQ(std::pair(x, y), std::pair(-12, 32));

    soldier->direction = Dir_Right;
    soldier->Play(77);  // an unknown status: the soldier stands
    EXPECT_EQ(soldier->playState->status->id, 12);
}

// Width 10 comes from the single fallback frame that the status holds as long as the soldier's own
// pictures can't be found.
TEST(Nodes, ASoldierShowsAPlaceholderUntilItsPicturesAreThere) {
    World world;
    INode* soldier = NodeManager::GetInstance()->GetNode(300, 1);
    soldier->Play(10);
    EXPECT_EQ(soldier->getContentSize().width, 10);
    EXPECT_EQ(soldier->playState->status->fallbackFrames.size(), 1u);
}

TEST(Nodes, ASinglePictureStaysThatCameBeforeItsSheet) {
    World world;
    world.package.write("kq_data/Plist.data", std::string("\1\0\0\0"
                                                          "\x2c\1\0\0"
                                                          "\1\0\0\0"
                                                          "\x0a"
                                                          "\1\0\0\0",
                                                          17) +
                                                  std::string(18, '\0') + std::string(4, '\0'));
    INode* soldier = NodeManager::GetInstance()->GetNode(300, 1);
    soldier->Play(10);
    // Remembered before the new picture is written, so the loop below can tell whether the
    // placeholder has gone.
    const engine::Texture* placeholder = soldier->GetTextureBase()->getTexture();
    ASSERT_TRUE(placeholder);
    world.package.write("r1/soldier/100.png.pvr.ccz", world.package.read("animation/21117/0_0.png.pvr.ccz"));
    NodeStatus* status = soldier->playState->status;
    // A status notes when it last missed its picture and doesn't look again at once. Setting the
    // time back lets the next ShowCurFrame look without waiting.
    status->missedAt = 0;  // a second has passed
    // The second round matters as much as the first: once the picture is found, showing the same
    // frame again must not bring the placeholder back.
    for (const char* when : {"at first", "later"}) {
        ActionManager::GetInstance()->ShowCurFrame(soldier->GetNodeInfo(), soldier->GetTextureBase(), status, 0, 0);
        EXPECT_NE(soldier->GetTextureBase()->getTexture(), placeholder) << when;
    }
}

// A packed file with a unit of two statuses. Each status has frames of its own.
TEST(Nodes, OfADataFilePlayTheStatusThatIsAskedFor) {
    World world;
    std::string data("\2\0\2\0\xff\xff\0\0\2\0", 10);  // the base, no type of its own, the number of statuses
    // The two records differ only in their id.
    for (char id : {0, 1}) data += std::string({id, 0, 100, 0, 0, 0, 0, 0, 0, 0, 4, 0, 0, 0});
    data += std::string(8 * 4, '\0');
    world.package.write("xml/node/unit.data", data);
    world.package.write("xml/node/NodeList.xml", R"(<Nodes NodeScaleBase="1">
        <Node Id="100"><Level Id="1" Type="5" FileName="unit.data"/></Node></Nodes>)");
    INode* node = NodeManager::GetInstance()->GetNode(100, 1);
    node->Play(0);
    // The frames are played by the first part and not by the node itself. The pointer is used
    // again after the second Play, so that call has to keep the same part.
    const INode* shown = node->GetNodeList()->at(0);
    ActionManager::GetInstance()->UpdateNodeFrame(node, 0.21f, true);
    EXPECT_EQ(shown->playState->frame, 2);
    EXPECT_EQ(node->getContentSize().width, 10);
    node->Play(1);
    EXPECT_EQ(shown->playState->status->id, 1);
}

TEST(Nodes, ThatPlayAloneGoOnWhenTheyComeBack) {
    World world;
    // Holds the node while it is out of the scene, where its parent no longer does.
    const engine::Ptr<INode> node = NodeManager::GetInstance()->GetNode(100, 1);
    engine::Node* scene = engine::Director::instance()->getRunningScene();
    node->Play(0);
    // Without a map nobody calls UpdateNodeFrame for the node, so it has to follow the frames of
    // the scene itself.
    node->PlayWithoutMap();
    scene->addChild(node);
    scene->removeChild(node);
    scene->addChild(node);
    world.frames(2, 0.11f);
    // Two frames of 0.11 seconds are 0.22, which is frame 2. If coming back had signed the node up
    // twice, it would have had 0.44 seconds and be at frame 0 again.
    EXPECT_EQ(node->playState->frame, 2);
}

TEST(Nodes, AreBoundToOneGameObject) {
    World world;
    INode *first = NodeManager::GetInstance()->GetNode(100, 1), *second = NodeManager::GetInstance()->GetNode(100, 1);
    NodeData house, other;
    first->SetData(&house);
    second->SetData(&house);
    // The game object knows one node only, and the latest to be bound takes the place of the
    // earlier one.
    EXPECT_EQ(house.node, second);
    second->SetData(&other);
    // Leaving for other data clears the pointer in the old one, so it doesn't point to a node that
    // now serves something else.
    EXPECT_FALSE(house.node);
    EXPECT_EQ(other.node, second);
    // The data are locals that end before the World does, so the nodes must let go of them first.
    first->SetData(nullptr);
    second->SetData(nullptr);
}

TEST(Nodes, AFlightPointsAtItsGoalOrRisesInAnArc) {
    World world;
    INode* shot = NodeManager::GetInstance()->GetNode(200, 1);
    float seconds = 0;
    // Turns the node upright first, since the new rotation is set while the action is made and an
    // old one would spoil the result. The action itself isn't run.
    const auto fly = [&](const FlayAction& flight, int x, int y) {
        shot->setRotation(0);
        ActionManager::GetInstance()->GetFlyAction(shot, flight, x, y, seconds, engine::act::delay(0));
        return shot->getRotation();
    };
    const FlayAction arrow{{.speed = 50}};
    EXPECT_FLOAT_EQ(fly(arrow, 100, 0), 90);
    // 100 units at a speed of 50 take 2 seconds.
    EXPECT_FLOAT_EQ(seconds, 2);
    // Rotation 0 points up and 90 to the right, so angles grow clockwise.
    EXPECT_FLOAT_EQ(fly(arrow, 0, 100), 0);
    const FlayAction stone{{.speed = 50}, -45, 90, 100};
    EXPECT_FLOAT_EQ(fly(stone, 100, 0), -45);
    // The same throw to the left starts at the mirrored angle.
    EXPECT_FLOAT_EQ(fly(stone, -100, 0), 45);
}

// Each call reads a portion, so that the work can be spread. The first has room for three of the
// five entries and leaves 10682 for later; three calls have room for nine, which is more than
// enough. The three rare ids are passed over however often it is called.
TEST(Nodes, AreReadInSlicesBeforeTheFirstBattle) {
    World world;
    std::string nodes;
    for (int id : {100, 1849, 10681, 10682, 60500})
        nodes += "<Node Id=\"" + std::to_string(id) + R"("><L Id="1" FileName="100.xml"/></Node>)";
    world.package.write("xml/node/NodeList.xml", "<Nodes NodeScaleBase=\"1\">" + nodes + "</Nodes>");
    NodeManager* manager = NodeManager::GetInstance();
    const auto isRead = [&](int id) {
        // GetNodeInfo takes the level by reference, so it needs a variable. It only looks the
        // entry up and doesn't read it, or the checks for unread nodes would fail.
        int level = 0;
        return manager->GetNodeInfo(id, level)->loaded;
    };
    EXPECT_EQ(manager->CheckCount(), 5);
    manager->CheckNodeTest2(3);
    EXPECT_TRUE(isRead(100));
    EXPECT_FALSE(isRead(10682));
    for (int i = 0; i < 2; ++i) manager->CheckNodeTest2(3);
    EXPECT_TRUE(isRead(10682));
    for (int rare : {1849, 10681, 60500}) EXPECT_FALSE(isRead(rare)) << rare;
}

TEST(Nodes, PackedPicturesAreComparedWithTheirSources) {
    World world;
    // 20 by 1 pixels of four bytes each make the 80 bytes.
    engine::Image source{20, 1, std::vector<u8>(80, 255)};
    world.package.write("temp/100/0_1.png", source);
    std::map<std::string, NodeManager::TestInfo> tests;
    for (const auto& test : NodeManager::GetInstance()->CheckNodeTest()) tests[test.path] = test;
    // Of the three pictures the first is packed but has no source, the second has both and can be
    // compared, and the third isn't packed at all.
    EXPECT_EQ(tests["animation/100/0_0.png.pvr.ccz"].result, NodeManager::TestInfo::Result_NoSource);
    EXPECT_EQ(tests["animation/100/0_1.png.pvr.ccz"].result, NodeManager::TestInfo::Result_Packed);
    EXPECT_FLOAT_EQ(tests["animation/100/0_1.png.pvr.ccz"].ratio, 0.5f);
    EXPECT_EQ(tests["animation/100/1_0.png.pvr.ccz"].result, NodeManager::TestInfo::Result_NoPicture);
}

TEST(Nodes, TheSheetIndexIsMadeFromPropertyLists) {
    World world;
    const TestFolder sources;
    world.package.write("kq_data/other", "");
    sources.write("animation/soldier/10.plist", R"(<plist><dict>
        <key>metadata</key><dict><key>format</key><integer>2</integer></dict>
        <key>frames</key><dict><key>0.png</key><dict><key>frame</key><string>{{3,4},{20,30}}</string>
            <key>offset</key><string>{1,-2}</string><key>rotated</key><true/>
            <key>sourceSize</key><string>{24,36}</string></dict></dict></dict></plist>)");
    ASSERT_TRUE(NodeManager::GetInstance()->_InitAllPlist(sources.path()));
    // The numbers of the property list in the order in which they are stored: place and size,
    // offset, source size, and 1 for rotated. Nine values of two bytes take 18 bytes for a frame.
    const i16 frame[] = {3, 4, 20, 30, 1, -2, 24, 36, 1};
    EXPECT_EQ(world.package.read("kq_data/Plist.data"), std::string("\1\0\0\0"
                                                                    "\x2c\1\0\0"
                                                                    "\1\0\0\0"
                                                                    "\x0a"
                                                                    "\1\0\0\0",
                                                                    17) +
                                                            std::string(AsBytes(frame)) + std::string(4, '\0'));
    // The index is made only if there is none, so a second call must refuse and leave the file
    // alone.
    EXPECT_FALSE(NodeManager::GetInstance()->_InitAllPlist(sources.path())) << "there is one now";
}

TEST(Nodes, TheSheetIndexIsReadAsItIsWritten) {
    World world;
    world.package.write("kq_data/Plist.data", std::string("\1\0\0\0"
                                                          "\x2c\1\0\0"
                                                          "\1\0\0\0"
                                                          "\x0a"
                                                          "\2\0\0\0",
                                                          17) +
                                                  std::string(36, '\7') + std::string(4, '\0'));
    // Read before saving, which writes to the same path.
    const std::string before = world.package.read("kq_data/Plist.data");
    ASSERT_TRUE(NodeManager::GetInstance()->_SavePlistData());
    EXPECT_EQ(world.package.read("kq_data/Plist.data"), before);
}
