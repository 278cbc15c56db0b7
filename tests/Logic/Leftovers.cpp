// What a player has reached or paid for, and not fetched when its time is over, comes by letter, once.
#include "sample/server/Leftovers.h"

#include "Classes/DBC/StaticDB_Racing.h"
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Functions.h"
#include "sample/server/Goals.h"
#include "sample/server/Mail.h"
#include "sample/server/MiniGames.h"
#include "tests/support/Game.h"

using sample::Client;
using sample::MiniGame;

namespace {

using Amounts = std::map<std::pair<int, int>, int>;  // by kind and id
// Sums by kind and id, so two lists compare equal however their goods are ordered or split: 5 and
// 3 of the same thing become one entry of 8. It adds to what the sum already holds, so several
// lists can go into one.
void add(Amounts& sum, const std::vector<sample::Goods>& goods) {
    for (const sample::Goods& one : goods) sum[{one.kind, one.id}] += one.amount;
}

// Writes the tasks into the state as done, without the deeds behind them. It doesn't mark them as
// fetched, so their rewards are still open.
void finish(Client& client, const char* list, std::initializer_list<const char*> tasks) {
    for (const char* task : tasks) client.player()[list]["done"][task] = true;
}
// An alliance in which nothing is due to him yet.
Json::Value& joined(Client& client) {
    // allianceOf gives a pointer that is null for whoever has no alliance, so he must be admitted
    // before it is followed. Callers get a reference into the server's state, and what they write
    // changes the alliance itself.
    sample::admit(client.server, sample::alliances(client.server)["1"], client.user);
    sample::allianceOf(client)->removeMember("tasks");
    return *sample::allianceOf(client);
}
// An activity without news makes at throw, so a wrong number fails at once. The news runs at each
// call, also at the second one for activity 80.
Json::Value& begun(Client& client, int activity) {
    sample::activityNews().at(activity)(client);
    return sample::stateOfActivity(client, activity);
}

// How a player comes by something of each kind that he then forgets.
const std::map<std::string, void (*)(Client& client)> s_deeds{
    {"activity20", [](Client& client) { begun(client, 20)["spins"] = 1000; }},
    {"activity30",
     [](Client& client) {  // he has such heroes from the beginning
         begun(client, 30);
         client.player()["heroTasks"]["taken"]["1"] = true;
     }},
    {"activity50", [](Client& client) { begun(client, 50)["isPaid"] = true; }},
    {"activity80",
     [](Client& client) {
         begun(client, 80)["card"] = 1;
         begun(client, 80)["goods"] = "5,112,3";
     }},
    {"activity119",
     [](Client& client) {
         begun(client, 119);
         finish(client, "weekTasks", {"1", "2", "3", "4", "5", "6"});
     }},
    {"activity130", [](Client& client) { begun(client, 130)["points"] = 1'000'000; }},
    {"activity172", [](Client& client) { begun(client, 172)["digs"] = 1000; }},
    {"activity180",
     [](Client& client) {
         // His own part lies in his state, but the number of buyers is kept for the whole server.
         begun(client, 180)["1"] = 0;
         client.server.state["groupPurchase"]["buyers"]["1"] = 1000;
     }},
    {"allianceBoss", [](Client& client) { joined(client)["boss"]["falls"].append(Json::Int64(client.server.now())); }},
    {"allianceGoals",
     [](Client& client) {
         // The news comes first, because the alliance's amount is filed below under the season
         // found in the player's worldTree.
         sample::activityNews().at(149)(client);
         client.player()["worldTree"]["waterings"] = 1;
         joined(client)["worldTree"][client.player()["worldTree"]["season"].asString()] = 1000;
     }},
    {"allianceTasks",
     [](Client& client) {
         Json::Value& today = joined(client)["tasks"];
         // The points belong to a day, given by its number. Shortly after Noon that is 18'900, and
         // under another number they would not be today's.
         today["period"] = Json::Int64(client.server.now() / 86'400);
         today["points"] = 500;
     }},
    {"bounties",
     [](Client& client) {
         client.player()["money"] = 1'000'000;
         sample::answers().at(1926)(client, sample::Message(1926, 16));
         // Marks whatever tasks the answer above has put on the board. The string made by asString
         // lives until finish has returned, so its pointer holds for the call.
         for (const Json::Value& task : client.player()["board"]["tasks"])
             finish(client, "bounties", {task.asString().c_str()});
     }},
    {"daily",
     [](Client& client) {
         finish(client, "daily", {"2", "3"});
     }},
    {"dispute", [](Client& client) { client.player()["dispute"]["won"] = 100; }},
    {"dragons",
     [](Client& client) {
         sample::activityNews().at(177)(client);
         client.player()["dragons"]["points"] = 1000;
         client.player()["dragons"]["vip"] = true;
     }},
    {"Extraction", [](Client& client) { client.player()["heroEvents"]["Extraction"]["points"] = 500; }},
    {"heroFund",
     [](Client& client) {
         finish(client, "heroFundTasks", {"1", "2"});
         client.player()["heroFund"]["gifts"]["1"] = true;
     }},
    {"Infinite",
     [](Client& client) {
         for (int i = 0; i < 10; ++i) client.player()["heroEvents"]["Infinite"]["drawn"].append(61);
     }},
    {"journeyTasks",
     [](Client& client) {
         sample::answers().at(1083)(client, sample::Message(1083, 16));
         finish(client, "journeyTasks", {"1", "2"});
     }},
    {"ladder",
     [](Client& client) {
         client.player()["racing"]["missed"].append(7);
         client.player()["racing"]["owed"] = 7;
     }},
    {"league", [](Client& client) { sample::today(client, "league")["best"] = 10; }},
    {"miniGame1", [](Client& client) { MiniGame(client, 1).gain(500); }},
    {"miniGame2", [](Client& client) { MiniGame(client, 2).gain(500); }},
    {"miniGame3", [](Client& client) { MiniGame(client, 3).gain(500); }},
    {"miniGame4",
     [](Client& client) {
         sample::activities().at(181)(client, false);
         // 0x1ff has its nine lowest bits set, one for each piece of the page.
         MiniGame(client, 4).state()["dreamLand"]["pieces"]["1"] = 0x1ff;  // a whole page
     }},
    {"miniGame5", [](Client& client) { MiniGame(client, 5).gain(500); }},
    {"miniGame6",
     [](Client& client) {
         sample::activities().at(184)(client, false);
         MiniGame(client, 6).state()["fishing"]["kinds"]["1"] = false;  // caught, and not shown to the fisherman
     }},
    {"miniGame7", [](Client& client) { MiniGame(client, 7).gain(500); }},
    {"offerGoals", [](Client& client) { finish(client, "offerGoals", {"41"}); }},
    {"plunders", [](Client& client) { sample::today(client, "plunders")["times"] = 6; }},
    {"race", [](Client& client) { client.player()["race"]["points"] = 60; }},
    {"realm", [](Client& client) { client.player()["realm"]["thanks"] = 2; }},
    {"sevenDays",
     [](Client& client) {
         // The days must be running, so that they end while the player is away with these tasks
         // unfetched.
         client.player()["sevenDays"]["start"] = Json::Int64(client.server.now());
         client.player()["sevenDays"]["isOver"] = false;
         finish(client, "sevenDays", {"11", "12", "13"});
     }},
    {"seasonPass", [](Client& client) { client.player()["pass"]["exp"] = 5000; }},
    {"signIn",
     [](Client& client) {
         for (int day = 0; day < 5; ++day) client.player()["signIn"]["signed"][day] = true;
         client.player()["signIn"]["bought"] = true;
     }},
    {"towerPass",
     [](Client& client) {
         finish(client, "towerPassDaily", {"1", "2"});
     }},
    {"welfare",
     [](Client& client) {
         // append returns a reference to the new chest inside the alliance's list, so the lines
         // below fill in the stored one and not a copy.
         Json::Value& chest = joined(client)["welfare"]["chests"].append(Json::objectValue);
         chest["id"] = chest["level"] = 1;
         chest["made"] = Json::Int64(client.server.now());
     }},
    {"worldTree",
     [](Client& client) {
         sample::activityNews().at(149)(client);
         client.player()["worldTree"]["waterings"] = 500;
     }},
};

// Uses the client just to create a player, then disconnects it and works on the server's state
// alone. at sets the clock, asPlayer acts for the player and comeBack logs him in after a restart.
// dueOf tells what he would get for one kind of leftover, and lettersOf what the mailbox has
// brought him under a title, so a test can compare the two.
struct Leftovers : testing::Test {
    void SetUp() override {
        game.enterCity();
        user = game.server->player()->user;
        game.server->disconnect();
    }
    void at(i64 seconds) {
        // Seconds count from Noon and may be negative. They are copied into the function, which is
        // called long after at has returned.
        game.server->now = [=] { return Noon + seconds; };
    }
    // Gives act a client for the stored user and returns nothing, so tests bring results out
    // through captured references.
    template <class F>
    void asPlayer(F act) {
        game.server->with(user, act);
    }
    // The server starts anew, and the player logs in.
    void comeBack() {
        std::stringstream kept;
        kept << game.server->state;
        // Writes the state as text and reads it back, so the server goes on with just what the
        // text holds.
        kept >> game.server->state;
        asPlayer([](Client& client) {
            for (const auto& [name, greet] : sample::greetings()) greet(client);
            // The clock stands still between the two rounds. In the second one a tick meets what
            // later ticks did in the first, and whatever is given out twice would show in the
            // sums.
            for (int second = 0; second < 2; ++second)
                for (const auto& [name, tick] : sample::ticks()) tick(client);
        });
    }
    Amounts dueOf(const std::string& name) {
        // collect works on the real state, so the state is copied before and put back afterwards.
        // What was due is still due then, and the later letters can be compared with it.
        const Json::Value before = game.server->state;
        sample::Heaps heaps;
        asPlayer([&](Client& client) { sample::leftovers().at(name).collect(client, heaps); });
        game.server->state = before;
        Amounts due;
        add(due, heaps.goods);
        return due;
    }
    Amounts lettersOf(const std::string& title) {
        Amounts sum;
        // Both title and body must fit, so other letters under the same title don't count.
        for (const Json::Value& letter : game.server->player(user)["letters"])
            if (letter["title"] == title && letter["body"] == "This was still yours.")
                add(sum, sample::goods(letter["goods"].asCString()));
        return sum;
    }
    // Noon is half past twelve on day 18'900. Weeks is 28 whole days, so moving by it keeps both
    // the time of day and the day of the week.
    static constexpr i64 Noon = 86'400 * 18'900 + 43'200 + 1800, Weeks = 28 * 86'400;  // 1800: hourly events are on
    Game game;
    std::string user;
};

}  // namespace

TEST_F(Leftovers, OfEachKindComeOnceHoweverLongThePlayerWasAway) {
    at(0);
    comeBack();
    std::map<std::string, std::pair<std::string, Amounts>> due;  // by title
    for (i64 second = 0; const auto& [name, row] : sample::leftovers()) {
        at(++second);
        // A new kind of leftover fails here until s_deeds has a row of the same name.
        ASSERT_TRUE(s_deeds.contains(name)) << name << ": say above how a player comes by it";
        asPlayer([&](Client& client) { s_deeds.at(name)(client); });
        std::string title;
        asPlayer([&](Client& client) { title = row.title(client); });
        // emplace fails for a title that is taken. Two kinds under one title would be added up by
        // lettersOf, and neither would match its own amounts.
        EXPECT_TRUE(due.emplace(title, std::pair(name, dueOf(name))).second) << title;
        // An empty amount would equal a missing letter below, and the test would prove nothing.
        EXPECT_FALSE(due[title].second.empty()) << name;
        asPlayer([&](Client& client) {
            Json::Value* alliance = sample::allianceOf(client);
            // He leaves again, so that the next deed that needs an alliance can admit him anew.
            if (alliance) sample::dismiss(client.server, *alliance, user, sample::Log_Left, "");
        });
    }
    for (i64 weeks : {1, 2}) {
        at(weeks * Weeks);
        comeBack();
        // The second login at the same moment must add nothing. The letters of the first return
        // are 28 days old at the second and so still in the mailbox, where a repeated one would
        // double the sum.
        comeBack();
        for (const auto& [title, row] : due) EXPECT_EQ(lettersOf(title), row.second) << row.first << ", " << weeks;
    }
}

TEST_F(Leftovers, OfThreeEveningsOnTheLadderAreThreeRewards) {
    const auto tick = [&] { asPlayer([](Client& client) { sample::ticks().at("racing")(client); }); };
    at(0);
    asPlayer([](Client& client) { sample::answers().at(1750)(client, sample::Message(1750, 16)); });  // joins it
    tick();
    // Three evenings pass between the two ticks, and a single tick has to make up for them.
    at(3 * 86'400);
    tick();
    Amounts two;  // the last one came at once
    // He has just joined at the end of the ladder, so his rank equals the number of entries.
    const int rank = int(game.server->state["ladder"]["order"].size());
    for (int i = 0; i < 2; ++i) add(two, sample::goods(StaticDB::GetRacingAward(rank)->RankPrize));
    EXPECT_EQ(lettersOf("The Ladder"), two);
}

// An offer's thanks are for the diamonds of its own week.
TEST_F(Leftovers, OfAWeeksPurchasesCountForThatWeekAlone) {
    const auto progress = [&] {
        int reached = 0;
        asPlayer([&](Client& client) {
            reached = sample::reached(client, {"offerGoals", "41", "diamonds.bought", 60}).progress;
        });
        return reached;
    };
    at(0);
    comeBack();
    // did is found without its namespace because the client's type belongs to sample. 60 is just
    // what the goal asks for.
    asPlayer([](Client& client) { did(client, "diamonds.bought", 60); });
    EXPECT_EQ(progress(), 60);
    at(Weeks);
    comeBack();
    EXPECT_FALSE(lettersOf("With thanks").empty());
    // The letter has come, and the same goal starts again from 0 with the new week.
    EXPECT_EQ(progress(), 0);
}

// Else a game that is left open would earn starlight every hour.
TEST_F(Leftovers, OfAWeeksTasksComeOnlyToWhoeverDidSomethingThatWeek) {
    at(0);
    comeBack();
    game.server->player(user)["signIn"]["signed"][0] = true;  // one of the tasks, in each week anew
    at(3600);
    comeBack();
    // The signature makes a task count as done, but it isn't a deed of this time, so no letter
    // comes.
    EXPECT_TRUE(lettersOf("Lamplighter's week").empty());
    // One fight is enough: at the next change the finished tasks are paid by letter.
    asPlayer([](Client& client) { did(client, "fight.won"); });
    at(7200);
    comeBack();
    EXPECT_FALSE(lettersOf("Lamplighter's week").empty());
}

TEST_F(Leftovers, OfADayOfThePassCountAtOnce) {
    const auto exp = [&] { return game.server->player(user)["pass"]["exp"].asInt(); };
    at(0);
    comeBack();
    const int before = exp();
    asPlayer([](Client& client) { finish(client, "passDaily", {"0.1"}); });
    at(86'400);
    comeBack();
    // The 100 for the task go straight into the pass, so the test looks at the experience and not
    // for a letter.
    EXPECT_EQ(exp(), before + 100);
}

TEST_F(Leftovers, OfADiaryComeAlsoWhenTheClockWasSetBack) {
    at(0);
    comeBack();
    game.server->player(user)["signIn"]["bought"] = game.server->player(user)["signIn"]["signed"][0] = true;
    // Goes back to the day before the signature.
    at(-86'400);
    asPlayer([](Client& client) { EXPECT_EQ(sample::functions().at(26)(client).count, 1) << "it can be signed"; });
    // comeBack isn't called after the change of the clock. The letter is there once function 26
    // has been asked.
    EXPECT_FALSE(lettersOf("Diary of Stars").empty());
}

TEST_F(Leftovers, StayAMonthInTheMailboxFromWhenHeCanSeeThem) {
    constexpr i64 Month = 30 * 86'400;
    const auto isThere = [&] {
        return std::ranges::any_of(game.server->player(user)["letters"],
                                   [](const Json::Value& letter) { return letter["title"] == "Won long ago"; });
    };
    at(0);
    // He doesn't log in at this time, so the letter waits unseen until the first return below.
    send(*game.server, user, {.title = "Won long ago", .goods = "10,0,5"});
    // He first sees the letter on day 31, so its month runs until day 61. On day 60 it is still
    // there, and 90'000 seconds later, an hour into day 61, it is gone. Counted from the sending,
    // it would be missing at the first return already.
    for (const auto& [when, isKept] :
         {std::pair(Month + 86'400, true), {2 * Month, true}, {2 * Month + 90'000, false}}) {
        at(when);
        comeBack();
        EXPECT_EQ(isThere(), isKept) << when;
    }
}
