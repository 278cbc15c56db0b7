// The Sand Table, by touches: walks, wells, events, monsters, and fields that others hold.
#include "sample/server/SandTable.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/PuzzleScene.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Stage.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/SandTable/STAlertFrame.h"
#include "Classes/UI/SandTable/ST_BossNewFrame.h"
#include "Classes/UI/SandTable/ST_StreasureChestFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleReportFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "map/NormalMap.h"
#include "sample/server/Items.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Heroes.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_ListBox.h"

using sample::Message;

namespace {

// Plays the Sand Table by touches on a real client while the server runs in the same process, so
// that a test can read and change the server's record directly. A changed record reaches the
// client through the server's tell functions or a message handed in by the test. Most steps then
// wait until the map takes messages again, and check both sides. The names here are plots of the
// map, except CopperKey, which is an item.
constexpr int Well = 1, Monsters = 2, Event = 3, Field = 4, NextWell = 6, CopperKey = 71;
// Bar ends in a dot, so that a button's name can be put right behind it.
constexpr const char *Map = "STMainFrame", *Bar = "ButtomCanvas.";

// Puts an armed player on the map before each test, and holds the steps that the tests share:
// picking a plot, walking, fighting and returning. The steps assert, so a test calls them inside
// ASSERT_NO_FATAL_FAILURE: an assertion that fails in a helper leaves only that helper, and the
// test would go on from a wrong place.
struct OnTheSandTable : BattlesByTouch {
    void SetUp() override {
        // The clock starts at 1728043260, one minute past a full hour, whenever the test runs.
        const i64 shift = i64(3600) * 480'012 + 60 - time(nullptr);  // the boss has just come, always the same one
        // Adds a constant to the real time, so the clock still moves on during a test.
        game.server->now = [shift] { return time(nullptr) + shift; };
        arm(game.player());
        // Gives the heroes odd places: hero 1 gets 1, hero 2 gets 3 and hero 3 gets 5. It is
        // written before he enters.
        for (Json::Value& hero : game.player()["heroes"]) hero["place"] = 2 * hero["id"].asInt() - 1;
        ASSERT_NO_FATAL_FAILURE(enter());
        ASSERT_NO_FATAL_FAILURE(comeIn());
    }
    void comeIn() {
        my<Player_ModeEntries>()->GoToPuzzle();
        ASSERT_TRUE(game.enter(State_SandTable));
        // The state changes before the map is ready. Until this is true the map is still coming
        // up, and news from the server waits.
        ASSERT_TRUE(game.runUntil([] { return GetPuzzlePlayer()->CanMsgExcute(); }));
        game.run(1);
    }
    // The server's own record, by reference: what a test writes here counts for the server at
    // once, but the client doesn't know of it until it is told.
    Json::Value& state() { return game.player()["sand"]; }
    // The server's count. The client keeps its own in GetSP, and tests compare the two.
    int stamina() { return state()["stamina"].asInt(); }
    // Moves the map to a plot, and taps the plot.
    void pick(int plot) {
        // The map is moved first, because a plot outside the screen has no point to tap. The point
        // is worked out only after the move, as it depends on where the map stands.
        NormalMap* map = GetPuzzlePlayer()->GetScene()->GetMapLayer();
        const engine::Point at = GetPuzzlePlayer()->GetScene()->GetCellPosition(plot);
        map->CameraMoveTo(at.x, at.y, 0);
        game.run(0.2f);
        game.tap(map->GetScenePointByMapPos(int(at.x), int(at.y)));
        game.run(0.4f);
        ASSERT_TRUE(GetPuzzlePlayer()->GetPicked());
        // Makes sure that the tap didn't land on a neighbouring plot.
        ASSERT_EQ(GetPuzzlePlayer()->GetPicked()->GetId(), plot);
    }
    void press(const char* button) { ASSERT_NO_FATAL_FAILURE(tap(Map, std::string(Bar) + button)); }
    // The bar shows what can be done with the picked plot, so a plot has to be picked before this
    // is asked.
    bool offers(const char* button) { return game.control(Map, std::string(Bar) + button)->isVisible(); }
    void walk(int plot) {
        ASSERT_NO_FATAL_FAILURE(pick(plot));
        ASSERT_NO_FATAL_FAILURE(press("MoveBtn"));
        // The walk is over when the map takes messages again. Only then does the hero's plot tell
        // where he arrived.
        ASSERT_TRUE(game.runUntil([] { return GetPuzzlePlayer()->CanMsgExcute(); }));
        ASSERT_EQ(GetPuzzlePlayer()->GetHeroPlot(), plot);
        game.run(0.5f);
    }
    // Needs the monsters' window, which is open once he has walked to their plot.
    void attack() { ASSERT_NO_FATAL_FAILURE(tap("SandTableMonsterFrame", "BtnCanvas.BtnAttack")); }
    // Waits for the report, whichever way the battle went. The canvas with the way to buy off a
    // defeat shows only after a defeat, hence the negation.
    void see(bool won) {
        ASSERT_TRUE(game.runUntil([&] { return isShown("SandTableMonsterBattleReportFrame"); }));
        EXPECT_EQ(game.control("SandTableMonsterBattleReportFrame", "FailButtonCanvas")->isVisible(), !won);
    }
    // The referee notes in its log when its battle differs from the one that the player has seen.
    void seeAsTheReferee() {
        // Starts before the wait, since the referee may write its note at the moment the battle
        // ends.
        testing::internal::CaptureStderr();
        const bool isOver = game.runUntil([&] { return isShown("SandTableMonsterBattleReportFrame"); });
        // Ends the capture before the assertion below, which would otherwise leave the function
        // with the log still caught.
        const std::string told = testing::internal::GetCapturedStderr();
        ASSERT_TRUE(isOver);
        EXPECT_EQ(told.find("another battle"), std::string::npos) << told;
    }
    void goBack() {
        ASSERT_NO_FATAL_FAILURE(tap("SandTableMonsterBattleReportFrame", "ExitBtn"));
        // Leaves the report and waits for the map as after the first arrival, so that the next tap
        // finds it ready.
        ASSERT_TRUE(game.enter(State_SandTable));
        ASSERT_TRUE(game.runUntil([] { return GetPuzzlePlayer()->CanMsgExcute(); }));
        game.run(0.3f);  // a boss's window takes taps once it has grown
    }
    void openBossBox() {
        // The number decides the window: 1001 opens ST_BossNewFrame, while boss 1 opens
        // ST_BossFrame.
        state()["boss"]["id"] = 1001;
        state()["boss"]["points"] = 7;  // enough for two boxes
        // Sends the boss to the client, which would otherwise go on showing the former one.
        sample::sand::tellBoss(*game.server->player());
        game.run(0.5f);
        ASSERT_NO_FATAL_FAILURE(tap(Map, "CanvasBoss"));
        ASSERT_NO_FATAL_FAILURE(tap("ST_BossNewFrame", "Main.Btm.Integral.Box.b1.Img"));
    }
    void leaveReward() {
        const char* exit = "CanvasFrame.ExitBtn";
        // The window comes up before its exit can be used, so both are awaited. The control is
        // looked up only once the window is shown.
        ASSERT_TRUE(game.runUntil(
            [&] { return isShown("GetRewardFrame") && game.control("GetRewardFrame", exit)->isVisible(); }));
        ASSERT_NO_FATAL_FAILURE(tap("GetRewardFrame", exit));
        game.run(1);
    }
};

// What the second client does in its own process: it enters the map and waits until it sees the
// field in the hands of 1001, the player of the test. The number is a user here, not the boss.
void watch(Game& game) {
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    GetMainPlayer()->SetBattlePower(1000);
    my<Player_ModeEntries>()->GoToPuzzle();
    ASSERT_TRUE(game.enter(State_SandTable));
    ASSERT_TRUE(game.runUntil([] {
        const SandTableField* field = GetPuzzlePlayer()->GetField(Field);
        // The field, and then its owner's data, may not have come yet, so each is checked before
        // it is read.
        return field && field->GetPvpField() && field->GetPvpField()->owner == 1001;
    }));
    EXPECT_GT(GetPuzzlePlayer()->GetField(Field)->GetProtectionLeft(), 0);
}
struct Watcher {
    Visitor visitor{watch};  // its process has to start before the test's own game
};
// Bases are built in the order written, so the visitor's process starts before the game that the
// second base holds. The other order would break that rule.
struct SeenOnTheSandTable : Watcher, OnTheSandTable {};

}  // namespace

