// The race for the top: players of about the same rating attack each other's cities. Nobody loses anything but points.
// player["race"]: {season, score, points, deeds: {battles, won, stars}, claimed: [tasks], today: {day, bought}}
// player["raceAttempts"]: {left, since: when that was}   player["raceSeasons"]: [{season, rank}], the last one first
#include "Classes/Logic/Tools/Rating.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/TopRaceHandler.h"
#include "sample/server/Attacks.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Revivals.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"
#include "sample/server/Videos.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;
using sample::Server;

namespace {

// Runs a repeating season in which players win rating and points by attacking opponents of near
// rating. season() is the way to a player's record: the first call after a season's end also
// stores the old rank and mails its reward. A battle request picks an opponent, spends an attempt
// and starts the fight; FIGHT then turns the outcome into rating, points and task progress, which
// the task list and the claim read. Attempts come back with time or are bought from a day's price
// list.
enum Phase { Open = 0, Pause = 2, Over = 5 };
constexpr i64 DayLength = 300;
// With DayLength as the unit, the shares 9, 1 and 2 last 45, 5 and 10 minutes, together an hour. A
// day here is thus 300 seconds long.
const sample::Season s_season({{Open, 9}, {Over, 1}, {Pause, 2}}, DayLength);

Row settings() { return sample::table("BattlePass"); }
bool isOpen(const Server& server) { return s_season.phase(server) == Open; }

std::vector<int> prices() { return sample::numbersOf(settings(), "BuyPrice"); }

// ---- scores

// The strongest neighbours stand close together, so that a season's battles can lead past them all.
int scoreOf(const sample::Contender& one, i64 season) {
    // A neighbour's rating is worked out, not stored. The curve rises ever more slowly up to
    // number 45: number 10 has 10 * 80 / 8 = 100, number 39 has 248 and number 40 has 250.
    if (one.neighbour) return one.neighbour * (90 - one.neighbour) / 8;
    return sample::recordOf(std::as_const(one.player)["race"], season)["score"].asInt();
}

std::vector<sample::Ranked> racers(Server& server, i64 season) {
    std::vector<sample::Ranked> all =
        sample::ranked(server, [=](const sample::Contender& one) { return sample::Score{scoreOf(one, season)}; });
    for (sample::Ranked& one : all) one.thirdValue = one.value;
    return all;
}

// Pays a season's rank by letter, by the last row of the table that the rank reaches.
void payRank(Client& client, int rank) {
    const char* goods = nullptr;
    // Relies on rows in rising order of Ranking: the loop stops at the first row above the rank
    // and keeps the reward before it. With rows for 1, 2 and 4, rank 3 gets the reward of 2.
    for (Row row = settings()->FirstChildElement("List"); row && number(row, "Ranking") <= rank;
         row = row->NextSiblingElement("List"))
        goods = row->Attribute("Reward1");
    std::string text = goods ? goods : "";
    if (rank) send(client.server, client.user, {.type = 27, .body = std::to_string(rank), .goods = text});
}

// The player's season. A new one begins with nothing; the last one is paid by letter.
Json::Value& season(Client& client) {
    constexpr Json::ArrayIndex Kept = 10;
    Json::Value& player = client.player();
    // A copy, not a reference, because kept() below may replace the record in place, while the old
    // season number and score are still needed afterwards.
    const Json::Value last = player["race"];
    Json::Value& state = s_season.kept(client, player["race"], "race", {"score"});
    if (!last.isNull() && last["season"] != state["season"]) {
        const int rank =
            last["score"].asInt() ? rankOf(racers(client.server, last["season"].asInt64()), client.user) : 0;
        Json::Value seasons(Json::arrayValue), entry;
        entry["season"] = last["season"];
        entry["rank"] = rank;
        seasons.append(entry);
        // The season just ended stands in front, and older ones follow until there are ten in all.
        for (const Json::Value& old : player["raceSeasons"])
            if (seasons.size() < Kept) seasons.append(old);
        player["raceSeasons"] = seasons;
        payRank(client, rank);
    }
    return state;
}

// ---- attempts come back one by one

constexpr i64 AttemptTime = 300;

// Built anew for each use over the saved left and since, so that nothing has to tick: one attempt
// returns per 300 seconds, up to BattleNum.
sample::Regrowth attempts(Client& client) {
    Json::Value& state = client.player()["raceAttempts"];
    return {state["left"], state["since"], number(settings(), "BattleNum"), AttemptTime, client.server.now()};
}

Json::Value& today(Client& client) { return s_season.keptToday(client.server, season(client)["today"]); }
// The price list has one entry for each purchase of a day, so its length is also the limit: five
// prices and two bought leave three.
int purchasesLeft(Client& client) { return int(prices().size()) - today(client)["bought"].asInt(); }

// ---- tasks

int progressOf(Client& client, Row task) {
    enum { Battles = 1, Victories, Stars, Score, Points };
    const Json::Value& state = season(client);
    switch (number(task, "TaskType")) {
        case Battles:
            return state["deeds"]["battles"].asInt();
        case Victories:
            return state["deeds"]["won"].asInt();
        case Stars:
            return state["deeds"]["stars"].asInt();
        // The highest score of the season, kept by FIGHT, and not the present one; a later defeat
        // can't undo the progress.
        case Score:
            return state["deeds"]["score"].asInt();
        case Points:
            return state["points"].asInt();
        default:
            return 0;
    }
}

bool isDue(Client& client, Row task) {
    return progressOf(client, task) >= number(task, "Point") &&
           !std::ranges::count(season(client)["claimed"], Json::Value(number(task, "TaskId")));
}

std::vector<TopRaceTask> taskEntries(Client& client) {
    const Json::Value claimed = season(client)["claimed"];
    std::vector<TopRaceTask> tasks;
    for (Row task : sample::rowsOf(settings(), "Task")) {
        const int id = number(task, "TaskId"), progress = progressOf(client, task);
        const bool isClaimed = std::ranges::count(claimed, Json::Value(id));
        tasks.push_back({.progress = progress,
                         .id = u16(id),
                         .done = isClaimed || progress >= number(task, "Point"),
                         .claimed = isClaimed});
    }
    return tasks;
}

void tellTasks(Client& client, bool isReward) {
    Filled<MSG_RESP_UPDATE_TOPRACETASK> update({.isReward = isReward});
    for (const TopRaceTask& task : taskEntries(client)) update->tasks(task);
    client.send(update);
}

void tellAttempts(Client& client, u8 notice) {
    client.send(Filled<MSG_RESP_TOP_RACE_NUMBER>({.attemptTime = u32(attempts(client).untilNext()),
                                                  .attempts = u8(attempts(client).count()),
                                                  .purchases = u8(purchasesLeft(client)),
                                                  .notice = notice}));
}

// ---- opponents: one of about the same rating, but not the last one again

std::string findOpponent(Client& client) {
    // Picks at random among the six nearest, or fewer if there aren't six. For a score of 100,
    // ratings of 98, 105 and 93 lie 2, 5 and 7 away. The result is empty when nobody is left to
    // choose, and the request is then refused.
    constexpr size_t Near = 6;
    const int score = season(client)["score"].asInt();
    const std::string last = client.player()["raceOpponent"].asString();
    std::vector<std::pair<int, std::string>> all;  // how far away
    for (const sample::Ranked& one : racers(client.server, s_season.number(client.server)))
        if (const std::string user = std::to_string(one.user); user != client.user && user != last)
            all.emplace_back(std::abs(one.value - score), user);
    std::ranges::stable_sort(all, {}, [](const auto& one) { return one.first; });
    return all.empty() ? "" : all[sample::dice()() % std::min(all.size(), Near)].second;
}

int ratingOf(Client& client, const std::string& user) {
    const std::vector<sample::Ranked> all = racers(client.server, s_season.number(client.server));
    const int rank = rankOf(all, user);
    return rank ? all[size_t(rank) - 1].value : 0;
}

// Both ratings are those of this moment, so FIGHT has to call this before it writes the new score.
RatedStakes stakes(Client& client, const std::string& opponent) {
    double p[5];
    for (int i = 0; i < 5; ++i) p[i] = settings()->DoubleAttribute(("Parameter" + std::to_string(i + 1)).c_str());
    return StakesOf(season(client)["score"].asInt(), ratingOf(client, opponent), p);
}

void tell(Client& client) {
    // season() comes first, since it may put an ended season into raceSeasons, which is read
    // further down.
    Json::Value &state = season(client), &first = client.server.state["race"]["first"];
    Filled<MSG_RESP_BATTLE_PASS_INFO> info({.phaseTime = u32(s_season.phaseLeft(client.server))});
    info->season = i32(sample::countedFrom(first, s_season.number(client.server)));
    info->rank = rankOf(racers(client.server, s_season.number(client.server)), client.user);
    info->score = state["score"].asInt();
    info->phase = E_TopRacePhase(s_season.phase(client.server));
    for (const Json::Value& past : client.player()["raceSeasons"])
        if (past["season"].asInt64() >= first.asInt64())  // in older worlds there were others before
            info->past(
                {.season = i32(sample::countedFrom(first, past["season"].asInt64())), .rank = past["rank"].asInt()});
    info->attempts = u8(attempts(client).count());
    info->purchases = u8(purchasesLeft(client));
    info->attemptTime = u32(attempts(client).untilNext());
    for (size_t place = 0; const TopRaceTask& task : taskEntries(client)) info->tasks(place++, task);
    info->points = state["points"].asInt();
    client.send(info);
}

}  // namespace

