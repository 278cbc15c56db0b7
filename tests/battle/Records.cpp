/*
 * Records a short battle, saves it and reads it back. The fixture turns recording on, lets a
 * building, a defender and two attackers enter, runs 30 frames and then names the players, from
 * which the file gets its name. The tests call SaveFile and compare what ReadFile returns with
 * what the record still holds in memory. Others look at single bytes, damage them, or keep the
 * file from being written.
 */
#include <filesystem>

#include "battle/SceneBattleRecord.h"
#include "tests/battle/Battlefield.h"
#include "tests/support/Package.h"

namespace fs = std::filesystem;

namespace {

struct RecordTest : testing::Test {
    RecordTest() {
        SceneBattleRecord::SetWritablePath(folder.path());
        // Recording has to be on before the first object enters, because events are noted as they
        // happen and not gathered when saving.
        record().SetWriteable(true);
        field.build(Battlefield::TownHall, 20, 20, 500);
        field.defend(Battlefield::Fighter, 18, 18);
        field.start();
        field.attack(Battlefield::Footman, 5, 5);
        field.attack(Battlefield::Marksman, 6, 6);
        field.run(30);
        // The two player numbers go into the file's name, where -5 appears as 5. The record itself
        // keeps the sign.
        record().R_SetPlayerId(11, -5, State_AttackCity, 3);
    }
    SceneBattleRecord& record() { return field.battle.record; }
    std::string text() { return folder.read("Record/S7_11_5_1234.dat"); }

    // Declared before `field` and so destroyed after it, which keeps the folder there as long as
    // the record lives.
    WritableFolder folder;
    Battlefield field;
};

}  // namespace

TEST_F(RecordTest, WhatIsWrittenIsReadBack) {
    // With 1 the answer is the path of the packed file below the folder, with 0 just the bare
    // name.
    EXPECT_EQ(record().SaveFile(1, 1234), "Record/S7_11_5_1234.gz");
    EXPECT_EQ(record().SaveFile(0, 1234), "S7_11_5_1234");
    EXPECT_EQ(folder.read("Record/S7_11_5_1234.gz"), text());

    Kq_Battlefield_Record read;
    ASSERT_TRUE(SceneBattleRecord::ReadFile(read, folder.path() + "Record/S7_11_5_1234.dat"));
    EXPECT_EQ(read.events, record().events);
    std::vector<int> kinds;
    for (const auto& event : read.events) kinds.push_back(event.kind);
    // The order is that of the fixture: the building, the defender, then the two attackers. The
    // Marksman is noted as a hero although he is sent like the Footman.
    EXPECT_EQ(kinds, (std::vector<int>{Event_Building, Event_Hero, Event_Soldier, Event_Hero}));
    EXPECT_EQ(read.identity.opponent, -5);
    EXPECT_EQ(read.serials, record().serials);
    EXPECT_EQ(read.objects.size(), record().objects.size());
    EXPECT_FALSE(read.objects.empty());
}

TEST_F(RecordTest, RelicsAndEquipmentAreReadBack) {
    HolyBattleData relic{};
    relic.owner = 11;
    relic.spirits[0] = {3, 40};
    relic.count = 1;
    // The same relic is given twice. Its entry takes 48 bytes in the record, and an entry of
    // equipment takes 20.
    field.battle.SetHolySpiritDataVec({relic, relic});
    field.battle.SetHolyFoundry(11, 1, 2, 500, 21);
    field.battle.SetGodDemonData(11, std::make_unique<DivinityBattleHeroData>().get());
    EquipEffectBattleHeroData equipment{};
    equipment.count = 2;
    record().SetHolyFoundry(11, equipment);
    record().SaveFile(0, 1234);

    Kq_Battlefield_Record read;
    ASSERT_TRUE(SceneBattleRecord::ReadFile(read, folder.path() + "Record/S7_11_5_1234.dat"));
    EXPECT_EQ(read.holySpirits, record().holySpirits);
    EXPECT_EQ(read.holySpirits[0].size(), 48u);
    EXPECT_EQ(read.holyFoundry.size(), 1u);
    EXPECT_EQ(read.holyFoundry[0].value, 500);
    EXPECT_EQ(read.equipEffects, record().equipEffects);
    EXPECT_EQ(read.equipEffects[11][0].size(), 20u);
    EXPECT_EQ(read.godDemons, record().godDemons);
}

