// The members who take part in a war between alliances, their tasks, and the rewards.
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Chats.h"
#include "sample/server/Goods.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Heroes.h"
#include "sample/server/Journey.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Rankings.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::number;
using namespace sample::war;

// ---- signing up

ANSWER(MSG_REQUEST_GVGAPPLYUPDATELINEUP) {
    enum { Fine, Refused, IsFull };
    constexpr int SigningUp = 1;
    // The comparison gives 0 or 1, so any value other than Nations is taken as the other kind of
    // war.
    const auto kind = E_Kind(request.world == Nations);
    Json::Value heroes = Json::arrayValue;
    // Keeps the heroes that the player really has, each once and in the order sent: from 7, 7 and
    // 9, where he lacks 9, only 7 remains.
    for (const GVG_HERO_LINE_UP entry : request.heroes()) {
        const int id = entry.hero;
        if (sample::findHero(client, id) && std::ranges::find(heroes, Json::Value(id)) == heroes.end())
            heroes.append(id);
    }
    // If no valid hero is left the request is refused, and an earlier line-up stays as it was.
    if (!ownAlliance(client) || status(client.server, kind) != SigningUp || heroes.empty())
        return client.send(Filled<MSG_RESP_GVG_APPLY_UPDATE_LINE_UP>({.result = Refused}));
    // Replaces the former line-up as a whole instead of adding to it. The numbers in the message
    // are taken afterwards.
    enlisted(client, kind)["heroes"] = heroes;
    Filled<MSG_RESP_GVG_APPLY_UPDATE_LINE_UP> told(
        {.signUps = u8(signUpsOf(client, kind)), .allianceSigned = 1, .user = std::stoll(client.user)});
    told->camps = campsOf(client.server);
    told->world = kind;
    // The sender has no answer of his own: he gets it here as one of the members online.
    for (Client* member : sample::membersOnline(client.server, *sample::allianceOf(client))) member->send(told);
}

ANSWER(MSG_REQUEST_GVGREGISTRATIONINFORMATION) {
    constexpr size_t Room = 20;
    const auto kind = E_Kind(request.world == Nations);
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return client.send(Filled<MSG_RESP_GVG_GUILD_APPLY_INFO>({.result = 1}));
    const int least = ruleOf("Fight");
    const std::vector<std::string> users = (*alliance)["members"].getMemberNames();
    // Rounds up, so 41 members make 3 pages. All of them are sent in answer to one request,
    // numbered from 1.
    const size_t pages = (users.size() + Room - 1) / Room;
    for (size_t page = 0; page < pages; ++page) {
        Filled<MSG_RESP_GVG_GUILD_APPLY_INFO> part({.page = u8(page + 1), .pages = u8(pages)});
        for (size_t i = page * Room; i < std::min(users.size(), (page + 1) * Room); ++i) {
            const Json::Value& member = (*alliance)["members"][users[i]];
            part->members({.user = std::stoll(users[i]),
                           .name = sample::Text{member["name"].asString()},
                           .post = u8(member["post"].asUInt()),
                           .isCrossed = takesPart(client.server, users[i], kind),
                           .qualifies = member["power"].asInt() >= least});
        }
        client.send(part);
    }
}

// Leaders choose a side of the nations while the war hasn't begun.
ANSWER(MSG_REQUEST_THORNSSETCAMP) {
    constexpr int SigningUp = 1;
    Json::Value* alliance = sample::allianceOf(client);
    const int camp = request.camp;
    // Camp 1 has a limit, but an alliance that is already in it may choose it again when it is
    // full. Camp 2 is not limited here.
    if (!alliance || !sample::manages(client) || status(client.server, Nations) != SigningUp || camp < 1 || camp > 2 ||
        (camp == 1 && campOf(*alliance) != 1 && isKingdomFull(client.server)))
        return client.send(Filled<MSG_RESP_THORNS_SET_CAMP>({.result = 1}));
    (*alliance)["warCamp"] = camp;
    // Counted after the choice is stored, so the answer includes it.
    const std::array<u16, 2> camps = campsOf(client.server);
    client.send(Filled<MSG_RESP_THORNS_SET_CAMP>({.camp = camp, .camps = {camps[0], camps[1]}}));
    // The sender has just had his answer, so only the others are told about the season.
    for (Client* member : sample::membersOnline(client.server, *alliance))
        if (member != &client) tellSeason(*member, Nations, false);
}

