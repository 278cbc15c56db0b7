// The War for the Forts, from the battle hall to its reward.
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Forts/TerritoryBattleWatchFrame.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/Ty_UI_Fort.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Alliance.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_ScrollView.h"

using sample::Message;

namespace {

// HearthAndHome is the id of the alliance that the player joins in these tests; FortWar is the
// number by which the hall finds the war's card.
constexpr int HearthAndHome = 2, FortWar = 24;
// Both are in seconds. Noon is 20,000 whole days and twelve hours, 1,728,043,200 in all. With a
// fixed start, the war's timetable doesn't depend on the hour at which the tests run.
constexpr i64 Hour = 3600, Noon = Hour * (24 * 20'000 + 12);

// The pointer is read anew at each call, so the short lambdas given to runUntil need no capture to
// look at the war.
ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }

// A failed ASSERT leaves only this function. A caller that must stop as well wraps the call in
// ASSERT_NO_FATAL_FAILURE.
void join(Game& game) {
    RequestJoinConsortia(HearthAndHome, 0);
    ASSERT_TRUE(game.runUntil([] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }));
}
// It returns whether the map came instead of asserting it, because it is also called from lookOn
// and from tests without the fixture, which decide for themselves what a failure means.
bool enterMap(Game& game) {
    war()->GotoTerritoryWorld();
    return game.runUntil([] { return TerritoryFrame::m_pThis->IsShow(); });
}

// The fixture looks at the war from two sides. war() is what the game believes, and kept() is what
// the server has stored; a test often changes one and checks the other. The server's time is Noon
// plus later and stands still until a test moves it, so marches and fights last as long as the
// test lets them.
struct Forts : BattlesByTouch {
    void SetUp() override {
        // The lambda reads later at each call, so adding to that field moves the server's clock at
        // once. It is set before the player enters, so that the login already happens at noon.
        game.server->now = [this] { return Noon + later; };
        // Eight heroes are two more than a line-up of six needs. The test of a fallen hero looks
        // through eight places of the list.
        arm(game.player(), {1, 2, 3, 4, 5, 6, 7, 8}, 400'000);
        ASSERT_NO_FATAL_FAILURE(enter());
        ASSERT_NO_FATAL_FAILURE(join(game));
        // Tests may count on a running war from here on. Those about its end or about enrolling
        // move on from this state.
        ASSERT_TRUE(game.runUntil([] { return war()->GetPhase() == Territory_Running; }));
    }
    // The two clocks run at different speeds. With goOn(11) the server advances by eleven seconds,
    // one at a time, while the game runs for 11/30 + 1, about 1.4 seconds. The server so gets a
    // chance to act at each second instead of seeing one jump.
    void goOn(int seconds) {  // moves the server's clock and the game's
        for (int i = 0; i < seconds; ++i) {
            ++later;
            game.run(1 / 30.f);
        }
        game.run(1);
    }
    void openMap() {
        ASSERT_TRUE(enterMap(game));
        game.run(1);
    }
    // Leaves the card chosen but not entered. The callers press BtnEnter themselves, and what
    // follows depends on the war: the map while it runs, the enrolment before it, and the payment
    // of a reward after it.
    void chooseCard() {
        constexpr int HallLevel = 2;
        player->GetCityCenter()->level = HallLevel;
        BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
        hall->Show(EntraceTab_Alliance, false);
        game.run(0.5f);
        D_Control* card = hall->TouchActivity(FortWar);
        ASSERT_TRUE(card);
        game.tap(card);
        game.run(0.5f);
    }
    // Sends the line-up straight to the server, past the formation screen; the first number of
    // each pair is a hero's. It must have arrived before campOf is called, which is why this waits
    // for line-up 0 to exist.
    void setUpLineUp() {
        war()->MyRequestTySetLineup(0, {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {5, 6}, {6, 7}});
        ASSERT_TRUE(game.runUntil([] { return war()->GetTerritoryLineup(0); }));
    }
    // The line-up must exist, since the pointer isn't checked. The value changes when a march
    // arrives, so tests that need the starting place keep it in a variable.
    static int campOf(int lineup) { return war()->GetTerritoryLineup(lineup)->fort; }
    // The forts are numbered from 1, four to a row. The neighbour is the next one, but at the end
    // of a row the one before: 1 gives 2, 6 gives 7, and 4 gives 3, because 5 already lies in the
    // next row.
    static u8 beside(int fort) { return u8(fort % 4 == 0 ? fort - 1 : fort + 1); }
    // Touching a fort opens the menu of orders beside it, and the second touch picks one. The map
    // must be open.
    void order(u8 fort, const std::string& button) {
        game.tap(TerritoryFrame::m_pThis->GetFort(fort)->GetWidget());
        game.run(0.5f);
        auto* map = static_cast<D_ScrollView*>(game.control("TerritoryFrame", "MapCanvas"));
        // The menu belongs to the scrolled map, so the button is looked up through the scroll
        // view. Its visibility is checked first, so that an order which isn't offered fails here
        // under its name.
        const D_Control* ordered = map->GetControl("CanvasOperate." + button);
        ASSERT_TRUE(ordered->IsVisibleEx()) << button;
        game.tap(ordered);
        game.run(0.3f);
    }
    // Needs an open map, line-up 0 and a fort next to its camp. It returns when the fight is on
    // the screen and still undecided there.
    void watchAnAttackOn(u8 fort) {
        ASSERT_NO_FATAL_FAILURE(order(fort, "TeamCanvs1"));
        ASSERT_TRUE(game.runUntil([] { return war()->IsTerritoryLineupMoving(0); }));
        // A march to the next fort takes no longer than ten seconds, so eleven bring the line-up
        // into the fight but not to its end.
        goOn(11);
        ASSERT_TRUE(war()->IsTerritoryLineupFighting(0));
        ASSERT_NO_FATAL_FAILURE(order(fort, "WatchCanvs"));
        ASSERT_TRUE(game.enter(State_TerritoryWatch));
    }
    // The list counts from 0 and the cells from 1: place 0 picks the first hero and puts him into
    // cell 1.
    void placeHero(int place) {
        tap("TerritoryFormationFrame", FormatText("CanvasHero.ListBoxHero[%d].CanvasCell1", {place}));
        // A cell is a spot in the scene and no control with a path, so the touch goes to its
        // position.
        game.tap(SceneManager::GetInstance()->GetTerritoryScene(16)->GetCellPosition(0, place + 1));
        game.run(0.3f);
    }
    // This is the server's own record, not a copy. Writing to it changes what the server reckons
    // with, but the game's map learns of it only through a message or by being opened again.
    Json::Value& kept() { return game.server->state["fortWar"]; }
    // Seconds since noon. Some tests add to it and others set it outright, so look at which is
    // meant before changing the start value.
    i64 later = 60;
};

}  // namespace

