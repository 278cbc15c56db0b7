// Alliance Battle: for most of an hour, each alliance meets four others, and its members attack the cities of their
// members. Members whom nobody plays fight as well, by dice that always fall the same.
// state["allianceBattle"]: {season, foes: {alliance: [four others]}, paid: the season's rewards are sent,
//   users: {user: {alliance: for which he fought, also if he has left it, points, beaten: [members], used,
//   target: {user, stake}, raids: how many he has suffered,
//   reports: [{user, time, points: for holding out, percent, seen}]}}}
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Attacks.h"
#include "sample/server/Chats.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Revivals.h"
#include "sample/server/Seasons.h"
#include "sample/server/Stakes.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Server;
using sample::stakeOf;
using sample::Text;

namespace {

enum E_Phase { Waiting = 0, Running = 1 };
// Must equal the running part of the season, five times ten minutes, because elapsed() subtracts
// the time left from it.
constexpr i64 Length = 3000;
const sample::Season s_season({{Running, 5}, {Waiting, 1}});  // of ten minutes each

constexpr size_t Opponents = 4;
// Indexed by how many opponents are ahead, from 0 to 4, so it needs one entry more than there are
// opponents.
constexpr int Rewards[] = {300, 220, 160, 120, 80};

bool isRunning(const Server& server) { return s_season.phase(server) == Running; }
// With 1200 seconds left, 1800 have gone by. Between battles the full length is given, so that
// scores then count the whole battle.
i64 elapsed(const Server& server) { return isRunning(server) ? Length - s_season.phaseLeft(server) : Length; }
int most() { return number(sample::table("ConsortiaBattle")->FirstChildElement("Config"), "BattleNumberMax"); }

void pay(Server& server, Json::Value& war);

Json::Value& war(Server& server) {
    Json::Value& war = server.state["allianceBattle"];
    const bool isNew = war["season"].asInt64() != s_season.number(server);
    // Rewards are due once the battle has ended, or at the latest when a new season is noticed, if
    // nobody called in the pause between. Without users nobody has taken part and nothing is sent.
    if ((isNew || !isRunning(server)) && war.isMember("users") && !war["paid"].asBool()) {
        // pay() is handed this war and must not fetch it through war(), which would start paying
        // again as the mark is set only afterwards. The functions that pay() uses take the war as
        // an argument for that reason.
        pay(server, war);
        war["paid"] = true;
    }
    if (isNew) {
        // Wiping comes after paying, since scores, opponents and users of the old season are
        // needed for the rewards.
        war = Json::objectValue;
        war["season"] = Json::Int64(s_season.number(server));
    }
    return war;
}

Json::Value& own(Server& server, const std::string& user) {
    Json::Value& state = war(server)["users"][user];
    // The alliance is noted only while there is one, so a player who leaves keeps the one he
    // fought for, and pay() can still find it.
    if (const Json::Value* alliance = sample::allianceOf(server, user)) state["alliance"] = (*alliance)["id"];
    return state;
}

// ---- scores

std::mt19937 diceOf(const Json::Value& war, const std::string& user) {
    // Season and user alone decide the dice. The score of an unplayed member is thus worked out
    // anew at each call and needn't be stored.
    return std::mt19937(u32(war["season"].asInt64() * 7919 + strtoll(user.c_str(), nullptr, 10)));
}

int scoreOf(Server& server, const Json::Value& war, const std::string& user, int power) {
    if (sample::isPlayed(server, user)) return war["users"][user]["points"].asInt();
    constexpr int Least = 2;
    std::mt19937 dice = diceOf(war, user);
    // When a finished season is paid late, elapsed() already speaks of the next one, so then each
    // attack counts regardless of its time.
    const bool isOver = war["season"].asInt64() != s_season.number(server);
    int score = 0;
    // At least two attacks, and up to one more than the limit for players: if that were 10, the
    // dice would give 2 to 11.
    for (int left = Least + int(dice() % most()); left > 0; --left) {
        const i64 when = dice() % Length;
        const int stars = int(dice() % (Rules::MostStars + 1));
        // Time and stars are both rolled before this test, so an attack still to come doesn't
        // shift the dice of the others. As the battle goes on, more attacks pass the test and the
        // score climbs.
        if (isOver || when < elapsed(server)) score += stakeOf(power) * Rules::ShareOfStake(stars) / 100;
    }
    return score;
}

int scoreOf(Server& server, const Json::Value& war, const Json::Value& alliance) {
    int score = 0;
    for (const std::string& user : alliance["members"].getMemberNames())
        score += scoreOf(server, war, user, alliance["members"][user]["power"].asInt());
    return score;
}

// ---- opponents: other players' alliances first, then those of about the same strength

bool isPlayed(Server& server, const Json::Value& alliance) {
    return std::ranges::any_of(alliance["members"].getMemberNames(),
                               [&](const std::string& user) { return sample::isPlayed(server, user); });
}

std::vector<Json::Value*> foesOf(Server& server, Json::Value& war, const Json::Value& alliance) {
    // The opponents of the last call, which are replaced below once they have served for sorting.
    Json::Value& known = war["foes"][alliance["id"].asString()];
    std::vector<std::pair<std::tuple<bool, bool, i64>, Json::Value*>> all;
    // False sorts before true: alliances with a player in them come first, then those already met
    // this season, then the nearest in power. For an alliance of 1000, a known one of 1500 goes
    // before an unknown one of 900, if both are alike in being played. So changes in power alone
    // don't swap opponents during a battle.
    for (Json::Value& other : sample::alliances(server))
        if (other["id"] != alliance["id"])
            all.push_back({{!isPlayed(server, other), !std::ranges::count(known, other["id"]),
                            std::abs(sample::powerOf(other) - sample::powerOf(alliance))},
                           &other});
    std::ranges::sort(all);
    // With fewer than four other alliances, the list is simply shorter.
    all.resize(std::min(all.size(), Opponents));
    known = Json::arrayValue;
    std::vector<Json::Value*> foes;
    for (const auto& [order, other] : all) {
        known.append((*other)["id"]);
        foes.push_back(other);
    }
    return foes;
}
std::vector<Json::Value*> foesOf(Server& server, const Json::Value& alliance) {
    return foesOf(server, war(server), alliance);
}

Json::Value* foeOf(Server& server, const Json::Value& alliance, int id) {
    for (Json::Value* foe : foesOf(server, alliance))
        if ((*foe)["id"].asInt() == id) return foe;
    return nullptr;
}

size_t foesAhead(Server& server, Json::Value& war, const Json::Value& alliance) {
    const int score = scoreOf(server, war, alliance);
    // An equal score isn't ahead. With 500 against 700, 500, 300 and 100, one is ahead, which
    // makes second place and a reward of 220. The count can't pass the four opponents, so it fits
    // the table of rewards.
    return size_t(std::ranges::count_if(foesOf(server, war, alliance),
                                        [&](const Json::Value* foe) { return scoreOf(server, war, *foe) > score; }));
}
int rewardOf(Server& server, Json::Value& war, const Json::Value& alliance) {
    return Rewards[foesAhead(server, war, alliance)];
}

void pay(Server& server, Json::Value& war) {
    // Results are noted for each alliance, also for those in which no player fought; only the
    // letters below depend on the users.
    for (const Json::Value& alliance : sample::alliances(server))
        sample::noteResult(server, alliance["id"].asInt(), sample::Contest_Border,
                           1 + int(foesAhead(server, war, alliance)), scoreOf(server, war, alliance));
    for (const std::string& user : war["users"].getMemberNames()) {
        const Json::Value& state = war["users"][user];
        // The alliance that he fought for counts, even if he has moved to another since.
        const Json::Value* alliance = sample::findAlliance(server, state["alliance"].asInt());
        if (!alliance) alliance = sample::allianceOf(server, user);  // an older server didn't note it
        // An entry also arises when a player merely looks at the battle, so being listed isn't
        // enough for a reward.
        if (!state["points"].asInt()) continue;
        if (!alliance) {  // it is no more, and nobody knows what it would have won
            send(server, user,
                 {.title = "The battle of the alliances",
                  .body = "Thank you for taking part.",
                  .goods = "6,0," + std::to_string(Rewards[Opponents])});
            continue;
        }
        send(server, user,
             {.title = "The battle of the alliances",
              .body = "It is over. This is your share of what %s has won.",
              .goods = "6,0," + std::to_string(rewardOf(server, war, *alliance)),
              .words = {(*alliance)["name"].asString()}});
    }
}

// A template, because the messages during and between battles are different types that take the
// same list of opponents.
template <class Info>
void fillFoes(Client& client, const Json::Value& alliance, Info& info) {
    size_t place = 0;
    for (const Json::Value* foe : foesOf(client.server, alliance))
        info.opponents(place++, {.id = (*foe)["id"].asUInt(),
                                 .score = u32(scoreOf(client.server, war(client.server), *foe)),
                                 .power = u32(sample::powerOf(*foe)),
                                 .name = Text{(*foe)["name"].asString()},
                                 .banner = u8((*foe)["banner"].asUInt())});
}

void sendInfo(Client& client) {
    enum { Closed = 1, TakesNoPart = 3 };
    Filled<MSG_RESP_CONSORTIA_BATTLE_INFO> info({.user = std::stoll(client.user)});
    const Json::Value* alliance = sample::allianceOf(client);
    // Being in no alliance is told in either phase, while "closed" is only for those who could
    // take part. Either way the rest of the message stays unfilled.
    if (!alliance || !isRunning(client.server)) {
        info->status = alliance ? Closed : TakesNoPart;
        return client.send(info);
    }
    const Json::Value& mine = own(client.server, client.user);
    info->alliancePoints = scoreOf(client.server, war(client.server), *alliance);
    info->ownPoints = mine["points"].asInt();
    info->reward = rewardOf(client.server, war(client.server), *alliance);
    info->used = u8(mine["used"].asUInt());
    for (const Json::Value& user : mine["beaten"]) info->beaten(std::stoll(user.asString()));
    fillFoes(client, *alliance, *info);
    client.send(info);
}

// ---- attacks on a player's city

void noteRaid(Server& server, const std::string& victim, const std::string& attacker, i64 time, int percent, bool held,
              bool centreFell) {
    // The defender's entry is made if he has none yet, so a player can be raided before he has
    // opened the battle himself.
    Json::Value& state = own(server, victim);
    Json::Value& report = state["reports"].append(Json::objectValue);
    report["user"] = attacker;
    report["time"] = Json::Int64(time);
    // The destruction, at most 100, needs seven bits; the eighth tells that the centre fell. 87
    // percent with the centre becomes 215.
    report["percent"] = percent | (centreFell ? 0x80 : 0);
    // Holding out earns a quarter of the defender's own stake, rounded down: 50 for a stake of
    // 200. The points in the report also mark the raid as held, which hasFailedBefore() and the
    // list of reports rely on.
    report["points"] = held ? stakeOf(sample::battlePower(server.player(victim))) / 4 : 0;
    sample::addTo(state["points"], report["points"].asInt());
}

// A defeat costs nothing, so the same attacker brings the defender points only once.
bool hasFailedBefore(Server& server, const std::string& attacker, const std::string& victim) {
    return std::ranges::any_of(own(server, victim)["reports"], [&](const Json::Value& report) {
        return report["user"] == attacker && report["points"].asInt();
    });
}

// Members of the other alliances attack the player's city, some as often as he attacks.
void sufferRaids(Client& client, const Json::Value& alliance) {
    constexpr int Raids = 5;
    Server& server = client.server;
    Json::Value& state = own(server, client.user);
    std::mt19937 dice = diceOf(war(server), client.user);
    for (int raid = 0; raid < Raids; ++raid) {
        // The raids are spread evenly, at 500, 1000, 1500, 2000 and 2500 seconds, leaving the
        // beginning and the end quiet.
        const i64 when = Length / (Raids + 1) * (raid + 1);
        // Rolled before the test below, so that each raid has the same dice at each call, whether
        // earlier ones are skipped or not.
        const u32 luck = dice(), percent = dice() % 50;
        // Raids already suffered are passed over. At second 1200 the first two are due, and the
        // third waits for a call after 1500.
        if (when > elapsed(server) || raid < state["raids"].asInt()) continue;
        state["raids"] = raid + 1;
        std::vector<std::string> folk;
        for (Json::Value* foe : foesOf(server, alliance))
            for (const auto& [user, member] : sample::folk(server, *foe)) folk.push_back(user);
        if (folk.empty()) return;
        // Another part of the same number decides this than the remainder that picks the attacker.
        // A held city lost 0 to 49 percent, a fallen one 50 to 99 together with its centre.
        const bool held = luck / 8 % 2;
        // The raid is dated to when it was due, not to when it is noted: a raid of second 500
        // found at 1200 lies 700 seconds back.
        noteRaid(server, client.user, folk[luck % folk.size()], server.now() - (elapsed(server) - when),
                 int(percent) + (held ? 0 : 50), held, !held);
    }
}

}  // namespace

