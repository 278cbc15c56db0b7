// The championship of heroes: a season of an hour. Players who have set up a team can be attacked; neighbours always
// can.
// player["championship"]: {season, tier: its row from 0, today: {day, battles, bought}, fought: in this season}
// player["championshipTeam"]: [[hero, cell], ...]     player["championshipReward"]: pages of the last season
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/DailyBattles.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Pages.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

// The values go to the game as they are, converted to E_ChampionshipStatus in tell(), so their
// order matters.
enum Status { Open, Locked, Waiting };
constexpr i64 DayLength = 300;
constexpr int WaitingDays = 1, Court = 16, State = 41;
constexpr size_t MostHeroes = 6;
// 9 + 2 + 1 days of 300 seconds make 3600 seconds, the whole season. Changing a phase or DayLength
// changes the hour.
const sample::Season s_season({{Open, 9}, {Locked, 2}, {Waiting, WaitingDays}}, DayLength);

// Open and Locked both count as open here: battles go on in either. Saving a team asks for the
// phase Open itself.
bool isOpen(const Server& server) { return s_season.phase(server) != Waiting; }

// ---- rows of the table that the game shows

Row settings() { return sample::table("KingDuel"); }

// Type 1 holds the tiers and type 2 the camps. The rows keep the table's order, which gives the
// tiers their numbers.
std::vector<Row> rowsOf(int type) { return sample::rowsOf(sample::findRow(settings(), type, "TypeID")); }
// Read once and then kept. A tier is an index into this list, so the last valid one is size() - 1.
const std::vector<Row>& tiers() {
    static const std::vector<Row> rows = rowsOf(1);
    return rows;
}
// at() throws for a tier outside the table; the code that changes tiers clamps them first.
int pointsOf(int tier) { return number(tiers().at(size_t(tier)), "Points"); }

// The camps take turns by season: with four rows, season 9 uses the row at index 1. A team that
// was allowed last season may therefore not be allowed now.
Row camps(const Server& server) {
    static const std::vector<Row> rows = rowsOf(2);
    return rows[size_t(s_season.number(server)) % rows.size()];
}
// A hero without a row in the table isn't allowed, nor is one marked UnFight. Of the others, those
// whose Race stands in the season's CampType may fight.
bool isAllowed(const Server& server, const Json::Value& hero) {
    const std::vector<int> allowed = sample::numbersOf(camps(server), "CampType");
    Row info = sample::infoOfHero(hero);
    return info && !number(info, "UnFight") && std::ranges::count(allowed, number(info, "Race"));
}

// ---- teams

struct Place {
    int hero, cell;
};
using Team = std::vector<Place>;

// The heroes who may fight this season, each kind once and each at a place of his own.
Team checked(const Server& server, const Json::Value& player, const Team& team) {
    // Unfit entries are left out without a word, and the rest keep their order. A caller who wants
    // all or nothing compares the sizes, as the answer that saves a team does.
    Team all;
    std::set<int> marks, cells;
    for (const Place& place : team) {
        const Json::Value* hero = sample::heroOf(player, place.hero);
        // The hero must exist, must not be lent out as helper and must be allowed this season.
        // Cells run from 1 to PointNum, and once HeroNum heroes are in, the remaining ones are
        // dropped.
        if (!hero || sample::helps(player, place.hero) || !isAllowed(server, *hero) || place.cell < 1 ||
            place.cell > number(settings(), "PointNum") || all.size() >= size_t(number(settings(), "HeroNum")))
            continue;
        // The kind is tested first. A second hero of the same kind stops there and doesn't occupy
        // his cell, which stays free for a later one.
        if (marks.insert(number(sample::infoOfHero(*hero), "Mark")).second && cells.insert(place.cell).second)
            all.push_back(place);
    }
    return all;
}

// The stored team is checked again at each reading, because heroes may have gone and camps change
// with the season. The result can be empty although a team is stored.
Team teamOf(Server& server, const std::string& user) {
    const Json::Value& player = server.player(user);
    Team team;
    for (const Json::Value& place : player["championshipTeam"]) team.push_back({place[0].asInt(), place[1].asInt()});
    // The cell is one more than the number of heroes accepted so far, so a refused hero leaves no
    // gap: if the second of three may not fight, the third gets cell 2. A player without a stored
    // team would get such a team too, so callers look at "championshipTeam" first.
    if (team.empty())  // neighbours have set no teams: their heroes fight in their order
        for (const Json::Value& hero : player["heroes"])
            team.push_back({hero["id"].asInt(), int(checked(server, player, team).size()) + 1});
    return checked(server, player, team);
}

