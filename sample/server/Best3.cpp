// Best of three: the referee fights all rounds at once, and the client is told one after the other.
// player["best3"]: {season, score, battles, refreshes, opponents: [users]}, anew with each season
// player["best3Teams"]: [[[hero, cell], ...], ...]     player["best3Reward"]: credits of the last season
// player["best3Duel"]: as Rounds.h has it
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/RoomFighters.h"
#include "sample/server/Rounds.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;

namespace {

enum Phase { Fights = 1, Rest = 2 };
constexpr i64 Minute = 60;
// A season lasts eleven minutes: ten of fights and one of rest.
const sample::Season s_season({{Fights, 10}, {Rest, 1}}, Minute);

// As many opponents are chosen as the message has places for, so the two cannot drift apart.
constexpr size_t Rounds = 3, MostHeroes = 5, Opponents = std::tuple_size_v<Best3Opponents>;
constexpr int State = 33, Map = 15, OfTheRing = 53;  // a spell, cast in each round

bool isOpen(const Server& server) { return s_season.phase(server) == Fights; }

// ---- levels and ranks, by the table that the game shows

Row settings() { return sample::table("BestOfThree")->FirstChildElement("Config"); }

int levelOf(int score) {
    // Goes up a level for each MaxScore that the score has reached; 0 there means no end. With
    // ends of 1000, 2000 and 0, a score of 999 is level 0, 1000 is 1 and 2500 is 2.
    int level = 0;
    for (Row row : sample::rowsOf(sample::table("BestOfThree"), "Level")) {
        const int end = number(row, "MaxScore");
        if (!end || end > score) return level;
        ++level;
    }
    return 0;
}

Row infoOf(int level) {
    // Rows are found by Id, so the Ids have to match the count from 0 that levelOf() returns. Null
    // if there is none.
    Row row = sample::table("BestOfThree")->FirstChildElement("Level");
    while (row && number(row, "Id") != level) row = row->NextSiblingElement("Level");
    return row;
}

int creditOf(int level, int rank) {
    Row info = infoOf(level);
    // Rank 1 is the best, so HighRank is the smaller number of the two, and a LowRank of 0 leaves
    // the row open below. A rank that no row holds earns 0.
    for (Row row : info)
        if (number(row, "HighRank") <= rank && (!number(row, "LowRank") || number(row, "LowRank") >= rank))
            return number(row, "Credit");
    return 0;
}

// ---- everybody's teams

struct Place {
    int hero, cell;
};
using Team = std::vector<Place>;
using Teams = std::array<Team, Rounds>;

// Neighbours, whom nobody plays, have set no teams: their heroes take turns.
Teams teamsOf(const Json::Value& player) {
    Teams teams;
    const Json::Value& kept = player["best3Teams"];
    for (Json::ArrayIndex i = 0; i < std::min<size_t>(kept.size(), Rounds); ++i)
        for (const Json::Value& place : kept[i]) teams[i].push_back({place[0].asInt(), place[1].asInt()});
    if (!kept.empty()) return teams;
    constexpr int Cells[] = {2, 4, 6, 7, 9};
    // Hero by hero the teams take turns: the first goes to team 0, the second to team 1, and the
    // seventh is the third of team 0 and gets cell 6. Once a team has five, further heroes are
    // dropped.
    size_t next = 0;
    for (const Json::Value& hero : player["heroes"]) {
        Team& team = teams[next++ % Rounds];
        if (team.size() < MostHeroes) team.push_back({hero["id"].asInt(), Cells[team.size()]});
    }
    return teams;
}

// ---- the season

Json::Value& own(Server& server, Json::Value& player) { return s_season.kept(server, player["best3"], {"score"}); }

int scoreOf(Server& server, const std::string& user, i64 season) {
    // A neighbour has a fixed score by his number, the same in each season: 9050 has 4 * 50 = 200.
    constexpr int First = 9000, OfEach = 4;
    if (sample::isNeighbour(server, user)) return OfEach * (std::stoi(user) - First);
    // as_const keeps the look at another player from creating an empty record in his state.
    return sample::recordOf(std::as_const(server.player(user))["best3"], season)["score"].asInt();
}
int scoreOf(Server& server, const std::string& user) { return scoreOf(server, user, s_season.number(server)); }

struct Rival {
    std::string user;
    int score;
};

// Players by their scores in a season, the best first; ranks are counted among those of one level.
std::vector<Rival> rivals(Server& server, i64 season, int level = -1) {
    std::vector<Rival> all;
    for (const std::string& user : sample::everybody(server)) {
        // A player who has set no teams cannot be fought, so he is neither ranked nor offered.
        if (!sample::isNeighbour(server, user) && server.player(user)["best3Teams"].empty()) continue;
        const int score = scoreOf(server, user, season);
        if (level < 0 || levelOf(score) == level) all.push_back({user, score});
    }
    // Stable, so equal scores keep the order of everybody().
    std::ranges::stable_sort(all, std::greater(), &Rival::score);
    return all;
}

int rankOf(Client& client, i64 season) {  // 0: the player has no teams yet
    const int level = levelOf(scoreOf(client.server, client.user, season));
    return sample::rankOf(rivals(client.server, season, level), client.user, &Rival::user);
}

// The reward for the last season's final place waits for the player, and is sent as a letter when the next season ends,
// too.
void settleSeason(Client& client) {
    Json::Value& player = client.player();
    // A copy, because own() below begins the new season's record in its place.
    const Json::Value last = player["best3"];
    // Nothing to settle for a player without a record or in a season that is still running. Later
    // calls in the same season end here.
    if (last.isNull() || last["season"].asInt64() == s_season.number(client.server)) return;
    constexpr const char* Waiting = "best3Reward";
    // The one place for a waiting reward is about to be overwritten, so an older one goes out by
    // mail first.
    if (const int before = player[Waiting].asInt())
        send(client.server, client.user,
             {.title = "Best of Three",
              .body = "You left your reward in the ring. Here it is.",
              .goods = "10,0," + std::to_string(before)});
    const int score = last["score"].asInt();
    // The old rank must be found before own() replaces the record, from which rivals() reads the
    // old score. A score of 0 earns nothing.
    player[Waiting] = score ? creditOf(levelOf(score), rankOf(client, last["season"].asInt64())) : 0;
    own(client.server, player);
    client.send(Filled<MSG_RESP_BEST3_WIN_REFRESH>());  // who lacks opponents asks anew before he sees the ring
}

Json::Value& season(Client& client) {
    // The way to the present record: reading best3 through own() alone would skip the reward of
    // the season before.
    settleSeason(client);
    return own(client.server, client.player());
}

FUNCTION(Function_BestOfThree) {
    const bool open = isOpen(client.server);
    return {.state = u8(open ? 1 : 2),
            .count = number(settings(), "BattleNumberMax") - season(client)["battles"].asInt(),
            .seconds = s_season.phaseLeft(client.server)};
}

// ---- opponents: five with about the same score, players before neighbours

void chooseOpponents(Client& client) {
    constexpr size_t Near = 12;
    const int score = scoreOf(client.server, client.user);
    // Of the others the twelve nearest in score are kept and shuffled, then players go before
    // neighbours, and the first five are taken. So the choice varies, yet a player among the
    // twelve is preferred.
    std::vector<Rival> all = rivals(client.server, s_season.number(client.server));
    std::erase_if(all, [&](const Rival& one) { return one.user == client.user; });
    std::ranges::stable_sort(all, {}, [=](const Rival& one) { return std::abs(one.score - score); });
    // min keeps resize from adding empty rivals when there are fewer than twelve.
    all.resize(std::min(all.size(), Near));
    std::ranges::shuffle(all, sample::dice());
    std::ranges::stable_partition(all, [&](const Rival& one) { return !sample::isNeighbour(client.server, one.user); });
    Json::Value& chosen = season(client)["opponents"] = Json::arrayValue;
    for (size_t i = 0; i < std::min(all.size(), Opponents); ++i) chosen.append(all[i].user);
}

void fillOpponents(Client& client, auto& told) {
    // Opponents are chosen when they are first needed; a list that is there stays until a win, a
    // refresh or a new season.
    if (season(client)["opponents"].empty()) chooseOpponents(client);
    const Json::Value chosen = season(client)["opponents"];
    for (const Json::Value& one : chosen) {
        const std::string user = one.asString(), name = client.server.player(user).get("name", "Traveller").asString();
        const Json::Value& player = client.server.player(user);
        Best3Opponent& entry = told.opponents.at(told.opponentCount++);
        entry = {.user = std::stoll(user),
                 .score = u32(scoreOf(client.server, user)),
                 .power = u32(sample::battlePower(player)),
                 .head = sample::headOf(player)};
        name.copy(entry.name.data(), entry.name.size());
    }
}

// ---- heroes in messages

std::string fighter(const Json::Value& player, const Json::Value& hero, const Place& place) {
    // Messages and referee both take a hero from here, so what the client is shown is what fights.
    return sample::battleHero(player, hero, place.cell, sample::Told_Levels);
}

struct Entries {
    // One line-up in four parts, since the messages carry pets, skins and arms apart from the
    // heroes.
    Best3Teams teams{};
    std::array<Best3Pets, Rounds> pets{};
    std::array<Best3Skins, Rounds> skins{};
    std::array<Best3SoulArms, Rounds> arms{};
};

Entries entriesOf(const Json::Value& player, const Teams& teams) {
    Entries all;
    for (size_t i = 0; i < Rounds; ++i)
        for (const Place& place : teams[i]) {
            const Json::Value* hero = sample::heroOf(player, place.hero);
            // A hero that the player no longer has is left out, and count then stays below the
            // size of the team.
            if (!hero || all.teams[i].count == MostHeroes) continue;
            const MSG_BATTLE_HERO_INFO known = sample::heroEntry(fighter(player, *hero, place));
            all.teams[i].heroes[all.teams[i].count++] = {.exp = (*hero)["exp"].asInt(),
                                                         .skillExp = (*hero)["skillExp"].asUInt(),
                                                         .baseId = known.baseId,
                                                         .talent = known.talent,
                                                         .runes = known.runes,
                                                         .cell = u8(place.cell),
                                                         .id = u8(place.hero),
                                                         .inscriptionLevel = known.inscriptionLevel,
                                                         .campStarLevel = known.campStarLevel,
                                                         .fateLevel = known.fateLevel,
                                                         .protectorLevel = known.protectorLevel,
                                                         .topLevel = known.topLevel};
            // Skins and arms get an entry for each hero told, pets just for those who have one, so
            // a pet's entry needs its hero's id.
            all.skins[i].skins[all.skins[i].count++] = {
                .add = known.skin, .petAdd = known.petAdd, .hero = u8(place.hero)};
            all.arms[i].arms[all.arms[i].count++] = sample::armsWithSkill(known);
            if (known.pet)
                all.pets[i].pets[all.pets[i].count++] = {.skillExp = sample::skillExpOfPet(player, known.pet),
                                                         .baseId = known.pet,
                                                         .level = known.petLevel,
                                                         .hero = u16(place.hero),
                                                         .talent = known.petTalent,
                                                         .grade = known.superPetGrade,
                                                         .attributes = known.superPetAttributes};
        }
    return all;
}

// Checks the line-ups of a request: no hero fights twice, in whatever look, and no team is empty.
std::optional<Teams> readTeams(Client& client, const Best3Teams& sent) {
    Teams teams;
    // Marks are collected over all three teams, cells anew for each: a hero in two looks with the
    // same Mark is refused even in different teams, while cell 5 may be used in each team.
    std::set<int> marks;
    for (size_t i = 0; i < Rounds; ++i) {
        const Best3Lineup& team = sent[i];
        if (!team.count || team.count > MostHeroes) return {};
        std::set<int> cells;
        for (size_t k = 0; k < team.count; ++k) {
            const int cell = team.heroes[k].cell, id = team.heroes[k].id;
            const Json::Value* hero = sample::heroOf(client.player(), id);
            Row info = hero ? sample::infoOfHero(*hero) : nullptr;
            // The order counts: info is tested before it is read, and each insert both records the
            // value and reports a duplicate by false.
            if (!info || number(info, "UnFight") || cell < 1 || cell > 9 || !cells.insert(cell).second ||
                !marks.insert(number(info, "Mark")).second)
                return {};
            teams[i].push_back({id, cell});
        }
    }
    return teams;
}

// ---- the duel

sample::LineUp lineUp(const Json::Value& player, i64 owner, const Team& team) {
    sample::LineUp side{.owner = owner};
    for (const Place& place : team)
        if (const Json::Value* hero = sample::heroOf(player, place.hero))
            side.heroes.push_back(fighter(player, *hero, place));
    return side;
}

void finish(Client& client, const Json::Value& rounds) {
    constexpr int Consolation = 5, Least = 15, Most = 60, Reputation = 20;
    const int won = int(std::ranges::count(rounds, Json::Value(true)));
    Json::Value& state = season(client);
    const int score = state["score"].asInt();
    // Must be read before the duel is removed below. It is above 0 when the opponent stands
    // higher.
    const int ahead = scoreOf(client.server, duelOf(client, "best3")["opponent"].asString()) - score;
    // With two rounds won, an opponent 200 ahead brings 30 + 20 = 50 and one 200 behind 10, raised
    // to 15. From 300 ahead the gain stays at 60. A lost duel still brings 5.
    const int gain = won < 2 ? Consolation : std::clamp(30 + ahead / 10, Least, Most);
    // Paid by rounds won, also in a lost duel: two rounds with an Addition of 25 give 20 * 2 * 125
    // / 100 = 50.
    const int reputation = Reputation * won * (100 + number(infoOf(levelOf(score)), "Addition")) / 100;

    Filled<MSG_RESP_BEST3_BATTLE_RESULT> result({.score = gain, .reputation = u32(reputation)});
    result->won = sample::roundsWon(rounds);
    client.send(result);
    state["score"] = score + gain;
    change(client, sample::Reputation, reputation);
    client.player().removeMember("best3Duel");
    if (won < 2) return;
    // After the new score is stored, so that the opponents are near it. After a defeat the old
    // ones stay.
    chooseOpponents(client);
    Filled<MSG_RESP_BEST3_WIN_REFRESH> refreshed({.score = score + gain});
    fillOpponents(client, *refreshed);
    client.send(refreshed);
}

}  // namespace

