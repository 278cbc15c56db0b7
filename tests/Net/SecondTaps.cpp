// What a second tap does while the answer to the first one is on its way.
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "sample/server/Items.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

constexpr u16 Feed = 2504;

struct SecondTaps : testing::Test {
    SecondTaps() {
        constexpr u16 Book = 112;
        game.enterCity();
        sample::giveItem(*game.server->player(), Book, 200);
        game.run(1);
        HeroUpgradeFrame::m_pThis->Show(my<Player_Hero>()->GetFirstHero(), Upgrade_Level, true);
        game.run(1);
        game.requests();
        m_place = Finger::middle(game.control("HeroExpUpgradeSubFrame", "#ButtonAuto"));
    }
    // The button that chooses books gives its place to the one that feeds them.
    void tap(int times, float then) {
        while (times--) {
            game.tap(m_place);
            game.run(then);
        }
    }
    int fed() {
        const std::vector<u16> sent = game.sent();
        return int(std::ranges::count(sent, Feed));
    }
    Game game;

  private:
    engine::Point m_place;
};

}  // namespace

TEST_F(SecondTaps, AskOnceUntilASlowServerAnswers) {
    sample::SlowLine::seconds = 1.5;
    tap(6, 0.2f);
    EXPECT_EQ(fed(), 1);
    game.run(2);
    tap(3, 0.2f);
    EXPECT_EQ(fed(), 1) << "then it feeds again";
}

TEST_F(SecondTaps, AskAgainWhenTheServerRefusesWithoutAWord) {
    game.server->answer(Feed, nullptr);
    tap(5, 0.5f);
    EXPECT_EQ(fed(), 1);
    game.run(3);
    tap(3, 0.2f);
    EXPECT_EQ(fed(), 1);
}

TEST_F(SecondTaps, AskOnceWhileTheLineIsSilent) {
    game.server->isSilent = true;
    for (int taps = 0; g_GameSrvConnetState == GameSrv_Connected && taps < 12; ++taps) tap(1, 5);
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
    game.server->isSilent = false;
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connected; }));
    game.run(5);
    std::set<u32> sequences;  // what was lost is sent again with its number
    for (const Message& request : game.requests())
        if (request.id() == Feed) sequences.insert(request.get<u32>(4));
    EXPECT_EQ(sequences.size(), 1);
}
