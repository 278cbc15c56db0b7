/*
 * Drives the loading of the static tables and texts, in steps and on demand, with small files that
 * each test writes into a Package of its own. InitData brings in the language first and then the
 * numbered tables, while lookups such as GetMagicInfo can read a table without it. Broken or
 * missing files must leave gaps rather than stop the run. What is logged gathers in one list that
 * outlives the single test, so tests that count a general phrase clear it first.
 */
#include "Classes/DBC/StaticDB.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_SystemConfig.h"
#include "Classes/Logic/Game/Configuration.h"
#include "engine/Log.h"
#include "tests/support/Package.h"

// The lambdas given to captureLog capture nothing, so they can only write to something static.
static std::vector<std::string> s_log;

// Counts lines, not occurrences: a line that holds the part twice still counts once.
static int logged(std::string_view part) {
    return std::ranges::count_if(s_log, [&](const std::string& line) { return line.find(part) != line.npos; });
}

TEST(StaticData, LoadsOneTableAStepAndGoesOnWithoutThoseItCannotRead) {
    Package package;
    engine::captureLog([](const char* line) { s_log.push_back(line); });
    package.write("font/lang.xml", R"(<l default="2"><l Id="2" file="lan/en.xml"/></l>)");
    package.write("lan/en.xml", R"(<t><g><t Id="1" Txt="one"/></g></t>)");
    package.write("kq_data/Magic.xml", "<m>\n<m SkillID='1'>\n</x></m>");
    package.write("kq_data/STL_MonsterXY.xml", R"(<p><p Id="1" PosX="3" PosY="4"/><p Id="257" PosX="5"/></p>)");

    StaticDB::Init();
    EXPECT_EQ(StaticDB::m_nRegistCount, 162);
    EXPECT_TRUE(StaticDB::_initData(32));   // a number without a table
    EXPECT_TRUE(StaticDB::_initData(7));    // a broken file counts as an empty table
    EXPECT_FALSE(StaticDB::_initData(85));  // the table's file is missing
    EXPECT_FALSE(StaticDB::GetMagicInfo(1));
    EXPECT_EQ(logged("kq_data/Magic.xml:2: "), 1);

    int step = 0;
    EXPECT_FALSE(StaticDB::InitData(step));
    // The first step alone loads the language, so texts can be read while the tables are still to
    // come.
    EXPECT_EQ(step, 1);
    EXPECT_STREQ(GetTextInfo(1), "one");
    int calls = 1;
    // The bound ends the test if InitData never reports that it is done.
    for (; !StaticDB::InitData(step); ++calls) ASSERT_LT(calls, 1000);
    EXPECT_EQ(step, 168);
    EXPECT_TRUE(StaticDB::InitData(step));
    // The miss is named once over the whole run, the direct load of number 85 above included.
    EXPECT_EQ(logged("missing file: kq_data/Privilege.xml"), 1);

    // Id 257 lands on 1, as it does when cut to eight bits (257 - 256). That later row replaces
    // the whole earlier one, so y is 0 and not the 4 of the first.
    EXPECT_EQ(StaticDB::GetBattlePosition(1)->x, 5);
    EXPECT_EQ(StaticDB::GetBattlePosition(1)->y, 0);
    package.write("kq_data/Privilege.xml", "<p/>");
    EXPECT_TRUE(StaticDB::_initData(85));  // the file has come meanwhile
}

TEST(StaticData, NamesWhatIsNoNumber) {
    Package package;
    engine::captureLog([](const char* line) { s_log.push_back(line); });
    package.write("kq_data/Magic.xml",
                  "<m>\n<m SkillID='1' BuildLevel='fifteen'>\n<l Range='7' AddSpeed='fast'/></m></m>");
    s_log.clear();
    // Nothing is loaded beforehand, so the lookup has to read the file. Values that are no numbers
    // cost the row nothing but those values.
    EXPECT_TRUE(StaticDB::GetMagicInfo(1));
    EXPECT_EQ(logged("kq_data/Magic.xml:2: BuildLevel=\"fifteen\""), 1);
    EXPECT_EQ(logged("kq_data/Magic.xml:3: AddSpeed=\"fast\""), 1);
    EXPECT_EQ(logged("is no number"), 2);
}