// Goes the whole way by touch, while the other tests take shortcuts through war() where the
// screens aren't their subject.
TEST_F(Forts, AreTakenByALineUpThatMarchesThereAndTheFightIsShownAsItWasDecided) {
    ASSERT_NO_FATAL_FAILURE(chooseCard());
    tap("BattleEntraceFrame", "#CanvasBottom.BtnEnter");
    ASSERT_TRUE(game.runUntil([&] { return isShown("TerritoryFrame"); }));
    game.run(1);

    tap("TerritoryFrame", "TeamCanvas");
    ASSERT_TRUE(game.enter(State_TerritoryFormation));
    game.run(1);
    for (int i = 0; i < 6; ++i) placeHero(i);
    EXPECT_EQ(game.text("TerritoryFormationFrame", "#TopInfo.NumCanvas.num1"), "6");
    tap("TerritoryFormationFrame", "HomeCanvas.CloseImg");
    // Two things are awaited, since the map can be back on the screen without the line-up being
    // stored, and campOf needs the latter.
    ASSERT_TRUE(game.runUntil([&] { return isShown("TerritoryFrame") && war()->GetTerritoryLineup(0); }));
    game.run(1);

    const u8 fort = beside(campOf(0));
    ASSERT_NO_FATAL_FAILURE(watchAnAttackOn(fort));
    // A copy of the server's record of this fight, so nothing that the server stores later can
    // change what the screen is compared with.
    const Json::Value video = kept()["videos"][std::to_string(fort)][0];
    const auto status = [] { return TerritoryBattleWatchFrame::m_pThis->GetStatus(); };
    ASSERT_TRUE(game.runUntil([&] { return status() == TerritoryBattle_Battle; }));
    int frames = 0;
    ASSERT_TRUE(game.runUntil([&] {
        // Read at each look while the fight goes on, so what remains is the last count before its
        // end. In spite of the method's name, the value is compared with a number of frames.
        if (status() == TerritoryBattle_Battle) frames = SceneBattleProcessor::Instance()->GetCurrFPS();
        return status() != TerritoryBattle_Battle;
    }));
    // If the record says 900 frames, 898 to 902 will do, because the last look can miss the very
    // end by a little.
    EXPECT_NEAR(frames, video["frames"].asInt(), 2) << "the referee has seen the same fight";
    // The server's clock has stood still while the fight was shown. It is moved well past the end
    // of the fight before the result is awaited.
    later += 200;
    ASSERT_TRUE(game.runUntil([&] { return status() == TerritoryBattle_End; }));
    EXPECT_EQ(game.text("TerritoryBattleWatchFrame", "CanvasWinFlag.LabelName"),
              war()->GetTyConsortiaByID(HearthAndHome)->Name());
    tap("TerritoryBattleWatchFrame", "CanvasWinFlag.BtnExit");
    ASSERT_TRUE(game.runUntil([&] { return isShown("TerritoryFrame"); }));
    EXPECT_EQ(war()->GetTerritoryFort(fort)->owner, war()->GetConsortiaID());
}

