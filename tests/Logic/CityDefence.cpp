// City Defence, in which monsters come for the player's city, and Hero Trial, in which single heroes come.
#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/DBC/StaticDB_HeroTrial.h"
#include "Classes/DBC/Table.h"
#include "Classes/DBC/TableCache.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/NodeOfSoldier.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/NetCenter/InstanceHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleRankFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleReportFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroNewBattleFrame.h"
#include "map/NormalMap.h"
#include "sample/server/Fights.h"
#include "sample/server/Message.h"
#include "sample/server/SlowLine.h"
#include "tests/Logic/Fight.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"

namespace {

// Plays City Defence through its screens, as a player would: it opens the entry screen, taps
// through to the battle and waits for the report. Time passes only while the game runs, so tap()
// lets 0.7 seconds go by for the screen to react, and await() looks once a second. What the
// screens and the player's data show is then compared with the server's account and with the
// reward table.
struct CityDefence : testing::Test {
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.7f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    bool await(const std::string& screen, int seconds) {
        // Looks before it waits, so a screen that is already open costs no time, and once more
        // after the last second.
        for (; seconds > 0 && !isShown(screen); --seconds) game.run(1);
        return isShown(screen);
    }
    int coinsOf(int level) {
        const std::vector<DefenceReward>& promised = StaticDB::GetDefensiveBattleRewards(level);
        const auto coins = std::ranges::find(promised, 1, &DefenceReward::id);
        // A level whose rewards hold no coins gives 0, so that the sums in the tests stay right
        // for it.
        return coins == promised.end() ? 0 : coins->count;
    }
    int attempts() { return Player_Defence::m_pThis->GetAttempts(); }

    Game game;
};

// The names of the screens, and the paths of controls within them, with a dot between a control
// and its child. FirstLevel is the first cell in the first row of the list; rows count from 0,
// cells from 1.
constexpr const char *Entry = "DefensiveBattleNewFrame", *Report = "DefensiveBattleReportFrame",
                     *Watch = "DefendsiveBattleWatchFrame", *Trial = "HeroNewBattleFrame",
                     *Guard = "#CanvasInfo.CanvasButtons.ButtonBattle",
                     *Sweep = "#CanvasInfo.CanvasButtons.ButtonSweep",
                     *FirstLevel = "#CanvasInfo.ListBox[0].CanvasCell1.ButtonUp", *Home = "ResultCanvas.BtnReturnHome";

}  // namespace

TEST_F(CityDefence, ANewcomersCityHoldsTheFirstLevelAndIsPaid) {
    game.player()["troops"]["3"]["ready"]["1"] = 10;  // militia in the barracks
    game.enterCity();
    game.run(0.5f);
    const int money = GetMainPlayer()->GetMoney(), before = attempts();
    ASSERT_GT(before, 0);
    DefensiveBattleNewFrame::m_pThis->Show();
    game.run(0.5f);
    tap(Entry, Guard);
    game.run(1);
    ASSERT_EQ(Game::state(), State_DefensiveBattle);
    ASSERT_TRUE(isShown(Watch));
    // An answer is lost and the line falls silent in the midst of the battle. The expectations
    // below are those of a battle without trouble: one attempt is used, and the reward is paid
    // once.
    loseFirstAnswer(game, 1019);
    outlastSilence(game);
    const char* card = "CanvasBox.CanvasReward";
    ASSERT_TRUE(game.runUntil([&] { return game.control(Watch, card)->IsVisibleEx(); }));
    EXPECT_GT(std::stoi(game.text(Watch, "CanvasBox.CanvasReward.LabelRewardNum")), 0);
    // The battle runs to its end by itself, which may take up to 900 seconds of the game's time.
    ASSERT_TRUE(await(Report, 900));
    EXPECT_TRUE(game.control(Report, "ResultCanvas.BtnReturnHome")->isVisible()) << "it wasn't held";
    // Progress counts attacks, not levels: five of them make up the first level, which is then
    // open for a sweep.
    EXPECT_EQ(Player_Defence::m_pThis->GetProgress(), 5);
    EXPECT_EQ(attempts(), before - 1);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money + coinsOf(1));
    tap(Report, "ResultCanvas.BtnReturnHome");
    EXPECT_EQ(Game::state(), State_HomeCity);
    // The soldiers who fell are gone on both sides. If the game kept its old number, it would show
    // troops that the server doesn't have.
    EXPECT_EQ(soldiersAtHome(), soldiersAtServer(game)) << "who fell has to be trained anew";
    EXPECT_TRUE(isShown(Entry));
    tap(Entry, FirstLevel);
    EXPECT_TRUE(game.control(Entry, Sweep)->IsVisibleEx());
}

