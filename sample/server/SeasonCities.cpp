// Season battle: on each of its four days, which pass within an hour, two alliances storm each other's cities. The
// alliance that does more damage wins the day. Members whom nobody plays attack by dice.
// state["seasonCities"]: {first: season, season, champion: {id, name, banner}, divisions: [[alliances]],
//   days: [[{steps, sides: {alliance: {damage: {building: hit points}, marked: {building: true},
//   posts: {building: user}, deeds: {user: [{time, building, won, damage}]},
//   engaged: {building: {user, until}}}}}]]}
// player["seasonDay"]: {day, used, purchases}     player["seasonDefence"]: [[hero, cell, team], ...]
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "battle/BattleTotal.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Chats.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/LineUps.h"
#include "sample/server/Mail.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/SeasonTournament.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

// The values are the last digit of a phase code, so they have to stay below 10. A fight on day 2
// has the code 23.
enum E_Phase { LineUp = 1, Arrangement, Fight, Decided };
constexpr int Days = 4, Cities = 4, Attacks = 5;
// A day's phases, as 10 * day + phase; a unit of them takes 75 seconds.
const sample::Season s_season([] {
    // The units add up to 12, so a day takes 12 * 75 = 900 seconds. The constants below repeat
    // these lengths in seconds and must be changed together with this list.
    constexpr sample::Season::Phase OfDay[] = {{LineUp, 1}, {Arrangement, 1}, {Fight, 8}, {Decided, 2}};
    std::vector<sample::Season::Phase> all;
    for (int day = 1; day <= Days; ++day)
        for (const auto& [phase, units] : OfDay) all.push_back({10 * day + phase, units});
    return all;
}());
// These follow from the phases above: two units come before the fight (150 seconds), and eight
// make up the fight (600 seconds). A step is one round of dice attacks, and a fight has 600 / 20 =
// 30 of them.
constexpr i64 SeasonLength = 3600, DayLength = SeasonLength / Days, BeforeFight = 150, FightLength = 600, Step = 20;
constexpr int Steps = FightLength / Step;

// Splits the phase code: 23 / 10 gives day 2, and 23 % 10 gives phase 3, Fight. Days count from 1
// here, while the array season["days"] counts from 0.
int dayOf(const Server& server) { return s_season.phase(server) / 10; }
int phaseOf(const Server& server) { return s_season.phase(server) % 10; }

// ---- buildings

Row rules() { return sample::table("NewGuildBattle"); }
// The table holds several groups under the column ID: the buildings are group 1, the rewards of
// alliances and persons are groups 2 and 3.
Row buildings() { return sample::findRow(rules(), 1, "ID"); }
// Handlers test the result before they use it, because the id may come straight from a request.
Row buildingOf(int id) { return sample::findRow(buildings(), id, "BuildingID"); }
std::string idOf(Row building) { return building->Attribute("BuildingID"); }

// Damage is stored and the remaining hit points are derived. A building without an entry reads as
// damage 0 and is whole, so a side can start as an empty object, and even a null value works as an
// untouched side.
int leftOf(const Json::Value& side, Row building) {
    return std::max(number(building, "BuildingHP") - side["damage"][idOf(building)].asInt(), 0);
}

// Other values of BuildingType occur in no test here; such buildings are neither gate nor keep and
// follow the general rules of isOpen.
enum E_Type { Gate = 1, Keep };
// The city falls with its keep, whatever else still stands in it. A city without a keep in the
// table counts as fallen.
bool holds(const Json::Value& side, int city) {  // true as long as the city's keep stands
    for (Row row : buildings())
        if (number(row, "CityId") == city && number(row, "BuildingType") == Keep) return leftOf(side, row);
    return false;
}
int citiesOf(const Json::Value& side) {
    int held = 0;
    for (int city = 1; city <= Cities; ++city) held += holds(side, city);
    return held;
}
// Adds one for a building with at least one hit point left, not the hit points themselves: the &&
// turns them into true or false.
int standing(const Json::Value& side, int city = 0) {  // number of standing buildings; city 0: in all cities
    int count = 0;
    for (Row row : buildings()) count += (!city || number(row, "CityId") == city) && leftOf(side, row);
    return count;
}

// Each gate of the main city opens when another city has fallen.
bool isOpen(const Json::Value& side, Row building) {
    constexpr int All = 1;
    // A gate's own number tells which city it depends on: the gate with BuildingID 1 opens once
    // the keep of city 2 is down. Gates therefore ignore the precondition columns read below.
    if (number(building, "BuildingType") == Gate) return !holds(side, number(building, "BuildingID") + 1);
    const std::vector<int> before = sample::numbersOf(building, "AttackPrecondition");
    const auto hasFallen = [&](int id) { return !leftOf(side, buildingOf(id)); };
    // Buildings without a precondition can be attacked from the start. The test has to come before
    // the choice below, since any_of over an empty list is false and would keep such a building
    // shut for good.
    if (before.empty()) return true;
    return number(building, "PreconditionType") == All ? std::ranges::all_of(before, hasFallen)
                                                       : std::ranges::any_of(before, hasFallen);
}

// ---- fights

int damageOf(const Json::Value& side) {  // all damage that the side has suffered
    // The sum can't exceed the hit points of the buildings, because strike cuts each entry off at
    // what is left.
    int sum = 0;
    for (const Json::Value& damage : side["damage"]) sum += damage.asInt();
    return sum;
}

// An alliance and its opponent on a day. Without an opponent the day is won.
struct Sides {
    // Points into the stored season, so whatever is written through ownSide() and otherSide() is
    // kept. Both dereference this pointer, so test the object first. Don't hold it across the
    // change of a season: begin() throws the old value away.
    Json::Value* fight = nullptr;
    std::string own, other;
    explicit operator bool() const { return fight; }
    Json::Value& ownSide() const { return (*fight)["sides"][own]; }
    Json::Value& otherSide() const { return (*fight)["sides"][other]; }
    bool Wins() const {
        if (!fight) return true;
        // An alliance's score is what its opponent has suffered; no separate score is stored that
        // could drift from the damage.
        const int done = damageOf(otherSide()), suffered = damageOf(ownSide());
        // A draw goes to the id that sorts first as text, so exactly one side wins a fight. At 0
        // to 0 between alliances 9 and 10, "10" wins, since '1' sorts before '9'.
        return done > suffered || (done == suffered && own < other);
    }
};