TEST_F(Forts, AFightWhoseTimeIsOverEndsAlsoIfItsLightningDoesnt) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    ASSERT_NO_FATAL_FAILURE(setUpLineUp());
    ASSERT_NO_FATAL_FAILURE(watchAnAttackOn(beside(campOf(0))));
    TerritoryBattleWatchFrame* screen = TerritoryBattleWatchFrame::m_pThis;
    const auto isFighting = [=] { return screen->GetStatus() == TerritoryBattle_Battle; };
    ASSERT_TRUE(game.runUntil(isFighting));
    // Update is called directly, so nothing that needs a drawn frame can finish, the lightning
    // included. The fight has to end by its time alone. Ten calls are the limit, so a fight that
    // goes on fails the check below instead of holding the test forever.
    for (int second = 0; second < 10 && isFighting(); ++second) screen->Update(1000);  // no frame passes meanwhile
    EXPECT_FALSE(isFighting());
}

TEST_F(Forts, AreReachedThroughOwnOnesAndLeadersCallTheOthersThere) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    ASSERT_NO_FATAL_FAILURE(setUpLineUp());
    // The three forts lie in one line with near in the middle: camp 1 gives 2 and 3, camp 4 gives
    // 3 and 2. This holds because the camp lies at the end of a row.
    const u8 near = beside(campOf(0)), far = u8(2 * near - campOf(0));
    // The new owner is entered twice. The server needs it in its record to let the line-up pass,
    // and the game needs the message to offer the order. In that message of 28 bytes the fort
    // stands at byte 16 and its owner at byte 24.
    kept()["forts"][std::to_string(near)]["owner"] = HearthAndHome;
    game.receive(Message(3224, 28).set<u8>(16, near).set<u32>(24, HearthAndHome));
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(order(far, "TeamCanvs1"));
    ASSERT_TRUE(game.runUntil([] { return war()->IsTerritoryLineupMoving(0); }));
    // The first of two marches. The order named only the far fort, so after eleven seconds he
    // stands in the near one and must already be moving again without another order.
    goOn(11);
    EXPECT_EQ(campOf(0), near);
    ASSERT_TRUE(war()->IsTerritoryLineupMoving(0)) << "he goes on by himself";
    goOn(11);
    EXPECT_EQ(campOf(0), far);

    // Calling the others is a leader's right, so the server makes the player one, and the test
    // waits until the game has heard of it.
    sample::lead(*game.server, *sample::findAlliance(*game.server, HearthAndHome), game.server->player()->user);
    ASSERT_TRUE(game.runUntil([] { return war()->IsHaveTyRallyQualification(); }));
    // The same button is pressed twice: the first time the call must name the near fort, the
    // second time 0, which means no call. The cast to u8 gives both values one type, which the
    // braces need.
    for (u8 called : {near, u8(0)}) {  // calling a second time ends the call
        ASSERT_NO_FATAL_FAILURE(order(near, "RallyCanvs"));
        EXPECT_TRUE(game.runUntil([=] { return war()->GetEntered().rally == called; }));
    }
}