// ---- the season

int tierOf(Server& server, const std::string& user) {
    constexpr int First = 9000;
    // A neighbour's tier follows from his number and never changes: 9010 gives 10 * 3 / 4 = 7, cut
    // to the last tier of the table.
    if (sample::isNeighbour(server, user))
        return std::clamp((std::stoi(user) - First) * 3 / 4, 0, int(tiers().size()) - 1);
    // The constant view reads missing members as null and doesn't create them, so ranking a player
    // leaves his record as it was.
    const Json::Value& state = std::as_const(server.player(user))["championship"];
    const int tier = state["tier"].asInt();
    // Somebody who hasn't been seen this season still has the old tier stored. Without halving it
    // here, he would rank by last season's 9 and not by 4 until season() runs for him.
    return state["season"].asInt64() == s_season.number(server) ? tier : tier / 2;  // as he would begin this season
}

// The reward for the player's tier at the season's end waits for him; he begins the next season half as high.
Json::Value& season(Client& client) {
    Json::Value& player = client.player();
    // This has to be a copy. kept() works on the same record and may begin it anew, and the old
    // tier is needed after that.
    const Json::Value last = player["championship"];
    Json::Value& state = s_season.kept(client.server, player["championship"]);
    // A first visit has no past season to pay for, and within one season nothing needs to change.
    // Only the first call in a new season goes on.
    if (last.isNull() || last["season"] == state["season"]) return state;
    const int tier = last["tier"].asInt();
    state["tier"] = tier / 2;
    // The pages follow the tier before halving: who ended on tier 7 gets the Value of row 7 and
    // begins on 3. They are added to what he hasn't fetched yet, and a season without a battle
    // brings none.
    if (last["fought"].asBool()) sample::addTo(player["championshipReward"], number(tiers().at(size_t(tier)), "Value"));
    return state;
}

// The day's record lies inside the season's, so season() comes first and the counters are taken
// from the current season.
Json::Value& day(Client& client) { return s_season.keptToday(client.server, season(client)["today"]); }
// Today's count belongs to the season's record. "championshipBattles" lies beside it in the
// player, so a new season doesn't clear it.
sample::DailyBattles battles(Client& client) {
    return {day(client)["battles"], client.player()["championshipBattles"], number(settings(), "BattleNum")};
}
// The list of prices also sets the limit: with five prices and two purchases, three are left.
int purchasesLeft(Client& client) {
    return int(sample::numbersOf(settings(), "NumPrice").size()) - day(client)["bought"].asInt();
}

// The tier is taken when the list is made, so the sort doesn't work it out again for each
// comparison.
struct Champion {
    std::string user;
    int tier;
};

std::vector<Champion> champions(Server& server) {  // the best first
    std::vector<Champion> all;
    // Neighbours are in without a stored team, players only with one. The stored entry is enough
    // here, even if none of its heroes may fight this season; opponentOf() sorts those out.
    for (const std::string& user : sample::everybody(server))
        if (sample::isNeighbour(server, user) || !server.player(user)["championshipTeam"].empty())
            all.push_back({user, tierOf(server, user)});
    // The sort is stable, so champions on the same tier keep the order in which everybody() names
    // them.
    std::ranges::stable_sort(all, std::greater(), &Champion::tier);
    return all;
}

std::string nameOf(Server& server, const std::string& user) {
    return server.player(user).get("name", "Traveller").asString();
}

