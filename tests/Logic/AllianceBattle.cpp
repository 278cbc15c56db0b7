// The battle of the alliances, from the hall to what an attack brings.
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Alliance/ConsortiaBattleFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleMemberFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleMemberNewFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleReportFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "sample/server/Alliance.h"
#include "sample/server/Fights.h"
#include "sample/server/Items.h"
#include "sample/server/SlowLine.h"
#include "tests/Logic/Fight.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_ListBox.h"

using sample::Message;

namespace {

constexpr i64 Hour = 3600;

// A test climbs the helpers as far as it needs: open shows the main window, openMembers goes on to
// a list of members, attack picks the first of them and enters the fight, then land sends soldiers
// and end leaves. Expectations look at the client through battle() and at the server's record
// through mine().
struct AllianceBattle : Fight {
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        // A season has just begun, always the same one.
        game.server->now = [shift = Hour * 480'012 + 60 - time(nullptr)] { return time(nullptr) + shift; };
        // By now the server's clock stands 60 seconds into hour 480012, and it runs on in real
        // time, so a test starts at the same moment of a season whatever the day.
        Fight::SetUp();
        // Tests later compare the soldiers of both sides, so the client is handed the server's own
        // greeting about troops.
        for (const Message& troops : game.server->greeting(game.server->player()->user, {"troops"}))
            game.receive(troops);
        RequestJoinConsortia(HearthAndHome, 0);
        ASSERT_TRUE(game.runUntil([] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }));
        game.run(0.5f);
    }
    // ASSERT_TRUE ends only the function it stands in: if the wait fails here, the calling test
    // still goes on.
    void open() {
        ConsortiaBattleMainFrame::m_pThis->Show();
        ASSERT_TRUE(game.runUntil([] { return battle()->IsConsortiaBattleValid(); }));
    }
    void openMembers() {
        open();
        game.tap("ConsortiaBattleMainFrame", "#CanvasMain.Canvas0");
        ASSERT_TRUE(game.runUntil([&] { return list()->Count() > 0; }));
    }
    // The cast isn't checked at run time, so the path must lead to a D_ListBox.
    D_ListBox* list() {
        return static_cast<D_ListBox*>(game.control("ConsortiaBattleMemberNewFrame", "#CanvasMain.ListMember"));
    }
    void choose() {
        game.tap("ConsortiaBattleMemberNewFrame", "#CanvasMain.ListMember[0].CanvasCell1.CellIndex0.Canvas1");
    }
    // Needs the city as its starting point and returns a second after the watch window is up. Whom
    // it attacks and for what stake can then be read from GetBattle().
    void attack() {
        openMembers();
        choose();
        game.tap("ConsortiaBattleMemberNewFrame", "#CanvasMain.BtnBattle");
        ASSERT_TRUE(game.enter(State_AllianceBattle));
        ASSERT_TRUE(game.runUntil([] { return ConsortiaBattleWatchFrame::m_pThis->IsShow(); }));
        game.run(1);  // the curtain rises
    }
    // SendSoldier takes its coordinates by pointer, hence the local x and y; edge() is asked anew
    // for each soldier.
    void land(int times) {
        for (int i = 0; i < times; ++i) {
            Kq_Point_ at = edge();
            int x = at.x, y = at.y;
            ConsortiaBattleWatchFrame::m_pThis->SendSoldier(&x, &y);
        }
    }
    // What this brings depends on the moment: with nobody landed the player is simply back in the
    // city, while after a landing it counts as a defeat and a report follows.
    void end() { game.tap("ConsortiaBattleWatchFrame", "CanvasCenter.BtnEndBattle"); }
    bool isReported() {
        return game.runUntil([] { return ConsortiaBattleReportFrame::m_pThis->IsShow(); });
    }
    // A reference into the server's state: writing here changes what the server knows, and tests
    // then let the client ask again with MyRequestConsortiaBattleInfo. A missing number reads as
    // 0, since JsonCpp creates a null on access.
    Json::Value& mine() { return game.server->state["allianceBattle"]["users"][game.server->player()->user]; }
    static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }
};

}  // namespace

TEST_F(AllianceBattle, IsEnteredFromTheHall) {
    player->GetCityCenter()->level = 2;
    BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
    hall->Show(EntraceTab_Alliance, false);
    game.run(0.5f);
    D_Control* card = hall->TouchActivity(Function_AllianceBattle);
    ASSERT_TRUE(card);
    game.tap(card);
    game.run(1.5f);
    EXPECT_TRUE(battle()->IsConsortiaBattleStart()) << "the card tells how long it lasts";
    game.tap("BattleEntraceFrame", "#ActivityBottom.BattleCanvas.BtnEnter");
    game.run(0.5f);
    EXPECT_TRUE(ConsortiaBattleMainFrame::m_pThis->IsShow());
}

