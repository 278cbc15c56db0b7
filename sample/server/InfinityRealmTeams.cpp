// The infinity realm's teams. Some neighbours have teams of their own, the others fill those of players.
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Chats.h"
#include "sample/server/Heroes.h"
#include "sample/server/InfinityRealm.h"
#include "sample/server/Invitations.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Nearest.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Rankings.h"
#include "sample/server/RoomFighters.h"

using namespace sample;
using namespace sample::realm;

constexpr int TeamRanking = 51;

// ---- the season's teams

static Json::Value& add(Json::Value& state, const std::string& name) {
    // Ids count upward from the value begin() sets, and a removed team's id isn't handed out again
    // while this state lasts.
    const int id = state["last"].asInt() + 1;
    state["last"] = id;
    // The key is the id as text, which findTeam() and remove() build the same way. JsonCpp keeps
    // object members in a map, so the reference outlives the adding of further teams.
    Json::Value& team = state["teams"][std::to_string(id)];
    team["id"] = id;
    team["name"] = name;
    // The flags hasSetOut and isChoosing aren't set here: a missing flag reads as false, so a
    // fresh team is open to all.
    for (const char* list : {"members", "applicants", "invited", "reports", "enemies"})
        team[list] = Json::Value(Json::arrayValue);
    return team;
}

// Three neighbours of four have found each other already.
static void begin(Server& server, Json::Value& state) {
    constexpr const char* Names[] = {"The Lanterns", "Fern and Ford", "Night Otters", "Old Millers", "Three Candles",
                                     "Gatekeepers",  "Hill Foxes",    "The Pebbles",  "Moth Watch",  "Tallow Row"};
    // Each step of four takes the first three as a team and leaves the fourth alone. With ten
    // neighbours, 0 to 2 and 4 to 6 form teams, while 3, 7, 8 and 9 stay free for
    // lonelyNeighbour() to find.
    constexpr size_t Group = 4;
    // add() raises this before using it, so the first team gets 101.
    state["last"] = 100;
    state["teams"] = Json::Value(Json::objectValue);
    const std::vector<std::string> all = neighbours(server);
    for (size_t i = 0; i + Group <= all.size(); i += Group) {
        // The names wrap round: the eleventh team is called "The Lanterns" again, and only its id
        // tells it from the first.
        Json::Value& team = add(state, Names[i / Group % std::size(Names)]);
        // This mark lets remove() keep the team although no player is in it.
        team["isFolks"] = true;
        for (size_t n = 0; n < Group - 1; ++n) team["members"].append(all[i + n]);
    }
}

// A neighbour's points aren't stored but computed from the clock, so they grow without any tick. A
// player's are read from his own record. Both are asked for a given season, as pay() may have to
// count one that is over.
static int pointsIn(Server& server, const std::string& user, i64 number) {
    constexpr i64 Minute = 60, Exploration = 49 * Minute;
    if (!isPlayed(server, user)) {
        // The count starts a minute after the season's first second and stops growing after 2940
        // seconds. A neighbour whose id ends in 25 has 35 * 1470 / 200 = 257 points halfway and
        // 514 at the end. The clamp gives 0 before the start. The id must be numeric, or stoll()
        // throws.
        const i64 begun = season.endOf(number - 1) + 1 + Minute;
        const i64 played = std::clamp<i64>(server.now() - begun, 0, Exploration);
        return int((std::stoll(user) % 100 + 10) * played / 200);
    }
    // Points left from another season count as 0, because the record keeps the season they were
    // won in.
    const Json::Value& state = server.player(user)["realm"];
    return state.isObject() && state["season"].asInt64() == number ? state["points"].asInt() : 0;
}

int realm::pointsOf(Server& server, const std::string& user) { return pointsIn(server, user, season.number(server)); }

struct Standing {
    // Points into the realm's state, so a Standing is good only until its team is removed or the
    // state replaced.
    const Json::Value* team;
    int points;
};
static std::vector<Standing> standings(Server& server, const Json::Value& state) {
    std::vector<Standing> all;
    for (const Json::Value& team : state["teams"]) {
        int points = 0;
        // The season comes from the state, not from the clock, so an old state is still ranked by
        // its own season.
        for (const Json::Value& user : team["members"])
            points += pointsIn(server, user.asString(), state["season"].asInt64());
        // A team without points has no place at all: it takes up no rank and pay() passes it over.
        if (points > 0) all.push_back({&team, points});
    }
    // The stable sort leaves teams with equal points in the order of their keys, so ties fall the
    // same way at each call.
    std::ranges::stable_sort(all, std::greater(), &Standing::points);
    return all;
}