// ---- the season and the teams

ANSWER(2801) {
    // Outside the fights the answer is 0, not the time until the next ones.
    const u32 seconds = isOpen(client.server) ? u32(s_season.phaseLeft(client.server)) : 0;
    client.send(Filled<MSG_RESP_BEST3_REMAIN_TIME>({.seconds = seconds}));
}

ANSWER(2803) {
    const Json::Value state = season(client);
    Filled<MSG_RESP_BEST3_INFO> told({.user = std::stoll(client.user),
                                      .rank = rankOf(client, s_season.number(client.server)),
                                      .score = state["score"].asInt(),
                                      .reward = client.player()["best3Reward"].asInt(),
                                      .level = u8(levelOf(state["score"].asInt())),
                                      .battles = u8(state["battles"].asUInt()),
                                      .refreshes = u8(state["refreshes"].asUInt())});
    // The result says that the ring is closed, but the rest is filled in all the same.
    told->result = !isOpen(client.server);
    fillOpponents(client, *told);
    client.send(told);
}

ANSWER(2805) {
    Filled<MSG_RESP_BEST3_GET_LINEUP> told({.user = std::stoll(client.user)});
    if (!client.player()["best3Teams"].empty())
        told->teams = entriesOf(client.player(), teamsOf(client.player())).teams;
    client.send(told);
}

