// Orders that players give in the world of a war between alliances.
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceSkills.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::number;
using namespace sample::war;

ENTER(guildWar) {
    // A player who enters the game isn't looking at the map yet, even if his last connection ended
    // there. Forgetting warTold makes the next tick tell him both seasons again.
    if (World* world = present(client.server)) world->visitors.erase(client.user);
    client.player().removeMember("warTold");
}

// The war goes on while a player looks at it; after a pause it is caught up with. Players in the game hear when a war
// begins or ends, and when they may sign up.
TICK(guildWar) {
    if (client.toldPower < 0) return;
    const World* world = present(client.server);
    if (world && world->visitors.contains(client.user)) running(client.server);
    // Alliance and both states are packed into one number, so a single comparison finds any
    // change: alliance 12 with states 1 and 3 gives 1213. This needs each state to be a single
    // digit.
    const int news = ownAlliance(client) * 100 + status(client.server, Alliances) * 10 + status(client.server, Nations);
    Json::Value& told = client.player()["warTold"];
    if (told.isInt() && told.asInt() == news) return;
    told = news;
    for (E_Kind kind : {Alliances, Nations}) tellSeason(client, kind, false);
}

// A player who asks for areas comes in, or back after a lost connection.
ANSWER(MSG_REQUEST_SEASONINFO) {
    // The comparison gives 0 or 1, so the cast relies on the two kinds of war having just these
    // numbers.
    const auto kind = E_Kind(request.world == Nations);
    World* world = request.kind == 1 ? running(client.server) : nullptr;
    const bool enters = world && world->kind == kind && world->sides.contains(ownAlliance(client));
    // The season goes first, because it carries the player's own line-ups, which tellWorld leaves
    // out. With enters set, his heroes are included although tellWorld only notes him as entered
    // afterwards.
    tellSeason(client, kind, enters);
    if (!enters) return;
    tellWorld(client, *world);
    tellMarks(client, *world, false);
}

ANSWER(4348) {
    // The player hears of no more changes, and his ticks no longer keep the war running. He stays
    // among those who have entered, so season messages still list his heroes.
    if (World* world = present(client.server)) world->visitors.erase(client.user);
}

// Changes are told at once. Here the client asks, area by area, for those that it has missed.
ANSWER(MSG_REQUEST_GVGMAPINFO) {
    constexpr int Half = 5;
    World* world = running(client.server);
    if (!world) return client.send(Filled<MSG_RESP_GVG_MAP_INFO>({.result = 1}));
    const Grid grid = gridOf(world->kind);
    std::vector<int> missed;
    for (const MsgGVGAreaInfo area : request.areas()) {
        const int centre = int(area.centre);
        if (!grid.has(centre)) continue;
        // Each area brings the time up to which the client knows it. A plot that changed in that
        // very second isn't sent again, since only later changes count.
        for (const auto& [id, lot] : world->lots)
            if (lot.changed > area.stamp && grid.areNear(id, centre, Half)) missed.push_back(id);
    }
    tellLots(client, *world, missed);
    // This comes even when nothing was missed, and gives the time for which the client's map now
    // holds.
    client.send(Filled<MSG_RESP_GVG_MAP_INFO>({.stamp = u32(world->at)}));
}

ANSWER(MSG_REQUEST_GVGLOTINFO) {
    World* world = running(client.server);
    const int id = request.lot;
    // An id without a city is refused here. One with a city but no record is fine, because
    // lotEntry describes it as an empty plot.
    if (!world || !cityAt(world->kind, id)) return client.send(Filled<MSG_RESP_GVG_LOT_INFO>({.result = 1}));
    Filled<MSG_RESP_GVG_LOT_INFO> told({.lot = lotEntry(*world, id)});
    told->stamp = u32(world->at);
    client.send(told);
}

// ---- line-ups

static bool isAnyCamp(const World& world, int lot) {
    return std::ranges::any_of(world.sides, [=](const auto& side) { return side.second.camp == lot; });
}