// ---- tasks: a player's deeds, or the alliance's plots

static Json::Value& deedsIn(Client& client, i64 war) {
    // Holds one war's deeds at a time: "done" by task type, "taken" by task id. The first call
    // with another war's number empties both, so whatever is still due from a war must be settled
    // before this is called for the next. The reference leads into the player's record, and
    // changes to it stay there.
    Json::Value& all = client.player()["warTasks"];
    if (all["number"] != Json::Int64(war)) all = Json::objectValue;
    all["number"] = Json::Int64(war);
    return all;
}

static std::vector<sample::Row> tasksOf(const World& world) {
    std::vector<sample::Row> all;
    // The table is nested three levels deep, and the tasks are on the innermost.
    for (sample::Row group : sample::table("MapTask")->FirstChildElement())
        for (sample::Row make : group)
            for (sample::Row task : make)
                if (std::max(number(task, "MapType"), 1) == (world.kind == Nations ? 2 : 1)) all.push_back(task);
    return all;
}

static int progressOf(Client& client, const World& world, sample::Row task) {
    // Plots and cities are counted as the alliance holds them now, so this progress can fall again
    // when they are lost. Other types read the player's own count, which is 0 as long as nothing
    // has been noted.
    const int type = number(task, "TaskType"), alliance = ownAlliance(client);
    if (type == Task_Plots && world.sides.contains(alliance)) return int(world.sides.at(alliance).lots.size());
    // Only cities of a type above 2 count here, so a type 2 city adds to the plots but not to this
    // task.
    if (type == Task_Cities && world.sides.contains(alliance))
        return int(std::ranges::count_if(world.sides.at(alliance).lots,
                                         [&](int lot) { return typeOf(world.kind, cityAt(world.kind, lot)) > 2; }));
    return deedsIn(client, world.number)["done"][std::to_string(type)].asInt();
}

// What the war's tasks still have for the player when it is over
static void sendTasks(Client& client, const World& world) {
    sample::Heaps left;
    for (sample::Row task : tasksOf(world))
        if (progressOf(client, world, task) >= number(task, "TaskNum1") &&
            !deedsIn(client, world.number)["taken"].isMember(task->Attribute("TaskId1")))
            left += task->Attribute("TaskReward");
    sendLeft(client, world.kind == Nations ? "War of Nations" : "War of Alliances", left);
}

ANSWER(MSG_REQUEST_GVGTASKINFO) {
    const World* world = running(client.server);
    // Without a war the score is 0 and the task list stays empty, but an answer is still sent.
    Filled<MSG_RESP_GVG_GUILDTASK> told({.refresh = world ? scoreOf(*world, ownAlliance(client), false) : 0});
    if (world && world->sides.contains(ownAlliance(client)))
        for (sample::Row task : tasksOf(*world)) {
            const int done = progressOf(client, *world, task), id = number(task, "TaskId1");
            told->tasks({.done = u32(done),
                         .id = u16(id),
                         .isComplete = done >= number(task, "TaskNum1"),
                         .isTaken = deedsIn(client, world->number)["taken"].isMember(std::to_string(id))});
        }
    client.send(told);
}

