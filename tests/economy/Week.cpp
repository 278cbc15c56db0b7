#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

std::map<std::string, Habit>& habits() {
    static std::map<std::string, Habit> all;
    return all;
}

bool asks(sample::Client& client, const sample::Message& request) {
    const Json::Value before = client.player();
    sample::answers().at(request.id())(client, request);
    return client.player() != before;
}

std::set<std::string> lookIn(sample::Client& client) {
    for (const auto& [name, tick] : sample::ticks()) tick(client);
    std::set<std::string> deeds;
    for (const auto& [name, habit] : habits())
        if (habit(client)) deeds.insert(name);
    return deeds;
}

namespace {

struct Economy : testing::Test {
    void SetUp() override {
        game.enterCity();
        now = game.server->now();
        game.server->now = [this] { return now; };
    }
    Game game;
    i64 now = 0;
};

}  // namespace

TEST_F(Economy, CarriesAFirstHourAndAFirstWeek) {
    constexpr int Minute = 60, Hour = 3600, Day = 24 * Hour;
    const i64 start = now;
    int advances = 0;  // minutes in which he builds or fights
    for (int minute = 0; minute < 60; ++minute) {
        now = start + minute * Minute;
        const auto deeds = lookIn(*game.server->player());
        EXPECT_FALSE(deeds.empty()) << "minute " << minute;
        advances += deeds.contains("buildings") || deeds.contains("campaign");
    }
    EXPECT_GE(advances, 20) << "gathering alone is no game";

    for (int day = 0; day < 7; ++day) {
        int visits = 0;
        for (int hour : {2, 5, 9, 13}) {
            now = start + day * Day + hour * Hour;
            visits += lookIn(*game.server->player()).contains("buildings");
        }
        EXPECT_GE(visits, 2) << "day " << day + 1;
    }
}
