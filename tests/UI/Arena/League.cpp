// The League, from its towers to its boxes.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Arena/LeagueNewFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Heroes.h"

using sample::Message;

namespace {

// Plays the League by touches, from the choice of a team through the battle to the report, and
// compares the screens with the server's record. BattlesByTouch supplies the game and the helpers
// that tap, wait and send heroes. A test first changes the record or the clock where it needs to,
// then calls open(), which loads the city, and then begin(), which leads into a battle that
// sendAll() fights. league is the client's view and kept() the server's, and several tests break
// the line between them to see that both agree again.
struct League : BattlesByTouch {
    void SetUp() override {
        // The lambda reads the member at each call, so a test moves the server's clock just by
        // changing m_now.
        game.server->now = [this] { return m_now; };
        arm(game.player(), {1, 4, 6, 7}, 500'000);
    }
    // The city is entered here and not in SetUp, so that a test can still change the player's
    // record before the game loads it.
    void open() {
        ASSERT_NO_FATAL_FAILURE(game.enterCity());
        LeagueNewFrame::m_pThis->Show();
        game.run(0.5f);
    }
    void begin() {
        // A fatal failure inside a helper ends only that helper. The macro makes the caller stop
        // as well, so that no later tap hits a wrong screen.
        ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonBattle"));
        ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"));
        ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
        ASSERT_NO_FATAL_FAILURE(arrive(State_League));
    }
    Json::Value& kept() { return game.player()["league"]; }
    int fame() { return game.player()["reputation"].asInt(); }
    void own(int item) { game.player()["items"][std::to_string(item)] = 1; }

    static constexpr const char* Screen = "LeagueNewFrame";
    Player_League* league = Player_League::m_pThis;
    // Day 20000 since the epoch, a number that other tests write into the record to mean today.
    // The product, 1,728,000,000, still fits an int.
    i64 m_now = 86400 * 20000 + 36000;  // ten in the morning
};

}  // namespace

TEST(LeaguePoints, GrowWithTheTowerAndThePower) {
    // Even without any power the first tower has a price. The exact numbers pin the formula, so a
    // change of prices has to change them too.
    EXPECT_EQ(Prices::ForLeagueTower(1, 0), 262);
    EXPECT_GT(Prices::ForLeagueTower(2, 5000), Prices::ForLeagueTower(1, 5000));
    EXPECT_EQ(Prices::ForLeagueTower(10, 4'000'000), 1620);
    EXPECT_EQ(Prices::ForLeagueBox(1, 4'000'000), 162);
}

TEST_F(League, ATowerIsClimbedByTouches) {
    ASSERT_NO_FATAL_FAILURE(open());
    const int before = fame(), points = number(Screen, "CanvasMain.CanvasTowers.CanvasCell1.Label");
    ASSERT_NO_FATAL_FAILURE(begin());
    EXPECT_EQ(number("BattleFrame", "CanvasRightTop.MoneyCanvas.LabelNum"), points) << "what there is to win";

    // A copy of the name is kept, because the next opponent overwrites this entry in the server's
    // record.
    const std::string first = game.player()["fight"]["foe"].asString();
    ASSERT_NO_FATAL_FAILURE(tap("BattleFrame", "CanvasNext"));  // asks for another opponent
    ASSERT_NO_FATAL_FAILURE(arrive(State_League));
    EXPECT_NE(game.player()["fight"]["foe"], first);
    // Five changes of opponent are there at the start, and this one has used up the first.
    EXPECT_EQ(league->GetRefreshNum(), 4);

    ASSERT_NO_FATAL_FAILURE(sendAll());
    ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
    game.run(1);
    EXPECT_EQ(kept()["towers"], 1);
    // The fame grows by exactly what the screen promised before the battle, and by that once.
    EXPECT_EQ(fame(), before + points);
    EXPECT_EQ(league->GetLeagueNum(), 1);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), game.player()["money"].asInt()) << "nothing is robbed here";
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "NextCanvs.ExitBtn"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    ASSERT_TRUE(game.runUntil([this] { return isShown(Screen); }));
    for (const Json::Value& hero : game.player()["heroes"]) EXPECT_TRUE(hero["revives"].isNull()) << "nobody is lost";
}