TEST_F(AllianceBattle, IsChosenInTheHallForWhoeverIsLedThere) {
    player->GetCityCenter()->level = 2;
    // No card is tapped here: ShowActivity alone has to bring up the panel with the button.
    BattleEntraceFrame::m_pThis->ShowActivity(Function_AllianceBattle);
    EXPECT_TRUE(game.runUntil(
        [this] { return game.control("BattleEntraceFrame", "#ActivityBottom.BattleCanvas.BtnEnter")->IsVisibleEx(); }));
}

TEST_F(AllianceBattle, WonFightsBringWhatTheBattleShows) {
    giveRelics();
    attack();
    // Noted before the fight as the yardstick for the watch window, the report and the server's
    // points.
    const int stake = battle()->GetBattle().stake;
    EXPECT_GT(stake, 0);
    EXPECT_EQ(game.text("ConsortiaBattleWatchFrame", "CanvasRightTop.ScoreCanvas.LabelNum"), std::to_string(stake));
    // With 300 landings the fight is won and ends by itself; end() isn't called.
    land(300);
    expectTheirRelics();
    ASSERT_TRUE(game.runUntil([] { return ConsortiaBattleReportFrame::m_pThis->IsShow(); }));
    EXPECT_EQ(game.text("ConsortiaBattleReportFrame", "CanvasCenter.CanvasIntegra.LabelNum"),
              "+" + std::to_string(stake));
    EXPECT_EQ(mine()["points"].asInt(), stake);
    EXPECT_EQ(soldiersAtHome(), soldiersAtServer(game));
    // Reading the sent messages also empties their list, so the count of 3106 below starts here.
    game.sent();
    game.tap("ConsortiaBattleReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    ASSERT_TRUE(game.runUntil([&] { return list()->Count() > 0 && battle()->GetInfo().used == 1; }));
    EXPECT_EQ(std::ranges::count(game.sent(), 3106), 1) << "a second list would begin at its start again";
    game.run(0.5f);
    EXPECT_TRUE(battle()->IsBeaten(battle()->GetBattle().user));
    game.sent();
    // Asks past the window, straight at the logic, which has to refuse a beaten opponent by
    // itself.
    my<Player_ModeBattles>()->AttackConsortiaBattle(battle()->GetBattle().user, false);
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity) << "nobody is beaten twice";
}

TEST_F(AllianceBattle, WhoeverLosesGetsBackWhomHeHasSent) {
    const int before = soldiersAtHome();
    attack();
    land(5);
    game.run(20);
    end();
    ASSERT_TRUE(isReported());
    EXPECT_EQ(mine()["points"].asInt(), 0);
    EXPECT_EQ(battle()->GetInfo().used, 0) << "a defeat costs no challenge";
    EXPECT_EQ(soldiersAtHome(), before);
    EXPECT_EQ(soldiersAtServer(game), before);
}

TEST_F(AllianceBattle, WhoLosesAgainAndAgainBringsTheDefenderPointsOnce) {
    // Plays the attacker as user 9001 without a fight on screen: the settler of this battle is
    // called directly.
    game.server->with("9001", [&](sample::Client& attacker) {
        for (int attack = 0; attack < 2; ++attack) {
            // The target is entered anew before each settling, so the second attack is as complete
            // as the first; still, one report is left.
            Json::Value& target = game.server->state["allianceBattle"]["users"][attacker.user]["target"];
            target["user"] = game.server->player()->user;
            target["stake"] = 100;
            Message result(3110, 24);
            sample::settlers().at("allianceBattle")(attacker, {.id = 1001}, result);
        }
    });
    EXPECT_GT(mine()["points"].asInt(), 0);
    EXPECT_EQ(mine()["reports"].size(), 1u);
}

TEST_F(AllianceBattle, LeavingBeforeTheFightCostsNothing) {
    attack();
    end();
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    EXPECT_FALSE(ConsortiaBattleReportFrame::m_pThis->IsShow());
    EXPECT_EQ(mine()["used"].asInt(), 0);
    EXPECT_TRUE(game.player()["fight"].isNull());
}

