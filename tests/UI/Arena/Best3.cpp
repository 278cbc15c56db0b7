// Best of Three, from the teams to what a season brings.
#include "Classes/DBC/StaticDB_Best3.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Arena/Best3RacingFrame.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "sample/server/Rounds.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"

using sample::Message;

namespace {

// The tests lead three teams of one hero each through duels, the ranking and the change of
// seasons, against a sample server in the same process. Results are compared on both sides:
// game.player() is the server's record, while player holds what the game has learned from the
// answers. A duel usually goes through enterRing, attack, game.enter(State_BestOfThree) and
// hasReport, in this order. The clock stands where at() has put it.
struct Best3 : testing::Test {
    void SetUp() override {
        // Comes before entering the city, so that the game never sees another time. Second 60 lies
        // well before the season's last minute, in which the ring is closed.
        at(60);
        for (int mark : {1, 4, 6, 7}) addHero(game.player(), 10 * mark + 7, 200'000);
        game.enterCity();
        std::set<u16> marks;
        // Takes the first usable hero of each Mark: insert reports false in second when the Mark
        // is already there, and that hero is skipped.
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
            if (hero->info && !hero->info->UnFight && marks.insert(hero->info->Mark).second) heroes.push_back(u8(id));
        // teams() reads one entry of heroes for each team without checking, so a shorter list must
        // end the test here.
        ASSERT_GE(heroes.size(), 3u);
    }
    void at(i64 seconds) {  // moves the clock to this second of a season
        // Start is a whole multiple of 660, so the argument counts from the beginning of a season.
        // 620 is in its last minute, 661 is one second into the next season and 700 is 40 seconds
        // into it.
        constexpr i64 Season = 660, Start = Season * 2'600'000;
        game.server->now = [=] { return Start + seconds; };
    }
    Best3Teams teams() const {  // one hero each, the first in the middle of the front
        Best3Teams all{};
        for (size_t i = 0; i < all.size(); ++i) {
            all[i].count = 1;
            all[i].heroes[0].id = heroes[i];
            all[i].heroes[0].cell = 2;
        }
        return all;
    }
    // The teams are set in the game and then sent to the server, because both keep their own. When
    // this returns, the ring is on the screen and the list of opponents that attack() reads is
    // there.
    void enterRing() {
        const Best3Teams own = teams();
        ASSERT_TRUE(player->SetBest3Lineup(&own, true));
        RequestBest3SetLineup(&own);
        RequestBest3RemainTime();
        RequestBest3Info();
        ASSERT_TRUE(game.runUntil([] { return Best3RacingFrame::m_pThis.Shown(); }));
    }
    // Challenges the first opponent on the list, with the teams in their given order. It doesn't
    // wait, so the caller has to let the game run.
    void attack() {
        constexpr int Places[] = {0, 1, 2};
        player->AttackBest3Player(player->GetBest3Info().opponents[0].user, Places, 3);
    }
    bool hasReport() {  // with more time, because three rounds take longer than other answers
        const auto isShown = [&] { return std::ranges::count(game.screens(), "Best3BattleReportFrame") > 0; };
        // The next runUntil starts only if the one before has run out of time, so a report that is
        // already there costs no extra waiting.
        return game.runUntil(isShown) || game.runUntil(isShown) || game.runUntil(isShown);
    }
    // Counts duels in the server's record. Without such a record the result is 0.
    int fought() { return game.player()["best3"]["battles"].asInt(); }

    Game game;
    Player_Best3* player = my<Player_Best3>();
    std::vector<u8> heroes;
};

}  // namespace

// The game hasn't asked yet which contests are open today.
TEST_F(Best3, TheRingIsOpenAtTheFirstVisit) {
    const Best3Teams own = teams();
    ASSERT_TRUE(player->SetBest3Lineup(&own, true));
    RequestBest3SetLineup(&own);
    // Unlike enterRing, this test asks for neither the remaining time nor the info.
    // GoToBest3Racing has to open the ring without them.
    ASSERT_TRUE(player->GoToBest3Racing());
    ASSERT_TRUE(game.runUntil([] { return Best3RacingFrame::m_pThis.Shown(); }));
    EXPECT_FALSE(game.control("Best3RacingFrame", "CanvasWaiting")->isVisible());
}

TEST_F(Best3, LevelsAndRanksAreReadFromOneTable) {
    const auto& levels = StaticDB::GetBest3Levels();
    ASSERT_GE(levels.size(), 3u);
    const u32 first = u32(levels.at(0).MaxScore);
    // A level ends just below its MaxScore: if that were 100, a score of 99 would still be level 0
    // and 100 would be level 1.
    EXPECT_EQ(StaticDB::GetBest3Level(first - 1), 0);
    EXPECT_EQ(StaticDB::GetBest3Level(first), 1);
    // A score beyond the table stays at the last level.
    EXPECT_EQ(StaticDB::GetBest3Level(1'000'000), levels.size() - 1);
    for (const auto& [id, level] : levels) {
        EXPECT_EQ(StaticDB::GetBest3CreditReward(id, 1), level.rewards.front().Credit);
        // A place far behind the listed ones still gets the last reward, but a level that isn't in
        // the table gets 0.
        EXPECT_EQ(StaticDB::GetBest3CreditReward(id, 5000), level.rewards.back().Credit);
    }
    EXPECT_EQ(StaticDB::GetBest3CreditReward(200, 1), 0);
    constexpr int OfAnEqual = 30;  // points for a victory
    // The MaxScore of the last level but one is where the last level begins. With 10 battles, for
    // example, it could be at most 300.
    EXPECT_LE(std::prev(levels.end(), 2)->second.MaxScore, StaticDB::GetBest3Limits().battles * OfAnEqual)
        << "a season's duels lead to the last level";
}

TEST_F(Best3, NobodyStandsInTwoTeams) {
    Best3Teams own = teams();
    // The same hero stands in the first two teams. The first is kept and the second is refused, so
    // the first empty team is number 1.
    own[1].heroes[0].id = own[0].heroes[0].id;
    EXPECT_FALSE(player->SetBest3Lineup(&own, true));
    EXPECT_EQ(player->GetBest3EmptyLineup(), 1);
    EXPECT_EQ(player->GetBest3Lineup()[0].count, 1);

    RequestBest3SetLineup(&own);  // as only a changed client would send it
    game.run(0.5f);
    // The server has to check the teams itself, since this request didn't pass through
    // SetBest3Lineup. A refused request must save none of the three teams.
    EXPECT_TRUE(game.player()["best3Teams"].empty());
    own = teams();
    own[2].heroes[0].id = 251;  // a hero of another player
    RequestBest3SetLineup(&own);
    // Starts again from good teams, so that the missing hero is the one thing wrong with this
    // request.
    own = teams();
    own[2].count = 0;
    RequestBest3SetLineup(&own);
    game.run(0.5f);
    EXPECT_TRUE(game.player()["best3Teams"].empty());
}

TEST_F(Best3, ADuelThatWasLeftWaitsAndDoesntTakeTheNextResult) {
    enterRing();
    attack();
    ASSERT_TRUE(game.runUntil([&] { return !game.player()["best3Duel"].isNull(); }));
    sample::Client& client = *game.server->player();
    // A reference into the server's record, so it shows the number of the next round as it is at
    // each check.
    const Json::Value& shown = game.player()["best3Duel"]["next"];
    const auto end = [&] { sample::answers().at(1019)(client, Message(1019, 36)); };
    // Another fight begins while the duel is open. Its result arrives as the same message 1019 and
    // must not move the duel on, so the next round is still 0.
    sample::startFight(client, "campBoss", 1, Json::Value());
    end();
    EXPECT_EQ(shown, 0);
    // Going back to the same opponent takes up the waiting duel, and from here on a result counts
    // for it.
    EXPECT_TRUE(sample::beginAgain(client, "best3", game.player()["best3Duel"]["opponent"].asString()));
    end();
    EXPECT_EQ(shown, 1);
}

// The server's answer to the saved teams comes while the player changes them further.
TEST_F(Best3, WhatIsChangedAfterSavingStays) {
    enterRing();
    Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, nullptr, 0);
    game.run(0.5f);
    const Best3Teams own = teams();
    game.tap("Best3TeamFrame", "SettingCanvas.BtnCanvas.BtnReset");
    // Sent after the reset, so the answer meets teams that already differ from the saved ones. It
    // must not mark them as saved.
    RequestBest3SetLineup(&own);
    game.run(0.5f);
    EXPECT_TRUE(Best3TeamFrame::m_pThis->IsToSave());
}

