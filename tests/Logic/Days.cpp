// What the stand-in server keeps for a day, across midnight.
#include "sample/server/Days.h"

#include "tests/support/Line.h"

TEST(Days, EndAtMidnightWithAllThatWasCounted) {
    Game game;
    // A day's number is the time divided by 86400. The clock starts one second before day 20000,
    // so still on day 19999.
    constexpr i64 Midnight = 20000 * i64(86400);
    i64 now = Midnight - 1;
    game.server->now = [&now] { return now; };
    // The number is that of the present day, and yet the first check-in below has to count.
    game.player()["today"]["checkIn"] = 19999;  // an older server saved the day of the last check-in here
    game.enterCity();
    sample::Client& client = *game.server->player();
    Json::Value& purse = game.player()["purse"];
    purse["points"] = 7;

    EXPECT_TRUE(firstToday(client, "checkIn"));
    EXPECT_FALSE(firstToday(client, "checkIn"));
    today(client, "robbed")["times"] = 3;
    EXPECT_EQ(today(client, "robbed")["times"], 3);
    // The question itself marks the purse with the day, so it is true once and then false until
    // midnight.
    EXPECT_TRUE(hasNewDay(*game.server, purse));
    EXPECT_FALSE(hasNewDay(*game.server, purse));

    now = Midnight;
    EXPECT_TRUE(firstToday(client, "checkIn"));
    EXPECT_TRUE(today(client, "robbed")["times"].isNull());
    EXPECT_TRUE(hasNewDay(*game.server, purse));
    EXPECT_EQ(purse["points"], 7) << "only what is the day's begins anew";
}

TEST(Days, BringAPresentToWhoeverComesBackAfterAWeek) {
    constexpr i64 AWeek = 8 * 86400;
    Game game;
    i64 now = game.server->now();
    game.server->now = [&now] { return now; };
    game.enterCity();
    game.server->disconnect();
    // The clock jumps between the lost connection and the next login, so the eight days count as
    // an absence.
    now += AWeek;
    ASSERT_NO_FATAL_FAILURE(reconnect(game));
    EXPECT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "PlayerBackAlertFrame") > 0; }));
}
