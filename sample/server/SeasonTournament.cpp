/*
 * Runs a repeating tournament season: players enrol in a session, fight preliminary battles for
 * points, may stand in group and final brackets, and get rewards by mail once the season is
 * settled. The clock in season decides what a request may do. The player's state for one season
 * lies in player["tournament"], while the teams and the privilege lie beside it. Handlers reach
 * that state through own, which calls settleAll first, so that finished seasons are paid from
 * their old state. Enrolment counts, rivals, rankings and preliminary prizes come from candidates,
 * group and final results from bracket. A battle goes from fight through its rounds to finish.
 */
#include "sample/server/SeasonTournament.h"

#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/Net/NetCenter/SeasonBattleHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/InfinityRealm.h"
#include "sample/server/LineUps.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Rounds.h"

using namespace sample;
using namespace sample::tournament;

constexpr i64 Minute = 60;
// The lengths are in minutes and add up to 60, so a season lasts 3600 seconds. Phases are compared
// with < and >= below, so their values must rise in the order of this list.
const Season tournament::season({{Enrolment, 10},
                                 {Preliminaries, 20},
                                 {Counting, 1},
                                 {GroupLineUps, 4},
                                 {FirstOfGroups, 1},
                                 {103, 1},
                                 {104, 1},
                                 {105, 3},
                                 {FinalLineUps, 4},
                                 {Bets, 4},
                                 {FirstOfFinals, 1},
                                 {155, 1},
                                 {156, 1},
                                 {157, 3},
                                 {Settled, 5}},
                                Minute);

static Row settings() { return table("WorldKing"); }

i64 tournament::number(Server& server) {
    return sample::countedFrom(server.state["tournament"]["first"], season.number(server));
}

// ---- sessions

static Row sessionOf(int id) { return findRow(settings(), id, "PlayID"); }

// Reads "least,most" from the row. A part that can't be read stays 0, and suits takes a most of 0
// as no upper limit: "5000,0" admits any power from 5000 up.
static std::pair<int, int> limits(Row session) {
    int least = 0, most = 0;
    sscanf(session->Attribute("CombatRange"), "%d,%d", &least, &most);
    return {least, most};
}
// Both limits are inclusive, and an unknown session suits nobody.
static bool suits(const Json::Value& player, Row session) {
    if (!session) return false;
    const auto [least, most] = limits(session);
    const int power = battlePower(player);
    return power >= least && (!most || power <= most);
}

static void settleAll(Server& server);

// A season begins with the line-up of the last one; the privilege enrols a player by itself.
Json::Value& tournament::own(Client& client) {
    // Must come before season.kept: settling still reads the points, the session and the bets that
    // are stored under the old season.
    settleAll(client.server);
    Json::Value& player = client.player();
    // Read before season.kept makes the state that of the present season, as afterwards the
    // numbers would be equal and the automatic enrolment below would not happen.
    const bool isNew = player["tournament"]["season"].asInt64() != season.number(client.server);
    Json::Value& state = season.kept(client.server, player["tournament"]);
    const int automatic = player["tournamentPass"]["session"].asInt();
    if (isNew && automatic && !player["tournamentTeams"].empty() && suits(player, sessionOf(automatic)))
        state["session"] = automatic;
    return state;
}

// Lists those enrolled in a session, best first. Players count if their state belongs to the
// present season and names this session. Neighbours have no enrolment: each one whose power suits
// the session takes part, with points made from the user number, so 9010 has 3 * 10 = 30. Session
// 0 would match players who have not enrolled, so callers check for it first.
std::vector<Candidate> tournament::candidates(Server& server, int session) {
    constexpr int First = 9000, OfEach = 3;
    std::vector<Candidate> all;
    for (const std::string& user : everybody(server)) {
        const Json::Value& player = server.player(user);
        const Json::Value& state = player["tournament"];
        if (isNeighbour(server, user)) {
            if (suits(player, sessionOf(session))) all.push_back({user, OfEach * (std::stoi(user) - First)});
        } else if (state["season"].asInt64() == season.number(server) && state["session"].asInt() == session) {
            all.push_back({user, state["points"].asInt()});
        }
    }
    // Stable, so equal points keep the order of everybody and places don't change from one call to
    // the next.
    std::ranges::stable_sort(all, std::greater(), &Candidate::points);
    return all;
}

