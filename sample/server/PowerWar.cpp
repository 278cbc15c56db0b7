// War of the camps: players who have chosen a side in time attack the nine castles of the other side for most of an
// hour. Neighbours fight, too, by dice that always fall the same. A beaten defender leaves his castle for the rest of
// the war.
// state["powerWar"]: {season, beaten: {user: true}, last: the war before this one,
//   users: {user: {side, enrolments, used, grade, points, target: {user, stake}}}}
#include "sample/server/PowerWar.h"

#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/PowerWarHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Attacks.h"
#include "sample/server/Chats.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Revivals.h"
#include "sample/server/Seasons.h"
#include "sample/server/Stakes.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::number;
using sample::Server;
using sample::stakeOf;
using sample::Text;

namespace {

enum E_Stage { Enrolling = 1, Running = 2, Over = 3 };
// In seconds, and equal to the Running phase below: 9 phases of 300 seconds make 2700. Both must
// change together, or elapsed() counts wrongly.
constexpr i64 Length = 2700;                                               // of the fighting
const sample::Season s_season({{Enrolling, 2}, {Running, 9}, {Over, 1}});  // of five minutes each
constexpr int Castles = 9;

sample::Row rules() { return sample::table("PowerWar")->FirstChildElement(); }

// Whoever asks first in a new season turns the old war into "last" and starts an empty one, so no
// timer is needed. Code that wants the current war must come through here instead of reading the
// state itself.
Json::Value& war(Server& server) {
    Json::Value& war = server.state["powerWar"];
    if (war["season"].asInt64() != s_season.number(server)) {
        Json::Value last = std::exchange(war, Json::objectValue);
        // Without this each war would carry all earlier ones inside it, and the state would grow
        // with every season.
        last.removeMember("last");
        // If nobody asked during a whole season, the kept war is too old to be the last one. With
        // season 7 stored and 9 running, 7 isn't 8, so "last" becomes empty and gets only the
        // number 8, from which the dice of that war still follow.
        if (last["season"].asInt64() != s_season.number(server) - 1) last = Json::objectValue;
        last["season"] = Json::Int64(s_season.number(server) - 1);
        war["season"] = Json::Int64(s_season.number(server));
        war["last"] = last;
    }
    return war;
}
Json::Value& own(Client& client) { return war(client.server)["users"][client.user]; }

// A player has the side he chose, or 0. Neighbours get theirs from their id: an odd one gives 2 -
// 1 = 1, an even one 2 - 0 = 2. As the war is const here, asking about a user adds no entry for
// him.
int sideOf(Server& server, const Json::Value& war, const std::string& user) {
    return sample::isPlayed(server, user) ? war["users"][user]["side"].asInt() : 2 - int(std::stoll(user) % 2);
}

// Seconds of fighting that have passed in the given war: 0 during enrolment, and the full length
// once it is over. A war of another season, such as "last", counts as finished, too. With 2000
// seconds left of the running phase, 700 have passed.
i64 elapsed(Server& server, const Json::Value& war) {
    const int stage = s_season.phase(server);
    if (stage == Over || war["season"].asInt64() != s_season.number(server)) return Length;
    return stage == Running ? Length - s_season.phaseLeft(server) : 0;
}

// The seed depends only on season and user, so each call starts the same sequence again and
// nothing about the dice has to be stored. Season 3 and user 12 give 3 * 7919 + 12 = 23769. Adding
// or reordering draws in the callers changes the results of a war that is already running.
std::mt19937 diceOf(const Json::Value& war, const std::string& user) {
    return std::mt19937(u32(war["season"].asInt64() * 7919 + std::stoll(user)));
}

// ---- the castles of a side: the strongest hold the first one

// Neighbours beat each other, and in every other war players, too.
bool isBeaten(Server& server, const Json::Value& war, const std::string& user) {
    std::mt19937 dice = diceOf(war, user);
    // The first draw decides whether the user falls at all, the second one when. With a moment of
    // 900 he holds out until more than 900 seconds have passed. Moments end at 2699, so everybody
    // whose dice say so has fallen when the war is over.
    const bool falls = dice() / 8 % 2;
    return war["beaten"].isMember(user) || (falls && i64(dice() % Length) < elapsed(server, war));
}

using Garrisons = std::array<std::vector<std::string>, Castles>;

// Defenders of one side who are still in their castles, by castle from 0 to 8. The castles are
// worked out anew at each call, from the present battle power of the users.
Garrisons garrisons(Server& server, int side) {
    const Json::Value& now = war(server);
    std::vector<std::pair<int, std::string>> all;
    // The power is negated so that an ascending sort puts the strongest first. Equal powers are
    // ordered by user id, compared as text.
    for (const std::string& user : sample::everybody(server))
        if (sideOf(server, now, user) == side) all.emplace_back(-sample::battlePower(server.player(user)), user);
    std::ranges::sort(all);
    Garrisons held;
    // The place counts beaten users as well, so nobody moves to another castle because a stronger
    // one fell. Of 20 users the one at index 3 gets 3 * 9 / 20 = 1, the second castle. With fewer
    // than nine users some castles are empty from the start.
    for (size_t i = 0; i < all.size(); ++i)
        if (!isBeaten(server, now, all[i].second)) held[i * Castles / all.size()].push_back(all[i].second);
    return held;
}

// ---- points

struct Fighter {
    std::string user;
    int points = 0;
};

// Players have their points stored, while those of neighbours are rolled: one to five attacks,
// each with a moment and a number of stars.
int pointsOf(Server& server, const Json::Value& war, const std::string& user) {
    if (sample::isPlayed(server, user)) return war["users"][user]["points"].asInt();
    constexpr u32 Attacks = 5;
    const i64 passed = elapsed(server, war);
    std::mt19937 dice = diceOf(war, user);
    const int stake = stakeOf(sample::battlePower(server.player(user)));
    int points = 0;
    for (u32 left = dice() % Attacks + 1; left; --left) {
        // Both draws happen before the moment is compared. If the stars were rolled only for
        // attacks that have taken place, the later rolls would shift as time passes, and points
        // already shown could change.
        const i64 when = dice() % Length;
        const int stars = int(dice() % (Rules::MostStars + 1));
        if (when < passed) points += stake * Rules::ShareOfStake(stars) / 100;
    }
    return points;
}

std::vector<Fighter> fighters(Server& server, const Json::Value& war, int side) {  // the best first
    std::vector<Fighter> all;
    for (const std::string& user : sample::everybody(server))
        if (sideOf(server, war, user) == side) all.push_back({user, pointsOf(server, war, user)});
    // A stable sort keeps users with equal points in the order in which they were listed.
    std::ranges::stable_sort(all, std::greater(), &Fighter::points);
    return all;
}

i64 scoreOf(const std::vector<Fighter>& side) {
    i64 score = 0;
    for (const Fighter& fighter : side) score += fighter.points;
    return score;
}

// A draw gives 0, and so does a war in which neither side has a point.
int winnerOf(Server& server, const Json::Value& war) {
    const i64 first = scoreOf(fighters(server, war, 1)), second = scoreOf(fighters(server, war, 2));
    return first == second ? 0 : first > second ? 1 : 2;
}

// ---- the war's state for everybody

int alliesOn(Client& client, int side) {
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return 0;
    // Members who have chosen no side have 0 and count for neither side.
    return int(std::ranges::count_if((*alliance)["members"].getMemberNames(), [&](const std::string& member) {
        return sideOf(client.server, war(client.server), member) == side;
    }));
}

void tell(Client& client) {
    Server& server = client.server;
    const Json::Value& now = war(server);
    // Read through the const war, so a user without an entry gives null, whose numbers are all 0.
    const Json::Value mine = now["users"][client.user];
    const i32 left = i32(s_season.phaseLeft(server));
    Filled<MSG_RESP_POWERWAR_SEASON_INFO> info(
        {.next = left, .end = left, .hasAllies = sample::allianceOf(client) != nullptr});
    info->stage = u8(s_season.phase(server));
    info->side = u8(mine["side"].asUInt());
    info->attacks = u8(mine["used"].asUInt());
    info->grade = mine["grade"].asUInt();
    info->enrolments = mine["enrolments"].asInt();
    // The last war has another season number, so elapsed() takes it as finished and its neighbours
    // have their final points.
    info->lastWinner = u8(winnerOf(server, now["last"]));
    // Both lists are needed before the loop, since the share of one side depends on the size of
    // the other. Sides of 12 and 8 users get 60 and 40 percent, and the minimum of 1 avoids a
    // division by zero if both are empty.
    const std::array all{fighters(server, now, 1), fighters(server, now, 2)};
    for (int side : {1, 2}) {
        const std::vector<Fighter>& own = all[size_t(side - 1)];
        PowerWarSide entry{.side = u8(side),
                           .allies = u8(alliesOn(client, side)),
                           .share = u8(own.size() * 100 / std::max<size_t>(all[0].size() + all[1].size(), 1)),
                           .score = scoreOf(own)};
        const Garrisons held = garrisons(server, side);
        for (size_t castle = 0; castle < held.size(); ++castle)
            entry.castles[castle] = {.id = u8(castle + 1), .stands = !held[castle].empty()};
        info->sides(size_t(side - 1), entry);
    }
    client.send(info);
}

PowerWarPlayer playerEntry(Server& server, const std::string& user, int value) {
    return {.user = std::stoll(user),
            .head = sample::headOf(server, user),
            .value = value,
            .name = Text{sample::nameOf(server, user)}};
}

}  // namespace

