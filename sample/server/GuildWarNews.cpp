#include "sample/server/GuildWarNews.h"

#include "sample/server/Alliance.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Server;
using namespace sample::war;

int sample::war::ownAlliance(Client& client) {
    const Json::Value* alliance = allianceOf(client);
    return alliance ? (*alliance)["id"].asInt() : 0;
}

std::vector<Client*> sample::war::visitorsOf(Server& server, const World& world, int alliance) {
    std::vector<Client*> all;
    for (Client* client : server.players())
        if (world.visitors.contains(client->user) && (!alliance || ownAlliance(*client) == alliance))
            all.push_back(client);
    return all;
}

// ---- records

static u8 nationOf(const World& world, int alliance) {
    const auto side = world.sides.find(alliance);
    const auto camp = side == world.sides.end() ? world.lots.end() : world.lots.find(side->second.camp);
    return camp == world.lots.end() ? u8(0) : camp->second.nation;
}

static MsgGVGMapMarch marchEntry(const World& world, const March& march) {
    return {.user = march.user.empty() ? 0 : std::stoll(march.user),
            .from = u32(march.from),
            .relay1 = u32(march.gates[0]),
            .relay2 = u32(march.gates[1]),
            .to = u32(march.to),
            .seconds = u32(std::max<i64>(march.end - world.at, 0)),
            .team = u8(march.team),
            .type = march.type,
            .nation = nationOf(world, march.alliance)};
}

static GVG_HERO_LINE_UP fighterEntry(const World& world, int hero, const Fighter& fighter) {
    return {.hero = u16(hero),
            .place = u8(fighter.place),
            .team = u8(fighter.team),
            .strength = u32(fighter.strength),
            .rest = u32(std::max<i64>(fighter.restUntil - world.at, 0))};
}

// Where a line-up is: on its way, or staying at a plot.
March sample::war::marchOf(const World& world, const std::string& user, int alliance, int number) {
    for (const March& march : world.marches)
        if (march.user == user && march.team == number) return march;
    const Team& team = world.teams.at(user).at(number);
    const bool isHome = team.at == world.sides.at(alliance).camp;
    return {.alliance = alliance,
            .team = number,
            .user = user,
            .type = isHome ? Return : Garrison,
            .from = isHome ? 0 : team.at,
            .to = isHome ? 0 : team.at};
}

// With its countdown.
static std::pair<E_State, u32> stateOf(const World& world, const Lot& lot) {
    if (lot.heldUntil > world.at) return {Held, u32(lot.heldUntil - world.at)};
    if (lot.abandoned > world.at) return {GivenUp, u32(lot.abandoned - world.at)};
    if (lot.safeUntil > world.at) return {Protected, u32(lot.safeUntil - world.at)};
    return {Normal, 0};
}

MsgGVGLotInfo sample::war::lotEntry(const World& world, int id) {
    const auto found = world.lots.find(id);
    const Lot lot = found == world.lots.end() ? Lot{} : found->second;
    const int city = cityOf(world, id);
    const auto [state, seconds] = stateOf(world, lot);
    return {.lord = lot.lord.empty() ? 0 : std::stoll(lot.lord),
            .lot = u32(id),
            .owner = lot.owner,
            .seconds = seconds,
            .stone = u32(lot.stone),
            .hp = u16(attributeOf(world.kind, city, "CityHp")),
            .state = state,
            .produces = true,
            .troops = u16(lot.troops.size()),
            .allTroops = u16(lot.troops.size()),
            .level = u8(std::max(city % 100, 1)),
            .home = lot.home,
            .nation = lot.nation,
            .holder = lot.nation};
}

void sample::war::writeLot(Message& message, size_t at, const World& world, int id) {
    message.set(at - 8, lotEntry(world, id));
}

std::vector<GVGResource> sample::war::stockEntries(const Side& side) {
    std::vector<GVGResource> all;
    for (const auto& [kind, amount] : side.resources) all.push_back({u32(kind), amount});
    return all;
}

size_t sample::war::writeStocks(Message& message, size_t at, const Side& side) {
    size_t count = 0;
    for (const GVGResource& stock : stockEntries(side)) message.set(at + sizeof stock * count++, stock);
    return count;
}

// ---- who takes part, and on which side

// Those whom nobody plays do so, too. What was noted of them would take the place of the cities that they get later.
bool sample::war::takesPart(Server& server, const std::string& user, E_Kind kind) {
    bool isIn = !isPlayed(server, user);
    if (!isIn) server.with(user, [&](Client& member) { isIn = !enlisted(member, kind)["heroes"].empty(); });
    return isIn;
}