// An alliance only reaches plots beside its own; large cities and camps cover the plots around them. While a capital
// changes hands, anybody may fight for it.
static bool isBeside(const World& world, int alliance, int target) {
    // It is enough that heldUntil is set; it isn't compared with the war's time, so the plot stays
    // open to everybody until the field is cleared.
    if (const auto lot = world.lots.find(target); lot != world.lots.end() && lot->second.heldUntil) return true;
    const Grid grid = gridOf(world.kind);
    // While the third protection lasts, nation is 0 and only the alliance's own plots count.
    // Afterwards plots of its nation serve as well. The alliance must have a side, and its camp a
    // record, as at() throws otherwise.
    const u8 nation = protection(world)[2] ? u8(0) : world.lots.at(world.sides.at(alliance).camp).nation;
    const auto isLarge = [&](int lot) {
        return typeOf(world.kind, cityAt(world.kind, lot)) > 1 || isAnyCamp(world, lot);
    };
    return std::ranges::any_of(world.lots, [&](const auto& entry) {
        const auto& [lot, held] = entry;
        if (held.owner != alliance && !(nation && held.nation == nation)) return false;
        // Two ordinary plots must be within 1 of each other. Each large one adds 1, so from a camp
        // to a large city the reach is 3.
        return grid.areNear(lot, target, 1 + isLarge(target) + isLarge(lot));
    });
}

// The cost of an order, lessened by the alliance's skills.
static int lessened(Client& client, int cost, const char* attribute) {
    // The alliance is followed without a test, so only players who have one may get here; the
    // orders check this by its side in the war.
    constexpr int Supplies = 3;
    return Prices::PercentOff(cost, sample::skillBonus(*sample::allianceOf(client), Supplies, attribute));
}

// The answer to an order: what the alliance's stocks have left, and the line-up.
static void answerOrder(Client& client, u8 operation, const Side& side, const MsgGVGLineUPMarchInfo& lineUp = {}) {
    Filled<MSG_RESP_GVG_OPERATE_LINE> told({.operation = operation});
    told->lineUp = lineUp;
    for (const GVGResource& stock : stockEntries(side)) told->resources(stock);
    client.send(told);
}

// The numbers are sent to the client as the result, so the gaps matter: a new name in the middle
// would shift those after it that have no number of their own.
enum E_OrderResult : u8 {
    Order_Fine,
    Order_NoWater,
    Order_Gone,
    Order_Full = 4,
    Order_NoRoom,
    Order_Safe = 8,
    Order_NotBeside = 9,
    Order_TooFar = 10,
    Order_OfCamp = 11,
    Order_Refused = 14
};

static void refuseOrder(Client& client, E_OrderResult why) {
    client.send(Filled<MSG_RESP_GVG_OPERATE_LINE>({.result = why}));
}

// Sends the legion, the line-ups that are entrusted to the player. The list and the price are those that he was shown.
static void sendLegion(Client& client, World& world, const MSG_REQUEST_GVGOPERATELINE& request) {
    constexpr u8 Entrusted = 3;
    const int alliance = ownAlliance(client), target = request.lot;
    Side& side = world.sides[alliance];
    // The legion starts from the first plot that the player leads and his alliance still owns.
    // Without one, or with a target that his side already holds, nothing is sent.
    const auto city = std::ranges::find_if(
        world.lots, [&](const auto& lot) { return lot.second.lord == client.user && lot.second.owner == alliance; });
    if (city == world.lots.end() || !cityAt(world.kind, target) || isOurs(world, alliance, target))
        return refuseOrder(client, Order_Refused);
    if (isAnyCamp(world, target)) return refuseOrder(client, Order_OfCamp);
    if (isSafe(world, target)) return refuseOrder(client, Order_Safe);
    if (!hasRoom(world, alliance, target)) return refuseOrder(client, Order_NoRoom);
    const Way way = wayTo(world, alliance, city->first, target);
    if (way.stops.empty() || !isBeside(world, alliance, target)) return refuseOrder(client, Order_NotBeside);
    std::set<std::pair<std::string, int>> chosen;
    // The request has two lists that belong together by index: user i goes with team i. Both are
    // needed, since a user may have up to three line-ups.
    for (size_t i = 0; i < request.users().size(); ++i)
        chosen.emplace(std::to_string(request.users()[i]), request.teams()[i]);
    const int limit = ruleOf("LegionTeam");
    int sent = 0;
    for (const Holder& line : holdersOf(client, world, city->first, true)) {
        const int water = lessened(client, way.water * int(line.heroes.size()), "WaterDecrease");
        // Each hero must be able to pay for the way, and must have some strength left even if the
        // way costs none.
        const bool isStrong =
            std::ranges::all_of(line.heroes, [&](const auto& hero) { return hero[2] > 0 && hero[2] >= way.strength; });
        const bool isChosen = request.all || chosen.contains({line.user, line.team});
        // A line-up that can't go is passed over rather than ending the loop, so a later one with
        // fewer heroes may still go on the water that is left.
        if (!isChosen || !isStrong || side.resources[Water] < water || sent >= limit) continue;
        March march{.alliance = alliance, .from = city->first, .to = target};
        // Only a line-up listed among the plot's troops gives the march its user and team, and its
        // heroes pay with strength. Any other marches for the alliance without a user, and
        // sendMarch picks a member to show.
        if (std::erase(city->second.troops, std::pair(line.user, line.team))) {
            march.user = line.user;
            march.team = line.team;
            for (auto& [hero, fighter] : world.fighters[line.user])
                if (fighter.team == line.team) fighter.strength -= way.strength;
        }
        side.resources[Water] -= water;
        send(client.server, world, march);
        ++sent;
    }
    // If nothing went, the lack of water is named only when the stock can't pay for even one hero
    // at the full price.
    if (!sent) return refuseOrder(client, side.resources[Water] < way.water ? Order_NoWater : Order_Refused);
    tellLots(client.server, world, {city->first});
    answerOrder(client, Entrusted, side);
    tellStocks(client.server, world, alliance);
}