TEST_F(CityDefence, WhoseBattleWasLostWithTheLineAsksForItAgain) {
    // The same taps are made twice, first while the line is being lost and then after it has come
    // back. The second time they must lead into the battle, so the lost attempt mustn't leave the
    // screen waiting.
    const auto guard = [this] {
        game.run(0.5f);
        DefensiveBattleNewFrame::m_pThis->Show();
        game.run(0.5f);
        tap(Entry, Guard);
    };
    game.enterCity();
    loseForGood(game, 1852, guard);
    guard();
    EXPECT_TRUE(game.enter(State_DefensiveBattle));
}

TEST_F(CityDefence, WhoLeavesInTheMidstReadsAtTheNextLoginWhyNothingCameOfIt) {
    game.enterCity();
    game.run(0.5f);
    DefensiveBattleNewFrame::m_pThis->Show();
    game.run(0.5f);
    tap(Entry, Guard);
    // Five seconds are enough to be in the battle but not to finish it, so the new login finds it
    // open.
    game.run(5);
    ASSERT_EQ(Game::state(), State_DefensiveBattle);
    logInAgain(game);
    EXPECT_TRUE(game.runUntil([] { return MsgInfoFrame::m_pThis->IsBulletinShown(); }));
}

TEST_F(CityDefence, WhoseEnemiesWereLostWithTheLineCallsThemAgain) {
    game.player()["troops"]["3"]["ready"]["1"] = 10;
    game.enterCity();
    game.run(0.5f);
    DefensiveBattleNewFrame::m_pThis->Show();
    game.run(0.5f);
    bool wasLost = false;
    game.server->answer(1830, [&](sample::Client& client, const sample::Message& request) {
        sample::answers().at(1830)(client, request);
        // Only the first call goes on to break the line, since std::exchange returns the old value
        // and sets the flag in one step. Later calls are answered as usual.
        if (std::exchange(wasLost, true)) return;
        sample::SlowLine::seconds = 1000;
        // The server has done its part by now, but the line is slowed and silenced, so the enemies
        // don't arrive. The game has to ask again after reconnecting.
        game.server->isSilent = true;
    });
    tap(Entry, Guard);
    outlastSilence(game);
    EXPECT_TRUE(game.runUntil([&] { return game.control(Watch, "CanvasBox.CanvasReward")->IsVisibleEx(); }));
}

// Time is up, and the city has held, though some attackers are left: the next attack comes without them.
TEST_F(CityDefence, NobodyStaysFromTheAttackBefore) {
    constexpr u8 Militia = 1, Count = 3;
    game.enterCity();
    game.run(0.5f);
    DefensiveBattleNewFrame::m_pThis->Show();
    game.run(0.5f);
    tap(Entry, Guard);
    ASSERT_TRUE(game.runUntil([] { return DefendsiveBattleWatchFrame::m_pThis->IsFighting(); }));
    game.run(1);
    // The map calls a member function for each of its nodes, so the count needs an object with a
    // method. Frozen nodes are left out, as they are no longer part of what is seen.
    struct Crowd {
        int count = 0;
        void add(INode* node) { count += !node->mapFrozen && node->GetNodeInfo()->nodeId == NodeOfSoldier(Militia); }
    };
    const auto seen = [] {
        Crowd crowd;
        SceneManager::GetInstance()->GetCurMap()->ForeachNode({&crowd, &Crowd::add});
        return crowd.count;
    };
    sample::Filled<MSG_RESP_INSTANCE_SOLDIER> attack;
    attack->soldiers({.baseId = Militia, .level = 1, .count = Count});
    // The same attack comes twice. If the first three stayed on the map, six would be counted the
    // second time.
    for (int times = 0; times < 2; ++times) {
        game.receive(attack);
        game.run(1);
        EXPECT_EQ(seen(), Count);
    }
}

