// The sample world, read as the game reads it.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Configuration.h"
#include "engine/Files.h"

TEST(SampleWorld, Loads) {
    engine::Files::instance()->setPackage(BUILD_DIR "/content");
    engine::Files::instance()->setWritable(testing::TempDir() + "w");
    StaticDB::Init();
    // InitData moves step on by itself and returns true on its last call. That call skips the
    // increment, so calls starts at 1 to count it too.
    int step = 0, calls = 1;
    while (!StaticDB::InitData(step)) ++calls;
    EXPECT_EQ(calls, 168);
    EXPECT_STREQ(GetTextInfo(StaticDB::GetHeroInfo(11)->NameID), "Maren Tidewick");
    for (auto& [id, language] : StaticDB::GetLangInfos()) {
        // LoadTextInfo picks the language by g_Lang, so the id must be set first. Text 902001 is
        // printed for each language and not compared.
        g_Lang = id;
        EXPECT_TRUE(StaticDB::LoadTextInfo());
        puts(GetTextInfo(902001));
    }
}