TEST_F(Best3, ATapExplainsWhatTheRankingShows) {
    enterRing();
    game.tap("Best3RacingFrame", "CanvasMain.CanvsTop.CanvasLeft.Ranklist", 1);
    game.tap("Best3RacingFrame", "RankCanvas.MemListBox[0].ItemCanvs.CashCanvas.CashImg", 0.5f);
    EXPECT_EQ(game.screens().back(), "MainUIResTipInfoPopFrame");
}

TEST_F(Best3, TheRingIsAsItWasAfterALookAtTheTeams) {
    constexpr const char *Hub = "Best3RacingFrame", *Others = "CanvasMain.RefreshCanvs";
    enterRing();
    // This tap makes the button rest. Coming back from the teams must not wake it early.
    game.tap(Hub, Others);
    game.tap(Hub, "CanvasMain.CanvsTop.CanvasLeft.Team");
    ASSERT_TRUE(Best3TeamFrame::m_pThis.Shown());
    Best3TeamFrame::m_pThis->BackFrame();
    EXPECT_FALSE(game.control(Hub, Others)->IsTouchEnable()) << "the button still rests";
}

TEST_F(Best3, WhoSetsHisTeamsGoesOnWhenTheRingOpens) {
    const auto waits = [this] { return game.control("Best3RacingFrame", "CanvasWaiting")->isVisible(); };
    enterRing();
    at(620);  // the season's last minute
    ASSERT_TRUE(game.runUntil(waits));
    // The ring is handed over as the frame to go back to, and BackFrame below returns to it.
    Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, Best3RacingFrame::m_pThis.Shown(), 0);
    at(670);
    // The new season begins behind the open team frame. That frame must stay, or his changes would
    // be interrupted.
    ASSERT_TRUE(game.runUntil([&] { return !waits(); }));
    game.run(1.5f);
    ASSERT_TRUE(Best3TeamFrame::m_pThis.Shown());
    // Takes away what has been sent so far, so that the count below covers just the time after he
    // goes back.
    game.sent();
    Best3TeamFrame::m_pThis->BackFrame();
    game.run(1.5f);
    EXPECT_EQ(std::ranges::count(game.sent(), 2803), 1) << "then he sees the new season";
}

