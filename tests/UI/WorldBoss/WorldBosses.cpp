// The World Boss event: tricks, donations, the legion, and their rewards.
#include "sample/server/WorldBosses.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "Classes/Logic/scene/WorldBossOneScene.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/Stage.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Cover.h"
#include "tests/support/Friend.h"
#include "tests/support/Heroes.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Plays the World Boss event from its hub screen through the five bosses, and compares what the
// screens show with the server's "worldBosses" record. Times are in seconds: an event takes 3000,
// of which the first 2700 are open, and its number is the server's time divided by 3000. Tests
// choose the event and the moment by setting m_now, mostly before open() logs the player in. Many
// let an answer get lost and then check that the repeated request neither counts nor costs twice.
constexpr i64 Season = 50 * 60, Open = 45 * 60;

struct WorldBosses : BattlesByTouch {
    // Arms the player on the server but doesn't log him in. A test can thus still move the clock
    // or change his record before open() does so.
    void SetUp() override {
        game.server->now = [this] { return m_now; };
        arm(game.player(), {1, 4, 6, 7}, 500'000);
    }
    // Logs in and opens the hub. It is also called a second time within a test, after a lost
    // connection has thrown the player out.
    void open() {
        ASSERT_NO_FATAL_FAILURE(game.enterCity());
        WorldBossFrame::m_pThis->Show();
        game.run(0.5f);
        ASSERT_TRUE(isShown(Hub));
    }
    // The server's clock jumps at once; the three seconds of running then give the game time to
    // hear what has changed.
    void pass(i64 seconds) {
        m_now += seconds;
        game.run(3);
    }
    // A tap whose answer is lost: the line falls silent, and is taken up again.
    void tapInVain(const std::string& screen, std::string_view path, u16 request) {
        // Must be arranged before the tap, since the request goes out with it.
        loseFirstAnswer(game, request);
        ASSERT_NO_FATAL_FAILURE(tap(screen, path));
        ASSERT_NO_FATAL_FAILURE(outlastSilence(game));
        game.run(0.5f);
    }
    // Stops short of "#ButtonBattle", so that each test can decide whether the answer to that tap
    // arrives.
    void chooseLegionTeam() {
        ASSERT_NO_FATAL_FAILURE(open());
        ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity4"));
        ASSERT_NO_FATAL_FAILURE(tap(Legion, "#BtnChallenge"));
        ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"));
    }
    // Needs the open hub and an event in which the boss who copies the city has his turn; the
    // callers move m_now on by one Season for that.
    void layOutCity() {
        ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity2"));
        ASSERT_NO_FATAL_FAILURE(tap("WorldBossActivityOneFrame", "InfoCanvas.BtnChallenge"));
        ASSERT_TRUE(game.enter(State_WorldBossActivity));
        game.run(1);
    }
    // Whether a tap selects the city centre of the copied city.
    bool takesTouches() {
        // The first building in the list is taken for the centre, so the list must not be empty.
        const Building& centre = *GetWorldBossOnePlayer()->GetBuildingList().begin()->second;
        ModifyableMap* map = SceneManager::GetInstance()->GetWorldBossOneScene()->GetMap();
        // One cell inwards from the building's corner, so that the tap falls on the building and
        // not on its edge.
        game.tap(map->GetScenePoint(centre.x + 1, centre.y + 1));
        game.run(0.5f);
        return game.control(City, "EditCanvas.ButtomCanvas")->isVisible();
    }
    void enterTrick() {
        ASSERT_NO_FATAL_FAILURE(tap(Trick, "EntranceCanvas.EnterCanvas"));
        game.run(5);
    }
    // The answer that ends the present trick.
    std::string_view choose() {
        // The kind of trick is read from the server's record, as it isn't known beforehand. For
        // kind 3 this method itself taps a skill first, because the answer can only be handed in
        // after a choice. The returned views refer to literals and so stay valid.
        switch (kept()["trick"]["event"].asInt()) {
            case 1:
                return "LuckCardCanvas.Card2Canvas";
            case 2:
                return "PaidChanceCanvas.SubMitCanvas";
            case 3:
                tap(Trick, "HeroMemoryCanvas.InfoCanvas.Skill1Canvas");
                return "HeroMemoryCanvas.SubMitCanvas";
            default:
                return "TrickQuestionCanvas.RightCanvas";
        }
    }
    // A reference into the server's record of the player, so tests can also write through it.
    Json::Value& kept() { return game.player()["worldBosses"]; }
    // Scores are kept under the boss's number as text. A boss without a score gives null, which
    // reads as 0.
    i64 score(int boss) { return kept()["scores"][std::to_string(boss)].asInt64(); }

    static constexpr const char *Hub = "WorldBossFrame", *Donate = "WorldBossActivityDonateFrame",
                                *Trickster = "WorldBossActivityTrickFrame", *Trick = "WorldBossTrickFrame",
                                *Legion = "WorldBossActivityLeaderFrame", *City = "WorldBossOneBattleFrame";
    WorldBossMgr* event = WorldBossMgr::m_pThis;
    // 1,500,000,660: event 500,000, eleven minutes after its beginning.
    i64 m_now = Season * 500'000 + 11 * 60;  // the legion has come
};

}  // namespace

