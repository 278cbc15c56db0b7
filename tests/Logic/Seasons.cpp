// The clock by which the stand-in server's modes go on, and what it keeps for them.
#include "sample/server/Seasons.h"

#include "Classes/DBC/StaticDB_Best3.h"
#include "sample/server/Activities.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Presents.h"
#include "tests/support/Friend.h"
#include "tests/support/Game.h"

using sample::Season;

namespace {

// The season takes these numbers as they are and hands them back from phase; they needn't follow
// one another.
enum Phase { SignUp = 3, Fights = 5, Rest = 9 };

struct Seasons : testing::Test {
    // The clock is a function, so another call moves the time for a game that already runs. Start
    // is a whole number of hours, so at(0) is the first second of one.
    void at(i64 seconds) {
        game.server->now = [=] { return Start + seconds; };
    }
    static constexpr i64 Start = 3600 * 450'000;
    Game game;
    sample::Server& server = *game.server;
};

}  // namespace

// The hour has 1 + 4 + 1 = 6 parts of 600 seconds: sign-up takes seconds 0 to 599, the fights 600
// to 2999 and the rest 3000 to 3599. A phase that came back would stand in the list twice.
TEST_F(Seasons, AWholeOneTakesAnHour) {
    const Season season({{SignUp, 1}, {Fights, 4}, {Rest, 1}});
    std::vector<int> phases;
    Json::Value state, day;
    int days = 0;
    for (i64 second = 0; second < 3600; ++second) {
        at(second);
        if (phases.empty() || phases.back() != season.phase(server)) phases.push_back(season.phase(server));
        // The right side is worked out first, then kept looks whether the state is still this
        // season's. The count reaches 3600 only if nothing is dropped on the way.
        season.kept(server, state)["score"] = state["score"].asInt() + 1;
        // A day of the season is one part of 600 seconds. The mark is gone when the next part
        // begins, so it is found missing six times in the hour.
        days += season.keptToday(server, day)["was"].isNull();
        day["was"] = true;
        EXPECT_EQ(season.left(server), 3600 - second);
        const bool rests = season.leftWithRest(server) <= Season::RealDay;
        ASSERT_EQ(rests, season.phase(server) == Rest) << "as clients tell it by the seconds that are left";
    }
    EXPECT_EQ(phases, (std::vector<int>{SignUp, Fights, Rest}));
    EXPECT_EQ(days, 6);
    EXPECT_EQ(state["score"], 3600);
    EXPECT_EQ(season.played(server), 600) << "its first phase";
    at(3600);
    EXPECT_EQ(season.phase(server), SignUp);
    EXPECT_TRUE(season.kept(server, state)["score"].isNull()) << "the next one begins with nothing";
}

// This season runs from second 1200 to 4799: sign-up until 1799, fights from 1800 to 4199 and rest
// from 4200, which is 3000 after the beginning.
TEST_F(Seasons, OneCanBeginLaterThanTheHour) {
    constexpr i64 Later = 1200;
    const Season season({{SignUp, 1}, {Fights, 4}, {Rest, 1}}, 0, Later);
    at(Later);
    const i64 number = season.number(server);
    EXPECT_EQ(season.phase(server), SignUp);
    EXPECT_EQ(season.until(server, SignUp), 0);
    EXPECT_EQ(season.until(server, Rest), 3000);
    EXPECT_EQ(season.endOf(number), server.now() + 3599);
    // One second earlier the season before is still on, in its rest. Its fights are over, so until
    // counts to those of the next one: 1800 - 1199 = 601.
    at(Later - 1);
    EXPECT_EQ(season.number(server), number - 1);
    EXPECT_EQ(season.phase(server), Rest);
    EXPECT_EQ(season.until(server, Fights), 601);
}

// The rests of the four modes may overlap, but in each minute of the hour at least one of them
// must have state 1.
TEST_F(Seasons, TheModesRestInTurns) {
    game.enterCity();
    for (int minute = 0; minute < 60; ++minute) {
        at(60 * minute);
        EXPECT_TRUE(std::ranges::any_of(
            std::array{Function_Ramparts, Function_RedChallenge, Function_TopRace, Function_CampBoss},
            [&](int function) { return sample::functions().at(function)(*server.player()).state == 1; }))
            << minute;
    }
}