void sample::war::countDeed(Client& client, const World& world, E_Task type, int by) {
    Json::Value& done = deedsIn(client, world.number)["done"][std::to_string(type)];
    // The former count is kept, because a task is reported only by the deed that crosses its mark.
    // With 100 needed, going from 80 to 110 sends the message, and going on from 110 doesn't.
    const int before = done.asInt();
    done = before + by;
    for (sample::Row task : tasksOf(world))
        if (const int needed = number(task, "TaskNum1");
            number(task, "TaskType") == type && before < needed && before + by >= needed)
            client.send(Filled<MSG_RESP_GVG_GUILDTASK_COMPLETE>({.task = u16(number(task, "TaskId1"))}));
}

ANSWER(MSG_REQUEST_GVGTASKGETREWARD) {
    enum { Fine, NotDone = 3, Taken = 4 };
    constexpr int FirstOfJourney = 2;
    const World* world = running(client.server);
    const int id = request.task, way = request.way;
    // These ways belong to the journey's tasks and need no war, so they branch off before the
    // world is used.
    if (way >= FirstOfJourney) return sample::journey::claimTask(client, id, way);
    const auto refuse = [&](u8 why) {
        client.send(Filled<MSG_RESP_GVG_GUILDTASK_REWARD>({.result = why, .task = u16(id)}));
    };
    // Without a war the list is empty and the request ends as not done.
    for (sample::Row task : world ? tasksOf(*world) : std::vector<sample::Row>{}) {
        if (number(task, "TaskId1") != id) continue;
        Json::Value& taken = deedsIn(client, world->number)["taken"];
        // Tested before the progress, so a task already rewarded is still reported as taken when
        // the alliance has lost plots since.
        if (taken.isMember(std::to_string(id))) return refuse(Taken);
        if (progressOf(client, *world, task) < number(task, "TaskNum1")) break;
        // Noted before the goods are given, so that asking again ends in the refusal above.
        taken[std::to_string(id)] = true;
        sample::award(client, sample::goods(task->Attribute("TaskReward")));
        return client.send(Filled<MSG_RESP_GVG_GUILDTASK_REWARD>({.isGiven = 1, .task = u16(id)}));
    }
    refuse(NotDone);
}

// ---- rankings; between the wars they show the last one

static Json::Value& results(sample::Server& server) { return server.state["warResults"]; }

// Points come first in the pair, because the sort compares them first. On equal points the greater
// id leads; user ids are text here, so "9" comes before "10".
template <class Id>
static Json::Value bestFirst(std::vector<std::pair<int, Id>> all, const char* key) {  // by points
    std::ranges::sort(all, std::greater{});
    Json::Value list = Json::arrayValue;
    for (const auto& [points, id] : all) {
        Json::Value one;
        one[key] = id;
        one["points"] = points;
        list.append(one);
    }
    return list;
}

// Members whom nobody plays have done their share of the alliance's deeds.
static Json::Value playersOf(sample::Server& server, const World& world) {
    std::vector<std::pair<int, std::string>> all;
    for (const auto& [alliance, side] : world.sides) {
        const Json::Value* entry = sample::findAlliance(server, alliance);
        // The alliance's score is divided by 2 for the first member whom nobody plays, by 3 for
        // the second and so on: a score of 600 gives 300, 200 and 150. Played members don't move
        // the divisor; their points come from world.points below.
        int share = 2;
        for (const std::string& user : entry ? (*entry)["members"].getMemberNames() : std::vector<std::string>{}) {
            const int points = sample::isPlayed(server, user) ? 0 : scoreOf(world, alliance, false) / share++;
            if (points > 0) all.emplace_back(points, user);
        }
    }
    for (const auto& [user, points] : world.points)  // also of whoever has left his alliance since
        if (points > 0) all.emplace_back(points, user);
    return bestFirst(std::move(all), "user");
}

static Json::Value alliancesOf(const World& world, bool imperial) {
    std::vector<std::pair<int, int>> all;
    // Alliances with a score of 0 are left out, so they have no place and get no prize for one.
    for (const auto& [id, side] : world.sides)
        if (const int score = scoreOf(world, id, imperial)) all.emplace_back(score, id);
    return bestFirst(std::move(all), "alliance");
}