// Takes the day from 1 to Days. The result is empty for an alliance that has no opponent on that
// day and also for one that isn't part of the season at all; callers for whom this matters ask
// divisionOf first.
Sides sidesOf(Json::Value& season, int day, int alliance) {
    const std::string own = std::to_string(alliance);
    for (Json::Value& fight : season["days"][day - 1]) {
        if (!fight["sides"].isMember(own)) continue;
        for (const std::string& other : fight["sides"].getMemberNames())
            if (other != own) return {&fight, own, other};
    }
    return {};
}

// Players' attacks and dice attacks both end here, so this is the place where damage and deeds are
// kept in step. A round won costs the building one hit point.
int strike(const Sides& sides, const std::string& user, Row building, int won, i64 time) {  // the damage
    constexpr Json::ArrayIndex Kept = 10;
    // Has to be worked out before the damage is added below. With one hit point left, three rounds
    // won give damage 1, and the deed keeps both numbers: won 3, damage 1.
    const int damage = std::min(won, leftOf(sides.otherSide(), building));
    Json::Value& suffered = sides.otherSide()["damage"][idOf(building)];
    sample::addTo(suffered, damage);
    Json::Value& deeds = sides.ownSide()["deeds"][user];
    // A user's list for a day stops at ten deeds, while the building's damage is already booked
    // above. Sums over deeds can thus be lower than damageOf, which decides the day.
    if (deeds.size() == Kept) return damage;
    Json::Value& deed = deeds.append(Json::objectValue);
    deed["time"] = Json::Int64(time);
    deed["building"] = number(building, "BuildingID");
    deed["won"] = won;
    deed["damage"] = damage;
    return damage;
}

// Marked buildings come first.
void strikeByDice(const Sides& sides, const std::vector<std::string>& folk, u32 luck, i64 time) {
    // The number of rounds is taken modulo 4, which gives 0 to 3, as in a player's attack. A draw
    // of 0 is still noted as a deed, with damage 0.
    constexpr int Most = 4;  // rounds won, from 0
    const Json::Value& other = sides.otherSide();
    std::vector<Row> targets, marked;
    for (Row row : buildings()) {
        // Filters before the marks are looked at, so a mark on a fallen or locked building doesn't
        // hold the attackers up.
        if (!leftOf(other, row) || !isOpen(other, row)) continue;
        targets.push_back(row);
        if (other["marked"][idOf(row)].asBool()) marked.push_back(row);
    }
    // If no marked building can be attacked, the whole list remains in use.
    if (!marked.empty()) targets = marked;
    // Nothing to attack or nobody to do it; the modulo operations below also need both lists
    // filled.
    if (targets.empty() || folk.empty()) return;
    // One random number serves three choices, with divisions between them so that they don't move
    // in step. With luck 1030000, 7 members and 5 targets: 1030000 % 7 picks member 6, 10618 % 5
    // picks target 3, and 103 % 4 gives 3 rounds won.
    strike(sides, folk[luck % folk.size()], targets[luck / 97 % targets.size()], int(luck / 9973 % Most), time);
}

// Plays the dice attacks that are due since the last call, up to the given number of steps. No
// timer is needed: whoever asks for the season brings it up to date. Calling it again with the
// same number changes nothing.
void catchUp(Server& server, Json::Value& season, int day, int steps) {
    // The moment at which the day's fight began, used to date the deeds. For season 10 and day 3
    // it is 36000 + 1800 + 150 = 37950, and step 2 is dated 37990.
    const i64 begun = season["season"].asInt64() * SeasonLength + (day - 1) * DayLength + BeforeFight;
    for (Json::Value& fight : season["days"][day - 1]) {
        // A new fight has no "steps" yet, which reads as 0.
        if (fight["steps"].asInt() >= steps) continue;
        const std::vector<std::string> ids = fight["sides"].getMemberNames();
        // Gathered once per fight, not per step. The list stays empty for an alliance that no
        // longer exists, and strikeByDice then does nothing for it.
        std::array<std::vector<std::string>, 2> folk;
        for (size_t side = 0; side < folk.size(); ++side)
            if (Json::Value* alliance = sample::findAlliance(server, std::stoi(ids[side])))
                for (const auto& [user, member] : sample::folk(server, *alliance)) folk[side].push_back(user);
        // The sides take turns within a step, since an attack can open or fell buildings and so
        // change the targets of later ones. Going through all steps of one side first would give
        // other results.
        for (int step = fight["steps"].asInt(); step < steps; ++step)
            for (size_t side = 0; side < folk.size(); ++side) {
                // The seed depends on the time of the step and the alliance, not on the moment of
                // the call. Catching up one step or thirty at once therefore draws the same
                // numbers.
                std::mt19937 dice(u32((begun + step) * 31 + std::stoi(ids[side])));
                strikeByDice({&fight, ids[side], ids[1 - side]}, folk[side], u32(dice()), begun + step * Step);
            }
        fight["steps"] = steps;
    }
}

// ---- the season

// Pairs the alliances of a division, each with another opponent every day.
void pairUp(const Json::Value& division, int day, Json::Value& fights) {
    // A round robin over places in the list, where day counts from 0. With four alliances, last is
    // 3, and on day 1 place 0 meets place 1 ((0 + 1) % 3 = 1) while place 2 meets the last one (2
    // * 2 % 3 = 1).
    std::vector<int> all;
    for (const Json::Value& id : division) all.push_back(id.asInt());
    // Fills an odd division up with 0, which stands for no opponent. Whoever is drawn against it
    // gets no fight that day, and Sides::Wins counts the day as won. The even size also makes last
    // odd, which the rule for the last place relies on.
    if (all.size() % 2) all.push_back(0);
    const int last = int(all.size()) - 1;
    for (int i = 0; i <= last; ++i)
        for (int k = i + 1; k <= last; ++k) {
            // The sum rule would leave one place over, the i for which 2 * i gives the day's
            // remainder, as it would have to meet itself. That place meets the last one instead.
            const bool meet = k == last ? 2 * i % last == day % last : (i + k) % last == day % last;
            if (!meet || !all[size_t(i)] || !all[size_t(k)]) continue;
            Json::Value& sides = fights.append(Json::objectValue)["sides"];
            // The empty objects matter: sidesOf finds a fight by the ids that are present under
            // "sides", and catchUp expects exactly two of them.
            for (int place : {i, k}) sides[std::to_string(all[size_t(place)])] = Json::objectValue;
        }
}

// The number counts from 1, one more than the index in season["divisions"], so that 0 is free for
// an alliance without a division.
int divisionOf(const Json::Value& season, int alliance) {  // 0: the alliance was founded later
    for (Json::ArrayIndex i = 0; i < season["divisions"].size(); ++i)
        if (std::ranges::count(season["divisions"][i], Json::Value(alliance))) return int(i) + 1;
    return 0;
}