ANSWER(MSG_REQUEST_BEST3SETLINEUP) {
    enum { Saved, Closed, Invalid };
    // The phase is not asked, so teams can also be set during the rest. Teams are replaced as a
    // whole, and an invalid request leaves the old ones.
    const std::optional<Teams> teams = readTeams(client, request.teams);
    if (!teams) return client.send(Filled<MSG_RESP_BEST3_SET_LINEUP>({.result = Invalid}));
    Json::Value& kept = client.player()["best3Teams"] = Json::arrayValue;
    for (const Team& team : *teams) {
        Json::Value& places = kept.append(Json::arrayValue);
        for (const Place& place : team) {
            Json::Value& entry = places.append(Json::arrayValue);
            entry.append(place.hero);
            entry.append(place.cell);
        }
    }
    client.send(Filled<MSG_RESP_BEST3_SET_LINEUP>({.teams = entriesOf(client.player(), *teams).teams}));
}

// ---- opponents and ranks

static bool isOffered(Client& client, const std::string& user) {
    // Line-ups are shown and duels begun against players on the client's own list alone, whatever
    // number it sends.
    return std::ranges::count(season(client)["opponents"], Json::Value(user)) > 0;
}

ANSWER(MSG_REQUEST_BEST3OPPONENTLINEUP) {
    enum { Told, Closed, Gone };
    const std::string user = std::to_string(request.opponent);
    const auto refuse = [&](u8 why) { client.send(Filled<MSG_RESP_BEST3_OPPONENT_LINEUP>({.result = why})); };
    if (!isOpen(client.server)) return refuse(Closed);
    if (!isOffered(client, user)) return refuse(Gone);
    Teams teams = teamsOf(client.server.player(user));
    for (Team& team : teams) std::ranges::sort(team, {}, &Place::cell);
    const Entries all = entriesOf(client.server.player(user), teams);
    client.send(Filled<MSG_RESP_BEST3_OPPONENT_LINEUP>({.teams = all.teams, .pets = all.pets}));
}

