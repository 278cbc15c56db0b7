// Whole battles, from their seed and the player's operations to their end.
#include <fstream>

#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Folders.h"
#include "tests/battle/Battlefield.h"

using F = Battlefield;

namespace {

// What the player does in a battle, and in which frame.
struct Operation {
    // Counted from the start of the battle. The operation is applied before that frame is run.
    int frame;
    u16 kind;
    int x, y;
    F::E_Hero pet = {};
};

struct Sample {
    const char* name;
    E_Game_State state;
    u32 seed;
    std::function<void(F&)> defence;
    std::vector<Operation> attack;
};

void city(F& field) {
    field.build(F::TownHall, 20, 20);
    field.build(F::GoldStore, 15, 21, 10000);
    field.build(F::CrystalStore, 26, 21, 8000);
    const auto* barrack = field.build(F::Barrack, 20, 15);
    const auto* post = field.build(F::HeroPost, 21, 26);
    field.build(F::ArrowTower, 17, 17);
    field.build(F::ArrowTower, 25, 25);
    field.build(F::Mortar, 25, 17);
    field.build(F::Chaser, 17, 25);
    field.build(F::Whirl, 13, 17);
    field.build(F::Bomb, 12, 14);
    field.build(F::SpellTrap, 30, 24);
    // A ring of walls in columns 11 and 31 and rows 12 and 31. Some cells come up twice, such as
    // 11, 12 for i = 11 and again for i = 12, so a wall is built only where the region has no node
    // yet.
    for (int i = 11; i <= 31; ++i)
        for (const Kq_Point_ at : {Kq_Point_{i16(i), 12}, {i16(i), 31}, {11, i16(i)}, {31, i16(i)}})
            if (!field.battle.region.GetNodeByCell(at.x, at.y)) field.build(F::Wall, at.x, at.y);
    for (int i = 0; i < 6; ++i) field.garrison(barrack, i % 2 ? F::Archer : F::Footman);
    field.defend(F::Fighter, 0, 0, post);
    field.defend(F::Marksman, 23, 18);
}

std::vector<Operation> army(int soldiers) {
    std::vector<Operation> attack{{1, F::Fighter, 5, 20, F::Pet},
                                  {16, F::Healer, 4, 19},
                                  {40, F::Sorcerer, 5, 22},
                                  {60, F::Marksman, 4, 21},
                                  {90, F::Summoner, 4, 23}};
    // One soldier every 7 frames. With 80 of them the last comes in frame 12 + 79 * 7 = 565, after
    // the Thunder of frame 500. The vector needn't be sorted by frame, but within a frame its
    // order counts: in frame 40 the Sorcerer enters before the soldier with i = 4.
    for (int i = 0; i < soldiers; ++i) attack.push_back({12 + i * 7, u16(1 + i % 4), 3 + i % 3, 15 + i % 11});
    attack.push_back({500, F::Thunder, 20, 21});
    attack.push_back({700, F::Cure, 12, 20});
    return attack;
}

// Seed, state, defence and operations together determine the digests, so a change to any of them,
// or to city or army, calls for new ones.
const Sample Samples[] = {
    {"a city falls", State_AttackCity, 20261223, city, army(80)},
    {"a dungeon holds out", State_CampDungeon, 77, city, army(12)},
    {"a boss", State_SandTableBoss, 5, [](F& field) { field.defend(F::Boss, 22, 22); }, army(24)},
    {"heroes",
     State_BestOfThree,
     9,
     [](F& field) {
         for (int i = 0; i < 3; ++i) field.defend(std::array{F::Fighter, F::Healer, F::Sorcerer}[i], 24, 18 + i * 3);
     },
     {{1, F::Fighter, 16, 18}, {1, F::Marksman, 14, 20, F::Pet}, {1, F::Summoner, 14, 23}}},
};

// Kinds up to 4 are soldiers and the two spells are named; whatever else is taken for a hero. A
// new spell therefore has to be added here.
void apply(F& field, const Operation& operation) {
    if (operation.kind <= F::Sapper)
        field.attack(F::E_Soldier(operation.kind), operation.x, operation.y);
    else if (operation.kind == F::Thunder || operation.kind == F::Cure)
        field.cast(F::E_Magic(operation.kind), operation.x, operation.y);
    else
        field.attack(F::E_Hero(operation.kind), operation.x, operation.y, operation.pet);
}

// Plays a battle. Each line of the result stands for all frames before it: one for every minute, and one for the end.
std::string play(const Sample& sample) {
    F field(sample.seed);
    sample.defence(field);
    field.start(sample.state);
    std::string lines;
    u64 all = 0;
    int frame = 0;
    // A name may have 47 characters if the frames have four digits. A longer line would be cut off
    // together with its line break, as snprintf keeps to the 80 bytes.
    const auto add = [&] {
        char line[80];
        snprintf(line, sizeof line, "%s, %d frames: %016llx\n", sample.name, frame, (unsigned long long)all);
        lines += line;
    };
    for (; !field.battle.IsEnd(); ++frame) {
        // At 30 frames a second 1800 are a minute. The line is added before frame 1800 enters the
        // sum, so it stands for the frames 0 to 1799.
        if (frame && frame % 1800 == 0) add();
        for (const Operation& operation : sample.attack)
            if (operation.frame == frame) apply(field, operation);
        // Taken after the operations and before the run. As each sum contains the one before, a
        // deviation in one frame carries on into the later lines.
        all = all * 31 + field.digest();
        // About five minutes. The text can't match the kept digests, so an endless battle fails
        // the test instead of hanging it.
        if (frame > 9000) return lines + sample.name + " doesn't end\n";
        field.battle.Run();
    }
    add();
    return lines;
}

std::string playAll() {
    std::string lines;
    for (const Sample& sample : Samples) lines += play(sample);
    return lines;
}

}  // namespace