int daysWon(Server& server, Json::Value& season, int alliance, bool isOver = false) {
    // Today counts once its fight is decided: during the fight of day 3 the last day is 2,
    // afterwards 3. When a season is being closed, the clock already shows the next one, so end
    // and pay pass isOver and get all four days.
    const int last = isOver ? Days : dayOf(server) - (phaseOf(server) < Decided);
    int won = 0;
    for (int day = 1; day <= last; ++day) won += sidesOf(season, day, alliance).Wins();
    return won;
}

struct Record {
    int damage = 0;
    Json::ArrayIndex attacks = 0;
};
Record recordOf(const Json::Value& deeds) {
    // The number of attacks is the length of the list, which strike limits.
    Record record{.attacks = deeds.size()};
    for (const Json::Value& deed : deeds) record.damage += deed["damage"].asInt();
    return record;
}

// Adds up the kept deeds of all days by user. Division 0 means all divisions. A member who changed
// between alliances of the same division has the deeds of both in one sum, and one who attacked
// without success appears with 0.
std::map<std::string, int> heroesOf(const Json::Value& season, int division) {  // members' damage
    std::map<std::string, int> all;
    for (const Json::Value& day : season["days"])
        for (const Json::Value& fight : day)
            for (const std::string& alliance : fight["sides"].getMemberNames()) {
                if (division && divisionOf(season, std::stoi(alliance)) != division) continue;
                const Json::Value& deeds = fight["sides"][alliance]["deeds"];
                for (const std::string& user : deeds.getMemberNames()) all[user] += recordOf(deeds[user]).damage;
            }
    return all;
}

Row rewardRows(int group, int division) {
    return sample::findRow(sample::findRow(rules(), group, "ID"), division, "GuildLevel");
}

// Runs when the season is over and all fights are complete, and before begin() clears the deeds it
// reads. The letters go to players who have at least one deed in the division.
void pay(Server& server, Json::Value& season) {
    enum { OfAlliances = 2, OfPersons };
    for (int division = 1; division <= int(season["divisions"].size()); ++division) {
        const std::map<std::string, int> all = heroesOf(season, division);
        for (const auto& [user, damage] : all) {
            // Members whom nobody plays get no letter, yet they remain in the list and take up
            // ranks.
            if (!sample::isPlayed(server, user)) continue;
            // Equal damage shares a rank, and the ranks after it are skipped: damage of 50, 40, 40
            // and 10 gives the ranks 1, 2, 2 and 4.
            const int rank = 1 + int(std::ranges::count_if(all, [=](const auto& one) { return one.second > damage; }));
            sample::Letter letter{.title = "The season battle is over",
                                  .body = "You came in as number %s.",
                                  .words = {std::to_string(rank)}};
            for (Row row : rewardRows(OfPersons, division)) {
                // The column must hold two numbers, the first and the last rank of the section,
                // both included.
                const std::vector<int> ranks = sample::numbersOf(row, "PlayerRankSection");
                if (ranks[0] <= rank && rank <= ranks[1]) letter.goods = row->Attribute("PlayerReward");
            }
            // Whoever has changed his alliance since keeps his own reward.
            const Json::Value* alliance = sample::allianceOf(server, user);
            // Without an alliance the id is 0, for which divisionOf gives 0; that never equals a
            // division here, as they count from 1.
            if (const int id = alliance ? (*alliance)["id"].asInt() : 0; divisionOf(season, id) == division) {
                const int won = daysWon(server, season, id, true);
                // The row is used without a test, so the table needs one for each number of
                // victories from 0 to 4 in each division.
                Row share = sample::findRow(rewardRows(OfAlliances, division), won, "GuildVictory");
                // Goods are written as a list with semicolons; the separator is left out if there
                // was no personal reward.
                letter.goods += (letter.goods.empty() ? "" : ";") + std::string(share->Attribute("GuildReward"));
                letter.body = "%s has won %s of four days, and you came in as number %s.";
                // The new words go in front of the rank, because they fill the places in the text
                // from left to right.
                letter.words.insert(letter.words.begin(), {(*alliance)["name"].asString(), std::to_string(won)});
            }
            send(server, user, letter);
        }
    }
}

// Replaces the whole stored season: divisions and all pairings are fixed here, so an alliance
// founded later has to wait for the next one.
void begin(Server& server, Json::Value& season) {
    std::vector<std::pair<i64, int>> order;  // the strongest first
    // The power is negated so that the plain sort puts the greatest first; equal ones are ordered
    // by id.
    for (const Json::Value& alliance : sample::alliances(server))
        order.emplace_back(-sample::powerOf(alliance), alliance["id"].asInt());
    std::ranges::sort(order);
    // A copy is needed, since the next line empties the value from which the first season and the
    // new champion are read.
    const Json::Value before = season;
    season = Json::objectValue;
    season["season"] = Json::Int64(s_season.number(server));
    // Carried from season to season, so that players can be shown a count from 1. On the very
    // first run it is the current number.
    season["first"] = before.get("first", season["season"]);
    // end() has left the winner under "next". If there was none, this is null and the champion's
    // fields are shown as 0 and empty.
    season["champion"] = before["next"];
    // Cuts the sorted list in two halves, the stronger one first. With five alliances, 2 * i / 5
    // gives 0, 0, 0, 1, 1, so the first division gets the odd one. A single alliance makes one
    // division.
    for (size_t i = 0; i < order.size(); ++i)
        season["divisions"][Json::ArrayIndex(2 * i / order.size())].append(order[i].second);
    // Counts from 0, as pairUp and the array expect; sidesOf takes the same days as 1 to 4.
    for (int day = 0; day < Days; ++day) {
        Json::Value& fights = season["days"].append(Json::arrayValue);
        for (const Json::Value& division : season["divisions"]) pairUp(division, day, fights);
    }
}

// Includes a fight that is still going on, unlike daysWon. A day without an opponent adds no
// damage.
int damageBy(Json::Value& season, int alliance) {
    int damage = 0;
    for (int day = 1; day <= Days; ++day)
        if (const Sides sides = sidesOf(season, day, alliance)) damage += damageOf(sides.otherSide());
    return damage;
}