// ---- line-ups

std::array<tournament::Team, tournament::Rounds> tournament::teamsOf(const Json::Value& player,
                                                                     const Json::Value& places) {
    // The cells for heroes that are dealt out below, by their order in the team. MostHeroes must
    // not be greater than the length of this list.
    constexpr int Cells[] = {2, 4, 6, 7, 9, 1};
    std::array<Team, Rounds> teams;
    // A place is [hero, cell, team] with teams counted from 1; at throws if the team is out of
    // range. Heroes that the player doesn't have are left out.
    for (const Json::Value& place : places)
        if (const Json::Value* hero = heroOf(player, place[0].asInt()))
            teams.at(place[2].asUInt() - 1).push_back(battleHero(player, *hero, place[1].asInt()));
    if (!places.empty()) return teams;
    // Without a stored line-up the heroes are dealt in turn: the first goes to team 0 on cell 2,
    // the next to team 1 on cell 2, and after one turn the teams go on with cell 4. Heroes beyond
    // full teams are dropped.
    size_t next = 0;
    for (const Json::Value& hero : player["heroes"]) {
        Team& team = teams[next++ % Rounds];
        if (team.size() < MostHeroes) team.push_back(battleHero(player, hero, Cells[team.size()]));
    }
    return teams;
}

// Takes a snapshot of the player with the line-up as stored now, so new teams must be saved before
// this is called.
Entrant tournament::entrantOf(Server& server, const std::string& user) {
    const Json::Value& player = server.player(user);
    return {.user = std::stoll(user),
            .name = player.get("name", "Traveller").asString(),
            .head = headOf(player),
            .power = u32(battlePower(player)),
            .teams = teamsOf(player, player["tournamentTeams"])};
}

// Adds up talent, growth by skills and level, and speed. The level part is a percentage: Lv_Type
// 50 and Lv_Kind 20 at level 10 add 50 * 10 * 20 / 100 = 100 to growth, which is then scaled by
// quality. The divisors 100. and 180. keep the fractions. A hero without a row counts 0.
double tournament::powerOfHero(const Json::Value& hero) {
    using sample::number;  // else it is the season's
    Row info = infoOfHero(hero);
    if (!info) return 0;
    const int level = levelOfHero(hero);
    const double growth = number(info, "SkillLv_Type") * skillLevelOf(hero) +
                          number(info, "Lv_Type") * level * number(info, "Lv_Kind") / 100.;
    return powerOfTalent(hero) + growth * info->DoubleAttribute("Quality_Type") * number(info, "Quality_Kind") / 100 +
           number(info, "Move_Speed") / 180. * level * number(info, "Speed_Type");
}

// The battle power of the heroes alone
static u32 powerOfTeams(const Json::Value& player) {
    double power = 0;
    for (const Json::Value& place : player["tournamentTeams"])
        if (const Json::Value* hero = heroOf(player, place[0].asInt())) power += powerOfHero(*hero);
    // With a stored line-up nothing is left to add. Without one, the first Rounds * MostHeroes
    // heroes count, which are the same ones that teamsOf deals out.
    size_t left = player["tournamentTeams"].empty() ? Rounds * MostHeroes : 0;
    for (const Json::Value& hero : player["heroes"])
        if (left) --left, power += powerOfHero(hero);
    return u32(power);
}

// ---- messages to the player

static void fillSessions(Client& client, auto& told) {
    for (Row row : rowsOf(settings(), "Session")) {
        const int id = sample::number(row, "PlayID");
        // The count comes from candidates, so neighbours who suit the session are included.
        told.sessions({.id = u8(id),
                       .groups = Divisions,
                       .stage = u8(season.phase(client.server)),
                       .enrolled = u32(candidates(client.server, id).size())});
    }
}

static void fillTeam(Client& client, auto& told) {
    for (const Json::Value& place : client.player()["tournamentTeams"])
        told.team({.hero = u16(place[0].asUInt()), .place = u8(place[1].asUInt()), .team = u8(place[2].asUInt())});
}

// Robots and neighbours stand in the same list of players, so the search goes by the user number.
static bool isIn(Server& server, const Where& where, i64 user) {
    return std::ranges::count(bracket(server, where).players, user, &Entrant::user) > 0;
}