int sample::war::signUpsOf(Client& client, E_Kind kind) {
    const Json::Value* alliance = allianceOf(client);
    const auto users = alliance ? (*alliance)["members"].getMemberNames() : std::vector<std::string>{};
    return int(std::ranges::count_if(users, [&](const auto& user) { return takesPart(client.server, user, kind); }));
}

u8 sample::war::postOf(Client& client) {
    constexpr u8 Commander = 10;
    const Json::Value& member = memberOf(client);
    return manages(client) ? u8(member["post"].asUInt()) : member["commands"].asBool() ? Commander : u8(0);
}

int sample::war::campOf(const Json::Value& alliance) {
    const Json::Value& camp = alliance["warCamp"];
    return camp.isInt() ? camp.asInt() : 1 + alliance["id"].asInt() % 2;
}

int sample::war::nationFor(const Json::Value& alliance) {
    return campOf(alliance) == 1 ? 1 : 2 + alliance["id"].asInt() % 4;
}

bool sample::war::isKingdomFull(Server& server) { return campsOf(server)[0] > campsOf(server)[1]; }

size_t sample::war::scenesOf(E_Kind kind) { return kind == Nations ? 2 : 3; }

size_t sample::war::sceneOf(const Json::Value& alliance, E_Kind kind) {
    const Json::Value& chosen = alliance["warScene"];
    return (chosen.isInt() ? chosen : alliance["id"]).asUInt() % scenesOf(kind);
}

int sample::war::ruleOf(const char* name) {
    constexpr int War = 7;
    return number(findRow(table("Corps"), War, "KindID")->FirstChildElement("War"), name);
}

std::array<u16, 2> sample::war::campsOf(Server& server) {
    std::array<u16, 2> camps{};
    for (const Json::Value& alliance : alliances(server)) ++camps[campOf(alliance) == 2];
    return camps;
}

std::array<u32, 2> sample::war::pointsOfCamps(Server& server, const World& world) {
    std::array<u32, 2> points{};
    for (const auto& [id, side] : world.sides)
        if (const Json::Value* alliance = findAlliance(server, id))
            points[campOf(*alliance) == 2] += u32(scoreOf(world, id, false));
    return points;
}

// Of the war that is fought, or of the last one.
static void writeCamps(Client& client, Message& season) {
    const Json::Value* alliance = allianceOf(client);
    const std::array<u16, 2> camps = campsOf(client.server);
    if (alliance) season.set<u8>(576, u8(campOf(*alliance))).set<u8>(577, u8(nationFor(*alliance)));
    season.set<u16>(578, camps[0]).set<u16>(580, camps[1]);
    season.set<u8>(591, !isKingdomFull(client.server));
    if (const World* world = present(client.server); world && world->kind == Nations) {
        const std::array<u32, 2> points = pointsOfCamps(client.server, *world);
        season.set<u32>(48, points[0]).set<u32>(52, points[1]);
        return;
    }
    const Json::Value& last = client.server.state["warCamps"];
    season.set<u32>(48, last["points"][0].asUInt()).set<u32>(52, last["points"][1].asUInt());
    season.set<u8>(586, u8(last["outcome"].asUInt()));
}

static u16 transferWait(World& world, int alliance) {
    return u16(std::max<i64>(world.transfers[alliance] - world.at, 0));
}

// ---- the season: both kinds have the same fields at other places

