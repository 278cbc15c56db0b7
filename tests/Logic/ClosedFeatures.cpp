// The server may tell of features before the player can open them. The game keeps that for later.
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

// Each test starts in the city, plays the server by sending it raw messages, and then reads what
// the game has kept through the classes' m_pThis pointers. No screen is opened.
struct ClosedFeatures : testing::Test {
    void SetUp() override { game.enterCity(); }
    // The short run after the delivery gives the game time to work on the message before a test
    // looks at the result.
    void tell(const Message& message) {
        game.receive(message);
        game.run(0.1f);
    }
    Game game;
};

// The values differ from one another, so a field read at a wrong offset is noticed: map 5, 4
// battles, 2 purchases. The id 23 stands in the place after 17, four bytes further, but beyond the
// line-up's count.
Message championship(u8 phase) {
    return Message(3651, 168)
        .set<u32>(4, 60)
        .set<u16>(112, 17)
        .set<u16>(116, 23)
        .set<u32>(156, 600)
        .set<u8>(160, phase)
        .set<u8>(161, 5)
        .set<u8>(162, 4)
        .set<u8>(163, 2)
        .set<u8>(166, 1);
}

}  // namespace

TEST_F(ClosedFeatures, TheChampionshipIsKnownByItsPhase) {
    const Player_HeroChampionship* kept = Player_HeroChampionship::m_pThis;
    EXPECT_FALSE(kept->IsHeroChampionshipInit());
    // The order matters. Phase 4 leaves what phase 3 has set, so false is expected; after phase 1
    // it would have to be true.
    constexpr bool IsOpen[] = {true, true, false, false, false};  // the last phase is unknown: it changes nothing
    for (u8 phase = 0; phase < std::size(IsOpen); ++phase) {
        tell(championship(phase));
        EXPECT_TRUE(kept->IsHeroChampionshipInit());
        EXPECT_EQ(kept->IsHeroChampionshipOpen(), IsOpen[phase]) << int(phase);
    }
    EXPECT_TRUE(kept->IsHeroInTeam(17));
    EXPECT_FALSE(kept->IsHeroInTeam(23)) << "the line-up has one hero";
    EXPECT_EQ(kept->GetInfo().map, 5);
}

TEST_F(ClosedFeatures, AttemptsOfTheChampionshipChangeWithBattlesAndPurchases) {
    const Player_HeroChampionship* kept = Player_HeroChampionship::m_pThis;
    const auto left = [&] { return std::pair(int(kept->GetInfo().battles), int(kept->GetInfo().purchases)); };
    tell(championship(1));
    // Byte 4 holds the result here. With 3 in it the message is a refusal, and the 9 in the next
    // byte must not be taken for a number of battles.
    tell(Message(3655, 8).set<u8>(4, 3).set<u8>(5, 9));
    EXPECT_EQ(left(), std::pair(4, 2)) << "refused";
    tell(Message(3655, 8).set<u8>(5, 6).set<u8>(6, 1));
    EXPECT_EQ(left(), std::pair(6, 1));
    // This message takes one battle off, from 6 to 5, and leaves the purchases at 1.
    tell(Message(3653, 733).set<u8>(730, 1).set<u8>(731, 1));
    EXPECT_EQ(left(), std::pair(5, 1));
    tell(Message(3653, 733).set<u8>(56, 23).set<u8>(712, 1));
    EXPECT_TRUE(kept->IsHeroInTeam(23)) << "a new line-up";
    EXPECT_FALSE(kept->IsHeroInTeam(17));
}

TEST_F(ClosedFeatures, TowerDefenceRunsOutAndAsksAgain) {
    const Player_GameSystem* kept = Player_GameSystem::m_pThis;
    // The stages are entries of 16 bytes each, so the offsets 20 + 16 and 24 + 16 fill the second
    // one, which is read as index 1.
    tell(Message(3931, 69).set<u32>(4, 3).set<u32>(20 + 16, 7).set<i32>(24 + 16, 2).set<u8>(68, 1));
    EXPECT_FALSE(kept->IsTDActive());
    EXPECT_GT(kept->GetTDTime(), 0u);
    EXPECT_EQ(kept->GetTDStages()[1].stage, 7u);
    tell(Message(3933, 15).set<u8>(13, 1));
    // A reward that was taken is kept as -1, and IsHaveTDReward must not count it as one that
    // waits.
    EXPECT_EQ(kept->GetTDStages()[1].reward, -1) << "it was taken";
    EXPECT_FALSE(kept->IsHaveTDReward());
    tell(Message(3938, 21).set<i32>(8, 5).set<u8>(20, 1));
    EXPECT_EQ(kept->GetTDStages()[1].reward, 5);
    EXPECT_TRUE(kept->IsHaveTDReward());
    tell(Message(3933, 15).set<u8>(13, 200));
    // What was sent before is dropped, so the count below covers just the requests of the next
    // run.
    game.sent();
    // The time left was told as 3, so a run of 5 goes past its end. The game then has to ask with
    // 3930, and the answer brings more than 3.
    game.run(5);
    EXPECT_TRUE(std::ranges::count(game.sent(), 3930));
    EXPECT_GT(kept->GetTDTime(), 3u) << "the server knows more";
}

TEST_F(ClosedFeatures, AFundPaysForDoneTasksAndTwiceWithItsGift) {
    constexpr int Fund = 2, Task = 1;
    const Player_HeroFund* funds = Player_HeroFund::m_pThis;
    tell(Message(1993, 820).set<u8>(14, Fund).set<u8>(18, Task).set<u8>(816, 1));
    ASSERT_TRUE(funds->GetHeroFundInfo(Fund));
    EXPECT_FALSE(funds->IsRecevieFundReward(Fund)) << "nothing is done yet";
    const auto update = [&](u16 progress, u8 taken) {
        tell(Message(1994, 96).set<u8>(10, Fund).set<u16>(12, progress).set<u8>(15, taken).set<u8>(92, 1));
    };
    // A progress of 60000 still fits into the u16 and is far enough for the task to count as done.
    // With nothing taken, the reward is open.
    update(60000, 0);
    EXPECT_TRUE(funds->IsRecevieFundReward(Fund));
    update(60000, FundReward_First);
    EXPECT_FALSE(funds->IsRecevieFundReward(Fund));
    // The first reward stays marked as taken. It is the gift that opens a second one, so the same
    // question turns true again without any new progress.
    tell(Message(1995, 6).set<u8>(5, Fund));
    EXPECT_TRUE(funds->IsRecevieFundReward(Fund)) << "the gift pays once more";
    tell(Message(1997, 5).set<u8>(4, 1));
    EXPECT_TRUE(funds->HasNews());
}