// A battle counts from its start, because fight appends its entry at once: with FirstNum 10 and 3
// entries, 7 are left. Lowering FirstNum during a season gives 0 here, not a negative number that
// would wrap in the u8 of the messages.
static int battlesLeft(Client& client) {
    return std::max(sample::number(settings(), "FirstNum") - int(own(client)["battles"].size()), 0);
}
static int refreshesLeft(Client& client) {
    return std::max(sample::number(settings(), "RefreshNum") - own(client)["refreshes"].asInt(), 0);
}

// Sends the whole state of the tournament. It calls own before it reads anything, so a player who
// arrives in a new season is settled and, with the privilege, enrolled before the message is
// filled.
static void tell(Client& client) {
    Server& server = client.server;
    const Json::Value& state = own(client);
    const Json::Value& pass = client.player()["tournamentPass"];
    const int phase = season.phase(server), session = state["session"].asInt();
    const i64 user = std::stoll(client.user);
    Filled<MSG_RESP_PVP_SEASON_INFO> told(
        {.hasPrivilege = pass["owned"].asBool(),
         .isPrivilegeTaken = pass["owned"].asBool() && pass["day"].asInt64() == dayOf(server),
         .divisions = Divisions,
         .division = session > 0,
         .battlesLeft = u8(battlesLeft(client)),
         .refreshesLeft = u8(refreshesLeft(client))});
    told->price = sample::number(settings(), "Price");
    told->season = i32(number(server));
    told->time = u32(season.phaseLeft(server));
    told->points = u16(state["points"].asUInt());
    told->stage = u8(phase);
    told->session = u8(session);
    told->isAutomatic = pass["session"].asInt() > 0;
    told->automaticSession = u8(pass["session"].asUInt());
    // The group is looked up from the group line-ups on, and the place in the finals from the
    // final line-ups on. The loop ends at the first group that has the player; 0 means none.
    if (session && phase >= GroupLineUps)
        for (int group = 1; group <= RealGroups && !told->group; ++group)
            if (isIn(server, {session, 1, group}, user)) told->group = u8(group);
    if (session && phase >= FinalLineUps) told->isFinalist = isIn(server, {session, 1, Finals}, user);
    // Bets are keyed by the division as text, counted from 1, so "1" sets hasBet[0].
    for (const std::string& division : state["bets"].getMemberNames()) told->hasBet.at(std::stoul(division) - 1) = 1;
    fillTeam(client, *told);
    fillSessions(client, *told);
    if (session) told->enrolled = u32(candidates(server, session).size());
    client.send(told);
}

// ---- the enrolment

enum { Accepted = 0, Full = 2, Refused = 3 };

// Answers each line-up request, refused ones too, with the state as it is now. The teams and
// counts are read after enrol has run, so the client can replace what it shows.
static void answerLineUp(Client& client, int result) {
    const Json::Value& pass = client.player()["tournamentPass"];
    const int session = own(client)["session"].asInt();
    Filled<MSG_RESP_PVP_APPLY_UPDATE_LINE_UP> told(
        {.result = u8(result), .isAutomatic = pass["session"].asInt() > 0, .stage = u8(season.phase(client.server))});
    told->enrolled = session ? u32(candidates(client.server, session).size()) : 0;
    told->session = u8(session);
    told->automaticSession = u8(pass["session"].asUInt());
    fillTeam(client, *told);
    fillSessions(client, *told);
    client.send(told);
}

// Enrols the player or lets him update his line-up, but doesn't save the teams; the caller does
// that on Accepted. Enrolling again in the same session is such an update, allowed in the
// enrolment and before the groups and the finals. A new session needs the enrolment phase, a
// suitable power and a free place.
static int enrol(Client& client, int id) {
    Row session = sessionOf(id);
    Json::Value& state = own(client);
    const int phase = season.phase(client.server);
    // The check of id keeps a player who isn't enrolled, whose session is 0, from being accepted
    // with a request for session 0.
    if (state["session"].asInt() == id && id)
        return phase == Enrolment || phase == GroupLineUps || phase == FinalLineUps ? Accepted : Refused;
    if (!session || phase != Enrolment || !suits(client.player(), session)) return Refused;
    if (int(candidates(client.server, id).size()) >= sample::number(settings(), "EnrollNum")) return Full;
    state["session"] = id;
    return Accepted;
}