// The referee has decided all rounds before the game shows them, and the game must show the same rounds.
TEST_F(Best3, ADuelIsShownAsItWasDecidedAndCountsOnce) {
    enterRing();
    const int reputation = game.player()["reputation"].asInt();
    attack();
    ASSERT_TRUE(game.enter(State_BestOfThree));
    // The duel counts as soon as the server has decided it, before the first round is shown.
    EXPECT_EQ(fought(), 1);
    std::vector<bool> decided, shown;
    // Copied now, because the server drops the duel's record by the time the report is there.
    for (const Json::Value& won : game.player()["best3Duel"]["won"]) decided.push_back(won.asBool());
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    std::array<int, 2> left{};
    bool fights = false;
    i64 cheered = 0;
    // The condition also does the watching: each time runUntil calls it, it notes the state of the
    // round that is being shown.
    ASSERT_TRUE(game.runUntil([&] {
        if (battle->gameState) {
            const auto& all = battle->region.GetHeroList();
            const auto hears = [&](CBaseObject* one) {
                return one->spell.GetBufferPlus(nullptr, Plus_EnhanceAttack) > 10000;
            };
            // Keeps the highest number seen at one moment. One hero fights on each side, so 2
            // means that both had the bonus together.
            cheered = std::max<i64>(cheered, std::ranges::count_if(all, hears));
            for (u8 camp : {Camp_Defender, Camp_Attacker}) {
                // Written anew at each look, so when the round is over it still holds who was
                // alive last.
                const auto& side = battle->policy.GetHeroList(camp);
                left[camp] = int(std::ranges::count_if(side, [](const CBaseObject* one) { return !one->GetIsDead(); }));
            }
            // Set while a round runs and cleared by the exchange below, so each round adds one
            // result, however often the condition is called afterwards.
            fights = true;
        } else if (std::exchange(fights, false)) {
            // The attacker wins a round only if he has somebody left and the defender has nobody.
            // If both still stand, it goes to the defender.
            shown.push_back(left[Camp_Attacker] && !left[Camp_Defender]);
        }
        return !game.screens().empty() && std::ranges::count(game.screens(), "Best3BattleReportFrame");
    }));
    EXPECT_EQ(shown, decided);
    EXPECT_EQ(cheered, 2) << "both sides hear the crowd";
    const int score = game.player()["best3"]["score"].asInt();
    EXPECT_GT(score, 0);
    EXPECT_EQ(player->GetBest3Info().score, score);
    EXPECT_TRUE(game.player()["best3Duel"].isNull());
    const bool hasWon = std::ranges::count(decided, true);
    // The reputation rises exactly when at least one round was won. The score grows even without
    // that.
    EXPECT_EQ(game.player()["reputation"].asInt() > reputation, hasWon);

    game.tap("Best3BattleReportFrame", "ExitBtn");
    game.enterCity();
    EXPECT_TRUE(game.runUntil([] { return Best3RacingFrame::m_pThis.Shown(); })) << "the hub comes back";
}