FUNCTION(Function_AllianceBattle) {
    if (!sample::allianceOf(client)) return {.state = 0};
    return {.state = u8(isRunning(client.server) ? 1 : 2), .seconds = s_season.phaseLeft(client.server)};
}

// Called for what it does on the way: it pays and begins seasons even if no player opens the
// battle.
TICK(allianceBattle) { war(client.server); }

ANSWER(3100) {
    Filled<MSG_RESP_CONSORTIA_BATTLE_TIME> told(
        {.seconds = u32(s_season.phaseLeft(client.server)), .phase = isRunning(client.server)});
    told->user = std::stoll(client.user);
    client.send(told);
}

ANSWER(3102) {
    const Json::Value* alliance = sample::allianceOf(client);
    // Raids come first, as they may bring points that the information sent next has to show.
    if (alliance && isRunning(client.server)) sufferRaids(client, *alliance);
    sendInfo(client);
}

ANSWER(3115) {
    constexpr u8 NoRanking = 4;
    Filled<MSG_RESP_CONSORTIA_BATTLE_INFO_INACTIVE> info({.user = std::stoll(client.user)});
    const Json::Value* alliance = sample::allianceOf(client);
    // The final scores exist only between battles; while one runs, this asks the client to expect
    // none.
    if (!alliance || isRunning(client.server)) {
        info->status = NoRanking;
        return client.send(info);
    }
    info->alliancePoints = scoreOf(client.server, war(client.server), *alliance);
    info->ownPoints = own(client.server, client.user)["points"].asInt();
    fillFoes(client, *alliance, *info);
    client.send(info);
}