static void pay(Server& server, Json::Value& state) {
    if (state["isPaid"].asBool()) return;
    // The mark lives in the state itself, so the many calls through realmOf() while the season
    // settles pay only once.
    state["isPaid"] = true;
    i64 place = 0;
    for (const Standing& one : standings(server, state)) {
        // Teams of neighbours take up places too: if one of them comes first, the best team with a
        // player is paid for place 2. Neighbours in a paid team get nothing.
        ++place;
        for (const Json::Value& user : (*one.team)["members"])
            if (isPlayed(server, user.asString()))
                payPlace(server, user.asString(), Game, PlacesOfGroups, place,
                         {.body = "In the infinity realm your team came in as number %s."});
    }
}
static const bool s_paysTeams = gamesOfTeams().insert(Game).second;

// The last season's places are paid even if nobody was there at its end.
static Json::Value& realmOf(Server& server) {
    // Most functions here reach the state through this one, so whoever comes first after a
    // season's end sets off the payment and the new start. The reference returned points into the
    // server's state, and changes through it are kept.
    Json::Value& last = server.state["realm"];
    const bool isOld = last.isObject() && last["season"].asInt64() != season.number(server);
    // Paying has to come before kept() is given the same value, since the standings need the old
    // season's teams and number. If there was no state yet, there is nothing to pay.
    if (isOld || (last.isObject() && season.phase(server) == Settling)) pay(server, last);
    Json::Value& state = season.kept(server, last);
    // Having no teams at all is the sign of a fresh state. Once begin() has run, teams is an
    // object, even if it is empty.
    if (state["teams"].isNull()) begin(server, state);
    return state;
}

// The call is made for what realmOf() does on the way: paying the places and starting the new
// season.
void realm::settle(Server& server) { realmOf(server); }

static bool isIn(const Json::Value& list, const std::string& user) {
    return std::ranges::count(list, Json::Value(user)) > 0;
}

static Json::Value without(const Json::Value& list, const std::string& user) {
    // The others keep their order, which matters for members, as the first of them is the chief.
    // The result is a new list that the caller has to store.
    Json::Value rest(Json::arrayValue);
    for (const Json::Value& one : list)
        if (one != user) rest.append(one);
    return rest;
}

Json::Value* realm::teamOf(Server& server, const std::string& user) {
    // The search stops at the first match, so a user must be in one team at most. That is why
    // those who call enter() first see to it that he has none. The pointer leads into the state
    // and is void once the team is removed.
    for (Json::Value& team : realmOf(server)["teams"])
        if (isIn(team["members"], user)) return &team;
    return nullptr;
}

static Json::Value* findTeam(Server& server, int id) {
    Json::Value& teams = realmOf(server)["teams"];
    const std::string key = std::to_string(id);
    // Asking isMember() first matters: operator[] would put an empty team into the state for an
    // unknown id.
    return teams.isMember(key) ? &teams[key] : nullptr;
}

bool realm::isFull(const Json::Value& team) { return team["members"].size() >= Places; }
static bool isOpen(const Json::Value& team) { return !realm::isFull(team) && !team["hasSetOut"].asBool(); }
// Leading isn't stored but follows from the order of members. If invite() has taken the last
// neighbour out of a team, the missing entry reads as an empty name, which matches no user.
static std::string chiefOf(const Json::Value& team) { return team["members"][0].asString(); }
static bool isPlayedTeam(Server& server, const Json::Value& team) {
    return std::ranges::any_of(team["members"],
                               [&](const Json::Value& user) { return isPlayed(server, user.asString()); });
}

void realm::syncTeam(Server& server, const std::string& user) {
    const Json::Value* team = teamOf(server, user);
    if (!team) return;
    // A copy, so the loop doesn't depend on the state staying as it is while sync() runs.
    const Json::Value members = (*team)["members"];
    for (const Json::Value& one : members)
        if (Client* client = server.online(one.asString())) sync(*client);
}

// ---- what is told of a team

