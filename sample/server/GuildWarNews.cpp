/*
 * Builds and sends the messages by which players follow a war: the season's state, the plots,
 * marches, stocks and scores. Small helpers turn records of the World into message entries, and
 * the tell functions send these either to one client or to whoever visitorsOf finds.
 * World.visitors decides who hears of changes; tellWorld puts a player there when he opens the
 * map. Times are kept as moments on the war's clock, world.at, and go out as seconds left. Long
 * lists are sent in parts, and what a player learns of a march depends on whether it is his own,
 * his alliance's or another's.
 */
#include "sample/server/GuildWarNews.h"

#include "sample/server/Alliance.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Server;
using sample::Text;
using namespace sample::war;

int sample::war::ownAlliance(Client& client) {
    const Json::Value* alliance = allianceOf(client);
    return alliance ? (*alliance)["id"].asInt() : 0;
}

std::vector<Client*> sample::war::visitorsOf(Server& server, const World& world, int alliance) {
    // World.visitors may name players who are no longer online. Going through server.players()
    // passes them over, so the set needn't be exact.
    std::vector<Client*> all;
    for (Client* client : server.players())
        if (world.visitors.contains(client->user) && (!alliance || ownAlliance(*client) == alliance))
            all.push_back(client);
    return all;
}

// ---- records

static u8 nationOf(const World& world, int alliance) {
    const auto side = world.sides.find(alliance);
    // A missing side is turned into lots.end(), so one test below covers both failures and yields
    // nation 0.
    const auto camp = side == world.sides.end() ? world.lots.end() : world.lots.find(side->second.camp);
    return camp == world.lots.end() ? u8(0) : camp->second.nation;
}

static MsgGVGMapMarch marchEntry(const World& world, const March& march) {
    // std::stoll throws on empty text, so a march without a user gets 0, which sendMarch replaces.
    // The countdown is held at 0, since a march that is already due would wrap to a huge unsigned
    // number.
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
    // A hero whose rest is over has restUntil at or before world.at; the clamp makes that 0 rather
    // than a wrapped number.
    return {.hero = u16(hero),
            .place = u8(fighter.place),
            .team = u8(fighter.team),
            .strength = u32(fighter.strength),
            .rest = u32(std::max<i64>(fighter.restUntil - world.at, 0))};
}

// A line-up's march, or the plot where it stays.
March sample::war::marchOf(const World& world, const std::string& user, int alliance, int number) {
    for (const March& march : world.marches)
        if (march.user == user && march.team == number) return march;
    // Both lookups use at(), which throws: the user's team and the alliance's side must exist
    // before this is called. fillSeason sees to the team by reading it with [] first.
    const Team& team = world.teams.at(user).at(number);
    const bool isHome = team.at == world.sides.at(alliance).camp;
    // Resting at the camp is told as a Return from 0 to 0, and resting elsewhere as a Garrison
    // whose two ends are the same plot.
    return {.alliance = alliance,
            .team = number,
            .user = user,
            .type = isHome ? Return : Garrison,
            .from = isHome ? 0 : team.at,
            .to = isHome ? 0 : team.at};
}

// The state of a plot, with its countdown.
static std::pair<E_State, u32> stateOf(const World& world, const Lot& lot) {
    // The first countdown that still runs wins, so the order ranks the states. With world.at 1000,
    // heldUntil 1060 and safeUntil 1300, the plot is Held for 60 seconds; once that has passed, it
    // shows as Protected for 240.
    if (lot.heldUntil > world.at) return {Held, u32(lot.heldUntil - world.at)};
    if (lot.abandoned > world.at) return {GivenUp, u32(lot.abandoned - world.at)};
    if (lot.safeUntil > world.at) return {Protected, u32(lot.safeUntil - world.at)};
    return {Normal, 0};
}