TEST_F(WorldBosses, ADonationCountsOnce) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity3"));
    const i64 money = game.player()["money"].asInt64();
    ASSERT_NO_FATAL_FAILURE(tap(Donate, "InfoCanvas.PushCanvas.plusBtn"));
    // The points offered for the chosen amount, read before donating, so that they can be compared
    // with what is really credited.
    const int points = number(Donate, "InfoCanvas.GetCanvas.ScoreLabel");
    EXPECT_GT(points, 0);
    // With a second's delay the next tap surely comes before the first one is answered.
    sample::SlowLine::seconds = 1;
    ASSERT_NO_FATAL_FAILURE(tap(Donate, "#BtnDonate"));
    game.tap(Donate, "#BtnDonate");  // the second tap waits for the first tap's answer
    game.run(3);
    sample::SlowLine::seconds = 0;
    // Equal to the points of one donation; if both taps had counted, it would be twice as much.
    EXPECT_EQ(score(2), points);
    EXPECT_LT(game.player()["money"].asInt64(), money);
    EXPECT_EQ(number(Donate, "InfoCanvas.TotleCanvas.TotleScore"), points);
}

// The screen offers a whole step even if he wants less.
TEST_F(WorldBosses, TheLastDonationIsCutToWhatIsStillWanted) {
    ASSERT_NO_FATAL_FAILURE(open());
    const auto& [step, limit, rate] = StaticDB::GetWorldBossDonateRes(1);
    // With a step of 1000 and a limit of 10,000 this leaves 9500 donated and room for 500. The
    // request below still asks for 1000, and only 500 may be taken from the money.
    kept()["donated"]["1"] = limit - step / 2;
    const i64 money = game.player()["money"].asInt64();
    RequestDonateres(1, u32(step));
    game.run(1);
    EXPECT_EQ(game.player()["money"].asInt64(), money - step / 2);
    EXPECT_EQ(kept()["donated"]["1"].asInt(), limit);
}

TEST_F(WorldBosses, TheLegionsHornAsksWhetherItHasCome) {
    constexpr u16 Horn = 47;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    game.run(2);
    // Makes the manager forget the event. The first use of the horn can then only ask for it, and
    // the second, once the answer is in, opens the legion's screen.
    event->Clear();
    FollowItem(*StaticDB::GetItemDBInfo(Horn));
    ASSERT_TRUE(game.runUntil([this] { return event->IsInit(); }));
    FollowItem(*StaticDB::GetItemDBInfo(Horn));
    EXPECT_TRUE(game.runUntil([this] { return isShown(Legion); }));
}

