/*
 * Plays the economy the way a steady player would, on a server whose clock the test moves. Habits
 * are kept by name in one shared map; lookIn runs the server's ticks, then every habit, and
 * returns the names of those that report a deed. A habit can use asks to learn whether a request
 * really changed the player's data. The test looks in at chosen times and demands enough deeds.
 */
#include <bit>

#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

// The map is built at the first call, so static initialisers in other files can use it in whatever
// order they run.
std::map<std::string, Habit>& habits() {
    static std::map<std::string, Habit> all;
    return all;
}

// A digest of all that a value holds. Comparing copies took most of the test's time.
static size_t digestOf(const Json::Value& value) {
    size_t digest = value.type();
    const auto add = [&](size_t part) { digest = std::rotl(digest ^ part, 29) * 0x9e3779b97f4a7c15; };
    const auto addText = [&](const char* begin, const char* end) {
        add(std::hash<std::string_view>()({begin, size_t(end - begin)}));
    };
    const char *begin = nullptr, *end = nullptr;
    if (value.getString(&begin, &end))
        addText(begin, end);
    else if (value.isBool())
        add(value.asBool());
    else if (value.isInt64())
        add(size_t(value.asInt64()));
    else if (value.isNumeric())
        add(std::hash<double>()(value.asDouble()));
    if (!value.isObject() && !value.isArray()) return digest;
    for (auto member = value.begin(), last = value.end(); member != last; ++member) {
        // Names are mixed in as well, so a value that moves to another key changes the digest;
        // array items have no name.
        if (const char* name = member.memberName(&end)) addText(name, end);
        add(digestOf(*member));
    }
    return digest;
}

bool asks(sample::Client& client, const sample::Message& request) {
    const size_t before = digestOf(client.player());
    sample::answers().at(request.id())(client, request);
    return digestOf(client.player()) != before;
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
        // The clock is read before it is replaced; from then on time moves only when a test sets
        // now.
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
    int advances = 0;  // minutes in which the player builds or fights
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
            // The first visit, at 7200 seconds, comes after the hour's last minute at 3540, so the
            // clock never runs back.
            now = start + day * Day + hour * Hour;
            visits += lookIn(*game.server->player()).contains("buildings");
        }
        EXPECT_GE(visits, 2) << "day " << day + 1;
    }
}
