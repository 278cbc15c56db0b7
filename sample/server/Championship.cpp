// The championship of heroes: a season of an hour. Whoever has set up a team can be attacked; neighbours always can.
// player["championship"]: {season, tier: its row from 0, day: {day, battles, bought}, fought: in this season}
// player["championshipTeam"]: [[hero, cell], ...]     player["championshipReward"]: pages of the last season
#include "sample/server/Alliance.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;

namespace {

enum Status { Open, Locked, Waiting };
constexpr i64 DayLength = 300;
constexpr int WaitingDays = 1, Court = 16, State = 41;
constexpr size_t MostHeroes = 6, SideSize = 704, HeroSize = 108;
const sample::Season s_season({{Open, 9}, {Locked, 2}, {Waiting, WaitingDays}}, DayLength);

bool isOpen(const Server& server) { return s_season.phase(server) != Waiting; }

// ---- the table that the game shows

Row settings() { return sample::table("KingDuel"); }

std::vector<Row> rowsOf(int type) { return sample::rowsOf(sample::findRow(settings(), type, "TypeID")); }
const std::vector<Row>& tiers() {
    static const std::vector<Row> rows = rowsOf(1);
    return rows;
}
int pointsOf(int tier) { return number(tiers().at(size_t(tier)), "Points"); }

Row camps(const Server& server) {
    static const std::vector<Row> rows = rowsOf(2);
    return rows[size_t(s_season.number(server)) % rows.size()];
}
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

// Only who may fight this season, each kind once and each at a place of his own.
Team checked(const Server& server, const Json::Value& player, const Team& team) {
    Team all;
    std::set<int> marks, cells;
    for (const Place& place : team) {
        const Json::Value* hero = sample::heroOf(player, place.hero);
        if (!hero || !isAllowed(server, *hero) || place.cell < 1 || place.cell > number(settings(), "PointNum") ||
            all.size() >= size_t(number(settings(), "HeroNum")))
            continue;
        if (marks.insert(number(sample::infoOfHero(*hero), "Mark")).second && cells.insert(place.cell).second)
            all.push_back(place);
    }
    return all;
}

Team teamOf(Server& server, const std::string& user) {
    const Json::Value& player = server.player(user);
    Team team;
    for (const Json::Value& place : player["championshipTeam"]) team.push_back({place[0].asInt(), place[1].asInt()});
    if (team.empty())  // a neighbour's heroes come as they are
        for (const Json::Value& hero : player["heroes"])
            team.push_back({hero["id"].asInt(), int(checked(server, player, team).size()) + 1});
    return checked(server, player, team);
}

// ---- the season

int tierOf(Server& server, const std::string& user) {
    constexpr int First = 9000;
    if (sample::isNeighbour(server, user))
        return std::clamp((std::stoi(user) - First) * 3 / 4, 0, int(tiers().size()) - 1);
    return server.player(user)["championship"]["tier"].asInt();
}

// What his tier was worth at the season's end waits for him; he begins the next one half as high.
Json::Value& season(Client& client) {
    Json::Value& player = client.player();
    const Json::Value last = player["championship"];
    Json::Value& state = s_season.kept(client.server, player["championship"]);
    if (last.isNull() || last["season"] == state["season"]) return state;
    const int tier = last["tier"].asInt();
    state["tier"] = tier / 2;
    if (last["fought"].asBool()) sample::addTo(player["championshipReward"], number(tiers().at(size_t(tier)), "Value"));
    return state;
}

Json::Value& day(Client& client) { return s_season.keptToday(client.server, season(client)["today"]); }
int battlesLeft(Client& client) {
    return number(settings(), "BattleNum") + day(client)["bought"].asInt() - day(client)["battles"].asInt();
}
int purchasesLeft(Client& client) {
    return int(sample::numbersOf(settings(), "NumPrice").size()) - day(client)["bought"].asInt();
}

struct Contender {
    std::string user;
    int tier;
};

std::vector<Contender> contenders(Server& server) {  // the best first
    std::vector<Contender> all;
    for (const std::string& user : sample::everybody(server))
        if (sample::isNeighbour(server, user) || !server.player(user)["championshipTeam"].empty())
            all.push_back({user, tierOf(server, user)});
    std::ranges::stable_sort(all, std::greater(), &Contender::tier);
    return all;
}

int rankOf(const std::vector<Contender>& all, const std::string& user) {  // 0: he isn't among them
    const auto found = std::ranges::find(all, user, &Contender::user);
    return found == all.end() ? 0 : int(found - all.begin()) + 1;
}

std::string nameOf(Server& server, const std::string& user) {
    return server.player(user).get("name", "Traveller").asString();
}

void tell(Client& client) {
    const Server& server = client.server;
    const int phase = s_season.phase(server);
    const Json::Value& state = season(client);
    const std::vector<Contender> all = contenders(client.server);
    Message info(3651, 168);
    info.set<u32>(4, phase == Waiting ? 0 : u32(s_season.left(server) - WaitingDays * DayLength));
    for (size_t i = 0; i < 3 && i < all.size(); ++i) {
        info.text(16 + 32 * i, 31, nameOf(client.server, all[i].user));
        info.set<u8>(165, u8(i + 1));
    }
    u8 count = 0;
    if (!client.player()["championshipTeam"].empty())
        for (const Place& place : teamOf(client.server, client.user)) {
            info.set<u16>(112 + 4 * count, u16(place.hero)).set<u16>(114 + 4 * count, u16(place.cell));
            ++count;
        }
    info.set<i32>(136, number(camps(server), "SeasonOrder")).set<i32>(140, pointsOf(state["tier"].asInt()));
    info.set<u32>(144, u32(rankOf(all, client.user)))
        .set<u32>(148, client.player()["championshipReward"].asUInt())
        .set<u32>(152, u32(s_season.number(server) % 1000));
    info.set<u32>(156, phase == Locked ? 0 : u32(s_season.phaseLeft(server)));
    info.set<u8>(160, u8(phase)).set<u8>(161, Court);
    info.set<u8>(162, u8(std::max(battlesLeft(client), 0))).set<u8>(163, u8(purchasesLeft(client)));
    client.send(info.set<u8>(166, count));
}

// ---- battles

struct Side {
    i64 user = 0;
    std::string name;
    int tier = 0;
    HeadInfo head{};
    std::vector<std::string> heroes{};  // as the referee has them
};

Side sideOf(Server& server, const std::string& user) {
    const Json::Value& player = server.player(user);
    Side side{std::stoll(user), nameOf(server, user), tierOf(server, user), sample::headOf(player)};
    for (const Place& place : teamOf(server, user))
        side.heroes.push_back(sample::battleHero(player, *sample::heroOf(player, place.hero), place.cell));
    return side;
}

// Where nobody is about as good, somebody made of straw is: as many heroes as the user's, and as strong.
Side robot(Client& client, int tier) {
    constexpr int FirstName = 949110, Names = 3;
    Side side{-1, std::to_string(FirstName + tier % Names), tier};
    for (const Place& place : teamOf(client.server, client.user)) {
        const Json::Value& hero = *sample::heroOf(client.player(), place.hero);
        side.heroes.push_back(sample::monster(hero["base"].asInt(), int(side.heroes.size()) + 1,
                                              std::max(sample::levelOfHero(hero) - 1, 1), sample::skillLevelOf(hero),
                                              place.cell));
    }
    return side;
}

Side opponentOf(Client& client) {
    constexpr int Near = 3;
    const int tier = tierOf(client.server, client.user);
    std::vector<Contender> near = contenders(client.server);
    std::erase_if(near, [&](const Contender& one) {
        return one.user == client.user || std::abs(one.tier - tier) > Near || teamOf(client.server, one.user).empty();
    });
    if (near.empty()) return robot(client, tier);
    return sideOf(client.server, near[sample::dice()() % near.size()].user);
}

void writeHero(Message& message, size_t at, const std::string& bytes) {
    const Message from(bytes);
    const auto copy = [&](size_t to, size_t first, size_t size) {
        message.bytes().replace(at + to, size, bytes, first, size);
    };
    message.set<u8>(at, from.get<u8>(4)).set<u8>(at + 1, from.get<u8>(0));
    copy(2, 6, 2);   // the row of the hero table
    copy(4, 20, 2);  // level and skill level
    copy(6, 8, 2);   // talent
    copy(8, 26, 2);  // pet
    message.set<u8>(at + 10, from.get<u8>(25)).set<u8>(at + 11, from.get<u8>(24)).set<u8>(at + 12, from.get<u8>(23));
    message.set<u8>(at + 13, from.get<u8>(22)).set<u8>(at + 14, from.get<u8>(18));
    copy(18, 28, 2);  // the pet's talent
    copy(20, 10, 2);  // top level
    message.set<u8>(at + 22, from.get<u8>(16)).set<u8>(at + 23, from.get<u8>(19));
    copy(24, 32, 8);   // runes
    copy(32, 40, 8);   // the great pet's attributes
    copy(40, 48, 28);  // skins
    copy(92, 76, 16);  // the pet's contract
}

Message battle(const Side& side, u32 seed, bool begins) {
    constexpr size_t First = 16;
    Message message(3653, 733);
    message.set<u32>(4, seed).set<i64>(First, side.user).text(First + 8, 31, side.name);
    for (size_t i = 0; i < side.heroes.size(); ++i) writeHero(message, First + 40 + HeroSize * i, side.heroes[i]);
    message.set<i32>(First + 688, pointsOf(side.tier)).set(First + 692, side.head);
    message.set<u8>(First + 696, u8(side.heroes.size()));
    return message.set<u8>(728, Court).set<u8>(730, 1).set<u8>(731, begins);
}

// It counts from here on, whatever the player sees of it.
void fight(Client& client) {
    constexpr int Buff = 52;
    const Side own = sideOf(client.server, client.user), other = opponentOf(client);
    const u32 seed = sample::dice()();
    const bool won = sample::decide({.state = State,
                                     .map = Court,
                                     .seed = seed,
                                     .attackers = {.owner = own.user, .heroes = own.heroes, .spells = {Buff}},
                                     .defenders = {.owner = other.user, .heroes = other.heroes}})
                         .won;
    Json::Value& state = season(client);
    const int before = state["tier"].asInt();
    const int tier = std::clamp(before + (won ? 1 : -1), 0, int(tiers().size()) - 1);
    const int chips = sample::numbersOf(settings(), "HeroChip")[won ? 0 : 2];
    state["tier"] = tier;
    state["fought"] = true;
    sample::addTo(day(client)["battles"]);
    change(client, sample::HeroClips, chips);
    client.send(battle(other, seed, false));
    client.send(battle(own, seed, true));
    Message report(3661, 40);
    report.set<i32>(16, pointsOf(tier)).set<i32>(20, pointsOf(before)).set<i32>(24, chips);
    client.send(report.set<i64>(32, won ? 1 : -1));
}

}  // namespace