// Requests for what isn't offered bring nothing, and cost nothing.
TEST_F(WorldBosses, WhatIsNotWantedIsRefused) {
    ASSERT_NO_FATAL_FAILURE(open());
    const i64 money = game.player()["money"].asInt64();
    // An odd amount, far too much, and a resource that isn't offered; then a trick never begun,
    // damage without a battle, and a reward not due.
    RequestDonateres(1, 7);
    RequestDonateres(1, 1'000'000);
    RequestDonateres(9, 1000);
    RequestDealTrickEvent(1, 0, 0);
    RequestWorldBossLegionAttackHP(1'000'000'000, 0);
    event->MyRequestWorldGainReward(WB_Legion);
    game.run(1);
    EXPECT_EQ(game.player()["money"].asInt64(), money);
    for (int boss = 0; boss < 5; ++boss) EXPECT_EQ(score(boss), 0);
}

TEST_F(WorldBosses, TheTricksterIsPlayedToTheEnd) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity1"));
    ASSERT_NO_FATAL_FAILURE(tap(Trickster, "#BtnChallenge"));
    ASSERT_TRUE(isShown(Trick));
    for (int no = 1; no <= 3; ++no) {
        ASSERT_EQ(game.text(Trick, "EntranceCanvas.TitleCanvas.Label"), std::to_string(no) + "/3");
        ASSERT_NO_FATAL_FAILURE(enterTrick());
        const int kind = kept()["trick"]["event"].asInt();
        // Zero would mean that the server hasn't given out a trick.
        ASSERT_TRUE(kind);
        const i64 before = score(1);
        // choose() is evaluated before the tap, so for kind 3 the skill is chosen first and the
        // answer handed in afterwards.
        ASSERT_NO_FATAL_FAILURE(tap(Trick, choose()));
        game.run(3);
        EXPECT_GT(score(1), before) << "event " << kind;
        game.tap({8, 384});  // taps beside the cards, which leads to the next trick
        game.run(0.6f);
    }
    EXPECT_FALSE(isShown(Trick));
    EXPECT_TRUE(isShown(Trickster));
    // All three tricks together cost a single challenge.
    EXPECT_EQ(event->GetChallengeNum(WB_Trick), 2);
    // The braces allow only a widening without loss, and give both sides of the comparison the
    // same type.
    EXPECT_EQ(i64{event->GetSelf().trickScore}, score(1));
}

TEST_F(WorldBosses, WhoeverHurriesFindsTheCardsInTheirPlaces) {
    constexpr int Cards = 1;
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity1"));
    ASSERT_NO_FATAL_FAILURE(tap(Trickster, "#BtnChallenge"));
    ASSERT_TRUE(isShown(Trick));
    // The trick is set to the cards in the server's record before the door is tapped, because the
    // door's answer carries it to the game. The six values, 100 to 105, differ from one another.
    kept()["trick"]["event"] = Cards;
    for (int i = 0; i < 6; ++i) kept()["trick"]["values"][i] = 100 + i;
    ASSERT_NO_FATAL_FAILURE(tap(Trick, "EntranceCanvas.EnterCanvas"));
    // Comes right after the door, without waiting for the cards to settle, which is the haste this
    // test is about.
    game.tap({8, 384});  // taps beside the cards
    game.run(2);
    ASSERT_NO_FATAL_FAILURE(tap(Trick, "LuckCardCanvas.Card3Canvas"));
    game.run(2);
    const auto place = [this](const char* what, int n) {
        return game.control(Trick, "LuckCardCanvas." + (what + std::to_string(n)) + "Canvas")->getPosition();
    };
    // Each score must lie exactly where its card lies, even though the movement was cut short.
    for (int n = 1; n <= 6; ++n) EXPECT_EQ(place("Score", n), place("Card", n)) << n;
    game.tap({8, 384});
    game.run(0.6f);
    EXPECT_EQ(game.text(Trick, "EntranceCanvas.TitleCanvas.Label"), "2/3") << "turned cards take no touches";
}

TEST_F(WorldBosses, TheBackKeyAsksBeforeItGivesTricksUp) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity1"));
    ASSERT_NO_FATAL_FAILURE(tap(Trickster, "#BtnChallenge"));
    // Runs twice on the same screen. Before the door is opened the back key brings no question;
    // afterwards it does. In both cases the tricks stay on the screen.
    for (bool isEntered : {false, true}) {
        if (isEntered) {
            ASSERT_NO_FATAL_FAILURE(enterTrick());
        }
        Stage::m_pThis->onBackKey();
        game.run(0.5f);
        EXPECT_TRUE(isShown(Trick));
        EXPECT_EQ(isShown("AlertFrame"), isEntered);
    }
    // Only the confirmed question leads back to the trickster.
    ASSERT_NO_FATAL_FAILURE(tap("AlertFrame", "CanvasMain.SubMitCanvas"));
    EXPECT_TRUE(isShown(Trickster));
}