// ---- rankings of members; between two seasons, the client asks for the last one's

template <u16 Id>
static void sendRanking(Client& client, int wanted, size_t page) {
    enum { TakesNoPart = 3 };
    // The number of rows travels in one byte, so 255 is the most that can be ranked. As a page
    // number, 255 asks for the page on which the player himself stands.
    constexpr size_t PageSize = 10, Last = 255;
    constexpr u8 OwnPage = 255;
    Filled<MSG_RESP_CONSORTIA_BATTLE_RANK, Id> answer({.alliance = u32(wanted)});
    const Json::Value* alliance = sample::allianceOf(client);
    const bool isOwn = alliance && (*alliance)["id"].asInt() == wanted;
    // Only his own alliance and its present opponents can be looked at; another id, or a player
    // without an alliance, is turned down.
    const Json::Value* ranked = isOwn || !alliance ? alliance : foeOf(client.server, *alliance, wanted);
    if (!ranked) {
        answer->result = TakesNoPart;
        return client.send(answer);
    }
    const Json::Value& members = (*ranked)["members"];
    std::vector<std::pair<int, std::string>> all;
    for (const std::string& user : members.getMemberNames())
        all.emplace_back(-scoreOf(client.server, war(client.server), user, members[user]["power"].asInt()), user);
    std::ranges::sort(all);
    all.resize(std::min(all.size(), Last));
    const auto rankEntry = [&](size_t place) -> ConsortiaBattleRank {
        const auto& [score, user] = all[place];
        const Json::Value& member = members[user];
        return {.user = std::stoll(user),
                .name = Text{member["name"].asString()},
                .power = member["power"].asInt(),
                .score = -score,
                .head = sample::headOf(client.server, user),
                .rank = u16(place + 1)};
    };
    // If the player isn't listed, this equals the size of the list. He then gets page 0 for his
    // own and no row of his own.
    const size_t mine = size_t(std::ranges::find(all, client.user, &std::pair<int, std::string>::second) - all.begin());
    // Pages count from 0: index 23 is on page 2, which shows 20 to 29.
    if (page == OwnPage) page = mine < all.size() ? mine / PageSize : 0;
    answer->page = u8(page);
    answer->count = u8(all.size());
    for (size_t i = 0; i < PageSize && page * PageSize + i < all.size(); ++i)
        answer->rows(i, rankEntry(page * PageSize + i));
    if (mine < all.size()) answer->own = rankEntry(mine);
    client.send(answer);
}

