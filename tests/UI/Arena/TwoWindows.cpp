// Two players at one server: each fights the heroes that the other player has set up last.
#include <filesystem>

#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Arena/Best3RacingFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "localdata/UserLocalData.h"
#include "tests/support/ArenaTeam.h"
#include "tests/support/Heroes.h"
#include "tests/support/Visitor.h"

namespace {

// Looks up the account ids of the two players: own belongs to the device that this game's platform
// reports, other to "device-2". account writes through the pointers, so both strings are filled
// when the constructor ends. Build it before the players are armed, because other is the key to
// the second player's record.
struct Both {
    explicit Both(Game& game) {
        game.server->account(std::get<std::string>(game.platform.answers["getMacAddressEx"]), &own);
        game.server->account("device-2", &other);
    }
    std::string own, other;
};

// ---- the ladder

void chooseAll() {
    // Load first: the loop below appends to the lists of this record and doesn't clear them.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    LocalData_Racing& places = UserLocalData::s_pInstance->GetRacingHeroInfo();
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        places.firstLineup.push_back(id);
        // The size is read before the push, so from an empty list four heroes get the sites 0, 1,
        // 2, 0.
        places.sites.push_back(i32(places.sites.size() % 3));
        places.attackers.push_back(u8(id));
    }
}

// Plays one fight from its opening status to its result. A failed ASSERT leaves this function
// alone, so callers wrap the call in ASSERT_NO_FATAL_FAILURE.
void fight(Game& game, E_ARANA_STATUS begins) {
    // Makes a condition for runUntil. The status is captured by value, because the inner lambda
    // outlives this call.
    const auto has = [](E_ARANA_STATUS status) {
        return [=] { return ArenaFrame::m_pThis.Shown() && ArenaFrame::m_pThis->GetStatus() == status; };
    };
    ASSERT_TRUE(game.runUntil(has(begins)));
    game.run(0.5f);
    // A friendly fight places its heroes here; a ladder fight goes straight to the start button.
    if (begins == Arena_Friend) placeInArena(game);
    game.tap("ArenaFrame", "CanvasStart");
    ASSERT_TRUE(game.runUntil(has(Arena_Battle)));
    ASSERT_TRUE(game.runUntil(has(Arena_Result)));
}

// The opponent above is the other player, who came first.
void climb(Game& game) {
    auto* racing = my<Player_Racing>();
    game.enterCity();
    RacingNewFrame::m_pThis->DoRequest();
    ASSERT_TRUE(game.runUntil([] { return RacingNewFrame::m_pThis.Shown(); }));
    // Read before the battle, as a win is checked by one place gained: rank 5 must become 4.
    const int rank = racing->GetRacingRank();
    chooseAll();
    racing->RacingBattle(racing->GetRacingInfo().enemies()[0].user);
    ASSERT_NO_FATAL_FAILURE(fight(game, Arena_Attack));
    EXPECT_TRUE(game.runUntil([&] { return racing->GetRacingRank() == rank - 1; }));
    // The video waits in this folder until it is uploaded, so the visit lasts until the folder is
    // empty.
    const auto isUploaded = [&] { return std::filesystem::is_empty(game.folder() + "/data/UP"); };
    EXPECT_TRUE(game.runUntil(isUploaded)) << "the video";
}

// Opens the duel from the list of friends.
void play(Game& game) {
    game.enterCity();
    FriendFrame::m_pThis->ShowFriend();
    constexpr const char* Battle = "#Friend.ListBox[0].CanvasCell1.CanvasBattle";  // once the server has told of him
    ASSERT_TRUE(game.runUntil([&] {
        // There may be no such button until the list has its rows, hence the null check.
        const D_Control* button = game.control("FriendFrame", Battle);
        return button && button->IsVisibleEx();
    }));
    game.run(0.5f);
    game.tap("FriendFrame", Battle);
    game.run(0.5f);
    chooseAll();
    game.tap("FriendFrame", "BattleChoose.BtnArena");
    ASSERT_NO_FATAL_FAILURE(fight(game, Arena_Friend));
    // MeetAsFriends gives this name to the first player's record, so the opponent shown is he.
    EXPECT_EQ(game.text("ArenaFrame", "CanvasTop.CanvasPlayer_2.LabelName"), "Wick");
}

// ---- best of three

// Sets three teams of one hero each.
void setTeams(int cell) {
    Best3Teams teams{};
    for (size_t i = 0; i < teams.size(); ++i) {
        teams[i].count = 1;
        // The teams get the heroes 1, 2 and 3, all in the same cell. The cell tells the players'
        // lineups apart: the first player saves 5, the visitor 2.
        teams[i].heroes[0].id = u8(i + 1);
        teams[i].heroes[0].cell = u8(cell);
    }
    // The lineup is kept in this game, and the request below brings it to the server, where the
    // other game can ask for it.
    EXPECT_TRUE(my<Player_Best3>()->SetBest3Lineup(&teams, true));
    RequestBest3SetLineup(&teams);
}