void tell(Client& client) {
    const Server& server = client.server;
    const int phase = s_season.phase(server);
    // This comes before the rest because it may close the last season: it halves the tier and adds
    // the reward that is told further down.
    const Json::Value& state = season(client);
    const std::vector<Champion> all = champions(client.server);
    // The time runs to the end of the battles, not of the season: with 700 seconds left, 300
    // belong to the waiting day and 400 are told.
    Filled<MSG_RESP_HERO_CHAMPIONSHIP_INFO> info(
        {.time = phase == Waiting ? 0 : u32(s_season.left(server) - WaitingDays * DayLength)});
    // The names that follow must match this count, so each is sent only if the list is long
    // enough.
    info->nameCount = u8(std::min<size_t>(all.size(), 3));
    if (all.size() > 0) info->first(nameOf(client.server, all[0].user));
    if (all.size() > 1) info->second(nameOf(client.server, all[1].user));
    if (all.size() > 2) info->third(nameOf(client.server, all[2].user));
    // Without this test teamOf() would put the player's heroes in their order, and the game would
    // show a team that he never set up.
    if (!client.player()["championshipTeam"].empty())
        for (const Place& place : teamOf(client.server, client.user))
            info->team({.hero = u16(place.hero), .cell = u16(place.cell)});
    info->camps = number(camps(server), "SeasonOrder");
    info->segment = pointsOf(state["tier"].asInt());
    info->rank = u32(sample::rankOf(all, client.user, &Champion::user));
    info->reward = client.player()["championshipReward"].asUInt();
    info->season = u32(sample::countedFrom(client.server.state["championship"]["first"], s_season.number(server)));
    // While line-ups are locked the next time is told as 0; in the other phases it is what is left
    // of the phase.
    info->nextTime = phase == Locked ? 0 : u32(s_season.phaseLeft(server));
    info->status = E_ChampionshipStatus(phase);
    info->map = Court;
    info->battles = u8(battles(client).left());
    info->purchases = u8(purchasesLeft(client));
    client.send(info);
}

// ---- battles

struct Side {
    // A robot has -1 here, as no player stands behind it. Its head stays empty.
    i64 user = 0;
    std::string name;
    int tier = 0;
    HeadInfo head{};
    std::vector<std::string> heroes{};  // heroes in the referee's form
};

// teamOf() returns only heroes that checked() has found in this player, so the pointer from
// heroOf() can be followed here.
Side sideOf(Server& server, const std::string& user) {
    const Json::Value& player = server.player(user);
    Side side{std::stoll(user), nameOf(server, user), tierOf(server, user), sample::headOf(player)};
    for (const Place& place : teamOf(server, user))
        side.heroes.push_back(
            sample::battleHero(player, *sample::heroOf(player, place.hero), place.cell, sample::Told_Levels));
    return side;
}

// Where no opponent is about as good, a robot fights: with as many heroes as the player's, and as strong.
Side robot(Client& client, int tier) {
    constexpr int FirstName = 949110, Names = 3;
    // The name is a number as text, chosen by tier: tier 4 gives 949110 + 1.
    Side side{-1, std::to_string(FirstName + tier % Names), tier};
    for (const Place& place : teamOf(client.server, client.user)) {
        const Json::Value& hero = *sample::heroOf(client.player(), place.hero);
        // Each monster copies the base, skill level and cell of one hero, one level lower but not
        // below 1: level 30 becomes 29, level 1 stays 1. They are numbered from 1.
        side.heroes.push_back(sample::monster(hero["base"].asInt(), int(side.heroes.size()) + 1,
                                              std::max(sample::levelOfHero(hero) - 1, 1), sample::skillLevelOf(hero),
                                              place.cell));
    }
    return side;
}

Side opponentOf(Client& client) {
    constexpr int Near = 3;
    const int tier = tierOf(client.server, client.user);
    std::vector<Champion> near = champions(client.server);
    // A player on tier 10 can meet tiers 7 to 13. He himself is left out, and so is everybody
    // whose team has nobody allowed this season.
    std::erase_if(near, [&](const Champion& one) {
        return one.user == client.user || std::abs(one.tier - tier) > Near || teamOf(client.server, one.user).empty();
    });
    // This also guards the next line, where a remainder by zero would be undefined.
    if (near.empty()) return robot(client, tier);
    return sideOf(client.server, near[sample::dice()() % near.size()].user);
}

ChampionshipHero fighterEntry(const MSG_BATTLE_HERO_INFO& hero) {
    return {.id = u8(hero.id),
            .position = u8(hero.place),
            .baseId = hero.baseId,
            .level = hero.level,
            .skillLevel = hero.skillLevel,
            .talent = hero.talent,
            .pet = hero.pet,
            .petLevel = hero.petLevel,
            .petSkillLevel = hero.petSkillLevel,
            .inscriptionLevel = hero.inscriptionLevel,
            .protectorLevel = hero.protectorLevel,
            .campStarLevel = hero.campStarLevel,
            .petTalent = hero.petTalent,
            .topLevel = hero.topLevel,
            .fateLevel = hero.fateLevel,
            .superPetGrade = hero.superPetGrade,
            .runes = hero.runes,
            .superPetAttributes = hero.superPetAttributes,
            .skin = hero.skin,
            .soulArms = sample::armsWithSkill(hero),
            .petAdd = hero.petAdd};
}