// The player's game says that all monsters have fallen as soon as they have come.
TEST_F(CityDefence, WhoOnlySaysThatHisCityHasHeldIsNotPaid) {
    constexpr int Kinds = 12, Crowd = 50;
    game.enterCity();
    game.run(0.5f);
    // The money is read before the battle, and the level that was won is looked up in the server's
    // account, as the game's word is just what is in doubt here.
    const int money = GetMainPlayer()->GetMoney();
    DefensiveBattleNewFrame::m_pThis->Show();
    game.run(0.5f);
    tap(Entry, Guard);
    ASSERT_TRUE(game.runUntil([] { return DefendsiveBattleWatchFrame::m_pThis->IsFighting(); }));
    game.run(1);
    // For each of the 12 kinds one report of the first sort and 50 of the second are sent, 612 in
    // all, without time for a fight. The battle is then declared over.
    for (int kind = 1; kind <= Kinds; ++kind) {
        RequesDefenderBattleLosing(1, kind, -1, -1);
        for (int i = 0; i < Crowd; ++i) RequesDefenderBattleLosing(0, kind, -1, -1);
    }
    DefendsiveBattleWatchFrame::m_pThis->RequestFinishBattle();
    ASSERT_TRUE(await(Report, 10));
    EXPECT_EQ(game.player()["defence"]["won"].asInt(), 0);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money);
}

TEST_F(CityDefence, RewardsStandAtTheSamePlacesInAnotherLanguage) {
    game.enterCity();
    const auto places = [this] {
        // Shows the report with two rewards and notes where their cells stand. It is closed again
        // so that the next call lays them out afresh in the language that is set by then.
        DefensiveBattleReportFrame::m_pThis->Show(true, {{Defence_Money, 5}, {Defence_Crystal, 5}});
        const auto x = [this](int kind) {
            const std::string cell = "ResultCanvas.CanvasBox1.CanvasReward.TypeResInfo" + std::to_string(kind);
            return game.control(Report, cell)->getPositionX();
        };
        const std::pair shown(x(Defence_Money), x(Defence_Crystal));
        DefensiveBattleReportFrame::m_pThis->Close(false);
        return shown;
    };
    const auto before = places();
    g_Lang = 3;
    EXPECT_EQ(places(), before);
}

TEST_F(CityDefence, AHeldLevelIsSweptAsOftenAsThereAreAttempts) {
    constexpr u16 WatchBell = 56;
    game.player()["defence"]["won"] = 5;
    // The day is the number of whole days in the server's clock, 86,400 seconds each. It has to be
    // today's, or the three used attempts would belong to another day and wouldn't count.
    game.player()["defence"]["today"]["day"] = Json::Int64(game.server->now() / 86400);
    game.player()["defence"]["today"]["used"] = 3;
    game.player()["items"][std::to_string(WatchBell)] = 1;
    game.enterCity();
    game.run(0.5f);
    const int money = GetMainPlayer()->GetMoney();
    // Three are used and one is left. The account is prepared before the city is entered, so that
    // the game learns all this at the login.
    ASSERT_EQ(attempts(), 1);
    DefensiveBattleNewFrame::m_pThis->Show();
    game.run(0.5f);
    tap(Entry, FirstLevel);
    tap(Entry, Sweep);
    tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    // Each answer takes a second from here, so the report can't be filled before the server has
    // spoken. Three seconds leave time for it to arrive.
    sample::SlowLine::seconds = 1;
    tap("HeroTeamSettingForm", "#ButtonBattle");
    game.run(3);
    sample::SlowLine::seconds = 0;
    ASSERT_TRUE(isShown(Report));
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money + coinsOf(1));
    EXPECT_EQ(attempts(), 0);
    tap(Report, "ResultCanvas.CleanCanvs.CleanBtn");  // the bell buys another attempt
    tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.run(1);
    // Twice the reward, counted from the start: once for the first sweep and once for the one that
    // the bell paid for. That attempt is used at once, so none is left, and the bell is gone.
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money + 2 * coinsOf(1));
    EXPECT_EQ(attempts(), 0);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(WatchBell), 0);
}