// Closes the stored season in a fixed order: first the missing attacks, as they can still turn a
// day, then the rewards, then places and champion.
void end(Server& server, Json::Value& season) {
    for (int day = 1; day <= Days; ++day) catchUp(server, season, day, Steps);
    pay(server, season);
    std::vector<std::pair<std::pair<int, int>, int>> order;  // as in the ranking, at last of the first division
    // Runs from the last division to the first, so that after the loop "order" holds the first
    // division, whose winner becomes champion.
    for (Json::ArrayIndex division = season["divisions"].size(); division-- > 0;) {
        order.clear();
        // Negated numbers again, so that most days won comes first, then most damage, then the
        // lowest id.
        for (const Json::Value& id : season["divisions"][division])
            order.push_back({{-daysWon(server, season, id.asInt(), true), -damageBy(season, id.asInt())}, id.asInt()});
        std::ranges::sort(order);
        for (size_t i = 0; i < order.size(); ++i)
            sample::noteResult(server, order[i].second, sample::Contest_Season, int(i) + 1);
    }
    // Name and banner are copied, so the champion can still be shown if his alliance changes or
    // disappears later. If it has already gone, the next season has no champion.
    if (const Json::Value* champion = order.empty() ? nullptr : sample::findAlliance(server, order[0].second))
        for (const char* key : {"id", "name", "banner"}) season["next"][key] = (*champion)[key];
}

// The way to the stored season for all handlers: it changes seasons and plays due attacks before
// anything is read. Reading server.state directly would show an old state.
Json::Value& season(Server& server) {
    Json::Value& season = server.state["seasonCities"];
    // Covers the first run as well, where there is no "days" and nothing to end. If several
    // seasons have passed without a call, the stored one is ended and the ones between are never
    // played.
    if (season["season"].asInt64() != s_season.number(server)) {
        if (season.isMember("days")) end(server, season);
        begin(server, season);
    }
    const int today = dayOf(server), phase = phaseOf(server);
    // Finishes the earlier days too, as nobody may have asked during them. For finished fights
    // this is a single comparison.
    for (int day = 1; day < today; ++day) catchUp(server, season, day, Steps);
    if (phase == Decided) catchUp(server, season, today, Steps);
    // Takes the steps from the time that has passed: with 415 seconds left, (600 - 415) / 20 gives
    // 9 steps.
    if (phase == Fight) catchUp(server, season, today, int((FightLength - s_season.phaseLeft(server)) / Step));
    return season;
}

// Empty without an alliance or without an opponent today. Otherwise the fight is up to date when
// the handler sees it, because season() has caught up.
Sides today(Client& client) {
    const Json::Value* alliance = sample::allianceOf(client);
    return alliance ? sidesOf(season(client.server), dayOf(client.server), (*alliance)["id"].asInt()) : Sides{};
}

// ---- what a member has left today

Json::Value& own(Client& client) {
    Json::Value& state = client.player()["seasonDay"];
    // Numbers the days through all seasons, so that day 1 of a new season differs from day 1 of
    // the last: season 7 gives 29 to 32, and season 8 starts with 33.
    const i64 day = s_season.number(client.server) * Days + dayOf(client.server);
    // There is no reset at midnight or by timer; the counters are thrown away at the first access
    // on another day. Read "used" and "purchases" through this function for that reason.
    if (state["day"].asInt64() != day) {
        state = Json::objectValue;
        state["day"] = Json::Int64(day);
    }
    return state;
}
int attacksLeft(Client& client) {
    const Json::Value& state = own(client);
    return std::max(Attacks + state["purchases"].asInt() - state["used"].asInt(), 0);
}

// ---- defenders, as the leaders have arranged them. Other buildings get the strongest members, who may defend several.

std::vector<std::string> membersOf(const Json::Value& alliance) {
    std::vector<std::string> members = alliance["members"].getMemberNames();
    // The sort is stable and the names come in a fixed order, so equal power gives the same list
    // at each call. postsOf depends on it: the defender shown has to be the one who is then
    // fought.
    std::ranges::stable_sort(members, std::greater(),
                             [&](const std::string& user) { return alliance["members"][user]["power"].asInt64(); });
    return members;
}

// Works out who defends which building. The result isn't stored, so it follows changes in power
// and membership during the day. It is empty if the alliance is gone or has no members.
std::map<int, std::string> postsOf(Server& server, const Json::Value& side, const std::string& id) {
    std::map<int, std::string> posts;
    const Json::Value* alliance = sample::findAlliance(server, std::stoi(id));
    if (!alliance) return posts;
    const std::vector<std::string> members = membersOf(*alliance);
    size_t next = 0;
    // Without members the loop is skipped, which also keeps the modulo below from dividing by 0.
    for (Row row : members.empty() ? nullptr : buildings()) {
        const std::string arranged = side["posts"][idOf(row)].asString();
        // An arranged member who has left the alliance is replaced like an unfilled post. With
        // three members, the fourth building gets the strongest again, as 3 % 3 is 0.
        posts[number(row, "BuildingID")] =
            (*alliance)["members"].isMember(arranged) ? arranged : members[next % members.size()];
        // Counts arranged buildings too, so arranging one post doesn't shift the members at the
        // others.
        ++next;
    }
    return posts;
}

// A building is engaged while an attacker watches his rounds there; other members have to wait.
bool isEngaged(Client& client, const Json::Value& side, int building) {
    const Json::Value& engaged = side["engaged"][std::to_string(building)];
    // The entry is never deleted but simply runs out. It doesn't stop the one who made it, so he
    // can attack the building again at once.
    return engaged["until"].asInt64() > client.server.now() && engaged["user"].asString() != client.user;
}

// Spells that help the defenders of the main city: one for each number of gates that stand.
std::vector<int> helpOf(const Json::Value& side, Row building) {
    constexpr int Main = 1, Spells[] = {18, 19, 21};
    int gates = 0;
    for (Row row : buildings()) gates += number(row, "BuildingType") == Gate && leftOf(side, row);
    // Returning here when no gate stands also protects the index below, which would otherwise be
    // -1.
    if (number(building, "CityId") != Main || !gates) return {};
    // One gate gives spell 18, two give 19, three or more give 21.
    return {Spells[std::min<size_t>(size_t(gates), std::size(Spells)) - 1]};
}

using Teams = std::array<sample::tournament::Team, sample::tournament::Rounds>;
// Empty teams stand for a player who can't be found. The attack then counts the rounds as won
// without a duel.
Teams defenceOf(Server& server, const std::string& user) {
    const Json::Value* player = sample::settle(server, user);
    return player ? sample::tournament::teamsOf(*player, (*player)["seasonDefence"]) : Teams{};
}