static MSG_IR_TEAM_MEMBER memberEntry(Server& server, const std::string& user) {
    const Json::Value& helps = own(server, user)["helps"];
    // The lower bounds of 0 guard the unsigned fields: a help time that ended 30 seconds ago would
    // otherwise arrive as 65506 seconds, and two helps too many as 254 left.
    MSG_IR_TEAM_MEMBER entry{.user = std::stoll(user),
                             .name = {Text{nameOf(server, user)}},
                             .head = headOf(server, user),
                             .power = battlePower(server.player(user)),
                             .points = pointsOf(server, user),
                             .layer = u8(layerOf(server, user)),
                             .helps = u8(std::max(number(settings(), "HelpNum") - helps["used"].asInt(), 0)),
                             .helpSeconds = u16(std::max<i64>(helps["until"].asInt64() - server.now(), 0))};
    size_t place = 0;
    for (const std::string& bytes : lineUpOf(server, user).heroes) {  // in the order of their places
        const MSG_BATTLE_HERO_INFO hero = heroEntry(bytes);
        // at() throws instead of writing past the entry if a line-up has more heroes than the
        // entry has room for.
        entry.heroes.at(place++) = {hero.baseId, hero.talent, hero.topLevel, hero.level, hero.protectorLevel, {}};
    }
    return entry;
}

MSG_IR_TEAM_INFO realm::teamEntry(Server& server, const std::string& user) {
    const Json::Value* team = teamOf(server, user);
    if (!team) return {};
    // The rank is found by the team's address. This works because teamOf() and standings() both
    // point into the same state; a copy of the team would not be found.
    MSG_IR_TEAM_INFO entry{.hasSetOut = (*team)["hasSetOut"].asBool(),
                           .isChoosing = (*team)["isChoosing"].asBool(),
                           .hasApplicants = !(*team)["applicants"].empty(),
                           .id = (*team)["id"].asInt(),
                           .rank = rankOf(standings(server, realmOf(server)), team, &Standing::team),
                           .name = {Text{(*team)["name"].asString()}}};
    for (Json::ArrayIndex i = 0; i < std::min((*team)["members"].size(), Places); ++i)
        entry.members[i] = memberEntry(server, (*team)["members"][i].asString());
    return entry;
}

template <class Entry>
static void fillMembers(Server& server, const Json::Value& team, Entry& entry) {
    for (Json::ArrayIndex i = 0; i < std::min(team["members"].size(), Places); ++i) {
        const std::string user = team["members"][i].asString();
        entry.users[i] = std::stoll(user);
        entry.heads[i] = headOf(server, user);
    }
}

OPERATION(47) {
    Server& server = client.server;
    const int wanted = numbers[0];
    Filled<MSG_RESP_IR_TEAM_LIST> answer;
    // Two passes over the same teams put those with a player ahead of those of neighbours alone.
    for (bool ofPlayers : {true, false})
        for (const Json::Value& team : realmOf(server)["teams"]) {
            // A wanted id shows that team even if it is full or has set out. With 0, only teams
            // that can still be entered are listed.
            const bool isListed = wanted ? team["id"].asInt() == wanted : isOpen(team);
            if (!isListed || isPlayedTeam(server, team) != ofPlayers) continue;
            MSG_IR_TEAM_ABOUT entry{.id = team["id"].asInt(), .name = {Text{team["name"].asString()}}};
            for (const Json::Value& user : team["members"]) entry.power += battlePower(server.player(user.asString()));
            fillMembers(server, team, entry);
            answer->teams(entry);
        }
    client.send(answer);
}

static void tellRanking(Client& client, const MSG_REQUEST_PLAYERRANK& request) {
    constexpr size_t PageSize = 10;
    Server& server = client.server;
    const auto all = standings(server, realmOf(server));
    // A page out of range is moved to the nearest one: with 23 teams, page 7 becomes 2 and shows
    // rows 20 to 22, and a negative page becomes 0.
    const size_t page = size_t(std::clamp<i64>(request.page, 0, i64(all.size()) / i64(PageSize)));
    Filled<MSG_RESP_IR_RANK_INFO> answer({.page = i32(page),
                                          .total = i32(all.size()),
                                          .ownRank = rankOf(all, teamOf(server, client.user), &Standing::team)});
    for (size_t i = page * PageSize; i < std::min((page + 1) * PageSize, all.size()); ++i) {
        const Json::Value& team = *all[i].team;
        MSG_IR_RANKINFO entry{.name = {Text{team["name"].asString()}}, .points = all[i].points};
        fillMembers(server, team, entry);
        answer->teams(entry);
    }
    client.send(answer);
}
static const bool s_ranksTeams = enlist(otherRankings(), TeamRanking, tellRanking);
RANKING(50) { return rankedInMiniGame(client.server, Game); }