// Stores the session for the automatic enrolment. It takes effect with the next season, as own
// looks at it only when the season is new to the player.
OPERATION(8) {
    const int session = numbers[0] ? numbers[1] : 0;  // 0: no more
    Json::Value& pass = client.player()["tournamentPass"];
    const bool isFine = pass["owned"].asBool() && (!session || suits(client.player(), sessionOf(session)));
    if (isFine) pass["session"] = session;
    answerLineUp(client, isFine ? Accepted : Refused);
}

// ---- the preliminaries

// Chooses a rival of about the same strength, but not the last one again.
static void chooseRival(Client& client) {
    constexpr size_t Near = 4;
    Json::Value& state = own(client);
    // As i64, so that the differences below can be negative before std::abs; with u32 a weaker
    // rival would wrap to a huge number.
    const i64 power = powerOfTeams(client.player());
    std::vector<Candidate> all = candidates(client.server, state["session"].asInt());
    // Before the first choice the rival is null, which reads as an empty string and removes
    // nobody.
    std::erase_if(
        all, [&](const Candidate& one) { return one.user == client.user || one.user == state["rival"].asString(); });
    // Other players go before neighbours: if one is left, all neighbours are dropped. With just
    // two players enrolled, the last rival is already gone from the list, so the next one is a
    // neighbour.
    std::vector<Candidate> players;
    std::ranges::copy_if(all, std::back_inserter(players),
                         [&](const Candidate& one) { return !isNeighbour(client.server, one.user); });
    if (!players.empty()) all = players;
    std::vector<std::pair<i64, std::string>> nearest;  // by the difference in strength
    for (const Candidate& one : all)
        nearest.emplace_back(std::abs(i64{powerOfTeams(client.server.player(one.user))} - power), one.user);
    std::ranges::sort(nearest);
    // One of the four nearest is drawn. At a power of 1000, rivals of 900, 1300 and 1050 differ by
    // 100, 300 and 50, and all three can be drawn. If nobody is left, the rival stays as he was.
    if (!nearest.empty()) state["rival"] = nearest[dice()() % std::min(nearest.size(), Near)].second;
}

// After the preliminaries the player is told his rival, too, because the message also has his results.
static void tellRival(Client& client, int result = 0) {
    Json::Value& state = own(client);
    if (!state["session"].asInt() || season.phase(client.server) < Preliminaries) return;
    if (state["rival"].isNull()) chooseRival(client);
    Filled<MSG_RESP_PVP_PRELIM_RIVAL> told({.result = u8(result)});
    told->points = u16(state["points"].asUInt());
    if (const std::string rival = state["rival"].asString(); !rival.empty()) {
        told->user = std::stoll(rival);
        Entrant shown = entrantOf(client.server, rival);
        // Shows the power of the heroes alone, which is what chooseRival compares, in place of the
        // battle power from entrantOf.
        shown.power = powerOfTeams(client.server.player(rival));
        told->rival = playerEntry(client, shown, 0);
    }
    // The message takes the first 16 results at most.
    for (Json::ArrayIndex i = 0; i < std::min(state["battles"].size(), 16u); ++i)
        told->won[i] = state["battles"][i].asBool();
    told->refreshesLeft = u8(refreshesLeft(client));
    told->battlesLeft = u8(battlesLeft(client));
    client.send(told);
}

// Builds two messages for each round, first the rival's team, then the player's own. They are
// numbered through from 1 to 2 * Rounds, the count that each one carries in records.
static std::vector<Message> told(const Entrant& self, const Entrant& rival) {
    std::vector<Message> all;
    for (size_t round = 0; round < Rounds; ++round)
        for (bool attacks : {false, true}) {
            Filled<MSG_RESP_SEASON_BATTLE_INFO> side({.round = u8(round + 1), .records = 2 * Rounds});
            side->opponent(rival.name);
            for (const std::string& hero : (attacks ? self : rival).teams[round]) side->heroes(heroEntry(hero));
            side->attacks = attacks;
            side->number = u8(all.size() + 1);
            all.push_back(side);
        }
    return all;
}