// The report leads to the next tower, and to another city than the one that has just fallen.
TEST_F(League, TheNextTowerFollowsAtOnce) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(begin());
    ASSERT_NO_FATAL_FAILURE(sendAll());
    ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
    game.run(1);
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "NextCanvs.BattleBtn"));
    EXPECT_FALSE(isShown("UserOptAlertFrame")) << "there is more fame to win today";
    // While there is no fight yet, get returns the 1 given as default, so the wait goes on until
    // the fight for tower 2 is there.
    ASSERT_TRUE(game.runUntil([this] { return game.player()["fight"].get("id", 1).asInt() == 2; }));
    ASSERT_NO_FATAL_FAILURE(arrive(State_League));
    EXPECT_TRUE(isShown("BattleFrame"));
    EXPECT_FALSE(isShown("BattleReportFrame"));
    // Going on to the next tower is no change of opponent, so the five changes are still whole.
    EXPECT_EQ(league->GetRefreshNum(), 5) << "he asked for no other opponent";
}

TEST_F(League, WhoFallsRestsUntilTheNextDay) {
    // The value is the number of the day on m_now's calendar: a hero spent on day 20000 rests
    // today and is free on day 20001.
    game.player()["heroes"][0]["spent"] = 20000;
    ASSERT_NO_FATAL_FAILURE(open());
    EXPECT_TRUE(league->HasFallen(1));
    EXPECT_FALSE(league->HasFallen(2));
    ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonBattle"));
    // ButtonAuto is left out on purpose, so the team is empty and the form has to stay open.
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
    EXPECT_TRUE(isShown("HeroTeamSettingForm")) << "nobody was chosen";
    // The test asks for nothing after midnight; the game has to notice the new day by itself
    // within three seconds.
    m_now += 86400;
    game.run(3);
    EXPECT_FALSE(league->HasFallen(1));
}

TEST_F(League, ASweepBoxesAndAnotherBeginning) {
    // The item that a reset uses up. NothingIsPaidTwice doesn't own it, and its reset is refused.
    own(2232);
    ASSERT_NO_FATAL_FAILURE(open());
    const int before = fame();
    int points = 0;
    // A sweep pays for each tower it passes, so the expected sum runs from tower 1 to
    // GetAutoAtk(). For three towers it would be the rewards of 1, 2 and 3.
    for (int n = 1; n <= league->GetAutoAtk(); ++n) points += league->GetLeagueRewardIntegral(n);
    ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonSweep"));
    ASSERT_TRUE(isShown("BattleReportFrame"));
    EXPECT_EQ(number("BattleReportFrame", "CanvasCenter.CanvasRes.CanvasIntegra.LabelNum"), points);
    EXPECT_EQ(league->GetLeagueNum(), league->GetAutoAtk());
    EXPECT_EQ(fame(), before + points);
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
    ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonSweep"));
    EXPECT_EQ(fame(), before + points) << "once a day";

    // A reset also claims the box that the best result has opened.
    const int box = league->GetRewardBoxIntegral(league->GetRewardBox()[0]);
    ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonReset"));
    // The reset has to be confirmed in this alert before anything changes.
    ASSERT_NO_FATAL_FAILURE(tap("AlertFrame", "CanvasMain.SubMitCanvas"));
    game.run(1);
    EXPECT_EQ(league->GetLeagueNum(), 0);
    EXPECT_EQ(league->GetBoxesTaken(), 1);
    EXPECT_EQ(fame(), before + points + box);
    // No box is left to claim, which the index tells by -1.
    EXPECT_EQ(league->GetCanRewardBoxIndex(), -1);
}

TEST_F(League, ASweepWhoseAnswerIsLostIsToldOnce) {
    ASSERT_NO_FATAL_FAILURE(open());
    // The usual handler does its work first and the server falls silent after it, so the sweep
    // counts in the record while the client hears nothing of it.
    game.server->answer(1677, [this](sample::Client& client, const Message& request) {
        sample::answers().at(1677)(client, request);
        game.server->isSilent = true;
    });
    ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonSweep"));
    // The game has to find out by itself that the line is dead. Until then it must not count any
    // tower, as the next check shows.
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
    EXPECT_EQ(league->GetLeagueNum(), 0);
    game.server->isSilent = false;
    ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
    EXPECT_EQ(league->GetLeagueNum(), kept()["towers"].asInt());
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
    // The same result comes a second time. Its number of towers is known already, so it must not
    // open another report.
    game.receive(Message(1678, 24).set<u8>(14, u8(league->GetLeagueNum())));
    game.run(0.5f);
    EXPECT_FALSE(isShown("BattleReportFrame"));
}