FUNCTION(19) {
    return {.state = u8(isOpen(client.server) ? 1 : 2),
            .count = std::max(battlesLeft(client), 0),
            .seconds = s_season.phaseLeft(client.server)};
}

// The game hears when the court opens and closes.
TICK(championship) {
    static std::map<std::string, bool> s_told;
    const bool open = isOpen(client.server);
    const auto [told, isFirst] = s_told.emplace(client.user, open);
    if (std::exchange(told->second, open) != open) sample::answers().at(6166)(client, Message(6166, 16));
}

ANSWER(3650) { tell(client); }

ANSWER(3652) {
    Message refused(3653, 733);
    refused.set<u8>(729, 1);
    if (!isOpen(client.server)) return client.send(refused);
    if (request.get<u8>(45)) {
        const bool canFight = battlesLeft(client) > 0 && !client.player()["championshipTeam"].empty() &&
                              !teamOf(client.server, client.user).empty();
        return canFight ? fight(client) : client.send(refused);
    }
    Team sent;
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(44), MostHeroes); ++i)
        sent.push_back({request.get<u16>(16 + 4 * i), request.get<u16>(18 + 4 * i)});
    const Team team = checked(client.server, client.player(), sent);
    if (s_season.phase(client.server) != Open || team.empty() || team.size() != sent.size())
        return client.send(refused);
    season(client);
    Json::Value& kept = client.player()["championshipTeam"] = Json::arrayValue;
    Message saved(3653, 733);
    for (const Place& place : team) {
        const size_t at = 56 + HeroSize * kept.size();
        saved.set<u8>(at, u8(place.hero)).set<u8>(at + 1, u8(place.cell));
        Json::Value& entry = kept.append(Json::arrayValue);
        entry.append(place.hero);
        entry.append(place.cell);
    }
    client.send(saved.set<u8>(712, u8(team.size())));
}