void sample::war::tellSeason(Client& client, E_Kind kind, bool isForWorld) {
    struct Places {
        u16 id, length;
        size_t on, forWorld, post, left, hour, protection, status, signedUp, heroes, stocks, marches, ownLot, signUps,
            rewardLevel, rewards, rankLimit, entrusted, scene;
    };
    constexpr Places All[] = {
        {4301, 584, 577, 4, 5, 32, 36, 40, 52, 53, 56, 416, 456, 556, 572, 552, 560, 6, 578, 576},
        {4364, 592, 4, 5, 6, 28, 32, 36, 60, 61, 64, 424, 464, 564, 572, 560, 568, 584, 588, 587}};
    constexpr int RankLimit = 50;
    constexpr i64 Hour = 3600;  // each war has its half of it, and a number of its own from then on
    const Places& at = All[kind];
    Server& server = client.server;
    Message season(at.id, at.length);
    season.set<u8>(at.on, isOn(server, kind)).set<i64>(8, std::stoll(client.user));
    season.set<i32>(16, i32((server.now() - (kind == Nations ? Hour / 2 : 0)) / Hour))
        .set<u32>(at.left, u32(left(server, kind)));
    season.set<u8>(at.status, u8(status(server, kind)));
    const int alliance = ownAlliance(client);
    World* world = alliance ? present(server) : nullptr;
    const bool takesPart = alliance && (!world || world->kind != kind || world->sides.contains(alliance));
    const Json::Value& chosen = enlisted(client, kind)["heroes"];
    const bool signsUp = status(server, kind) == 1;
    season.set<u8>(at.signedUp, takesPart && (!signsUp || chosen.size()))
        .set<u8>(at.signUps, u8(signUpsOf(client, kind)))
        .set<u8>(at.signUps + 1, takesPart)
        .set<u16>(at.signUps + 2, 1);
    if (alliance) season.set<u8>(at.post, postOf(client)).set<u8>(at.scene, u8(sceneOf(*allianceOf(client), kind)));
    season.set<i32>(at.rewardLevel, 1).set<u16>(at.rankLimit, RankLimit);
    const Json::Value& prize = client.player()["warPrize"];
    season.set<i32>(at.rewards, prize["rewards"].asInt());
    if (kind == Alliances)
        for (Json::ArrayIndex i = 0; i < 3; ++i) season.set<i32>(20 + 4 * i, prize["ranks"][i].asInt());
    if (kind == Nations) writeCamps(client, season);
    if (signsUp) {
        const size_t count = std::min<size_t>(chosen.size(), 30);
        for (size_t i = 0; i < count; ++i)
            season.set(at.heroes + 12 * i, fighterEntry({}, chosen[Json::ArrayIndex(i)].asInt(), {.strength = 100}));
        season.set<u8>(at.signedUp + 1, u8(count));
    }
    if (!world || world->kind != kind || !world->sides.contains(alliance)) return client.send(season);
    season.set<u8>(at.forWorld, isForWorld).set<u32>(at.hour, u32(Hour - Harvest + server.now() - world->begin));
    if (kind == Nations) season.set<u16>(582, transferWait(*world, alliance));
    const std::array<i64, 3> safe = protection(*world);
    for (size_t i = 0; i < safe.size(); ++i) season.set<u32>(at.protection + 4 * i, u32(safe[i]));
    u8 count = 0;
    for (const auto& [hero, fighter] : fightersOf(*world, client))
        season.set(at.heroes + 12 * size_t(count++), fighterEntry(*world, hero, fighter));
    season.set<u8>(at.signedUp + 1, count);
    const Side& side = world->sides.at(alliance);
    season.set<u8>(at.signedUp + 2, u8(writeStocks(season, at.stocks, side)));
    season.set<u32>(kind == Nations ? 56 : 568, u32(scoreOf(*world, alliance, false)));
    if (kind == Alliances) season.set<u32>(564, u32(scoreOf(*world, alliance, true)));
    for (int team = 1; team <= 3; ++team) {
        season.set<u8>(at.entrusted + size_t(team) - 1, world->teams[client.user][team].isEntrusted);
        season.set(at.marches + 32 * size_t(team - 1),
                   marchEntry(*world, marchOf(*world, client.user, alliance, team)));
    }
    client.send(season.set<i32>(at.ownLot, side.camp));
}

// ---- the map

void sample::war::tellLots(Client& client, const World& world, const std::vector<int>& lots) {
    constexpr size_t Room = 40, First = 16, Size = 24;
    for (size_t begin = 0; begin < lots.size(); begin += Room) {
        const size_t count = std::min(Room, lots.size() - begin);
        Message part(4305, 979);
        part.set<u32>(4, u32(world.at)).set<u8>(976, u8(count));
        for (size_t i = 0; i < count; ++i) {
            const size_t at = First + Size * i;
            const int id = lots[begin + i];
            const Lot& lot = world.lots.at(id);
            const auto [state, seconds] = stateOf(world, lot);
            part.set<u32>(at, u32(id)).set<i32>(at + 4, lot.owner).set<u16>(at + 8, u16(seconds));
            part.set<u16>(at + 12, u16(lot.troops.size())).set<u16>(at + 14, u16(lot.troops.size()));
            const int city = cityOf(world, id);
            part.set<u16>(at + 16, u16(attributeOf(world.kind, city, "CityHp")));
            part.set<u8>(at + 18, u8(std::max(city % 100, 1))).set<u8>(at + 19, u8(state << 4 | 1));
            part.set<u8>(at + 20, lot.home).set<u8>(at + 21, lot.nation).set<u8>(at + 22, lot.nation);
        }
        client.send(part);
    }
}