TEST_F(Forts, AWarEndsWithItsPlacesAndAReward) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    // Set and not added: one second more than half an hour after noon, when this war is over.
    later = 1801;
    ASSERT_TRUE(game.runUntil([&] { return isShown("TerritoryResultFrame"); }));
    game.run(1);
    tap("TerritoryResultFrame", "BtnExit");
    EXPECT_TRUE(isShown("GameFrame"));
    EXPECT_FALSE(isShown("TerritoryFrame"));
    ASSERT_GT(war()->GetTimeInfo().reward, 0);
    // Read before the card is entered, because entering is what pays the reward. Afterwards the
    // server's fortReward must be 0, so that it can't be paid twice.
    const int credit = game.player()["credit"].asInt();
    ASSERT_NO_FATAL_FAILURE(chooseCard());
    tap("BattleEntraceFrame", "#CanvasBottom.BtnEnter");
    game.run(1);
    EXPECT_GT(game.player()["credit"].asInt(), credit);
    EXPECT_EQ(game.player()["fortReward"].asInt(), 0);
}

TEST_F(Forts, BringPointsAlsoForTheTimeThatNobodyWasThere) {
    // Fort 6 is the second of the second row, an inner one. It brings four points for each ten
    // seconds, so sixty parts, or 600 seconds, are worth 240.
    constexpr int InTheMiddle = 6, Points = 4, Parts = 60;  // of ten seconds each
    ASSERT_NO_FATAL_FAILURE(openMap());
    kept()["forts"][std::to_string(InTheMiddle)]["owner"] = HearthAndHome;
    // A reference into the server's state: the number taken from it now is the old score, and the
    // same name read after the jump gives the new one.
    const Json::Value& score = kept()["alliances"][std::to_string(HearthAndHome)]["score"];
    const int before = score.asInt();
    // Ten minutes pass in a single jump. The server has to make up for the sixty parts it didn't
    // see one by one. More than 240 points are allowed, fewer aren't.
    later += 10 * Parts;
    game.run(0.5f);
    EXPECT_GE(score.asInt(), before + Points * Parts);
}

TEST_F(Forts, HisOwnPlaceIsShownBesideEachAlliancesMembers) {
    constexpr const char *Ranking = "TerritoryRankNewFrame", *Place = "#SelfInfo.SelfRankInfo.LabelSelfRank";
    ASSERT_NO_FATAL_FAILURE(openMap());
    tap("TerritoryFrame", "RankCanvas");
    // Taken before a tab is touched. The four tabs list different alliances, but this line about
    // the player himself must read the same under each.
    const std::string place = game.text(Ranking, Place);
    for (int alliance = 1; alliance <= 4; ++alliance) {
        tap(Ranking, FormatText("#TabAllince.BtnTab%d", {alliance}));
        EXPECT_EQ(game.text(Ranking, Place), place);
    }
}

// Here neither side can beat the other before the time is up.
TEST_F(Forts, WhoHasntWonInTimeGoesHomeAlive) {
    // The first number of a drawn property is its kind and the second its amount. With 500,000
    // more HP the hero outlasts the time of a fight.
    constexpr int Hero = 6, HP = 0, Plenty = 500'000;
    ASSERT_NO_FATAL_FAILURE(openMap());
    Json::Value& drawn = game.player()["artifacts"]["106"]["drawn"][0];
    drawn[0] = HP;
    drawn[1] = Plenty;
    war()->MyRequestTySetLineup(0, {std::pair(Hero, 2)});
    ASSERT_TRUE(game.runUntil([] { return war()->GetTerritoryLineup(0); }));
    const int camp = campOf(0);
    const std::string fort = std::to_string(beside(camp));
    // Camps lie in the corners of the four by four map, so the opposite one is 17 less the number:
    // 1 and 16, 4 and 13. Its owner is certainly another alliance.
    const Json::Value foes = kept()["forts"][std::to_string(17 - camp)]["owner"];  // from the opposite corner
    Json::Value& other = game.server->player("9001");
    other["alliance"] = foes;
    // The defender gets the same heroes and artifacts, so he is as hard to beat as the attacker.
    for (const char* same : {"heroes", "artifacts"}) other[same] = game.player()[same];
    const Json::Value& own = kept()["users"][game.server->player()->user];
    // A copy, made after the line-up was stored and before it marches. Only the alliance and the
    // place are changed in it. The name own still refers to the live record, which is checked at
    // the end.
    Json::Value defence = own;
    defence["alliance"] = foes;
    defence["lineups"][0]["fort"] = beside(camp);
    kept()["users"]["9001"] = defence;
    // The fort must belong to the defender's alliance, or the march would not be an attack on it.
    kept()["forts"][fort]["owner"] = foes;

    war()->MyRequestTerritoryMove(0, beside(camp));
    ASSERT_TRUE(game.runUntil([] { return war()->IsTerritoryLineupMoving(0); }));
    goOn(11);
    ASSERT_TRUE(war()->IsTerritoryLineupFighting(0));
    // More than the time of a fight. Without a winner the line-up returns to its camp, the fort
    // keeps its owner, and the one hero is neither missing from the line-up nor listed as dead.
    later += 200;
    ASSERT_TRUE(game.runUntil([=] { return campOf(0) == camp; }));
    EXPECT_EQ(kept()["forts"][fort]["owner"], foes);
    EXPECT_EQ(own["lineups"][0]["heroes"].size(), 1u);
    EXPECT_TRUE(own["dead"].empty());
}

