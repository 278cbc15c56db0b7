/*
 * Checks the lookups of privileges, the sub types that count as consortia homes, and the costs,
 * gifts and scale of plunder. The two tests share nothing, and each brings the XML it needs.
 */
#include "Classes/DBC/StaticDB_Privilege.h"

#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Plunder.h"
#include "tests/support/Package.h"

TEST(Privileges, HoldListsOfTwoTypes) {
    Package package;
    package.write(
        "kq_data/Privilege.xml",
        R"(<p><g TypeID="12"><p ID="1" Item="5,6"/></g><g TypeID="2"><p ID="1" Item="5"/><p ID="2"/></g></p>)");
    // This has to come first, as the next lookup loads the table.
    EXPECT_TRUE(StaticDB::GetPrivilegeList(1).empty());  // the table isn't loaded yet
    EXPECT_EQ(StaticDB::GetPrivilegeByID(Privileges_OfPrices, Privilege_TalentPrice)->Item.count, 6);
    // "5" is no full pair, so even its id stays 0.
    EXPECT_EQ(StaticDB::GetPrivilegeByID(Privileges_OfCity, Privilege_TalentPrice)->Item.id, 0);
    EXPECT_EQ(StaticDB::GetPrivilegeCount(3), 2);
    EXPECT_EQ(StaticDB::GetPrivilegeValue(Privileges_OfPrices, Privilege_TalentPrice, 7),
              7u);  // the player has no privileges

    // These sub types count only with type 0; type 1 with sub type 2 fails below.
    for (int subType : {2, 10, 14, 16, 17, 18, 19}) EXPECT_TRUE(StaticDB::IsConsortiaHomes(0, subType)) << subType;
    for (auto [type, subType] : {std::pair(0, 3), {0, 1}, {0, 20}, {2, 1}, {1, 2}})
        EXPECT_FALSE(StaticDB::IsConsortiaHomes(type, subType)) << type << subType;
}

TEST(Plunder, CostsAndScales) {
    Package package;
    package.write(
        "kq_data/Plunder.xml",
        R"(<p PlunderId="53" HeroId="11,21"><g TypeID="1"><c CenterLevel="4" GoldCoin="65537"/></g><g TypeID="2"><a ActivityNum="3" ActivityReward="1,2;3,4"/></g><g><c CenterLevel="5"/></g></p>)");
    EXPECT_EQ(StaticDB::GetPlunderItemID(), 53);
    EXPECT_EQ(StaticDB::GetPlunderShowHeroID(), (std::vector<i32>{11, 21}));
    // Only sixteen bits are kept: 65537 - 65536 = 1.
    EXPECT_EQ(StaticDB::GetPlunderCostCoinByCityLevel(4)->GoldCoin, 1);
    // Level 5 stands in a group without a TypeID, which is ignored.
    EXPECT_FALSE(StaticDB::GetPlunderCostCoinByCityLevel(5));
    EXPECT_EQ(StaticDB::GetPlunderAcicityGift().at(0).ActivityReward.at(1).count, 4);
    // The scale depends on the second level less the first: +3 gives 2, 0 gives 1, -3 gives 0.25.
    // It stays at 2 for 99.
    for (auto [level, scale] : {std::pair(13, 2.f), {10, 1.f}, {9, 0.9f}, {7, 0.25f}, {5, 0.05f}, {99, 2.f}})
        EXPECT_EQ(StaticDB::GetPlunderSacle(10, level), scale) << level;
}
