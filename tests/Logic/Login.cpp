/*
 * Starts the game against the sample server in its own process and follows a login from the first
 * frame to the city. Each test builds a fresh Game, so nothing carries over between them. Most let
 * the game enter the city and then compare what the player holds with what the server told. The
 * last one works on the server alone, by calling its web pages directly.
 */
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "engine/Log.h"
#include "tests/support/Game.h"

TEST(Login, GoesFromTheFirstFrameIntoTheCity) {
    Game game;
    ASSERT_TRUE(game.enter(State_Login));
    ASSERT_TRUE(game.enter(State_Loading));
    ASSERT_TRUE(game.enter(State_HomeCity));
}

TEST(Login, TheRoleComesFromTheServer) {
    Game game;
    game.player()["name"] = "Ada";
    game.enterCity();
    const Player* player = my<Player>();
    EXPECT_STREQ(player->GetName(), "Ada");
    // The clock is the server time within its day: 90000 would give 3600.
    EXPECT_EQ(int(player->GetServerClock()), int(player->GetServerTime()) % 86400);
}

// On a slow connection, heroes may come after the city has been built.
TEST(Login, HeroesWhoComeAfterTheCityGoWhereTheyLive) {
    Game game;
    game.enterCity();
    const auto posted = [] {
        std::map<int, int> posts;
        // Heroes whose site is 0 live nowhere and are left out.
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
            if (hero->GetHeroSiteID()) posts[id] = hero->GetHeroSiteID();
        return posts;
    };
    // Sends the heroes' part of the greeting once more, now that the buildings exist.
    for (const auto& message : game.server->greeting(game.server->player()->user, {"heroes"})) game.receive(message);
    const auto posts = posted();
    EXPECT_EQ(posts.size(), 2u);
    for (auto [hero, building] : posts) EXPECT_EQ(int(GetMainPlayer()->GetBuilding(building)->stored), hero);
}

TEST(Login, FindsAFileForEveryTable) {
    // Static, because the lambda below captures nothing and could not reach a plain local.
    static std::string missing;
    engine::captureLog([](const char* line) {
        if (std::string_view(line).find("missing file: kq_data/") == 0) missing += line + std::string("\n");
    });
    Game game;
    game.enterCity();
    engine::captureLog(nullptr);
    EXPECT_EQ(missing, "");
}

// Whoever looks for a way to secure his city by another account first makes a new one with it.
TEST(Login, AnAccountOfAHardlyBegunCityCanBeBoundToAnother) {
    Game game;
    std::string user;
    const std::string key = game.server->account("device", &user)["key"].asString();
    const auto asks = [&](const std::string& page, const std::string& rest) {
        return sample::sitePages().at(page)(*game.server, page + "?" + rest);
    };
    const auto binds = [&] {
        asks("/public/GuestBind3rdByKey", "access_key=" + key + "&3rd_access_key=mira&s_type=passport");
        return game.server->state["guests"]["passport:mira"] == user;
    };
    asks("/public/passport_login", "passport=mira&create=1");
    Json::Value& other = game.server->player(game.server->state["guests"]["passport:mira"].asString());
    other["name"] = "Mira";
    // A name alone marks the other account's city as begun, which is enough to refuse the binding.
    EXPECT_FALSE(binds());
    other.removeMember("name");
    EXPECT_TRUE(binds());
}