TEST_F(OnTheSandTable, TheBackKeyClosesNothingButAsksWhetherToLeaveTheGame) {
    ASSERT_NO_FATAL_FAILURE(tap(Map, "HelpCanvas"));
    ASSERT_TRUE(isShown("AlertSimpleDescFrame"));
    // The key acts on the stage, not on the window on top. The help therefore stays open, and the
    // question about leaving appears as well.
    Stage::m_pThis->onBackKey();
    game.run(0.5f);
    EXPECT_TRUE(isShown("AlertSimpleDescFrame"));
    EXPECT_TRUE(isShown("ExitFrame"));
    EXPECT_EQ(Game::state(), State_SandTable);
}

TEST_F(OnTheSandTable, WalksTakeStaminaAndStopWhereItEnds) {
    const int before = stamina();
    ASSERT_NO_FATAL_FAILURE(walk(Field));
    // One step costs one point. The server and the client count it apart, so both are checked.
    EXPECT_EQ(stamina(), before - 1);
    EXPECT_EQ(GetPuzzlePlayer()->GetSP(), before - 1);
    EXPECT_EQ(state()["plot"], Field);

    // Both counts are set by hand, because the client isn't told of the change.
    state()["stamina"] = 1;
    GetPuzzlePlayer()->SetSp(1);
    ASSERT_NO_FATAL_FAILURE(pick(NextWell));
    // Empties the list of sent messages, so that only the next tap counts.
    game.sent();
    ASSERT_NO_FATAL_FAILURE(press("MoveBtn"));
    // 2127 is the request for a walk. With one point left the client has to stop by itself and
    // send nothing.
    EXPECT_EQ(std::ranges::count(game.sent(), 2127), 0) << "he is asked to buy more";
    EXPECT_EQ(GetPuzzlePlayer()->GetHeroPlot(), Field);
}