// All heroes of the three teams, with the round in the upper half of each place.
std::vector<MSG_BATTLE_HERO_INFO> inRounds(const Teams& teams) {
    std::vector<MSG_BATTLE_HERO_INFO> all;
    for (size_t round = 0; round < teams.size(); ++round)
        for (const std::string& hero : teams[round]) {
            all.push_back(sample::heroEntry(hero));
            // Round 2 and cell 5 give 2 << 4 | 5 = 37. The rounds count from 1, and a cell has to
            // stay below 16 to fit beside them.
            all.back().place = u16((round + 1) << 4 | all.back().place);
        }
    return all;
}

// ---- messages to the player

std::vector<NGBDefender> defendersOf(Client& client) {
    std::vector<NGBDefender> all;
    for (const Json::Value& place : client.player()["seasonDefence"])
        all.push_back({.hero = u8(place[0].asUInt()), .cell = u8(place[1].asUInt()), .team = u8(place[2].asUInt())});
    return all;
}

void tell(Client& client) {
    constexpr i64 Often = 20;
    Server& server = client.server;
    Filled<MSG_RESP_NGB_SEASON_INFO> info;
    Json::Value& season = ::season(server);  // the last one is paid, also to whoever has left his alliance since
    const Json::Value* alliance = sample::allianceOf(client);
    // Players without an alliance still get a message, with its fields left as they are at the
    // start.
    if (!alliance) return client.send(info);
    const int id = (*alliance)["id"].asInt(), day = dayOf(server), division = divisionOf(season, id);
    const i64 left = s_season.phaseLeft(server);
    const Json::Value& champion = season["champion"];
    info->season = u32(s_season.number(server) - season["first"].asInt64() + 1);
    info->champion = champion["id"].asUInt();
    info->championName(champion["name"].asString());
    info->championBanner = u8(champion["banner"].asUInt());
    info->day = u8(day);
    info->phase = u8(phaseOf(server));
    info->role = u8(sample::memberOf(client)["post"].asUInt());
    // Asks for a refresh after 20 seconds at the latest, or one second after the phase ends, so
    // that the new phase has begun by then.
    info->untilRefresh = i32(std::min(left + 1, Often));
    info->secondsLeft = i32(left);
    info->alliance = id;
    info->attacks = u8(attacksLeft(client));
    info->purchases = u8(own(client)["purchases"].asUInt());
    for (const NGBDefender& defender : defendersOf(client)) info->defenders(defender);
    info->isOpen = division > 0;
    // An alliance without a division is shown as division 1; isOpen tells the two cases apart.
    info->division = u8(std::max(division, 1));
    for (int past = 1; division && past <= day - (phaseOf(server) < Decided); ++past)
        info->won |= u8(sidesOf(season, past, id).Wins() << (past - 1));
    // The division is asked first, so that a newly founded alliance isn't looked up among the
    // fights.
    const Sides sides = division ? sidesOf(season, day, id) : Sides{};
    const auto write = [&](size_t side, const Json::Value& about, const Json::Value& state, const Json::Value& enemy) {
        // The score comes from the enemy's state, where the damage done by this side is booked;
        // cities and buildings come from the side's own.
        info->score[side] = damageOf(enemy);
        info->cities[side] = u8(citiesOf(state));
        info->buildings[side] = u8(standing(state));
        info->cups[side] = division ? daysWon(server, season, about["id"].asInt()) : 0;
        info->banners[side] = u8(about["banner"].asUInt());
        info->people[side] = u8(about["members"].size());
    };
    info->name((*alliance)["name"].asString());
    // Without an opponent the empty values count as undamaged, so the alliance is shown with all
    // its cities and a score of 0.
    write(0, *alliance, sides ? sides.ownSide() : Json::Value(), sides ? sides.otherSide() : Json::Value());
    // The opponent may have been dissolved since the pairing. Its half of the message then stays
    // blank, although the fight itself goes on.
    const Json::Value* other = sides ? sample::findAlliance(server, std::stoi(sides.other)) : nullptr;
    if (other) {
        info->opponent = (*other)["id"].asInt();
        info->opponentName((*other)["name"].asString());
        write(1, *other, sides.otherSide(), sides.ownSide());
    }
    client.send(info);
}

// A short mark of what the player was last shown. The phase codes run from 11 to 44 and have two
// digits, so phase and alliance id can be joined without a separator: phase 23 and alliance 7 give
// "237".
Json::Value told(Client& client) {
    const Json::Value* alliance = sample::allianceOf(client);
    return std::to_string(s_season.phase(client.server)) + (alliance ? (*alliance)["id"].asString() : "-");
}

// Sends the whole battlefield, with place 0 for the player's own side and place 1 for the other.
void tellField(Client& client, const Sides& sides) {
    Filled<MSG_RESP_NGB_ENTER_BATTLEFIELD> field;
    for (int side : {0, 1}) {
        const Json::Value& own = side ? sides.otherSide() : sides.ownSide();
        std::pair<int, std::string> best{0, ""};
        int count = 0;
        for (const std::string& user : own["deeds"].getMemberNames()) {
            const Record record = recordOf(own["deeds"][user]);
            // Pairs compare by damage first; at equal damage the user whose id sorts last as text
            // is taken.
            best = std::max(best, {record.damage, user});
            count += record.damage;
        }
        auto& strongest = side ? field->other : field->own;
        // If nobody has done damage, the entry is left blank instead of naming someone with 0.
        if (best.first)
            strongest = {.head = sample::headOf(client.server, best.second),
                         .name = Text{sample::nameOf(client.server, best.second)},
                         .count = best.first};
        field->counts[size_t(side)] = count;
        for (int city = 1; city <= Cities; ++city) {
            auto& told = field->cities[size_t(side)][size_t(city) - 1];
            told.standing = u8(standing(own, city));
            told.isActive = holds(own, city);
            for (Row row : buildings())
                if (side && number(row, "CityId") == city && leftOf(own, row) && own["marked"][idOf(row)].asBool())
                    told.isMarked = true;
        }
    }
    client.send(field);
}

}  // namespace

FUNCTION(Function_SeasonCities) {
    // Needs an alliance but not an opponent, since unused attacks can also be exchanged during the
    // fight.
    const bool isOpen = sample::allianceOf(client) && phaseOf(client.server) == Fight;
    return {.state = u8(isOpen ? 1 : 2), .seconds = s_season.phaseLeft(client.server)};
}

ENTER(seasonCities) {
    // Remembered before sending, so that the next tick doesn't send the same state again.
    client.player()["seasonTold"] = told(client);
    tell(client);
}