ANSWER(2811) {
    enum { Refreshed, Closed, NoMore };
    Filled<MSG_RESP_BEST3_REFRESH> told;
    Json::Value& state = season(client);
    if (!isOpen(client.server))
        told->result = Closed;
    else if (state["refreshes"].asInt() >= number(settings(), "RefreshNumberMax"))
        told->result = NoMore;
    if (told->result) return client.send(told);
    // Counted after the refusals, so a refused request uses up nothing.
    sample::addTo(state["refreshes"]);
    chooseOpponents(client);
    fillOpponents(client, *told);
    client.send(told);
}

ANSWER(MSG_REQUEST_BEST3RANKING) {
    constexpr u32 Page = 10;
    constexpr u8 NoSuchPage = 2;
    const int score = season(client)["score"].asInt(), level = levelOf(score);
    const std::vector<Rival> all = rivals(client.server, s_season.number(client.server), level);
    const u32 page = request.page;
    // 25 players make (25 + 9) / 10 = 3 pages, numbered 0 to 2. Page 0 is answered even when the
    // list is empty.
    if (page && page >= (all.size() + Page - 1) / Page)
        return client.send(Filled<MSG_RESP_BEST3_RANKING>({.result = NoSuchPage}));
    Filled<MSG_RESP_BEST3_RANKING> told({.page = page, .total = u32(all.size())});
    told->level = u8(level);
    told->ownScore = u32(score);
    for (size_t i = 0; i < Page && page * Page + i < all.size(); ++i) {
        const Rival& one = all[page * Page + i];
        told->rows[i].score = u32(one.score);
        const std::string name = client.server.player(one.user).get("name", "Traveller").asString();
        name.copy(told->rows[i].name.data(), told->rows[i].name.size());
    }
    client.send(told);
}

