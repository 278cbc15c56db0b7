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
    EXPECT_EQ(int(player->GetServerClock()), int(player->GetServerTime()) % 86400);
}

// On a slow connection, heroes may come after the city has been built.
TEST(Login, HeroesWhoComeAfterTheCityGoWhereTheyLive) {
    Game game;
    game.enterCity();
    const auto posted = [] {
        std::map<int, int> posts;
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
            if (hero->GetHeroSiteID()) posts[id] = hero->GetHeroSiteID();
        return posts;
    };
    for (const auto& message : game.server->greeting(game.server->player()->user, {"heroes"})) game.receive(message);
    const auto posts = posted();
    EXPECT_EQ(posts.size(), 2u);
    for (auto [hero, building] : posts) EXPECT_EQ(int(GetMainPlayer()->GetBuilding(building)->stored), hero);
}

TEST(Login, FindsAFileForEveryTable) {
    static std::string missing;
    engine::captureLog([](const char* line) {
        if (std::string_view(line).find("missing file: kq_data/") == 0) missing += line + std::string("\n");
    });
    Game game;
    game.enterCity();
    engine::captureLog(nullptr);
    EXPECT_EQ(missing, "");
}
