// The championship, from the line-up to what a season brings.
#include "Classes/DBC/StaticDB_Championship.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Arena/HeroChampionshipBattleFrame.h"
#include "Classes/UI/Arena/HeroChampionshipEditFrame.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Arena/HeroChampionshipRankFrame.h"
#include "Classes/UI/Battle/InterludeBattleFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/Arena/Contest.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_EditBox.h"

using sample::Message;

namespace {

// Plays the hero championship through its screens by taps and compares what the player sees with
// the server's own record. A tap becomes a request to the sample server, which changes the JSON
// that kept() returns and answers; the answer updates the client's copy, read through state and
// info(). Tests write to kept() to prepare a case, and the client learns of it with the next
// answer. A battle needs a saved line-up, so setUp() and save() come before attack(). The server's
// clock stands still at the second given to at() until at() is called again.
constexpr const char *Hub = "HeroChampionshipFrame", *Editor = "HeroChampionshipEditFrame",
                     *Battle = "HeroChampionshipBattleFrame";

struct Championship : Contest {
    void SetUp() override {
        // The clock is set before the city is entered, so that the first answers already belong to
        // second 60 of the season.
        at(60);
        arm(game.player(), {1, 4, 6, 7}, 8'000);
        game.enterCity();
        enter();
    }
    void enter() {
        HeroChampionshipFrame::m_pThis->Show(true);
        game.run(1);
    }
    // Puts the first heroes of the list on these cells.
    void setUp(const std::vector<int>& cells) {
        // The framework runs SetUp by itself, while setUp is called by the tests. A failed
        // ASSERT_TRUE leaves just this helper, not the test that called it.
        game.tap(Hub, "CanvasMain.BtnFormation");
        ASSERT_TRUE(game.enter(State_ChampionshipLineUp));
        game.run(0.5f);
        // A hero is chosen by his row and then put down by a touch: cells {2, 5} put row 0 on cell
        // 2 and row 1 on cell 5.
        for (size_t i = 0; i < cells.size(); ++i) {
            game.tap(Editor, FormatText("CanvasBottom.ListBoxHero[%d].CanvasCell1", {i}));
            touch(cells[i]);
        }
    }
    // The court belongs to the scene and not to the screen's controls, so the tap goes to a
    // position instead of a control's name.
    void touch(int cell) { game.tap(SceneManager::GetInstance()->GetTerritoryScene(16)->GetCellPosition(1, cell)); }
    // The half second lets the server's answer arrive before the way back is tapped. With an
    // unsaved line-up that tap would raise FormationAlertFrame instead of leading to the city.
    void save() {
        game.tap(Editor, "CanvasSave");
        game.run(0.5f);
        game.tap(Editor, "CanvasBack");
        ASSERT_TRUE(game.enter(State_HomeCity));
        game.run(1);
    }
    // When this returns, the server has already decided and counted the battle, though the game
    // has yet to show it.
    void attack() {
        game.tap(Hub, "CanvasMain.BtnBattle");
        ASSERT_TRUE(game.enter(State_ChampionshipWatch));
    }
    // runUntil gives up after a while, and a battle may outlast one wait. The chain waits up to
    // four times and stops at the first success.
    bool isOver() {
        const auto over = [&] { return game.control(Battle, "CanvasReport")->isVisible(); };
        return game.runUntil(over) || game.runUntil(over) || game.runUntil(over) || game.runUntil(over);
    }
    // A reference into the server's record: writing to it changes what the server knows, but not
    // what info() returns until the next answer.
    Json::Value& kept() { return game.player()["championship"]; }
    const MSG_RESP_HERO_CHAMPIONSHIP_INFO& info() { return state->GetInfo(); }

    Player_HeroChampionship* state = Player_HeroChampionship::m_pThis;
};

}  // namespace

TEST_F(Championship, PricesAreCountedFromTheEndAndTiersFoundByTheirPoints) {
    const int count = int(StaticDB::GetChampionshipPurchases());
    ASSERT_GT(count, 1);
    // The argument is the number of purchases left, not of those made. With three allowed, the
    // first would cost GetBuyCashNum(3) and the last GetBuyCashNum(1).
    EXPECT_LT(StaticDB::GetBuyCashNum(count), StaticDB::GetBuyCashNum(1)) << "the first is the cheapest";
    EXPECT_EQ(StaticDB::GetBuyCashNum(0), 0);
    EXPECT_EQ(StaticDB::GetBuyCashNum(count + 1), 0);
    EXPECT_FALSE(StaticDB::HeroCampIsInChampCampType(77, 1));
    // 65546 becomes 10 when it is cut to 16 bits, so a lookup that narrows its key could return
    // the item of segment 10 here.
    EXPECT_EQ(StaticDB::GetChampionshipSegmentItem(65536 + 10), nullptr);
}

TEST_F(Championship, ALineUpIsKeptOnceTheServerHasIt) {
    setUp({2, 5});
    // Without a handler the request stays unanswered, and the client must not take the line-up for
    // saved on its own.
    game.server->answer(3652, nullptr);
    game.tap(Editor, "CanvasSave");
    game.run(0.5f);
    EXPECT_TRUE(state->GetTeam().empty());
    game.server->answer(3652, sample::answers().at(3652));
    game.run(20);  // the button waits for its answer
    game.tap(Editor, "CanvasSave");
    game.run(0.5f);
    EXPECT_EQ(state->GetTeam().size(), 2u);
    EXPECT_EQ(game.player()["championshipTeam"].size(), 2u);
    game.tap(Editor, "CanvasBottom.ListBoxHero[0].CanvasCell1");  // takes the hero out
    game.tap(Editor, "CanvasBack");
    game.run(0.5f);
    EXPECT_EQ(game.screens().back(), "FormationAlertFrame") << "it isn't saved";
}

TEST_F(Championship, WhoTakesOneHeroOutHasNoneChosen) {
    setUp({2, 5});
    // This chooses the hero on cell 2. Were he still chosen after the other has gone, the touch on
    // the empty cell 5 would move him there.
    touch(2);
    game.tap(Editor, "CanvasBottom.ListBoxHero[1].CanvasCell1");  // takes the other hero out
    touch(5);
    game.tap(Editor, "CanvasSave");
    game.run(0.5f);
    ASSERT_EQ(state->GetTeam().size(), 1u);
    EXPECT_EQ(state->GetTeam()[0].cell, 2) << "he hasn't moved";
}

// The referee has decided the battle before the game shows it, and the game must show the same battle.
TEST_F(Championship, ABattleIsShownAsItWasDecidedAndCountsOnce) {
    setUp({1, 2, 3});
    save();
    const int chips = game.player()["heroClips"].asInt();
    // A higher tier than before is the sign of a victory: from 6, a 7 means won, and 6 or less
    // means lost.
    kept()["tier"] = 6;
    std::vector<std::pair<bool, bool>> fights;
    for (int i = 0; i < 2; ++i) {
        const int before = kept()["tier"].asInt();
        attack();
        const bool won = kept()["tier"].asInt() > before;
        // This must come before isOver(), because it counts the living heroes while the battle
        // runs and has nothing to count afterwards.
        EXPECT_EQ(isWonAsShown(), won);
        ASSERT_TRUE(isOver());
        EXPECT_EQ(game.control(Battle, "CanvasReport.CanvasWin")->isVisible(), won);
        game.tap(Battle, "CanvasReport.BtnExit");
        ASSERT_TRUE(game.runUntil([] { return HeroChampionshipFrame::m_pThis.Shown(); }));
        game.run(1);
    }
    // Two battles were fought, so exactly two are gone, although each was decided on the server
    // and then shown by the game.
    EXPECT_EQ(info().battles, StaticDB::GetChampionshipBattles() - 2);
    EXPECT_GT(game.player()["heroClips"].asInt(), chips);
}

TEST_F(Championship, WhoWaitsInTheHubGetsTheNextDaysBattles) {
    constexpr int Day = 300;
    // The record counts the battles fought today, while info() counts those that are left, so the
    // full number here means none there.
    kept()["today"]["battles"] = StaticDB::GetChampionshipBattles();
    enter();
    RequestHeroChampionshipInfo();
    // The zero must be seen first, or the last check could pass on the count from before the
    // change.
    ASSERT_TRUE(game.runUntil([this] { return !info().battles; }));
    // The same second of the next day. The test sends no request after this, so the hub has to ask
    // by itself.
    at(60 + Day);
    EXPECT_TRUE(game.runUntil([this] { return info().battles == StaticDB::GetChampionshipBattles(); }));
}

TEST_F(Championship, ItStaysOpenWhileLineUpsAreLocked) {
    constexpr int Locked = 2700;
    at(Locked - 10);
    RequestFunctionState();
    // The server's clock stays at 2690 while the game runs twelve seconds on, two more than were
    // left until 2700.
    game.run(12);
    EXPECT_FALSE(game.control(Hub, "CanvasMain.CanvasWaiting")->isVisible());
}

TEST_F(Championship, TheCurtainsButtonTurnsBack) {
    setUp({2});
    save();
    // With this request unanswered no battle can begin, and the curtain stays down long enough to
    // be tapped.
    game.server->answer(3652, nullptr);
    game.tap(Hub, "CanvasMain.BtnBattle");
    game.run(4);
    ASSERT_TRUE(InterludeBattleFrame::m_pThis.Shown());
    game.tap("InterludeBattleFrame", "CanvasBack");
    game.run(1);
    EXPECT_FALSE(InterludeBattleFrame::m_pThis.Shown());
    EXPECT_TRUE(HeroChampionshipFrame::m_pThis.Shown());
}

TEST_F(Championship, AResultIsShownThatComesLate) {
    setUp({2});
    save();
    attack();
    game.run(0.5f);
    // Drops the report that came with the battle, so that leaving it early finds no result and
    // shows the error line first.
    GetBattleWatchPlayer()->ForgetReport();
    ASSERT_TRUE(game.runUntil([] { return SceneBattleProcessor::Instance()->gameState; }));
    game.tap(Battle, "BtnOutWatch");
    game.run(0.5f);
    EXPECT_TRUE(game.control(Battle, "CanvasReport.LabelErrorTip")->isVisible());
    // Message takes an id and a size in bytes, and set writes a value at an offset. The i64 at 32
    // fills the 40 bytes exactly. This late result must replace the error line.
    game.receive(Message(3661, 40).set<i32>(16, 20).set<i32>(20, 10).set<i32>(24, 30).set<i64>(32, 1));
    game.run(0.5f);
    EXPECT_TRUE(game.control(Battle, "CanvasReport.CanvasWin")->isVisible());
}

TEST_F(Championship, ABattleCountsOnceWhoseAnswerIsLost) {
    setUp({2});
    save();
    // Answers now take two seconds. After half a second the server has counted the battle, but its
    // answer is still on the way when the line is cut.
    sample::SlowLine::seconds = 2;
    game.tap(Hub, "CanvasMain.BtnBattle");
    game.run(0.5f);
    EXPECT_EQ(kept()["today"]["battles"], 1);
    reconnect(game);
    enter();
    EXPECT_EQ(info().battles, StaticDB::GetChampionshipBattles() - 1);
    attack();  // the next battle begins as usual
}

TEST_F(Championship, RefusalsCostNothingAndLeadBack) {
    game.tap(Hub, "CanvasMain.BtnBattle");
    game.run(0.5f);
    EXPECT_TRUE(HeroChampionshipFrame::m_pThis.Shown()) << "nobody stands on the court";
    setUp({2});
    save();
    // The hub still shows what it learned at second 60, so the button can be tapped and the server
    // has to refuse.
    at(3400);  // the season has ended meanwhile
    game.tap(Hub, "CanvasMain.BtnBattle");
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_TRUE(HeroChampionshipFrame::m_pThis.Shown());
    EXPECT_EQ(kept()["today"]["battles"].asInt(), 0);
    // The refusal itself isn't relied on to close the championship; the client is checked after a
    // fresh answer.
    RequestHeroChampionshipInfo();
    game.run(0.5f);
    EXPECT_FALSE(state->IsHeroChampionshipOpen());
}

TEST_F(Championship, ASeasonsTierIsPaidBeforeTheNextBattle) {
    setUp({2});
    save();
    kept()["tier"] = 8;
    kept()["fought"] = true;
    // Second 100 of the next season, as a season has 3600. The tier reached in the last one is now
    // due for payment.
    at(3700);
    RequestHeroChampionshipInfo();
    game.run(0.5f);
    const int chips = game.player()["heroClips"].asInt(), due = int(info().reward);
    EXPECT_GT(due, 0);
    EXPECT_TRUE(game.control(Hub, "CanvasMain.BtnReward")->isVisible());
    // The battle button stays locked until the reward has been fetched, and the same tap that pays
    // it must free the button.
    EXPECT_FALSE(game.control(Hub, "CanvasMain.BtnBattle")->IsTouchEnable());
    game.tap(Hub, "CanvasMain.BtnReward");
    game.run(0.5f);
    EXPECT_EQ(game.player()["heroClips"].asInt(), chips + due);
    EXPECT_FALSE(game.control(Hub, "CanvasMain.BtnReward")->isVisible());
    EXPECT_TRUE(game.control(Hub, "CanvasMain.BtnBattle")->IsTouchEnable());
}

TEST_F(Championship, WhoStopsPlayingKeepsHalfHisTierAsEverybodyDoes) {
    setUp({2});
    save();
    // Assigning a Json::Value copies it, so the idle player starts with the same record and then
    // goes his own way.
    Json::Value& idle = game.server->player("1002") = game.player();
    idle["championship"]["tier"] = 8;
    const auto rank = [this] {
        RequestHeroChampionshipInfo();
        game.run(0.5f);
        return info().rank;
    };
    at(3700);
    rank();  // begins the season
    // This is set after the season has begun, so that its beginning can't change the 5. The idle
    // player's 8 has become 4, which is below. Had he kept 8, his fall to 0 would improve the
    // player's rank.
    kept()["tier"] = 5;
    const auto before = rank();
    idle["championship"]["tier"] = 0;
    EXPECT_EQ(rank(), before) << "he stood below already";
}

TEST_F(Championship, MoreBattlesCostWhatIsAskedFor) {
    kept()["today"]["battles"] = 5;
    RequestHeroChampionshipInfo();
    game.run(0.5f);
    // The price depends on the purchases left, so it is read before the purchase uses one up.
    const int price = StaticDB::GetBuyCashNum(info().purchases), credit = game.player()["credit"].asInt();
    RequestHeroChampionshipBuyNum(0);
    game.run(0.5f);
    EXPECT_EQ(game.player()["credit"].asInt(), credit - price);
    EXPECT_EQ(info().battles, 1);
    at(1000);  // days later
    RequestHeroChampionshipInfo();
    game.run(0.5f);
    // Second 1000 lies in the fourth day of 300 seconds. The daily battles are back and the bought
    // one is added: five a day would make six.
    EXPECT_EQ(info().battles, StaticDB::GetChampionshipBattles() + 1) << "it waits until it is fought";
}

TEST_F(Championship, ALatePageDoesntOpenTheRankingAgain) {
    const auto isOpen = [] { return HeroChampionshipRankFrame::m_pThis.Shown() != nullptr; };
    state->OpenRanking();
    ASSERT_TRUE(game.runUntil(isOpen));
    game.run(0.5f);
    // The page is asked for and the screen closed before the answer can come; the answer must not
    // bring the screen back.
    RequestHeroChampionshipUserRankInfo(0, 0);
    HeroChampionshipRankFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_FALSE(isOpen());
}

// A page tells neither its tab nor who asked for it.
TEST_F(Championship, TheRankingWaitsForTheLastPageThatWasAskedFor) {
    constexpr const char *Ranking = "HeroChampionshipRankFrame", *Page = "PageCanvs.CanvasPage.CanvasPage.EditPage";
    state->OpenRanking();
    ASSERT_TRUE(game.runUntil([] { return HeroChampionshipRankFrame::m_pThis.Shown() != nullptr; }));
    game.run(0.5f);
    const auto page = [&] { return dynamic_cast<D_EditBox*>(game.control(Ranking, Page))->GetText(); };
    sample::SlowLine::seconds = 1;
    // The second page is due after 1 second, but the first is asked for again after 0.7. At 1.2
    // the second page has come and must be ignored, while the first is due at 1.7.
    game.tap(Ranking, "PageCanvs.NextCanvs", 0.7f);
    game.tap(Ranking, "PageCanvs.FristCanvs", 0.5f);
    EXPECT_EQ(page(), "1") << "the second page is out of date";
    game.tap(Ranking, "PageCanvs.NextCanvs", 2);
    EXPECT_EQ(page(), "2");
}