TICK(seasonCities) {
    // Sends again when the phase or the alliance has changed; damage alone doesn't cause a message
    // here.
    if (client.toldPower < 0 || client.player()["seasonTold"] == told(client)) return;
    client.player()["seasonTold"] = told(client);
    tell(client);
}

ANSWER(4400) { tell(client); }

ANSWER(MSG_REQUEST_NGB_UPDATE_LINE_UP) {
    enum { Saved, Closed, BadTeams = 3 };
    const std::optional<Json::Value> teams = sample::readTeams(client, AllOf(request.heroes()));
    // The phase is tested first, so outside the line-up phase even faulty teams are answered with
    // Closed.
    const int result = phaseOf(client.server) != LineUp ? Closed : teams ? Saved : BadTeams;
    if (result == Saved) client.player()["seasonDefence"] = *teams;
    Filled<MSG_RESP_NGB_UPDATE_LINE_UP> answer({.result = u8(result)});
    // Lists what is stored now, so after a refusal the client gets the teams that still apply.
    for (const NGBDefender& defender : defendersOf(client)) answer->defenders(defender);
    client.send(answer);
}

// ---- the members

ANSWER(4405) {
    constexpr size_t Room = 17;
    const Sides sides = today(client);
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    // A member can defend several buildings but is shown with one. emplace keeps the first entry,
    // so the posts arranged by the leaders go in first; of the others the lowest building number
    // counts.
    std::map<std::string, int> places;
    if (sides) {
        const Json::Value& arranged = sides.ownSide()["posts"];
        for (const std::string& building : arranged.getMemberNames())
            places.emplace(arranged[building].asString(), std::stoi(building));
        for (const auto& [building, user] : postsOf(client.server, sides.ownSide(), sides.own))
            places.emplace(user, building);
    }
    const std::vector<std::string> members = membersOf(*alliance);
    for (size_t first = 0; first < members.size(); first += Room) {
        Filled<MSG_RESP_NGB_MEMBER_INFO> part({.isLast = first + Room >= members.size()});
        for (const std::string& user : std::span(members).subspan(first, std::min(Room, members.size() - first))) {
            const Json::Value& member = (*alliance)["members"][user];
            // A member without a post gets place 0, since looking him up in the map creates that
            // value.
            part->members({.user = std::stoll(user),
                           .head = sample::headOf(client.server, user),
                           .power = member["power"].asInt(),
                           .name = Text{member["name"].asString()},
                           .place = u16(places[user])});
        }
        client.send(part);
    }
}

ANSWER(MSG_REQUEST_NGB_MEMBER_PLACE) {
    const Sides sides = today(client);
    if (!sides || !sample::manages(client) || phaseOf(client.server) != Arrangement) return;
    // Built anew and stored as a whole, so posts missing from the request are cleared.
    Json::Value posts(Json::objectValue);
    std::set<std::string> placed;  // the strongest mustn't stand everywhere
    for (size_t i = 0; i < request.users().size(); ++i) {
        const std::string user = std::to_string(request.users()[i]);
        const int building = request.places()[i];
        // The user is noted as placed last, after the other tests. Otherwise an entry with an
        // unknown building would use up his one place. If two users are sent to the same building,
        // the later one stays.
        if (buildingOf(building) && (*sample::allianceOf(client))["members"].isMember(user) &&
            placed.insert(user).second)
            posts[std::to_string(building)] = user;
    }
    sides.ownSide()["posts"] = posts;
}

ANSWER(MSG_REQUEST_NGBBATTLELINEINFO) {
    constexpr size_t Room = 10;
    const std::string user = std::to_string(request.user);
    const Json::Value* alliance = sample::allianceOf(client);
    // Line-ups can be asked for here for members of the player's own alliance; the enemy's are
    // shown building by building in another answer.
    if (!alliance || !(*alliance)["members"].isMember(user)) return;
    const std::vector<MSG_BATTLE_HERO_INFO> heroes = inRounds(defenceOf(client.server, user));
    // Rounds up, so 23 heroes make 3 parts, and gives at least 1, so that a player without a
    // line-up is answered too.
    const size_t parts = std::max<size_t>((heroes.size() + Room - 1) / Room, 1);
    for (size_t n = 0; n < parts; ++n) {
        Filled<MSG_RESP_NGB_BATTLE_LINE_INFO> part({.user = std::stoll(user), .part = u8(n + 1), .parts = u8(parts)});
        for (size_t i = n * Room; i < std::min(heroes.size(), (n + 1) * Room); ++i) part->heroes(heroes[i]);
        client.send(part);
    }
}

// The deeds of the alliance's members on a day
static Json::Value deedsOn(Client& client, int day) {
    const Json::Value* alliance = sample::allianceOf(client);
    // The day comes from a request and is used as an index by sidesOf, so it has to be tested
    // first.
    if (!alliance || day < 1 || day > Days) return Json::objectValue;
    const Sides sides = sidesOf(season(client.server), day, (*alliance)["id"].asInt());
    return sides ? sides.ownSide()["deeds"] : Json::objectValue;
}

ANSWER(MSG_REQUEST_NGBREPORT) {
    constexpr size_t Room = 10;
    const Json::Value deeds = deedsOn(client, request.day);
    const size_t page = request.page;
    std::vector<std::pair<int, std::string>> users;
    // Damage is negated for sorting, the most first, and turned back when the entry is written.
    for (const std::string& user : deeds.getMemberNames()) users.emplace_back(-recordOf(deeds[user]).damage, user);
    std::ranges::sort(users);
    Filled<MSG_RESP_NGB_REPORT> answer;
    answer->page = u8(page);
    // Pages count from 0. One behind the end gives an empty list, which is still sent.
    for (size_t i = page * Room; i < std::min(users.size(), (page + 1) * Room); ++i) {
        const std::string& user = users[i].second;
        answer->items({.user = std::stoll(user),
                       .head = sample::headOf(client.server, user),
                       .name = Text{sample::nameOf(client.server, user)},
                       .damage = -users[i].first,
                       .attacks = u8(deeds[user].size()),
                       .hasDetails = true});
    }
    client.send(answer);
}

ANSWER(MSG_REQUEST_REPORTDETAIL) {
    const i64 user = request.user;
    Filled<MSG_RESP_NGB_REPORT_DETAIL> answer({.user = user});
    const Json::Value deeds = deedsOn(client, request.day);
    // A user without deeds reads as null, so the loop doesn't run and the answer stays empty.
    for (const Json::Value& deed : deeds[std::to_string(user)])
        answer->deeds({.time = i32(deed["time"].asInt64()),
                       .damage = u16(deed["damage"].asUInt()),
                       .rounds = u16(deed["won"].asUInt()),
                       .building = u16(deed["building"].asUInt())});
    client.send(answer);
}