ANSWER(MSG_REQUEST_CONSORTIABATTLERANK) { sendRanking<3105>(client, int(request.alliance), request.page); }
ANSWER(MSG_REQUEST_CONSORTIABATTLERANKINACTIVE) { sendRanking<3118>(client, int(request.alliance), request.page); }

ANSWER(MSG_REQUEST_CONSORTIABATTLEMEMBER) {
    enum { Closed = 1, TakesNoPart = 3 };
    constexpr size_t Room = 20;
    const Json::Value* alliance = sample::allianceOf(client);
    const Json::Value* foe = alliance ? foeOf(client.server, *alliance, int(request.alliance)) : nullptr;
    if (!foe || !isRunning(client.server))
        return client.send(Filled<MSG_RESP_CONSORTIA_BATTLE_MEMBER>({.result = foe ? u8(Closed) : u8(TakesNoPart)}));
    const std::vector<std::string> users = (*foe)["members"].getMemberNames();
    // Long lists go out in parts of twenty, and only the last one says so: 45 members make 20, 20
    // and 5.
    for (size_t first = 0; first < users.size(); first += Room) {
        Filled<MSG_RESP_CONSORTIA_BATTLE_MEMBER> part({.isLast = first + Room >= users.size()});
        for (size_t i = first; i < std::min(users.size(), first + Room); ++i) {
            const Json::Value& member = (*foe)["members"][users[i]];
            part->members({.user = std::stoll(users[i]),
                           .name = Text{member["name"].asString()},
                           .power = member["power"].asUInt()});
        }
        client.send(part);
    }
}

