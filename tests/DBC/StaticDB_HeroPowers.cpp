// The tables of fates, camps, artifacts and divinity, with worked cases.
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "tests/support/Package.h"

namespace {
// The package is a member, and googletest builds a new fixture for each test, so every test starts
// with a Package of its own and writes just the files it needs.
struct PowerTables : testing::Test {
    Package package;
};
}  // namespace

TEST_F(PowerTables, ArtifactsHaveTwoTypes) {
    package.write("kq_data/Artifact.xml", R"(<a>
        <t Type="1" ClearCon="3" Gem="10"><Level Lv="1" Attack="6" OrdinaryCost="1,0,800;5,2602,5"/>
            <Level Lv="2" Attack="9" StarNum="1,5" ItemCost1="1,0,2000"/><Relationship ID="7" HeroId="11" Mark="1" Item="3"/>
            <Clear AttributeType="2" Max="50" Percentage="10,20"/>
            <Clear AttributeType="2" Max="60" Percentage="20,40"/><Clear Max="30"/><Unknown Max="9"/></t>
        <t Type="2"><Level Lv="1" StarNum="1,8,2" ItemCost1="1,0,1"/><Relationship ID="7" Mark="2"/>
            <Relationship ID="8" Mark="1"/></t></a>)");
    EXPECT_EQ(StaticDB::GetArtifactByLevel(Artifact_Red, 1)->OrdinaryCost.at(1).id, 2602);
    EXPECT_FALSE(StaticDB::GetArtifactByLevel(Artifact_Purple, 2));
    // Red has two levels but only the second has a StarNum, so the answer is 1 and not 2.
    EXPECT_EQ(StaticDB::GetTypeStarMax(Artifact_Red), 1) << "a level without a star adds none";
    EXPECT_EQ(StaticDB::GetHerArtifactStarInfo(1, Artifact_Purple)->StarNum.percent, 8);
    // Percentages of one AttributeType are numbered on from row to row: 10 is 1, 20 is 2, then 20
    // is 3 and 40 is 4. One that occurs twice gives its later number, one that isn't listed gives
    // 0.
    for (const auto& [percent, level] : {std::pair(10, 1), {20, 3}, {30, 0}, {40, 4}})
        EXPECT_EQ(StaticDB::GetArtifactAttrLevel(Artifact_Red, 2, percent), level) << percent;
    EXPECT_EQ(StaticDB::GetArtifactAttrByType(Artifact_Red, 0)->Max, 30) << "rows of unknown kinds don't count";
    // ID 7 stands under both types and gives the red one; 9 stands under neither.
    for (const auto& [id, type] : {std::pair(7, Artifact_Red), {8, Artifact_Purple}, {9, Artifact_None}})
        EXPECT_EQ(StaticDB::GetArtifactTypeByID(id), type) << id;
    EXPECT_EQ(StaticDB::GetArtifactHeroCostByHeroMark(1)->ID, 7u);
    EXPECT_FALSE(StaticDB::GetArtifactAttrByType(Artifact_Red, 7));
}

TEST_F(PowerTables, HeavensAreFoundByTierAndCastsByPlace) {
    package.write("kq_data/Divinity.xml", R"(<d>
        <s TypeID="1"><c DivinityLevel="1" Reinforce="5,2603,2"><e ID="11" EffectID="7" Rare="3"/></c></s>
        <s TypeID="2"><t DivinityLevel="0"/><t DivinityLevel="4" TopLevel="9"><l ID="1" Level="1" TagNum="1"/>
            <l ID="40000" Level="3" TagNum="2" Cost="1,0,500;5,2001,3"/><l ID="3" Level="2" TagNum="2"/></t></s></d>)");
    for (int place : {0, -1, 2}) EXPECT_FALSE(StaticDB::GetDivinityEffectDotInfo(place)) << place;
    EXPECT_EQ(StaticDB::GetDivinityEffectDotInfo(1)->Reinforce.id, 2603);
    EXPECT_EQ(StaticDB::GetDivinityEffectInfo(11)->Rare, 3);
    // Tier 0 has a row and still gives nothing. 256 and 260 would become 0 and 4 if cut to eight
    // bits, and 4 exists, so the number must be compared whole.
    for (int tier : {0, 1, 256, 260}) EXPECT_FALSE(StaticDB::GetDivinityInfo(tier)) << tier;
    // The top step is neither the 9 of TopLevel nor the 2 of the last row.
    EXPECT_EQ(StaticDB::GetDivinityInfo(4)->GetTopStep(), 3);
    const T_DivinityLevelInfo* level = StaticDB::GetDivinityLevelInfo(40000 - 65536);
    ASSERT_TRUE(level) << "ids are short";
    EXPECT_EQ(level->tier, StaticDB::GetDivinityInfo(4));
    EXPECT_EQ(level->Cost, (std::vector<TypeResInfoBig>{{1, 0, 500}, {5, 2001, 3}}));
}