// ---- lists in parts

template <class Record, class EntryOf>
static void sendParts(Client& client, const Json::Value& rows, EntryOf entryOf) {
    enum : u8 { First = 1, Last = 4 };
    // sizeof doesn't run entryOf(), it only takes the size of what it returns, so passing the
    // whole list here is harmless.
    constexpr size_t Head = 16, Size = sizeof(entryOf(rows));
    // At least one row must fit into a record. If this came to 0, the loop below would not move
    // on.
    constexpr Json::ArrayIndex Most = (Record::kLength - Head) / Size;
    Json::ArrayIndex at = 0;
    // The body runs once even for an empty list, so the client still gets an answer, with both
    // flags set (5). If 20 rows fit, 50 rows go out as 20 with flag 1, 20 with flag 0 and 10 with
    // flag 4.
    do {
        Filled<Record> part;
        const Json::ArrayIndex end = std::min(at + Most, rows.size());
        part->flags = u8((at ? 0 : First) | (end == rows.size() ? Last : 0));
        for (; at < end; ++at) part->rows(entryOf(rows[at]));
        client.send(part);
    } while (at < rows.size());
}

OPERATION(49) {
    Server& server = client.server;
    const Json::Value* team = teamOf(server, client.user);
    // Anyone but the chief gets an empty list instead of no answer.
    const bool leads = team && chiefOf(*team) == client.user;
    sendParts<MSG_RESP_IR_TEAM_CHECK_LIST>(client, leads ? (*team)["applicants"] : Json::Value(Json::arrayValue),
                                           [&](const Json::Value& applicant) {
                                               const std::string user = applicant.asString();
                                               return IRUserInfo{.user = std::stoll(user),
                                                                 .head = headOf(server, user),
                                                                 .power = battlePower(server.player(user)),
                                                                 .name = {Text{nameOf(server, user)}}};
                                           });
}

static Json::Value latestFirst(const Json::Value* team, const char* list) {
    Json::Value rows(Json::arrayValue);
    // keep() appends, so the newest row is last and reading backwards puts it first. The index is
    // unsigned: it is compared before it is lowered, which ends the loop at 0. Without a team the
    // result is empty.
    for (Json::ArrayIndex i = team ? (*team)[list].size() : 0; i-- > 0;) rows.append((*team)[list][i]);
    return rows;
}

OPERATION(48) {
    enum { AllOfTeam, Own };
    Server& server = client.server;
    const Json::Value* team = teamOf(server, client.user);
    Json::Value rows(Json::arrayValue);
    for (const Json::Value& row : latestFirst(team, "reports"))
        if (numbers[0] != Own || row[5] == client.user) rows.append(row);
    // The columns are read by position, in the order report() writes them. Only the user's id is
    // stored, so his name is looked up at sending.
    sendParts<MSG_RESP_IR_BATTLE_REPORT>(client, rows, [&](const Json::Value& row) {
        return MsgIRReportInfo{.time = row[0].asUInt(),
                               .event = u16(row[1].asUInt()),
                               .layer = u16(row[2].asUInt()),
                               .teamPoints = u16(row[3].asUInt()),
                               .value = u16(row[4].asUInt()),
                               .name = {Text{nameOf(server, row[5].asString())}}};
    });
}

OPERATION(54) {
    Server& server = client.server;
    const Json::Value rows = latestFirst(teamOf(server, client.user), "enemies");
    // Power and head are taken as they are now, not as they were at the fight. Only the time and
    // the outcome come from the row of noteEnemy().
    sendParts<MSG_RESP_IR_ENEMY_LIST>(client, rows, [&](const Json::Value& row) {
        const std::string user = row[0].asString();
        return MsgIREnemyInfo{.user = std::stoll(user),
                              .time = row[1].asUInt(),
                              .power = battlePower(server.player(user)),
                              .head = headOf(server, user),
                              .hasWon = row[2].asBool(),
                              .name = {Text{nameOf(server, user)}}};
    });
}

static void keep(Json::Value& list, const Json::Value& row) {
    constexpr Json::ArrayIndex Most = 1000;
    Json::Value oldest;
    // A full list loses its oldest row before the new one comes in, so it stays at 1000 and the
    // rows remain in order of time.
    if (list.size() >= Most) list.removeIndex(0, &oldest);
    list.append(row);
}

