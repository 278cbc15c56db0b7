// Groups of three whose spending climbs two ladders: four days to form them, and then three to claim. Neighbours join
// those that are open, lead groups of their own, and spend a little every hour.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;

namespace {

constexpr int Groups = 182;
constexpr u32 ClaimingTime = 3 * 86400;
constexpr size_t Places = 3;
enum E_Phase : u8 { Forming = 1, Claiming };
constexpr const char* Spent[] = {"credit.spent", "diamonds.spent"};
constexpr const char* Ladders[] = {"Credit", "Diamonds"};

// {group: {id, open, members: [{user, since, from: what he had spent then}]}, gifts: by ladder, levels: by ladder}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Groups); }
Json::Value& members(Client& client) { return state(client)["group"]["members"]; }

E_Phase phase(Client& client) { return sample::secondsOfActivity(client) > ClaimingTime ? Forming : Claiming; }

i64 everSpent(Client& client, const std::string& user, size_t ladder) {
    constexpr i64 Hour = 3600;
    if (user == client.user) return done(client, Spent[ladder]);
    return client.server.now() / Hour * (ladder ? 1 : 3 + std::stoll(user) % 5);
}

u32 spentBy(Client& client, const Json::Value& member, size_t ladder) {
    return u32(everSpent(client, member["user"].asString(), ladder) -
               member["from"][Json::ArrayIndex(ladder)].asInt64());
}

u32 spentByAll(Client& client, size_t ladder) {
    u32 sum = 0;
    for (const Json::Value& member : members(client)) sum += spentBy(client, member, ladder);
    return sum;
}

int step(size_t ladder) { return sample::activity(Groups)->IntAttribute(ladder ? "DiamondStep" : "CreditStep"); }
int levelOf(Client& client, size_t ladder) { return int(spentByAll(client, ladder)) / step(ladder); }

void add(Client& client, const std::string& user) {
    Json::Value member;
    member["user"] = user;
    for (size_t ladder : {0, 1}) member["from"].append(Json::Int64(everSpent(client, user, ladder)));
    members(client).append(member);
    state(client)["group"]["changed"] = Json::Int64(client.server.now());
}

// One of the neighbours after another
void fill(Client& client) {
    constexpr i64 Wait = 60;
    Json::Value& group = state(client)["group"];
    if (!group["id"].asUInt() || !group["open"].asBool() || members(client).size() >= Places ||
        phase(client) != Forming)
        return;
    if (client.server.now() - group["changed"].asInt64() < Wait) return;
    const std::vector<std::string> neighbours = sample::neighbours(client.server);
    add(client, neighbours[(group["id"].asUInt() + 7 * members(client).size()) % neighbours.size()]);
}

// ---- telling

void putGroup(Client& client, Message& message, size_t at) {
    constexpr size_t Entry = 56;
    size_t place = at;
    for (const Json::Value& member : members(client)) {
        const std::string user = member["user"].asString();
        const Json::Value& player = client.server.player(user);
        message.set<i64>(place, std::stoll(user)).text(place + 8, 31, player.get("name", "Traveller").asString());
        message.set<u32>(place + 40, spentBy(client, member, 0)).set<u32>(place + 44, spentBy(client, member, 1));
        message.set<u32>(place + 48, sample::headOf(player));
        place += Entry;
    }
    message.set<u32>(at + 168, state(client)["group"]["id"].asUInt())
        .set<u8>(at + 172, state(client)["group"]["open"].asBool());
}

void putClaims(Client& client, Message& message, size_t levels, size_t gifts) {
    constexpr Json::ArrayIndex Room = 20;
    for (Json::ArrayIndex ladder : {0, 1}) {
        const Json::Value& claimed = state(client)["levels"][ladder];
        for (Json::ArrayIndex i = 0; i < std::min(claimed.size(), Room); ++i)
            message.set<u16>(levels + 40 * ladder + 2 * i, u16(claimed[i].asUInt()));
        message.set<u16>(gifts + 2 * ladder, u16(state(client)["gifts"][ladder].asUInt()));
    }
}

void tell(Client& client) {
    constexpr u8 Type = 2;
    const u32 seconds = sample::secondsOfActivity(client);
    fill(client);
    Message message(6633, 304);
    putGroup(client, message, 16);
    putClaims(client, message, 216, 196);
    for (size_t ladder : {0, 1})
        message.set<u32>(200 + 4 * ladder, u32(step(ladder))).set<u32>(208 + 4 * ladder, spentByAll(client, ladder));
    message.set<u32>(4, seconds).set<u32>(192, phase(client) == Forming ? seconds - ClaimingTime : 0);
    client.send(message.set<u8>(296, Type).set<u8>(297, phase(client)).set<u8>(298, Groups).set<u8>(299, 1));
}

template <class F>
void eachRow(const char* name, F visit) {
    for (Row row = sample::activity(Groups)->FirstChildElement(name); row; row = row->NextSiblingElement(name))
        visit(row);
}

std::vector<sample::Prize> giftsOf(size_t ladder) {
    std::vector<sample::Prize> gifts;
    eachRow(ladder ? "DiamondGift" : "CreditGift", [&](Row row) {
        gifts.push_back({sample::goods(row->Attribute("Reward"))[0], row->DoubleAttribute("Weight")});
    });
    return gifts;
}

void put(Message& message, size_t at, const Goods& goods) {
    message.set<u16>(at, u16(goods.kind)).set<u16>(at + 2, u16(goods.id)).set<i32>(at + 4, goods.amount);
}

void tellRewards(Client& client) {
    Message gifts(6638, 976);
    for (size_t ladder : {0, 1}) {
        const std::vector<sample::Prize> pool = giftsOf(ladder);
        for (size_t i = 0; i < pool.size(); ++i) {
            const size_t at = 16 + 480 * ladder + 12 * i;
            put(gifts, at, pool[i].goods);
            gifts.set<i32>(at + 8, i32(pool[i].weight));
        }
        gifts.set<u8>(6 + ladder, u8(pool.size()));
    }
    client.send(gifts.set<u8>(4, 1));
    Message rows(6639, 940);
    u8 count = 0;
    eachRow("Level", [&](Row row) {
        const size_t at = 16 + 84 * size_t(count++);
        rows.set<u32>(at, u32(row->IntAttribute("Level")));
        for (size_t ladder : {0, 1}) {
            size_t place = at + 4 + 40 * ladder;
            for (const Goods& goods : sample::goods(row->Attribute(Ladders[ladder])))
                put(rows, std::exchange(place, place + 8), goods);
        }
    });
    client.send(rows.set<u8>(4, 1).set<u8>(5, 1).set<u8>(6, count));
}

// ---- groups that can be joined: each led by a neighbour, who is its number, too

std::vector<std::string> openGroups(Client& client, const std::string& wanted) {
    constexpr size_t Shown = 6;
    std::vector<std::string> leaders = sample::neighbours(client.server);
    std::erase_if(leaders, [&](const std::string& leader) {
        return wanted.empty() ? std::stoll(leader) % 3 != 0 : leader != wanted;
    });
    leaders.resize(std::min(leaders.size(), Shown));
    return leaders;
}

void listGroups(Client& client, const std::string& wanted) {
    Message answer(6635, 752);
    size_t at = 16;
    const std::vector<std::string> leaders = openGroups(client, wanted);
    for (const std::string& leader : leaders) {
        const Json::Value& player = client.server.player(leader);
        answer.set<u32>(at, u32(std::stoul(leader)))
            .set<u32>(at + 4, u32(sample::battlePower(player)))
            .set<i64>(at + 8, std::stoll(leader));
        answer.text(at + 16, 31, player.get("name", "Traveller").asString())
            .set<u32>(at + 48, sample::headOf(player))
            .set<u8>(at + 52, 1);
        at += 56;
    }
    client.send(answer.set<u8>(5, 5).set<u8>(6, u8(leaders.size())));
}

void enter(Client& client, u32 id, bool isOpen, const std::string& leader) {
    state(client)["group"] = Json::objectValue;
    state(client)["group"]["id"] = id;
    state(client)["group"]["open"] = isOpen;
    if (leader != client.user) add(client, leader);
    add(client, client.user);
}

}  // namespace