int sample::sideInPowerWar(Server& server, const std::string& user) { return sideOf(server, war(server), user); }

FUNCTION(Function_PowerWar) {
    const int stage = s_season.phase(client.server);
    return {.state = u8(stage == Over ? 2 : 1), .seconds = s_season.phaseLeft(client.server)};
}

// Players hear of each phase.
ENTER(powerWar) { client.player().removeMember("powerWarStage"); }
TICK(powerWar) {
    const int stage = s_season.phase(client.server);
    // While the power is negative no stage is noted either, so the first tick after that still
    // tells the phase.
    if (client.toldPower < 0) return;
    // The mark "fell" lies in the war's own state, so the letter comes once per war and the next
    // war starts without it.
    if (Json::Value& mine = own(client); stage == Running && mine["side"].asInt() && !mine["fell"].asBool() &&
                                         isBeaten(client.server, war(client.server), client.user)) {
        mine["fell"] = true;
        send(client.server, client.user,
             {.title = "Your castle was stormed",
              .body = "They came while you were busy, and you had to leave it. You can go on fighting for your side."});
    }
    // Stages start at 1. A missing mark reads as 0 and therefore differs from each of them, which
    // is why entering only has to remove it.
    if (client.player()["powerWarStage"].asInt() == stage) return;
    client.player()["powerWarStage"] = stage;
    tell(client);
}