static std::vector<sample::Ranked> rankedAlliances(Client& client, bool imperial) {
    // During a war the list is worked out anew for each request; otherwise the results kept by
    // awardPrizes are used.
    const World* world = running(client.server);
    std::vector<sample::Ranked> all;
    for (const Json::Value& one :
         world ? alliancesOf(*world, imperial) : results(client.server)[imperial ? "imperial" : "union"]) {
        const Json::Value* alliance = sample::findAlliance(client.server, one["alliance"].asInt());
        // An alliance in the stored results may no longer exist, so its line is dropped.
        if (!alliance) continue;
        // Only the line of the player's own alliance carries his user number; the others have 0.
        const bool isOwn = (*alliance)["id"].asInt() == ownAlliance(client);
        all.push_back({.name = "",
                       .secondName = (*alliance)["name"].asString(),
                       .user = isOwn ? std::stoll(client.user) : 0,
                       .value = i32((*alliance)["members"].size()),
                       .secondValue = one["points"].asInt(),
                       .banner = u8((*alliance)["banner"].asUInt()),
                       .thirdValue = (*alliance)["id"].asInt()});
    }
    return all;
}

// Rankings 11 and 34 give the same list; 12 differs by taking the imperial score.
RANKING(11) { return rankedAlliances(client, false); }
RANKING(12) { return rankedAlliances(client, true); }
RANKING(34) { return rankedAlliances(client, false); }

RANKING(13) {
    const World* world = running(client.server);
    std::vector<sample::Ranked> all;
    for (const Json::Value& one : world ? playersOf(client.server, *world) : results(client.server)["players"]) {
        const std::string user = one["user"].asString();
        // Looks up the present alliance, which can differ from the one the points were earned for;
        // a player without one gets an empty name.
        const Json::Value* alliance = sample::allianceOf(client.server, user);
        all.push_back({.name = sample::nameOf(client.server, user),
                       .secondName = alliance ? (*alliance)["name"].asString() : "",
                       .user = std::stoll(user),
                       .secondValue = one["points"].asInt(),
                       .head = sample::headOf(client.server, user)});
    }
    return all;
}

// The members of the player's alliance, with what they may do in the war.
RANKING(14) {
    constexpr u8 Commander = 10;
    const World* world = running(client.server);
    std::vector<sample::Ranked> all;
    const Json::Value* alliance = sample::allianceOf(client);
    std::map<std::string, int> points;
    // Unlike the other rankings, this one doesn't fall back on the last war: without a running one
    // all members are listed with 0 points.
    for (const Json::Value& one : world ? playersOf(client.server, *world) : Json::Value())
        points[one["user"].asString()] = one["points"].asInt();
    for (const std::string& user : alliance ? (*alliance)["members"].getMemberNames() : std::vector<std::string>{}) {
        const Json::Value& member = (*alliance)["members"][user];
        const int post = member["post"].asInt();
        all.push_back({.name = member["name"].asString(),
                       .user = std::stoll(user),
                       .secondValue = points[user],
                       .head = sample::headOf(client.server, user),
                       .flag = post == sample::Post_Leader || post == sample::Post_Deputy ? u8(post)
                               : member["commands"].asBool()                              ? Commander
                                                                                          : u8(0)});
    }
    // Most points first, then the lower flag, with no flag counting as 99: on equal points a
    // commander with 10 stands before an ordinary member. Members equal in both keep their order.
    std::ranges::stable_sort(
        all, {}, [](const sample::Ranked& one) { return std::pair(-one.secondValue, one.flag ? one.flag : 99); });
    return all;
}