void realm::report(Server& server, const std::string& user, int event, int teamPoints, int value) {
    Json::Value* team = teamOf(server, user);
    if (!team) return;
    Json::Value row;
    row.append(Json::Int64(server.now()));
    // The layer is fixed at the time of the event, as the user may be on another one when the
    // report is read.
    for (int one : {event, layerOf(server, user), teamPoints, value}) row.append(one);
    row.append(user);
    keep((*team)["reports"], row);
}

void realm::noteEnemy(Server& server, const std::string& user, const std::string& enemy, bool heldOut) {
    Json::Value* team = teamOf(server, user);
    if (!team) return;
    Json::Value row;
    row.append(enemy);
    row.append(Json::Int64(server.now()));
    // The position matters: OPERATION(54) sends this third column as hasWon. An enemy met twice
    // gets two rows.
    row.append(heldOut);
    keep((*team)["enemies"], row);
}

// Players come before neighbours, and rivals as strong as the player first.
std::vector<std::string> realm::rivalsOf(Client& client) {
    Server& server = client.server;
    const Json::Value* own = teamOf(server, client.user);
    const int power = battlePower(client.player());
    std::vector<std::tuple<bool, int, std::string>> all;
    for (const Json::Value& team : realmOf(server)["teams"])
        for (const Json::Value& user : team["members"]) {
            const std::string rival = user.asString();
            // The local pointer own hides the function of that name, hence the full qualifier.
            const bool isSafe = realm::own(server, rival)["safe"].asInt64() > server.now();
            // Skipping the player's own team also skips the player himself.
            if (&team == own || isSafe || lineUpOf(server, rival).heroes.empty()) continue;
            all.emplace_back(!isPlayed(server, rival), std::abs(battlePower(server.player(rival)) - power), rival);
        }
    // Tuples compare from left to right: false (a player) before true, then the distance in power,
    // then the id. For a power of 1000, players of 900 and 1400 come in this order, and a
    // neighbour of exactly 1000 comes after both.
    std::ranges::sort(all);
    std::vector<std::string> rivals;
    for (const auto& [isFolk, distance, rival] : all) rivals.push_back(rival);
    return rivals;
}

// ---- coming and going

static void enter(Server& server, Json::Value& team, const std::string& user) {
    // The caller has checked that the user has no team and that there is room. Besides the new
    // team, those teams are told whose applicant he was, since their lists change.
    std::vector<std::string> concerned{user};
    for (Json::Value& other : realmOf(server)["teams"]) {
        if (!isIn(other["applicants"], user)) continue;
        other["applicants"] = without(other["applicants"], user);
        if (&other != &team) concerned.push_back(chiefOf(other));
    }
    // In a team just founded this makes the user its chief. It must happen before the syncing,
    // because syncTeam() finds the new team through its members.
    team["members"].append(user);
    for (const std::string& one : concerned) syncTeam(server, one);
}

E_Result realm::found(Client& client, const std::string& name, bool isChoosing) {
    Server& server = client.server;
    const E_Name problem = checkName(server, client.user, name);
    if (teamOf(server, client.user)) return HasTeam;
    if (season.phase(server) == Settling) return NotNow;
    // Other findings of checkName() don't stop the founding.
    if (problem == Name_Empty || problem == Name_Odd) return BadName;
    Json::Value& team = add(realmOf(server), name);
    team["isChoosing"] = isChoosing;
    // The first neighbour may come two seconds from now, through tickTeam().
    team["next"] = Json::Int64(server.now() + 2);
    enter(server, team, client.user);
    return Done;
}

E_Result realm::join(Client& client, int id, bool isInvited) {
    Server& server = client.server;
    Json::Value* team = findTeam(server, id);
    if (teamOf(server, client.user)) return HasTeam;
    if (!team || season.phase(server) == Settling) return NotNow;
    if ((*team)["hasSetOut"].asBool()) return OnItsWay;
    if (realm::isFull(*team)) return NoRoom;
    // The claim to be invited counts only if invite() has put the user on the team's list;
    // otherwise he becomes an applicant like others. Done therefore means either entered or
    // waiting, and applying twice changes nothing.
    if (!(*team)["isChoosing"].asBool() || (isInvited && isIn((*team)["invited"], client.user))) {
        enter(server, *team, client.user);
    } else if (!isIn((*team)["applicants"], client.user)) {
        (*team)["applicants"].append(client.user);
        syncTeam(server, chiefOf(*team));
    }
    return Done;
}