// Whether a line-up may go from one plot to another, in which it stays if it is entrusted.
static E_OrderResult mayGo(const World& world, int alliance, int from, int to, bool isEntrusted) {
    constexpr int Scenery = 10;
    const int city = cityAt(world.kind, to);
    if (!city || typeOf(world.kind, city) == Scenery || to == from) return Order_Refused;
    if (isOurs(world, alliance, to)) {
        const auto lot = world.lots.find(to);
        // A DefNum of 0 means that the plot takes any number of line-ups. With a most of 5, the
        // sixth is refused.
        const int most = attributeOf(world.kind, city, "DefNum");
        if (most && lot != world.lots.end() && int(lot->second.troops.size()) >= most) return Order_Full;
    } else {
        if (isAnyCamp(world, to)) return Order_OfCamp;
        if (isSafe(world, to)) return Order_Safe;
        if (!isBeside(world, alliance, to)) return Order_NotBeside;
        if (!hasRoom(world, alliance, to)) return Order_NoRoom;
        // A line-up can only be entrusted at a plot of its own side, so an order to attack and
        // stay entrusted is refused.
        if (isEntrusted) return Order_Refused;
    }
    // The limit is compared as time: how long the way takes against how long it takes from plot 1
    // to the plot distanceLimit() further on. Both use the same measure, so they stay comparable.
    const bool isFar = secondsOf(world.kind, from, to, true) > secondsOf(world.kind, 1, 1 + distanceLimit(), true);
    return isFar ? Order_TooFar : Order_Fine;
}