// Lightning strikes the attackers down.
TEST_F(Forts, AWatchedFightThatTakesTooLongEnds) {
    constexpr float TooLong = 1000;
    ASSERT_NO_FATAL_FAILURE(openMap());
    ASSERT_NO_FATAL_FAILURE(setUpLineUp());
    ASSERT_NO_FATAL_FAILURE(watchAnAttackOn(beside(campOf(0))));
    const auto fights = [] { return TerritoryBattleWatchFrame::m_pThis->GetStatus() == TerritoryBattle_Battle; };
    ASSERT_TRUE(game.runUntil(fights));
    // One call takes the screen past the time limit. The fight still counts as going on, because
    // the attackers must first be struck down, and that needs the frames which runUntil lets pass.
    TerritoryBattleWatchFrame::m_pThis->Update(TooLong);
    EXPECT_TRUE(fights()) << "the attackers are still there";
    EXPECT_TRUE(game.runUntil([&] { return !fights(); }));
    // A hero without a node counts as gone, just like one whose node is hidden.
    const auto stands = [](const Hero* hero) { return hero->node && hero->node->isVisible(); };
    EXPECT_TRUE(std::ranges::none_of(GetBattleWatchPlayer()->GetAttackHeroes(), stands));
}

// The war ends while the player watches a fight, or sets up heroes.
TEST_F(Forts, AWarEndsWhereverHeIs) {
    // Both rounds use the same game. The second starts only when the next war runs, which the last
    // step of the first round brings about.
    for (const E_Game_State place : {State_TerritoryWatch, State_TerritoryFormation}) {
        ASSERT_TRUE(game.runUntil([] { return war()->GetPhase() == Territory_Running; }));
        ASSERT_NO_FATAL_FAILURE(openMap());
        if (place == State_TerritoryWatch) {
            ASSERT_NO_FATAL_FAILURE(setUpLineUp());
            ASSERT_NO_FATAL_FAILURE(watchAnAttackOn(beside(campOf(0))));
        } else {
            war()->GotoTerritoryFormation();
        }
        ASSERT_TRUE(game.enter(place));
        // Half an hour is 1800 seconds. In the first round the clock then stands at 60 + 11 + 1800
        // = 1871, past the end of the war.
        later += Hour / 2;
        ASSERT_TRUE(game.runUntil([&] { return isShown("TerritoryResultFrame"); }));
        game.run(1);
        tap("TerritoryResultFrame", "BtnExit");
        EXPECT_EQ(Game::state(), State_HomeCity);
        EXPECT_TRUE(isShown("GameFrame")) << place;
        // None of the three may be left behind the city, whichever of them was open when the war
        // ended.
        for (const char* screen : {"TerritoryFrame", "TerritoryFormationFrame", "TerritoryBattleWatchFrame"})
            EXPECT_FALSE(isShown(screen)) << screen;
        later += Hour / 2;  // the next war begins
    }
}

TEST_F(Forts, ALineUpThatIsSavedSlowlyIsntLost) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    war()->GotoTerritoryFormation();
    ASSERT_TRUE(game.enter(State_TerritoryFormation));
    game.run(1);
    placeHero(0);
    // Answers now take two seconds, so the player is back at the first team before his line-up has
    // been confirmed.
    sample::SlowLine::seconds = 2;
    for (const char* team : {"CanvasTeam1", "CanvasTeam"})  // looks at the next team, and comes back
        tap("TerritoryFormationFrame", std::string("TeamSetCanvas.") + team);
    // The delay is static and would slow down the tests after this one if it weren't taken back.
    sample::SlowLine::seconds = 0;
    EXPECT_TRUE(game.runUntil([&] { return game.text("TerritoryFormationFrame", "#TopInfo.NumCanvas.num1") == "1"; }));
}