namespace {

// Beats the first hero of the trial from an account prepared with five heroes, and comes home
// again. The tests put their own answers in place first and then call beatTheFirst(), whose checks
// of the two states already tell whether the winner got out.
struct HeroTrial : CityDefence {
    static int left() { return Player_HeroTrial::m_pThis->GetAttempts(); }
    void beatTheFirst() {
        for (int base : {13, 23, 33, 43, 53}) addHero(game.player(), base, 30'000);
        game.player()["trial"]["passed"] = 1;
        game.enterCity();
        game.run(0.5f);
        ASSERT_EQ(left(), 6);
        HeroNewBattleFrame::m_pThis->Show();
        game.run(0.5f);
        tap(Trial, "#CanvasCells.CanvasCell1");
        tap(Trial, "CanvasHero.ListBoxLvs[0].CanvasCell1");
        // With a second's delay, the second tap falls before the answer to the first. It mustn't
        // start another battle or cost another attempt.
        sample::SlowLine::seconds = 1;
        tap(Trial, "#ButtonFight");
        tap(Trial, "#ButtonFight");  // an impatient second tap
        game.run(3);
        sample::SlowLine::seconds = 0;
        ASSERT_EQ(Game::state(), State_HeroTrial);
        // Waits up to 300 seconds for the way home to be shown; it is tapped only after that, when
        // the fight is over.
        for (int seconds = 0; seconds < 300 && !game.control("HeroBattleWatchFrame", Home)->IsVisibleEx(); ++seconds)
            game.run(1);
        tap("HeroBattleWatchFrame", Home);
        EXPECT_EQ(Game::state(), State_HomeCity);
    }
};

}  // namespace

TEST_F(HeroTrial, AHeroIsBeatenOnce) {
    // An ASSERT in the helper leaves only the helper. This macro ends the test as well, so that it
    // doesn't go on from a battle that wasn't won.
    ASSERT_NO_FATAL_FAILURE(beatTheFirst());
    ASSERT_TRUE(isShown(Trial));
    // One of the six attempts is gone, in spite of the two taps on the fight button.
    EXPECT_EQ(left(), 5);
    EXPECT_FALSE(sample::isFollowed(*game.server->player())) << "the next battle would take this one's losses, too";
    EXPECT_EQ(Player_HeroTrial::m_pThis->GetInvaders()[0].beaten[0], 1);
    tap(Trial, "#CanvasCells.CanvasCell1");
    EXPECT_FALSE(game.control(Trial, "CanvasHero")->isVisible()) << "he doesn't come again";
}

TEST_F(HeroTrial, ARefusedRewardDoesNotKeepTheWinnerThere) {
    // The request for the reward is answered with a refusal and nothing else. No check is needed
    // after the helper, since it expects to be back in the city at its end.
    game.server->answer(1849, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(1850, 18).set<u8>(4, 1));
    });
    beatTheFirst();
}

// The winner's screen shows nothing else until it knows what he has won.
TEST_F(HeroTrial, ALostRewardIsAskedForAgain) {
    // The lambda keeps its own flag, which is why it is mutable. The first request finds it true
    // and gets a closed connection in place of an answer; later ones find it false and are served
    // as usual.
    game.server->answer(1849, [isLost = true](sample::Client& client, const sample::Message& request) mutable {
        if (!std::exchange(isLost, false)) return sample::answers().at(1849)(client, request);
        RespConnectClose(nullptr);
    });
    beatTheFirst();
}