TEST_F(RecordTest, TheFileHasItsLayout) {
    record().SaveFile(0, 1234);
    const std::string bytes = text();
    // Reads two bytes, the lower one first. The stock of 500, for example, is stored as 244 and 1,
    // as 244 + 1 * 256 = 500.
    const auto number = [&](size_t at) { return u8(bytes[at]) + u8(bytes[at + 1]) * 256; };
    EXPECT_EQ(number(0), 0xE868);
    EXPECT_EQ(number(4), 4) << "events";
    EXPECT_EQ(number(6), 10011) << "version";
    // The first event starts at byte 119, behind the head of 8 bytes and three blocks of 49, 49
    // and 13. A building's event takes 13 bytes and a hero's 89.
    const size_t events = 8 + (1 + 48) + (1 + 48) + (1 + 12);
    EXPECT_EQ(u8(bytes[events]), Event_Building);
    EXPECT_EQ(number(events + 1), 500) << "the building's stock";
    EXPECT_EQ(u8(bytes[events + 13]), Event_Hero);
    EXPECT_EQ(u8(bytes[events + 13 + 89]), Event_Soldier);
    // The end repeats the number of events and closes with a mark one higher than the first.
    EXPECT_EQ(number(bytes.size() - 4), 4);
    EXPECT_EQ(number(bytes.size() - 2), 0xE869);
}

TEST_F(RecordTest, BrokenFilesAreRefused) {
    record().SaveFile(0, 1234);
    const std::string good = text();
    const auto reads = [&](std::string bytes) {
        folder.write("broken", bytes);
        Kq_Battlefield_Record read;
        return SceneBattleRecord::ReadFile(read, folder.path() + "broken");
    };
    const auto with = [&](size_t at, char value) {
        std::string bytes = good;
        bytes[at] = value;
        return bytes;
    };
    // The undamaged bytes go first, to show that the refusals below come from the damage and not
    // from the way the file is written.
    EXPECT_TRUE(reads(good));
    EXPECT_FALSE(reads(""));
    // The version 10011 is 0x271B. With 0x24 as its low byte it becomes 0x2724, which is 10020.
    EXPECT_FALSE(reads(with(6, 0x24))) << "a version of the future";
    EXPECT_FALSE(reads(with(good.size() - 4, 3))) << "other counts of events";
    // The events start at byte 119 and the first hero's at 132, so a cut at 150 falls into the
    // middle of his data.
    EXPECT_FALSE(reads(good.substr(0, 150)));
    // Reading a damaged file ends, whatever the file says.
    for (size_t at = 0; at < good.size(); at += 3) reads(with(at, char(0xff)));
}

TEST_F(RecordTest, AFileIsWrittenWholeOrNotAtAll) {
    // A plain file takes the place of the folder, so nothing can be saved below it. SaveFile
    // reports this with an empty name.
    fs::remove(folder.path() + "Record");
    folder.write("Record", "in the way");
    EXPECT_EQ(record().SaveFile(1, 1234), "");
    fs::remove(folder.path() + "Record");
    record().SetWriteable(false);
    // Setting the path again brings the folder back, which the check for emptiness below needs.
    SceneBattleRecord::SetWritablePath(folder.path());
    EXPECT_EQ(record().SaveFile(1, 1234), "") << "not recorded";
    EXPECT_TRUE(fs::is_empty(folder.path() + "Record"));
}

TEST_F(RecordTest, NothingIsKeptWhileItIsOff) {
    record().End();
    const DivinityBattleHeroData data{};
    record().R_GodDemonData(1, data);
    field.attack(Battlefield::Footman, 5, 5);
    EXPECT_TRUE(record().events.empty());
    // Unlike the attack, which leaves no event after End, the data for 1 is still entered.
    EXPECT_EQ(record().godDemons[1].size(), 1u);
}
