// The market of the arms race: a player who offers chips gives them away at once, and gets other chips as soon as
// another player takes the offer, or a part of it.
// state["armsRaceMarket"] is {next, orders: [{id, user, offered, wanted, amount, exchanged, due: when a neighbour
//   takes it}]}, new in each season.
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/ArmsRace.h"
#include "sample/server/Chats.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Seasons.h"

using sample::ArmsRace;
using sample::Client;
using sample::Filled;
using sample::Server;

namespace {

// Counts a player's open orders; one that is used up or withdrawn makes room again.
constexpr size_t OwnOrders = 3;

// Both the orders and the counter for their ids are reached through here, so a new season starts
// them together.
Json::Value& market(const Server& server, Json::Value& state) {
    return sample::MiniGame::season.kept(server, state["armsRaceMarket"]);
}
Json::Value& orders(Server& server) {
    Json::Value& all = market(server, server.state)["orders"];
    // A fresh market has no list yet. Storing an empty one gives the callers an array to walk and
    // to append to.
    if (all.isNull()) all = Json::arrayValue;
    return all;
}

// The pointer leads into the stored list. remove() replaces that list, so the pointer must not be
// used afterwards.
Json::Value* find(Server& server, i64 id) {
    for (Json::Value& order : orders(server))
        if (order["id"].asInt64() == id) return &order;
    return nullptr;
}

// Keeps the others in their order; an id that isn't there changes nothing.
void remove(Server& server, i64 id) {
    Json::Value left = Json::arrayValue;
    for (const Json::Value& order : orders(server))
        if (order["id"].asInt64() != id) left.append(order);
    orders(server) = left;
}

// These pointers, too, are good only until the next remove().
std::vector<Json::Value*> ownOrders(Server& server, const std::string& user) {
    std::vector<Json::Value*> own;
    for (Json::Value& order : orders(server))
        if (order["user"] == user) own.push_back(&order);
    return own;
}

void publish(Server& server, const std::string& user, int offered, int wanted, int amount) {
    constexpr int Soonest = 60, Spread = 120;
    Json::Value& next = market(server, server.state)["next"];
    // Ids come from a counter and not from the length of the list, which shrinks: an id must not
    // pass to another order while a client may still ask for the old one.
    sample::addTo(next);
    Json::Value order;
    order["id"] = next;
    order["user"] = user;
    order["offered"] = offered;
    order["wanted"] = wanted;
    order["amount"] = amount;
    order["exchanged"] = 0;
    // Between 60 and 179 seconds from now. TICK(armsRace) reads this for players' orders only.
    order["due"] = Json::Int64(server.now() + Soonest + sample::dice()() % Spread);
    orders(server).append(order);
}

// ---- neighbours: a few always offer something, and each order of a player finds one of them in a while

void stock(Server& server) {
    constexpr int Offers = 6, Fewest = 3, Spread = 10;
    const auto people = sample::neighbours(server);
    const auto isTheirs = [&](const Json::Value& order) {
        return sample::isNeighbour(server, order["user"].asString());
    };
    // Only neighbours' orders count towards the six, so players' offers don't push them out. The
    // list of neighbours must not be empty when one is missing, as its size divides the dice
    // below.
    for (i64 held = std::ranges::count_if(orders(server), isTheirs); held < Offers; ++held) {
        const int offered = int(sample::dice()() % ArmsRace::Kinds);
        // Kinds are counted from 0 here and from 1 in the order. The step of 1 or 2 never leads
        // back to the same kind: offered 2 with a step of 2 gives 4 % 3 = 1, published as 3 for 2.
        const int wanted = (offered + 1 + int(sample::dice()() % (ArmsRace::Kinds - 1))) % ArmsRace::Kinds;
        publish(server, people[sample::dice()() % people.size()], offered + 1, wanted + 1,
                Fewest + int(sample::dice()() % Spread));
    }
}

// Gives the publisher the chips that he wanted. He is told in the next moment.
void settle(Server& server, Json::Value& order, int amount) {
    // The publisher's offered chips were taken when he published, so only the wanted ones are
    // added here. A neighbour has no record to pay into.
    const std::string user = order["user"].asString();
    if (!sample::isNeighbour(server, user))
        server.with(user, [&](Client& publisher) {
            ArmsRace race(publisher);
            race.addChips(order["wanted"].asInt(), amount);
            Json::Value settled;
            settled["amount"] = amount;
            settled["given"] = order["offered"];
            settled["got"] = order["wanted"];
            // Kept in the record until tellSettled() sends it, so it also waits for a publisher
            // who is away.
            race.state["settled"].append(settled);
        });
    // Taking 4 of 10 leaves an amount of 6 and adds 4 to "exchanged".
    order["amount"] = order["amount"].asInt() - amount;
    sample::addTo(order["exchanged"], amount);
    // An order with nothing left is removed, and then the reference that the caller passed in is
    // dead too.
    if (!order["amount"].asInt()) remove(server, order["id"].asInt64());
}

// ---- messages

ArmsRaceTradeInfo orderEntry(Server& server, const Json::Value& order) {
    const std::string user = order["user"].asString();
    // The user must be a decimal number, or stoull throws.
    ArmsRaceTradeInfo entry{.user = std::stoull(user),
                            .id = order["id"].asInt64(),
                            .amount = order["amount"].asUInt(),
                            .offered = u8(order["offered"].asUInt()),
                            .wanted = u8(order["wanted"].asUInt()),
                            .head = std::bit_cast<u32>(sample::headOf(server, user))};
    // copy() writes no ending zero. The fields not named above start as zeros, and one byte is
    // held back, so a long name is cut and still ends properly.
    sample::nameOf(server, user).copy(entry.name, sizeof entry.name - 1);
    return entry;
}

// Other players' and neighbours' orders, players' first.
template <class Record>
void fillOthers(Client& client, Record& record) {
    // Has to run before pointers are collected, so that the offers it adds are in this same
    // answer.
    stock(client.server);
    std::vector<const Json::Value*> others;
    for (const Json::Value& order : orders(client.server))
        if (order["user"] != client.user) others.push_back(&order);
    // Stable, so within players and within neighbours the older orders stay in front.
    std::ranges::stable_partition(others, [&](const Json::Value* order) {
        return !sample::isNeighbour(client.server, (*order)["user"].asString());
    });
    for (const Json::Value* order : others) record.orders(orderEntry(client.server, *order));
}

}  // namespace