LEFTOVERS(race, "The Race for the Top") {
    for (Row task : sample::rowsOf(settings(), "Task"))
        if (isDue(client, task)) left += task->Attribute("Reward1");
}
TICK(race) {
    // The call is made for its side effect, the settling of an ended season. Players without a
    // record are passed over, so that the tick doesn't start a race for them.
    if (client.player()["race"].isObject()) season(client);
}

ENTER(race) { tell(client); }

RANKING(10) { return racers(client.server, s_season.number(client.server)); }

FUNCTION(Function_TopRace) { return sample::openIn(s_season, Open, client.server, attempts(client).count()); }

ANSWER(MSG_REQUEST_BATTLEPASSINFO) { tell(client); }

// A player who looks at a city may ask for another one, until the battle begins.
ANSWER(MSG_REQUEST_BATTLEPASS) {
    enum { Begun, NoAttempts = 1, Closed = 4 };
    constexpr u16 Wait = 5;
    // Another opponent is free while a race fight is set up but not begun. Without such a fight
    // the same wish is refused as Closed.
    const bool isNext = request.next, looks = isFighting(client, "race") && !client.player()["fight"]["begun"].asBool();
    const std::string user = findOpponent(client);
    const bool isFree = isNext && looks;
    const int refusal = !isOpen(client.server) || user.empty() || (isNext && !looks) ? Closed
                        : !isFree && attempts(client).count() < 1                    ? NoAttempts
                                                                                     : Begun;
    if (!isOpen(client.server)) sample::notify(client.server, client.user, sample::Notice_RaceClosed);
    // The short circuit keeps reviveAll() from running for a request that is refused anyway. If
    // the revival itself fails, the return comes before the attempt is spent.
    if (refusal || (request.revived && !reviveAll(client)))
        return client.send(Filled<MSG_RESP_BATTLEPASS_PLAYER>({.result = u8(refusal ? refusal : int(Closed))}));
    if (!isFree) attempts(client).change(-1);
    client.player()["raceOpponent"] = user;
    client.send(Filled<MSG_RESP_BATTLEPASS_PLAYER>({.report = newVideo(client),
                                                    .rating = season(client)["score"].asInt(),
                                                    .opponentRating = ratingOf(client, user),
                                                    .wait = Wait}));
    attackForGlory(client, "race", user);
}