ANSWER(3654) {
    enum { Bought, Closed, TooLittleCredit, NoMore };
    const std::vector<int> prices = sample::numbersOf(settings(), "NumPrice");
    const size_t bought = size_t(day(client)["bought"].asInt());
    const int refusal = !isOpen(client.server)                                ? Closed
                        : bought >= prices.size()                             ? NoMore
                        : !pay(client, sample::Credit, prices[bought], false) ? TooLittleCredit
                                                                              : Bought;
    if (!refusal) day(client)["bought"] = int(bought) + 1;
    client.send(Message(3655, 8)
                    .set<u8>(4, u8(refusal))
                    .set<u8>(5, u8(std::max(battlesLeft(client), 0)))
                    .set<u8>(6, u8(purchasesLeft(client))));
}

ANSWER(3656) {
    season(client);
    const int pages = client.player()["championshipReward"].asInt();
    client.player().removeMember("championshipReward");
    if (pages) change(client, sample::HeroClips, pages);
    client.send(Message(3657, 20).set<u8>(16, !pages));
}

ANSWER(3662) {
    enum { All, Alliance };
    constexpr size_t PageSize = 10;
    std::vector<Contender> all = contenders(client.server);
    if (request.get<u32>(16) == Alliance) {
        const Json::Value* own = allianceOf(client);
        std::erase_if(all, [&](const Contender& one) { return !own || !(*own)["members"].isMember(one.user); });
    }
    const size_t page = request.get<u32>(20);
    Message answer(3663, 520);
    answer.set<i32>(16, pointsOf(season(client)["tier"].asInt())).set<i32>(20, rankOf(all, client.user));
    i32 count = 0;
    for (size_t i = page * PageSize; i < all.size() && size_t(count) < PageSize; ++i) {
        const size_t at = 40 + 48 * size_t(count++);
        answer.text(at, 39, nameOf(client.server, all[i].user)).set<i32>(at + 40, pointsOf(all[i].tier));
    }
    client.send(answer.set<i32>(24, i32(page)).set<i32>(28, i32(all.size())).set<i32>(32, count));
}