MsgGVGLotInfo sample::war::lotEntry(const World& world, int id) {
    const auto found = world.lots.find(id);
    // A plot without a record is described as an empty Lot, so any id can be asked for. tellLots
    // differs: it needs a record for each id.
    const Lot lot = found == world.lots.end() ? Lot{} : found->second;
    const int city = cityOf(world, id);
    const auto [state, seconds] = stateOf(world, lot);
    // An empty lord becomes 0, as std::stoll would throw on it. The level is what the city's
    // number leaves over 100, but at least 1: city 305 has level 5, and city 300 level 1.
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

std::vector<GVGResource> sample::war::stockEntries(const Side& side) {
    std::vector<GVGResource> all;
    for (const auto& [kind, amount] : side.resources) all.push_back({u32(kind), amount});
    return all;
}

// ---- the members who take part, and their side

// Members whom nobody plays always take part. Nothing is noted of them, because it would stand where their later cities
// are kept.
bool sample::war::takesPart(Server& server, const std::string& user, E_Kind kind) {
    bool isIn = !isPlayed(server, user);
    // The answer is written through the captured reference, so it only counts if with() runs the
    // lambda before it returns. If the lambda doesn't run, the member doesn't take part.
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
    if (!allianceOf(client)) return 0;
    const Json::Value& member = memberOf(client);
    // A manager's own post goes before the commander's mark, so a manager who also has that mark
    // is still told as his post. Whoever is neither gets 0.
    return manages(client) ? u8(member["post"].asUInt()) : member["commands"].asBool() ? Commander : u8(0);
}

int sample::war::campOf(const Json::Value& alliance) {
    const Json::Value& camp = alliance["warCamp"];
    // Until a camp is chosen, the id decides: alliance 7 gets 1 + 1 = 2, alliance 8 gets 1. This
    // spreads alliances over both camps without storing anything.
    return camp.isInt() ? camp.asInt() : 1 + alliance["id"].asInt() % 2;
}

int sample::war::nationFor(const Json::Value& alliance) {
    // The duchies run from 2 to 5: alliance 7 in camp 2 gets 2 + 3 = 5. The result follows campOf,
    // so it changes along with the chosen camp.
    return campOf(alliance) == 1 ? 1 : 2 + alliance["id"].asInt() % 4;
}

// A tie leaves the kingdom open. It closes only once it has strictly more alliances than the other
// camp.
bool sample::war::isKingdomFull(Server& server) { return campsOf(server)[0] > campsOf(server)[1]; }

size_t sample::war::scenesOf(E_Kind kind) { return kind == Nations ? 2 : 3; }

size_t sample::war::sceneOf(const Json::Value& alliance, E_Kind kind) {
    const Json::Value& chosen = alliance["warScene"];
    // One choice serves both kinds of war, so it is brought into range here: scene 2 of three
    // becomes 0 where there are only two. Without a choice the id decides, as 7 % 3 = 1.
    return (chosen.isInt() ? chosen : alliance["id"]).asUInt() % scenesOf(kind);
}

int sample::war::ruleOf(const char* name) {
    constexpr int War = 7;
    // The pointers are followed without a test, so the table must have this row and its War
    // element.
    return number(findRow(table("Corps"), War, "KindID")->FirstChildElement("War"), name);
}

std::array<u16, 2> sample::war::campsOf(Server& server) {
    std::array<u16, 2> camps{};
    // The comparison serves as an index: camp 2 counts in entry 1 and camp 1 in entry 0.
    // pointsOfCamps uses the same order.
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

// The nations' camps in the war that is fought, or in the last one.
static void fillCamps(Client& client, MSG_RESP_THORNS_SEASON_INFO& season) {
    if (const Json::Value* alliance = allianceOf(client)) {
        season.camp = u8(campOf(*alliance));
        season.nation = u8(nationFor(*alliance));
    }
    season.camps = campsOf(client.server);
    season.isKingdomOpen = !isKingdomFull(client.server);
    // While a war of the nations is present, its points are counted afresh and the outcome is left
    // unset. Otherwise the figures kept of the last such war are told, where absent ones read as
    // 0.
    if (const World* world = present(client.server); world && world->kind == Nations) {
        const std::array<u32, 2> points = pointsOfCamps(client.server, *world);
        season.points = points[0];
        season.otherPoints = points[1];
        return;
    }
    const Json::Value& last = client.server.state["warCamps"];
    season.points = last["points"][0].asUInt();
    season.otherPoints = last["points"][1].asUInt();
    season.outcome = u8(last["outcome"].asUInt());
}

static u16 transferWait(World& world, int alliance) {
    // The lookup with [] adds an entry of 0 for an alliance that has none, hence the World that
    // isn't const. Such an alliance needn't wait.
    return u16(std::max<i64>(world.transfers[alliance] - world.at, 0));
}

// ---- the season

// The part of the record that both kinds of war have. Returns the war if the player's alliance fights in it now.
template <class Season>
static World* fillSeason(Client& client, E_Kind kind, bool isForWorld, Season& season) {
    constexpr int RankLimit = 50;
    constexpr i64 Hour = 3600;  // both wars have one half of each hour
    Server& server = client.server;
    const int alliance = ownAlliance(client);
    World* world = alliance ? present(server) : nullptr;
    // While a war of this kind is present, only alliances with a side in it take part. At other
    // times any alliance may, as the next war is still open to it.
    const bool takesPart = alliance && (!world || world->kind != kind || world->sides.contains(alliance));
    const Json::Value& chosen = enlisted(client, kind)["heroes"];
    const bool signsUp = status(server, kind) == 1;
    season.isOn = isOn(server, kind);
    season.user = std::stoll(client.user);
    // The number goes up once an hour, for the nations half an hour later: at 7200 seconds it is 2
    // for alliances, but (7200 - 1800) / 3600 = 1 for nations.
    season.season = i32((server.now() - (kind == Nations ? Hour / 2 : 0)) / Hour);
    season.left = u32(left(server, kind));
    season.status = u8(status(server, kind));
    // The chosen heroes only matter during sign-up. Afterwards every member of an alliance that
    // takes part is told that he has signed up.
    season.hasSignedUp = takesPart && (!signsUp || chosen.size());
    season.signUps = u8(signUpsOf(client, kind));
    season.allianceSigned = takesPart && (!signsUp || season.signUps);
    season.hasRoom = 1;
    if (alliance) {
        season.post = postOf(client);
        season.scene = u8(sceneOf(*allianceOf(client), kind));
    }
    season.rewardLevel = 1;
    season.rankLimit = RankLimit;
    season.rewards = client.player()["warPrize"]["rewards"].asInt();
    // There are no fighters before the war, so the chosen heroes are shown at strength 100. The
    // empty World has time 0, which leaves them no rest.
    if (signsUp && takesPart)
        for (const Json::Value& hero : chosen) season.heroes(fighterEntry({}, hero.asInt(), {.strength = 100}));
    // Null tells tellSeason to leave out the figures that only a war has. The later return for a
    // player who hasn't come yet still yields the war, so he gets those figures without heroes and
    // marches.
    if (!world || world->kind != kind || !world->sides.contains(alliance)) return nullptr;
    const std::array<i64, 3> safe = protection(*world);
    const Side& side = world->sides.at(alliance);
    season.isForWorld = isForWorld;
    // This clock stands at Hour - Harvest when the war begins and reaches a full Hour after
    // Harvest seconds.
    season.hourTime = u32(Hour - Harvest + server.now() - world->begin);
    season.protection = {u32(safe[0]), u32(safe[1]), u32(safe[2])};
    for (const GVGResource& stock : stockEntries(side)) season.resources(stock);
    season.unionScore = u32(scoreOf(*world, alliance, false));
    season.ownLot = side.camp;
    // Heroes who fight can't be spared for anything else, so those of whoever hasn't come yet don't.
    if (!isForWorld && chosen.empty() && !world->entered.contains(client.user)) return world;
    for (const auto& [hero, fighter] : fightersOf(*world, client)) season.heroes(fighterEntry(*world, hero, fighter));
    for (int team = 1; team <= 3; ++team) {
        // Line-ups are numbered from 1 and the message's arrays from 0. The [] also creates a
        // missing team, which marchOf below would otherwise throw on.
        season.entrusted[size_t(team) - 1] = world->teams[client.user][team].isEntrusted;
        season.marches(size_t(team) - 1, marchEntry(*world, marchOf(*world, client.user, alliance, team)));
    }
    return world;
}

void sample::war::tellSeason(Client& client, E_Kind kind, bool isForWorld) {
    // The two kinds of war have messages of different types, which share the members that
    // fillSeason sets. Only what differs is filled in here.
    if (kind == Nations) {
        Filled<MSG_RESP_THORNS_SEASON_INFO> season;
        fillCamps(client, *season);
        if (World* world = fillSeason(client, kind, isForWorld, *season))
            season->transferTime = transferWait(*world, ownAlliance(client));
        return client.send(season);
    }
    Filled<MSG_RESP_GVG_SEASON_INFO> season;
    const Json::Value& ranks = client.player()["warPrize"]["ranks"];
    season->ranks = {ranks[0].asInt(), ranks[1].asInt(), ranks[2].asInt()};
    if (const World* world = fillSeason(client, kind, isForWorld, *season))
        season->imperialScore = u32(scoreOf(*world, ownAlliance(client), true));
    client.send(season);
}

// ---- the map

void sample::war::tellLots(Client& client, const World& world, const std::vector<int>& lots) {
    // Ninety plots go out as parts of 40, 40 and 10, each with the same stamp. An empty list sends
    // nothing at all.
    constexpr size_t Room = 40;
    for (size_t begin = 0; begin < lots.size(); begin += Room) {
        Filled<MSG_RESP_GVG_MAP_LOT_INFO> part({.stamp = u32(world.at)});
        for (const int id : std::span(lots).subspan(begin, std::min(Room, lots.size() - begin))) {
            const Lot& lot = world.lots.at(id);
            const auto [state, seconds] = stateOf(world, lot);
            const int city = cityOf(world, id);
            // The state takes the upper four bits and the mark for producing the lowest, so state
            // 2 is sent as 0x21. The seconds have only 16 bits here, against 32 in lotEntry.
            part->lots({.lot = u32(id),
                        .owner = lot.owner,
                        .seconds = u16(seconds),
                        .troops = u16(lot.troops.size()),
                        .allTroops = u16(lot.troops.size()),
                        .hp = u16(attributeOf(world.kind, city, "CityHp")),
                        .level = u8(std::max(city % 100, 1)),
                        .stateAndProduces = u8(state << 4 | 1),
                        .home = lot.home,
                        .nation = lot.nation,
                        .holder = lot.nation});
        }
        client.send(part);
    }
}

void sample::war::tellLots(Server& server, const World& world, const std::vector<int>& lots) {
    for (Client* client : visitorsOf(server, world)) tellLots(*client, world, lots);
}

// The member who is shown with a line-up that nobody plays.
static i64 someMember(Client& client, size_t number) {
    std::vector<std::string> users = (*sample::allianceOf(client))["members"].getMemberNames();
    std::erase_if(users, [&](const std::string& user) { return isPlayed(client.server, user); });
    // The remainder keeps any number within the list, and the same march shows the same member as
    // long as the list stays as it is. If every member is played by somebody, the result is 0.
    return users.empty() ? 0 : std::stoll(users[number % users.size()]);
}

static void sendMarch(Client& client, const World& world, const March& march) {
    // Players of other alliances get a shorter message that names neither the user nor the
    // line-up. Its countdown is at least 1, whereas the alliance's own message may say 0.
    if (march.alliance != ownAlliance(client)) {
        Filled<MSG_RESP_GVG_MAP_OTHER_MARCH_INFO> other;
        other->marches({.alliance = march.alliance,
                        .from = u32(march.from),
                        .relay1 = u32(march.gates[0]),
                        .relay2 = u32(march.gates[1]),
                        .to = u32(march.to),
                        .seconds = u32(std::max<i64>(march.end - world.at, 1)),
                        .type = march.type,
                        .nation = nationOf(world, march.alliance)});
        return client.send(other);
    }
    MsgGVGMapMarch entry = marchEntry(world, march);
    // A march without a user belongs to members whom nobody plays. Its id picks one of them, so
    // that the alliance sees a name.
    if (march.user.empty()) entry.user = someMember(client, size_t(march.id));
    Filled<MSG_RESP_GVG_MAP_MARCH_INFO> ally;
    ally->marches(entry);
    client.send(ally);
}

MsgGVGLineUPMarchInfo sample::war::lineUpEntry(World& world, const March& march) {
    MsgGVGLineUPMarchInfo entry{.march = marchEntry(world, march)};
    // Heroes are added in the order of their numbers until the entry's fixed array is full; count
    // says how many of its places are used.
    for (const auto& [hero, fighter] : world.fighters[march.user])
        if (fighter.team == march.team && entry.count < entry.heroes.size())
            entry.heroes[entry.count++] = fighterEntry(world, hero, fighter);
    entry.isEntrusted = world.teams[march.user][march.team].isEntrusted;
    return entry;
}

static Filled<MSG_RESP_GVG_SYNC_DATA> stocksOf(Server& server, World& world, int alliance) {
    // Camps only have points in a war of the nations. Elsewhere both are sent as 0, and the
    // alliances needn't be searched.
    const std::array<u32, 2> points = world.kind == Nations ? pointsOfCamps(server, world) : std::array<u32, 2>{};
    Filled<MSG_RESP_GVG_SYNC_DATA> news({.points = points[0],
                                         .otherPoints = points[1],
                                         .imperialScore = u32(scoreOf(world, alliance, true)),
                                         .unionScore = u32(scoreOf(world, alliance, false))});
    for (const GVGResource& stock : stockEntries(world.sides[alliance])) news->resources(stock);
    return news;
}

static void sendOwnMarch(Client& client, World& world, const March& march) {
    Filled<MSG_RESP_GVG_SYNC_DATA> own = stocksOf(client.server, world, march.alliance);
    own->lineUp = lineUpEntry(world, march);
    own->hasLineUp = true;
    client.send(own);
}

void sample::war::tellStocks(Server& server, World& world, int alliance) {
    // The alliance must not be 0 here: visitorsOf takes that to mean everybody, and strangers
    // would be sent these stocks.
    for (Client* client : visitorsOf(server, world, alliance)) client->send(stocksOf(server, world, alliance));
}

void sample::war::tellMarch(Server& server, World& world, const March& march) {
    // Each visitor gets his own view: the owner his line-up with its heroes and the stocks, others
    // what sendMarch lets their alliance see.
    for (Client* client : visitorsOf(server, world)) {
        if (client->user == march.user)
            sendOwnMarch(*client, world, march);
        else
            sendMarch(*client, world, march);
    }
}

void sample::war::tellSettled(Server& server, World& world, const March& march) {
    // Only the player whose line-up it is hears this. The march is built with both ends at the
    // plot where it arrived, as marchOf would describe it.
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

// How the player's alliance stands, and what has changed at a plot.
static void tellPlot(Client& client, World& world, int id, u8 change, int formerLevel = 0) {
    const std::array<i64, 3> safe = protection(world);
    const int alliance = ownAlliance(client);
    const std::array<u32, 2> points =
        world.kind == Nations ? pointsOfCamps(client.server, world) : std::array<u32, 2>{};
    // The third protection is sent twice, as the gate of the alliance and that of the nations. The
    // area is the number of plots that the alliance holds now, so its side must be up to date
    // before this is called.
    client.send(Filled<MSG_RESP_GVG_SYNC_GUILD_DATA>({.protection = {u32(safe[0]), u32(safe[1])},
                                                      .allianceGate = u32(safe[2]),
                                                      .nationsGate = u32(safe[2]),
                                                      .points = points[0],
                                                      .otherPoints = points[1],
                                                      .imperialScore = u32(scoreOf(world, alliance, true)),
                                                      .unionScore = u32(scoreOf(world, alliance, false)),
                                                      .area = u32(world.sides[alliance].lots.size()),
                                                      .lot = lotEntry(world, id),
                                                      .transferTime = transferWait(world, alliance),
                                                      .hasLot = true,
                                                      .change = change,
                                                      .formerLevel = u8(formerLevel)}));
}

void sample::war::tellOwners(Server& server, World& world, int id, int former) {
    enum { Lost, Gained };
    // The plot must already have its new owner, because he is read from it. With a former owner of
    // 0 only the new one's members hear of it; the test for an alliance keeps out players who have
    // none.
    const int owner = world.lots.at(id).owner;
    for (Client* client : visitorsOf(server, world)) {
        const int alliance = ownAlliance(*client);
        if (alliance && (alliance == owner || alliance == former))
            tellPlot(*client, world, id, alliance == owner ? u8(Gained) : u8(Lost));
    }
}

void sample::war::tellLord(Server& server, World& world, int id) {
    constexpr u8 OtherLord = 5;
    // The plot needs an owner, since visitorsOf would take 0 for all alliances.
    for (Client* client : visitorsOf(server, world, world.lots.at(id).owner)) tellPlot(*client, world, id, OtherLord);
}

void sample::war::tellBuilt(Server& server, World& world, int id, int former) {
    constexpr u8 Upgraded = 3;
    for (Client* client : visitorsOf(server, world, world.lots.at(id).owner))
        tellPlot(*client, world, id, Upgraded, former);
}

// ---- the whole world

void sample::war::tellWorld(Client& client, World& world) {
    constexpr size_t Guilds = 25, Members = 20;
    // From here on the player hears of changes as they happen. Having entered also lets later
    // season messages list his heroes, even if he never signed up.
    world.visitors.insert(client.user);
    world.entered.insert(client.user);
    Server& server = client.server;
    const int own = ownAlliance(client);

    std::vector<const Json::Value*> all;
    for (const Json::Value& alliance : alliances(server))
        if (world.sides.contains(alliance["id"].asInt())) all.push_back(&alliance);
    // The alliances are sent before the plots, whose entries name their owners only by id. With 60
    // alliances there are parts of 25, 25 and 10.
    for (size_t first = 0; first < all.size(); first += Guilds) {
        Filled<MSG_RESP_GVG_MAP_GUILD_INFO> guilds;
        guilds->isGateClosed = world.kind == Nations && protection(world)[2] > 0;
        for (const Json::Value* alliance : std::span(all).subspan(first, std::min(Guilds, all.size() - first))) {
            const int id = (*alliance)["id"].asInt();
            guilds->guilds(
                {.camp = u32(world.sides[id].camp), .alliance = id, .name = Text{(*alliance)["name"].asString()}});
        }
        client.send(guilds);
    }

    std::map<int, int> cities;
    // The [] would create a side for an alliance that has none, so callers first check that the
    // player's alliance fights in this war.
    for (int lot : world.sides[own].lots) ++cities[cityOf(world, lot)];
    Filled<MSG_RESP_GVG_MAP_GUILD_LOT_INFO> made;
    for (const auto& [city, count] : cities) made->cities({.city = u16(city), .count = u16(count)});
    client.send(made);

    // Turned round from plot to user, so that each member below needs only one lookup. A user who
    // leads several plots is shown with the one of the highest id.
    std::map<std::string, int> lords;
    for (const auto& [id, lot] : world.lots)
        if (!lot.lord.empty()) lords[lot.lord] = id;
    if (const Json::Value* alliance = sample::allianceOf(client)) {
        const std::vector<std::string> users = (*alliance)["members"].getMemberNames();
        for (size_t first = 0; first < users.size(); first += Members) {
            Filled<MSG_RESP_GVG_MAP_GUILD_MEMBER_INFO> part;
            for (const std::string& user : std::span(users).subspan(first, std::min(Members, users.size() - first)))
                part->members({.user = std::stoll(user),
                               .name = Text{(*alliance)["members"][user]["name"].asString()},
                               .lordOf = lords.contains(user) ? lords[user] : 0});
            client.send(part);
        }
    }

    // The own camp comes first, as the client tells by it whose the other plots are.
    std::vector<int> lots{world.sides[own].camp};
    // The own camp is in the list already and mustn't be sent twice. Plots that have neither
    // owner, nation nor change are left out.
    for (const auto& [id, lot] : world.lots)
        if ((lot.owner || lot.nation || lot.changed) && id != lots.front()) lots.push_back(id);
    tellLots(client, world, lots);
    // The player's own marches are passed over, as fillSeason has already told them with his
    // line-ups.
    for (const March& march : world.marches)
        if (march.user != client.user) sendMarch(client, world, march);
}