E_Result realm::joinAny(Client& client, const std::vector<int>& teams) {
    if (teamOf(client.server, client.user)) return HasTeam;
    if (season.phase(client.server) == Settling) return NotNow;
    // Teams that choose only note him as an applicant, so the search goes on until one takes him
    // in. If 101 chooses and 102 and 103 are open, he applies to 101, enters 102, which withdraws
    // the application, and leaves 103 alone. Single refusals aren't reported.
    for (int team : teams)
        if (!teamOf(client.server, client.user)) join(client, team, false);
    return Done;
}

static void remove(Server& server, Json::Value& team, const std::string& user) {
    const Json::Value others = without(team["members"], user);
    team["members"] = Json::Value(Json::arrayValue);
    // The first pass takes those who may lead, the second the rest. If player A leaves a team of
    // A, neighbour N and player B, the new order is B, N and B is chief. In a team of neighbours
    // the first pass takes everyone, so the order stays.
    for (bool leads : {true, false})  // a neighbour judges nobody
        for (const Json::Value& one : others)
            if ((team["isFolks"].asBool() || isPlayed(server, one.asString())) == leads) team["members"].append(one);
    // He is no longer among the members, so syncTeam() would not reach him.
    if (Client* client = server.online(user)) sync(*client);
    if (team["isFolks"].asBool() || isPlayedTeam(server, team)) return syncTeam(server, chiefOf(team));
    // From here on the reference team is void, so a caller must not touch the team after remove().
    realmOf(server)["teams"].removeMember(team["id"].asString());  // its neighbours look for another one
}

E_Result realm::leave(Client& client, const std::string& other) {
    Json::Value* team = teamOf(client.server, client.user);
    if (!team) return NotNow;
    if ((*team)["hasSetOut"].asBool()) return OnItsWay;
    // An empty name means the player himself; any other name is somebody to be sent out, which
    // only the chief may do.
    const std::string user = other.empty() ? client.user : other;
    const bool isSentOut = user != client.user;
    if (!isIn((*team)["members"], user) || (isSentOut && chiefOf(*team) != client.user)) return NotNow;
    // Without this, the old invitation would let him back into a choosing team without being
    // judged.
    if (isSentOut) (*team)["invited"] = without((*team)["invited"], user);
    remove(client.server, *team, user);
    return Done;
}

E_Result realm::choose(Client& client, bool isChoosing) {
    Json::Value* team = teamOf(client.server, client.user);
    if (!team || chiefOf(*team) != client.user) return NotNow;
    (*team)["isChoosing"] = isChoosing;
    // Applicants already waiting stay on the list when choosing is switched off.
    syncTeam(client.server, client.user);
    return Done;
}

E_Result realm::judge(Client& client, const std::vector<std::string>& users, bool accepts) {
    Server& server = client.server;
    Json::Value* team = teamOf(server, client.user);
    if (!team || chiefOf(*team) != client.user) return NotNow;
    if ((*team)["hasSetOut"].asBool()) return OnItsWay;
    for (const std::string& user : users) {
        // This also covers a name given twice: after the first time he is no longer an applicant.
        if (!isIn((*team)["applicants"], user)) continue;
        // Those accepted before stay in. With one place left and three names, the first enters,
        // and the other two remain applicants.
        if (accepts && realm::isFull(*team)) return NoRoom;
        if (!accepts || teamOf(server, user))
            (*team)["applicants"] = without((*team)["applicants"], user);
        else
            enter(server, *team, user);
    }
    syncTeam(server, client.user);
    return Done;
}

// ---- neighbours

static std::string lonelyNeighbour(Server& server, const std::string& user) {
    // The user must be in a team, since the result of teamOf() is used unchecked; tickTeam() sees
    // to that.
    return nearestNeighbour(server, user, [&](const std::string& one) {
        return !teamOf(server, one) && !isIn((*teamOf(server, user))["applicants"], one);
    });
}

// One place stays free for a friend.
static constexpr Json::ArrayIndex Wanderers = 3;
static void fill(Server& server, Json::Value& team, const std::string& user) {
    constexpr Json::ArrayIndex Applicants = 4;
    const bool isChoosing = team["isChoosing"].asBool();
    // A choosing team gets neighbours as applicants until four are waiting, others get them as
    // members until there are three. One call brings one guest at most.
    if (isChoosing ? team["applicants"].size() >= Applicants : team["members"].size() >= Wanderers) return;
    const std::string guest = lonelyNeighbour(server, user);
    if (guest.empty()) return;
    if (!isChoosing) return enter(server, team, guest);
    team["applicants"].append(guest);
    syncTeam(server, user);
}

