// What alliances do with their plots: give them up, build them up, hand them over, and entrust line-ups to a plot's
// leader.
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Heroes.h"
#include "sample/server/Opponents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::number;
using namespace sample::war;

// Stamps the plot with the war's clock before sending it. The plot has to exist already, because
// indexing the map with an unknown number would add an empty one; both callers check that first.
static void tellChange(sample::Server& server, World& world, int lot) {
    world.lots[lot].changed = world.at;
    tellLots(server, world, {lot});
}

// ---- giving up a plot takes a while, and can be taken back

ANSWER(MSG_REQUEST_GVGGIVEUPLOT) {
    enum : u8 { Begins, Ends };
    enum { Fine, NotYours, NoRight = 6 };
    constexpr i64 Patience = 60;
    World* world = running(client.server);
    const int id = request.lot;
    // True takes the decision back, false starts the wait.
    const bool ends = request.gives;
    Filled<MSG_RESP_GVG_GIVE_UP_LOT> told({.kind = ends ? Ends : Begins});
    told->lot = u32(id);
    const auto refuse = [&](u8 why) {
        told->result = why;
        client.send(told);
    };
    if (!world || !postOf(client)) return refuse(NoRight);
    const auto lot = world->lots.find(id);
    // Looks the plot up with find, so an unknown number is refused without adding a plot. A camp
    // can't be given up, nor can a city whose type isn't 1. Protection only bars the start: taking
    // it back stays possible while safeUntil lies ahead.
    if (lot == world->lots.end() || lot->second.owner != ownAlliance(client) ||
        id == world->sides[ownAlliance(client)].camp || typeOf(world->kind, cityAt(world->kind, id)) != 1 ||
        (!ends && lot->second.safeUntil > world->at))
        return refuse(NotYours);
    // The news goes out only when the wait starts. A repeated request finds abandoned set and
    // skips it, though the end time below is still moved: begun at 1000 it ends at 1060, asked
    // again at 1030 it ends at 1090.
    if (!ends && !lot->second.abandoned) {  // at once, while members can still object
        const std::string place = std::to_string(id);
        std::erase_if(world->lines, [&](const Line& line) {  // who wavers must not push out what others have to read
            return line.channel == News && line.alliance == ownAlliance(client) && line.type == News_GivenUp &&
                   line.text == place;
        });
        say(client.server, *world,
            {.channel = News,
             .alliance = ownAlliance(client),
             .kind = 2,
             .type = News_GivenUp,
             .name = sample::nameOf(client.server, client.user),
             .text = place});
    }
    // Only the end time is stored here, and the owner stays as he is. Zero means that the plot
    // isn't being given up, which the list of plots further down relies on too.
    lot->second.abandoned = ends ? 0 : world->at + Patience;
    told->seconds = ends ? 0 : u32(Patience);
    client.send(told);
    tellChange(client.server, *world, id);
}

// ---- stone for cities