// Compilers and optimisation must not change a battle; tools/compare-battles runs this test with several compilers. If
// you change a rule on purpose, take over the new digests, and say in the commit why they changed.
TEST(Battles, SampleBattlesAreWhatTheyWere) {
    const std::string played = playAll(), file = SOURCE_DIR "/tests/battle/digests.txt";
    // The temporary stream is closed at the end of this statement, so the file is written whether
    // or not the comparison fails.
    std::ofstream(BUILD_DIR "/digests.txt") << played;
    std::ifstream kept(file);
    EXPECT_EQ(played, std::string(std::istreambuf_iterator(kept), {})) << "what was played: " BUILD_DIR "/digests.txt";
}

// Both runs use the same processor, so this also shows whether the first battle leaves anything
// behind that affects the second.
TEST(Battles, TheSameBattleTwice) { EXPECT_EQ(play(Samples[0]), play(Samples[0])); }

TEST(Battles, ASiegeRobsTheStoresAndEndsWithTheLastBuilding) {
    F field(1);
    const CBaseBuilding* store = field.build(F::GoldStore, 20, 20, 10000);
    field.start();
    // Out of 10000: half of the 10000 in the store can be robbed, hence the 5000 below.
    field.battle.SetPlunderScale(5000);
    for (int i = 0; i < 8; ++i) field.attack(F::Footman, 16, 16 + i);
    const int key = store->key;
    int halfway = 0;
    while (!field.battle.IsEnd() && !halfway) {
        field.battle.Run();
        if (!field.battle.GetRobMoney().empty()) halfway = field.battle.GetRobMoney().at(key);
    }
    // The loot grows while the store is being damaged: something is taken before it falls, and the
    // full 5000 are reached once its hit points are gone.
    EXPECT_GT(halfway, 0);
    EXPECT_LT(halfway, 5000);
    while (store->GetCurrHP() > 0) field.battle.Run();
    EXPECT_EQ(field.battle.GetRobMoney().at(key), 5000);
    EXPECT_TRUE(field.runToEnd(30));
}

TEST(Battles, TheClockStartsWithTheFirstAttackerOrAfterHalfAMinute) {
    F field;
    field.build(F::TownHall, 20, 20);
    field.start();
    field.battle.SetMaxBattleTime(60);
    // 900 frames are 30 seconds in which the clock stands still. The next 300 count, which gives
    // 10000 ms, and an attacker who comes after that doesn't set it back.
    field.run(900);
    EXPECT_EQ(field.battle.GetBattleTimeMS(), 0u);
    field.run(300);
    EXPECT_EQ(field.battle.GetBattleTimeMS(), 10000u);
    field.attack(F::Healer, 40, 40);
    EXPECT_EQ(field.battle.GetBattleTimeMS(), 10000u) << "it is no later than that";
    // 50 of the 60 seconds are left, or 1500 frames: 1495 aren't enough, and 30 more are.
    field.run(1495);
    EXPECT_FALSE(field.battle.IsEnd());
    EXPECT_TRUE(field.runToEnd(30));
}

// ---- what servers may send

TEST(Battles, WhatIsUnknownIsRefused) {
    F field;
    EXPECT_FALSE(field.build(F::E_Building(250), 20, 20));
    EXPECT_TRUE(field.build(F::TownHall, 42, 20)) << "what stands over the edge fights, too";
    EXPECT_FALSE(field.defend(F::E_Hero(12345), 20, 20));
    const CBaseBuilding* hall = field.build(F::TownHall, 20, 20);
    EXPECT_FALSE(field.garrison(hall, F::E_Soldier(200)));
    field.start();
    EXPECT_FALSE(field.attack(F::E_Hero(999), 3, 3));
    EXPECT_FALSE(field.attack(F::E_Soldier(99), 3, 3));
    field.run(60);
}

TEST(Battles, ABuildingThatIsSentAgainStandsOnce) {
    F field;
    for (int x : {10, 20})
        field.battle.PushDefenderBuilding(BuildInfoEntry{0, 0, u16(x), 10, 7, F::TownHall, -1}, nullptr);
    EXPECT_EQ(field.battle.region.GetBuildingList().size(), 1u);
    // The second record with the number 7 moves the hall. Cells are stored by row, x + y * 44: the
    // one at 10, 10 is free again, and the one at 20, 10 is blocked.
    EXPECT_EQ(field.battle.region.GetObstacle()[10 + 10 * 44], 0);
    EXPECT_GT(field.battle.region.GetObstacle()[20 + 10 * 44], 200);
}