ANSWER(2823) {
    // The season may have ended since the last request, and its reward must be put aside before it
    // is fetched.
    settleSeason(client);
    Json::Value& waiting = client.player()["best3Reward"];
    const int credit = waiting.asInt();
    if (!credit) return client.send(Filled<MSG_RESP_BEST3_REWARD>({.result = 1}));
    // Emptied before the payment, so that the same credits cannot be fetched twice.
    waiting = 0;
    change(client, sample::Credit, credit);
    client.send(Filled<MSG_RESP_BEST3_REWARD>({.credit = u32(credit)}));
}

// ---- the rounds

ANSWER(MSG_REQUEST_BEST3BATTLE) {
    enum { Begun, Closed, NoMore, Gone, Invalid, Busy };
    const std::string opponent = std::to_string(request.opponent);
    // When beginAgain() takes the request, nothing is checked or counted here a second time.
    if (beginAgain(client, "best3", opponent)) return;
    const std::optional<Teams> teams = readTeams(client, request.teams);
    Json::Value& state = season(client);
    const bool isOver = state["battles"].asInt() >= number(settings(), "BattleNumberMax");
    // The first reason that holds is told, in this order; Begun is 0 and lets the duel go on.
    const int refusal = !isOpen(client.server)         ? Closed
                        : isOver                       ? NoMore
                        : !isOffered(client, opponent) ? Gone
                        : !teams                       ? Invalid
                                                       : Begun;
    if (refusal) return client.send(Filled<MSG_RESP_BEST3_BATTLE_WITH_LINEUP>({.result = u8(refusal)}));
    // Counted at the start, so a duel that the player leaves costs a battle as well.
    sample::addTo(state["battles"]);

    const Json::Value& other = client.server.player(opponent);
    Teams others = teamsOf(other);
    std::ranges::shuffle(others, sample::dice());  // so that the order of the teams stays a secret
    // Taken after the shuffle, so that the teams told are in the order in which they fight.
    const Entries attackers = entriesOf(client.player(), *teams), defenders = entriesOf(other, others);
    Filled<MSG_RESP_BEST3_BATTLE_WITH_LINEUP> begun({.opponent = std::stoll(opponent)});
    begun->teams = attackers.teams;
    begun->pets = attackers.pets;
    // Decides one round, team against team of the same number. It holds references to the
    // variables here and must not be called after this handler has ended.
    const auto wins = [&](size_t round, u32 seed) {
        sample::Duel duel{.state = State,
                          .map = Map,
                          .seed = seed,
                          .attackers = lineUp(client.player(), std::stoll(client.user), (*teams)[round]),
                          .defenders = lineUp(other, std::stoll(opponent), others[round])};
        // The attackers' side alone gets the spell.
        duel.attackers.spells = {OfTheRing};
        return sample::decide(duel).won;
    };
    beginRounds(client, "best3", opponent, wins,
                {Filled<MSG_RESP_BEST3_BATTLE_OPPONENT_EX>({.arms = defenders.arms}),
                 Filled<MSG_RESP_BEST3_BATTLE_OPPONENT_HEROADDATTR>({.skins = defenders.skins}),
                 Filled<MSG_RESP_BEST3_BATTLE_OPPONENT>({.teams = defenders.teams, .pets = defenders.pets}),
                 Filled<MSG_RESP_BEST3_BATTLE_WITH_LINEUP_EX>({.arms = attackers.arms}),
                 Filled<MSG_RESP_BEST3_BATTLE_WITH_LINEUP_HEROADDATTR>({.skins = attackers.skins}), begun});
}