// A neighbour meets something, for the team's reports.
static void wander(Server& server, const Json::Value& team) {
    std::vector<std::string> folk;
    for (const Json::Value& user : team["members"])
        if (!isPlayed(server, user.asString())) folk.push_back(user.asString());
    // This also keeps the modulo below from dividing by zero, as does the check of events.
    if (folk.empty()) return;
    const std::string& user = folk[dice()() % folk.size()];
    const std::vector<Row> events = rowsOf(layerOf(server.player(user), layerOf(server, user)));
    if (events.empty()) return;
    Row event = events[dice()() % events.size()];
    // Only the report is written. The neighbour's own points go on following the clock in
    // pointsIn().
    report(server, user, number(event, "EventID"), number(event, "TeamPoints"), number(event, "PersonalPoints"));
}

void realm::tickTeam(Client& client) {
    constexpr i64 Arrival = 2, Deed = 45;
    Server& server = client.server;
    Json::Value* team = teamOf(server, client.user);
    // The time is kept with the team, not the player, so several members online don't speed it up.
    // For a team founded at 100, guests may come at 102 and 104, which makes three members. A team
    // of neighbours has no time set, which reads as 0 and is due at once.
    if (!team || season.phase(server) == Settling || (*team)["next"].asInt64() > server.now()) return;
    const bool hasSetOut = (*team)["hasSetOut"].asBool();
    (*team)["next"] = Json::Int64(server.now() + (hasSetOut ? Deed : Arrival));
    hasSetOut ? wander(server, *team) : fill(server, *team, client.user);
}

// A neighbour comes at once, if he has time.
static void invite(Client& client, const Json::Value& team, const std::string& user) {
    Server& server = client.server;
    if (blocks(server, user, client.user)) return;
    if (Client* guest = server.online(user)) {
        Filled<MSG_RESP_ROOM_INVITATION> card({.user = std::stoll(client.user)});
        card->name(nameOf(server, client.user));
        card->room = team["id"].asInt();
        card->kind = Room_InfinityRealm;
        card->power = battlePower(client.player());
        card->avatar = headOf(server, client.user);
        // The team passed in is const, so it is looked up again for writing. join() checks this
        // list when the card is accepted.
        Json::Value& invited = (*teamOf(server, client.user))["invited"];
        if (!isIn(invited, user)) invited.append(user);
        return guest->send(card);
    }
    Json::Value* other = teamOf(server, user);
    // A player who is offline can't be asked, and a neighbour who already plays with players stays
    // with them.
    if (isPlayed(server, user) || (other && isPlayedTeam(server, *other))) return;
    // Done without remove(), so the team he leaves stays in the state even if he was its last
    // member.
    if (other) (*other)["members"] = without((*other)["members"], user);
    enter(server, *teamOf(server, client.user), user);
}

// Neighbours of the alliance leave a place for players of it who are asked, too.
INVITE(1) {
    Server& server = client.server;
    std::vector<std::string> guests{user};
    bool isFriendAwaited = false;
    // No name means the whole alliance. Members online must stand before its neighbours, because
    // the loop below has to know whether a friend was asked before it lets neighbours fill the
    // team.
    if (user.empty()) {
        guests.clear();
        if (Json::Value* alliance = allianceOf(client)) {
            for (const Client* member : membersOnline(server, *alliance)) guests.push_back(member->user);
            for (const auto& [one, member] : folk(server, *alliance)) guests.push_back(one);
        }
    }
    for (const std::string& guest : guests) {
        const Json::Value* team = teamOf(server, client.user);
        // Looked up anew for each guest, as the one before may have taken the last place.
        if (!team || !isOpen(*team) || chiefOf(*team) != client.user) return;
        if (isIn((*team)["members"], guest) || !sample::settle(server, guest)) continue;
        // With a friend asked, neighbours stop coming at three members. A guest asked by name
        // doesn't set this, as user isn't empty then.
        if (server.online(guest))
            isFriendAwaited = user.empty();
        else if (isFriendAwaited && (*team)["members"].size() >= Wanderers)
            return;
        invite(client, *team, guest);
    }
}