TEST_F(Best3, ASilentLineIsTakenUpAndTheRoundCountsOnce) {
    enterRing();
    attack();
    ASSERT_TRUE(game.enter(State_BestOfThree));
    ASSERT_TRUE(game.runUntil([] { return SceneBattleProcessor::Instance()->gameState; }));
    // The server falls silent for 10 seconds in the middle of a round. The game has to deliver the
    // result later, and the server must not count it twice.
    game.server->isSilent = true;
    game.run(10);
    game.server->isSilent = false;
    ASSERT_TRUE(hasReport());
    EXPECT_EQ(fought(), 1);
    EXPECT_EQ(player->GetBest3Info().score, game.player()["best3"]["score"].asInt());
}

// The answer to the first request got lost, so the game asks again.
TEST_F(Best3, ADuelThatIsAskedForTwiceIsTheSameOne) {
    enterRing();
    attack();
    const Best3Teams own = teams();
    // Follows the first request at once, with the same opponent and teams. The server must go on
    // with the duel it has and not decide a second one.
    RequestBest3Battle(player->GetBest3Info().opponents[0].user, &own);
    ASSERT_TRUE(game.enter(State_BestOfThree));
    ASSERT_TRUE(hasReport());
    EXPECT_EQ(fought(), 1);
    EXPECT_EQ(player->GetBest3Info().score, game.player()["best3"]["score"].asInt());
}

// The lost duel counts as fought. After the new login the ring can be entered again.
TEST_F(Best3, AfterALostLineTheRingIsThereAgain) {
    enterRing();
    attack();
    ASSERT_TRUE(game.enter(State_BestOfThree));
    ASSERT_TRUE(game.runUntil([] { return SceneBattleProcessor::Instance()->gameState; }));
    reconnect(game);
    game.run(2);
    EXPECT_TRUE(player->GoToBest3Racing());
    ASSERT_TRUE(game.runUntil([] { return Best3RacingFrame::m_pThis.Shown(); }));
    // The broken duel used up an attempt but brought no points.
    EXPECT_EQ(player->GetBest3Info().battles, 1);
    EXPECT_EQ(player->GetBest3Info().score, 0);
    // The opponents come from the info that was loaded after the new login, so this is a new duel
    // and makes the count 2.
    attack();
    ASSERT_TRUE(game.enter(State_BestOfThree));
    ASSERT_TRUE(hasReport());
    EXPECT_EQ(fought(), 2);
}

