/*
 * Checks how the points of hero fates reach the client and how a map's reward is asked for. The
 * HeroFates tests hand the client messages built byte by byte and read the outcome from
 * Player_HeroFate. The FatesOnTheServer tests instead change the heroes in the server's record of
 * the player and reconnect, so that what they read is what the server tells afresh. In both groups
 * the city has to be entered before anything is read or asked.
 */
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "tests/support/Game.h"
#include "tests/support/Line.h"

using sample::Message;

namespace {

struct HeroFates : testing::Test {
    void SetUp() override { game.enterCity(); }
    // The server tells of `count` heroes of the same map, each with a point. A message has room for 120.
    void tell(u8 page, u8 count, u16 firstMark, u8 rewards = 0) {
        // The length follows from the layout: 8 bytes of head, 120 heroes of 6 bytes up to 728,
        // then 50 rewards of 2 bytes up to 828.
        Message message(3621, 828);
        // The count goes in as given, even above 120, while the loop below stops at the room there
        // is. A count of 130 thus announces more heroes than the message holds.
        message.set<u8>(4, 2).set<u8>(5, page).set<u8>(6, count).set<u8>(7, rewards);
        // The hero's form is ten times his mark plus 1, so mark 20 is sent as 201 and is later
        // looked up as 20.
        for (u16 i = 0; i < std::min<u16>(count, 120); ++i)
            message.set<u8>(8 + 6 * i, 1).set<u16>(10 + 6 * i, u16(10 * (firstMark + i) + 1)).set<u16>(12 + 6 * i, 1);
        for (int i = 0; i < std::min<int>(rewards, 50); ++i)
            message.set<u8>(728 + 2 * i, u8(i + 1)).set<u8>(729 + 2 * i, 1);
        game.receive(message);
        game.run(0.1f);
    }
    Game game;
    Player_HeroFate* fates = Player_HeroFate::m_pThis;
};

}  // namespace

TEST_F(HeroFates, ComeInPagesOfWhichTheFirstStartsOver) {
    tell(1, 3, 1, 60);
    EXPECT_EQ(fates->GetMapHeroNum(1), 3);
    EXPECT_EQ(fates->GetFateMapReward(50), 1);
    EXPECT_EQ(fates->GetFateMapReward(51), -1) << "a page has no more";
    tell(2, 2, 10);
    EXPECT_EQ(fates->GetMapTotleHeroFate(1), 5);
    // Page 1 again, so mark 1 from the earlier pages must be gone, although the count of 130 is
    // more than one message can carry.
    tell(1, 130, 20);
    EXPECT_FALSE(fates->GetSingleHeroFateInfo(1));
    EXPECT_TRUE(fates->GetSingleHeroFateInfo(20));
}

TEST_F(HeroFates, AnUnknownHeroChangesNothing) {
    tell(1, 1, 1);
    game.receive(Message(3625, 14).set<u8>(6, 1).set<u8>(7, 5).set<u16>(8, 39999));
    game.run(0.1f);
    EXPECT_EQ(fates->GetFates().size(), 1u);
}

TEST_F(HeroFates, ARewardIsAskedForOnceUntilTheAnswerComes) {
    const auto asked = [&] { return std::ranges::count(game.sent(), 3626); };
    // Discards what entering the city has sent. Each call hands over only what went out since the
    // last one, which is why the second count is 1 again and not 2.
    game.sent();
    fates->MyRequestHeroFateMapReward(9);
    fates->MyRequestHeroFateMapReward(9);
    game.run(0.2f);
    EXPECT_EQ(asked(), 1);
    // The answer ends the wait, so the same reward may be requested once more.
    game.receive(Message(3627, 12).set<u8>(4, 1));
    game.run(0.1f);
    fates->MyRequestHeroFateMapReward(9);
    game.run(0.2f);
    EXPECT_EQ(asked(), 1);
}

namespace {

// Those whom the server's player has, by their forms, at level 10.
void own(Game& game, std::vector<int> forms) {
    // Replaces the whole list, so heroes not among the forms are gone from the server's record.
    Json::Value& heroes = game.player()["heroes"] = Json::Value(Json::arrayValue);
    for (int form : forms) {
        Json::Value& hero = heroes.append(Json::objectValue);
        // The hero is already appended here, so numbers start at 1. A single hero gets number 1
        // whatever his form.
        hero["id"] = heroes.size();
        hero["base"] = form;
        hero["exp"] = 5000;
    }
}

}  // namespace

TEST(FatesOnTheServer, AHeroWhoLeftStillCounts) {
    Game game;
    own(game, {21, 31});
    game.enterCity();
    game.run(1);
    // Form 21 belongs to mark 2.
    const SingleHeroFateInfo* fate = Player_HeroFate::m_pThis->GetSingleHeroFateInfo(2);
    ASSERT_TRUE(fate);
    // Kept as a number, and the fate is looked up anew after each reconnect, because the first
    // page starts the list over.
    const int points = fate->fate;
    own(game, {31});
    reconnect(game);
    fate = Player_HeroFate::m_pThis->GetSingleHeroFateInfo(2);
    ASSERT_TRUE(fate);
    EXPECT_EQ(fate->fate, points);
    own(game, {21});  // with his number
    // Back at the lowest experience, he must not pull down the points he had earned at 5000.
    game.player()["heroes"][0]["exp"] = 0;
    reconnect(game);
    fate = Player_HeroFate::m_pThis->GetSingleHeroFateInfo(2);
    ASSERT_TRUE(fate);
    EXPECT_EQ(fate->fate, points);
}

TEST(FatesOnTheServer, ARefusedRewardIsNotTaken) {
    Game game;
    own(game, {21});
    game.enterCity();
    constexpr int WithoutHeroes = 2;
    Player_HeroFate::m_pThis->MyRequestHeroFateMapReward(WithoutHeroes);
    game.run(1);
    reconnect(game);
    // Read after a reconnect, so -1 shows that the server did not record the reward either.
    EXPECT_EQ(Player_HeroFate::m_pThis->GetFateMapReward(WithoutHeroes), -1);
}