ANSWER(MSG_REQUEST_GVGOPERATELINE) {
    enum { NotEntrusted, Entrusts, TakesBack, Legion };
    enum { Home, Attacks, Holds };
    World* world = running(client.server);
    const int alliance = ownAlliance(client), line = request.team, order = request.order;
    const int target = request.lot, entrusts = request.entrusts;
    if (!world || !world->sides.contains(alliance)) return refuseOrder(client, Order_Gone);
    if (entrusts == Legion) return sendLegion(client, *world, request);
    if (line < 1 || line > 3) return refuseOrder(client, Order_Gone);
    const std::map<int, Fighter> fighters = fightersOf(*world, client);
    Side& side = world->sides[alliance];
    Team& team = world->teams[client.user][line];
    const auto serves = [&](const auto& entry) { return entry.second.team == line; };
    // Taking a line-up back only clears the mark. It stays at its plot and among the troops there,
    // and costs nothing.
    if (entrusts == TakesBack) {
        if (!team.isEntrusted) return refuseOrder(client, Order_Refused);
        team.isEntrusted = false;
        return answerOrder(client, Attacks, side, lineUpEntry(*world, marchOf(*world, client.user, alliance, line)));
    }
    if (team.isAway || team.isEntrusted || std::ranges::none_of(fighters, serves))
        return refuseOrder(client, Order_Refused);
    // The line-up is there already.
    if (entrusts == Entrusts && team.at == target && isOurs(*world, alliance, target)) {
        // No march is needed, so neither water nor strength is spent. The line-up is added to the
        // troops only if it isn't among them, as it would count twice towards the plot's limit.
        team.isEntrusted = true;
        auto& troops = world->lots[target].troops;
        const std::pair own(client.user, line);
        if (std::ranges::find(troops, own) == troops.end()) troops.push_back(own);
        return answerOrder(client, u8(Entrusts) + 1, side,
                           lineUpEntry(*world, marchOf(*world, client.user, alliance, line)));
    }

    // The march starts out as a return to the camp, which costs neither water nor strength. Any
    // order but Home replaces its type and target below.
    March march{
        .alliance = alliance, .team = line, .user = client.user, .type = Return, .from = team.at, .to = side.camp};
    int water = 0, strength = 0;
    if (order != Home) {
        const E_OrderResult why = mayGo(*world, alliance, team.at, target, entrusts == Entrusts);
        if (why != Order_Fine) return refuseOrder(client, why);
        const Way way = wayTo(*world, alliance, team.at, target);
        if (way.stops.empty()) return refuseOrder(client, Order_Refused);
        // Water is paid for each hero: at 10 for the way, three heroes need 30 before the
        // alliance's skills lessen it.
        water = lessened(client, way.water * int(std::ranges::count_if(fighters, serves)), "WaterDecrease");
        strength = way.strength;
        if (side.resources[Water] < water) return refuseOrder(client, Order_NoWater);
        // Each hero must have more strength than the way costs, so at least 1 is left: with a cost
        // of 20, a hero at 20 is refused and one at 21 may go.
        for (const auto& [hero, fighter] : fighters)
            if (fighter.team == line && fighter.strength <= strength) return refuseOrder(client, Order_Refused);
        march.type = isOurs(*world, alliance, target) ? Garrison : Attack;
        march.to = target;
    } else if (team.at == side.camp) {
        return refuseOrder(client, Order_Refused);
    }
    // No refusal comes after this point, so stocks, strength and troops change together or not at
    // all.
    side.resources[Water] -= water;
    for (auto& [hero, fighter] : world->fighters[client.user])
        if (fighter.team == line) fighter.strength -= strength;
    // Only a line-up that was among the troops changes the plot. Its time of change is set too, so
    // that clients who miss the message get the plot when they ask for their areas.
    if (world->lots.contains(team.at) && std::erase(world->lots[team.at].troops, std::pair(client.user, line))) {
        world->lots[team.at].changed = world->at;
        tellLots(client.server, *world, {team.at});
    }
    team.isEntrusted = entrusts == Entrusts;
    send(client.server, *world, march);
    if (march.type == Attack) countDeed(client, *world, Task_Marches);

    // The answer takes the last march in the list, so it counts on send() having added this one at
    // the end, with no other added since.
    answerOrder(client, team.isEntrusted ? Holds : Attacks, side, lineUpEntry(*world, world->marches.back()));
    if (water) tellStocks(client.server, *world, alliance);
}

// A line-up can only be changed at its camp or in a city. Each hero has one place.
ANSWER(MSG_REQUEST_GVGEDITLINEUP) {
    constexpr int Places = 6, Field = 1;
    World* world = running(client.server);
    const int line = request.team, alliance = ownAlliance(client);
    const auto answer = [&](u8 result) { client.send(Filled<MSG_RESP_GVG_EDIT_LINE_UP>({.result = result})); };
    if (!world || !world->sides.contains(alliance) || line < 1 || line > 3) return answer(1);
    fightersOf(*world, client);
    // The changes are made to a copy, which replaces the war's heroes only at the end. A refusal
    // halfway leaves the line-up as it was.
    std::map<int, Fighter> fighters = world->fighters[client.user];
    const Team& team = world->teams[client.user][line];
    const bool isAtCamp = team.at == world->sides[alliance].camp;
    if (team.isAway || team.isEntrusted || (!isAtCamp && typeOf(world->kind, cityAt(world->kind, team.at)) == Field))
        return answer(2);
    // The line-up is emptied first, so its heroes may be placed again in any order, and those that
    // the request doesn't name are free.
    for (auto& [hero, fighter] : fighters)
        if (fighter.team == line) fighter.team = fighter.place = 0;
    std::set<int> places;
    for (const GVG_HERO_LINE_UP entry : request.heroes()) {
        const int hero = entry.hero, place = entry.place;
        // A hero whose team is set by now serves in another line-up or was named twice in this
        // request. A place outside 1 to 6, or one already taken, is refused as well.
        if (!fighters.contains(hero) || fighters[hero].team || place < 1 || place > Places ||
            !places.insert(place).second)
            return answer(3);
        fighters[hero].team = line;
        fighters[hero].place = place;
    }
    if (places.empty()) return answer(3);
    world->fighters[client.user] = fighters;
    answer(0);
}