TEST_F(AllianceBattle, AResultThatComesTwiceCountsOnce) {
    attack();
    // A hand-made result with 30 points at offset 20. Counted twice, it would give 60 points and
    // two used challenges.
    const Message result = Message(3110, 24).set<u8>(16, 2).set<u8>(17, 1).set<i32>(20, 30);
    game.receive(result);
    game.receive(result);
    EXPECT_EQ(battle()->GetInfo().ownPoints, 30);
    EXPECT_EQ(battle()->GetInfo().used, 1);
}

TEST_F(AllianceBattle, IsOverForWhoeverLeavesHisAlliance) {
    openMembers();
    sample::Client& client = *game.server->player();
    // He is dismissed on the server while the windows are open; the client hears of it over the
    // line and must close them itself.
    sample::dismiss(*game.server, *sample::allianceOf(client), client.user);
    ASSERT_TRUE(game.runUntil([] { return !GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }));
    game.run(0.5f);
    EXPECT_FALSE(ConsortiaBattleMainFrame::m_pThis->IsShow());
    EXPECT_FALSE(ConsortiaBattleMemberNewFrame::m_pThis->IsShow());
    EXPECT_FALSE(battle()->IsHaveCBQualification());
}

// When the season is over, the list of members doesn't come back either: nobody is left to attack.
TEST_F(AllianceBattle, AFightThatOutlastsItsSeasonBringsNoPoints) {
    attack();
    land(5);
    game.run(1);
    // Fifty minutes, or 3000 seconds, on. As SetUp begins at second 60 of the hour, this is beyond
    // the season's last second, 2999.
    const i64 over = game.server->now() + Hour * 5 / 6;
    game.server->now = [over] { return over; };
    // Moves the client's side of the battle on by an hour in one step; the lines above changed the
    // server's clock alone.
    battle()->Update(float(Hour));
    end();
    ASSERT_TRUE(isReported());
    EXPECT_TRUE(game.control("ConsortiaBattleReportFrame", "CanvasCenter.LabelOutTime")->IsVisibleEx());
    EXPECT_EQ(mine()["points"].asInt(), 0);
    game.tap("ConsortiaBattleReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_TRUE(game.runUntil([] { return ConsortiaBattleMainFrame::m_pThis->IsShow(); }));
    EXPECT_FALSE(ConsortiaBattleMemberNewFrame::m_pThis->IsShow());
}

TEST_F(AllianceBattle, IsAskedForAnewWhenASilentLineHasSwallowedTheAnswer) {
    // With nullptr in place of a handler, 3102 gets no answer and the battle doesn't become valid;
    // that is why the wait below asks for IsConsortiaBattleStart.
    game.server->answer(3102, nullptr);
    ConsortiaBattleMainFrame::m_pThis->Show();
    ASSERT_TRUE(game.runUntil([] { return battle()->IsConsortiaBattleStart(); }));
    game.run(0.5f);
    game.sent();
    // Stands for the line coming back; the logic has to notice that its question is still open.
    NC::Notify(SessionResumed);
    game.run(0.5f);
    EXPECT_EQ(std::ranges::count(game.sent(), 3102), 1);
}

// A slow answer doesn't attack twice; a refusal leaves everything as it was.
TEST_F(AllianceBattle, AnAttackIsAskedForOnce) {
    openMembers();
    choose();
    // Message 3109 with 7 at offset 28 is the refusal.
    game.server->answer(3108,
                        [](sample::Client& client, const Message&) { client.send(Message(3109, 29).set<u8>(28, 7)); });
    // The answer takes two seconds, so the direct call below comes while the question from the
    // button is still open.
    sample::SlowLine::seconds = 2;
    game.sent();
    game.tap("ConsortiaBattleMemberNewFrame", "#CanvasMain.BtnBattle");
    my<Player_ModeBattles>()->AttackConsortiaBattle(9001, false);
    game.run(1);
    EXPECT_EQ(std::ranges::count(game.sent(), 3108), 1);
    game.run(5);
    // The delay isn't part of the fixture and would last into later tests.
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_EQ(mine()["used"].asInt(), 0);
}

TEST_F(AllianceBattle, RanksTheFiveAlliancesAndTheirMembers) {
    open();
    game.tap("ConsortiaBattleMainFrame", "#BtnRank");
    game.run(1);
    auto* alliances = static_cast<D_ListBox*>(game.control("ConsortiaBattleRankFrame", "#ListConsortia"));
    ASSERT_EQ(alliances->Count(), 5);
    for (int place = 0; place < 5; ++place) {
        game.tap("ConsortiaBattleRankFrame", "#ListConsortia[" + std::to_string(place) + "].CanvasCell1");
        game.run(0.5f);
        EXPECT_EQ(game.text("ConsortiaBattleRankFrame", "#CanvasRight.LabelNum1"), std::to_string(place + 1));
    }
}

TEST_F(AllianceBattle, TellsWhoCameByAndPaysWhenItIsOver) {
    open();
    // 45 minutes on, with the end another 5 minutes later: from second 60 that is 2760 and then
    // 3060, past the season's 3000.
    const i64 late = game.server->now() + 2700, over = late + 300;
    game.server->now = [late] { return late; };
    mine()["points"] = 100;
    // The points were written on the server, so the client has to ask before its windows know
    // them.
    battle()->MyRequestConsortiaBattleInfo();
    game.run(0.5f);
    game.tap("ConsortiaBattleMainFrame", "#BtnReport");
    game.run(3);
    auto* reports = static_cast<D_ListBox*>(game.control("ConsortiaBattleReportListFrame", "#CanvasMain.ListReport"));
    EXPECT_EQ(reports->Count(), 5);
    const auto letters = [&] { return game.player()["letters"].size(); };
    const auto before = letters();
    game.server->now = [over] { return over; };
    game.run(1);
    EXPECT_EQ(letters(), before + 1) << "once";
}

TEST_F(AllianceBattle, PaysAlsoWhoHasLeftHisAllianceMeanwhile) {
    open();
    mine()["points"] = 100;
    sample::Client& client = *game.server->player();
    sample::dismiss(*game.server, *sample::allianceOf(client), client.user);
    const i64 over = game.server->now() + Hour * 5 / 6;
    game.server->now = [over] { return over; };
    game.run(1);
    EXPECT_TRUE(std::ranges::any_of(game.player()["letters"], [](const Json::Value& letter) {
        return letter["title"] == "The battle of the alliances";
    }));
}

// Other alliances may be the nearest by then.
TEST_F(AllianceBattle, PaysWhoComesBackAfterThePauseForWhatHeSaw) {
    constexpr i64 LastSecond = 2999;
    open();
    mine()["points"] = 100;
    // Keys are negated powers, so the map runs from the strongest alliance to the weakest.
    std::map<i64, int> byPower;
    for (const Json::Value& alliance : sample::alliances(*game.server))
        byPower[-sample::powerOf(alliance)] = alliance["id"].asInt();
    // Replaces the opponents of alliance 2 with the four strongest others. The reward has to be
    // reckoned against these, even if a later choice would bring different ones.
    Json::Value& foes = game.server->state["allianceBattle"]["foes"]["2"] = Json::arrayValue;
    for (const auto& [power, id] : byPower)
        if (id != 2 && foes.size() < 4) foes.append(id);
    // Cuts the time to the full hour and adds 2999, one second before the season ends.
    const i64 last = game.server->now() / Hour * Hour + LastSecond;
    game.server->now = [last] { return last; };
    battle()->MyRequestConsortiaBattleInfo();
    game.run(0.5f);
    // Built the way the letter writes its goods, with the reward the client showed in the last
    // place.
    const std::string shown = "6,0," + std::to_string(battle()->GetInfo().reward);
    // 2999 + 601 = 3600: the ten minutes of pause are skipped, and the next season has begun when
    // the server looks again.
    game.server->now = [last] { return last + 601; };
    game.run(1);
    std::vector<std::string> paid;
    // Gathers the goods of each such letter, so the comparison also fails if he is paid twice.
    for (const Json::Value& letter : game.player()["letters"])
        if (letter["title"] == "The battle of the alliances") paid.push_back(letter["goods"].asString());
    EXPECT_EQ(paid, std::vector{shown});
}

TEST_F(AllianceBattle, ARallyHornBringsAllChallengesBack) {
    constexpr int Horn = 50;
    open();
    EXPECT_FALSE(game.control("ConsortiaBattleMainFrame", "#TopRight.CanvasAdd")->isVisible()) << "he has none";
    sample::giveItem(*game.server->player(), Horn, 1);
    // Three used of ten show as 7/10 once the client has asked again.
    mine()["used"] = 3;
    battle()->MyRequestConsortiaBattleInfo();
    game.run(0.5f);
    EXPECT_EQ(game.text("ConsortiaBattleMainFrame", "#TopRight.LabelCount"), "7/10");
    game.tap("ConsortiaBattleMainFrame", "#TopRight.CanvasAdd");
    game.run(0.5f);
    EXPECT_EQ(mine()["used"].asInt(), 0);
    EXPECT_EQ(sample::countOfItem(*game.server->player(), Horn), 0);
    EXPECT_EQ(game.text("ConsortiaBattleMainFrame", "#TopRight.LabelCount"), "10/10");
}

// An alliance with a player in it is offered first, however strong the alliance is.
TEST_F(AllianceBattle, PlayersMeetEachOthersAlliancesFirst) {
    constexpr int OldGuard = 12;
    const std::string user = sample::leaderOf(*sample::findAlliance(*game.server, OldGuard));
    // A key on its leader makes alliance 12 one with a player in it.
    game.server->player(user)["key"] = "played";
    open();
    EXPECT_EQ(u32(battle()->GetInfo().opponents()[0].id), u32(OldGuard));
}

TEST_F(AllianceBattle, EachCardOfTheAlliancesHasAPanel) {
    player->GetCityCenter()->level = 2;
    BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
    game.sent();
    hall->Show(EntraceTab_Alliance, false);
    game.run(0.5f);
    EXPECT_GE(std::ranges::count(game.sent(), 4300), 2) << "about both wars, of which one has a card";
    // The first pair is spelled out to give the list its type; the braces after it rely on that.
    for (const auto& [function, panel] : {std::pair(23, "FlameCanvas"), {44, "NGBBottomCanvas"}, {34, "GVGCanvas"}}) {
        D_Control* card = hall->TouchActivity(function);
        ASSERT_TRUE(card) << function;
        game.tap(card);
        game.run(0.2f);
        EXPECT_TRUE(game.control("BattleEntraceFrame", std::string("#ActivityBottom.") + panel)->isVisible()) << panel;
    }
}

TEST_F(AllianceBattle, TheOlderWindowLeadsToAnAttack) {
    ConsortiaBattleFrame::m_pThis->Show(nullptr);
    ASSERT_TRUE(game.runUntil([] { return battle()->IsConsortiaBattleValid(); }));
    game.tap("ConsortiaBattleFrame", "CanvasTab_2");
    const auto* members = static_cast<D_ListBox*>(game.control("ConsortiaBattleFrame", "CanvasRank.MemberListBox"));
    ASSERT_TRUE(game.runUntil([&] { return members->Count() == 10; }));
    game.tap("ConsortiaBattleFrame", "CanvasRank.PageCanvs.NextCanvs");
    game.run(0.5f);
    EXPECT_EQ(game.text("ConsortiaBattleFrame", "CanvasRank.PageCanvs.PageLabel").substr(0, 2), "2/");
    game.tap("ConsortiaBattleFrame", "CanvasTab_3");
    game.tap("ConsortiaBattleFrame", "CanvasTab_1");
    // The first tap chooses and the second opens; the later pairs of taps work alike.
    for (int tap = 0; tap < 2; ++tap) game.tap("ConsortiaBattleFrame", "CanvasMain.ListBoxOpponents[0].CanvasItem");
    ASSERT_TRUE(ConsortiaBattleMemberFrame::m_pThis->IsShow());
    game.run(0.5f);
    game.tap("ConsortiaBattleMemberFrame", "BtnClose");
    EXPECT_TRUE(ConsortiaBattleFrame::m_pThis->IsShow());
    for (int tap = 0; tap < 2; ++tap) game.tap("ConsortiaBattleFrame", "CanvasMain.ListBoxOpponents[3].CanvasItem");
    game.run(0.5f);
    game.tap("ConsortiaBattleMemberFrame", "BtnNextTeam");
    game.tap("ConsortiaBattleMemberFrame", "BtnLastTeam");
    game.run(0.5f);
    for (int tap = 0; tap < 2; ++tap) game.tap("ConsortiaBattleMemberFrame", "ListBoxMember[0].CanvasItem1");
    ASSERT_TRUE(game.enter(State_AllianceBattle));
}

TEST_F(AllianceBattle, ALostConnectionEndsTheAttackAndItsScreensWorkOn) {
    attack();
    reconnect(game);
    game.run(1);
    EXPECT_FALSE(ConsortiaBattleReportFrame::m_pThis->IsShow());
    EXPECT_EQ(mine()["points"].asInt(), 0);
    attack();
    land(1);
    end();
    EXPECT_TRUE(isReported());
}