SHOWN(best3) { return showRound(client, "best3", gaveUp, false, finish); }

// A battle that the player left brings nothing.
ENTER(best3) {
    // The battle was counted when it began and is not given back.
    client.player().removeMember("best3Duel");
    settleSeason(client);
}

// The game hears when the ring opens and closes.
TICK(best3) {
    static std::map<std::string, int> s_told;
    const int phase = s_season.phase(client.server);
    // The first tick for a user stores the phase, so exchange finds it unchanged and nothing is
    // sent; later ticks speak up just when it differs.
    const auto [told, isFirst] = s_told.emplace(client.user, phase);
    if (std::exchange(told->second, phase) == phase) return;
    // Runs the answer to message 6166 as if the client had asked for it.
    sample::answers().at(6166)(client, Message(6166, 16));
}

// A medal brings one more duel.
USE(67) {
    Json::Value& state = season(client);
    const int battles = state["battles"].asInt();
    // False while no battle has been used, as the count must not fall below 0. With 3 used, one
    // medal makes it 2.
    if (count != 1 || battles < 1) return false;
    state["battles"] = battles - 1;
    client.send(
        Filled<MSG_RESP_BEST3_SYN_NUMBER>({.battles = u8(battles - 1), .refreshes = u8(state["refreshes"].asUInt())}));
    return true;
}
