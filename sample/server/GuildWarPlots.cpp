// What alliances do with their plots: give up or build up, look after, hand over, and who leads what is entrusted
// there.
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Heroes.h"
#include "sample/server/Opponents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::number;
using namespace sample::war;

static void tellChange(sample::Server& server, World& world, int lot) {
    world.lots[lot].changed = world.at;
    tellLots(server, world, {lot});
}

// ---- giving up: it takes a while, and can be taken back

ANSWER(4317) {
    enum { Begins, Ends };
    enum { Fine, NotYours, NoRight = 6 };
    constexpr i64 Patience = 60;
    World* world = running(client.server);
    const int id = request.get<i32>(16);
    const bool ends = request.get<u8>(20);
    Message answer(4318, 22);
    answer.set<u32>(4, u32(id)).set<u8>(20, ends ? Ends : Begins);
    if (!world || !postOf(client)) return client.send(answer.set<u8>(21, NoRight));
    const auto lot = world->lots.find(id);
    if (lot == world->lots.end() || lot->second.owner != ownAlliance(client) ||
        typeOf(world->kind, cityAt(world->kind, id)) != 1 || (!ends && lot->second.safeUntil > world->at))
        return client.send(answer.set<u8>(21, NotYours));
    lot->second.abandoned = ends ? 0 : world->at + Patience;
    client.send(answer.set<u32>(16, ends ? 0 : u32(Patience)));
    tellChange(client.server, *world, id);
}

// ---- stone for cities

ANSWER(4321) {
    constexpr int Highest = 5, EnoughOfIt = 100;
    World* world = running(client.server);
    const int id = request.get<i32>(16), alliance = ownAlliance(client);
    int stone = request.get<i32>(20);
    Message answer(4322, 104);
    const auto refuse = [&] { client.send(answer.set<u8>(4, 1)); };
    if (!world || !world->sides.contains(alliance) || !isOurs(*world, alliance, id) || stone <= 0) return refuse();
    Lot& lot = world->lots[id];
    int& held = world->sides[alliance].resources[Stone];
    const int city = cityOf(*world, id);
    const int former = std::max(city % 100, lot.level);
    int level = former;
    if (held < stone || held < EnoughOfIt || level >= Highest || typeOf(world->kind, city) == 1) return refuse();
    const auto needOf = [&](int at) {
        return std::max(attributeOfPair(world->kind, city / 100 * 100 + at, "LevelUpRes", Stone), EnoughOfIt);
    };
    int given = 0;  // no more than it can take
    while (given < stone && level < Highest) {
        const int part = std::min(stone - given, needOf(level) - lot.stone);
        lot.stone += part;
        given += part;
        if (lot.stone < needOf(level)) break;
        lot.stone = 0;
        lot.level = ++level;
        say(client.server, *world,
            {.channel = News,
             .alliance = alliance,
             .kind = 2,
             .type = News_Built,
             .name = std::to_string(level),
             .text = std::to_string(id)});
    }
    held -= given;
    countDeed(client, Task_Stone, given);
    writeLot(answer, 64, *world, id);
    client.send(answer.set<u8>(5, u8(writeStocks(answer, 16, world->sides[alliance]))));
    tellStocks(client.server, *world, alliance);
    tellChange(client.server, *world, id);
    if (level > former && lot.owner) tellBuilt(client.server, *world, id, former);
}

// ---- all plots of a kind: fields by their level, and cities

ANSWER(4339) {
    constexpr size_t Room = 84, First = 16, Size = 12;
    constexpr int Cities = 6;
    const World* world = running(client.server);
    const int kind = request.get<u8>(16), alliance = ownAlliance(client);
    std::vector<int> lots;
    if (world && world->sides.contains(alliance))
        for (int lot : world->sides.at(alliance).lots) {
            const int city = cityOf(*world, lot);
            const bool isCity = lot == world->sides.at(alliance).camp || typeOf(world->kind, city) != 1;
            if (isCity ? kind == Cities : city % 100 == kind) lots.push_back(lot);
        }
    for (size_t from = 0; from == 0 || from < lots.size(); from += Room) {
        const size_t count = std::min(Room, lots.size() - from);
        Message part(4340, 1024);
        part.set<u8>(4, u8(count)).set<u8>(6, from + Room >= lots.size());
        for (size_t i = 0; i < count; ++i) {
            const int id = lots[from + i];
            const Lot& lot = world->lots.at(id);
            const i64 until = lot.abandoned ? lot.abandoned : lot.safeUntil;
            part.set<u32>(First + Size * i, u32(id))
                .set<u32>(First + Size * i + 4, u32(std::max<i64>(until - world->at, 0)));
            part.set<u8>(First + Size * i + 8, lot.abandoned               ? GivenUp
                                               : lot.safeUntil > world->at ? Protected
                                                                           : Normal);
            part.set<u8>(First + Size * i + 9, u8(std::max(cityOf(*world, id) % 100, 1)));
        }
        client.send(part);
    }
}