TEST_F(Forts, APickedHeroMayJoinAnotherLineUp) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    war()->GotoTerritoryFormation();
    ASSERT_TRUE(game.enter(State_TerritoryFormation));
    game.run(1);
    tap("TerritoryFormationFrame", "CanvasHero.ListBoxHero[0].CanvasCell1");
    // The hero stays picked while the team is changed, so the touch on the cell below puts him
    // into the second line-up and its count becomes 1.
    tap("TerritoryFormationFrame", "TeamSetCanvas.CanvasTeam1");
    game.tap(SceneManager::GetInstance()->GetTerritoryScene(16)->GetCellPosition(0, 1));
    game.run(0.3f);
    EXPECT_EQ(game.text("TerritoryFormationFrame", "#TopInfo.NumCanvas.num1"), "1");
}

TEST_F(Forts, WhoFallsLeavesTheLineUpThatIsShown) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    ASSERT_NO_FATAL_FAILURE(setUpLineUp());
    war()->GotoTerritoryFormation();
    ASSERT_TRUE(game.enter(State_TerritoryFormation));
    game.run(1);
    // The news is made from the line-up that the game holds, with its count lowered from six to
    // five. To the game that means the last hero has fallen.
    sample::Filled<MSG_RESP_TERRITORY_UPDATE_LINEUP> news({.lineup = *war()->GetTerritoryLineup(0), .pets = {}});
    --news->lineup.count;
    game.receive(news);
    game.run(0.5f);
    EXPECT_EQ(game.text("TerritoryFormationFrame", "#TopInfo.NumCanvas.num1"), "5");
    int fallen = 0;
    for (int place = 0; place < 8; ++place)
        fallen += game.control("TerritoryFormationFrame",
                               FormatText("CanvasHero.ListBoxHero[%d].CanvasCell1.ImgDeath", {place}))
                      ->isVisible();
    EXPECT_EQ(fallen, 1) << "the list marks him";

    // The player's own line-ups are numbered from 0, so this index is one past the last of them.
    // The count falls between the two messages, as if a hero had died there, and the number on the
    // screen must not follow.
    news->lineup.index = TerritoryLineups;  // the one that the player doesn't set up
    game.receive(news);
    --news->lineup.count;
    game.receive(news);
    game.run(0.5f);
    EXPECT_EQ(game.text("TerritoryFormationFrame", "#TopInfo.NumCanvas.num1"), "5");
    // Empties the list of sent messages, so that the count below covers only what closing the
    // screen sends. Message 3208 is the one that saves a line-up.
    game.sent();
    tap("TerritoryFormationFrame", "HomeCanvas.CloseImg");
    EXPECT_EQ(std::ranges::count(game.sent(), 3208), 0) << "there is nothing to save";
}

TEST_F(Forts, TheMapStaysWhenCoveredAndGoesWithTheAlliance) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    // The whole list of open screens is compared later, so a screen that is lost or left over
    // under the alliance's window is noticed, not only the map.
    const std::vector<std::string> before = game.screens();
    ConsortiaNewMainFrame::m_pThis->Show();
    game.run(0.5f);
    EXPECT_FALSE(isShown("GameFrame"));
    ConsortiaNewMainFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_EQ(game.screens(), before);

    // The alliance removes him on the server while his map is open. The game has to leave the map
    // by itself.
    sample::dismiss(*game.server, *sample::findAlliance(*game.server, HearthAndHome), game.server->player()->user,
                    sample::Log_Removed);
    EXPECT_TRUE(game.runUntil([&] { return isShown("GameFrame") && !isShown("TerritoryFrame"); }));
    EXPECT_TRUE(game.server->state["fortWar"]["users"].empty()) << "nothing of his defends its forts";
}