ANSWER(4450) { tell(client); }

// The first choice of a side is free. A player who changes sides pays for it, more each time.
ANSWER(MSG_REQUEST_PWAPPLY) {
    enum { Chosen, Refused };
    const int side = request.camp;
    Json::Value& mine = own(client);
    // The first choice already raises the enrolments to 1. The first change therefore costs twice
    // "Defect", the next one three times.
    const int price = mine["side"].asInt() ? number(rules(), "Defect") * (mine["enrolments"].asInt() + 1) : 0;
    // The payment stands last, so it isn't tried for a choice that is refused for another reason.
    const bool mayChoose = s_season.phase(client.server) == Enrolling && (side == 1 || side == 2) &&
                           side != mine["side"].asInt() && pay(client, sample::Credit, price, false);
    if (mayChoose) {
        mine["side"] = side;
        sample::addTo(mine["enrolments"]);
    }
    client.send(Message(4453, 24).set<u8>(21, mayChoose ? Chosen : Refused));
    tell(client);
}

ANSWER(MSG_REQUEST_PWENTERCASTLE) {
    constexpr size_t PageSize = 10;
    const size_t castle = request.castle, page = request.page;
    const int side = own(client)["side"].asInt();
    Filled<MSG_RESP_POWERWAR_ENTER_CASTLE> answer({.castle = u8(castle), .page = u8(page)});
    // Castles count from 1 in the request, and the check must precede the index below. A refused
    // request still gets an answer, with no defenders in it.
    if (!side || castle < 1 || castle > Castles || s_season.phase(client.server) != Running) return client.send(answer);
    // A copy, because the garrisons are a temporary that is gone after this line. The other side
    // is 3 - side: 2 for 1, and 1 for 2.
    const std::vector<std::string> all = garrisons(client.server, 3 - side)[castle - 1];
    answer->all = u8(all.size());
    // Pages count from 0, so page 2 starts at index 20. A page past the end stays empty.
    for (size_t i = page * PageSize; i < all.size() && answer->count < PageSize; ++i)
        answer->defenders(playerEntry(client.server, all[i], sample::battlePower(client.server.player(all[i]))));
    client.send(answer);
}