ACTIVITY(182) {
    tellRewards(client);
    tell(client);
}

ANSWER(6634) {
    enum E_Operation : u8 { Create = 1, Join, Leave, Remove, List, Ask, Open };
    enum : u8 { Done, Refused = 5 };
    const u8 operation = request.get<u8>(60);
    const bool isIn = state(client)["group"]["id"].asUInt() > 0, isForming = phase(client) == Forming;
    if (operation == List) return listGroups(client, request.text(24, 31));
    if (operation == Ask) return tell(client);
    u8 result = isForming && isIn == (operation > Join) ? Done : Refused;
    if (operation == Create && result == Done)
        enter(client, u32(std::stoul(client.user)), request.get<u8>(63), client.user);
    if (operation == Join && result == Done) {
        const u32 wanted = request.get<u32>(56);
        const std::vector<std::string> leaders = openGroups(client, wanted ? std::to_string(wanted) : "");
        if (leaders.empty()) result = Refused;
        if (!leaders.empty()) enter(client, u32(std::stoul(leaders[0])), true, leaders[0]);
    }
    if (operation == Leave && result == Done) state(client)["group"] = Json::objectValue;
    if (operation == Open && result == Done) state(client)["group"]["open"] = request.get<u8>(63) > 0;
    if (operation == Remove && result == Done) {
        Json::Value left(Json::arrayValue);
        for (const Json::Value& member : members(client))
            if (member["user"].asString() != std::to_string(request.get<i64>(16))) left.append(member);
        members(client) = left;
    }
    Message answer(6635, 752);
    putGroup(client, answer, 576);
    client.send(answer.set<u8>(4, result).set<u8>(5, operation));
}