// Alliances of one nation that a city can be handed to.
RANKING(33) {
    const World* world = running(client.server);
    std::vector<sample::Ranked> all;
    if (!world || world->kind != Nations) return all;
    for (const auto& [id, side] : world->sides) {
        const Json::Value* alliance = id == ownAlliance(client) ? nullptr : sample::findAlliance(client.server, id);
        // The nation of an alliance is that of its camp. The player's own alliance was already
        // dropped above, as it can't hand a plot to itself.
        if (!alliance || world->lots.at(side.camp).nation != request.selector) continue;
        all.push_back({.name = "",
                       .secondName = (*alliance)["name"].asString(),
                       .value = limitOf(*world, id),
                       .secondValue = i64(side.lots.size()),
                       .flag = u8((*alliance)["members"].size()),
                       .banner = u8((*alliance)["banner"].asUInt()),
                       .thirdValue = id});
    }
    return all;
}

// ---- prizes: for the player's place, and for the places of the alliance

enum { Players, Union, Imperial, Rankings_ };
// Indexed by ranking, so the order must follow the enum above. A player with prizes for Players
// and Union has 4 + 1 = 5.
constexpr int Bits[] = {4, 1, 2};

static std::vector<sample::Goods> prizeOf(int ranking, int place) {
    std::vector<sample::Goods> prize;
    const sample::Row map = sample::table("HugeWorldRewards")->FirstChildElement("Map");
    const sample::Row rows = sample::findRow(map, ranking + 1, "RankingType");
    // Place 0 means no place and gives an empty prize. Otherwise the last row whose rank isn't
    // above the place wins, so the rows must be in rising order: with ranks 1, 2 and 4, place 3
    // gets the row of 2. A place beyond the last row still gets that row, which is why callers set
    // the limits.
    for (sample::Row row : place ? rows : nullptr)
        if (number(row, "Rank") <= place) prize = sample::goods(row->Attribute("TaskReward"));
    return prize;
}

static void sendPrize(sample::Server& server, const std::string& user, int ranking, int place) {
    sample::send(server, user,
                 {.title = "The last war",
                  .body = "You have left a prize behind. Here it is.",
                  .goods = sample::written(prizeOf(ranking, place))});
}

// The next war's prizes take the place of unclaimed ones, which come by letter.
static void sendUnclaimed(sample::Server& server, const std::string& user) {
    // A bit still set means that the prize wasn't fetched. The bits are not cleared here, so the
    // caller has to replace the record right afterwards or the letters would be sent again.
    const Json::Value prize = server.player(user)["warPrize"];
    for (int i = 0; i < Rankings_; ++i)
        if (prize["rewards"].asInt() & Bits[i]) sendPrize(server, user, i, prize["ranks"][Json::ArrayIndex(i)].asInt());
}

// The nations' map has no imperial city: its prize belongs to all who fought for the winning side.
static void sendShare(sample::Server& server, const std::string& user) {
    sample::send(server, user,
                 {.title = "The war of the nations",
                  .body = "Your side has won. This is your share.",
                  .goods = sample::written(prizeOf(Imperial, 1))});
}