// To look for each of them would keep players waiting.
TEST(StaticData, NamesOnlyTheFirstRowsOfAWrongColumn) {
    Package package;
    engine::captureLog([](const char* line) { s_log.push_back(line); });
    std::string rows;
    for (int id = 1; id <= 10'000; ++id) rows += "<m SkillID='" + std::to_string(id) + "' BuildLevel='none'/>";
    package.write("kq_data/Magic.xml", "<m>" + rows + "</m>");
    // In a shared process the two lines of the previous test would otherwise make the count below
    // 22.
    s_log.clear();
    EXPECT_TRUE(StaticDB::GetMagicInfo(10'000));
    // All 10,000 rows are wrong, but the log stops at 20 of them. The last row is still found, so
    // the limit holds for the messages and not for the reading.
    EXPECT_EQ(logged("is no number"), 20);
}

TEST(Texts, FollowTheLanguageAndStayReadable) {
    Package package;
    EXPECT_STREQ(GetTextInfo(5), "");
    package.write("font/lang.xml", R"(<l default="2" FontRoot="font/">
        <l Id="2" file="lan/en.xml" FontFixed="3" HighLineSpacing="1.5"/><l Id="3" file="lan/fr.xml"/><l Id="4" file="lan/de.xml"/></l>)");
    package.write("lan/en.xml",
                  R"(<t><t Id="1" Txt="too high"/><g><t Id="5" Txt="five"/><t Id="6"/><t Txt="x"/><t Id="0" Txt="zero"/>
        <t Id="7" Txt=""/><t Id="-1" Txt="last"/><g><t Id="2" Txt="too low"/></g></g><h><t Id="5" Txt="5 &amp; &quot;five&quot;"/></h></t>)");
    package.write("lan/fr.xml", R"(<t><g><t Id="5" Txt="cinq"/></g></t>)");
    StaticDB::_initLang();
    EXPECT_EQ(g_Lang, 2);
    EXPECT_EQ(g_FontFixed, 3);
    // Kept across the language changes below: a text handed out earlier must stay readable after
    // others are loaded.
    const char* five = GetTextInfo(5);
    EXPECT_STREQ(five, "5 & \"five\"");
    // Id 0 isn't found although it has a text, 1 stands outside a group, 2 in a group within a
    // group, 6 has no text, 7 an empty one and 99 no row. Each gives an empty string, not null.
    for (u32 id : {0, 1, 2, 6, 7, 99}) EXPECT_STREQ(GetTextInfo(id), "") << id;
    // The -1 of the file wraps to the highest u32, 4294967295.
    EXPECT_STREQ(GetTextInfo(UINT32_MAX), "last");

    g_Lang = 3;
    EXPECT_TRUE(StaticDB::LoadTextInfo());
    EXPECT_STREQ(GetTextInfo(5), "cinq");
    EXPECT_STREQ(five, "5 & \"five\"");
    g_Lang = 9;  // no such language
    EXPECT_FALSE(StaticDB::LoadTextInfo());
    // An unknown language changes nothing, so the French text stays. A known one whose file is
    // missing, as below, drops the old texts.
    EXPECT_STREQ(GetTextInfo(5), "cinq");
    g_Lang = 4;  // the language's file is missing
    EXPECT_FALSE(StaticDB::LoadTextInfo());
    EXPECT_STREQ(GetTextInfo(5), "");
    package.write("lan/de.xml", R"(<t><g><t Id="5" Txt="fünf"/></g></t>)");
    // No LoadTextInfo follows the write, yet the text must be there: a missing file isn't given up
    // for good.
    EXPECT_STREQ(GetTextInfo(5), "fünf");
}

TEST(Texts, AnUnknownLanguageGivesWayToTheDefaultOne) {
    Package package;
    package.write("font/lang.xml", R"(<l default="2"><l Id="2" file="lan/en.xml"/></l>)");
    package.write("lan/en.xml", R"(<t><g><t Id="1" Txt="one"/></g></t>)");
    // Set before Init, so that the first step meets a language the list doesn't have and must fall
    // back to 2.
    g_Lang = 77;
    StaticDB::Init();
    int step = 0;
    StaticDB::InitData(step);
    EXPECT_EQ(step, 1);
    EXPECT_STREQ(GetTextInfo(1), "one");
}

TEST(StaticData, SystemConfigurationIsReadOnce) {
    Package package;
    package.write("xml/SystemConfig.xml", R"(<c DownloadRoleSwitch="1" KqDataVersion="1.2.3" MapGridding="4"/>)");
    EXPECT_EQ(StaticDB::GetSystemConfig()->DownloadRoleSwitch, 1);
    // The file says 4, but this attribute isn't taken over.
    EXPECT_EQ(StaticDB::GetSystemConfig()->MapGridding, 0);
    package.write("xml/SystemConfig.xml", "<c/>");
    EXPECT_EQ(StaticDB::GetSystemConfig()->KqDataVersion, "1.2.3");
}
