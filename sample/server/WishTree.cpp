// A tree of wishes. Each shake grants one of those that hang on it, all with the same chance.
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int Tree = 127;

// {ribbons: [{wish, granted}], granted: so many}
Json::Value& state(Client& client) {
    Json::Value& kept = sample::stateOfActivity(client, Tree);
    const size_t ribbons = sample::numbersOf(sample::activity(Tree), "Ribbons").size();
    while (kept["ribbons"].size() < ribbons) kept["ribbons"].append(Json::objectValue);
    return kept;
}
Json::Value& ribbons(Client& client) { return state(client)["ribbons"]; }
int groupOf(size_t ribbon) { return sample::numbersOf(sample::activity(Tree), "Ribbons").at(ribbon); }
Row findWish(int group, int wish) { return sample::findRow(sample::findRow(sample::activity(Tree), group), wish); }

std::vector<int> waiting(Client& client) {
    std::vector<int> all;
    for (int i = 0; const Json::Value& ribbon : ribbons(client)) {
        if (ribbon["wish"].asInt() && !ribbon["granted"].asBool()) all.push_back(i);
        ++i;
    }
    return all;
}

u16 price(Client& client) {
    const std::vector<int> prices = sample::numbersOf(sample::activity(Tree), "Prices");
    return u16(prices[std::min<size_t>(state(client)["granted"].asUInt(), prices.size() - 1)]);
}
// What hasn't brought anything yet is changed for nothing.
u16 renewalPrice(Client& client) {
    return state(client)["granted"].asInt() ? u16(sample::number(sample::activity(Tree), "Renewal")) : 0;
}

void clear(Client& client) {
    for (Json::Value& ribbon : ribbons(client)) ribbon = Json::objectValue;
    state(client)["granted"] = 0;
}

void putRibbons(Client& client, Message& message, size_t at) {
    for (size_t i = 0; i < ribbons(client).size(); ++i, at += 4) {
        const Json::Value& ribbon = ribbons(client)[int(i)];
        message.set<u8>(at, u8(groupOf(i))).set<u8>(at + 1, u8(ribbon["wish"].asUInt()));
        message.set<u8>(at + 2, ribbon["granted"].asBool());
    }
}

void tellGroups(Client& client) {
    Message groups(6152, 984);
    size_t at = 16;
    u8 count = 0;
    for (Row group : sample::activity(Tree)) {
        u8 wishes = 0;
        for (Row wish : group) {
            const size_t place = at + 8 * size_t(wishes++);
            sample::putRewards(groups, place, wish->Attribute("Reward"));
            groups.set<u16>(place + 4, u16(sample::number(wish, "Id")));
        }
        groups.set<u8>(at + 320, wishes).set<u8>(at + 321, u8(sample::number(group, "Id")));
        at += 322;
        ++count;
    }
    client.send(groups.set<u8>(5, count));
}

}  // namespace

ACTIVITY_NEWS(127) { return !price(client); }

ACTIVITY(127) {
    tellGroups(client);
    Message info = sample::eventMessage(client, 6153, 460, Tree);
    info.set<u8>(400, Tree).set<u8>(402, price(client) > 0).set<u8>(403, u8(state(client)["granted"].asUInt()));
    info.set<u16>(404, price(client)).set<u16>(406, renewalPrice(client));
    putRibbons(client, info, 408);
    client.send(info.set<u8>(456, u8(ribbons(client).size())));
}

// They stay until all are granted or the tree is renewed.
ANSWER(6154) {
    enum : u8 { Done, Refused = 9 };
    bool isDone = request.get<u8>(17) == ribbons(client).size() && !state(client)["granted"].asInt();
    for (size_t i = 0; isDone && i < ribbons(client).size(); ++i)
        isDone = request.get<u8>(18 + 4 * i) == groupOf(i) && findWish(groupOf(i), request.get<u8>(19 + 4 * i));
    for (size_t i = 0; isDone && i < ribbons(client).size(); ++i)
        ribbons(client)[int(i)]["wish"] = request.get<u8>(19 + 4 * i);
    Message answer(6155, 64);
    answer.set<u8>(4, isDone ? Done : Refused).set<u8>(5, Tree).set<u8>(6, u8(ribbons(client).size()));
    putRibbons(client, answer, 16);
    client.send(answer);
}

ANSWER(6156) {
    enum : u8 { Granted, NoRoom = 3, Refused, GrantedTheLast = 6 };
    const std::vector<int> hopes = waiting(client);
    u8 result = !hasLetterRoom(client)                                                ? NoRoom
                : !hopes.empty() && pay(client, sample::Credit, price(client), false) ? Granted
                                                                                      : Refused;
    Message answer(6157, 160);
    if (result == Granted) {
        const int ribbon = hopes[size_t(sample::ticket(double(hopes.size())))];
        Json::Value& granted = ribbons(client)[ribbon];
        sample::mailReward(client, Tree,
                           findWish(groupOf(size_t(ribbon)), granted["wish"].asInt())->Attribute("Reward"));
        granted["granted"] = true;
        sample::addTo(state(client)["granted"]);
        answer.set<u8>(7, u8(ribbon));
        if (hopes.size() == 1) {
            clear(client);
            result = GrantedTheLast;
        }
    }
    answer.set<u8>(4, result).set<u8>(5, Tree).set<u8>(6, u8(state(client)["granted"].asUInt()));
    client.send(answer.set<u16>(156, price(client)).set<u16>(158, renewalPrice(client)));
}

ANSWER(6158) {
    enum : u8 { Done, Refused = 9 };
    const bool isDone = pay(client, sample::Credit, renewalPrice(client), false);
    if (isDone) clear(client);
    Message answer(6159, 22);
    answer.set<u16>(16, price(client)).set<u16>(18, renewalPrice(client)).set<u8>(20, isDone ? Done : Refused);
    client.send(answer.set<u8>(21, Tree));
}