void sample::war::awardPrizes(Server& server, const World& world) {
    constexpr int RankLimit = 50, First = 10;
    Json::Value& last = results(server);
    // The lists are stored first, because the places below are read from them, and the rankings
    // show them once the war is over.
    last["players"] = playersOf(server, world);
    last["union"] = alliancesOf(world, false);
    last["imperial"] = alliancesOf(world, true);
    for (Json::ArrayIndex i = 0; world.kind == Nations && i < last["union"].size(); ++i)
        noteResult(server, last["union"][i]["alliance"].asInt(), Contest_Nations, int(i) + 1);
    // Places count from 1, and 0 says that the player or alliance isn't in the list.
    const auto placeOf = [](const Json::Value& list, const char* key, const Json::Value& who) {
        for (Json::ArrayIndex i = 0; i < list.size(); ++i)
            if (list[i][key] == who) return int(i) + 1;
        return 0;
    };
    const sample::Row table = sample::table("HugeWorldRewards");
    // In the order of the ranking enum, as the loop below uses one index for places, limits and
    // bits.
    const int limits[] = {RankLimit, number(table, "RankingLimit2"), number(table, "RankingLimit3")};
    const std::array<u32, 2> points = pointsOfCamps(server, world);
    // Equal points go to camp 1.
    const int winner = points[0] >= points[1] ? 1 : 2;
    for (const auto& [id, side] : world.sides) {
        const Json::Value* alliance = findAlliance(server, id);
        for (const std::string& user :
             alliance ? (*alliance)["members"].getMemberNames() : std::vector<std::string>{}) {
            // Prizes need both: being a member now and having entered this war. Members whom
            // nobody plays appear in the rankings but get nothing.
            if (!isPlayed(server, user) || !world.entered.contains(user)) continue;
            Json::Value prize;
            int rewards = 0;
            const int places[] = {placeOf(last["players"], "user", user), placeOf(last["union"], "alliance", id),
                                  placeOf(last["imperial"], "alliance", id)};
            for (Json::ArrayIndex i = 0; i < Rankings_; ++i) {
                // A place beyond the limit is stored as 0: with the limit of 50 for players, place
                // 51 has no prize.
                const int place = places[i] > limits[i] ? 0 : places[i];
                prize["ranks"][i] = place;
                // The bit is set only if the table really has goods for the place, so the client
                // isn't offered an empty prize.
                if (!prizeOf(int(i), place).empty()) rewards |= Bits[i];
            }
            prize["rewards"] = rewards;
            // Has to come before the record is replaced in the next line, or prizes left from the
            // last war would be lost.
            sendUnclaimed(server, user);
            server.player(user)["warPrize"] = prize;
            if (world.kind == Nations && campOf(*alliance) == winner) sendShare(server, user);
        }
    }
    for (const std::string& user : world.entered) {  // his own deeds, also if he has left his alliance since
        if (!isPlayed(server, user)) continue;
        server.with(user, [&](Client& client) { sendTasks(client, world); });
        // Members of alliances in the war were dealt with above. Whoever has no alliance now
        // wasn't reached there, so his prize comes by letter; for anyone who has one the place is
        // set to 0 here.
        const int place = allianceOf(server, user) ? 0 : placeOf(last["players"], "user", user);
        if (place && place <= RankLimit) sendPrize(server, user, Players, place);
    }
    if (world.kind != Nations) return;
    Json::Value& camps = server.state["warCamps"];
    camps["points"][0] = points[0];
    camps["points"][1] = points[1];
    // Stores 11 if camp 1 has won and 12 for camp 2.
    camps["outcome"] = First + winner;
}

// Each reward is given once, however often an answer was lost.
ANSWER(MSG_REQUEST_GVGREWARD) {
    // Turns the number in the request into a ranking: 0 is Union, 1 Imperial, 2 Players. The bits
    // follow the same order, with 1, 2 and 4.
    constexpr int Rankings[] = {Union, Imperial, Players};
    const size_t kind = request.reward;
    Json::Value& prize = client.player()["warPrize"];
    const int rewards = prize["rewards"].asInt();
    Filled<MSG_RESP_GVG_REWARD> told({.kind = u8(kind)});
    told->rewards = rewards;
    // The range is tested first, because the number is used as an index right after. A refusal
    // still tells which rewards are left.
    if (kind >= std::size(Rankings) || !(rewards & Bits[Rankings[kind]])) {
        told->result = 1;
        return client.send(told);
    }
    const int ranking = Rankings[kind];
    // Clears this one bit before the goods are given: from 7, fetching the prize for Players
    // leaves 3.
    prize["rewards"] = rewards & ~Bits[ranking];
    // Uses the place stored when the war ended, so later changes to the rankings don't alter the
    // prize.
    sample::award(client, prizeOf(ranking, prize["ranks"][Json::ArrayIndex(ranking)].asInt()));
    told->rewards = prize["rewards"].asInt();
    client.send(told);
}