void sample::war::tellLots(Server& server, const World& world, const std::vector<int>& lots) {
    for (Client* client : visitorsOf(server, world)) tellLots(*client, world, lots);
}

// Whose line-up it is that nobody plays.
static i64 someMember(Client& client, size_t number) {
    std::vector<std::string> users = (*sample::allianceOf(client))["members"].getMemberNames();
    std::erase_if(users, [&](const std::string& user) { return isPlayed(client.server, user); });
    return users.empty() ? 0 : std::stoll(users[number % users.size()]);
}

static void sendMarch(Client& client, const World& world, const March& march) {
    if (march.alliance != ownAlliance(client)) {
        Message other(4306, 52);
        other.set<u8>(17, 1)
            .set<i32>(24, march.alliance)
            .set<u32>(28, u32(march.from))
            .set<u32>(32, u32(march.gates[0]));
        other.set<u32>(36, u32(march.gates[1]))
            .set<u32>(40, u32(march.to))
            .set<u32>(44, u32(std::max<i64>(march.end - world.at, 1)));
        return client.send(other.set<u8>(48, march.type).set<u8>(50, nationOf(world, march.alliance)));
    }
    Message ally(4307, 56);
    ally.set<u8>(17, 1);
    ally.set(24, marchEntry(world, march));
    if (march.user.empty()) ally.set<i64>(24, someMember(client, size_t(march.id)));
    client.send(ally);
}

MsgGVGLineUPMarchInfo sample::war::lineUpEntry(World& world, const March& march) {
    MsgGVGLineUPMarchInfo entry{.march = marchEntry(world, march)};
    for (const auto& [hero, fighter] : world.fighters[march.user])
        if (fighter.team == march.team && entry.count < entry.heroes.size())
            entry.heroes[entry.count++] = fighterEntry(world, hero, fighter);
    entry.isEntrusted = world.teams[march.user][march.team].isEntrusted;
    return entry;
}

void sample::war::writeLineUp(Message& message, size_t at, World& world, const March& march) {
    message.set(at, lineUpEntry(world, march));
}

static Message stocksOf(Server& server, World& world, int alliance) {
    Message news(4336, 186);
    if (world.kind == Nations) {
        const std::array<u32, 2> points = pointsOfCamps(server, world);
        news.set<u32>(4, points[0]).set<u32>(8, points[1]);
    }
    news.set<u32>(12, u32(scoreOf(world, alliance, true))).set<u32>(16, u32(scoreOf(world, alliance, false)));
    return news.set<u8>(185, u8(writeStocks(news, 32, world.sides[alliance])));
}

static void sendOwnMarch(Client& client, World& world, const March& march) {
    Message own = stocksOf(client.server, world, march.alliance);
    writeLineUp(own, 72, world, march);
    client.send(own.set<u8>(184, 1));
}

void sample::war::tellStocks(Server& server, World& world, int alliance) {
    for (Client* client : visitorsOf(server, world, alliance)) client->send(stocksOf(server, world, alliance));
}

void sample::war::tellMarch(Server& server, World& world, const March& march) {
    for (Client* client : visitorsOf(server, world)) {
        if (client->user == march.user)
            sendOwnMarch(*client, world, march);
        else
            sendMarch(*client, world, march);
    }
}

void sample::war::tellSettled(Server& server, World& world, const March& march) {
    for (Client* client : visitorsOf(server, world))
        if (client->user == march.user)
            sendOwnMarch(*client, world,
                         {.alliance = march.alliance,
                          .team = march.team,
                          .user = march.user,
                          .type = Garrison,
                          .from = march.to,
                          .to = march.to});
}

