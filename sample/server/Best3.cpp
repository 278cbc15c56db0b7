// Best of three: the referee fights all rounds at once, and the client is told one after the other.
// player["best3"]: {season, score, battles, refreshes, opponents: [users]}, anew with each season
// player["best3Teams"]: [[[hero, cell], ...], ...]     player["best3Reward"]: credits of the last season
// player["best3Duel"]: as Rounds.h has it
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Referee.h"
#include "sample/server/Rounds.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;

namespace {

enum Phase { Fights = 1, Rest = 2 };
constexpr i64 Minute = 60;
const sample::Season s_season({{Fights, 10}, {Rest, 1}}, Minute);

constexpr size_t Rounds = 3, MostHeroes = 5, Opponents = 5, TeamSize = 172, HeroSize = 28;
constexpr int State = 33, Map = 15, OfTheRing = 53;  // a spell, cast in each round

bool isOpen(const Server& server) { return s_season.phase(server) == Fights; }

// ---- levels and ranks, by the table that the game shows

Row settings() { return sample::table("BestOfThree")->FirstChildElement("Config"); }

int levelOf(int score) {
    int level = 0;
    for (Row row : sample::rowsOf(sample::table("BestOfThree"), "Level")) {
        const int end = number(row, "MaxScore");
        if (!end || end > score) return level;
        ++level;
    }
    return 0;
}

Row infoOf(int level) {
    Row row = sample::table("BestOfThree")->FirstChildElement("Level");
    while (row && number(row, "Id") != level) row = row->NextSiblingElement("Level");
    return row;
}

int creditOf(int level, int rank) {
    Row info = infoOf(level);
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

// Whoever hasn't set his teams is a neighbour whom nobody plays: his heroes take turns.
Teams teamsOf(const Json::Value& player) {
    Teams teams;
    const Json::Value& kept = player["best3Teams"];
    for (Json::ArrayIndex i = 0; i < std::min<size_t>(kept.size(), Rounds); ++i)
        for (const Json::Value& place : kept[i]) teams[i].push_back({place[0].asInt(), place[1].asInt()});
    if (!kept.empty()) return teams;
    constexpr int Cells[] = {2, 4, 6, 7, 9};
    size_t next = 0;
    for (const Json::Value& hero : player["heroes"]) {
        Team& team = teams[next++ % Rounds];
        if (team.size() < MostHeroes) team.push_back({hero["id"].asInt(), Cells[team.size()]});
    }
    return teams;
}

// ---- the season

Json::Value& own(Server& server, Json::Value& player) { return s_season.kept(server, player["best3"]); }

int scoreOf(Server& server, const std::string& user) {
    constexpr int First = 9000, OfEach = 14;
    if (sample::isNeighbour(server, user)) return OfEach * (std::stoi(user) - First);
    const Json::Value& state = server.player(user)["best3"];
    return state["season"].asInt64() == s_season.number(server) ? state["score"].asInt() : 0;
}

struct Contender {
    std::string user;
    int score;
};

// The best first; ranks are counted among those of one level.
std::vector<Contender> contenders(Server& server, int level = -1) {
    std::vector<Contender> all;
    for (const std::string& user : sample::everybody(server)) {
        if (!sample::isNeighbour(server, user) && server.player(user)["best3Teams"].empty()) continue;
        const int score = scoreOf(server, user);
        if (level < 0 || levelOf(score) == level) all.push_back({user, score});
    }
    std::ranges::stable_sort(all, std::greater(), &Contender::score);
    return all;
}

int rankOf(Client& client) {  // 0: he has no teams yet
    const std::vector<Contender> all = contenders(client.server, levelOf(scoreOf(client.server, client.user)));
    const auto found = std::ranges::find(all, client.user, &Contender::user);
    return found == all.end() ? 0 : int(found - all.begin()) + 1;
}

// What his place in the last season is worth waits for him. Whoever leaves it there until the next one ends is sent it.
void settleSeason(Client& client) {
    Json::Value& player = client.player();
    const Json::Value last = player["best3"];
    if (last.isNull() || last["season"].asInt64() == s_season.number(client.server)) return;
    constexpr const char* Waiting = "best3Reward";
    if (const int before = player[Waiting].asInt())
        send(client.server, client.user,
             {.title = "Best of three",
              .body = "You left your reward in the ring. Here it is.",
              .goods = "10,0," + std::to_string(before)});
    player[Waiting] = last["battles"].asInt() ? creditOf(last["level"].asInt(), last["rank"].asInt()) : 0;
    own(client.server, player);
}

Json::Value& season(Client& client) {
    settleSeason(client);
    return own(client.server, client.player());
}

// So that a season is paid by what it ended with, also when he comes back much later
void noteRank(Client& client) {
    Json::Value& state = season(client);
    state["level"] = levelOf(state["score"].asInt());
    state["rank"] = rankOf(client);
}

FUNCTION(20) {
    const bool open = isOpen(client.server);
    return {.state = u8(open ? 1 : 2),
            .count = number(settings(), "BattleNumberMax") - season(client)["battles"].asInt(),
            .seconds = s_season.phaseLeft(client.server)};
}

// ---- opponents: five of those who are about as good, other players before the neighbours

void chooseOpponents(Client& client) {
    constexpr size_t Near = 12;
    const int score = scoreOf(client.server, client.user);
    std::vector<Contender> all = contenders(client.server);
    std::erase_if(all, [&](const Contender& one) { return one.user == client.user; });
    std::ranges::stable_sort(all, {}, [=](const Contender& one) { return std::abs(one.score - score); });
    all.resize(std::min(all.size(), Near));
    std::ranges::shuffle(all, sample::dice());
    std::ranges::stable_partition(all,
                                  [&](const Contender& one) { return !sample::isNeighbour(client.server, one.user); });
    Json::Value& chosen = season(client)["opponents"] = Json::arrayValue;
    for (size_t i = 0; i < std::min(all.size(), Opponents); ++i) chosen.append(all[i].user);
}

void writeOpponents(Client& client, Message& message, size_t count, size_t first) {
    constexpr size_t Size = 56;
    if (season(client)["opponents"].empty()) chooseOpponents(client);
    const Json::Value chosen = season(client)["opponents"];
    message.set<u8>(count, u8(chosen.size()));
    for (Json::ArrayIndex i = 0; i < chosen.size(); ++i) {
        const std::string user = chosen[i].asString();
        const Json::Value& player = client.server.player(user);
        const size_t at = first + Size * i;
        message.set<i64>(at, std::stoll(user)).text(at + 8, 32, player.get("name", "Traveller").asString());
        message.set<u32>(at + 44, u32(scoreOf(client.server, user)))
            .set<u32>(at + 48, u32(sample::battlePower(player)));
        message.set(at + 52, sample::headOf(player));
    }
}

// ---- heroes in messages

struct Blocks {
    Message& message;
    size_t teams, pets;
};

void writeTeams(const Json::Value& player, const Teams& teams, const Blocks& to, Message* skins = nullptr,
                size_t skinsAt = 0) {
    constexpr size_t PetsSize = 148, PetSize = 24, SkinsSize = 292, SkinSize = 48;
    for (size_t i = 0; i < Rounds; ++i) {
        u8 count = 0, petCount = 0;
        for (const Place& place : teams[i]) {
            const Json::Value* hero = sample::heroOf(player, place.hero);
            if (!hero || count == MostHeroes) continue;
            const Message record(sample::battleHero(player, *hero, place.cell));
            const size_t at = to.teams + TeamSize * i + 4 + HeroSize * count;
            to.message.set<i32>(at, (*hero)["exp"].asInt()).set<u32>(at + 4, (*hero)["skillExp"].asUInt());
            to.message.set<u16>(at + 8, record.get<u16>(6)).set<u16>(at + 10, record.get<u16>(8));
            for (size_t rune = 0; rune < 4; ++rune)
                to.message.set<u16>(at + 12 + 2 * rune, record.get<u16>(32 + 2 * rune));
            to.message.set<u8>(at + 20, u8(place.cell)).set<u8>(at + 21, u8(place.hero));
            to.message.set<u8>(at + 22, record.get<u8>(23)).set<u8>(at + 23, record.get<u8>(18));
            to.message.set<u8>(at + 24, record.get<u8>(16)).set<u8>(at + 25, record.get<u8>(22));
            to.message.set<u16>(at + 26, record.get<u16>(10));
            if (to.pets && record.get<u16>(26)) {
                const size_t pet = to.pets + PetsSize * i + 4 + PetSize * petCount++;
                to.message.set<u32>(pet, record.get<u8>(24)).set<u16>(pet + 4, record.get<u16>(26));
                to.message.set<u16>(pet + 6, record.get<u8>(25)).set<u16>(pet + 8, u16(place.hero));
                to.message.set<u16>(pet + 10, record.get<u16>(28)).set<u8>(pet + 12, record.get<u8>(19));
                to.message.bytes().replace(pet + 14, 8, record.bytes(), 40, 8);
            }
            if (skins) {
                const size_t skin = skinsAt + SkinsSize * i + 4 + SkinSize * count;
                skins->bytes().replace(skin, 44, record.bytes(), 48, 44);
                skins->set<u8>(skin + 46, u8(place.hero)).set<u8>(skinsAt + SkinsSize * i, u8(count + 1));
            }
            ++count;
        }
        to.message.set<u8>(to.teams + TeamSize * i, count);
        if (to.pets) to.message.set<u8>(to.pets + PetsSize * i, petCount);
    }
}

// Only who stands where is taken from a message. Nobody fights twice, in whatever look, and no team is empty.
std::optional<Teams> readTeams(Client& client, const Message& request, size_t first) {
    Teams teams;
    std::set<int> marks;
    for (size_t i = 0; i < Rounds; ++i) {
        const size_t at = first + TeamSize * i, count = request.get<u8>(at);
        if (!count || count > MostHeroes) return {};
        std::set<int> cells;
        for (size_t k = 0; k < count; ++k) {
            const int cell = request.get<u8>(at + 4 + HeroSize * k + 20),
                      id = request.get<u8>(at + 4 + HeroSize * k + 21);
            const Json::Value* hero = sample::heroOf(client.player(), id);
            Row info = hero ? sample::infoOfHero(*hero) : nullptr;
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
            side.heroes.push_back(sample::battleHero(player, *hero, place.cell));
    return side;
}

Json::Value& duel(Client& client) { return client.player()["best3Duel"]; }

void finish(Client& client, const Json::Value& rounds) {
    constexpr int Consolation = 5, Least = 15, Most = 60, Reputation = 20;
    const int won = int(std::ranges::count(rounds, Json::Value(true)));
    Json::Value& state = season(client);
    const int score = state["score"].asInt();
    const int ahead = scoreOf(client.server, duel(client)["opponent"].asString()) - score;
    const int gain = won < 2 ? Consolation : std::clamp(30 + ahead / 10, Least, Most);
    const int reputation = Reputation * won * (100 + number(infoOf(levelOf(score)), "Addition")) / 100;

    tellResult(client, Message(2819, 16).set<i32>(8, gain).set<u32>(12, u32(reputation)), rounds);
    state["score"] = score + gain;
    change(client, sample::Reputation, reputation);
    client.player().removeMember("best3Duel");
    noteRank(client);
    if (won < 2) return;
    chooseOpponents(client);
    Message refreshed(2821, 304);
    writeOpponents(client, refreshed, 20, 24);
    client.send(refreshed.set<i32>(16, score + gain));
}

}  // namespace

// ---- the season and the teams

ANSWER(2801) {
    client.send(Message(2802, 8).set<u32>(4, isOpen(client.server) ? u32(s_season.phaseLeft(client.server)) : 0));
}

ANSWER(2803) {
    noteRank(client);
    const Json::Value state = season(client);
    Message info(2804, 312);
    info.set<u8>(4, !isOpen(client.server)).set<i64>(8, std::stoll(client.user)).set<i32>(16, rankOf(client));
    info.set<i32>(20, state["score"].asInt()).set<i32>(24, client.player()["best3Reward"].asInt());
    info.set<u8>(28, u8(levelOf(state["score"].asInt())));
    info.set<u8>(29, u8(state["battles"].asUInt())).set<u8>(30, u8(state["refreshes"].asUInt()));
    writeOpponents(client, info, 31, 32);
    client.send(info);
}

ANSWER(2805) {
    Message teams(2806, 976);
    if (!client.player()["best3Teams"].empty()) writeTeams(client.player(), teamsOf(client.player()), {teams, 16, 0});
    client.send(teams.set<i64>(8, std::stoll(client.user)));
}

ANSWER(2807) {
    enum { Saved, Closed, Invalid };
    const std::optional<Teams> teams = readTeams(client, request, 52);
    Message answer(2808, 532);
    if (!teams) return client.send(answer.set<u8>(4, Invalid));
    Json::Value& kept = client.player()["best3Teams"] = Json::arrayValue;
    for (const Team& team : *teams) {
        Json::Value& places = kept.append(Json::arrayValue);
        for (const Place& place : team) {
            Json::Value& entry = places.append(Json::arrayValue);
            entry.append(place.hero);
            entry.append(place.cell);
        }
    }
    writeTeams(client.player(), *teams, {answer, 16, 0});
    client.send(answer);
}

// ---- opponents and ranks

static bool isOffered(Client& client, const std::string& user) {
    return std::ranges::count(season(client)["opponents"], Json::Value(user)) > 0;
}

ANSWER(2809) {
    enum { Told, Closed, Gone };
    const std::string user = std::to_string(request.get<i64>(16));
    Message answer(2810, 984);
    if (!isOpen(client.server)) return client.send(answer.set<u8>(4, Closed));
    if (!isOffered(client, user)) return client.send(answer.set<u8>(4, Gone));
    Teams teams = teamsOf(client.server.player(user));
    for (Team& team : teams) std::ranges::sort(team, {}, &Place::cell);
    writeTeams(client.server.player(user), teams, {answer, 24, 540});
    client.send(answer);
}

ANSWER(2811) {
    enum { Refreshed, Closed, NoMore };
    Message answer(2812, 304);
    Json::Value& state = season(client);
    if (!isOpen(client.server)) return client.send(answer.set<u8>(4, Closed));
    if (state["refreshes"].asInt() >= number(settings(), "RefreshNumberMax"))
        return client.send(answer.set<u8>(4, NoMore));
    sample::addTo(state["refreshes"]);
    chooseOpponents(client);
    writeOpponents(client, answer, 16, 24);
    client.send(answer);
}

ANSWER(2813) {
    constexpr u32 Page = 10;
    constexpr u8 NoSuchPage = 2;
    const int score = season(client)["score"].asInt(), level = levelOf(score);
    const std::vector<Contender> all = contenders(client.server, level);
    const u32 page = request.get<u32>(16);
    Message answer(2814, 400);
    if (page && page >= (all.size() + Page - 1) / Page) return client.send(answer.set<u8>(4, NoSuchPage));
    answer.set<u8>(5, u8(level)).set<u32>(12, u32(score)).set<u32>(32, page).set<u32>(36, u32(all.size()));
    for (size_t i = 0; i < Page && page * Page + i < all.size(); ++i) {
        const Contender& one = all[page * Page + i];
        answer.text(40 + 36 * i, 32, client.server.player(one.user).get("name", "Traveller").asString());
        answer.set<u32>(72 + 36 * i, u32(one.score));
    }
    client.send(answer);
}

ANSWER(2823) {
    settleSeason(client);
    Json::Value& waiting = client.player()["best3Reward"];
    const int credit = waiting.asInt();
    if (!credit) return client.send(Message(2824, 20).set<u8>(4, 1));
    waiting = 0;
    change(client, sample::Credit, credit);
    client.send(Message(2824, 20).set<u32>(16, u32(credit)));
}

// ---- the rounds

ANSWER(2826) {
    enum { Begun, Closed, NoMore, Gone, Invalid, Busy };
    const std::string opponent = std::to_string(request.get<i64>(16));
    if (beginAgain(client, duel(client), opponent)) return;
    const std::optional<Teams> teams = readTeams(client, request, 24);
    Json::Value& state = season(client);
    const bool isOver = state["battles"].asInt() >= number(settings(), "BattleNumberMax");
    const int refusal = !isOpen(client.server)         ? Closed
                        : isOver                       ? NoMore
                        : !isOffered(client, opponent) ? Gone
                        : !teams                       ? Invalid
                                                       : Begun;
    Message begun(2827, 992);
    if (refusal) return client.send(begun.set<u8>(4, u8(refusal)));
    sample::addTo(state["battles"]);

    const Json::Value& other = client.server.player(opponent);
    Teams others = teamsOf(other);
    std::ranges::shuffle(others, sample::dice());  // nobody knows in which order they come
    Message defenders(2816, 976), defendersSkins(2846, 892), skins(2850, 900);
    writeTeams(other, others, {defenders, 16, 532}, &defendersSkins, 16);
    writeTeams(client.player(), *teams, {begun, 32, 548}, &skins, 24);
    begun.set<i64>(16, std::stoll(opponent));
    const auto wins = [&](size_t round, u32 seed) {
        sample::Duel duel{.state = State,
                          .map = Map,
                          .seed = seed,
                          .attackers = lineUp(client.player(), std::stoll(client.user), (*teams)[round]),
                          .defenders = lineUp(other, std::stoll(opponent), others[round])};
        duel.attackers.spells = {OfTheRing};
        return sample::decide(duel).won;
    };
    beginRounds(client, duel(client), opponent, wins,
                {Message(2836, 418), defendersSkins, defenders, Message(2840, 426), skins, begun});
}

SHOWN(best3) { return showRound(client, duel(client), gaveUp, false, finish); }

// A battle that was left alone brings nothing.
ENTER(best3) {
    client.player().removeMember("best3Duel");
    settleSeason(client);
}

// The game hears when the ring opens and closes.
TICK(best3) {
    static std::map<std::string, int> s_told;
    const int phase = s_season.phase(client.server);
    const auto [told, isFirst] = s_told.emplace(client.user, phase);
    if (std::exchange(told->second, phase) == phase) return;
    if (phase == Rest && !client.player()["best3"].isNull()) noteRank(client);
    sample::answers().at(6166)(client, Message(6166, 16));
}

// A medal brings one more duel.
USE(67) {
    Json::Value& state = season(client);
    const int battles = state["battles"].asInt();
    if (count != 1 || battles < 1) return false;
    state["battles"] = battles - 1;
    client.send(Message(2828, 18).set<u8>(16, u8(battles - 1)).set<u8>(17, u8(state["refreshes"].asUInt())));
    return true;
}