// One message carries one side. fight() sends two with the same seed, and only the second has
// begins set.
Message battle(const Side& side, u32 seed, bool begins) {
    Filled<MSG_RESP_HERO_CHAMPIONSHIP_BATTLE> told({.seed = seed});
    told->side = {.user = side.user,
                  .name = Text{side.name},
                  .segment = pointsOf(side.tier),
                  .head = side.head,
                  .count = u8(side.heroes.size())};
    // The heroes are packed as text for the referee, so each is unpacked before it is put into the
    // game's form.
    for (size_t i = 0; i < side.heroes.size(); ++i) told->heroes(i, fighterEntry(sample::heroEntry(side.heroes[i])));
    told->map = Court;
    told->isBattle = true;
    told->begins = begins;
    return told;
}

// The battle counts from here on, whatever the player sees of it.
void fight(Client& client) {
    constexpr int Buff = 52;
    // Both sides are read before the tier changes, so the messages show the tiers on which the
    // battle was fought.
    const Side own = sideOf(client.server, client.user), other = opponentOf(client);
    // The referee and both messages get this one seed. With different ones, the battle that the
    // game shows could end otherwise than the one that counts.
    const u32 seed = sample::dice()();
    const bool won = sample::decide({.state = State,
                                     .map = Court,
                                     .seed = seed,
                                     .attackers = {.owner = own.user, .heroes = own.heroes, .spells = {Buff}},
                                     .defenders = {.owner = other.user, .heroes = other.heroes}})
                         .won;
    Json::Value& state = season(client);
    const int before = state["tier"].asInt();
    // A win is one tier up, a defeat one down, and both ends hold: on tier 0 a defeat leaves the
    // player on 0.
    const int tier = std::clamp(before + (won ? 1 : -1), 0, int(tiers().size()) - 1);
    // The list has an entry at 0 for a win and at 2 for a defeat, so it needs three or more.
    const int chips = sample::numbersOf(settings(), "HeroChip")[won ? 0 : 2];
    state["tier"] = tier;
    // season() looks at this mark when the next season begins and pays no reward without it.
    state["fought"] = true;
    battles(client).fight();
    change(client, sample::HeroClips, chips);
    // The opponent goes first and the player's own side last, as the second message is the one
    // that begins the battle.
    client.send(battle(other, seed, false));
    client.send(battle(own, seed, true));
    Filled<MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT> report(
        {.segment = pointsOf(tier), .segmentBefore = pointsOf(before), .reward = chips});
    report->result = won ? 1 : -1;
    client.send(report);
}

}  // namespace

// Games close it when this time is over, and battles go on while line-ups are locked.
FUNCTION(Function_Championship) {
    // Nothing is left until Waiting while the court waits. Then the state is 2, and the seconds
    // count to the end of that phase.
    const i64 left = s_season.until(client.server, Waiting);
    return {.state = u8(left ? 1 : 2),
            .count = battles(client).left(),
            .seconds = left ? left : s_season.phaseLeft(client.server)};
}

// The game hears when the court opens and closes, and when a day brings new battles.
TICK(championship) {
    struct Told {
        bool isOpen;
        int day;
    };
    static std::map<std::string, Told> s_told;
    const Told now{isOpen(client.server), s_season.day(client.server)};
    // On a player's first tick try_emplace stores the present state and exchange hands the same
    // back. Nothing differs then, and nothing is sent until something changes.
    const Told before = std::exchange(s_told.try_emplace(client.user, now).first->second, now);
    // This runs the registered answer to 6166 with an empty request, as if the game had asked for
    // it.
    if (before.isOpen != now.isOpen) sample::answers().at(6166)(client, Message(6166, 16));
    // Only players who have a season's record hear of the new day; the others haven't come to the
    // championship yet.
    if (before.day != now.day && client.player().isMember("championship")) tell(client);
}

ANSWER(3650) { tell(client); }