// ---- who holds one

std::vector<Holder> sample::war::holdersOf(Client& client, World& world, int id, bool onlyEntrusted) {
    constexpr int Most = 9, Heroes = 4;
    std::vector<Holder> all;
    const int alliance = ownAlliance(client), water = world.sides[alliance].resources[Water];
    const Lot& lot = world.lots[id];
    for (const auto& [user, team] : lot.troops) {
        Holder holder{.user = user,
                      .name = sample::nameOf(client.server, user),
                      .team = team,
                      .isEntrusted = world.teams[user][team].isEntrusted,
                      .heroes = {},
                      .water = water};
        for (const auto& [hero, fighter] : world.fighters[user])
            if (const Json::Value* record =
                    fighter.team == team ? sample::heroOf(client.server.player(user), hero) : nullptr)
                holder.heroes.push_back({(*record)["base"].asInt(), sample::levelOfHero(*record), fighter.strength});
        if (holder.isEntrusted || !onlyEntrusted) all.push_back(holder);
    }
    const Json::Value* own = lot.owner == alliance ? sample::allianceOf(client) : nullptr;
    if (!own || (lot.lord.empty() && id != world.sides[alliance].camp)) return all;
    for (const std::string& user : (*own)["members"].getMemberNames()) {
        if (sample::isPlayed(client.server, user) || all.size() >= Most) continue;
        Holder holder{.user = user,
                      .name = (*own)["members"][user]["name"].asString(),
                      .team = 1,
                      .isEntrusted = true,
                      .heroes = {},
                      .water = water};
        for (const Json::Value& hero : client.server.player(user)["heroes"])
            if (holder.heroes.size() < Heroes)
                holder.heroes.push_back(
                    {hero["base"].asInt(), sample::levelOfHero(hero), number(sample::table("City"), "Strength")});
        if (!holder.heroes.empty()) all.push_back(holder);
    }
    return all;
}

// Gates and seats of nations are looked at by all who fight on the same side: for the kingdom, or for the duchies.
static bool isOfSide(const World& world, int alliance, int id) {
    const auto lot = world.lots.find(id);
    const u8 own = world.lots.at(world.sides.at(alliance).camp).nation;
    return lot != world.lots.end() && isNational(world.kind, id) && lot->second.nation && own &&
           (lot->second.nation == 1) == (own == 1);
}

ANSWER(4362) {
    constexpr size_t Room = 6, First = 16, Size = 144;
    World* world = running(client.server);
    const int id = request.get<i32>(16);
    const size_t page = size_t(std::clamp(request.get<i32>(20), 0, 40));
    const bool forLegion = request.get<u8>(25);
    Message answer(4363, 883);
    answer.set<u8>(5, u8(page)).set<u8>(882, forLegion);
    const int alliance = ownAlliance(client);
    if (!world || !world->sides.contains(alliance) ||
        (!isOurs(*world, alliance, id) && (forLegion || !isOfSide(*world, alliance, id))))
        return client.send(answer.set<u8>(4, 1));
    const std::vector<Holder> all = holdersOf(client, *world, id, forLegion);
    u8 count = 0;
    for (size_t i = page * Room; i < all.size() && count < Room; ++i) {
        const size_t at = First + Size * count++;
        const Holder& holder = all[i];
        answer.set<i64>(at, std::stoll(holder.user)).text(at + 8, 63, holder.name);
        answer.set(at + 72, sample::headOf(client.server, holder.user));
        const size_t heroes = std::min<size_t>(holder.heroes.size(), 6);
        for (size_t n = 0; n < heroes; ++n) {
            const auto& [base, level, strength] = holder.heroes[n];
            answer.set<u16>(at + 76 + 10 * n, u16(base))
                .set<u8>(at + 82 + 10 * n, u8(level))
                .set<u16>(at + 84 + 10 * n, u16(strength));
        }
        answer.set<u8>(at + 137, u8(holder.team)).set<u8>(at + 138, u8(heroes)).set<u8>(at + 139, holder.isEntrusted);
        answer.set<i32>(at + 140, holder.water);
    }
    client.send(answer.set<u8>(7, count).set<u16>(880, u16(all.size())));
}