TEST_F(PowerTables, CampsGiveBonusesAndTheirStrengthInOneNumber) {
    package.write("kq_data/Camp.xml", R"(<c Championship="1" StationedAttribute="10,20,30">
        <c TypeId="2"><l aLv="5" HP="60" Crit="2" RepressLv="1,300,2" CaSkill="1,12"/>
            <l aLv="5" RepressLv="1,300" CaSkill="1,12,3"/></c></c>)");
    std::array<u32, 8> values;
    EXPECT_TRUE(StaticDB::GetHeroProtectorAttrValue(values.data(), 2, 1));
    // The last value packs two numbers. The 300 of RepressLv keeps only its low eight bits, 300 -
    // 256 = 44, and stands above a 2, which makes 44 * 256 + 2 = 11266.
    EXPECT_EQ(values, (std::array<u32, 8>{60, 0, 0, 0, 0, 0, 2, 44 << 8 | 2}));
    // A failed lookup must also clear the array. The first case shows it, as the array still holds
    // the values of the good call above.
    for (const auto& [camp, level] : {std::pair(2, 0), {0, 1}, {2, 3}, {3, 1}}) {
        EXPECT_FALSE(StaticDB::GetHeroProtectorAttrValue(values.data(), u16(camp), u8(level))) << camp << level;
        EXPECT_EQ(values, (std::array<u32, 8>{}));
    }
    // Both rows have aLv 5, so the second is found by its place. Its CaSkill has three numbers
    // where the first row has two, and is dropped whole.
    const T_HeroCampLvlInfo* odd = StaticDB::GetHeroCampLvlInfo(2, 2);
    EXPECT_EQ(odd->RepressLv.level + odd->RepressLv.attack, 0) << "two numbers aren't three";
    EXPECT_EQ(odd->CaSkill.level + odd->CaSkill.id, 0);
}

TEST_F(PowerTables, LitStarsGiveWhatTheNextLevelPromises) {
    package.write("kq_data/CampStar.xml", R"(<c OPStar="3"><c TypeId="1">
        <l Lvl="9" HP="80#1,0,100;5,23,1" Attack="10#" Tenacity="3" Dodge="3#1#2" CaSkill="1"/>
        <l Lvl="8" HP="160#1,0,200" Attack="20#1,0,1" CaSkill="1,2"/></c></c>)");
    const T_CampStarLvlInfo* first = StaticDB::GetCampStarLvlInfo(1, 1);
    EXPECT_EQ(first->Lvl, 9) << "levels go by their place";
    EXPECT_EQ(first->attributes[0].cost.size(), 2u);
    // What stands before the # is the value and what follows is the cost, which may be empty.
    EXPECT_TRUE(first->attributes[1].value == 10 && first->attributes[1].cost.empty());
    for (int place : {2, 4}) EXPECT_EQ(first->attributes[place].value, 0) << place;

    using Values = std::array<u32, 7>;
    // The level is the one already reached, and lit has one entry for each of the seven
    // attributes. The values start uninitialised, so the call has to write all seven.
    const auto given = [](u8 level, std::array<u8, 7> lit) {
        Values values;
        EXPECT_TRUE(StaticDB::GetCampStarAttrValue(values.data(), 1, level, lit.data()));
        return values;
    };
    EXPECT_EQ(given(0, {1, 0}), (Values{80, 0}));
    // Level 1 gives 80 and 10. The lit first star puts the 160 of level 2 in place of the 80 and
    // isn't added to it.
    EXPECT_EQ(given(1, {1, 0}), (Values{160, 10}));
    // Only a 1 counts as lit: the 2 gives 0 here, not even the 80 of the level itself.
    EXPECT_EQ(given(1, {2, 1}), (Values{0, 20}));
    EXPECT_EQ(given(2, {1, 0}), (Values{0, 20})) << "nothing follows the last level";
}

TEST_F(PowerTables, FatesEndAtTheirLastLevel) {
    package.write("kq_data/MapFate.xml", R"(<m Mapopen="1,3">
        <m ID="2" NameId="5" Image="i" NeedNo="2,4" StoryId="7,8" GiveItem="111,5;461,1"/></m>)");
    package.write("kq_data/HeroFate.xml", R"(<f HeroMax="30"><Fate Type="1" Maxlv="3">
        <Hero Map="5" HeroMark="9" ItemNeed="23,5"/><Hero Map="2" HeroMark="9" ItemNeed="24,5"/>
        <Lv Lv="1" Type="1" Data="60" GS="10" Fate="50" NeedOne="1,0,5" NeedTwo="1,0"/><Lv Lv="2" Type="1" Data="1" GS="20" Fate="60"/>
        <Lv Lv="3" Type="1" Data="1" GS="30" Fate="70"/><Lv Lv="4" GS="1"/><Lv Lv="2" GS="1"/></Fate></f>)");
    // Mapopen is a list, not a range, so map 2 stays closed between 1 and 3.
    EXPECT_TRUE(StaticDB::IsHeroFateMapOpen(1) && StaticDB::IsHeroFateMapOpen(3) && !StaticDB::IsHeroFateMapOpen(2));
    // The lists of a map are matched by place: the second chapter gets the second item.
    EXPECT_EQ(StaticDB::GetHeroFateMapInfo(2)->chapters.at(1).item.id, 461);
    EXPECT_EQ(StaticDB::GetHeroFateInfo(9)->Map, 2) << "the first map has him";
    const auto* levels = StaticDB::GetHeroFateLvVec(9);
    ASSERT_TRUE(levels);
    // Maxlv is 3, so the row of level 4 is dropped.
    ASSERT_EQ(levels->size(), 3u);
    // GS adds up over the levels, 10 + 20 + 30 = 60. The second row of level 2 adds nothing, or
    // this would be 61.
    EXPECT_EQ(levels->at(2).GS, 60);
    EXPECT_EQ(levels->at(2).Fate, 0) << "nothing follows";
    // NeedTwo has two of the three numbers and is left out.
    EXPECT_EQ(levels->at(0).costs, (std::vector<TypeResInfoBig>{{1, 0, 5}}));
    EXPECT_FALSE(StaticDB::GetHeroFateLvInfoByType(1, 0) || StaticDB::GetHeroFateLvInfoByType(1, 4));
}