TEST_F(OnTheSandTable, WellsAreEmptiedOnceAndGrowForEssence) {
    auto& player = *game.server->player();
    const int blue = sample::amount(player, sample::BlueEssence);
    ASSERT_NO_FATAL_FAILURE(pick(Well));
    // Delays the line, so that the second tap falls before the first answer.
    sample::SlowLine::seconds = 3;
    ASSERT_NO_FATAL_FAILURE(press("CollectBtn"));
    EXPECT_FALSE(GetPuzzlePlayer()->GetPicked()) << "the other wells are emptied, too";
    ASSERT_NO_FATAL_FAILURE(pick(Well));
    ASSERT_NO_FATAL_FAILURE(press("CollectBtn"));
    // Long enough for two delays of three seconds, one after the other.
    game.run(7);
    // The delay is a static value and would slow down whatever follows if it stayed.
    sample::SlowLine::seconds = 0;
    const int gained = sample::amount(player, sample::BlueEssence) - blue;
    EXPECT_GE(gained, 20);
    // One emptying gives at least 20, so two would give 40 or more.
    EXPECT_LT(gained, 40) << "the second tap found it empty";
    EXPECT_EQ(my<Player_Wealth>()->GetBlueEssence(), u32(blue + gained));

    sample::change(player, sample::RedEssence, 1000);
    state()["exp"] = 700;  // a well's level can't exceed the player's level at the Sand Table
    sample::sand::tell(player);
    ASSERT_TRUE(game.runUntil([&] { return isShown("STAlertFrame"); }));
    ASSERT_NO_FATAL_FAILURE(tap("STAlertFrame", "SubMitCanvas"));
    ASSERT_TRUE(game.runUntil([] { return GetPuzzlePlayer()->CanMsgExcute(); }));
    EXPECT_GT(GetPuzzlePlayer()->GetField(Well)->GetLevel()->level, 0);
    ASSERT_NO_FATAL_FAILURE(pick(Well));
    // Read before the upgrade, after which the next level is another one with its own cost.
    const int price = GetPuzzlePlayer()->GetField(Well)->GetNextLevel()->cost;
    ASSERT_NO_FATAL_FAILURE(press("UpgradeBtn"));
    ASSERT_NO_FATAL_FAILURE(tap("STMainInfoFrame", "#ButtonUpgrade"));
    game.run(1);
    EXPECT_EQ(state()["wells"][std::to_string(Well)]["level"], 2);
    // The sum holds because he had no red essence before the 1000 were added.
    EXPECT_EQ(sample::amount(player, sample::RedEssence), 1000 - price);
}

TEST_F(OnTheSandTable, AMapThatLoadedOverASilentLineIsWhole) {
    GetPuzzlePlayer()->ReturnHome();
    ASSERT_TRUE(game.enter(State_HomeCity));
    // Server and client both have to forget the map, or entering would find it already there and
    // load nothing.
    state().removeMember("isTold");
    GetPuzzlePlayer()->ResetAll();  // as a new login does
    my<Player_ModeEntries>()->GoToPuzzle();
    // The line falls silent after the entry has been asked for, so the silence hits the loading
    // itself.
    game.server->isSilent = true;
    ASSERT_NO_FATAL_FAILURE(outlastSilence(game));
    ASSERT_TRUE(game.runUntil([] { return GetPuzzlePlayer()->CanMsgExcute(); }));
    // Waits for the owner's data as well: a map can be ready for taps before it has come.
    EXPECT_TRUE(game.runUntil([] { return GetPuzzlePlayer()->GetField(Field)->GetPvpField(); }));
    EXPECT_EQ(GetPuzzlePlayer()->GetSP(), stamina());
}

TEST_F(OnTheSandTable, ALostResultIsSeenAndPaidOnce) {
    const auto keys = [&] { return sample::countOfItem(*game.server->player(), CopperKey); };
    ASSERT_NO_FATAL_FAILURE(walk(Monsters));
    // Taken after the walk, so that only the battle can change them.
    const int exp = state()["exp"].asInt(), before = keys();
    // Set before the attack, so that the first answer to 1019 is the one that gets lost and the
    // client has to ask again.
    loseFirstAnswer(game, 1019);
    ASSERT_NO_FATAL_FAILURE(attack());
    ASSERT_TRUE(game.enter(State_SandTableBattle));
    ASSERT_NO_FATAL_FAILURE(outlastSilence(game));
    ASSERT_NO_FATAL_FAILURE(see(true));
    const int gained = state()["exp"].asInt() - exp;
    ASSERT_NO_FATAL_FAILURE(goBack());
    // The report was seen and left, and the experience must be what it was then. A second payment
    // would show here.
    EXPECT_EQ(state()["exp"].asInt() - exp, gained);
    EXPECT_LE(gained, 60);
    // At most one key, as the battle needn't bring one.
    EXPECT_LE(keys(), before + 1);
}

TEST_F(OnTheSandTable, AnEventOpensForItsKeyAlone) {
    auto& player = *game.server->player();
    state()["events"][std::to_string(Event)]["id"] = 1;
    ASSERT_NO_FATAL_FAILURE(walk(Event));
    ASSERT_TRUE(isShown("STL_EventInfoFrame")) << "he stands before it";
    const int red = sample::amount(player, sample::RedEssence);
    ASSERT_NO_FATAL_FAILURE(tap("STL_EventInfoFrame", "SubMitCanvas"));
    game.run(1);
    EXPECT_GT(sample::amount(player, sample::RedEssence), red);
    // The server notes the time at which the event was done. Zero would mean that it is still
    // open.
    EXPECT_GT(state()["events"][std::to_string(Event)]["done"].asInt64(), 0);
}

TEST_F(OnTheSandTable, AnEventThatEndsTakesItsWindowAlong) {
    // A reference into the record, so that setting the time below ends the event on the server.
    Json::Value& event = state()["events"][std::to_string(Event)];
    event["id"] = 1;
    ASSERT_NO_FATAL_FAILURE(walk(Event));
    ASSERT_TRUE(isShown("STL_EventInfoFrame"));
    event["done"] = Json::Int64(game.server->now());
    // Only this tells the client. The window has to close on the news alone, without a tap.
    sample::sand::tellEvents(*game.server->player());
    game.run(1.5f);
    EXPECT_FALSE(isShown("STL_EventInfoFrame"));
}