ANSWER(3119) {
    constexpr u8 Room = 10;
    Filled<MSG_RESP_CONSORTIA_BATTLE_REPORT> answer({.isLast = true});
    Json::Value& reports = own(client.server, client.user)["reports"];
    // Held and lost raids are counted over all reports, although no more than ten are listed.
    for (const Json::Value& report : reports) answer->held += report["points"].asInt() > 0;
    answer->lost = u16(reports.size() - answer->held);
    for (Json::ArrayIndex i = reports.size(); i > 0 && answer->count < Room; --i) {  // the newest first
        Json::Value& report = reports[i - 1];
        ConsortiaBattleReport entry{.seconds = i32(client.server.now() - report["time"].asInt64()),
                                    .points = report["points"].asUInt(),
                                    .result = u8(report["percent"].asUInt()),
                                    .isSeen = report["seen"].asBool()};
        const std::string user = report["user"].asString();
        entry.name = Text{sample::nameOf(client.server, user)};
        // The attacker is shown with the alliance that he is in now; if he is in none, name and
        // banner stay empty.
        for (const Json::Value& alliance : sample::alliances(client.server)) {
            if (!alliance["members"].isMember(user)) continue;
            entry.alliance = Text{alliance["name"].asString()};
            entry.banner = u8(alliance["banner"].asUInt());
        }
        // Set after the entry has taken the old value, so a report is shown as new exactly once.
        report["seen"] = true;
        answer->reports(entry);
    }
    client.send(answer);
}