TEST_F(WorldBosses, ATrickOutlastsASilentLine) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity1"));
    ASSERT_NO_FATAL_FAILURE(tapInVain(Trickster, "#BtnChallenge", 3304));
    ASSERT_TRUE(isShown(Trick));
    // The server had already counted the challenge when its answer was lost, so the repeated
    // request must not cost another.
    EXPECT_EQ(event->GetChallengeNum(WB_Trick), 2);
    ASSERT_NO_FATAL_FAILURE(enterTrick());
    // choose() runs before tapInVain arranges the loss, so the tap it may make on a skill isn't
    // affected.
    ASSERT_NO_FATAL_FAILURE(tapInVain(Trick, choose(), 3308));
    game.run(3);
    EXPECT_EQ(i64{event->GetSelf().trickLastScore}, score(1));
    game.tap({8, 384});
    game.run(0.6f);
    EXPECT_EQ(game.text(Trick, "EntranceCanvas.TitleCanvas.Label"), "2/3");
}

TEST_F(WorldBosses, ATricksDoorOpensEvenIfTheFirstAnswerIsLost) {
    constexpr u16 GetEvent = 3306;
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity1"));
    ASSERT_NO_FATAL_FAILURE(tap(Trickster, "#BtnChallenge"));
    // With no handler the server stays silent to this request. The real one is put back only after
    // the tap, so the first request alone goes unanswered.
    game.server->answer(GetEvent, nullptr);
    ASSERT_NO_FATAL_FAILURE(tap(Trick, "EntranceCanvas.EnterCanvas"));
    game.server->answer(GetEvent, sample::answers().at(GetEvent));
    ASSERT_NO_FATAL_FAILURE(missHeartbeat(game));
    ASSERT_NO_FATAL_FAILURE(tapReconnect(game));
    // After the new connection he starts from the city again and has to walk the whole way to the
    // same door.
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity1"));
    ASSERT_NO_FATAL_FAILURE(tap(Trickster, "#BtnChallenge"));
    ASSERT_NO_FATAL_FAILURE(enterTrick());
    // The server must still have a trick to give, although its first answer never arrived.
    EXPECT_TRUE(kept()["trick"]["event"].asInt());
}

// The donation of one player moves the other player's bar, and both find each other in the ranking.
TEST_F(WorldBosses, TwoPlayersWearDownTheSameBoss) {
    constexpr const char *Worn = "CanvasMain.LeftCanvas.LabelPro", *Ranks = "WorldBossRankNewFrame";
    constexpr int Step = 1000;
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity3"));
    Friend other(game, "Wick");
    Json::Value& wick = other.client().player();
    // Just enough for one donation of 1000.
    wick["money"] = Step;
    wick["buildings"][0]["base"] = wick["buildings"][0]["level"] = 1;  // a player without a city isn't listed
    const std::string before = game.text(Donate, Worn);
    other.asks(sample::Filled<MSG_REQUEST_DONATERES>({.amount = Step, .resource = 1}));
    // The player has done nothing in between; his open screen changes through the news of the
    // other's donation.
    EXPECT_NE(game.text(Donate, Worn), before);
    ASSERT_NO_FATAL_FAILURE(tap(Donate, "#BtnDonate"));
    ASSERT_NO_FATAL_FAILURE(tap(Donate, "#BtnRank"));
    const auto expectBoth = [&](const char* when) {
        // A set leaves the order of the two rows open, but not their content: the same name twice
        // would leave only one entry and fail.
        std::set<std::string> names;
        for (int row = 0; row < 2; ++row)
            names.insert(game.text(Ranks, "CanvasMain.CanvasRank.ListView3[" + std::to_string(row) +
                                              "].CanvasCell1.RacingRankCellCanvas.CanvasMain.LabelName"));
        EXPECT_EQ(names, (std::set<std::string>{player->GetName(), "Wick"})) << when;
    };
    expectBoth("at first");
    // Another screen over the ranking must not leave it empty or half filled when it comes back.
    coverForAMoment(game);
    expectBoth("after another screen covered it");
}

