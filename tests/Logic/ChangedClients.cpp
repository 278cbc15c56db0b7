// What a changed client asks for, and doesn't get.
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "sample/server/City.h"
#include "sample/server/Fights.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// Hands requests straight to the server's handlers, past the game and its checks, and then looks
// at what the server has stored. ask() finds the handler by the message's number and runs it at
// once, so there is nothing to wait for. Periodic work is started in the same way, by calling a
// tick by its name. building() returns a reference into the account, so that a test can also write
// through it; a building of that base must exist.
struct ChangedClients : testing::Test {
    void ask(const Message& request) { sample::answers().at(request.id())(client, request); }
    Json::Value& building(int base) {
        return *std::ranges::find_if(client.player()["buildings"],
                                     [=](const auto& one) { return one["base"] == base; });
    }

    Game game;
    // The comma enters the city before the player is looked up, as the reference needs a client
    // that is logged in. Members are initialised in the order of their declaration, so game has to
    // stay above client.
    sample::Client& client = (game.enterCity(), *game.server->player());
};

}  // namespace

TEST_F(ChangedClients, FillNoDisk) {
    constexpr int Building = 7;
    constexpr size_t Most = 20'000;
    // Puts the building on the map first, so that the heroes who are bound to it below have a
    // place to be bound to.
    Filled<MSG_REQUEST_WORLDBOSSBUILDINGPOSINFO> layout({.batch = 1});
    layout->places({.building = Building});
    ask(layout);
    // Each entry makes the request for a running number, so that a server that keeps something per
    // number would keep thousands of them. Most numbers belong to nothing that the player owns;
    // one long text is sent unchanged to show that repeating adds up to nothing either.
    const std::pair<const char*, std::function<Message(int n)>> floods[] = {
        {"texts", [](int n) { return Message(1086, 1024).set<u16>(16, u16(n)).text(24, 900, std::string(900, 'w')); }},
        {"one long text", [](int) { return Message(1086, 1024).set<u16>(16, 1).text(24, 900, std::string(900, 'w')); }},
        {"line-ups", [](int n) { return Message(4207, 76).set<i32>(8, n).set<i32>(12, 1); }},
        {"heroes at a building",
         [](int n) {
             // The number is cut to eight bits, so it wraps round: 1000 becomes 232. The count
             // says five heroes, though only the first is filled in.
             Filled<MSG_REQUEST_WORLDBOSSBUILDINGBINDHERO> request;
             request->bindings({.building = Building, .count = 5, .heroes = {u8(n)}});
             return request;
         }},
        {"talks", [](int n) { return Filled<MSG_REQUEST_SOCIALCHATOFFLINE>({.partner = n, .channel = Chat_Private}); }},
        {"soldiers",
         [](int n) { return Filled<MSG_REQUEST_CREATESOLDIER>({.barracks = n, .soldier = n, .count = 1}); }},
        {"yards", [](int n) { return Filled<MSG_REQUEST_SPEEDSOLDIER>({.barracks = n}); }},
        {"looks", [](int n) { return Filled<MSG_REQUEST_BUILDSKINEXCHANGE>({.skin = u16(n)}); }},
        {"channels", [](int n) { return Filled<MSG_REQUEST_GETWORLDCHAT>({.channel = -n}); }},
    };
    for (const auto& [what, request] : floods) {
        // Measured anew for each kind, so that one flood doesn't use up the allowance of the next.
        // There are 3000 requests; texts of 900 letters would come to 2.7 million if they were all
        // kept, against the 20,000 allowed.
        const size_t before = game.server->state.toStyledString().size();
        for (int n = 1000; n < 4000; ++n) ask(request(n));
        EXPECT_LT(game.server->state.toStyledString().size(), before + Most) << what;
    }
}

TEST_F(ChangedClients, LeaveOthersRoomToTalk) {
    Filled<MSG_REQUEST_SOCIAL_CHAT> line({.channel = Chat_Lan});
    line->text("Buy my lanterns!");
    for (int i = 0; i < 100; ++i) ask(line);
    // Counts the lines in the channel that carry this player's name. Fewer than 30 of his 100 may
    // be left.
    EXPECT_LT(std::ranges::count(game.server->state["chats"][std::to_string(Chat_Lan)]["lines"], client.user,
                                 [](const Json::Value& one) { return one["user"].asString(); }),
              30);
}

