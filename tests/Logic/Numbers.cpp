// A number never names two things, whatever has gone and whoever begins anew.
#include <filesystem>

#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Heroes.h"
#include "sample/server/Videos.h"
#include "tests/support/Game.h"

using sample::Client;
using sample::Message;

TEST(Numbers, OfAFormerHeroAreInNoLineUpAndComeAgainLast) {
    Game game;
    game.enterCity();
    Client& client = *game.server->player();
    Json::Value& player = client.player();
    const int gone = player["heroes"][5]["id"].asInt(), other = player["heroes"][4]["id"].asInt();
    // Builds one place of a line-up, the hero followed by the position 3.
    const auto place = [](int hero) {
        Json::Value place;
        place.append(hero);
        place.append(3);
        return place;
    };
    // Each of the two heroes is put into eight places: the racing team, the shown heroes, one
    // line-up, one board team, the three teams of the inner loop and a nested best-of-three team.
    for (int hero : {gone, other}) {
        Json::Value onRoad;
        onRoad["hero"] = hero;
        player["racing"]["team"].append(onRoad);
        player["shownHeroes"].append(hero);
        player["lineUps"]["74"].append(hero);
        player["boardTeams"]["1"].append(place(hero));
        for (const char* team : {"championshipTeam", "tournamentTeams", "realmLineUp"})
            player[team].append(place(hero));
        player["best3Teams"].append(Json::arrayValue).append(place(hero));
    }
    const auto lineUps = [&] {
        std::string all = player["racing"]["team"].toStyledString();
        for (const char* team : {"shownHeroes", "lineUps", "boardTeams", "championshipTeam", "tournamentTeams",
                                 "realmLineUp", "best3Teams"})
            all += player[team].toStyledString();
        return all;
    };
    // Counts in the written text, so it finds a hero at any depth of nesting. It would also find
    // the number inside a longer one, which is why the 8 is checked before anything is removed.
    const auto count = [&](int hero) {
        const std::string all = lineUps(), number = std::to_string(hero);
        int found = 0;
        for (size_t at = all.find(number); at != all.npos; at = all.find(number, at + 1)) ++found;
        return found;
    };
    ASSERT_EQ(count(gone), 8);
    sample::removeHero(client, gone);
    EXPECT_EQ(count(gone), 0) << lineUps();
    // The other hero stands beside the former one everywhere and must keep all of his eight
    // places.
    EXPECT_EQ(count(other), 8) << lineUps();
    std::set<int> newcomers;
    // Each newcomer leaves before the next one comes, so a rule such as "highest number plus one"
    // would hand out the same number again and the set would stay small.
    for (int i = 0; i < 200; ++i) {
        const int id = sample::addHero(client, 11)["id"].asInt();
        newcomers.insert(id);
        sample::removeHero(client, id);
    }
    EXPECT_EQ(newcomers.size(), 200u);
    EXPECT_FALSE(newcomers.contains(gone));
}

TEST(Numbers, OfAnAllianceAreNotGivenToTheNext) {
    Game game;
    game.player()["money"] = 1'000'000;
    game.enterCity();
    Client& client = *game.server->player();
    std::set<int> numbers;
    for (const char* name : {"First light", "Second light"}) {
        // Removes the wait that could otherwise keep the player from founding the second alliance
        // right after the first has ended.
        client.player().removeMember("allianceWait");
        sample::Filled<MSG_REQUEST_CREATECONSORTIA> request({.banner = 1});
        request->name(name);
        sample::answers().at(2204)(client, request);
        const Json::Value* alliance = sample::allianceOf(client);
        ASSERT_TRUE(alliance);
        // The number has to be noted before the alliance is dismissed.
        numbers.insert((*alliance)["id"].asInt());
        sample::dismiss(*game.server, *sample::allianceOf(client), client.user, sample::Log_Left, "");
    }
    EXPECT_EQ(numbers.size(), 2u);
}

// Devices keep what they saved of the world that is gone.
TEST(Numbers, OfAWorldThatBeginsAnewAreOthers) {
    const auto folder = std::filesystem::temp_directory_path() / "numbers.XXXXXX";
    std::string name = folder.string();
    // mkdtemp writes the folder's final name over the six X's, so it needs a buffer of its own
    // that may be changed.
    ASSERT_TRUE(mkdtemp(name.data()));
    std::set<std::string> users;
    std::set<int> videos;
    for (i64 world : {0, 1}) {
        // Each world has its own folder and finds nothing of the other. Only their clocks, an hour
        // apart, tell them from each other.
        sample::Server server(name + "/" + std::to_string(world));
        server.isKept = false;
        server.now = [=] { return 1'800'000'000 + 3600 * world; };
        for (const char* device : {"one", "two"}) {
            std::string user;
            server.account(device, &user);
            users.insert(user);
            server.with(user, [&](Client& client) { videos.insert(sample::newVideo(client)); });
        }
    }
    // Two devices in two worlds make four users. One number given twice would leave fewer in the
    // set, and the same goes for the videos.
    EXPECT_EQ(users.size(), 4u);
    EXPECT_EQ(videos.size(), 4u);
    std::filesystem::remove_all(name);
}