TEST_F(OnTheSandTable, BeforeAnEventOpensAFullBagIsOfferedMorePlaces) {
    state()["events"][std::to_string(Event)]["id"] = 1;
    ASSERT_NO_FATAL_FAILURE(walk(Event));
    // Hands the client one new item after another until it has no empty place. The number changes
    // each time, so that the items take new places and don't pile up in one. The server's bag
    // stays as it was.
    for (u16 item = 1; CItemMgr::m_pThis->GetEmptyItemGridNum(); ++item)
        game.receive(Message(2501, 10).set<u16>(4, item).set<u16>(6, 1));
    game.sent();
    ASSERT_NO_FATAL_FAILURE(tap("STL_EventInfoFrame", "SubMitCanvas"));
    EXPECT_TRUE(isShown("OpenBoxPopFrame"));
    // The offer comes in place of the request, so nothing with this number may have left.
    EXPECT_EQ(std::ranges::count(game.sent(), 2125), 0);
}

TEST_F(OnTheSandTable, BeatenMonstersLeaveARewardAndComeBackLater) {
    auto& player = *game.server->player();
    ASSERT_NO_FATAL_FAILURE(walk(Monsters));
    // Taken after the walk, which costs stamina too.
    const int red = sample::amount(player, sample::RedEssence), before = stamina();
    ASSERT_NO_FATAL_FAILURE(attack());
    ASSERT_TRUE(game.enter(State_SandTableBattle));
    // The price is paid as the battle begins, before anybody knows how it ends.
    EXPECT_LT(stamina(), before);
    ASSERT_NO_FATAL_FAILURE(see(true));
    EXPECT_GT(sample::amount(player, sample::RedEssence), red);
    ASSERT_NO_FATAL_FAILURE(goBack());
    ASSERT_NO_FATAL_FAILURE(pick(Monsters));
    EXPECT_FALSE(offers("AttackBtn")) << "nobody is left there";
}

TEST_F(OnTheSandTable, NoBattleComesBackFromBelowItsReportOnceHeIsHome) {
    ASSERT_NO_FATAL_FAILURE(walk(Monsters));
    ASSERT_NO_FATAL_FAILURE(attack());
    ASSERT_NO_FATAL_FAILURE(see(true));
    // He goes home while the report still covers the battle. Closing the report afterwards must
    // not bring up the battle's window from below it.
    GameStateMgr::GoHome();  // as an accepted invitation does
    game.run(1);
    SandTableMonsterBattleReportFrame::m_pThis->Close(false);
    game.run(3);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_TRUE(isShown("GameFrame"));
    EXPECT_FALSE(isShown("SandTableMonsterBattleFrame"));
    // The processor is one object for all scenes, so heroes left in it would outlast the battle.
    EXPECT_TRUE(SceneBattleProcessor::Instance()->region.GetHeroList().empty());
}

TEST_F(OnTheSandTable, NewGroundThatABattleInterruptsIsThereWhenHeComesBack) {
    constexpr int OfLevelTwo = 15;
    ASSERT_NO_FATAL_FAILURE(walk(Monsters));
    state()["exp"] = 1200;
    sample::sand::tell(*game.server->player());
    ASSERT_TRUE(game.runUntil([&] { return isShown("STAlertFrame"); }));
    ASSERT_NO_FATAL_FAILURE(tap("STAlertFrame", "SubMitCanvas"));
    // Makes sure that the battle really interrupts the new ground. If the map were ready, the test
    // would prove nothing.
    ASSERT_FALSE(GetPuzzlePlayer()->CanMsgExcute()) << "it is still coming up";
    // Started by a call, since the map is busy and the usual way through its windows would take
    // too long.
    my<Player_ModeBattles>()->AttackSandTableMonster(CHeroTeamMgr::m_pThis->GetEnableHeroTeamId());
    ASSERT_TRUE(game.enter(State_SandTableBattle));
    ASSERT_NO_FATAL_FAILURE(see(true));
    ASSERT_NO_FATAL_FAILURE(goBack());
    EXPECT_TRUE(GetPuzzlePlayer()->GetField(OfLevelTwo));
}

TEST_F(OnTheSandTable, AMapThatHeLeavesWhileItComesUpIsWholeWhenHeComesBack) {
    ASSERT_NO_FATAL_FAILURE(walk(Monsters));
    GetPuzzlePlayer()->ReturnHome();
    ASSERT_TRUE(game.enter(State_HomeCity));
    my<Player_ModeEntries>()->GoToPuzzle();
    ASSERT_TRUE(game.enter(State_SandTable));
    // The well has its node, so the map is partly built, but the next check finds it not yet
    // ready. The battle has to begin between the two.
    ASSERT_TRUE(
        game.runUntil([] { return GetPuzzlePlayer()->GetField(Well) && GetPuzzlePlayer()->GetField(Well)->node; }));
    ASSERT_FALSE(GetPuzzlePlayer()->CanMsgExcute());
    my<Player_ModeBattles>()->AttackSandTableMonster(CHeroTeamMgr::m_pThis->GetEnableHeroTeamId());
    ASSERT_TRUE(game.enter(State_SandTableBattle));
    ASSERT_NO_FATAL_FAILURE(see(true));
    ASSERT_NO_FATAL_FAILURE(goBack());
    game.run(2);
    // The nodes are frozen while the map comes up. One that the battle caught in that state must
    // not stay so.
    for (int plot : {Well, Event, Field, NextWell})
        EXPECT_FALSE(GetPuzzlePlayer()->GetField(plot)->node->mapFrozen) << plot;
    EXPECT_TRUE(isShown(Map));
}