// ---- the battlefield

ANSWER(4414) {
    if (const Sides sides = today(client)) tellField(client, sides);
}

ANSWER(MSG_REQUEST_NGBENTERCITY) {
    constexpr u8 Opened = 1, Locked = 2;
    const Sides sides = today(client);
    const std::string id = std::to_string(request.alliance);
    const u8 city = request.city;
    Filled<MSG_RESP_NGB_ENTER_CITY> answer({.alliance = request.alliance});
    answer->city = city;
    if (!sides || (id != sides.own && id != sides.other)) return client.send(answer);  // the client waits for an answer
    const Json::Value& side = id == sides.own ? sides.ownSide() : sides.otherSide();
    const std::map<int, std::string> posts = postsOf(client.server, side, id);
    for (Row row : buildings()) {
        if (number(row, "CityId") != city) continue;
        const int building = number(row, "BuildingID");
        NGBBuildingInfo entry{.building = u16(building),
                              .damage = u16(side["damage"][idOf(row)].asUInt()),
                              .isMarked = id == sides.other && side["marked"][idOf(row)].asBool(),
                              .isEngaged = isEngaged(client, side, building)};
        if (const auto post = posts.find(building); post != posts.end()) {
            entry.defender = std::stoll(post->second);
            entry.head = sample::headOf(client.server, post->second);
        }
        // Other buildings keep the initial state even when their precondition isn't met.
        if (number(row, "BuildingType") == Gate) entry.state = isOpen(side, row) ? Opened : Locked;
        answer->buildings(entry);
    }
    client.send(answer);
}

ANSWER(MSG_REQUEST_NGBLINRUP) {
    const Sides sides = today(client);
    const int building = request.building;
    if (!sides || !buildingOf(building)) return;
    const std::string user = postsOf(client.server, sides.otherSide(), sides.other)[building];
    // The lookup gives an empty name if the enemy has nobody to defend, and then no answer is
    // sent.
    if (user.empty()) return;
    const Teams teams = defenceOf(client.server, user);
    const Json::Value& defender = client.server.player(user);
    Filled<MSG_RESP_NGB_LINE_UP> answer({.building = u16(building)});
    for (size_t team = 0; team < teams.size(); ++team) {
        MSG_RESP_NGB_LINE_UP::Team& told = answer->teams[team];
        double power = 0;
        for (const std::string& hero : teams[team]) {
            const MSG_BATTLE_HERO_INFO record = sample::heroEntry(hero);
            if (const Json::Value* own = sample::heroOf(defender, record.id))
                power += sample::tournament::powerOfHero(*own);
            // The place is the bare cell here, without the round that inRounds adds, because the
            // teams are already separate.
            told.heroes.at(told.count++) = {.hero = record.baseId, .pet = record.pet, .cell = u8(record.place)};
        }
        told.power = u32(power);
    }
    client.send(answer);
}

ANSWER(MSG_REQUEST_NGBFOCUS) {
    const Sides sides = today(client);
    const int building = request.building;
    // The mark is written to the enemy's side, where strikeByDice looks for it. As today() has
    // played the steps due so far, it affects later dice attacks and doesn't alter past ones. Any
    // value other than 1 removes it.
    if (sides && sample::manages(client) && buildingOf(building))
        sides.otherSide()["marked"][std::to_string(building)] = request.isFocus == 1;
}

// ---- an attack: all three rounds are fought at once

static void tellTeams(Client& client, i64 user, const Teams& teams) {
    constexpr size_t Room = 10;
    const std::vector<MSG_BATTLE_HERO_INFO> heroes = inRounds(teams);
    // The first part is sent even without heroes, so that the client hears of an undefended
    // building.
    for (size_t first = 0; !first || first < heroes.size(); first += Room) {
        Filled<MSG_RESP_NGB_BATTLE_INFO> part({.user = user, .isFirst = !first});
        for (size_t i = first; i < std::min(heroes.size(), first + Room); ++i) part->heroes(heroes[i]);
        client.send(part);
    }
}

// The report lists the heroes of all rounds, one round after the other.
static void addDeeds(MSG_REQUEST_BATTLE_STATIC& all, const std::string& deeds) {
    MSG_REQUEST_BATTLE_STATIC round{};
    if (deeds.size() != sizeof round) return;  // nobody defended
    std::memcpy(&round, deeds.data(), sizeof round);
    // Adds behind the entries of earlier rounds and stops at the room of the combined report.
    // Entries and ids share one index and have to be copied together.
    for (size_t i = 0; i < round.attackerCount && all.attackerCount < all.Room; ++i) {
        all.attackers.entries[all.attackerCount] = round.attackers.entries[i];
        all.attackerIds[all.attackerCount++] = round.attackerIds[i];
    }
    for (size_t i = 0; i < round.defenderCount && all.defenderCount < all.Room; ++i) {
        all.defenders.entries[all.defenderCount] = round.defenders.entries[i];
        all.defenderIds[all.defenderCount++] = round.defenderIds[i];
    }
}