// A battle that is left before its end stays lost.
static void fight(Client& client) {
    Json::Value& state = own(client);
    const std::string opponent = state["rival"].asString();
    const Entrant self = entrantOf(client.server, client.user), rival = entrantOf(client.server, opponent);
    // The loss is written before the battle begins and uses up one of the battles. finish
    // overwrites this last entry, so nothing else may append to the list in between.
    state["battles"].append(false);
    // Refers to self and rival, which end with this call, so beginRounds must not keep it for
    // later.
    const auto hasWon = [&](size_t round, u32 seed) {
        return wins(self.teams[round], rival.teams[round], self.user, rival.user, seed);
    };
    beginRounds(client, "tournament", opponent, hasWon, told(self, rival));
}

// Books the result of a battle that was played to its end. Two won rounds win it.
static void finish(Client& client, const Json::Value& rounds) {
    constexpr int Clean = 5;  // for a battle in which no round was lost
    const auto won = std::ranges::count(rounds, Json::Value(true));
    int usual[2]{};
    sscanf(settings()->Attribute("IntegralValue"), "%d,%d", &usual[0], &usual[1]);
    // The index is 0 for a win and 1 for a loss. With "20,5", three of three rounds give 20 + 5 =
    // 25 points, and a single won round gives 5. Values that can't be read stay 0.
    const int points = usual[won < 2] + (won == i64(rounds.size()) ? Clean : 0);
    client.send(Filled<MSG_RESP_SEASON_BATTLE_RESULT>({.won = roundsWon(rounds), .points = u8(points)}));
    client.player().removeMember("tournamentDuel");
    Json::Value& state = own(client);
    // own has just replaced the state if the season changed during the battle. Then there is no
    // entry to correct, and the points are not carried into the new season.
    if (state["battles"].empty()) return tell(client);  // the next season has begun meanwhile
    state["battles"][state["battles"].size() - 1] = won >= 2;
    sample::addTo(state["points"], points);
    state["fought"] = Json::Int64(client.server.now());
    // Comes before tellRival, which would otherwise show the rival who has just been fought.
    chooseRival(client);
    tell(client);  // the teams of a battle request have become the player's teams
    tellRival(client);
}

SHOWN(tournament) { return showRound(client, "tournament", gaveUp, true, finish); }

ENTER(tournament) {
    // Drops a duel left over from before. Its battle stays counted and lost, as fight has recorded
    // it.
    client.player().removeMember("tournamentDuel");
    tell(client);
}

// ---- requests

ANSWER(MSG_REQUEST_PVPSEASONINFO) {
    constexpr u8 InfinityRealm = 1;
    if (request.kind == InfinityRealm) realm::tell(client);
    tell(client);
    tellRival(client);
}

ANSWER(MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP) {
    // The session is read before enrol can change it.
    const int id = request.session, before = own(client)["session"].asInt();
    if (request.operation == PvpApply_Change) {
        const int price = sample::number(settings(), "CutExpend");
        // The same session is refused here because enrol would accept it as an update, and the
        // player would pay for no change.
        if (!before || before == id || amount(client, Credit) < price) return answerLineUp(client, Refused);
        const int result = enrol(client, id);
        // Paid after enrol has accepted, so a full or unsuitable session costs nothing. The credit
        // was checked above.
        if (result == Accepted) pay(client, Credit, price, false);
        return answerLineUp(client, result);
    }
    // Empty if the teams of the request can't be used; then neither a battle nor an enrolment goes
    // through.
    const std::optional<Json::Value> teams = readTeams(client, AllOf(request.heroes()));
    if (request.operation == PvpApply_Battle) {
        // A battle that can be taken up again comes before the checks, so it uses up no further
        // battle.
        if (beginAgain(client, "tournament", own(client)["rival"].asString())) return;
        const bool canFight = teams && season.phase(client.server) == Preliminaries && own(client)["session"].asInt() &&
                              !own(client)["rival"].isNull() && battlesLeft(client);
        if (!canFight) return client.send(Filled<MSG_RESP_SEASON_BATTLE_INFO>({.result = Refused}));
        // Saved before fight, which reads the player's teams from there through entrantOf.
        client.player()["tournamentTeams"] = *teams;
        return fight(client);
    }
    const bool isElsewhere = before && before != id;  // changing the session costs something
    const int result = teams && !isElsewhere ? enrol(client, id) : int(Refused);
    // Saved on success alone, so a refused request leaves the old line-up in place.
    if (result == Accepted) client.player()["tournamentTeams"] = *teams;
    answerLineUp(client, result);
}