TEST_F(WorldBosses, ABattleWhoseAnswerWasLostBeginsLater) {
    ASSERT_NO_FATAL_FAILURE(chooseLegionTeam());
    ASSERT_NO_FATAL_FAILURE(tapInVain("HeroTeamSettingForm", "#ButtonBattle", 3314));
    // The challenge is spent once although the request had to be repeated, and the battle still
    // begins afterwards.
    EXPECT_EQ(event->GetChallengeNum(WB_Legion), 2);
    ASSERT_NO_FATAL_FAILURE(arrive(State_WorldBossLegion));
}

TEST_F(WorldBosses, TheLegionIsFoughtByTouches) {
    ASSERT_NO_FATAL_FAILURE(chooseLegionTeam());
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
    ASSERT_NO_FATAL_FAILURE(arrive(State_WorldBossLegion));
    EXPECT_FALSE(GameLogic::m_pThis->GetBattlePlayer()->GetHeroList().empty()) << "its losses are told to its own side";
    ASSERT_NO_FATAL_FAILURE(sendAll());
    // The server's result ends the battle, so the test waits for the report and not for a fixed
    // time.
    ASSERT_TRUE(game.runUntil([this] { return isShown("WorldBossBattleReportFrame"); }));
    game.run(1);
    EXPECT_GT(score(3), 0);
    EXPECT_GT(kept()["level"].asInt(), 0) << "the leader falls, and rises again";
    // The report must show the very score that the server has booked, not a reckoning of the
    // game's own.
    EXPECT_EQ(number("WorldBossBattleReportFrame", "CanvasCenter.LabelContent"), score(3));
    EXPECT_EQ(event->GetChallengeNum(WB_Legion), 2);
    ASSERT_NO_FATAL_FAILURE(tap("WorldBossBattleReportFrame", "ExitBtn"));
    ASSERT_TRUE(game.runUntil([this] { return isShown(Legion); }));
    // A hero who has to recover would have a "revives" entry. Reading through a constant reference
    // adds none by itself.
    for (const Json::Value& hero : game.player()["heroes"]) EXPECT_TRUE(hero["revives"].isNull()) << "nobody is lost";
    // Sends the battle's result a second time, after the report has been left. It must not open
    // the report again.
    game.receive(sample::Message(3317, 24).set<u8>(16, WBBattle_Legion));
    EXPECT_FALSE(isShown("WorldBossBattleReportFrame")) << "told once more, after a silent line";
}

TEST_F(WorldBosses, TheUndeadBossIsCalledAndFought) {
    constexpr const char *Activity = "WorldBossActivityUnDeadFrame", *Summon = "WorldBossUnDeadSummonFrame",
                         *Choice = "WorldBossUnDeadSelectHeroFrame", *Battle = "WorldBossUndeadBattleFrame",
                         *Report = "CampBattleReportFrame";
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity5"));
    ASSERT_NO_FATAL_FAILURE(tap(Activity, "#BtnChallenge"));
    ASSERT_NO_FATAL_FAILURE(tapInVain(Summon, "#BtnCall", 3300));  // the boss comes, but the game hasn't heard it
    game.run(2);
    // Remembered for the end of the test, where a new request must still name the same boss.
    const int boss = event->GetSelf().boss.heroId;
    EXPECT_TRUE(boss);
    // The boss is already there, so this tap calls nobody and goes on to the choice of heroes.
    ASSERT_NO_FATAL_FAILURE(tap(Summon, "#BtnCall"));
    ASSERT_TRUE(isShown(Choice));
    ASSERT_NO_FATAL_FAILURE(tap(Choice, "#BtnStart"));
    EXPECT_TRUE(isShown(Choice)) << "nobody was chosen";
    ASSERT_NO_FATAL_FAILURE(tap(Choice, "#ListBoxHeroes[0].CanvasCell1"));
    ASSERT_NO_FATAL_FAILURE(tap(Choice, "#BtnStart"));
    ASSERT_NO_FATAL_FAILURE(arrive(State_WorldBossUndead));
    game.tap(landing());
    // Read again on each pass while the battle is on the screen, so that the last state before the
    // report counts.
    bool hasFallen = false;
    ASSERT_TRUE(game.runUntil([&] {
        if (isShown(Battle))
            hasFallen =
                game.control(Battle, "CanvasSoldier.ListBoxSoldier[0].CanvasCell1.ItemCanvas.ImgDead")->isVisible();
        return isShown(Report);
    }));
    game.run(1);
    // One hero was sent, so the report lists one loss if he fell and none otherwise.
    EXPECT_EQ(CampBattleReportFrame::m_pThis->Get<D_ListBox>("CanvasLeft.ListBoxBattle")->Count(), int(hasFallen));
    EXPECT_GT(score(4), 0);
    EXPECT_EQ(i64{event->GetSelf().undeadLastScore}, score(4));
    EXPECT_EQ(event->GetChallengeNum(WB_Undead), 2);
    ASSERT_NO_FATAL_FAILURE(tap(Report, "ExitBtn"));
    game.run(1);
    ASSERT_TRUE(isShown(Activity));
    RequestWorldBossInfo(1, 1);
    game.run(1);
    EXPECT_EQ(int{event->GetSelf().boss.heroId}, boss) << "he is called once";
}

