/*
 * Checks the tables of items, equipment, runes and inscriptions, and the binary cache of the item
 * table. The item checks run through a helper for the parsed file and for its cache, so both ways
 * must give the same answers. Others write small XML files and follow ids from one table into
 * another. Lookups that give nothing are checked beside those that succeed.
 */
#include "Classes/DBC/StaticDB_Item.h"

#include "Classes/DBC/StaticDB_Equipment.h"
#include "tests/support/TableCache.h"

TEST(Items, AreReadFromTheirFileOrItsCache) {
    Package package;
    package.write(
        "kq_data/Runes.xml",
        R"(<r><r Icon="11" RunesType="2"><l Id="4001"/></r><r Icon="12" RunesType="0"><l Id="4002"/></r></r>)");
    package.write("kq_data/KQitem.xml", R"(<i CashCost1="30" CashCost2="270">
        <g><i Id="1" Icon="purse"/><i Id="2" ItemType="65540"/></g>
        <g TypeId="5"><i Id="3" Icon="11"/><i Id="4" Icon="12"/><i Id="5" Icon="13"/></g>
        <g TypeId="7"><i Id="6"/></g><g TypeId="98"><i Item="1,1;2;;3,4"/></g><g TypeId="99"><i Id="1" Name="50" CostCash="0"/></g></i>)");
    const auto check = [] {
        // This must stay ahead of the other lookups: it doesn't load the table itself, while
        // GetItemDBInfo does.
        EXPECT_FALSE(StaticDB::GetItemExChangeList(2));  // the table isn't loaded yet
        const auto icon = [](u16 id) { return std::string(StaticDB::GetItemDBInfo(id)->icon.data()); };
        EXPECT_EQ(icon(1) + icon(2), "icon/bag/purse.png");
        // The icon of a kind 5 item picks the folder through Runes.xml: 11 has RunesType 2 and
        // goes to Runes, while 12 with type 0 and 13 without a row go to Posy.
        EXPECT_EQ(icon(3) + icon(4) + icon(5), "icon/Runes/11.pngicon/Posy/12.pngicon/Posy/13.png");
        EXPECT_EQ(StaticDB::GetItemDBInfo(1)->ItemType, -1);
        // Only the low sixteen bits are kept: 65540 - 65536 = 4. An item without the attribute has
        // -1 instead.
        EXPECT_EQ(StaticDB::GetItemDBInfo(2)->ItemType, 4);
        EXPECT_EQ(StaticDB::GetItemDBInfo(3)->kind, 5);
        EXPECT_FALSE(StaticDB::GetItemDBInfo(6));
        // Items 2 and 3 lead to the list they stand in, but 1, its first entry, doesn't.
        EXPECT_FALSE(StaticDB::GetItemExChangeList(1));
        ASSERT_TRUE(StaticDB::GetItemExChangeList(3));
        // The empty piece of "1,1;2;;3,4" is skipped, and the lone 2 stays with a count of 0.
        EXPECT_EQ(StaticDB::GetItemExChangeList(3)->size(), 3u);
        EXPECT_EQ(StaticDB::GetItemExChangeList(2)->at(1).count, 0);
        EXPECT_EQ(StaticDB::GetItemExChangeList(2)->at(2).count, 4);
        EXPECT_EQ(StaticDB::GetItemSettings().CashCost2, 270);
    };
    CheckParsedAndCached("kq_data/KQitem.xml", check);
}

TEST(Items, ACacheWithWrongCountsGivesNothing) {
    Package package;
    // One record of 84 bytes follows a head of 12, with the id 7 at byte 32 of the record.
    std::string data(12 + 84, '\0');
    data[8] = 1;
    data[12 + 32] = 7;
    package.write("kq_data/KQitem.data", data + "\xff\xff\xff\x7f");
    // The four bytes added make 2147483647 in little-endian order, far more than the file can
    // hold. The record before them is whole, yet it must not be given out either.
    EXPECT_FALSE(StaticDB::GetItemDBInfo(7));
    package.write("kq_data/KQitem.data", data + std::string(8, '\0'));
    EXPECT_TRUE(StaticDB::GetItemDBInfo(7));
}

TEST(Equipment, AndRunesShareTheirLevelsIds) {
    Package package;
    package.write(
        "kq_data/Equipment.xml",
        R"(<e><k Position="2" Icon="5"><l Id="101" Lvl="1" SkillId="7"/></k><k><l Id="101" Lvl="2" SkillId="7,8,9"/><l Id="4000"/></k></e>)");
    package.write(
        "kq_data/Runes.xml",
        R"(<r><k Icon="11"/><k Icon="12"><l Id="4001" ItemNum="5,2;6,3;7" FormulaID="1,2"/><l Id="4000" Lvl="3"/></k></r>)");
    package.write("kq_data/RunesChange.xml", "<r/>");
    // Two rows have the id 101. This lookup gives the first one, with its missing second skill as
    // 0, while the lookup for runes below gives the second.
    EXPECT_EQ(StaticDB::GetEquipmentLvlInfo(101)->skills, (std::array<u16, 2>{7, 0}));
    EXPECT_EQ(StaticDB::GetEquipmentLvlInfo(101)->Icon, 5);
    EXPECT_EQ(StaticDB::GetEquipmentLvlInfo(101)->owner->position, 2);
    EXPECT_EQ(StaticDB::GetConsumeItemInfo(4000)->kind, 3);
    EXPECT_EQ(StaticDB::GetConsumeItemInfo(4001)->kind, 5);
    EXPECT_EQ(StaticDB::GetRunesLvlInfoById(101)->level, 2);  // the row that was read later counts
    // The 7 at the end of ItemNum has no count and is dropped.
    EXPECT_EQ(StaticDB::GetRunesLvlInfoById(4001)->items.size(), 2u);
    EXPECT_EQ(StaticDB::GetRunesInfoById(4001), StaticDB::GetRunesInfoByIconId(12));
    // Icon 11 has a row but no levels, and so it isn't found.
    EXPECT_FALSE(StaticDB::GetRunesInfoByIconId(11) || StaticDB::GetRunesLvlInfoById(0) ||
                 StaticDB::GetEquipmentLvlInfo(0));
    EXPECT_EQ(StaticDB::GetRunesChangeCurrency(1, 1), 0u);
}

TEST(Equipment, InscriptionsGoByTheirPlace) {
    Package package;
    package.write(
        "kq_data/Inscription.xml",
        R"(<i><l Lvl="9" Item="5,6" LvlMax="3"/><l Lvl="20" Breach="0" LvlMax="3" LvlMax1="4"/><l Lvl="40" Breach="1"/></i>)");
    EXPECT_EQ(StaticDB::GetInscriptionLvlInfo(1)->Lvl, 9);
    EXPECT_EQ(StaticDB::GetInscriptionLvlInfo(1)->Item.kind, 5);
    EXPECT_EQ(StaticDB::GetInscriptionLvlInfo(2)->Item.kind, 0);
    EXPECT_FALSE(StaticDB::GetInscriptionLvlInfo(0) || StaticDB::GetInscriptionLvlInfo(4));
    // Two rows have LvlMax 3, and the first one is given.
    EXPECT_EQ(StaticDB::GetInscriptionLvlInfoByLvlMax(3)->Lvl, 9);
    EXPECT_EQ(StaticDB::GetInscriptionLvlInfoByLvlMax1(4)->Lvl, 20);
    // The row at 20 has a Breach of 0, which doesn't count.
    EXPECT_EQ(StaticDB::GetInscriptionBreachLvl(), 40);
}