TEST_F(League, AMarchIsWorthATowerToTheWeakestToo) {
    // One hero without power is the weakest case, and it must be set before open() loads the city.
    // The sweep still has to pass one tower.
    arm(game.player(), {1}, 0);
    ASSERT_NO_FATAL_FAILURE(open());
    const int before = fame(), points = league->GetLeagueRewardIntegral(1);
    ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonSweep"));
    EXPECT_EQ(league->GetLeagueNum(), 1);
    EXPECT_EQ(fame(), before + points);
}

// Each tower and each box is paid once, however often the player asks.
TEST_F(League, NothingIsPaidTwice) {
    // The day must match m_now's, so that the seven towers count as climbed today.
    kept()["day"] = 20000;
    kept()["towers"] = kept()["best"] = 7;
    ASSERT_NO_FATAL_FAILURE(open());
    const int before = fame(), both = league->GetRewardBoxIntegral(3) + league->GetRewardBoxIntegral(6);
    // Seven towers have opened the boxes at 3 and 6. Claiming the second pays both, so the
    // repeated claim, the claim of the first and that of the third add nothing.
    RequestLeagueReward(2);
    RequestLeagueReward(2);
    RequestLeagueReward(1);
    RequestLeagueReward(3);
    game.run(0.5f);
    EXPECT_EQ(fame(), before + both) << "the lower one lay in the higher";
    RequestLeaguePlayer(3);
    game.run(0.5f);
    EXPECT_TRUE(game.player()["fight"].isNull()) << "that tower is his";
    RequestLeagueReset();
    game.run(0.5f);
    EXPECT_EQ(league->GetLeagueNum(), 7) << "he has nothing to reset it with";
}

TEST_F(League, ABattleOverASlowAndASilentLineCountsOnce) {
    ASSERT_NO_FATAL_FAILURE(open());
    sample::SlowLine::seconds = 1;
    ASSERT_NO_FATAL_FAILURE(begin());
    sample::SlowLine::seconds = 0;
    ASSERT_NO_FATAL_FAILURE(sendAll());
    // The battle has been fought out by now, and its result meets a silent line for twelve
    // seconds. However often the game sends it, the tower may count once.
    game.server->isSilent = true;
    game.run(12);
    game.server->isSilent = false;
    ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
    game.run(1);
    EXPECT_EQ(kept()["towers"], 1);
    EXPECT_EQ(league->GetLeagueNum(), 1);
}

TEST_F(League, WithoutAnOpponentHeStaysAndCanTryAgain) {
    ASSERT_NO_FATAL_FAILURE(open());
    // An opponent's id of -1 at offset 16 is the server's way to say that it has found nobody.
    game.server->answer(
        1045, [](sample::Client& client, const Message&) { client.send(Message(1046, 1024).set<i64>(16, -1)); });
    ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonBattle"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
    game.run(1);
    EXPECT_TRUE(isShown(Screen));
    EXPECT_FALSE(isShown("InterludeFrame"));
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(Phrase::CantBeDone));
    game.server->answer(1045, sample::answers().at(1045));
    ASSERT_NO_FATAL_FAILURE(tap(Screen, "CanvasButtons.ButtonBattle"));
    // ButtonAuto isn't tapped again: the team chosen for the failed attempt must still be there.
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
    ASSERT_NO_FATAL_FAILURE(arrive(State_League));

    // No next opponent is found, but the player has left the last opponent's city already.
    game.server->answer(
        1045, [](sample::Client& client, const Message&) { client.send(Message(1046, 1024).set<i64>(16, -1)); });
    ASSERT_NO_FATAL_FAILURE(tap("BattleFrame", "CanvasNext"));
    // There is no city to return to, so the game has to lead home instead of waiting.
    EXPECT_TRUE(game.enter(State_HomeCity));
}