ANSWER(MSG_REQUEST_PVPPRELIMRIVAL) {
    constexpr int NoOther = 2;
    Json::Value& state = own(client);
    // The refusal still carries the present rival and the numbers left.
    if (season.phase(client.server) != Preliminaries || !refreshesLeft(client)) return tellRival(client, NoOther);
    sample::addTo(state["refreshes"]);
    chooseRival(client);
    tellRival(client);
}

FUNCTION(Function_SeasonTournament) {
    const int phase = season.phase(client.server);
    // Counts the battles that the player can still fight, so it is 0 outside the preliminaries or
    // without a session.
    return {.count = phase == Preliminaries && own(client)["session"].asInt() ? battlesLeft(client) : 0};
}

// The client counts times from here on.
static u32 timeOf(const Json::Value& state) {
    constexpr i64 TimesBegin = 1576800000;
    return u32(std::max<i64>(state["fought"].asInt64() - TimesBegin, 0));
}

// Ranks the player's own session, or session 1 if he has none. Those without points are left out.
RANKING(21) {
    std::vector<Ranked> all;
    const int session = std::max(own(client)["session"].asInt(), 1);
    for (const Candidate& one : candidates(client.server, session)) {
        const Json::Value& player = client.server.player(one.user);
        if (one.points)
            all.push_back({.name = player.get("name", "Traveller").asString(),
                           .secondName = "",
                           .user = std::stoll(one.user),
                           .value = battlePower(player),
                           .secondValue = one.points,
                           .head = headOf(player),
                           .thirdValue = i32(timeOf(player["tournament"]))});
    }
    return all;
}
// The two constants exist for their initialisers, which register the player's own points and time
// for ranking 21 before the program starts.
static const bool s_tellsPoints = enlist(ownValues(), 21, [](Client& client) { return own(client)["points"].asInt(); });
static const bool s_tellsTime = enlist(rankingTotals(), 21, [](Client& client) { return timeOf(own(client)); });

// ---- the privilege

PURCHASE(25) {
    Json::Value& pass = client.player()["tournamentPass"];
    // pay stands last in the condition, so an owner isn't charged again and a failed payment
    // changes nothing.
    if (pass["owned"].asBool() || !pay(client, Diamonds, sample::number(settings(), "Price"), false)) return;
    constexpr u8 OfSeason = 100;
    pass["owned"] = true;
    client.send(Filled<MSG_RESP_UPDATE_PRIVILEGE>({.id = OfSeason}));
}

// Hands out the daily gift of the privilege. The day is stored only if the gift is given, so a
// player without room can try again the same day.
ANSWER(4387) {
    enum { Taken = 0, NotNow = 1, NoRoom = 3 };
    Json::Value& pass = client.player()["tournamentPass"];
    const std::vector<Goods> gift = goods(settings()->Attribute("WorldValue"));
    const bool isDue = pass["owned"].asBool() && pass["day"].asInt64() != dayOf(client.server);
    const int result = !isDue ? NotNow : !hasRoom(client, gift) ? NoRoom : Taken;
    if (result == Taken) {
        pass["day"] = dayOf(client.server);
        give(client, gift);
    }
    client.send(Message(4388, 8).set<u8>(4, u8(result)));
}

// ---- rewards of a season

enum Prize { OfFinals = 1, OfGroups = 2, OfPreliminaries = 3, OfLastSixteen = 5 };

