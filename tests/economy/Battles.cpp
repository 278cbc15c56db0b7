// The campaign of a thrifty player, who attacks cities smaller than his own and loses a quarter of the army each time.
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "sample/server/Fights.h"
#include "sample/server/Stages.h"
#include "tests/Logic/Fight.h"
#include "tests/economy/Habits.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Row;

namespace {

// Values of a building's base.
enum E_Place { Centre = 1, Post = 15 };
enum E_Loss { Loss_Soldier, Loss_Hero, Loss_Building };

// Gives 0 for a player without a city centre.
int centreOf(const Json::Value& player) {
    for (const Json::Value& building : player["buildings"])
        if (building["base"].asInt() == Centre) return building["level"].asInt();
    return 0;
}

int nextStage(Client& client) {
    // The first stage without an entry in stars: with 1, 2 and 3 won, this is 4.
    int stage = 1;
    while (client.player()["campaign"]["stars"].isMember(std::to_string(stage))) ++stage;
    Row row = sample::stageOf(stage);
    // The stage's centre must be strictly lower than the player's: a centre of level 5 attacks up
    // to level 4. 0 also stands for a stage that has no row.
    return row && row->IntAttribute("Centre") < centreOf(client.player()) ? stage : 0;
}

void loseSome(Client& client) {
    // A copy, because each request below may change the troops that are being walked through. The
    // quarter is rounded down, so of 10 soldiers 2 are lost, and of 3 none.
    const Json::Value troops = client.player()["troops"];
    for (const std::string& barracks : troops.getMemberNames())
        for (const std::string& soldier : troops[barracks]["ready"].getMemberNames())
            for (int i = troops[barracks]["ready"][soldier].asInt() / 4; i; --i)
                asks(client,
                     Filled<MSG_REQUEST_BATTLELOSING>({.place = std::stoi(barracks), .id = std::stoi(soldier)}));
}

}  // namespace

// Plays a whole battle by requests alone: begin, lay down the heroes, lose soldiers, destroy and
// rob each building, and finish. Nothing is simulated here; the tests further down check that such
// a player could really win.
HABIT(campaign) {
    const int stage = nextStage(client);
    if (!stage) return false;
    // Switched on for this one request and off again before any return, so that the other requests
    // are answered as usual.
    sample::g_trustsPlayers = true;
    const bool isAnswered = asks(client, Filled<MSG_REQUEST_ECTYPEINFO>({.dungen = stage}));
    sample::g_trustsPlayers = false;
    if (!isAnswered || client.player()["fight"].isNull()) return false;
    asks(client, Message(2009, 8));
    // Walks through a copy, as the requests may change the buildings.
    for (const Json::Value& building : Json::Value(client.player()["buildings"]))
        if (building["hero"].asInt())
            asks(client, Filled<MSG_REQUEST_BATTLELAYHERO>({.hero = building["hero"].asInt()}));
    loseSome(client);
    // The list of the enemy's buildings is copied before the first of them is reported as lost.
    const Json::Value city = client.player()["fight"]["buildings"];
    for (const std::string& id : city.getMemberNames()) {
        asks(client, Filled<MSG_REQUEST_DEFENDERBATTLELOSING>({.place = std::stoi(id), .kind = Loss_Building}));
        Filled<MSG_REQUEST_GETBATTLERESOURCE> loot;
        loot->robbed({.building = u32(std::stoul(id)), .amount = 1'000'000});
        asks(client, loot);
    }
    // Only the answer to this last request decides whether the visit counts as having done
    // something.
    return asks(client, Message(1019, 16));
}

// Offers the heroes in turn to each post that has none, until the server accepts one. Both lists
// are copies, because an accepted request changes the originals.
HABIT(posts) {
    bool any = false;
    for (const Json::Value& post : Json::Value(client.player()["buildings"]))
        if (post["base"].asInt() == Post && !post["hero"].asInt())
            for (const Json::Value& hero : Json::Value(client.player()["heroes"]))
                if (asks(client,
                         Filled<MSG_REQUEST_SETHEROBASE>({.post = post["id"].asInt(), .hero = hero["id"].asInt()}))) {
                    any = true;
                    break;
                }
    return any;
}