TEST_F(Forts, AnAllianceEnrolsForAnHourAndFightsUntilThen) {
    Json::Value& alliance = *sample::findAlliance(*game.server, HearthAndHome);
    sample::lead(*game.server, alliance, game.server->player()->user);
    // The war is asked for before the alliance has enrolled. Nothing may open, even though the
    // player leads it.
    war()->GotoTerritoryWorld();
    game.run(2);
    EXPECT_FALSE(isShown("TerritoryFrame")) << "it hasn't enrolled";
    ASSERT_TRUE(game.runUntil([] { return war()->GetPhase() == Territory_Enrolling; }));
    // Remembered before the player enrols. Index 1 belongs to CanvasItem1, which is ticked below,
    // so exactly this number must grow by one.
    const int enrolled = war()->GetTimeInfo().enrolled[1];
    ASSERT_NO_FATAL_FAILURE(chooseCard());
    tap("BattleEntraceFrame", "#CanvasBottom.BtnEnter");
    tap("TerritoryEnrollFrame", "CanvasItems.CanvasItem1.CheckCanvs");
    tap("TerritoryEnrollFrame", "OKCanvs");
    ASSERT_TRUE(game.runUntil([] { return war()->GetPhase() == Territory_Running; }));
    EXPECT_EQ(war()->GetTimeInfo().enrolled[1], enrolled + 1);
    // Counted from noon: 4 * 3600 + 60 = 14,460 seconds. An hour later the war must be over and
    // the next enrolment open.
    later = 4 * Hour + 60;  // the second hour of the war
    game.run(1);
    EXPECT_EQ(war()->GetPhase(), Territory_Running);
    EXPECT_TRUE(enterMap(game));
    later = 5 * Hour + 60;
    ASSERT_TRUE(game.runUntil([] { return war()->GetPhase() == Territory_Enrolling; }));
}

TEST_F(Forts, AreAsTheyAreNowAfterALostConnection) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    ASSERT_NO_FATAL_FAILURE(setUpLineUp());
    const u8 fort = beside(campOf(0));
    ASSERT_NO_FATAL_FAILURE(order(fort, "TeamCanvs1"));
    ASSERT_TRUE(game.runUntil([] { return war()->IsTerritoryLineupMoving(0); }));
    // The march is under way when the line breaks. The arrival, the fight and its end then happen
    // on the server while the map is closed.
    reconnect(game);
    goOn(11);
    later += 200;
    game.run(1);
    EXPECT_FALSE(isShown("TerritoryFrame"));
    ASSERT_NO_FATAL_FAILURE(openMap());
    EXPECT_EQ(war()->GetTerritoryFort(fort)->owner, war()->GetConsortiaID());
    EXPECT_EQ(campOf(0), fort);
    // One record of a fight shows that the new connection didn't make him march or fight a second
    // time.
    EXPECT_EQ(kept()["videos"][std::to_string(fort)].size(), 1u) << "he has fought once";
}

TEST_F(Forts, AnAnswerThatComesTooLateLeadsNowhere) {
    constexpr int Patience = 31;
    // The answer is held back for 34 seconds. The game runs for 31 and then for 5 more, 36 in all,
    // so it has arrived when the map is looked for.
    sample::SlowLine::seconds = Patience + 3;
    war()->GotoTerritoryWorld();
    game.run(Patience);
    sample::SlowLine::seconds = 0;
    game.run(5);
    EXPECT_FALSE(isShown("TerritoryFrame"));
    // The request that was given up must not stand in the way of a new one.
    EXPECT_TRUE(enterMap(game));
}

TEST_F(Forts, WhatDoesntFitHarmsNothing) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    ASSERT_NO_FATAL_FAILURE(setUpLineUp());
    // Pairs of a message's id and its length in bytes. The lengths are right and only the contents
    // are nonsense, so the messages get as far as the code that reads their fields.
    constexpr std::pair<u16, u16> Messages[] = {{3224, 28},  {3233, 168}, {3250, 48},  {3209, 164}, {3211, 20},
                                                {3213, 292}, {3215, 20},  {3219, 544}, {3221, 850}, {3234, 20},
                                                {3244, 270}, {3125, 928}, {3239, 516}, {3205, 796}, {3206, 876}};
    for (const auto& [id, length] : Messages)
        for (u8 lie : {0xff, 0x7f, 0x01}) {
            Message message(id, length);
            // The first eight bytes stay as Message made them, so the game still recognises what
            // it has received.
            for (size_t at = 8; at < length; ++at) message.set<u8>(at, lie);
            // With another value here the answer would be a refusal, and the rest of its contents
            // would go unread.
            if (id == 3205) message.set<u8>(24, 0);  // the answer that lets the player in
            game.receive(message);
            game.run(0.1f);
        }
    for (const char* screen : {"RankCanvas", "TeamCanvas"})
        if (isShown("TerritoryFrame")) tap("TerritoryFrame", screen);
    game.run(1);
}