TEST_F(WorldBosses, ALifeOfTheUndeadBossCountsOnce) {
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    // There is no battle on the screen: its record is written by hand, and the reports below are
    // sent as the game would send them.
    Json::Value& fight = game.player()["fight"];
    fight["mode"] = "worldBoss";
    fight["id"] = int(WBBattle_Undead);
    // First the boss is at 0 of 100, which is one life. Then he has risen again and stands at 50,
    // which makes one and a half. If UndeadWorth were 1000, the damage would be 1000 and then
    // 1500, not 2500: each report replaces the sum and doesn't add to it.
    for (auto [left, lives] : {std::pair(0, 1.0), {50, 1.5}}) {
        RequestWorldBossUnDeadAttackHP(left, 100, 0, 1, 0, {});
        game.run(1);
        EXPECT_EQ(fight["damage"].asInt(), int(lives * sample::UndeadWorth)) << left;
    }
}

TEST_F(WorldBosses, ACopyOfTheCityIsDefended) {
    m_now += Season;  // the turn of the boss who copies the city
    ASSERT_NO_FATAL_FAILURE(open());
    // A copy by value, so that later changes to the player's record don't show in it.
    const Json::Value home = game.player()["buildings"];
    ASSERT_NO_FATAL_FAILURE(layOutCity());
    EXPECT_TRUE(takesTouches()) << "something can be done with what stands there";
    ASSERT_NO_FATAL_FAILURE(tap(City, "EditCanvas.BtnAttr"));
    ASSERT_NO_FATAL_FAILURE(arrive(State_WorldBossBattle));
    constexpr i64 Boast = 1'000'000'000;
    // The game claims far more damage than it did. The score must rise, but stay below this claim.
    RequestWorldBossLegionAttackHP(Boast, 0);
    ASSERT_TRUE(game.runUntil([this] { return isShown("WorldBossBattleReportFrame"); }));
    game.run(1);
    EXPECT_GT(score(0), 0);
    EXPECT_LT(score(0), Boast);
    EXPECT_EQ(number("WorldBossBattleReportFrame", "CanvasCenter.LabelContent"), score(0));
    EXPECT_EQ(event->GetChallengeNum(WB_One), 2);
    ASSERT_NO_FATAL_FAILURE(tap("WorldBossBattleReportFrame", "ExitBtn"));
    ASSERT_TRUE(game.runUntil([this] { return isShown("WorldBossActivityOneFrame"); }));
    EXPECT_EQ(game.player()["buildings"], home) << "at home nothing has changed";
}