void meet(Game& game) {
    auto* player = my<Player_Best3>();
    game.enterCity();
    setTeams(2);
    RequestBest3Info();
    ASSERT_TRUE(game.runUntil([] { return Best3RacingFrame::m_pThis.Shown(); }));
    const auto& opponents = player->GetBest3Info().opponents;
    // Both asks for the first player's account just before the visitor's, so his id is one less
    // than the visitor's own.
    const auto other = std::ranges::find(opponents, GetUserId() - 1, &Best3Opponent::user);
    ASSERT_NE(other, opponents.end());
    RequestBest3OpponentLineup(other->user);
    // A reference, so that the wait below sees the answer arrive; a count of 0 means that there is
    // no lineup yet.
    const auto& lineup = Best3RacingFrame::m_pThis->GetOpponentLineup();
    ASSERT_TRUE(game.runUntil([&] { return lineup.teams[0].count; }));
    // The set keeps equal cells once: three teams in cell 5 give {5}, while the visitor's own
    // lineup would give {2}.
    std::set<int> cells;
    for (const Best3Lineup& team : lineup.teams) cells.insert(team.heroes[0].cell);
    EXPECT_EQ(cells, (std::set{5})) << "as he saved them last";
    constexpr int Places[] = {0, 1, 2};
    player->AttackBest3Player(other->user, Places, 3);
    ASSERT_TRUE(game.enter(State_BestOfThree));
    const auto isOver = [&] { return std::ranges::count(game.screens(), "Best3BattleReportFrame") > 0; };
    EXPECT_TRUE(game.runUntil(isOver));
}

}  // namespace

TEST(TwoGames, MeetOnTheLadder) {
    Visitor visitor(climb);
    Game game;
    // 20000 whole days and 36000 seconds make ten in the morning, UTC. The sum, 1,728,036,000,
    // still fits an int.
    game.server->now = [] { return 86400 * 20000 + 36000; };  // at this hour the ladder doesn't rest
    const Both players(game);
    arm(game.player(), {1, 4, 6, 7}, 0);
    arm(game.server->player(players.other), {1, 4, 6, 7}, 500'000);
    game.enterCity();
    auto* racing = my<Player_Racing>();
    RacingNewFrame::m_pThis->DoRequest();
    game.run(0.5f);
    const int rank = racing->GetRacingRank();
    visitor.come(game);
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
    // No request was sent since the visit, so the server must have told this game by itself. A
    // lost place makes the number greater: 4 becomes 5.
    EXPECT_EQ(racing->GetRacingRank(), rank + 1) << "he is told at once";
    RacingNewFrame::m_pThis->DoRequest();
    game.run(0.5f);
    const auto reports = racing->GetRacingInfo().reports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(std::pair(reports[0].won, reports[0].change), std::pair(u8(0), -1));
    game.tap("RacingNewFrame", "ButtonReport");
    game.run(0.5f);
    game.tap("RacingAlertReplayFrame", "CanvasMain.CanvasCell1.ButtonPlay");
    ASSERT_TRUE(game.enter(State_RacingVideo)) << "the other one's game has kept the video";
}

TEST(TwoGames, MeetAsFriends) {
    Visitor visitor(play);
    Game game;
    const Both players(game);
    game.player()["name"] = "Wick";
    arm(game.player(), {1, 4, 6}, 0);
    arm(game.server->player(players.other), {1, 4, 6}, 100'000);
    // Friendship stands in both records, so it has to be written twice.
    game.player()["friends"][players.other] = game.server->player(players.other)["friends"][players.own] = 1;
    game.enterCity();
    // Returns a copy, so before stays as it is while the server's state goes on changing.
    const auto order = [&] { return game.server->state["ladder"]["order"]; };
    const Json::Value before = order();
    visitor.come(game);
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
    EXPECT_EQ(order(), before) << "it was for fun";
}

TEST(TwoGames, MeetInBestOfThree) {
    Visitor visitor(meet);
    Game game;
    game.server->now = [] { return 660 * 2'600'000 + 60; };  // the ring is open
    const Both players(game);
    arm(game.player(), {1, 4, 6}, 0);
    arm(game.server->player(players.other), {1, 4, 6}, 100'000);
    game.enterCity();
    // Saved, and given half a second to reach the server, before the visitor comes and looks for
    // cell 5.
    setTeams(5);
    game.run(0.5f);
    visitor.come(game);
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
    EXPECT_GT(game.server->player(players.other)["best3"]["score"].asInt(), 5) << "he was the stronger one";
}
