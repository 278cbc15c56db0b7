// The Hollow King: from the hub to his battle, strikes for prizes, and the pool that all players fill.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Net/NetCenter/ActivityBossHandler.h"
#include "Classes/Net/NetCenter/BattleHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityBoss/ACBossFrame.h"
#include "Classes/UI/Event/ActivityBoss/ActivityExBossSubFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Activities.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"
#include "tests/support/Friend.h"
#include "uitoolkit/D_Control.h"

namespace {

// Boss is the activity's number in windows, requests and the server's state. Price is what a
// strike takes in potions once the three free ones are used.
constexpr int Boss = 90, Price = 10;
constexpr const char* Battle = "ACBossFrame";

struct ActivityBoss : testing::Test {
    void SetUp() override {
        constexpr i64 Week = 7 * 86400;
        // One minute into the next full week since the epoch. On day 10, for example, 10 / 7 + 1 =
        // 2, so the clock stands at day 14 plus 60 s. It then stands still, so the week can't end
        // during a test.
        now = (game.server->now() / Week + 1) * Week + 60;
        game.server->now = [this] { return now; };
        game.enterCity();
        ActivityExNewFrame::m_pThis->Show(3, Boss, false);
        ASSERT_TRUE(game.runUntil([] { return ActivityExBossSubFrame::m_pThis->IsShow(); }));
        game.run(0.5f);
    }
    // Goes from the hub into the battle and returns when its window is up. An ASSERT in here
    // leaves this function alone, so the tests wrap the call in ASSERT_NO_FATAL_FAILURE.
    void fight() {
        game.tap(ActivityExBossSubFrame::m_pThis->GetControl("CanvasMain.ButtonGo"));
        ASSERT_TRUE(game.enter(State_AllianceCityBoss));
        ASSERT_TRUE(game.runUntil([] { return ACBossFrame::m_pThis->IsShow(); }));
        game.run(0.5f);
        // Drops what was sent on the way in, so that a test counts messages of the battle alone.
        game.sent();
    }
    void strike(float wait = 0.5f) {
        game.tap(Battle, "CanvasUse");
        game.run(wait);
    }
    Json::Value& state() { return sample::stateOfActivity(*game.server->player(), Boss); }
    int letters() { return int(game.player()["letters"].size()); }
    std::string toast() { return game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"); }

    // Declared before game and therefore destroyed after it, because the server's clock reads this
    // field.
    i64 now = 0;
    Game game;
};

}  // namespace

TEST_F(ActivityBoss, FightsAsLongAsTheEventLasts) {
    constexpr int LongerThanAnyHeroLasts = 15;
    ASSERT_NO_FATAL_FAILURE(fight());
    game.run(LongerThanAnyHeroLasts);
    EXPECT_EQ(SceneBattleProcessor::Instance()->gameState, State_AllianceCityBoss) << "nobody fights any more";
}

TEST_F(ActivityBoss, IsFoughtWithoutTheServer) {
    constexpr u16 Operations = 4603;
    MSG_RESP_BATTLE_OPERATION lastBattle{};
    // This mode is left over from another battle. If the boss's battle took it over, the game
    // would report its operations to the server as 4603.
    lastBattle.mode = 1;  // the server followed that one
    SceneBattleInterface::Instance()->SetBattleMode(&lastBattle);
    ASSERT_NO_FATAL_FAILURE(fight());
    game.run(5);
    EXPECT_EQ(std::ranges::count(game.sent(), Operations), 0);
}

TEST_F(ActivityBoss, StrikesAreFreeFirstAndThenTakePotions) {
    ASSERT_NO_FATAL_FAILURE(fight());
    const int before = letters(), potions = state()["potions"].asInt();
    // Three strikes are free and the fourth costs 10 potions, while all four bring a letter. Hence
    // used stops at 3.
    for (int i = 0; i < 4; ++i) strike();
    EXPECT_EQ(letters(), before + 4);
    EXPECT_EQ(state()["used"].asInt(), 3);
    EXPECT_EQ(state()["potions"].asInt(), potions - Price);
    EXPECT_EQ(game.text(Battle, "CanvasTotle.Label"), std::to_string(potions - Price));
    game.run(2);
    EXPECT_TRUE(game.control(Battle, "CanvasHistory.Item3")->isVisible());
    // With 9 potions, one too few, the strike must be refused with a message and bring no letter.
    state()["potions"] = Price - 1;
    RequestAcBossConsume(Boss, true);
    game.run(0.5f);
    EXPECT_EQ(toast(), GetTextInfo(1943));
    EXPECT_EQ(letters(), before + 4);
    game.tap(Battle, "BackBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    EXPECT_EQ(game.screens().back(), "ActivityExNewFrame") << "back at the hub";
    ASSERT_NO_FATAL_FAILURE(fight());
    game.tap(Battle, "CloseBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_FALSE(ActivityExNewFrame::m_pThis->IsShow());
}

// The second tap comes before the first answer, while the game still counts a free strike.
TEST_F(ActivityBoss, ASecondTapOnTheLastFreeStrikePaysNothing) {
    ASSERT_NO_FATAL_FAILURE(fight());
    strike();
    strike();
    const int potions = state()["potions"].asInt();
    // Both requests leave without a run between them. One free strike is left, so the first uses
    // it up and the second must be refused, not charged in potions.
    for (int i = 0; i < 2; ++i) RequestAcBossConsume(Boss, false);
    game.run(0.5f);
    EXPECT_EQ(state()["potions"].asInt(), potions);
    EXPECT_EQ(state()["used"].asInt(), 3);
}

TEST_F(ActivityBoss, WhoHasNoRoomForLettersKeepsHisStrike) {
    ASSERT_NO_FATAL_FAILURE(fight());
    while (sample::hasLetterRoom(*game.server->player())) game.player()["letters"].append(game.player()["letters"][0]);
    // The mailbox is now full of copies of its first letter. The strike is refused before it is
    // counted, so used stays 0.
    strike();
    EXPECT_EQ(toast(), GetTextInfo(121007));
    EXPECT_EQ(state()["used"].asInt(), 0);
}

TEST_F(ActivityBoss, TheBoxOfThePoolStandsWhereItStoodBefore) {
    const auto height = [this] { return game.control(Battle, "CanvasReward.box")->getPositionY(); };
    ASSERT_NO_FATAL_FAILURE(fight());
    game.run(1);
    const float rest = height();
    // Leaves the battle in mid-jump, with the box more than 10 above its rest. A window that kept
    // this height would open the next time with the box too high.
    ASSERT_TRUE(game.runUntil([=] { return height() > rest + 10; })) << "it jumps";
    game.tap(Battle, "BackBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    ASSERT_NO_FATAL_FAILURE(fight());
    game.run(1);
    EXPECT_NEAR(height(), rest, 1);
}

TEST_F(ActivityBoss, OnePoolForAll) {
    Friend other(game, "Wren");
    ASSERT_NO_FATAL_FAILURE(fight());
    const auto pool = [&] { return sample::stateOfActivity(*game.server, Boss)["pool"].asInt(); };
    const int before = pool(), diamonds = other.client().player()["diamonds"].asInt();
    const auto hasWon = [&] { return other.client().player()["diamonds"].asInt() > diamonds; };
    // The limit of 400 ends the test if the pool never pays. His used strikes and his letters are
    // reset each time, so that neither a price nor a full mailbox stops him.
    for (int i = 0; i < 400 && !hasWon(); ++i) {
        sample::stateOfActivity(other.client(), Boss)["used"] = 0;
        other.client().player()["letters"] = Json::Value(Json::arrayValue);
        // Calls the server's handler with the friend's client, so he needs no battle window of his
        // own.
        sample::answers().at(6123)(other.client(), sample::Filled<MSG_REQUEST_ACBOSSCONSUME>({.activity = Boss}));
    }
    ASSERT_TRUE(hasWon());
    EXPECT_NE(pool(), before);
    ASSERT_TRUE(game.runUntil([&] { return game.text(Battle, "WinnerInfo.name_1") == "Wren"; }));
}

TEST_F(ActivityBoss, WhoeverIsLateComesHome) {
    ASSERT_NO_FATAL_FAILURE(fight());
    // Replaces the server's answer by one that names the boss at 163 and carries 1 at 164. The
    // game must then leave the battle by itself.
    game.server->answer(6123, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(6124, 176).set<u8>(163, Boss).set<u8>(164, 1));
    });
    strike();
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(0.5f);
    EXPECT_FALSE(ACBossFrame::m_pThis->IsShow());
    // The answer comes once more, when the player is elsewhere.
    game.receive(sample::Message(6124, 176).set<u8>(163, Boss).set<u8>(164, 1));
    game.run(0.5f);
    EXPECT_EQ(Game::state(), State_HomeCity);
}