// ---- an attack

ANSWER(MSG_REQUEST_CONSORTIABATTLE) {
    enum { Begun, Closed, TakesNoPart = 3, Gone = 4, Beaten = 5, NoChallenges = 6, NotNow = 7 };
    Server& server = client.server;
    const std::string user = std::to_string(request.member);
    const auto refuse = [&](u8 reason) { client.send(Filled<MSG_RESP_CONSORTIA_BATTLE>({.result = reason})); };
    const Json::Value* alliance = sample::allianceOf(client);
    if (!isRunning(server)) return refuse(Closed);
    if (!alliance) return refuse(TakesNoPart);
    Json::Value& mine = own(server, client.user);
    // Only looked at here. A challenge is used up when the battle ends with a star, in the FIGHT
    // below.
    if (mine["used"].asInt() >= most()) return refuse(NoChallenges);
    const std::vector<Json::Value*> foes = foesOf(server, *alliance);
    if (std::ranges::none_of(foes, [&](const Json::Value* foe) { return (*foe)["members"].isMember(user); }))
        return refuse(Gone);
    // Kept for the whole season, also when the rally has brought the challenges back.
    if (std::ranges::count(mine["beaten"], Json::Value(user))) return refuse(Beaten);
    const Json::Value* target = sample::settle(server, user);
    if (!target) return refuse(Gone);
    // The last thing that can refuse, so that no revival is asked for an attack that is turned
    // down for another reason.
    if (request.revives && !sample::reviveAll(client)) return refuse(NotNow);
    const int stake = stakeOf(sample::battlePower(*target));
    mine["target"]["user"] = user;
    // The stake is fixed now from the target's present power, so the result is worth what the
    // client was promised, even if that power changes during the fight.
    mine["target"]["stake"] = stake;
    client.send(Filled<MSG_RESP_CONSORTIA_BATTLE>({.user = std::stoll(user), .stake = stake}));
    attackForGlory(client, "allianceBattle", user);
    client.player()["fight"]["refunds"] = true;
}

// A battle that outlasts its season is worth nothing.
FIGHT(allianceBattle) {
    Json::Value& mine = own(client.server, client.user);
    // A copy, since the entry is removed below while its user and stake are still needed.
    const Json::Value target = mine["target"];
    const bool counts = isRunning(client.server) && !target.isNull();
    Filled<MSG_RESP_CONSORTIA_BATTLE_RESULT> told({.stars = u8(outcome.stars), .counts = counts});
    // Set already for the early return, when the client learns the stars and that they don't
    // count; it is set again once the points are known.
    result = told;
    if (!counts) return;
    // Taking the target away makes sure that one attack is counted once.
    mine.removeMember("target");
    const int points = target["stake"].asInt() * Rules::ShareOfStake(outcome.stars) / 100;
    told->points = points;
    result = told;
    sample::addTo(mine["points"], points);
    // Without a star, the challenge isn't used up and the opponent can be attacked again.
    if (outcome.stars) {
        sample::addTo(mine["used"]);
        mine["beaten"].append(target["user"]);
    }
    const std::string user = target["user"].asString();
    // Asked before the raid is noted, or the first failure would find itself and never be
    // reported. A success is always news.
    const bool isNews = outcome.stars || !hasFailedBefore(client.server, client.user, user);
    // Unplayed members get no report, as their score comes from dice and not from stored points.
    if (sample::isPlayed(client.server, user) && isNews)
        noteRaid(client.server, user, client.user, client.server.now(), outcome.percent, !outcome.stars, outcome.won);
    did(client, "allianceBattle.fought");
}

// The rally, an item, brings all challenges back, but no opponent can be beaten twice.
USE(50) {
    Json::Value& mine = own(client.server, client.user);
    // Refused when no challenge has been used, as there would be nothing to bring back, and for
    // more than one at a time, since the first restores them all.
    if (count != 1 || !isRunning(client.server) || !mine["used"].asInt()) return false;
    mine["used"] = 0;
    return true;
}