OPERATION(56) {
    enum : u8 { Given, NotYet, ClaimedBefore, NoRoom };
    const int kind = request.get<i32>(sample::Number1), level = request.get<i32>(sample::Number2);
    if (kind < 1 || kind > 4) return;
    const bool isGift = kind <= 2;
    const Json::ArrayIndex ladder = Json::ArrayIndex(kind - 1) % 2;
    Json::Value &gifts = state(client)["gifts"][ladder], &claimed = state(client)["levels"][ladder];
    std::vector<Goods> rewards;
    u8 result =
        phase(client) == Claiming && levelOf(client, ladder) >= (isGift ? gifts.asInt() + 1 : level) ? Given : NotYet;
    if (!isGift && std::ranges::any_of(claimed, [=](const Json::Value& one) { return one.asInt() == level; }))
        result = ClaimedBefore;
    if (result == Given) {
        Row row = isGift ? nullptr : sample::findRow(sample::activity(Groups), level, "Level");
        if (!isGift && !row) return;
        rewards =
            isGift ? std::vector{sample::draw(giftsOf(ladder)).goods} : sample::goods(row->Attribute(Ladders[ladder]));
        if (!hasRoom(client, rewards)) result = NoRoom;
    }
    Message answer(6636, 264);
    if (result == Given) {
        give(client, rewards);
        if (isGift) gifts = gifts.asInt() + 1;
        if (!isGift) claimed.append(level);
        for (size_t i = 0; i < rewards.size(); ++i) put(answer, 16 + 8 * i, rewards[i]);
        answer.set<u8>(5, u8(rewards.size()));
    }
    putClaims(client, answer, 176, 256);
    answer.set<u8>(4, result).set<u8>(6, Groups).set<u8>(7, u8(kind));
    client.send(answer.set<u8>(260, 1).set<u8>(261, phase(client)).set<u16>(262, u16(level)));
}