ANSWER(MSG_REQUEST_NGB_ATTACK_BUILDING) {
    enum { Begun, Closed, Engaged, Fallen, BadTeams = 7 };
    constexpr int State = 73, Map = 48;
    constexpr i64 Watched = 30;
    const Sides sides = today(client);
    const int id = request.building;
    Row building = buildingOf(id);
    const std::optional<Json::Value> places = sample::readTeams(client, AllOf(request.heroes()));
    // The order matters: the later tests use the enemy's side and the building, which exist only
    // if the first line has passed. Begun is 0, so any other result refuses the attack below.
    const int refusal = !sides || !building || phaseOf(client.server) != Fight || !attacksLeft(client) ? Closed
                        : !leftOf(sides.otherSide(), building) || !isOpen(sides.otherSide(), building) ? Fallen
                        : isEngaged(client, sides.otherSide(), id)                                     ? Engaged
                        : !places                                                                      ? BadTeams
                                                                                                       : Begun;
    Filled<MSG_RESP_NGB_ATTACK_BUILDING> answer;
    answer->result = u8(refusal);
    if (refusal) return client.send(answer);
    // The attack is spent before the rounds are fought and stays spent whatever their outcome.
    sample::addTo(own(client)["used"]);
    const std::string defender = postsOf(client.server, sides.otherSide(), sides.other)[id];
    const Teams teams = sample::tournament::teamsOf(client.player(), *places);
    const Teams others = defender.empty() ? Teams{} : defenceOf(client.server, defender);
    const i64 user = std::stoll(client.user), other = defender.empty() ? 0 : std::stoll(defender);
    // All three rounds use this one seed, and the client gets it with the answer.
    const u32 seed = u32(sample::dice()());
    const std::vector<int> help = helpOf(sides.otherSide(), building);
    // Holds the building for 30 seconds against other members, though the damage is booked at once
    // further down.
    Json::Value& engaged = sides.otherSide()["engaged"][std::to_string(id)];
    engaged["user"] = client.user;
    engaged["until"] = Json::Int64(client.server.now() + Watched);
    u8 rounds = 0;
    MSG_REQUEST_BATTLE_STATIC deeds{};
    for (size_t round = 0; round < teams.size(); ++round) {
        const sample::Duel duel{.state = State,
                                .map = Map,
                                .seed = seed,
                                .attackers = {.owner = user, .heroes = teams[round]},
                                .defenders = {.owner = other, .heroes = others[round], .spells = help}};
        // A round without defenders is won without a duel, so an undefended building costs up to
        // three hit points per attack.
        const sample::Verdict verdict = others[round].empty() ? sample::Verdict{.won = true} : decide(duel);
        const bool wins = verdict.won;
        addDeeds(deeds, verdict.deeds);
        // One bit per round, the lowest for the first: winning the first and third gives 5, while
        // "rounds" is 2.
        answer->won |= u8(wins << round);
        rounds += wins;
    }
    // Hands the combined report to the handler of message 1084, as if the client had sent it. One
    // report covers the three rounds.
    sample::answers().at(1084)(client,
                               sample::Message(std::string(reinterpret_cast<const char*>(&deeds), sizeof deeds)));
    // May be less than the rounds won if the building had fewer hit points left; the answer
    // carries this lower number.
    const int damage = strike(sides, client.user, building, rounds, client.server.now());
    // The reward is paid for the attack itself and doesn't depend on the rounds won.
    const std::vector<sample::Goods> rewards = sample::goods(rules()->Attribute("PerAtkReward"));
    sample::award(client, rewards);
    tellTeams(client, user, teams);
    tellTeams(client, other, others);
    answer->attacker = user;
    answer->defender = other;
    answer->seed = seed;
    answer->damage = damage;
    for (const sample::Goods& reward : rewards) answer->rewards(reward);
    for (const int spell : help) answer->spells(u16(spell));
    if (other) {
        answer->name(sample::nameOf(client.server, defender));
        answer->defenderHead = sample::headOf(client.server, defender);
    }
    client.send(answer);
    tell(client);
}

// ---- buying attacks, and exchanging those without a target

// False also if the other alliance is no more.
static bool hasTarget(Client& client) {
    const Sides sides = today(client);
    // There is a target as long as one keep stands, even if this player can't attack it yet.
    return sides && sample::findAlliance(client.server, std::stoi(sides.other)) && citiesOf(sides.otherSide());
}

ANSWER(MSG_REQUEST_NGBBUYCOUNT) {
    Json::Value& state = own(client);
    const int bought = state["purchases"].asInt();
    if (request.count == 1 && phaseOf(client.server) == Fight && hasTarget(client) &&
        bought < number(rules(), "NumPurchases") &&
        sample::pay(client, sample::Credit, number(rules(), "PurchasesCost"), false))
        state["purchases"] = bought + 1;
    client.send(Filled<MSG_RESP_NGB_ATTACK_NUM_BUY>(
        {.attacks = u8(attacksLeft(client)), .purchases = u8(state["purchases"].asUInt())}));
}

ANSWER(4429) {
    const int left = attacksLeft(client);
    // The opposite of buying: it works when there is nothing left to attack or no opponent today.
    if (sample::allianceOf(client) && phaseOf(client.server) == Fight && !hasTarget(client) && left) {
        std::vector<sample::Goods> rewards = sample::goods(rules()->Attribute("PerAtkReward"));
        // Gives what the unused attacks would have earned: with 3 left, each amount is tripled.
        for (sample::Goods& reward : rewards) reward.amount *= left;
        // The attacks are used up only if the goods could be delivered, so a failed delivery costs
        // nothing.
        if (sample::deliver(client, rewards)) sample::addTo(own(client)["used"], left);
    }
    client.send(Filled<MSG_RESP_NGB_ATTACK_NUM_EXCHANGE>({.attacks = u8(attacksLeft(client))}));
}

// ---- rankings

RANKING(27) {
    std::vector<sample::Ranked> all;
    const Json::Value* alliance = sample::allianceOf(client);
    const Json::Value& season = ::season(client.server);
    // Shows the player's own division. Without an alliance, or with one founded later, the
    // division is 0 and members of all divisions are listed.
    for (const auto& [user, damage] : heroesOf(season, alliance ? divisionOf(season, (*alliance)["id"].asInt()) : 0))
        all.push_back({.name = sample::nameOf(client.server, user),
                       .user = std::stoll(user),
                       .secondValue = damage,
                       .head = sample::headOf(client.server, user)});
    std::ranges::stable_sort(all, std::greater(), &sample::Ranked::secondValue);
    return all;
}

RANKING(28) {
    std::vector<sample::Ranked> all;
    Json::Value& season = ::season(client.server);
    // The field "world" carries the division here, and 0 is read as the first.
    const u8 division = std::max<u8>(request.world, 1);
    if (division > season["divisions"].size()) return all;
    for (const Json::Value& id : season["divisions"][Json::ArrayIndex(division - 1)]) {
        const Json::Value* alliance = sample::findAlliance(client.server, id.asInt());
        if (!alliance) continue;
        all.push_back({.name = "",
                       .secondName = (*alliance)["name"].asString(),
                       .user = (*alliance)["members"].isMember(client.user) ? std::stoll(client.user) : 0,
                       .value = damageBy(season, id.asInt()),
                       .secondValue = daysWon(client.server, season, id.asInt()),
                       .banner = u8((*alliance)["banner"].asUInt()),
                       .thirdValue = id.asInt()});
    }
    // Days won count before damage. Equal alliances keep the order of the division, the stronger
    // at the start of the season first.
    std::ranges::stable_sort(all, std::greater(),
                             [](const sample::Ranked& one) { return std::pair(one.secondValue, one.value); });
    return all;
}