// To those whom it concerns: how their alliance stands, and what has changed at a plot.
static void tellPlot(Client& client, World& world, int id, u8 change, int formerLevel = 0) {
    constexpr size_t Lot = 48;
    const std::array<i64, 3> safe = protection(world);
    const int alliance = ownAlliance(client);
    Message news(4337, 93);
    news.set<u32>(4, u32(safe[0])).set<u32>(8, u32(safe[1])).set<u32>(12, u32(safe[2])).set<u32>(16, u32(safe[2]));
    news.set<u32>(32, u32(scoreOf(world, alliance, false))).set<u32>(28, u32(scoreOf(world, alliance, true)));
    news.set<u32>(36, u32(world.sides[alliance].lots.size()));
    if (world.kind == Nations) {
        const std::array<u32, 2> points = pointsOfCamps(client.server, world);
        news.set<u32>(20, points[0]).set<u32>(24, points[1]);
    }
    writeLot(news, Lot, world, id);
    news.set<u16>(88, transferWait(world, alliance));
    client.send(news.set<u8>(90, 1).set<u8>(91, change).set<u8>(92, u8(formerLevel)));
}

void sample::war::tellOwners(Server& server, World& world, int id, int former) {
    enum { Lost, Gained };
    const int owner = world.lots.at(id).owner;
    for (Client* client : visitorsOf(server, world)) {
        const int alliance = ownAlliance(*client);
        if (alliance && (alliance == owner || alliance == former))
            tellPlot(*client, world, id, alliance == owner ? u8(Gained) : u8(Lost));
    }
}

void sample::war::tellLord(Server& server, World& world, int id) {
    constexpr u8 OtherLord = 5;
    for (Client* client : visitorsOf(server, world, world.lots.at(id).owner)) tellPlot(*client, world, id, OtherLord);
}

void sample::war::tellBuilt(Server& server, World& world, int id, int former) {
    constexpr u8 Upgraded = 3;
    for (Client* client : visitorsOf(server, world, world.lots.at(id).owner))
        tellPlot(*client, world, id, Upgraded, former);
}

// ---- all of it

void sample::war::tellWorld(Client& client, World& world) {
    constexpr size_t Guilds = 25, Members = 20;
    world.visitors.insert(client.user);
    Server& server = client.server;
    const int own = ownAlliance(client);

    std::vector<const Json::Value*> all;
    for (const Json::Value& alliance : alliances(server))
        if (world.sides.contains(alliance["id"].asInt())) all.push_back(&alliance);
    for (size_t first = 0; first < all.size(); first += Guilds) {
        const size_t count = std::min(Guilds, all.size() - first);
        Message guilds(4304, u16(16 + 40 * count));
        guilds.set<u8>(4, u8(count)).set<u8>(6, world.kind == Nations && protection(world)[2] > 0);
        for (size_t i = 0; i < count; ++i) {
            const Json::Value& alliance = *all[first + i];
            guilds.set<u32>(16 + 40 * i, u32(world.sides[alliance["id"].asInt()].camp))
                .set<i32>(20 + 40 * i, alliance["id"].asInt());
            guilds.text(24 + 40 * i, 31, alliance["name"].asString());
        }
        client.send(guilds);
    }

    std::map<int, int> cities;
    for (int lot : world.sides[own].lots) ++cities[cityOf(world, lot)];
    Message made(4325, u16(16 + 4 * cities.size()));
    made.set<u8>(4, u8(cities.size()));
    size_t at = 16;
    for (const auto& [city, count] : cities) made.set<u16>(at, u16(city)).set<u16>(at + 2, u16(count)), at += 4;
    client.send(made);

    std::map<std::string, int> lords;
    for (const auto& [id, lot] : world.lots)
        if (!lot.lord.empty()) lords[lot.lord] = id;
    if (const Json::Value* alliance = sample::allianceOf(client)) {
        const std::vector<std::string> users = (*alliance)["members"].getMemberNames();
        for (size_t first = 0; first < users.size(); first += Members) {
            const size_t count = std::min(Members, users.size() - first);
            Message part(4349, u16(16 + 48 * count));
            part.set<u8>(4, u8(count));
            for (size_t i = 0; i < count; ++i)
                part.set<i64>(16 + 48 * i, std::stoll(users[first + i]))
                    .text(24 + 48 * i, 31, (*alliance)["members"][users[first + i]]["name"].asString())
                    .set<i32>(56 + 48 * i, lords.contains(users[first + i]) ? lords[users[first + i]] : 0);
            client.send(part);
        }
    }

    std::vector<int> lots{world.sides[own].camp};  // first: whose the others are is seen from there
    for (const auto& [id, lot] : world.lots)
        if ((lot.owner || lot.nation || lot.changed) && id != lots.front()) lots.push_back(id);
    tellLots(client, world, lots);
    for (const March& march : world.marches)
        if (march.user != client.user) sendMarch(client, world, march);
}