ANSWER(MSG_REQUEST_MINIGAMEARMSRACETRADEINFO) {
    constexpr u8 LastDay = 2;
    Filled<MSG_RESP_ARMSRACE_TRADEINFO> answer;
    if (ArmsRace(client).game.isOpen())
        fillOthers(client, *answer);
    else
        answer->result = LastDay;
    client.send(answer);
}

// ---- the player's own orders

enum E_Operation { List, Publish, Withdraw };
enum E_Result : u8 { Done, LastDay = 2, NotAllowed, Changed = 6 };

// Changes chips and orders and returns only the result. The caller sends the chips and the
// player's orders whatever the result is, so a refused client still gets the present state.
static E_Result operate(ArmsRace& race, const MSG_REQUEST_MINIGAMEARMSRACEORDER& request) {
    Client& client = race.client;
    const int operation = request.operation, offered = request.offered, wanted = request.wanted;
    const i64 amount = request.amount;
    if (operation == List) return Done;
    if (operation == Withdraw) {  // the rest of the order comes back, also on the last day
        const Json::Value* order = find(client.server, request.order);
        // An order that was taken in full meanwhile is no longer found, and the client learns that
        // its list is out of date.
        if (!order || (*order)["user"] != client.user) return Changed;
        // Only what is left comes back, as the part already exchanged was paid in wanted chips.
        // This must precede remove(), which ends the life of the order pointed to.
        race.addChips((*order)["offered"].asInt(), (*order)["amount"].asInt());
        remove(client.server, request.order);
        return Done;
    }
    if (!race.game.isOpen()) return LastDay;
    if (operation != Publish || !sample::allianceOf(client)) return NotAllowed;
    if (!ArmsRace::isKind(offered) || !ArmsRace::isKind(wanted) || offered == wanted) return NotAllowed;
    // The amount is checked here at its full 64 bits. Being between 1 and the chips held, it then
    // fits the int that it is turned into below.
    if (amount < 1 || race.chips(offered) < amount || ownOrders(client.server, client.user).size() >= OwnOrders)
        return Changed;
    // Taken now, so chips on offer can't also pay for a level or a second order.
    race.addChips(offered, -int(amount));
    publish(client.server, client.user, offered, wanted, int(amount));
    return Done;
}

ANSWER(MSG_REQUEST_MINIGAMEARMSRACEORDER) {
    ArmsRace race(client);
    // The operation runs while the answer is being built, so the chips and orders filled in
    // afterwards already show its effect.
    Filled<MSG_RESP_ARMSRACE_ORDER> answer({.result = operate(race, request)});
    race.fillChips(*answer);
    for (const Json::Value* order : ownOrders(client.server, client.user))
        answer->orders({.id = (*order)["id"].asInt64(),
                        .amount = (*order)["amount"].asInt(),
                        .exchanged = (*order)["exchanged"].asInt(),
                        .offered = u8((*order)["offered"].asUInt()),
                        .wanted = u8((*order)["wanted"].asUInt())});
    client.send(answer);
}

