// The Territorial dispute, from the application to a land that is won, and what spoils it.
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TerritorialDisputeMainScene.h"
#include "Classes/Logic/scene/TerritorialDisputeScene.h"
#include "Classes/UI/Dispute/PTBattleFrame.h"
#include "Classes/UI/Dispute/PTMainFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Rankings.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Heroes.h"
#include "tests/support/Visitor.h"

using sample::Message;

namespace {

// A land's code holds its two coordinates, one in each hexadecimal digit: 0x45 lies beside 0x44,
// 0x46, 0x35 and 0x55.
constexpr int Heroes = 20, Neighbour = 0x15;  // a land between the first two countries

// The helpers follow the way of an attack and need their order: apply() joins a match, look()
// opens the preparation for one land, place() sets heroes for it, and then a test taps the start.
// Those with an ASSERT are wrapped in ASSERT_NO_FATAL_FAILURE, because a failed ASSERT leaves only
// the helper and not the test.
struct Dispute : BattlesByTouch {
    void SetUp() override {
        // The clock stands still one minute after a full hour. 1'800'000'000 is a multiple of
        // 3600, so this is 1'800'000'060. Tests replace the function to let time pass.
        game.server->now = [] { return i64(1'800'000'000 - 1'800'000'000 % 3600 + 60); };
        Json::Value& player = game.player();
        // The heroes are written before enter(), so that the game gets them when it logs in.
        player["heroes"] = Json::arrayValue;
        for (int i = 0; i < Heroes; ++i) addHero(player, 17, 200'000);
        ASSERT_NO_FATAL_FAILURE(enter());
    }
    void enterMap() {
        ASSERT_TRUE(my<Player_PT>()->GoToPT());
        ASSERT_TRUE(game.enter(State_TerritorialDispute));
        game.run(1);
    }
    // Chooses the heroes automatically, confirms, and returns once the match runs. Afterwards the
    // player has twelve lands, on which the numbers in the tests below rest.
    void apply() {
        ASSERT_NO_FATAL_FAILURE(enterMap());
        tap("PTMainFrame", "#HeroSet_2");
        tap("PTSettingFrame", "#CanvasLeft.ButtonAuto");
        tap("PTSettingFrame", "#ButtonBattle");
        tap("Alert1Frame", "#Btn");
        ASSERT_TRUE(game.runUntil([] { return info().state == PT_Running; }));
        game.run(1);
    }
    // Asks for the attack on a land and expects the preparation to open. A test in which the
    // attack must be turned down calls PTerritoryAttackPre itself.
    void look(int cell) {
        my<Player_PT>()->PTerritoryAttackPre(cell);
        ASSERT_TRUE(game.enter(State_TerritorialPreparation));
        game.run(1);
    }
    // Needs the scene that look() opens. Hero i of the list goes to cell i of row 0, so no two
    // share a cell.
    void place(int count) {
        TerritorialDisputeScene* scene = SceneManager::GetInstance()->GetTerritorialDisputeScene();
        for (int i = 0; i < count; ++i) {
            tap("PTBattleFrame", "#ListBoxHero[" + std::to_string(i) + "].CanvasCell1");
            game.tap(scene->GetCellPosition(0, i));
            game.run(0.3f);
        }
    }
    // This is the record that the game itself works with. Tests that want to change something take
    // a copy and hand that to Server_RespPTerritoryInfo.
    static const MSG_RESP_PTERRITORY_SEASON_INFO& info() { return my<Player_PT>()->GetInfo(); }
    int lands() { return my<Player_PT>()->GetPTErritoryPlayer(GetUserId())->cellCount; }
};

}  // namespace

TEST_F(Dispute, ALandIsWonAsTheServerHasDecidedAndSeenAgain) {
    ASSERT_NO_FATAL_FAILURE(apply());
    EXPECT_EQ(info().playerCount, 5);
    const int before = lands();
    ASSERT_NO_FATAL_FAILURE(look(Neighbour));
    place(3);
    tap("PTBattleFrame", "#Btn_Start");
    ASSERT_TRUE(game.enter(State_TerritorialAttack));
    const std::string clock = game.text("PTBattleFrame", "#LabelTime");
    game.run(1.5f);
    EXPECT_NE(game.text("PTBattleFrame", "#LabelTime"), clock) << "it runs";
    int frames = 0;
    // Keeps the frame count of the last look before the report appears, since the assignment stops
    // as soon as the report is shown. It serves the battle and its replay alike.
    const auto isOver = [&] {
        if (!isShown("PTReportFrame")) frames = SceneBattleProcessor::Instance()->GetCurrFPS();
        return isShown("PTReportFrame");
    };
    ASSERT_TRUE(game.runUntil(isOver));
    // A copy, so the comparisons after the replay still use the report of this battle. The newest
    // report stands first.
    const Json::Value entry = game.player()["dispute"]["reports"][0];
    // The count is taken between two looks, so it may miss the end by a few frames.
    EXPECT_NEAR(frames, entry["frames"].asInt(), 4) << "the same battle on both sides";
    tap("PTReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_TerritorialDispute));
    game.run(4);
    EXPECT_TRUE(entry["won"].asBool());
    EXPECT_EQ(lands(), before + 1);

    // The replay runs through the same scene and the same report, but must not bring a second
    // land.
    tap("PTMainFrame", "#Log");
    tap("PTLogsFrame", "#ListBox[0].CanvasCell1.Btn");
    ASSERT_TRUE(game.enter(State_TerritorialAttack));
    ASSERT_TRUE(game.runUntil(isOver));
    EXPECT_NEAR(frames, entry["frames"].asInt(), 4);
    tap("PTReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_TerritorialDispute));
    EXPECT_EQ(lands(), before + 1);
}

TEST_F(Dispute, AnAttackCountsOnceAndARefusedOneLeadsBack) {
    ASSERT_NO_FATAL_FAILURE(apply());
    ASSERT_NO_FATAL_FAILURE(look(Neighbour));
    place(1);
    // Called for its effect: what was sent on the way here must not count below.
    game.sent();
    // With the answer two seconds away, the second tap falls into the wait for it. Only one 4477
    // may go out.
    sample::SlowLine::seconds = 2;
    for (int i = 0; i < 2; ++i) tap("PTBattleFrame", "#Btn_Start");
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(std::ranges::count(game.sent(), 4477), 1);
    ASSERT_TRUE(game.enter(State_TerritorialAttack));
    ASSERT_TRUE(game.runUntil([&] { return isShown("PTReportFrame"); }));
    tap("PTReportFrame", "ExitBtn");

    // From here the server answers an attack with a 4479 that has 19 at offset 586, which the game
    // takes as a refusal. It has to lead back to the map and leave the attack mode.
    game.server->answer(4477, [](auto& client, auto&) { client.send(Message(4479, 592).set<u8>(586, 19)); });
    game.run(1);
    // Another land than before, since the first attack has already been fought over Neighbour.
    ASSERT_NO_FATAL_FAILURE(look(Neighbour + 1));
    place(1);
    tap("PTBattleFrame", "#Btn_Start");
    EXPECT_TRUE(game.enter(State_TerritorialDispute));
    EXPECT_FALSE(my<Player_Attack>()->GetAttackMode());
}

TEST_F(Dispute, WhoeverHasNoRoomForAnotherLandNeedsNotChooseHeroes) {
    constexpr Json::ArrayIndex Most = 22;
    ASSERT_NO_FATAL_FAILURE(apply());
    // References into the server's state: what is appended here is what the server sees with the
    // next request.
    Json::Value& match = game.server->state["dispute"]["matches"][0];
    Json::Value& lands = match["players"][std::to_string(GetUserId())]["cells"];
    // The player starts with twelve lands, so this adds ten of them, 0xC1 to 0xCA.
    for (int code = 0xC1; lands.size() < Most; ++code) lands.append(code);
    // look() can't be used here, as it would fail when the preparation doesn't open.
    my<Player_PT>()->PTerritoryAttackPre(Neighbour);
    game.run(2);
    EXPECT_EQ(Game::state(), State_TerritorialDispute);
}

TEST_F(Dispute, CellsBeyondTheMapAndTheRecordHarmNothing) {
    ASSERT_NO_FATAL_FAILURE(apply());
    MSG_RESP_PTERRITORY_SEASON_INFO lie = info();
    // The counts claim 255 entries each, more than the record has bytes for. From offset 80, where
    // the players begin, the bytes are filled with a pattern: 80 * 37 = 2960 gives 144, the next
    // one 181. As 37 is odd, 256 bytes in a row take every value, so codes outside the map occur
    // as well.
    lie.kind = 4;
    lie.playerCount = lie.heroCount = lie.taskCount = 255;
    for (size_t at = 80; at < sizeof lie; ++at) lie.bytes[at] = u8(at * 37);
    my<Player_PT>()->Server_RespPTerritoryInfo(&lie);
    game.run(1);
    EXPECT_EQ(PTMainFrame::m_pThis->GetPlayerColor(1), TDM_NoColor);
}

// In a country of 3 x 3 cells the middle one is safe. In a corner of the map, its edge protects the country, too.
TEST_F(Dispute, TheMiddleOfACountryIsSafe) {
    ASSERT_NO_FATAL_FAILURE(apply());
    MSG_RESP_PTERRITORY_SEASON_INFO map = info();
    map.kind = 4;
    // Only the one player that is copied to offset 80 below is to be read.
    map.playerCount = 1;
    PTErritoryPlayer player{};
    player.user = GetUserId();
    player.end = -1;
    // The first nine codes form the country around 0x55. The last three fill the corner: 0x11 has
    // the edge on two sides and 0x12 and 0x21 on the others.
    for (u8 code : {0x44, 0x45, 0x46, 0x54, 0x55, 0x56, 0x64, 0x65, 0x66, 0x11, 0x12, 0x21})
        player.cells[player.cellCount++].code = code;
    std::memcpy(map.bytes + 80, &player, sizeof player);
    my<Player_PT>()->Server_RespPTerritoryInfo(&map);
    for (int code : {0x55, 0x11}) EXPECT_FALSE(PTMainFrame::m_pThis->CanAttack(u8(code))) << code;
    // 0x44 and 0x45 lie on the border, as 0x34 and 0x35 aren't the player's. 0x12 touches 0x13,
    // which isn't either. 0x99 belongs to nobody.
    for (int code : {0x44, 0x45, 0x12, 0x99}) EXPECT_TRUE(PTMainFrame::m_pThis->CanAttack(u8(code))) << code;
}

TEST_F(Dispute, ACountryThatLastsEndsTheMatch) {
    constexpr int Lasts = 600;
    ASSERT_NO_FATAL_FAILURE(apply());
    Json::Value& match = game.server->state["dispute"]["matches"][0];
    // Added on the server only. Twelve lands become fifteen on the screen once the game asks for
    // the map again.
    for (int cell : {0x41, 0x42, 0x43}) match["players"][game.server->player()->user]["cells"].append(cell);
    ASSERT_TRUE(game.runUntil([&] { return lands() == 15; })) << "the map is asked for again and again";
    tap("PTMainFrame", "#B");
    // Founding the country gives the player an end, a time on the server's clock. Until then it
    // isn't above 0.
    ASSERT_TRUE(game.runUntil([] { return my<Player_PT>()->GetPTErritoryPlayer(GetUserId())->end > 0; }));
    const auto letters = game.player()["letters"].size();
    // The capture asks the old clock once, before it is replaced, and the new one stands still at
    // 601 seconds later, just past the end of the country.
    game.server->now = [now = game.server->now() + Lasts + 1] { return now; };
    ASSERT_TRUE(game.runUntil([&] { return isShown("PTDayCalTipFrame"); }));
    EXPECT_EQ(game.player()["dispute"]["place"].asInt(), 1);
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
    tap("PTDayCalTipFrame", "#BtnClose");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    ASSERT_NO_FATAL_FAILURE(enterMap());
    EXPECT_EQ(info().state, PT_Applying) << "the next match may begin";
}

TEST_F(Dispute, WhoeverOnlyJustCameWinsNothing) {
    // A match runs for 57 of the 60 minutes. The clock jumps to 3421 seconds after the full hour,
    // one second past its end.
    constexpr i64 Running = 57 * 60;
    ASSERT_NO_FATAL_FAILURE(apply());
    game.server->now = [end = game.server->now() / 3600 * 3600 + Running + 1] { return end; };
    // The place stays 0 until the match has been settled.
    ASSERT_TRUE(game.runUntil([&] { return game.player()["dispute"]["place"].asInt() > 0; }));
    EXPECT_EQ(game.player()["dispute"]["place"].asInt(), 5);
}

// The player founds his country five minutes before the match ends, and comes back when the next season has begun.
TEST_F(Dispute, ACountryThatTheSeasonCutsShortDoesNotWin) {
    // The match ends Settling before the season does, 3420 seconds after the hour. The player's
    // country would end 300 seconds later, at 3720, and so it isn't complete when the match is
    // over.
    constexpr int Season = 3600, Settling = 180;
    ASSERT_NO_FATAL_FAILURE(apply());
    const i64 begun = game.server->now() / Season * Season;
    Json::Value& players = game.server->state["dispute"]["matches"][0]["players"];
    const std::string self = game.server->player()->user;
    // One more land for each of the others leaves the player with the fewest. Only a country that
    // counted could lift him from the fifth place.
    for (const std::string& user : players.getMemberNames())
        if (user != self) players[user]["cells"].append(0x41);
    players[self]["end"] = Json::Int64(begun + Season - Settling + 300);
    // 4200 seconds after the beginning, so 600 into the next season: the match has to be settled
    // by its own end and not by the time of the visit.
    game.server->now = [=] { return begun + Season + 600; };
    ASSERT_TRUE(game.runUntil([&] { return game.player()["dispute"]["place"].asInt() > 0; }));
    EXPECT_EQ(game.player()["dispute"]["place"].asInt(), 5) << "his land counts";
}

TEST_F(Dispute, WhoeverFightsASecondMatchIsListedOnce) {
    constexpr int Fighters = 39;
    ASSERT_NO_FATAL_FAILURE(apply());
    Json::Value& matches = game.server->state["dispute"]["matches"];
    // The copy is made first, because append would otherwise be given an element of the very array
    // that it enlarges.
    matches.append(Json::Value(matches[0]));
    // The ranking is computed directly from the server's state, in which the player now fights in
    // two matches.
    const auto listed = sample::rankings().at(Fighters)(*game.server->player(), {});
    EXPECT_EQ(std::ranges::count(listed, GetUserId(), &sample::Ranked::user), 1);
}

// The neighbour's only land lies between lands of the player.
TEST_F(Dispute, ANeighbourAttacksAndTheLogTellsIt) {
    ASSERT_NO_FATAL_FAILURE(apply());
    Json::Value& match = game.server->state["dispute"]["matches"][0];
    const std::string self = game.server->player()->user;
    Json::Value& players = match["players"];
    // getMemberNames returns a list of its own, so members can be removed while it is walked. Of
    // the five players, the test's own and one other remain.
    for (const std::string& user : players.getMemberNames())
        if (user != self && players.size() > 2) players.removeMember(user);
    for (const std::string& user : players.getMemberNames()) {
        players[user]["cells"] = Json::arrayValue;
        // The neighbour holds 0x55 and the player the four lands around it, so whichever way the
        // neighbour turns, he meets the player.
        for (int cell : user == self ? std::vector{0x45, 0x54, 0x56, 0x65} : std::vector{0x55})
            players[user]["cells"].append(cell);
    }
    match["next"] = 0;
    // The mark at the log appears when the attack has been reported. The player didn't start that
    // battle, hence attacked is false, yet he can watch it.
    ASSERT_TRUE(game.runUntil([&] { return game.control("PTMainFrame", "#Log.c")->isVisible(); }));
    EXPECT_FALSE(game.player()["dispute"]["reports"][0]["attacked"].asBool());
    tap("PTMainFrame", "#Log");
    tap("PTLogsFrame", "#ListBox[0].CanvasCell1.Btn");
    ASSERT_TRUE(game.enter(State_TerritorialAttack));
}

// ---- two games

// The other player sees each land that the player wins.
static void lookOn(Game& game) {
    // Runs in the visitor's process, where the fixture's helpers aren't at hand, so the way into
    // the match is walked here again. The taps are those of apply().
    game.enterCity();
    ASSERT_TRUE(my<Player_PT>()->GoToPT());
    ASSERT_TRUE(game.enter(State_TerritorialDispute));
    const std::pair<const char*, const char*> taps[] = {{"PTMainFrame", "#HeroSet_2"},
                                                        {"PTSettingFrame", "#CanvasLeft.ButtonAuto"},
                                                        {"PTSettingFrame", "#ButtonBattle"},
                                                        {"Alert1Frame", "#Btn"}};
    for (const auto& [screen, button] : taps) {
        game.run(1);
        game.tap(screen, button);
    }
    // Each player starts with twelve lands, so thirteen means that somebody has won one.
    const auto hasWon = [] {
        for (const PTErritoryPlayer player : my<Player_PT>()->GetInfo().players())
            if (player.cellCount == 13) return true;
        return false;
    };
    // runUntil returns false when it has waited long enough. The second call doubles the patience,
    // as the other process needs time too.
    EXPECT_TRUE(game.runUntil(hasWon) || game.runUntil(hasWon));
}

namespace {
struct Rival {
    Visitor visitor{lookOn};  // its process has to start before the test's own game
};
// Base classes are built in the order in which they are listed. Rival has to stay first, so that
// its visitor exists before the Game inside Dispute.
struct Rivals : Rival, Dispute {};
}  // namespace

TEST_F(Rivals, SeeWhatTheOtherWins) {
    std::string other;
    // Opens the visitor's account in advance and puts its user into other. The visitor needs
    // heroes of its own to apply.
    game.server->account("device-2", &other)["heroes"] = game.player()["heroes"];
    ASSERT_NO_FATAL_FAILURE(apply());
    visitor.come(game);
    // A reference, so that isThere looks at the server's present state each time and notices when
    // the visitor has joined.
    const Json::Value& players = game.server->state["dispute"]["matches"][0]["players"];
    const auto isThere = [&] { return players.isMember(other); };
    ASSERT_TRUE(game.runUntil(isThere) || game.runUntil(isThere)) << "in the same match";
    ASSERT_NO_FATAL_FAILURE(look(Neighbour));
    place(3);
    tap("PTBattleFrame", "#Btn_Start");
    // The visitor leaves when lookOn is through, which is after it has seen the thirteenth land or
    // given up.
    const auto hasLeft = [&] { return visitor.hasLeft(); };
    EXPECT_TRUE(game.runUntil(hasLeft) || game.runUntil(hasLeft));
}
