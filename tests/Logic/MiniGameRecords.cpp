// The records of the arms race and the lantern feast, as the game reads and keeps them.
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

struct MiniGameRecords : testing::Test {
    void SetUp() override { game.enterCity(); }
    static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
    // Writes one chip at the given offset: four bytes for the count, then a byte each for id and
    // level.
    static void put(Message& message, size_t at, i32 count, u8 id, u8 level) {
        message.set<i32>(at, count).set<u8>(at + 4, id).set<u8>(at + 5, level);
    }
    Game game;
};

}  // namespace

TEST_F(MiniGameRecords, TheArmsRaceKeepsItsChips) {
    Message info(6577, 112);
    info.set<i32>(4, 90'000).set<u16>(100, 5).set<u8>(104, 3).set<u8>(106, 178);
    // The chips have the levels 3, 1 and 2, and the core level expected below is 1, the lowest of
    // them.
    put(info, 56, 10, 1, 3);
    put(info, 64, 20, 2, 1);
    put(info, 72, 30, 3, 2);
    game.receive(info);
    game.run(0.5f);
    EXPECT_EQ(player().GetArmsRaceCoreLevel(), 1);
    EXPECT_EQ(player().GetGameTimes(Activity_ArmsRace), 5);
    EXPECT_FALSE(player().IsInSettlement(Activity_ArmsRace));
    Message upgrade(6595, 24);
    // Chip 2 now has count 5 and level 4. The levels are 3, 4 and 2, so the core rises to 2. The
    // count replaces the former 20 and is not added to it.
    put(upgrade, 16, 5, 2, 4);
    game.receive(upgrade);
    Message refused(6581, 52);
    refused.set<u8>(49, 2).set<u8>(50, 200);
    game.receive(refused);
    game.run(0.5f);
    EXPECT_EQ(player().GetArmsRaceCoreLevel(), 2);
    EXPECT_EQ(player().GetArmsRaceInfo().chips[1].count, 5);
    EXPECT_EQ(player().GetArmsRaceInfo().chipCount, 3) << "a refusal changes nothing";
}

TEST_F(MiniGameRecords, TheCarnivalKeepsWhatItHadWhenItIsRefused) {
    Message info(6617, 540);
    info.set<i32>(4, 90'000).set<u16>(20, 33).set<i32>(24, 60).set<u8>(520, 250);
    game.receive(info);
    // The 2 at offset 16 makes this a refusal. Its 1 at offset 20 must not overwrite the 33 games
    // told before.
    game.receive(Message(6617, 540).set<u8>(16, 2).set<u16>(20, 1));
    game.run(0.5f);
    EXPECT_EQ(player().GetGameTimes(Activity_Carnival), 33);
    // The 60 seconds told become a point in time one second later than that, at now + 61. The
    // tolerance covers the time the test itself takes.
    EXPECT_NEAR(double(player().GetCarnivalInfo().refresh), double(ServerNow() + 61), 2);
}

TEST_F(MiniGameRecords, ANewLoginFindsNothingOfTheFormerPlayer) {
    game.receive(Message(6617, 540).set<i32>(4, 90'000).set<u16>(20, 33));
    // Kind 7 of the fish is there before the reload, which the assertion below makes sure of.
    // Otherwise an empty list afterwards would prove nothing.
    game.receive(Message(6650, 820).set<i32>(16, 7).set<u8>(817, 1).set<u8>(818, 1).set<u8>(819, 1));
    game.run(0.5f);
    ASSERT_TRUE(player().GetFishKindData().contains(7));
    GameLogic::m_pThis->ReloadGame();
    EXPECT_TRUE(player().GetFishKindData().empty());
    EXPECT_EQ(player().GetCarnivalInfo().energy, 0);
}