// Mails the reward for a place. With rows for the places 1, 2, 4 and 8, place 3 gets the row of 4,
// so the rows must be in rising order. A place behind the last row gets nothing. The body holds
// season, place and session, such as "12,3,1".
static void pay(Server& server, const std::string& user, int session, int kind, int place) {
    Row row = nullptr;  // the first row whose last place isn't before this one
    for (Row group : sessionOf(session))
        if (sample::number(group, "TypeID") == kind)
            for (row = group->FirstChildElement(); row && sample::number(row, "Type") < place;)
                row = row->NextSiblingElement();
    if (row)
        send(server, user,
             {.type = kind == OfGroups          ? 35
                      : kind == OfPreliminaries ? 36
                                                : 34,
              .body = std::to_string(number(server)) + "," + std::to_string(place) + "," + std::to_string(session),
              .goods = row->Attribute("Reward")});
}

constexpr size_t Honoured = 4;  // by the roll, in each division

static Json::Value honour(const Entrant& one) {
    Json::Value entry;
    entry["name"] = one.name;
    // The head is stored as its bits in one number, and OPERATION(6) turns it back the same way.
    entry["head"] = std::bit_cast<u32>(one.head);
    entry["isText"] = one.isRobot();
    return entry;
}

// In a season that no player took part in, some of the strongest neighbours have won.
static Json::Value honoursOfNeighbours(Server& server, i64 number, int session) {
    constexpr int Strongest = 8;
    std::vector<std::string> all = neighbours(server);
    std::erase_if(all, [&](const std::string& user) { return !suits(server.player(user), sessionOf(session)); });
    if (int(all.size()) > Strongest) all.erase(all.begin(), all.end() - Strongest);
    // The seed depends on season and session alone, so each request for the same season shows the
    // same winners as long as the list stays the same. Season 5 and session 2 give 8 * 5 + 2 = 42.
    std::mt19937 dice{u32(8 * number + session)};
    std::ranges::shuffle(all, dice);
    Json::Value honours(Json::arrayValue);
    for (size_t i = 0; i < std::min(all.size(), Honoured); ++i) honours[0].append(honour(entrantOf(server, all[i])));
    return honours;
}

// Pays the preliminaries, the groups and the finals of one session, then writes its roll of
// honour. The season comes from server.now, which settleAll sets back for past seasons.
static void settle(Server& server, int session) {
    const auto payUser = [&](i64 user, int kind, int type) {
        const std::string id = std::to_string(user);
        // Robots and neighbours get no mail but keep their places: a player behind two neighbours
        // is third and gets the reward for third.
        if (user > 0 && !isNeighbour(server, id)) pay(server, id, session, kind, type);
    };
    int place = 0;
    for (const Candidate& one : candidates(server, session)) payUser(std::stoll(one.user), OfPreliminaries, ++place);
    for (int group = 1; group <= RealGroups; ++group) {
        const Bracket& all = bracket(server, {session, 1, group});
        // best holds indices into players, the winner first, so the place is the index in best
        // plus 1.
        const std::vector<size_t> best = all.best();
        for (size_t i = 0; i < best.size(); ++i) payUser(all.players[best[i]].user, OfGroups, int(i) + 1);
    }
    Json::Value honours(Json::arrayValue);
    for (int division = 1; division <= Divisions; ++division) {
        const Bracket& finals = bracket(server, {session, division, Finals});
        const std::vector<size_t> best = finals.best();
        // Each division gets its list even if it stays empty, so the position in honours gives the
        // division.
        Json::Value& group = honours.append(Json::arrayValue);
        for (size_t i = 0; i < best.size(); ++i) {
            const Entrant& one = finals.players[best[i]];
            // The first four are paid as OfFinals, the others from place 5 on as OfLastSixteen.
            payUser(one.user, i < Honoured ? OfFinals : OfLastSixteen, int(i) + 1);
            if (i < Honoured) group.append(honour(one));
        }
    }
    server.state["tournament"]["honours"][std::to_string(number(server)) + "," + std::to_string(session)] = honours;
}

// A bag that was bought for the winner is sent to its buyer.
static void payBets(Server& server) {
    for (const std::string& user : everybody(server)) {
        const Json::Value& state = server.player(user)["tournament"];
        if (state["season"].asInt64() != season.number(server)) continue;
        for (const std::string& division : state["bets"].getMemberNames()) {
            const Json::Value& bet = state["bets"][division];
            // Positions of bets count from 1: if the winner has index 4 in players, bets on
            // position 5 win. The bets belong to the finals of session 1.
            const size_t winner = bracket(server, {1, std::stoi(division), Finals}).best().front() + 1;
            for (const Json::Value& bag : bet["bags"])
                if (bet["position"].asUInt() == winner)
                    send(server, user,
                         {.title = "The Season Tournament",
                          .body = "You have bet on the winner. Here is your bag.",
                          .goods = prizeOfBag(bag.asInt())});
        }
    }
}