ANSWER(MSG_REQUEST_HEROCHAMPIONSHIPBATTLE) {
    const Filled<MSG_RESP_HERO_CHAMPIONSHIP_BATTLE> refused({.isRefused = true});
    if (!isOpen(client.server)) return client.send(refused);
    // One request serves two purposes: to attack, which is possible in both open phases, or to
    // save a team, which needs the phase Open.
    if (request.attacks) {
        // A team must be stored, since teamOf() would otherwise make one up, and at least one of
        // its heroes must be allowed this season.
        const bool canFight = battles(client).left() > 0 && !client.player()["championshipTeam"].empty() &&
                              !teamOf(client.server, client.user).empty();
        return canFight ? fight(client) : client.send(refused);
    }
    Team sent;
    for (const auto [hero, cell] : request.team())
        if (sent.size() < MostHeroes) sent.push_back({hero, cell});
    const Team team = checked(client.server, client.player(), sent);
    // The team is saved whole or not at all. If one hero was unfit, the sizes differ, and the
    // stored team stays as it was.
    if (s_season.phase(client.server) != Open || team.empty() || team.size() != sent.size())
        return client.send(refused);
    // This makes sure that the player has a season's record, by which the tick knows whom to tell
    // of a new day.
    season(client);
    Json::Value& kept = client.player()["championshipTeam"] = Json::arrayValue;
    Filled<MSG_RESP_HERO_CHAMPIONSHIP_BATTLE> saved;
    for (const Place& place : team) {
        // The count gives the place of the next entry and grows with it, so the answer ends with
        // the right number of heroes.
        saved->heroes(saved->side.count++, {.id = u8(place.hero), .position = u8(place.cell)});
        Json::Value& entry = kept.append(Json::arrayValue);
        entry.append(place.hero);
        entry.append(place.cell);
    }
    client.send(saved);
}

ANSWER(MSG_REQUEST_HEROCHAMPIONSHIPBUYNUM) {
    enum { Bought, Closed, TooLittleCredit, NoMore };
    const std::vector<int> prices = sample::numbersOf(settings(), "NumPrice");
    const size_t bought = size_t(day(client)["bought"].asInt());
    // The order matters: pay() comes last, so nothing is paid when the court is closed or the
    // purchases are used up. The test before it also keeps prices[bought] within the list.
    const int refusal = !isOpen(client.server)                                ? Closed
                        : bought >= prices.size()                             ? NoMore
                        : !pay(client, sample::Credit, prices[bought], false) ? TooLittleCredit
                                                                              : Bought;
    if (!refusal) {
        // Two counters grow: today's purchases, which choose the next price, and the battles
        // bought.
        day(client)["bought"] = int(bought) + 1;
        sample::addTo(battles(client).bought);
    }
    client.send(Filled<MSG_RESP_HERO_CHAMPIONSHIP_BUY_NUM>(
        {.refusal = u8(refusal), .battles = u8(battles(client).left()), .purchases = u8(purchasesLeft(client))}));
}

ANSWER(3656) {
    // Called for its effect: a season that has just ended adds its pages before they are read.
    season(client);
    const int pages = client.player()["championshipReward"].asInt();
    // The entry goes before the pages are given, so a second request finds 0 and is answered with
    // a 1 in byte 16.
    client.player().removeMember("championshipReward");
    if (pages) change(client, sample::HeroClips, pages);
    client.send(Message(3657, 20).set<u8>(16, !pages));
}

ANSWER(MSG_REQUEST_HEROCHAMPIONSHIPUSERRANKINFO) {
    enum { All, Alliance };
    std::vector<Champion> all = champions(client.server);
    if (request.tab == Alliance) {
        const Json::Value* own = allianceOf(client);
        // Without an alliance everybody is removed, and the tab is empty. The rank and the total
        // below are taken from the list after this, so they count within the alliance.
        std::erase_if(all, [&](const Champion& one) { return !own || !(*own)["members"].isMember(one.user); });
    }
    const u32 page = request.page;
    Filled<MSG_RESP_CHAMPIONSHIP_RANKINFO> answer({.segment = pointsOf(season(client)["tier"].asInt()),
                                                   .rank = sample::rankOf(all, client.user, &Champion::user),
                                                   .page = i32(page),
                                                   .total = i32(all.size())});
    for (const Champion& one : sample::pageOf(all, page))
        answer->rows({.name = Text{nameOf(client.server, one.user)}, .segment = pointsOf(one.tier)});
    client.send(answer);
}