// ---- taking an order

ANSWER(MSG_REQUEST_MINIGAMEARMSRACEORDEREXCHANGE) {
    enum : u8 { Exchanged, Closed = 2, TooFew = 4, Smaller = 7, Gone };
    ArmsRace race(client);
    const i64 id = request.order, amount = request.amount;
    Json::Value* order = find(client.server, id);
    // The request names the publisher as well as the id, and both must match; otherwise the order
    // counts as gone.
    const bool isThere = order && (*order)["user"] == std::to_string(request.user);
    Filled<MSG_RESP_ARMSRACE_ORDER_EXCHANGE> answer;
    const auto send = [&](u8 result) {
        answer->result = result;
        race.fillChips(*answer);
        client.send(answer);
    };
    if (!race.game.isOpen()) return send(Closed);
    // Tested before the chips held: if 6 are left and 8 are asked for, the client gets the order
    // as it stands now and can ask again for less.
    if (isThere && amount > (*order)["amount"].asInt()) {
        answer->orders(orderEntry(client.server, *order));
        return send(Smaller);
    }
    if (isThere) {
        const int offered = (*order)["offered"].asInt(), wanted = (*order)["wanted"].asInt();
        // The taker pays in the wanted kind, and nobody can take his own order. After this the
        // amount is at least 1 and no larger than two int values, so the casts below keep it.
        if (amount < 1 || race.chips(wanted) < amount || (*order)["user"] == client.user) return send(TooFew);
        // Chips change hands one for one: taking 4 of an order that offers kind 1 for kind 3 costs
        // 4 of kind 3 and brings 4 of kind 1.
        race.addChips(wanted, -int(amount));
        race.addChips(offered, int(amount));
        // May remove the order, so it is the last use of the pointer; what follows needs only
        // isThere.
        settle(client.server, *order, int(amount));
    }
    // Filled after the exchange, so the list shows what is left of the order. It is also sent if
    // the order was gone, to replace the client's old list.
    fillOthers(client, *answer);
    send(isThere ? Exchanged : Gone);
}

// ---- news of the player's orders: at once, but never during a run

bool sample::hasSettled(const ArmsRace& race) { return !race.state["settled"].empty(); }

static void tellSettled(ArmsRace& race) {
    Filled<MSG_RESP_ARMSRACE_ORDER_REWARD> answer;
    race.fillChips(*answer);
    for (const Json::Value& order : std::as_const(race.state)["settled"])
        answer->rewards({.amount = order["amount"].asInt(),
                         .given = u8(order["given"].asUInt()),
                         .got = u8(order["got"].asUInt())});
    // Dropped once it is in the answer, so each settled order is told a single time.
    race.state.removeMember("settled");
    race.client.send(answer);
}
ANSWER(6614) {
    ArmsRace race(client);
    tellSettled(race);
}

static bool isRunning(const Json::Value& run, i64 now) {
    constexpr int Longest = 180;  // seconds; an older run was given up
    // A run begun 179 seconds ago still holds the news back, one of 180 seconds doesn't.
    return run.isObject() && now - run["since"].asInt64() < Longest;
}

TICK(armsRace) {
    // Everything is read as const until there is something to do, so a tick inserts nothing into
    // the record. An ArmsRace is built only past the season test, because its constructor can
    // write.
    const Json::Value& player = client.player();
    const Json::Value& record = player["miniGames"][std::to_string(ArmsRace::Activity)];
    const Json::Value& state = record["race"];
    const i64 now = client.server.now();
    // A past season's record is left alone until TICK(miniGames) has paid the place in it.
    const bool isPresent = record["season"].asInt64() == sample::MiniGame::season.number(client.server);
    if (!state.isObject() || !isPresent) return;
    // At most one order is settled in a tick. Settling the whole amount removes it from the list,
    // which leaves the other pointers of this loop dead, so the return is needed; the next ticks
    // take the rest.
    for (Json::Value* order : ownOrders(client.server, client.user))
        if ((*order)["due"].asInt64() <= now) return settle(client.server, *order, (*order)["amount"].asInt());
    if (state["settled"].empty() || isRunning(state["run"], now)) return;
    ArmsRace race(client);
    tellSettled(race);
}