// ---- lords, commanders, and cities for others

ANSWER(4390) {
    enum { Dismiss };
    enum { Fine, Refused = 1, IsLordElsewhere = 6, HasLeft = 7 };
    World* world = running(client.server);
    const int id = request.get<i32>(24), action = request.get<u8>(28);
    const std::string user = std::to_string(request.get<i64>(16));
    Message answer(4391, 32);
    answer.set<u8>(6, u8(action)).set<i64>(16, request.get<i64>(16)).set<i32>(24, id);
    const auto refuse = [&](u16 reason) { client.send(answer.set<u16>(4, reason)); };
    if (!world || !postOf(client) || !world->lots.contains(id) || world->lots[id].owner != ownAlliance(client))
        return refuse(Refused);
    if (action != Dismiss) {
        if (!(*sample::allianceOf(client))["members"].isMember(user)) return refuse(HasLeft);
        if (std::ranges::any_of(world->lots,
                                [&](const auto& each) { return each.first != id && each.second.lord == user; }))
            return refuse(IsLordElsewhere);
    }
    world->lots[id].lord = action == Dismiss ? "" : user;
    client.send(answer);
    tellLord(client.server, *world, id);
}

ANSWER(4341) {
    enum { Fine, Refused = 1, TooMany = 2 };
    constexpr int Most = 5;
    const std::string user = std::to_string(request.get<i64>(16));
    const bool grants = request.get<u8>(24);
    Json::Value* alliance = sample::allianceOf(client);
    Message answer(4342, 24);
    answer.set<u8>(5, grants ? 1 : 2)
        .set<u8>(6, request.get<u8>(25))
        .set<i64>(8, std::stoll(client.user))
        .set<i64>(16, request.get<i64>(16));
    if (!alliance || !sample::manages(client) || !(*alliance)["members"].isMember(user))
        return client.send(answer.set<u8>(4, Refused));
    const auto commands = [](const Json::Value& member) { return member["commands"].asBool(); };
    if (grants && std::ranges::count_if((*alliance)["members"], commands) >= Most)
        return client.send(answer.set<u8>(4, TooMany));
    (*alliance)["members"][user]["commands"] = grants;
    client.send(answer);
    if (Client* member = client.server.online(user); member && member != &client) member->send(answer);
}

// To others of the same nation, or of the duchies; then the next one has to wait.
ANSWER(4368) {
    enum { Fine, NoRight, Gone, IsFull, MustWait };
    constexpr i64 Pause = 120;
    World* world = running(client.server);
    const int id = request.get<i32>(16), receiver = request.get<i32>(20), alliance = ownAlliance(client);
    const auto answer = [&](u8 result, i64 wait = 0) {
        client.send(Message(4369, 16).set<u8>(4, result).set<u16>(6, u16(wait)));
    };
    const auto isOfKingdom = [&](int one) { return world->lots.at(world->sides.at(one).camp).nation == 1; };
    if (!postOf(client)) return answer(NoRight);
    if (!world || world->kind != Nations || !world->sides.contains(receiver) || !world->lots.contains(id) ||
        world->lots[id].owner != alliance || receiver == alliance || id == world->sides[alliance].camp ||
        !world->lots[id].troops.empty() || isOfKingdom(receiver) != isOfKingdom(alliance))
        return answer(Gone);
    if (world->transfers[alliance] > world->at) return answer(MustWait, world->transfers[alliance] - world->at);
    if (!hasRoom(*world, receiver, id)) return answer(IsFull);
    world->transfers[alliance] = world->at + Pause;
    take(*world, id, receiver);
    answer(Fine, Pause);
    tellLots(client.server, *world, {id});
    tellOwners(client.server, *world, id, alliance);
}