FIGHT(race) {
    Json::Value& state = season(client);
    const bool won = outcome.stars > 0;
    const RatedStakes at = stakes(client, std::to_string(outcome.id));
    // A defeat takes no more than there is: with a score of 10 and a loss of 15 the change is -10,
    // and the score ends at 0.
    const int score = state["score"].asInt(), change = won ? at.win : -std::min(at.loss, score);
    // Taking part brings FailExp even without a star. Beaten heroes count in pairs, so five of
    // them give 5 / 2 = 2 times HeroExp.
    const int earned = number(settings(), "FailExp") + outcome.stars * number(settings(), "BuildExp") +
                       outcome.beatenHeroes / 2 * number(settings(), "HeroExp");
    const int before = state["points"].asInt();
    // DefendPoints caps the season's points: at 95 of 100, a battle worth 12 adds 5. At the cap
    // nothing is added.
    const int points = std::clamp(number(settings(), "DefendPoints") - before, 0, earned);
    state["score"] = score + change;
    state["points"] = before + points;
    Json::Value& deeds = state["deeds"];
    deeds["score"] = std::max(deeds["score"].asInt(), state["score"].asInt());  // the highest
    sample::addTo(deeds["battles"]);
    sample::addTo(deeds["won"], won);
    sample::addTo(deeds["stars"], outcome.stars);
    recordIn(result).money = change;
    recordIn(result).honor = points;
    tellTasks(client, false);
}

ANSWER(MSG_REQUEST_TOPRACENUMBUY) {
    constexpr u8 Exchanged = 2;
    const int count = request.count, bought = today(client)["bought"].asInt();
    const int room = number(settings(), "BattleNum") - attempts(client).count();
    const std::vector<int> all = prices();
    // The limit by purchases left also keeps the sum below inside the price list.
    if (!isOpen(client.server) || count < 1 || count > std::min(room, purchasesLeft(client)))
        return tellAttempts(client, 0);
    // Prices go by the number already bought today. With 10, 20, 30 and 40 in the list, one bought
    // and two wanted, the sum is 20 + 30 = 50.
    const int price = std::accumulate(all.begin() + bought, all.begin() + bought + count, 0);
    if (!pay(client, sample::Credit, price, false)) return tellAttempts(client, 0);
    today(client)["bought"] = bought + count;
    attempts(client).change(count);
    tellAttempts(client, Exchanged);
}

ANSWER(MSG_REQUEST_GETTOPTASKREWARD) {
    const int id = request.task;
    Row task = settings()->FirstChildElement("Task");
    while (task && number(task, "TaskId") != id) task = task->NextSiblingElement("Task");
    // deliver() comes last, so goods go out only for a due task, and a failed delivery leaves the
    // task unclaimed for another try.
    if (!task || !isDue(client, task) || !deliver(client, sample::goods(task->Attribute("Reward1"))))
        return tellTasks(client, false);
    season(client)["claimed"].append(id);
    tellTasks(client, true);
}