TEST_F(OnTheSandTable, ADefeatCanBeBoughtOff) {
    auto& player = *game.server->player();
    for (Json::Value& hero : game.player()["heroes"]) {  // one hero of level 1 fights alone, and loses
        hero["exp"] = 0;
        // Takes the others off their places, which count from 1. Zero means that a hero doesn't
        // fight.
        hero["place"] = hero["id"].asInt() == 1 ? 1 : 0;
    }
    state()["monsters"][std::to_string(Monsters)]["id"] = 10;
    sample::sand::tellEvents(player);
    ASSERT_NO_FATAL_FAILURE(walk(Monsters));
    ASSERT_NO_FATAL_FAILURE(attack());
    ASSERT_NO_FATAL_FAILURE(see(false));
    sample::change(player, sample::Credit, 1000);
    // Gives the client time to learn of the credit before it is asked to pay.
    game.run(1);
    const int credit = sample::amount(player, sample::Credit);
    ASSERT_NO_FATAL_FAILURE(tap("SandTableMonsterBattleReportFrame", "FailButtonCanvas.PassBtn"));
    ASSERT_NO_FATAL_FAILURE(tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas"));
    // The same report is read again: after the payment it must show a victory.
    ASSERT_NO_FATAL_FAILURE(see(true));
    EXPECT_LT(sample::amount(player, sample::Credit), credit);
    ASSERT_NO_FATAL_FAILURE(goBack());
    EXPECT_GT(state()["monsters"][std::to_string(Monsters)]["done"].asInt64(), 0);
}

TEST_F(OnTheSandTable, AChestGivesBackWhatItRefuses) {
    auto& player = *game.server->player();
    sample::change(player, sample::BlueEssence, 1000);
    // Makes the next find due at once, and here it is a chest.
    state()["next"] = 0;
    ASSERT_TRUE(game.runUntil([&] { return isShown("ST_StreasureChestFrame"); }));
    game.run(0.5f);

    // Replaces the server's answer by one that refuses each purchase.
    game.server->answer(2141,
                        [](sample::Client& client, const Message&) { client.send(Message(2142, 14).set<i32>(4, 1)); });
    ASSERT_NO_FATAL_FAILURE(tap("ST_StreasureChestFrame", "OneCanvas.BuyBtn"));
    // The client takes off the price as he taps, so the refusal has to bring the essence back to
    // the full 1000.
    EXPECT_EQ(my<Player_Wealth>()->GetBlueEssence(), 1000u);
    // Puts the usual answer back, so that the purchases below go through.
    game.server->answer(2141, sample::answers().at(2141));
    const int price = std::stoi(game.text("ST_StreasureChestFrame", "TwoCanvas.BuyBtn.NumLabel"));
    for (const char* slot : {"TwoCanvas", "OneCanvas"})
        ASSERT_NO_FATAL_FAILURE(tap("ST_StreasureChestFrame", std::string(slot) + ".BuyBtn"));
    // The first opening costs the price and the second twice as much. With a price of 50 he pays
    // 50 and 100, and 850 are left.
    EXPECT_EQ(sample::amount(player, sample::BlueEssence), 1000 - 3 * price) << "the second opening is dearer";
    EXPECT_EQ(my<Player_Wealth>()->GetBlueEssence(), u32(1000 - 3 * price));
}

TEST_F(OnTheSandTable, AChestGivesBackWhatItRefusesAfterItsWindowHasClosed) {
    sample::change(*game.server->player(), sample::BlueEssence, 1000);
    state()["next"] = 0;
    ASSERT_TRUE(game.runUntil([&] { return isShown("ST_StreasureChestFrame"); }));
    game.run(0.5f);
    // No answer at all, so the purchase stays undecided while the window closes.
    game.server->answer(2141, nullptr);
    ASSERT_NO_FATAL_FAILURE(tap("ST_StreasureChestFrame", "OneCanvas.BuyBtn"));
    // The price is gone from the client's count already, before the server has said a word.
    EXPECT_LT(my<Player_Wealth>()->GetBlueEssence(), 1000u);
    ST_StreasureChestFrame::m_pThis->Close(false);
    // The refusal comes with no window to receive it, so the refund can't depend on the window.
    game.receive(Message(2142, 14).set<i32>(4, 1));
    game.run(0.3f);
    EXPECT_EQ(my<Player_Wealth>()->GetBlueEssence(), 1000u);
}

TEST_F(OnTheSandTable, TheOldBossKeepsHisWoundsAndTheNewOneCountsHisSkills) {
    auto& player = *game.server->player();
    Json::Value& boss = state()["boss"];
    boss["id"] = 1;
    // So much life that one fight wounds him but can't end him.
    boss["most"] = 9'000'000;
    state()["buff"] = 2;  // a spell that the player has found
    sample::sand::tellBoss(player);
    game.run(0.5f);
    // Only a tenth of a second, so that the next tap comes while the window grows and has to be
    // ignored.
    game.tap(Map, "CanvasBoss", 0.1f);
    game.tap("ST_BossFrame", "Main.CanvasMain.CanvasEnter");
    EXPECT_FALSE(game.control("ST_BossFrame", "Main.FriendBgCanvas")->isVisible()) << "the window is still growing";
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(tap("ST_BossFrame", "Main.CanvasMain.CanvasEnter"));
    ASSERT_NO_FATAL_FAILURE(tap("ST_BossFrame", "#ChallengeBtn"));
    // Agrees to fight without a friend.
    ASSERT_NO_FATAL_FAILURE(tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK"));
    ASSERT_TRUE(game.enter(State_SandTableBoss));
    ASSERT_NO_FATAL_FAILURE(seeAsTheReferee());
    EXPECT_GT(boss["lost"].asInt(), 0);
    EXPECT_LT(boss["lost"].asInt(), 9'000'000);
    EXPECT_EQ(state()["attacks"]["count"], 4);
    ASSERT_NO_FATAL_FAILURE(goBack());
    // The client has to know of the wounds after the return: had he lost 1,000,000, it would show
    // 8,000,000.
    EXPECT_EQ(int(GetPuzzlePlayer()->GetBoss().hp), 9'000'000 - boss["lost"].asInt());

    // A copy of the number, because the record itself goes on changing with the next fight.
    const int lostAlone = boss["lost"].asInt();
    ASSERT_TRUE(isShown("ST_BossFrame")) << "he may try again at once";
    ASSERT_NO_FATAL_FAILURE(tap("ST_BossFrame", "Main.CanvasMain.CanvasEnter"));
    // Picks the first friend in the list, so no question about fighting alone comes up this time.
    ASSERT_NO_FATAL_FAILURE(tap("ST_BossFrame", "#MemberListBox[0].ItemCanvs.CheckCanvs"));
    ASSERT_NO_FATAL_FAILURE(tap("ST_BossFrame", "#ChallengeBtn"));
    ASSERT_TRUE(game.enter(State_SandTableBoss));
    ASSERT_TRUE(game.runUntil([&] { return isShown("SandTableMonsterBattleReportFrame"); }));
    EXPECT_GT(boss["lost"].asInt(), lostAlone);
    EXPECT_EQ(state()["rests"].size(), 1u) << "the friend rests";
    ASSERT_NO_FATAL_FAILURE(goBack());

    // Changes to the other kind of boss in the same record, with his own window and his own battle
    // state.
    boss["id"] = 1001;
    state()["buff"] = 1;  // a spell that the player has found
    sample::sand::tellBoss(player);
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(tap(Map, "CanvasBoss"));
    ASSERT_NO_FATAL_FAILURE(tap("ST_BossNewFrame", "Main.Btm.Btn"));
    ASSERT_NO_FATAL_FAILURE(arrive(State_SandTableBossRaid));
    ASSERT_NO_FATAL_FAILURE(sendAll());
    EXPECT_TRUE(SceneBattleProcessor::Instance()->magic.GetMagic(0)) << "it is cast as he begins";
    ASSERT_NO_FATAL_FAILURE(seeAsTheReferee());
    // The spell is used up by the fight.
    EXPECT_EQ(state()["buff"], 0);
    EXPECT_EQ(boss["points"], 3) << "the weakest of each pool";
    ASSERT_NO_FATAL_FAILURE(goBack());
    ASSERT_TRUE(isShown("ST_BossNewFrame"));

    // The server now refuses the fight with 2168, so the client must say so and stay on the map.
    game.server->answer(2150,
                        [](sample::Client& client, const Message&) { client.send(Message(2168, 1024).set<u8>(4, 1)); });
    ASSERT_NO_FATAL_FAILURE(tap("ST_BossNewFrame", "Main.Btm.Btn"));
    ASSERT_TRUE(isShown("AlertPopFrame")) << "he has beaten him at that strength";
    ASSERT_NO_FATAL_FAILURE(tap("AlertPopFrame", "Main.Btn_1"));
    EXPECT_FALSE(isShown("AlertPopFrame")) << "a refusal leaves him on the boss's screen";
}

TEST_F(OnTheSandTable, AnOldBossWhoFallsBeforeHisAttendantIsPaidFor) {
    constexpr int Prize = 2;
    auto& player = *game.server->player();
    state()["boss"]["id"] = 1;
    // The fight is written by hand, so no battle has to be played to reach this ending.
    Json::Value& fight = game.player()["fight"];
    fight["mode"] = "sand";
    fight["sand"]["kind"] = "boss";
    fight["isWon"] = false;  // somebody stands
    const int had = sample::countOfItem(player, Prize);
    // Reports that the boss has no life left, and has to come before the end of the battle, which
    // would otherwise count as lost.
    RequestSandTableBossHp(0);
    RequestFinishBattle(0, 0);
    game.run(1);
    EXPECT_EQ(state()["boss"]["lost"], state()["boss"]["most"]);
    // Exactly one prize, though the battle itself isn't won.
    EXPECT_EQ(sample::countOfItem(player, Prize), had + 1);
}

TEST_F(OnTheSandTable, BoxesThatHeHasntOpenedAreHisWhenTheBossGoes) {
    auto& player = *game.server->player();
    ASSERT_NO_FATAL_FAILURE(openBossBox());
    ASSERT_NO_FATAL_FAILURE(leaveReward());
    EXPECT_TRUE(isShown("ST_BossNewFrame"));
    // Seven points were enough for two boxes and one was opened, so one is left.
    EXPECT_EQ(GetPuzzlePlayer()->GetBoss().boxes[0], 1);

    ST_BossNewFrame::m_pThis->Close(false);
    const int keys = sample::countOfItem(player, CopperKey);
    // The former clock is copied into the new function before it is replaced, so the new one
    // doesn't call itself. From one minute past the hour it jumps to twenty-one past, and the boss
    // has gone.
    game.server->now = [before = game.server->now] { return before() + 1200; };
    // Nobody opened this reward: the box that was left opens by itself.
    ASSERT_NO_FATAL_FAILURE(leaveReward());
    EXPECT_EQ(sample::countOfItem(player, CopperKey), keys + 2);
    EXPECT_TRUE(isShown("AlertFrame")) << "he is told whose they were";
}

TEST_F(OnTheSandTable, AnotherBossMayComeWhileTheRewardsOfABoxAreShown) {
    constexpr int Skills = 5;
    ASSERT_NO_FATAL_FAILURE(openBossBox());
    game.run(0.5f);
    Message boss(2147, 55);
    // The first four bytes are the message's head, so the fields start at 4. The number of skills
    // stands at 54, and the skills follow each other from 24 in steps of two: 24, 26, 28, 30 and
    // 32.
    boss.set<u32>(4, 100).set<u32>(8, 1001).set<u32>(12, 10).set<u32>(16, 10).set<u8>(54, Skills);
    for (int slot = 0; slot < Skills; ++slot) boss.set<u16>(24 + 2 * slot, 1);
    game.receive(boss);
    ASSERT_NO_FATAL_FAILURE(leaveReward());
    ASSERT_TRUE(isShown("ST_BossNewFrame"));
    // The window below the reward has to show the new boss with his five skills, not the list that
    // it had.
    EXPECT_EQ(ST_BossNewFrame::m_pThis->Get<D_ListBox>("Main.List")->Count(), Skills);
}

TEST_F(OnTheSandTable, WhatWaitsForTheMapCountsFromWhenItCame) {
    constexpr int Open = 100, Waited = 20;
    state()["exp"] = 700;
    sample::sand::tell(*game.server->player());
    ASSERT_TRUE(game.runUntil([&] { return isShown("STAlertFrame"); }));
    // The chest comes while the alert about the new level holds up the map, so it has to wait its
    // turn.
    game.receive(Message(2140, 108).set<i32>(4, 1).set<u16>(10, CopperKey).set<u16>(12, 1).set<u32>(104, Open));
    game.run(Waited);
    EXPECT_FALSE(GetPuzzlePlayer()->HasSandTableShopEvent());
    ASSERT_NO_FATAL_FAILURE(tap("STAlertFrame", "SubMitCanvas"));
    ASSERT_TRUE(game.runUntil([] { return GetPuzzlePlayer()->HasSandTableShopEvent(); }));
    // The time runs from when the message came: of 100 seconds 20 have passed, and at most 80 may
    // be left. Counted from when the map took it, it would be nearly 100.
    EXPECT_LE(TimeLeft(GetPuzzlePlayer()->GetShopEnd()), Open - Waited);
}

TEST_F(OnTheSandTable, AWalkThatNobodyHeardOfEndsWhereItBegan) {
    ASSERT_NO_FATAL_FAILURE(pick(Field));
    game.server->answer(2127, [](sample::Client&, const Message&) {});  // the request is lost on its way
    ASSERT_NO_FATAL_FAILURE(press("MoveBtn"));
    // Tells the client where the server has him. The client has begun the walk already and has to
    // take it back.
    sample::sand::tell(*game.server->player());  // as the server does after each silent connection
    ASSERT_TRUE(game.runUntil([] { return GetPuzzlePlayer()->CanMsgExcute(); }));
    game.run(1);
    // Plot 0 is where he stood before the tap, and the stamina must also match the server's again.
    EXPECT_EQ(GetPuzzlePlayer()->GetHeroPlot(), 0);
    EXPECT_EQ(GetPuzzlePlayer()->GetSP(), stamina());
}

TEST_F(OnTheSandTable, WhatTurnsUpWaitsUntilARewardWasSeen) {
    constexpr u8 Boss = 4;
    // Shown by the client alone, without an event on the server, as only the open window matters
    // here.
    GetRewardFrame::m_pThis->ShowRewards({{5, CopperKey, 1}}, GetRewardFrame::Source_SandTableEvent);
    game.run(0.5f);
    ASSERT_TRUE(isShown("GetRewardFrame"));
    // 2137 brings news, and the byte at 4 tells of what kind.
    game.receive(Message(2137, 6).set<u8>(4, Boss));
    game.run(2);
    EXPECT_FALSE(isShown("STAlertFrame"));
    GetRewardFrame::m_pThis->Close(false);
    // Closing the reward is enough: the news was kept and comes up without being sent again.
    EXPECT_TRUE(game.runUntil([&] { return isShown("STAlertFrame"); }));
}

TEST_F(OnTheSandTable, NewsThatComeWhileHeIsAwayAreToldOnTheMap) {
    constexpr u8 Boss = 4;
    GetPuzzlePlayer()->ReturnHome();
    ASSERT_TRUE(game.enter(State_HomeCity));
    // The news arrives without a map to show it on. It has to be kept until he comes in, not
    // dropped or shown at home.
    game.receive(Message(2137, 6).set<u8>(4, Boss));
    game.run(2);
    EXPECT_FALSE(isShown("STAlertFrame"));
    ASSERT_NO_FATAL_FAILURE(comeIn());
    EXPECT_TRUE(game.runUntil([&] { return isShown("STAlertFrame"); }));
}

TEST_F(OnTheSandTable, NewsLeadWhereTheyPointAlsoAfterOlderOnes) {
    constexpr u8 Buff = 1, Boss = 4;
    // There has to be a boss on the map, or the news about him would lead to nothing.
    state()["boss"]["id"] = 1001;
    sample::sand::tellBoss(*game.server->player());
    game.receive(Message(2137, 6).set<u8>(4, Buff).set<u8>(5, 1));
    ASSERT_TRUE(game.runUntil([&] { return isShown("STAlertFrame"); }));
    EXPECT_FALSE(game.control("STAlertFrame", "SubMitCanvas")->isVisible()) << "a spell leads nowhere";
    // The second news comes while the first is being read. It must wait, and must not lend its
    // button to the window that is open.
    game.receive(Message(2137, 6).set<u8>(4, Boss));
    EXPECT_FALSE(game.control("STAlertFrame", "SubMitCanvas")->isVisible()) << "he still reads";
    STAlertFrame::m_pThis->Close(false);
    ASSERT_TRUE(game.runUntil([&] { return isShown("STAlertFrame"); }));
    // This window is the second one, so its button has to be back and lead to the boss.
    ASSERT_NO_FATAL_FAILURE(tap("STAlertFrame", "SubMitCanvas"));
    EXPECT_TRUE(game.runUntil([&] { return isShown("ST_BossFrame") || isShown("ST_BossNewFrame"); }));
}

TEST_F(OnTheSandTable, AProtectedFieldIsLeftAlone) {
    // Gives the field to another user. A field just taken is protected for a while.
    sample::sand::takeField(*game.server, Field, "1002");
    ASSERT_NO_FATAL_FAILURE(walk(Field));
    ASSERT_NO_FATAL_FAILURE(press("AttackBtn"));
    game.run(2);
    EXPECT_EQ(Game::state(), State_SandTable);
    // The server hasn't begun a battle either.
    EXPECT_TRUE(game.player()["fight"].isNull());
}

TEST_F(OnTheSandTable, WhatALostFieldHasGatheredIsHis) {
    constexpr int Gathered = 30;
    sample::Client& player = *game.server->player();
    sample::sand::takeField(*game.server, Field, player.user);
    // Put there after he got the field and before he loses it, so that it belongs to his time.
    sample::sand::field(*game.server, Field)["stored"] = Gathered;
    const int before = sample::amount(player, sample::BlueEssence);
    sample::sand::takeField(*game.server, Field, "1002");
    // At least this much, because the field may have gathered more by itself.
    EXPECT_GE(sample::amount(player, sample::BlueEssence), before + Gathered);
}

TEST_F(OnTheSandTable, NumbersThatDoNotFitHarmNothing) {
    // A copy, since the reference would change together with the record.
    const Json::Value before = game.player()["sand"]["wells"];
    // Below the first plot, beyond the map, and the ends of the number's range. 65536 would become
    // 0, a real plot, if it were cut to sixteen bits.
    for (int plot : {-1, 81, 65536, INT32_MIN}) {
        RequestMovePlotPoint(plot, 1);
        RequestGainSandTableBuildRes(plot);
        RequestUpgradeSandTableBuilding(plot);
        RequestSandTablePlayer(plot, 0);
        RequestSandTablePlayer(plot, 1);
        RequestCollectPvpField(plot);
        RequestChestOpen(plot);
        RequestRandomShopBuyItem(plot);
    }
    game.run(1);
    // Looking up a missing name in the record creates it, so a number let through would leave a
    // new well behind.
    EXPECT_EQ(game.player()["sand"]["wells"].getMemberNames(), before.getMemberNames());
    // Each pair is a message's number and its size. The first is spelled out so that the type of
    // the whole list is known.
    for (const auto& [id, size] : {std::pair(2102, 1024),
                                   {2116, 208},
                                   {2117, 120},
                                   {2118, 112},
                                   {2128, 12},
                                   {2133, 72},
                                   {2135, 890},
                                   {2138, 52},
                                   {2139, 7},
                                   {2140, 108},
                                   {2142, 14},
                                   {2147, 55},
                                   {2149, 584},
                                   {2152, 716}}) {
        Message wild{u16(id), u16(size)};
        // Starts behind the head, so that number and size stay right and the message is accepted.
        // The rest becomes 255 in each byte, which gives huge counts and, in signed fields, -1.
        for (size_t at = 4; at < wild.bytes().size(); ++at) wild.set<u8>(at, 0xFF);
        game.receive(wild);
    }
    game.run(2);
    // He is still on the map: no wild message has thrown him out or started a battle.
    EXPECT_EQ(Game::state(), State_SandTable);
}

TEST_F(OnTheSandTable, BestOfThreeOnACardLeadsHome) {
    GetPuzzlePlayer()->ReturnHome();
    ASSERT_TRUE(game.enter(State_HomeCity));
    // The answer about the boss comes late.
    game.receive(Message(2168, 1024).set<u32>(32, 100).set<i32>(36, 100).set<u16>(46, 73));
    game.run(1);
    // The late answer must not pull him from the city into the boss's battle.
    ASSERT_EQ(Game::state(), State_HomeCity);
    my<Player_ModeBattles>()->AttackSandTablePlayer(std::stoll(sample::neighbours(*game.server).front()), 1);
    ASSERT_TRUE(game.enter(State_SandTablePvp));
    ASSERT_TRUE(game.runUntil([&] { return isShown("SandTableMonsterBattleReportFrame"); }));
    // The step goBack isn't used, as it waits for the map. This battle was begun from the city,
    // and its report has to lead there.
    ASSERT_NO_FATAL_FAILURE(tap("SandTableMonsterBattleReportFrame", "ExitBtn"));
    EXPECT_TRUE(game.enter(State_HomeCity));
}

TEST_F(SeenOnTheSandTable, AFieldChangesHandsForEverybody) {
    visitor.come(game);
    game.run(3);
    ASSERT_NO_FATAL_FAILURE(walk(Field));
    ASSERT_NO_FATAL_FAILURE(press("AttackBtn"));
    ASSERT_TRUE(game.runUntil([&] { return isShown("SandTableMonsterBattleReportFrame"); }));
    // Fields belong to the whole server and not to one player's record, so the owner is read from
    // the shared state.
    EXPECT_EQ(game.server->state["sandFields"][std::to_string(Field)]["owner"].asString(), "1001");
    // The visitor leaves once it has seen the new owner, so this shows that the change reached
    // another client.
    EXPECT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
    ASSERT_NO_FATAL_FAILURE(goBack());
    EXPECT_TRUE(GetPuzzlePlayer()->GetField(Field)->IsOwer());
}