// The best players of both sides. Until the fighting begins, those of the last war are shown.
ANSWER(4456) {
    Server& server = client.server;
    const Json::Value& now = war(server);
    // Once the fighting is over this is still the current war, until the next enrolment moves it
    // to "last".
    const Json::Value& shown = s_season.phase(server) == Enrolling ? now["last"] : now;
    Filled<MSG_RESP_POWERWAR_RANK> ranks(
        {.season = u32(now["season"].asInt64()), .shown = u32(shown["season"].asInt64())});
    for (int side : {1, 2}) {
        const std::vector<Fighter> all = fighters(server, shown, side);
        PowerWarBest best{.score = scoreOf(all), .side = u8(side)};
        // The list is sorted, so these are the best ones, as many as the entry can hold. The score
        // above covers the whole side, including those who aren't shown.
        for (const Fighter& fighter : all)
            if (fighter.points && best.count < best.players.size())
                best.players[best.count++] = playerEntry(server, fighter.user, fighter.points);
        ranks->sides(size_t(side - 1), best);
    }
    client.send(ranks);
}

// ---- an attack

ANSWER(MSG_REQUEST_PWBATTLE) {
    enum { Begun, Closed, HasNoSide, Gone, NoAttacks, NotNow };
    Server& server = client.server;
    const std::string user = std::to_string(request.user);
    const auto refuse = [&](u8 reason) { client.send(Filled<MSG_RESP_POWERWAR_BATTLE>({.result = reason})); };
    Json::Value& mine = own(client);
    const int side = mine["side"].asInt();
    if (s_season.phase(server) != Running) return refuse(Closed);
    if (!side) return refuse(HasNoSide);
    // Only attacks that win stars raise "used", so a lost one can be repeated.
    if (mine["used"].asInt() >= number(rules(), "BN")) return refuse(NoAttacks);
    // As 3 - side is 1 or 2, a player without a side is refused here, too.
    if (!server.state["players"].isMember(user) || sideOf(server, war(server), user) != 3 - side ||
        isBeaten(server, war(server), user))
        return refuse(Gone);
    // Reviving comes after all other checks, so heroes aren't revived for an attack that is
    // refused anyway.
    if (request.revives && !sample::reviveAll(client)) return refuse(NotNow);
    const int stake = stakeOf(sample::battlePower(server.player(user)));
    mine["target"]["user"] = user;
    // The stake is fixed when the attack begins. The result uses this value, even if the
    // defender's power changes during the fight.
    mine["target"]["stake"] = stake;
    client.send(Filled<MSG_RESP_POWERWAR_BATTLE>({.user = std::stoll(user), .points = stake}));
    attackForGlory(client, "powerWar", user);
    client.player()["fight"]["refunds"] = true;
}

// An attack that outlasts the war is worth nothing.
FIGHT(powerWar) {
    constexpr int PerReputation = 10;
    Json::Value& mine = own(client);
    // A copy, since the entry is removed below while its stake and user are still needed. An
    // attack that runs into the next war finds no target, because that war begins with empty
    // entries.
    const Json::Value target = mine["target"];
    const bool counts = s_season.phase(client.server) == Running && !target.isNull();
    Filled<MSG_RESP_POWERWAR_BATTLE_RESULT> told({.won = u8(outcome.stars), .counts = counts});
    told->grade = mine["grade"].asUInt();
    // Set before the early return, so the player also gets a result when the attack doesn't count.
    result = told;
    if (!counts) return tell(client);
    mine.removeMember("target");
    // Whole numbers, rounded down: a stake of 250 and a share of 50 percent give 125 points and 12
    // reputation.
    const int points = target["stake"].asInt() * Rules::ShareOfStake(outcome.stars) / 100,
              reputation = points / PerReputation;
    if (outcome.stars) {
        sample::addTo(mine["used"]);
        sample::addTo(mine["grade"], outcome.stars);
        // From now on garrisons() leaves him out, and further attacks on him are refused.
        war(client.server)["beaten"][target["user"].asString()] = true;
        sample::addTo(mine["points"], points);
        change(client, sample::Reputation, reputation);
    }
    told->points = points;
    told->grade = mine["grade"].asUInt();
    told->reputation = reputation;
    result = told;
    // Points and castles have changed for both sides, so everybody who is online hears of it, not
    // just the attacker.
    for (Client* player : client.server.players())
        if (player->toldPower >= 0) tell(*player);
}