static void settle(Server& server) {
    for (Row row : rowsOf(settings(), "Session")) settle(server, sample::number(row, "PlayID"));
    payBets(server);
}

// Seasons end while nobody plays, too: they are settled as of their last second, before anybody enters the next one.
static void settleAll(Server& server) {
    // A season that hasn't reached Settled isn't over, so the last finished one is the one before:
    // in season 100 this is 99 during the finals and 100 once it is settled.
    const i64 now = season.number(server), last = now - (season.phase(server) < Settled);
    Json::Value& settled = server.state["tournament"]["settled"];
    const i64 before = settled.asInt64();
    if (before >= last) return;
    // Marked before the work is done, so that a further call during it returns above and no reward
    // is sent twice.
    settled = Json::Int64(last);
    std::set<i64> due;
    // The present season for the roll of honour, older ones only if players took part.
    if (last == now) due.insert(now);
    for (const std::string& user : everybody(server)) {
        // Read as const, so that looking at a player without a tournament doesn't add empty
        // entries to the state.
        const Json::Value& state = std::as_const(server).state["players"][user]["tournament"];
        const i64 number = state["season"].asInt64();
        if ((state["session"].asInt() || !state["bets"].empty()) && number > before && number <= last)
            due.insert(number);
    }
    // The clock is replaced for each past season, because candidates, bracket and number all
    // derive the season from it. It must be put back before anything else runs, or later requests
    // would take place in the past.
    const auto clock = server.now;
    for (i64 number : due) {
        if (number < now) server.now = [=] { return season.endOf(number); };
        settle(server);
        server.now = clock;
    }
    // Old brackets go last, since settling reads them. getMemberNames returns a copy, so members
    // can be removed in the loop.
    Json::Value& brackets = server.state["tournament"]["brackets"];
    for (const std::string& number : brackets.getMemberNames())
        if (std::stoll(number) < now) brackets.removeMember(number);
}

TICK(tournament) { settleAll(client.server); }

// Shows the roll of honour. A stored one is sent as it is; for a finished season without one the
// winners are made up from neighbours; a season that is still to come or not over gives Nothing.
OPERATION(6) {
    constexpr u8 Nothing = 1;
    const int session = numbers[1];
    const i64 asked = numbers[0], last = number(client.server) - (season.phase(client.server) < Settled);
    const i64 shown = session == 1 ? asked : last;  // other sessions only show the last season
    const Json::Value& honours = client.server.state["tournament"]["honours"];
    // honours is const, so a missing season reads as null and isn't added to the state.
    const Json::Value& written = honours[std::to_string(shown) + "," + std::to_string(session)];
    const bool isPast = shown > 0 && shown <= last;
    const Json::Value groups =
        written.isNull() && isPast ? honoursOfNeighbours(client.server, shown, session) : written;
    Filled<MSG_RESP_PVP_SEASON_HONOR> told(
        {.seasons = u32(session == 1 ? last : 1), .season = u32(asked), .session = u8(session)});
    told->result = groups.empty() ? Nothing : 0;
    told->groups = u8(groups.size());
    told->isFirst = true;
    for (const Json::Value& group : groups) {
        MSG_RESP_PVP_SEASON_HONOR::Group entry{.number = u8(told->count + 1)};
        for (Json::ArrayIndex i = 0; i < group.size(); ++i) {
            const Json::Value& one = group[i];
            // at throws beyond the array, so a stored group must not be longer than best; settle
            // and honoursOfNeighbours stop at Honoured.
            MSG_PVP_HONOR& honoured = entry.best.at(i);
            honoured = {.head = std::bit_cast<HeadInfo>(one["head"].asUInt()), .isRobot = one["isText"].asBool()};
            // Longer names are cut one character short of the field, which leaves room for the
            // closing zero.
            one["name"].asString().copy(honoured.name, sizeof honoured.name - 1);
        }
        told->entries(entry);
    }
    client.send(told);
}