TEST_F(ChangedClients, BuildWhereOthersCanCome) {
    constexpr int Ground = 72;
    const int centre = building(Base_City)["id"].asInt();
    // Only x is far outside. It has to end up below 72, while the good y stays 5, so the two are
    // handled separately.
    ask(Filled<MSG_REQUEST_MOVEBUILD>({.building = centre, .x = u16(60'000), .y = 5}));
    EXPECT_LT(building(Base_City)["x"].asInt(), Ground);
    EXPECT_EQ(building(Base_City)["y"], 5);
    // A whole layout is another way to move a building, with a handler of its own, so the limit
    // has to hold there, too.
    Filled<MSG_REQUEST_HOMELAYOUT> layout;
    layout->places({.building = u16(centre), .x = 255, .y = 255});
    ask(layout);
    EXPECT_LT(building(Base_City)["x"].asInt(), Ground);
}

// Both builders are busy for a month, so that the starlight pays for the coins, but for no builder.
TEST_F(ChangedClients, GetNoLoyaltyForStarlightThatTheyKeep) {
    const auto held = [&](sample::E_Kind kind) { return sample::amount(client, kind); };
    for (int base : {Base_Altar, Base_Barracks}) building(base)["done"] = Json::Int64(game.server->now() + 30 * 86'400);
    // Taking away exactly what is held leaves neither coins nor crystal, so that starlight is the
    // only means of paying.
    sample::change(client, sample::Crystal, -held(sample::Crystal));
    sample::change(client, sample::Money, -held(sample::Money));
    const int credit = held(sample::Credit), loyalty = held(sample::Loyalty);
    // He must have starlight to spend, or the refusal would merely show that he is poor. Neither
    // starlight nor loyalty may have moved afterwards, even though part of the price could have
    // been paid.
    ASSERT_GT(credit, 100);
    ask(Filled<MSG_REQUEST_CREATEBUILDING>({.building = building(Base_City)["id"].asInt(), .paid = 1}));
    EXPECT_EQ(held(sample::Credit), credit);
    EXPECT_EQ(held(sample::Loyalty), loyalty);
}

TEST_F(ChangedClients, GetNoMoreLoyaltyForManySmallPayments) {
    const int loyalty = sample::amount(client, sample::Loyalty);
    for (int i = 0; i < 50; ++i) sample::change(client, sample::Credit, -1);
    // Fifty payments of 1 count as one of 50, which brings 5, a tenth. Rounding each payment up
    // would bring 50, and rounding each down would bring nothing.
    EXPECT_EQ(sample::amount(client, sample::Loyalty), loyalty + 5);
}

// One who begins an attack, and ends it hours later
TEST_F(ChangedClients, RobNoCityThatIsProtectedByNow) {
    const i64 now = game.server->now();
    const auto loot = [&] {
        int sum = 0;
        for (const Json::Value& building : client.player()["fight"]["buildings"]) sum += building["stock"].asInt();
        return sum;
    };
    sample::g_trustsPlayers = true;  // no referee has to come
    ask(Filled<MSG_REQUEST_BATTLEPLAYER>({.user = 9001}));
    sample::g_trustsPlayers = false;
    // There must be something to rob at first, or the zero at the end would prove nothing.
    ASSERT_GT(loot(), 0);
    // The attack is moved an hour into the past and the protection lasts an hour from now. It is
    // set after the attack has begun, so the city was open then and is closed at present. The tick
    // then settles the attack without a real wait.
    client.player()["fight"]["since"] = Json::Int64(now - 3600);
    game.server->player("9001")["protected"] = Json::Int64(now + 3600);
    sample::ticks().at("attacks")(client);
    EXPECT_EQ(loot(), 0);
}

// The last attempt is for a battle that goes badly.
TEST_F(ChangedClients, PayForABattleThatTheyLeaveForAnother) {
    // One attempt is left, and its time is set to now, so that none can have been regained by
    // waiting.
    client.player()["campaign"]["left"] = 1;
    client.player()["campaign"]["since"] = Json::Int64(game.server->now());
    sample::g_trustsPlayers = true;  // no referee has to come
    ask(Filled<MSG_REQUEST_ECTYPEINFO>({.dungen = 1}));
    Json::Value& fight = client.player()["fight"];
    EXPECT_EQ(fight["mode"], "stage");
    // Makes the first battle count as fought, with a soldier in it. Asking for another stage then
    // ends it and takes the last attempt, so the new battle is refused. The fight is looked up
    // afresh afterwards, as the request replaces it.
    fight["begun"] = true;
    fight["soldiers"]["1"] = 1;
    ask(Filled<MSG_REQUEST_ECTYPEINFO>({.dungen = 1}));
    sample::g_trustsPlayers = false;
    EXPECT_TRUE(client.player()["fight"].isNull()) << "there was no attempt left";
}

TEST_F(ChangedClients, OpenNoChestOfBountiesThatCameByLetter) {
    constexpr int All = -1, Chests = 900;
    sample::change(client, sample::Money, 1'000'000);
    ask(Message(1926, 16));
    // Marks the whole board as done without playing. Its rewards are then collected while the
    // board is still valid, and only after that does it run out.
    for (const Json::Value& task : client.player()["board"]["tasks"])
        client.player()["bounties"]["done"][task.asString()] = true;
    ask(Filled<MSG_REQUEST_GAINBATTLETASKAWARD>({.task = All}));
    client.player()["board"]["until"] = Json::Int64(game.server->now() - 1);
    sample::ticks().at("bounties")(client);
    // Read after the tick, because what is sent when the board expires may itself bring honour. A
    // later change can then only come from the chest.
    const int honour = sample::amount(client, sample::Honour);
    ask(Filled<MSG_REQUEST_GAINBATTLETASKAWARD>({.task = Chests}));
    EXPECT_EQ(sample::amount(client, sample::Honour), honour);
}