// The first player has 90 million and the second 80. Three hours on, the first has already begun
// anew with 1 point when the second comes for the prizes. The second must still be number 2: were
// the present scores compared, 80 million would make number 1.
TEST_F(Seasons, APlaceCountsThoseWhoPlayOnAlready) {
    constexpr int TopRace = 3900, CampBoss = 1863, Dragons = 177, Bats = 183, BestOfThree = 20, LastLevel = 3;
    game.enterCity();
    Friend best(game, "Otter");
    best.client().player()["buildings"] = game.player()["buildings"];  // only who has a city is ranked
    const auto visit = [=](sample::Client& client) {
        for (int info : {TopRace, CampBoss}) sample::answers().at(info)(client, sample::Message(u16(info), 16));
        for (int event : {Dragons, Bats}) sample::activities().at(event)(client, false);
        sample::functions().at(BestOfThree)(client);
    };
    const auto play = [&](sample::Client& client, int score) {
        // The visit comes before the scores are written, so that nothing it clears for a new
        // season takes them along.
        visit(client);
        Json::Value& player = client.player();
        player["race"]["score"] = player["campBoss"]["damage"] = score;
        player["dragons"]["best"] = player["miniGames"]["5"]["points"] = player["best3"]["score"] = score;
        player["best3Teams"].append(Json::arrayValue);  // only who has teams is ranked there
    };
    sample::Client& second = *server.player();
    at(60);
    play(best.client(), 90'000'000);
    play(second, 80'000'000);
    at(3 * 3600 + 60);
    visit(best.client());
    play(best.client(), 1);
    game.run(1);
    visit(second);
    EXPECT_EQ(second.player()["raceSeasons"][0]["rank"], 2);
    EXPECT_EQ(second.player()["campPrize"]["rank"], 2);
    EXPECT_EQ(second.player()["best3Reward"], StaticDB::GetBest3CreditReward(LastLevel, 2));
    const std::string letters = second.player()["letters"].toStyledString();
    EXPECT_NE(letters.find("Your dragons came in as number 2."), std::string::npos);
    EXPECT_NE(letters.find("you came in as number 2."), std::string::npos);
}

// Ten heroes are wanted. Each mark counts once, whether it comes from a hero or from a card among
// the items, and the letter brings one card for each that is missing: with seven marks, three
// cards. The second call must add no letter.
TEST_F(Seasons, WhoLacksHeroesIsSentTheirCardsOnce) {
    game.enterCity();
    sample::Client& client = *server.player();
    const auto letters = [&] { return client.player()["letters"].size(); };
    const auto before = letters();
    Json::Value twin = client.player()["heroes"][0];
    ASSERT_EQ(twin["base"], 11);
    twin["base"] = 2011;  // the same hero in a skin: the two can't stand in one line-up
    client.player()["heroes"].append(twin);
    std::set<int> marks;
    for (const Json::Value& hero : client.player()["heroes"])
        marks.insert(sample::number(sample::infoOfHero(hero), "Mark"));
    for (auto card : sample::table("HeroMatchProps"))
        if (sample::countOfItem(client, card->IntAttribute("PropsId"))) marks.insert(card->IntAttribute("Id") / 10);
    const int lacks = 10 - int(marks.size());
    ASSERT_GT(lacks, 0);
    sample::lendHeroes(client, 10);
    sample::lendHeroes(client, 10);
    ASSERT_EQ(letters(), before + 1);
    int cards = 0;
    for (const sample::Goods& card : sample::goods(client.player()["letters"][before]["goods"].asCString()))
        cards += card.amount;
    EXPECT_EQ(cards, lacks);
}

TEST_F(Seasons, APrizeThatFindsNoRoomComesByLetter) {
    constexpr int Item = 21;
    game.enterCity();
    sample::Client& client = *server.player();
    sample::giveItem(client, Item, sample::roomForItem(client, Item));
    const Json::Value& letters = client.player()["letters"];
    const Json::ArrayIndex before = letters.size();
    // The item finds no room, and the whole delivery goes into one letter, written as kind, id and
    // amount with semicolons between.
    EXPECT_TRUE(sample::deliver(client, {{GoodsKind::Item, Item, 2}, {10, 0, 5}}));
    ASSERT_EQ(letters.size(), before + 1);
    EXPECT_EQ(letters[before]["goods"], "5,21,2;10,0,5");

    while (sample::hasLetterRoom(client, 2)) client.player()["letters"].append(letters[before]);
    // The loop above stops when two more letters don't fit. Ten goods need one letter, which still
    // goes in; eleven need two.
    EXPECT_TRUE(sample::canAward(client, std::vector(10, sample::Goods{GoodsKind::Item, Item, 1})));
    EXPECT_FALSE(sample::canAward(client, std::vector(11, sample::Goods{GoodsKind::Item, Item, 1}))) << "two letters";
    while (sample::hasLetterRoom(client)) client.player()["letters"].append(letters[before]);
    EXPECT_GT(letters.size(), 80u) << "pages to read have places of their own";
    const Json::ArrayIndex full = letters.size();
    EXPECT_FALSE(sample::deliver(client, {{GoodsKind::Item, Item, 1}})) << "it can still be refused";
    EXPECT_EQ(letters.size(), full);
    // Unlike deliver, award goes past the full box: eleven goods make a letter of ten and a letter
    // of one.
    sample::award(client, std::vector(11, sample::Goods{GoodsKind::Item, Item, 1}));
    EXPECT_EQ(letters.size(), full + 2) << "what is won waits, ten in a letter";
}