TEST_F(CityDefence, PlayersStandInTheRankingTogether) {
    game.enterCity();
    Json::Value& other = game.server->account("Wanda");
    other["name"] = "Wanda";
    other["buildings"] = game.player()["buildings"];
    // Fifty attacks at five a level are shown as 10-5, the fifth of level 10. Her time of 65,400
    // milliseconds is 1 minute and 5.4 seconds, shown as 01:05.4. The expected text below is name,
    // level and time in a row.
    other["defence"]["won"] = 50;
    other["defence"]["times"]["50"] = 65'400;
    // One attack fewer puts the player just below her, in the second row.
    game.player()["defence"]["won"] = 49;
    game.player()["defence"]["times"]["49"] = 70'000;
    DefensiveBattleRankFrame::m_pThis->Show(true);
    game.run(1);
    const auto row = [&](int place, const char* label) {
        return game.text("DefensiveBattleRankFrame",
                         "#Canvas1.ListBoxRank[" + std::to_string(place) + "].CanvasCell1." + label);
    };
    EXPECT_EQ(row(0, "LabelName") + row(0, "LabelLv") + row(0, "LabelTime"), "Wanda10-501:05.4");
    EXPECT_EQ(row(1, "LabelName"), GetMainPlayer()->GetName());
    tap("DefensiveBattleRankFrame", "#Canvas1.ListBoxRank[0].CanvasCell1.AvatarCanvas");
    EXPECT_TRUE(isShown("PlayerSummaryFrame"));
}

TEST_F(CityDefence, OtherHeroesAreFreeWhenTheScreenSaysSo) {
    game.enterCity();
    game.run(0.5f);
    const int credit = int(GetMainPlayer()->GetCredit());
    HeroNewBattleFrame::m_pThis->Show();
    game.run(0.5f);
    // Returns a copy of the three heroes, so that the old ones can still be compared after the
    // list has been renewed.
    const auto waiting = [] { return Player_HeroTrial::m_pThis->GetInvaders()[0].heroes; };
    const std::array<u16, 3> before = waiting();
    ASSERT_TRUE(game.control(Trial, "#ButtonRefresh.LabelFree")->IsVisibleEx());
    // Waits only 0.1 seconds, so that the next tap follows while the free renewal is still fresh.
    // It must neither open the payment screen nor cost starlight.
    game.tap(Trial, "#ButtonRefresh", 0.1f);
    tap(Trial, "#ButtonRefresh");  // an impatient second tap
    EXPECT_FALSE(isShown("PayAlertFrame"));
    EXPECT_NE(waiting(), before);
    EXPECT_EQ(int(GetMainPlayer()->GetCredit()), credit);
    EXPECT_FALSE(game.control(Trial, "#ButtonRefresh.LabelFree")->IsVisibleEx());
}

// A package may lack this table's file. Its copy in the game holds the whole table; a copy that breaks off holds
// nothing.
TEST_F(CityDefence, TheTrialsCopyIsWhole) {
    DataFile* table = DataFile::find("kq_data/HeroInvade.xml");
    // Writes the needed power and the rewards of all 26 levels into one text, so that two readings
    // of the table can be compared at once. From level 13 on the other list of heroes is used.
    const auto levels = [] {
        std::string all;
        for (int level = 1; level <= 26; ++level) {
            all += std::to_string(StaticDB::GetHeroBattleNeedPower(level)) + ":";
            for (int hero : StaticDB::GetHeroTrialHeroes(level > 12))
                for (const auto& [kind, rewards] : StaticDB::GetHeroBattleHeroRewardByHero(hero, level))
                    for (const auto& reward : rewards) all += std::to_string(reward.value) + ",";
        }
        return all;
    };
    // The table is read before its copy, since the declarations are evaluated from left to right.
    // The text serves as the measure for what the copy must yield.
    const std::string whole = levels(), copy = ReadCache("kq_data/HeroInvade.data");
    ASSERT_FALSE(copy.empty());
    // There is no such file, so the levels have to come from the copy, and they have to be the
    // same to the last value.
    table->open("kq_data/None.xml");
    EXPECT_EQ(levels(), whole);
    WriteCache("kq_data/Cut.xml", "<Levels><Level");
    table->open("kq_data/Cut.xml");
    EXPECT_TRUE((*table)()) << "a file that breaks off is as good as missing";
    // Half a copy, and again no file. Reading has to fail now, as a table with some of its levels
    // would pass for a complete one.
    WriteCache("kq_data/HeroInvade.data", copy.substr(0, copy.size() / 2));
    table->open("kq_data/None.xml");
    EXPECT_FALSE((*table)());
}
