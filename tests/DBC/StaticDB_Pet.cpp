/*
 * Checks pet skills, levels, stars, the album and the super pet table, mostly at the edges of
 * their thresholds. Several lookups join two files, such as a pet's quality from one and the
 * experience for its skills from another, so a test writes both before it asks. Some tables store
 * totals up to a row, others just the row itself.
 */
#include "Classes/DBC/StaticDB_Pet.h"

#include "Classes/DBC/StaticDB_SuperPet.h"
#include "tests/support/Package.h"

TEST(PetTables, SkillsAreLearnedByQuality) {
    Package package;
    package.write(
        "kq_data/Hero.xml",
        R"(<h><h Id="40001" Quality="1"/><h Id="40002" Quality="2"/><h Id="40003"/><h Id="40004" Quality="3"/></h>)");
    package.write(
        "kq_data/PetSkillLevels.xml",
        R"(<l Quality_Blue="1.5" Quality_Purple="2"><l Exp="100" Petlev="1"/><l Exp="300" Petlev="4"/><l Exp="300" Petlev="9"/></l>)");
    // Quality 1 scales the thresholds by 1.5 and quality 2 by 2: level 2 takes 100 * 1.5 = 150 and
    // level 3 takes 300 * 1.5 = 450, not the sum of both. Without a quality nothing is scaled,
    // with quality 3 the level stays 1, and an unknown pet gives 0.
    constexpr struct {
        u16 pet;
        u32 exp;
        int level;
    } Cases[] = {{40001, 149, 1}, {40001, 150, 2}, {40001, 450, 3}, {40002, 199, 1},
                 {40002, 200, 2}, {40003, 100, 2}, {40004, 900, 1}, {7, 900, 0}};
    for (const auto& [pet, exp, level] : Cases)
        EXPECT_EQ(StaticDB::GetPetSkillLevel(pet, exp), level) << pet << ", " << exp;
    EXPECT_EQ(StaticDB::GetPetSkillUpgradeExp(40001, 1), 150u);
    EXPECT_EQ(StaticDB::GetPetSkillUpgradeExp(40001, 3), 300u) << "the last one isn't scaled";
    // The highest threshold is scaled here, 300 * 2 = 600.
    EXPECT_EQ(StaticDB::GetPetMaxSkillExp(40002), 600u);
    EXPECT_FALSE(StaticDB::GetPetSkillLvlItem(0));
    EXPECT_EQ(StaticDB::GetPetSkillLvlItem(3)->Petlev, 9);
}

TEST(PetTables, LevelsEndBeforeTheLastRow) {
    Package package;
    package.write("kq_data/Petlevels.xml",
                  R"(<l><l Level="1" cards="2" Mana="5"/><l Level="2" cards="3" Mana="6"/></l>)");
    package.write(
        "kq_data/Petadd.xml",
        R"(<a><a ID="1000" Type="1" NameId="1" TextId="2" Icon="i"><l Lv="3" Number1="5"/><l Lv="8" Number1="9"/></a></a>)");
    EXPECT_EQ(StaticDB::GetPetLvlItem(1)->cards, 2);
    // The last row isn't given as a level, only through GetPetMaxLvlItem.
    EXPECT_FALSE(StaticDB::GetPetLvlItem(0) || StaticDB::GetPetLvlItem(2));
    EXPECT_EQ(StaticDB::GetPetMaxLvlItem()->Mana, 6);
    EXPECT_FALSE(StaticDB::GetPetAddLvl(1000, 2));
    // The row with the highest Lv not above the one asked for is used: 7 gives the row of 3, and
    // 200 that of 8. Below 3 there is none.
    EXPECT_EQ(StaticDB::GetPetAddLvl(1000, 7)->Number1, 5);
    EXPECT_EQ(StaticDB::GetPetAddLvl(1000, 200)->Number1, 9);
}

TEST(PetTables, StarsAndTheAlbumAddUp) {
    Package package;
    package.write(
        "kq_data/SuperPet.xml",
        R"(<s Open="5" GH="20" Price="10,20,40,80"><Pet><p ID="40009" Variation="0" LimitNum="4" Sort="1" ItemID="92"/></Pet>
                     <GR><g GRQuality="1" GR="10"/><g GRQuality="2" GR="50"/></GR><LvUp><l LvRange="1"/><l LvRange="2"/></LvUp></s>)");
    package.write(
        "kq_data/PetStar.xml",
        R"(<s><s ID="1" GS="1" Lv="1" GH="2" Adv="7" HP="10" Cost="5,1,1"/><s ID="2" GS="1" Lv="2" HP="5" Crit="3" Cost="5,1,1"/><s ID="3" GS="1" Lv="3" GH="1" Cost="5,1,1"/></s>)");
    package.write(
        "kq_data/PetAlbum.xml",
        R"(<a><a ID="1" Notes="3" StarTotal="3" GS="1" Cost="5,1,1" HP="4"/><a ID="2" Notes="8" StarTotal="8" GS="1" Cost="5,1,1" DP="6,1"/></a>)");
    // GH adds up over the stars, 2 + 0 + 1 = 3.
    EXPECT_EQ(StaticDB::GetPetStarInfo(3)->GH, 3);
    EXPECT_EQ(StaticDB::GetPetStarInfo(2)->Adv, 7) << "it keeps the last one";
    // LvUp has two rows, so level 4 is star 4 - 2 = 2.
    EXPECT_EQ(StaticDB::GetPetStarOfLevel(4), StaticDB::GetPetStarInfo(2)) << "stars begin where levels end";
    std::array<u32, 7> stars{1};
    StaticDB::GetAllPetStarAddtion(stars.data(), 2);
    // The bonuses are added to what the array held: 1 + 10 + 5 = 16.
    EXPECT_EQ(stars, (std::array<u32, 7>{16, 0, 0, 0, 0, 0, 3}));

    std::array<u32, 9> album{5};
    EXPECT_FALSE(StaticDB::GetAllPetAlbumAddtion(album.data(), 0));
    EXPECT_TRUE(StaticDB::GetAllPetAlbumAddtion(album.data(), 2));
    // Unlike the stars, the album overwrites the array: the 5 is gone and 4 stands in its place.
    EXPECT_EQ(album, (std::array<u32, 9>{4, 0, 0, 0, 0, 0, 0, 6, 0}));
    for (const auto& [notes, level] : {std::pair(2, 0), {3, 1}, {7, 1}, {8, 2}})
        EXPECT_EQ(StaticDB::GetAlbumLvByNotes(notes), level) << notes;

    EXPECT_EQ(StaticDB::GetSuperPetInfoWithItem(92), StaticDB::GetSuperPetInfo(40009));
    EXPECT_FALSE(StaticDB::GetSuperPetLvConfig(2)) << "the last level leads nowhere";
    // A refine row holds from its GR up to the next: 49 is still under 50, and 9 is under the
    // first.
    EXPECT_EQ(StaticDB::GetSuperPetRefine(49)->GRQuality, 1);
    EXPECT_FALSE(StaticDB::GetSuperPetRefine(9));
}