ANSWER(MSG_REQUEST_GVGCITYLEVELUP) {
    constexpr int Highest = 5, EnoughOfIt = 100;
    World* world = running(client.server);
    const int id = request.lot, alliance = ownAlliance(client);
    int stone = request.stone;
    const auto refuse = [&] { client.send(Filled<MSG_RESP_GVG_UPGRADE_LOT>({.result = 1})); };
    // World, side and ownership are checked before the indexing below, which would otherwise add
    // empty entries for unknown numbers.
    if (!world || !world->sides.contains(alliance) || !isOurs(*world, alliance, id) || stone <= 0) return refuse();
    Lot& lot = world->lots[id];
    // A reference into the alliance's stock, so the subtraction after the loop changes the stock
    // itself.
    int& held = world->sides[alliance].resources[Stone];
    const int city = cityOf(*world, id);
    // The last two digits of the city number are a level, and the higher of that and the plot's
    // own level counts: city 302 with lot.level 3 starts from 3, with lot.level 0 from 2.
    const int former = std::max(city % 100, lot.level);
    int level = former;
    // The alliance must hold at least 100 stone even if it offers less: with 80 in stock, an offer
    // of 50 is refused. Cities of type 1 can't be built up.
    if (held < stone || held < EnoughOfIt || level >= Highest || typeOf(world->kind, city) == 1) return refuse();
    // Reads the price from the row of the same city at the given level, so for city 302 at level 3
    // that is row 303. The floor of 100 keeps a row with a lower value or none from making a level
    // free.
    const auto needOf = [&](int at) {
        return std::max(attributeOfPair(world->kind, city / 100 * 100 + at, "LevelUpRes", Stone), EnoughOfIt);
    };
    int given = 0;  // stops at the city's highest level
    // Each round fills the current level and moves to the next. With 250 offered, 20 already in
    // the plot and prices of 100 at level 3 and 150 at level 4, it takes 80, then 150, reaches
    // level 5 and stops with 230 given.
    while (given < stone && level < Highest) {
        const int part = std::min(stone - given, needOf(level) - lot.stone);
        lot.stone += part;
        given += part;
        // Stone that doesn't complete a level stays in lot.stone and counts towards it at the next
        // request.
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
    // Charges what was used, not what was offered, so in a case where the highest level is reached
    // the rest stays in the stock. The player's task is credited with the same amount.
    held -= given;
    countDeed(client, *world, Task_Stone, given);
    // The answer is put together after level and stock have changed, so it shows the new state.
    Filled<MSG_RESP_GVG_UPGRADE_LOT> told({.lot = lotEntry(*world, id)});
    for (const GVGResource& stock : stockEntries(world->sides[alliance])) told->resources(stock);
    client.send(told);
    tellStocks(client.server, *world, alliance);
    tellChange(client.server, *world, id);
    // Former is passed along because one request can raise several levels. Nothing is told when
    // stone was only added, or when the plot has no owner.
    if (level > former && lot.owner) tellBuilt(client.server, *world, id, former);
}

// ---- all plots of a kind: fields by their level, and cities

ANSWER(MSG_REQUEST_GVGGUILDLOTINFO) {
    constexpr size_t Room = 84;
    constexpr int Cities = 6;
    const World* world = running(client.server);
    const int kind = request.kind, alliance = ownAlliance(client);
    std::vector<int> lots;
    if (world && world->sides.contains(alliance))
        for (int lot : world->sides.at(alliance).lots) {
            const int city = cityOf(*world, lot);
            // A camp is listed among the cities even if its type is 1.
            const bool isCity = lot == world->sides.at(alliance).camp || typeOf(world->kind, city) != 1;
            // Kind 6 asks for cities, any other value for fields whose city number ends in that
            // level: a field with city number 104 answers to kind 4.
            if (isCity ? kind == Cities : city % 100 == kind) lots.push_back(lot);
        }
    // The first part goes out even if the list is empty, so the client gets a part marked as last
    // in that case too. With 200 plots the parts hold 84, 84 and 32, and only the third is marked.
    for (size_t from = 0; from == 0 || from < lots.size(); from += Room) {
        Filled<MSG_RESP_GVG_GUILD_LOT_INFO> part({.isLast = from + Room >= lots.size()});
        for (int id : std::span(lots).subspan(from, std::min(Room, lots.size() - from))) {
            const Lot& lot = world->lots.at(id);
            // Giving up takes precedence over protection, for the time as well as for the state
            // below. A time already past is sent as 0, since the field is unsigned.
            const i64 until = lot.abandoned ? lot.abandoned : lot.safeUntil;
            part->lots({.lot = u32(id),
                        .seconds = u32(std::max<i64>(until - world->at, 0)),
                        .state = lot.abandoned               ? u8(GivenUp)
                                 : lot.safeUntil > world->at ? u8(Protected)
                                                             : u8(Normal),
                        .level = u8(std::max(cityOf(*world, id) % 100, 1))});
        }
        client.send(part);
    }
}

// ---- line-ups that hold a plot

std::vector<Holder> sample::war::holdersOf(Client& client, World& world, int id, bool onlyEntrusted) {
    constexpr int Most = 9, Heroes = 4;
    std::vector<Holder> all;
    // The caller must make sure that the alliance has a side in this war and that the plot exists,
    // since indexing would add both.
    const int alliance = ownAlliance(client), water = world.sides[alliance].resources[Water];
    const Lot& lot = world.lots[id];
    for (const auto& [user, team] : lot.troops) {
        Holder holder{.user = user,
                      .name = sample::nameOf(client.server, user),
                      .team = team,
                      .isEntrusted = world.teams[user][team].isEntrusted,
                      .heroes = {},
                      .water = water};
        // Takes the heroes of just this team, with their present strength in the war. Heroes that
        // the player's own record no longer has are left out.
        for (const auto& [hero, fighter] : world.fighters[user])
            if (const Json::Value* record =
                    fighter.team == team ? sample::heroOf(client.server.player(user), hero) : nullptr)
                holder.heroes.push_back({(*record)["base"].asInt(), sample::levelOfHero(*record), fighter.strength});
        if (holder.isEntrusted || !onlyEntrusted) all.push_back(holder);
    }
    // Stays null for a plot of someone else, so there only the real troops are returned.
    const Json::Value* own = lot.owner == alliance ? sample::allianceOf(client) : nullptr;
    // Members whom nobody plays stand in only at the alliance's camp and at plots that have a
    // lord.
    if (!own || (lot.lord.empty() && id != world.sides[alliance].camp)) return all;
    for (const std::string& user : (*own)["members"].getMemberNames()) {
        // The limit of nine applies to these additions, not to the real troops before them: after
        // seven troops at most two are added, after twelve none.
        if (sample::isPlayed(client.server, user) || all.size() >= Most) continue;
        Holder holder{.user = user,
                      .name = (*own)["members"][user]["name"].asString(),
                      .team = 1,
                      .isEntrusted = true,
                      .heroes = {},
                      .water = water};
        // The entry "like" names the player whose heroes are shown for this member; without it the
        // member's own record is used.
        const std::string city = (*own)["members"][user].get("like", user).asString();
        // Takes the first four heroes. They have no fighter in the war, so their strength is the
        // fixed value from the City table.
        for (const Json::Value& hero : client.server.player(city)["heroes"])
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
    // Uses at, which throws for an alliance without a side, so callers have to check that first.
    const u8 own = world.lots.at(world.sides.at(alliance).camp).nation;
    // Nation 1 stands alone and all others count as one side: nations 2 and 3 see each other's
    // plots, 1 and 2 don't. A nation of 0, on the plot or the camp, matches nobody.
    return lot != world.lots.end() && isNational(world.kind, id) && lot->second.nation && own &&
           (lot->second.nation == 1) == (own == 1);
}

ANSWER(MSG_REQUEST_GVGLOTDEFENDINFO) {
    constexpr size_t Room = 6;
    World* world = running(client.server);
    const int id = request.lot;
    // The limit keeps the page within its one-byte field; a page past the end gets no lines, but
    // still the total.
    const size_t page = size_t(std::clamp<int>(request.page, 0, 40));
    const bool forLegion = request.forLegion;
    Filled<MSG_RESP_GVG_LOT_DEFEND_INFO> told({.page = u8(page)});
    told->isForLegion = forLegion;
    const int alliance = ownAlliance(client);
    // The legion's view is for the alliance's own plots only, while the ordinary one is open to
    // the whole side. The test for the side comes first, because isOfSide needs it.
    if (!world || !world->sides.contains(alliance) ||
        (!isOurs(*world, alliance, id) && (forLegion || !isOfSide(*world, alliance, id)))) {
        told->result = 1;
        return client.send(told);
    }
    // The full list is built for each page, as the total needs it. With 8 holders, page 0 has the
    // entries 0 to 5 and page 1 the entries 6 and 7.
    const std::vector<Holder> all = holdersOf(client, *world, id, forLegion);
    told->total = u16(all.size());
    for (size_t i = page * Room; i < all.size() && told->count < Room; ++i) {
        const Holder& holder = all[i];
        MsgGVGLotDefendLine line{.user = std::stoll(holder.user),
                                 .name = sample::Text{holder.name},
                                 .head = sample::headOf(client.server, holder.user),
                                 .team = u8(holder.team),
                                 .isEntrusted = holder.isEntrusted,
                                 .water = holder.water};
        for (const auto& [base, level, strength] : holder.heroes)
            if (line.count < line.heroes.size())
                line.heroes[line.count++] = {.baseId = u16(base), .level = u8(level), .strength = u16(strength)};
        told->lines(line);
    }
    client.send(told);
}

// ---- lords, commanders, and cities for others

ANSWER(MSG_REQUEST_GVGCHATELAINSET) {
    enum { Dismiss };
    enum { Fine, Refused = 1, IsLordElsewhere = 6, HasLeft = 7 };
    World* world = running(client.server);
    const int id = request.lot, action = request.operation;
    const std::string user = std::to_string(request.user);
    Filled<MSG_RESP_GVG_CHATELAIN_SET> told({.user = request.user, .lot = id});
    told->action = u8(action);
    const auto refuse = [&](u16 reason) {
        told->result = reason;
        client.send(told);
    };
    if (!world || !postOf(client) || !world->lots.contains(id) || world->lots[id].owner != ownAlliance(client))
        return refuse(Refused);
    // Dismissing skips these checks, so a lord who has left the alliance can still be removed.
    if (action != Dismiss) {
        if (!(*sample::allianceOf(client))["members"].isMember(user)) return refuse(HasLeft);
        // One member can be lord of a single plot in the whole war. The plot itself is left out of
        // the search, so naming its present lord again is accepted.
        if (std::ranges::any_of(world->lots,
                                [&](const auto& each) { return each.first != id && each.second.lord == user; }))
            return refuse(IsLordElsewhere);
    }
    // An empty name means no lord, which is what holdersOf tests before it adds members to the
    // plot.
    world->lots[id].lord = action == Dismiss ? "" : user;
    client.send(told);
    tellLord(client.server, *world, id);
}

ANSWER(MSG_REQUEST_GVGPRIVILEGE) {
    enum { Fine, Refused = 1, TooMany = 2 };
    constexpr int Most = 5;
    const std::string user = std::to_string(request.user);
    const bool grants = request.grants;
    Json::Value* alliance = sample::allianceOf(client);
    Filled<MSG_RESP_GVG_PRIVILEGE> told({.grants = grants ? u8(1) : u8(2),
                                         .world = request.world,
                                         .granter = std::stoll(client.user),
                                         .user = request.user});
    const auto refuse = [&](u8 why) {
        told->result = why;
        client.send(told);
    };
    if (!alliance || !sample::manages(client) || !(*alliance)["members"].isMember(user)) return refuse(Refused);
    const auto commands = [](const Json::Value& member) { return member["commands"].asBool(); };
    // With four commanders a fifth can be named, with five the request is refused. Withdrawing the
    // right isn't limited.
    if (grants && std::ranges::count_if((*alliance)["members"], commands) >= Most) return refuse(TooMany);
    (*alliance)["members"][user]["commands"] = grants;
    client.send(told);
    // The member concerned gets the same message if he is online, unless he is the sender, who
    // would otherwise get it twice.
    if (Client* member = client.server.online(user); member && member != &client) member->send(told);
}

// A plot can be handed to another alliance of the same nation, or of the duchies; then the next plot has to wait.
ANSWER(MSG_REQUEST_THORNSTRANSFERLOT) {
    enum { Fine, NoRight, Gone, IsFull, MustWait };
    constexpr i64 Pause = 120;
    World* world = running(client.server);
    const int id = request.lot, receiver = request.alliance, alliance = ownAlliance(client);
    const auto answer = [&](u8 result, i64 wait = 0) {
        client.send(Filled<MSG_RESP_GVG_TRANSFER_LOT>({.result = result, .transferTime = u16(wait)}));
    };
    // Needs a world and a side for the alliance, so it may only be called after those have been
    // checked. The order of the conditions below takes care of that.
    const auto isOfKingdom = [&](int one) { return world->lots.at(world->sides.at(one).camp).nation == 1; };
    if (!postOf(client)) return answer(NoRight);
    if (!world || world->kind != Nations || !world->sides.contains(receiver) || !world->lots.contains(id) ||
        world->lots[id].owner != alliance || receiver == alliance || id == world->sides[alliance].camp ||
        !world->lots[id].troops.empty() || isOfKingdom(receiver) != isOfKingdom(alliance))
        return answer(Gone);
    // An alliance that hasn't handed over anything yet has 0 here and passes. After a transfer at
    // 1000 the entry is 1120, so a request at 1050 is told to wait 70.
    if (world->transfers[alliance] > world->at) return answer(MustWait, world->transfers[alliance] - world->at);
    if (!hasRoom(*world, receiver, id)) return answer(IsFull);
    // Set only after the last refusal, so a failed attempt costs no wait.
    world->transfers[alliance] = world->at + Pause;
    take(*world, id, receiver);
    answer(Fine, Pause);
    tellLots(client.server, *world, {id});
    // The former owner is passed along, because the plot itself already names the receiver.
    tellOwners(client.server, *world, id, alliance);
}