TEST_F(Best3, WhoGivesUpHasLost) {
    enterRing();
    attack();
    ASSERT_TRUE(game.enter(State_BestOfThree));
    ASSERT_TRUE(game.runUntil([] { return SceneBattleProcessor::Instance()->gameState; }));
    game.tap("Best3BattleFrame", "CanvasCenter.BtnEndBattle");
    ASSERT_TRUE(hasReport());
    // Giving up still brings the 5 points of a lost duel.
    EXPECT_EQ(game.player()["best3"]["score"], 5);
}

TEST_F(Best3, TheRankingKnowsHisPlaceAfterADuel) {
    enterRing();
    // Read before the score is changed, so it's the place the game knew on entering. A smaller
    // number is a better place.
    const int before = player->GetBest3Info().rank;
    game.player()["best3"]["score"] = 30;  // so that a few players stand below, whoever wins
    attack();
    ASSERT_TRUE(game.enter(State_BestOfThree));
    ASSERT_TRUE(hasReport());
    game.tap("Best3BattleReportFrame", "ExitBtn");
    game.enterCity();
    ASSERT_TRUE(game.runUntil([] { return Best3RacingFrame::m_pThis.Shown(); }));
    game.run(1);
    game.tap("Best3RacingFrame", "CanvasMain.CanvsTop.CanvasLeft.Ranklist");
    EXPECT_TRUE(game.runUntil([&] { return player->GetBest3Info().rank < before; }));
}

TEST_F(Best3, WithoutAttemptsOrSeasonNothingChanges) {
    enterRing();
    // Changed on the server alone. The game still believes that he has attempts left and sends the
    // challenge, and the refusal must bring it the true number.
    game.player()["best3"]["battles"] = StaticDB::GetBest3Limits().battles;
    attack();
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_EQ(player->GetBest3Info().battles, StaticDB::GetBest3Limits().battles) << "he is told";
    game.player()["best3"]["battles"] = 0;
    // The attempts are back, so now the season alone stands in the way. The ring must close as
    // well.
    at(620);  // the season's last minute
    attack();
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_EQ(fought(), 0);
    EXPECT_FALSE(Best3RacingFrame::m_pThis.Shown());
}

TEST_F(Best3, WhoStaysInTheCityFindsTheNextSeasonInTheRing) {
    enterRing();
    game.player()["best3"]["battles"] = StaticDB::GetBest3Limits().battles;
    game.player()["best3"]["score"] = 300;
    // Loads the old season's numbers into the game first, or the zeros at the end would prove
    // nothing.
    RequestBest3Info();
    game.run(0.5f);
    Best3RacingFrame::m_pThis->Close(false);
    at(661);
    game.run(2);
    ASSERT_TRUE(player->GoToBest3Racing());
    ASSERT_TRUE(game.runUntil([] { return Best3RacingFrame::m_pThis.Shown(); }));
    EXPECT_EQ(player->GetBest3Info().battles, 0);
    EXPECT_EQ(player->GetBest3Info().score, 0);
}

TEST_F(Best3, ASeasonsPlaceIsPaidOnceWithWhatTheTableSays) {
    enterRing();
    game.player()["best3"]["battles"] = 1;
    game.player()["best3"]["score"] = 300;
    RequestBest3Info();
    game.run(0.5f);
    // A copy, because the next info replaces these values, and the reward depends on the old
    // season's level and place.
    const MSG_RESP_BEST3_INFO before = player->GetBest3Info();
    ASSERT_GT(before.rank, 0);
    const i32 due = StaticDB::GetBest3CreditReward(before.level, u32(before.rank));
    at(700);
    RequestBest3Info();
    game.run(0.5f);
    EXPECT_EQ(player->GetBest3Info().reward, due);
    EXPECT_EQ(player->GetBest3Info().score, 0);
    const int credit = game.player()["credit"].asInt();
    RequestBest3Reward();
    // Both requests leave before an answer comes. The first one uses up the reward, so the credit
    // grows by due once.
    RequestBest3Reward();
    game.run(0.5f);
    EXPECT_EQ(game.player()["credit"].asInt(), credit + due);
    EXPECT_EQ(player->GetBest3Info().reward, 0);
}