TEST_F(WorldBosses, WhoeverGuardsTheCopyIsShownAtOnce) {
    constexpr const char *Post = "HeroNewSiteFrame", *Nobody = "#LabelChoose";
    m_now += Season;
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(layOutCity());
    // Takes the last hero post in the list, if there are several.
    Building* house = nullptr;
    for (const auto& [id, building] : GetWorldBossOnePlayer()->GetBuildingList())
        if (building->Is(Building_HeroPost)) house = building;
    ASSERT_TRUE(house);
    // Empties the post first, so that the test begins with nobody on guard whatever was copied
    // from the home city.
    GetWorldBossOnePlayer()->BindHeroBase(house, nullptr);
    HeroNewSiteFrame::m_pThis->Show(house, false);
    game.run(0.5f);
    EXPECT_TRUE(game.control(Post, Nobody)->isVisible());
    // Goes through up to four cells and stops as soon as somebody is on guard. The check after the
    // loop catches the case that nobody could be placed.
    for (int cell = 1; cell <= 4 && house->stored < 1; ++cell)  // some heroes are busy elsewhere
        ASSERT_NO_FATAL_FAILURE(tap(Post, "#ListBoxHeroes[0].CanvasCell" + std::to_string(cell)));
    ASSERT_GE(house->stored, 1);
    EXPECT_FALSE(game.control(Post, Nobody)->isVisible());

    HeroNewSiteFrame::m_pThis->Close(true);
    game.run(0.5f);
    ASSERT_EQ(GetWorldBossOnePlayer()->GetPickedUp(), house) << "he looks at it";
    ASSERT_NO_FATAL_FAILURE(tap(City, "EditCanvas.ButtomCanvas.DelBtn"));
    // Kind and level make up the key, so what is compared is the sort of building in his hand, not
    // the building itself.
    const BuildingNode kind{house->baseId, house->level, {}};
    EXPECT_EQ(GetWorldBossOnePlayer()->GetSelectedKind(), kind.key()) << "the next tap places it again";
}

// The city's buttons are locked while the player waits for the battle. A lost answer must free them.
TEST_F(WorldBosses, ALostAnswerDoesNotLockHimIn) {
    m_now += Season;
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(layOutCity());
    // The answer to the battle's request never comes. Within the lambda the city must be locked,
    // as the tap has just sent its layout.
    loseForGood(game, 3314, [this] {
        tap(City, "EditCanvas.BtnAttr");
        EXPECT_FALSE(takesTouches()) << "the server has been told how it stands";
    });
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(layOutCity());
    // After the new login the button back must work again, which it wouldn't if the lock had
    // remained.
    ASSERT_NO_FATAL_FAILURE(tap(City, "BackCanvas"));
    EXPECT_TRUE(game.enter(State_HomeCity));
}

// A boss falls for all players. Each player who took part is rewarded once, in this session or the next.
TEST_F(WorldBosses, ARewardIsTakenOnce) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity3"));
    ASSERT_NO_FATAL_FAILURE(tap(Donate, "InfoCanvas.PushCanvas.plusBtn"));
    ASSERT_NO_FATAL_FAILURE(tap(Donate, "#BtnDonate"));
    // 660 + 1980 = 2640 seconds, one minute before the event closes. The boss is beaten by then,
    // but his rewards aren't reckoned up yet.
    pass(Open - 12 * 60);
    EXPECT_TRUE(event->IsBeaten(WB_Donate));
    EXPECT_EQ(event->GetRewardStatus(WB_Donate), WBReward_Settling);
    // Second 2670: the reward is ready while the event is still open.
    pass(30);
    ASSERT_EQ(event->GetRewardStatus(WB_Donate), WBReward_Waits);
    ASSERT_NO_FATAL_FAILURE(tap(Donate, "#BtnReward"));
    // Kept by value, to be compared with the player's record after the reward.
    const Json::Value items = game.player()["items"];
    const i64 money = game.player()["money"].asInt64();
    ASSERT_NO_FATAL_FAILURE(tap("WorldBossRewardAlertFrame", "CanvasMain.SubMitCanvas"));
    game.run(1);
    // The reward may consist of things or of money, so a change in either is enough.
    const auto hasMore = [&] { return game.player()["items"] != items || game.player()["money"].asInt64() != money; };
    EXPECT_TRUE(hasMore());
    EXPECT_EQ(event->GetRewardStatus(WB_Donate), WBReward_Taken);
    const Json::Value after = game.player();
    // Sent past the screen, which no longer offers the reward, so that the server's own refusal is
    // tested.
    RequestWorldGainReward(WB_Donate);
    game.run(1);
    EXPECT_EQ(game.player()["items"], after["items"]);
    EXPECT_EQ(game.player()["money"], after["money"]);
}