TEST(Battles, TooManyUnitsAreRefusedAndTheRestFights) {
    F field;
    field.build(F::TownHall, 20, 20);
    field.start();
    int accepted = 0;
    for (int i = 0; i < 5000; ++i) accepted += field.attack(F::Footman, 1 + i % 40, 1) != nullptr;
    EXPECT_EQ(accepted, 3999);
    field.run(6);
}

TEST(Battles, AnUnknownMapHasNoBattle) {
    F field;
    field.battle.InitRegionInfo(99);
    EXPECT_FALSE(field.build(F::TownHall, 20, 20));
    EXPECT_FALSE(field.defend(F::Fighter, 20, 20));
    field.start();
    EXPECT_TRUE(field.battle.IsEnd());
    field.run(3);
}

// A server may send any records in any order. The battle refuses some, and fights with the others until it ends.
TEST(Battles, SurviveDamagedRecords) {
    constexpr std::array<u16, 10> Heroes{11, 21, 31, 41, 51, 441, 900, 40001, 0, 65535};
    constexpr std::array<u16, 8> Ids{0, 101, 501, 901, 1001, 2021, 11, 21};
    const char* runs = getenv("RUNS");
    for (int run = 1; run <= (runs ? atoi(runs) : 20); ++run) {
        // The number of the run is the seed of the battle and of the records, so it tells how to
        // repeat a failure.
        SCOPED_TRACE(run);
        F field{u32(run)};
        KqRandom random;
        random.randomize(u32(run));
        // Covers all of 0 to 65535, as the largest value is 32767 * 2 + 1.
        const auto any = [&] { return u16(random.randGet(32768) * 2 + random.randGet(2)); };
        const auto id = [&] { return Ids[random.randGet(Ids.size())]; };
        const auto hero = [&] {
            Kq_Hero_Data data{};
            data.owner = random.randGet(4);
            // Half of the sites lie in the range from which the building numbers below are drawn,
            // so that some heroes can find their post.
            data.site = random.randGet(2) ? random.randGet(90) : any();
            data.baseId = Heroes[random.randGet(Heroes.size())];
            data.talentSkill = id();
            data.talent = id();
            data.skillMarker = id();
            data.id = random.randGet(40);
            data.campStarLevel = data.inscriptionLevel = u8(any());
            data.level = u8(any());
            data.skillLevel = random.randGet(4);
            data.runes = {any(), any(), any(), any()};
            for (size_t i = 0; i < 7; ++i) data.add[i] = i32(any() << 16 | any());
            data.protectorValue = any();
            return data;
        };
        for (int i = random.randGet(150); i > 0; --i) {
            constexpr std::array<u8, 14> Kinds{1, 3, 6, 7, 10, 31, 32, 33, 34, 35, 41, 42, 0, 99};
            // Seven in eight buildings get a place on the field. The stock can't overflow, as
            // 65535 * 30000 is less than 2^31.
            const bool isInside = random.randGet(8);
            const EctypeBuilding data{any() * 30000,
                                      u16(random.randGet(90)),
                                      isInside ? u16(random.randGet(44)) : any(),
                                      isInside ? u16(random.randGet(44)) : any(),
                                      u8(random.randGet(10) ? 0 : any()),
                                      Kinds[random.randGet(Kinds.size())]};
            field.battle.PushDefenderBuilding(&data, nullptr);
        }
        for (int i = random.randGet(8); i > 0; --i) field.battle.PushDefenderHero(hero(), nullptr);
        for (int i = random.randGet(12); i > 0; --i)
            field.battle.PushSoldier(i16(random.randGet(90)), i16(random.randGet(6)), u8(random.randGet(3)), nullptr);
        field.battle.PushDefenderProtector(hero(), nullptr);
        field.start(E_Game_State(random.randGet(83)));
        for (int frame = 0; frame < 900 && !field.battle.IsEnd(); ++frame) {
            const int x = random.randGet(50) - 3, y = random.randGet(50) - 3;
            if (frame % 9 == 0) field.attack(F::E_Soldier(random.randGet(6)), x, y);
            if (frame % 70 == 0) {
                // Takes the same steps as attack does for a hero, but with random records, which
                // attack can't be given. Nothing is expected of the results; what counts is that
                // the battle gets through.
                if (CBaseSoldier* attacker = field.battle.PushKqHero(hero(), nullptr)) {
                    attacker->setPosition(field.battle.region.stage.GetMapPositionByCell(x, y, true));
                    field.battle.PlayerHeroInit(attacker);
                    Kq_Hero_Data pet = hero();
                    pet.site = attacker->primaryID;
                    field.battle.CreatePet(pet, nullptr, attacker, Camp_Attacker);
                }
            }
            if (frame % 200 == 100) field.cast(F::E_Magic(id()), x, y);
            if (frame == 700) field.battle.ClearBattleObject(u8(random.randGet(2)));
            field.battle.Run();
        }
    }
}