// Food brings the heroes' strength back.
ANSWER(MSG_REQUEST_GVGHERORECOVER) {
    World* world = running(client.server);
    const int alliance = ownAlliance(client), most = number(sample::table("City"), "Strength");
    const auto refuse = [&] { client.send(Filled<MSG_RESP_GVG_HERO_RECOVER>({.result = 1})); };
    if (!world || !world->sides.contains(alliance)) return refuse();
    fightersOf(*world, client);
    std::map<int, Fighter>& fighters = world->fighters[client.user];
    std::map<int, int> fed;
    int cost = 0;
    for (const MsgGVGHeroRecover entry : request.heroes()) {
        const int hero = entry.hero;
        if (!fighters.contains(hero) || fed.contains(hero)) continue;
        // No hero is fed beyond the most that he can have: at 70 of 100, a request for 50 gives
        // 30, and only 30 are paid for.
        const int points = std::min<int>(entry.strength, most - fighters[hero].strength);
        fed[hero] = points;
        cost += points * number(sample::table("City"), "StrengtRec");
    }
    // The skills lessen the sum rather than each hero's share, so rounding happens only once.
    cost = lessened(client, cost, "FoodDecrease");
    int& food = world->sides[alliance].resources[Food];
    // Food is taken only if it pays for the whole request, and no hero has gained strength before
    // this test. A request that comes to no cost is refused too.
    if (!cost || food < cost) return refuse();
    food -= cost;
    countDeed(client, *world, Task_Food, cost);
    Filled<MSG_RESP_GVG_HERO_RECOVER> told;
    for (const auto& [hero, points] : fed) {
        fighters[hero].strength += points;
        // Food also ends the hero's rest, whatever the number of points.
        fighters[hero].restUntil = 0;
        told->heroes({.hero = u16(hero), .strength = u16(fighters[hero].strength)});
    }
    told->resources({.type = Food, .amount = food});
    client.send(told);
    tellStocks(client.server, *world, alliance);
}

// ---- the battlefield of the next war

static std::array<u32, 3> sceneCounts(sample::Server& server, E_Kind kind) {
    std::array<u32, 3> counts{};
    // sceneOf stays below 3 for both kinds, so the index fits the array. For the nations the third
    // count remains 0.
    for (const Json::Value& alliance : sample::alliances(server)) ++counts[sceneOf(alliance, kind)];
    return counts;
}

ANSWER(MSG_REQUEST_GVGQUERYSCENE) {
    const auto kind = E_Kind(request.world == Nations);
    client.send(Filled<MSG_RESP_QUERY_SCENE_GUILD_NUM>({.alliances = sceneCounts(client.server, kind)}));
}

ANSWER(MSG_REQUEST_GVGSCENESET) {
    Json::Value* alliance = sample::allianceOf(client);
    const u8 scene = request.scene;
    const auto kind = E_Kind(request.world == Nations);
    Filled<MSG_RESP_GVG_SCENE_SET> told({.scene = scene});
    told->user = std::stoll(client.user);
    // Only those who manage the alliance may choose, and only among the scenes of the requested
    // kind. The refusal goes to the asking player alone.
    if (!alliance || !sample::manages(client) || scene >= scenesOf(kind)) {
        told->result = 1;
        return client.send(told);
    }
    (*alliance)["warScene"] = scene;
    // Counted after the choice is stored, so that the numbers already include it.
    told->alliances = sceneCounts(client.server, kind);
    for (Client* member : sample::membersOnline(client.server, *alliance)) member->send(told);
}