// His battle goes on when others bring the boss down.
TEST_F(WorldBosses, WhoeverStillFoughtWhenABossFellHasHisShare) {
    ASSERT_NO_FATAL_FAILURE(open());
    pass(Open - 12 * 60);
    pass(30);
    // He hasn't struck this boss, so there is nothing for him to fetch yet.
    ASSERT_EQ(event->GetRewardStatus(WB_One), WBReward_NoRank);
    // The end of his battle is reported only now, after the rewards were reckoned up, and must
    // still bring him a share.
    sample::fought(*game.server->player(), sample::Boss_City, 30'000, 0);
    game.run(1);
    EXPECT_EQ(event->GetRewardStatus(WB_One), WBReward_Waits);
}

TEST_F(WorldBosses, BetweenTwoEventsNobodyFights) {
    // One minute after closing, so four minutes are left before the next event. It is set before
    // the login, so he arrives in the pause.
    m_now = Season * 500'000 + Open + 60;
    ASSERT_NO_FATAL_FAILURE(open());
    EXPECT_FALSE(event->IsOpen());
    EXPECT_FALSE(event->CheckChallenge(WB_Trick));
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "CanvasMain.BossCanvas.CanvasBossActivity4"));
    EXPECT_TRUE(isShown(Legion)) << "its reward may wait";
    EXPECT_FALSE(event->CheckChallenge(WB_Legion));
    // 2760 + 300 = 3060 seconds, which is the first minute of the next event.
    pass(Season - Open);
    EXPECT_TRUE(event->IsOpen());
    EXPECT_TRUE(event->CheckChallenge(WB_Trick));
}

// The next event has begun, and others have read its rankings, before the player comes back.
TEST_F(WorldBosses, WhatWasWonIsSentAfterwards) {
    // Bosses: an unclaimed reward, and one who fell while the player was away.
    constexpr const char *Left = "1", *Missed = "2";
    const std::string away = "77001";
    ASSERT_NO_FATAL_FAILURE(open());
    // The right side is evaluated first, and the reference then binds to the new player's record,
    // so the changes below don't touch the player in the game.
    Json::Value& player = game.server->player(away) = game.player();
    // What was copied along must go, so that only the letters and scores made by this test are
    // counted.
    for (const char* kept : {"letters", "worldBosses"}) player.removeMember(kept);
    Json::Value& last = player["worldBosses"];
    // Event 499,999, the one before the present event.
    last["season"] = Json::Int64(m_now / Season - 1);
    last["scores"][Left] = last["scores"][Missed] = 30'000;
    // Only the first boss has a reward already set down. For the second there is merely a score,
    // and his reward must be worked out when the player returns.
    last["owed"][Left] = "10,0,7";
    // The player in the game asks first, so that the server has already gone over to the new
    // event.
    RequestWorldBossInfo(0, 0);
    game.run(1);
    // Stands for the return of the absent player: the server looks through his old event and
    // writes the letters.
    game.server->with(away, [](sample::Client& client) { sample::worldBosses(client); });
    ASSERT_EQ(player["letters"].size(), 2u);
    EXPECT_EQ(player["letters"][0]["goods"], "10,0,7");
    // The second letter's content depends on the reckoning, so the test asks only that there is
    // some.
    EXPECT_NE(player["letters"][1]["goods"], "");
}

TEST_F(WorldBosses, AreAskedForAnewWhenASilentLineHasSwallowedTheAnswer) {
    constexpr u16 Ask = 3300;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    event->MyRequestWorldBossInfo(1, 0);
    // Told before the game has run again, so the first question is still without an answer. One
    // request comes from the call above and one from this notice, which makes two.
    NC::Notify(SessionResumed);
    game.run(0.5f);
    EXPECT_EQ(std::ranges::count(game.sent(), Ask), 2);
}
