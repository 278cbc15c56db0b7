/*
 * Loads the nodes and maps of the built sample content and checks that nothing in it is missing.
 * The fixture takes over the log before it sets the package, so whatever can't be found ends up in
 * s_log, and a test passes only if that list is empty. Counts at the end of the loops keep a test
 * from passing because it had nothing to look at.
 */
#include <filesystem>

#include "Classes/DBC/StaticDB_Building.h"
#include "Folders.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "tests/support/Canvas.h"
#include "tests/support/Package.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

// Outside the fixture because the callback below captures nothing and can reach only what is
// static.
static std::vector<std::string> s_log;

// The nodes and maps of the sample content, as ./play shows them.
struct SampleMapsTest : testing::Test {
    SampleMapsTest() {
        engine::captureLog([](const char* line) { s_log.push_back(line); });
        engine::Files::instance()->setPackage(BUILD_DIR "/content/");
        std::filesystem::copy(BUILD_DIR "/packs", arrived.path(), std::filesystem::copy_options::recursive);
    }
    // Ends the capture, so later messages don't go to this callback.
    ~SampleMapsTest() override { engine::captureLog(nullptr); }
    static void playAll(NodeInfo& info, INode* node) {
        // Only the ids are used: playing a status makes the node look for its pictures, and each
        // one that is missing leaves a line in the log.
        for (const auto& [id, status] : info.statuses) node->Play(id);
    }

    WritableFolder arrived;  // heroes that are downloaded while somebody plays
    Canvas canvas{320, 200};
};

TEST_F(SampleMapsTest, EveryNodeHasItsPictures) {
    // Kept in a variable for the whole test, as the rows only look into this document.
    const auto catalogue = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/node/NodeList.xml");
    ASSERT_TRUE(catalogue);
    int count = 0;
    for (XmlRow row : XmlRow(*catalogue)) {
        for (XmlRow level : row) {
            engine::Ptr<INode> node = NodeManager::GetInstance()->GetNode(row("Id"), level("Id"));
            ASSERT_TRUE(node && node->GetNodeInfo()) << i32(row("Id"));
            playAll(*node->GetNodeInfo(), node);
            ++count;
        }
    }
    EXPECT_GT(count, 100);
    EXPECT_EQ(s_log, std::vector<std::string>());
}

// What a battle takes for a building's ground is what players see of it.
TEST_F(SampleMapsTest, BuildingsFightOnTheGroundThatTheyCover) {
    int count = 0;
    for (u16 id = 1; id < 256; ++id) {
        const T_BuildInfo* building = StaticDB::GetBuildInfo(id);
        const engine::Ptr<INode> node = NodeManager::GetInstance()->GetNode(id, 1);
        const NodeInfo* shown = node->GetNodeInfo();
        // Not each id is a building, and not each building has a description, so only ids known to
        // both sides are compared.
        if (!building || !shown) continue;
        EXPECT_EQ(building->Lattice1, shown->baseWidth) << id;
        // Lattice2 is a border and counts on both sides: a Lattice1 of 3 with a Lattice2 of 1
        // needs an outerWidth of 5.
        EXPECT_EQ(building->Lattice1 + 2 * building->Lattice2, shown->outerWidth) << id;
        ++count;
    }
    EXPECT_GT(count, 50);
}

TEST_F(SampleMapsTest, TheHomeMapIsWhole) {
    const auto map =
        engine::Ptr<NormalMap>::take(MapManager::GetInstance()->GetMap(7, MapManager::Map_Modifyable, true));
    // Shows the nodes as well, so that missing ones are logged before the list is compared.
    map->ShowMapNode();
    EXPECT_TRUE(map->GetMapNode(0));
    EXPECT_EQ(s_log, std::vector<std::string>());
}