TEST_F(Forts, AreShownAsTheyAreNowIfAFightBeginsWhileTheMapOpens) {
    ASSERT_NO_FATAL_FAILURE(openMap());
    ASSERT_NO_FATAL_FAILURE(setUpLineUp());
    const u8 fort = beside(campOf(0));
    war()->MyRequestTerritoryMove(0, fort);
    ASSERT_TRUE(game.runUntil([] { return war()->IsTerritoryLineupMoving(0); }));
    tap("TerritoryFrame", "HomeCanvas");
    war()->GotoTerritoryWorld();
    // The server already counts him as present, but the map isn't on the screen yet. The fight has
    // to begin in this gap.
    ASSERT_TRUE(game.runUntil([] { return war()->GetEntered().isThere; }));
    later += 10;
    // A single step is enough for the server to start the fight and too short for the map to open.
    // The two assertions after it make sure that the gap was hit; otherwise the test would prove
    // nothing.
    game.step();
    ASSERT_TRUE(kept()["forts"][std::to_string(fort)]["ends"].asInt64());
    ASSERT_FALSE(isShown("TerritoryFrame"));
    ASSERT_TRUE(game.runUntil([&] { return isShown("TerritoryFrame"); }));
    game.run(1);
    EXPECT_TRUE(war()->GetTerritoryFort(fort)->inBattle);
    EXPECT_TRUE(war()->IsTerritoryLineupFighting(0));
}

// ---- two games

// The other player: a member who sees who holds the fort after the fight.
static void lookOn(Game& game) {
    game.enterCity();
    join(game);
    ASSERT_TRUE(enterMap(game));
    // Forts of type 1 don't count. One other fort in the alliance's hands is enough.
    const auto holds = [] {
        int held = 0;
        for (const T_Ty_FortData& fort : war()->GetMap().forts)
            held += fort.type != 1 && war()->GetTerritoryFort(fort.id)->owner == HearthAndHome;
        return held > 0;
    };
    // The second wait starts only if the first has run out. The other game needs that time to
    // march and to win.
    EXPECT_TRUE(game.runUntil(holds) || game.runUntil(holds));
}

TEST(TwoGames, SeeTheSameForts) {
    Visitor visitor(lookOn);
    Game game;
    i64 later = 60;
    game.server->now = [&] { return Noon + later; };
    arm(game.player(), {1, 2, 3, 4, 5, 6}, 400'000);
    game.enterCity();
    join(game);
    ASSERT_TRUE(enterMap(game));
    visitor.come(game);
    war()->MyRequestTySetLineup(0, {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {5, 6}, {6, 7}});
    ASSERT_TRUE(game.runUntil([] { return war()->GetTerritoryLineup(0); }));
    const int camp = war()->GetTerritoryLineup(0)->fort;
    // Stays tied to the server's state, so its size grows when the visitor enters the war.
    // Marching before that would let him miss the change.
    const auto& users = game.server->state["fortWar"]["users"];
    ASSERT_TRUE(game.runUntil([&] { return users.size() == 2; })) << "he has come";
    // The same neighbour as in Forts::beside, which this test can't use without the fixture.
    const int fort = camp % 4 == 0 ? camp - 1 : camp + 1;
    war()->MyRequestTerritoryMove(0, u8(fort));
    // The condition also drives the game. Each look moves the clock by one second until the fort
    // is taken; after that it stands still, and the test waits for the visitor to finish.
    ASSERT_TRUE(game.runUntil([&] {
        // Otherwise the war could be over before the visitor has looked.
        if (war()->GetTerritoryFort(fort)->owner != HearthAndHome) ++later;
        game.run(0.1f);
        return visitor.hasLeft();
    }));
}

TEST_F(Forts, TheirTimeCanBeAskedForAgainAfterASilentLine) {
    constexpr u16 Ask = 3200;
    game.server->answer(Ask, nullptr);
    war()->MyRequestTerritoryTime();
    game.run(0.5f);
    // Drops what was sent so far, so the count at the end sees only the second question. If the
    // first one were still being waited for after the new connection, that question would never go
    // out.
    game.sent();
    takeUpLine(game);
    war()->MyRequestTerritoryTime();
    game.run(0.5f);
    EXPECT_EQ(std::ranges::count(game.sent(), Ask), 1);
}