// Trains soldiers while there are coins to spare.
HABIT(drill) {
    constexpr int Militia = 1, ToSpare = 10000;
    return client.player()["money"].asInt() > ToSpare &&
           asks(client, Filled<MSG_REQUEST_UPGRADESOLDIER>({.soldier = Militia}));
}

// ---- whether such a player really wins these battles

namespace {

constexpr int Minute = 60, Hour = 3600, Day = 24 * Hour;

// One test case: how long the player has lived by his habits, and which stage he must then win.
struct Moment {
    int time;  // seconds since the player began
    int stage;
};

struct CampaignOfAWeek : Fight, testing::WithParamInterface<Moment> {
    // Left empty so that the game does not start before live() has written the player's past.
    void SetUp() override {}
    // Lives until then at the server, before the game itself starts.
    void live(int until) {
        // The real clock is kept, because it is put back with an offset at the end.
        const auto clock = game.server->now;
        const i64 start = clock();
        i64 now = start;
        game.server->now = [&now] { return now; };
        std::string user;
        // The account belongs to the address that the platform reports, so the game later enters
        // the same city.
        game.server->account(std::get<std::string>(game.platform.answers["getMacAddressEx"]), &user);
        game.server->with(user, [&](Client& client) {
            for (const auto& [name, greet] : sample::greetings()) greet(client);
            // One visit a minute in the first hour, then one every four hours. A day makes 60
            // visits and then 6 more, at hours 1, 5, 9, 13, 17 and 21.
            for (; now < start + until; now += now < start + Hour ? Minute : 4 * Hour) lookIn(client);
        });
        // An hour later the barracks are full again.
        game.server->now = [clock, until] { return clock() + until + Hour; };
    }
    // Counts the ready soldiers of kind 1 in all barracks.
    int militia() {
        int count = 0;
        for (const Json::Value& barracks : game.player()["troops"]) count += barracks["ready"]["1"].asInt();
        return count;
    }
};

}  // namespace

TEST_P(CampaignOfAWeek, IsWonAndLastsAWhile) {
    const auto [time, stage] = GetParam();
    live(time);
    landing = {33, 60};  // far out, because large cities reach far
    // Only the stage before counts as won, however far the habits have come, so that the wanted
    // stage is the next one.
    game.player()["campaign"]["stars"] = Json::objectValue;
    game.player()["campaign"]["stars"][std::to_string(stage - 1)] = 1;
    game.enterCity();
    game.run(2);  // the heroes take their posts
    const int army = militia();
    sample::dice().seed(1);  // how many numbers were drawn before depends on how busy the machine is
    player->AttackDungen(stage, false);
    ASSERT_TRUE(game.enter(State_Campaign));
    ASSERT_TRUE(player->CheckBattle());
    sendHeroes(int(player->GetBattleHeroes().size()));
    send(army);
    const u32 begin = SceneBattleProcessor::Instance()->GetBattleTimeMS();
    fight();
    // Battle time is in milliseconds, so the fight must last more than 20 seconds.
    EXPECT_GT(SceneBattleProcessor::Instance()->GetBattleTimeMS() - begin, 20'000) << "there was nothing to see";
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([&] { return player->GetFinishedBattle()->result; }));
    EXPECT_GT(player->GetDungensStar(stage), 0) << percent() << "% with " << army << " soldiers";
}

// The stage gives each case its name, so no stage may appear twice.
INSTANTIATE_TEST_SUITE_P(Economy, CampaignOfAWeek,
                         testing::Values(Moment{10 * Minute, 4}, Moment{40 * Minute, 7}, Moment{Day, 9},
                                         Moment{4 * Day, 18}, Moment{7 * Day, 22}),
                         [](const auto& moment) { return "Stage" + std::to_string(moment.param.stage); });
