// City Defence: monsters come for the player's own city, with five battles to a level, each stronger than the last.
// player["defence"]: {won: the highest battle, times: {battle: ms}, today: {used: attempts}}. A battle of its mode is
// player["fight"], whose id is the battle.
#include "sample/server/CityDefence.h"

#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/Net/NetCenter/InstanceHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Items.h"
#include "sample/server/Pages.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Ranked;
using sample::Row;
using sample::Text;

namespace {

constexpr int Battles = 5;  // of a level

Row settings() { return sample::table("DefensiveBattle"); }
Row rowOf(int battle) { return sample::findRow(sample::table("MonsterAttack"), battle, "ID"); }
int lastBattle() { return number(settings(), "MaxBattleID"); }
// The last battle ends a level even if it isn't a multiple of 5: with 42 battles, 41 and 42 form a
// short level.
bool endsLevel(int battle) { return battle % Battles == 0 || battle == lastBattle(); }

Json::Value& mine(Client& client) { return client.player()["defence"]; }
int won(Client& client) { return mine(client)["won"].asInt(); }
Json::Value& todays(Client& client) { return sample::today(client.server, mine(client)["today"]); }
int attempts(Client& client) { return number(settings(), "DungenNum") - todays(client)["used"].asInt(); }
void use(Client& client, int count) { sample::addTo(todays(client)["used"], count); }
bool isFighting(Client& client) { return sample::isFighting(client, "defence"); }

void tell(Client& client) {
    constexpr i64 Day = 86400;
    // Counts down to the next multiple of 86400 seconds: 80000 into the day leaves 6400. Without
    // the max, a negative number of attempts would wrap in u16.
    client.send(Filled<MSG_RESP_INSTANCE_INFO>({.seconds = u32(Day - client.server.now() % Day),
                                                .attempts = u16(std::max(attempts(client), 0)),
                                                .progress = u16(won(client))}));
}

// ---- rewards of a battle

enum E_Reward { Coins, Dew, Exp, Shards };

std::array<int, 4> rewardsOf(int battle) {  // by their kinds
    std::array<int, 4> all{};
    // Both attributes hold "kind,amount;..." and are added up: "0,500;3,2" and "0,100" give {600,
    // 0, 0, 2}. at() throws on a kind outside 0 to 3.
    for (const char* attribute : {"Reward", "Prize"}) {
        std::istringstream entries(rowOf(battle)->Attribute(attribute));
        for (std::string entry; std::getline(entries, entry, ';');)
            if (int kind, amount; sscanf(entry.c_str(), "%d,%d", &kind, &amount) == 2) all.at(size_t(kind)) += amount;
    }
    return all;
}

void give(Client& client, const std::array<int, 4>& rewards, const std::vector<int>& heroes) {
    change(client, sample::Money, rewards[Coins]);
    change(client, sample::Crystal, rewards[Dew]);
    change(client, sample::HeroClips, rewards[Shards]);
    shareLesson(client, heroes, rewards[Exp]);
}

}  // namespace

ENTER(defence) { tell(client); }
TICK(defence) {
    if (sample::begins(mine(client), [&] { todays(client); })) tell(client);
}
FUNCTION(Function_CityDefence) { return {.count = attempts(client)}; }

USE(56) {
    // Refused if nothing was used today, so attempts can't rise above the daily number.
    if (count != 1 || todays(client)["used"].asInt() < 1) return false;
    use(client, -1);
    tell(client);
    return true;
}

// ---- a run: one battle after the other

ANSWER(MSG_REQUEST_INSTANCESTART) {
    const int battle = request.battle;
    // A run starts only at a level's first battle, 1, 6, 11 and so on, once the battle before it
    // is won. With 7 won, 6 may be started but 11 not: a run lost at 8 begins again at 6.
    const bool canFight = battle % Battles == 1 && battle <= won(client) + 1 && battle <= lastBattle();
    if (!canFight || attempts(client) < 1) {
        client.send(Filled<MSG_RESP_INSTANCE_START>({.result = 1}));
        return tell(client);
    }
    // One attempt pays for the whole run of up to five battles; SHOWN(defence) moves on to the
    // next without another.
    use(client, 1);
    startFight(client, "defence", battle, Json::Value());
    defendCity(client);
    client.send(Filled<MSG_RESP_INSTANCE_START>());
    tell(client);
}

// "wave,who,level,count;..."; a hero counts as one.
static std::vector<std::array<int, 4>> attackersOf(int battle, const char* attribute) {
    std::vector<std::array<int, 4>> all;
    std::istringstream entries(rowOf(battle)->Attribute(attribute) ? rowOf(battle)->Attribute(attribute) : "");
    for (std::string entry; std::getline(entries, entry, ';');) {
        // Entries with three fields keep the preset count of 1: "2,7,10" becomes {2, 7, 10, 1}.
        // Shorter ones are skipped.
        std::array<int, 4> one{0, 0, 1, 1};
        if (sscanf(entry.c_str(), "%d,%d,%d,%d", &one[0], &one[1], &one[2], &one[3]) >= 3) all.push_back(one);
    }
    return all;
}

ANSWER(MSG_REQUEST_INSTANCEINFO) {
    const int battle = request.battle;
    // Answers only for the battle that the running fight has reached.
    if (!isFighting(client) || client.player()["fight"]["id"] != battle) return;
    sendMonsters(client);

    std::map<int, std::vector<std::array<int, 4>>> heroes, soldiers;  // by wave
    for (const auto& hero : attackersOf(battle, "Heroes")) heroes[hero[0]].push_back(hero);
    for (const auto& group : attackersOf(battle, "Soldiers")) soldiers[group[0]].push_back(group);
    bool continues = false;
    // Counts on from wave to wave, so that heroes of different waves don't share an id.
    u8 id = 0;
    for (const auto& [wave, all] : heroes) {
        // exchange() gives false for the first message and true for those after it. For soldiers
        // it's the end that is marked: "more" is false on the last wave.
        Filled<MSG_RESP_INSTANCE_HERO> told({.wave = u8(wave), .continues = std::exchange(continues, true)});
        for (const auto& [_, base, level, count] : all)
            told->heroes({.baseId = u16(base), .skillLevel = 1, .level = u8(level), .id = ++id});
        client.send(told);
    }
    for (const auto& [wave, all] : soldiers) {
        Filled<MSG_RESP_INSTANCE_SOLDIER> told({.wave = u8(wave), .more = wave != soldiers.rbegin()->first});
        for (const auto& [_, base, level, count] : all)
            told->soldiers({.baseId = u8(base), .level = u8(level), .count = u16(count)});
        client.send(told);
    }
}

static void record(Client& client, int battle, int ms) {
    // An earlier battle that is held again leaves the progress as it is and can only shorten its
    // own best time.
    mine(client)["won"] = std::max(won(client), battle);
    Json::Value& best = mine(client)["times"][std::to_string(battle)];
    best = best.isNull() ? ms : std::min(best.asInt(), ms);
}

FOLLOWED(defence);
SHOWN(defence) {
    if (!isFighting(client)) return false;
    Json::Value& fight = client.player()["fight"];
    constexpr u32 Longest = 180'500;
    const int battle = fight["id"].asInt();
    const bool isWon = sample::hasHeld(client, ms);
    if (isWon) {
        const std::array<int, 4> rewards = rewardsOf(battle);
        give(client, rewards, defenders(client));
        // The card shows one main kind, shards before dew before coins: {600, 0, 50, 2} shows 2
        // shards, with 50 Exp as the second amount.
        const int card = rewards[Shards] ? Shards : rewards[Dew] ? Dew : Coins;
        sample::keepCard(
            client,
            Filled<MSG_RESP_INSTANCE_REWARD>(
                {.kind = u16(card), .amount = rewards[size_t(card)], .secondAmount = rewards[Exp], .secondKind = Exp}));
        // Kept at 1 or more, because timeOf() reads 0 where no time was recorded.
        record(client, battle, int(std::clamp<u32>(ms, 1, Longest)));
        did(client, "defence.won");
        tell(client);
    }
    client.send(Filled<MSG_RESP_INSTANCE_STATUS>({.result = isWon, .hasReward = isWon}));
    if (!isWon || endsLevel(battle)) {
        // The reference above dies with this, so the fight must not be used afterwards.
        client.player().removeMember("fight");
    } else {
        // The run goes on: after battle 6 the id is 7, and MSG_REQUEST_INSTANCEINFO is then
        // answered only for 7.
        fight["id"] = battle + 1;
    }
    return true;
}

ANSWER(MSG_REQUEST_INSTANCEREWARD) { sample::turnCard(client); }

// ---- sweeping levels that were held before

ANSWER(MSG_REQUEST_INSTANCECLEAN) {
    const int first = request.battle, last = std::min(first + Battles - 1, lastBattle());
    // The whole level must have been won: with 7 won, 1 to 5 can be swept but 6 to 10 can't. A
    // start beyond the end fails by first > last, as 46 does when the last battle is 42.
    if (first % Battles != 1 || first > last || last > won(client) || attempts(client) < 1) {
        client.send(Filled<MSG_RESP_INSTANCE_CLEAN>({.result = 1}));
        return tell(client);
    }
    // One attempt brings the rewards of the whole level. Progress and times stay as they are,
    // since record() isn't called.
    use(client, 1);
    std::vector<int> heroes;
    for (u8 hero : request.heroes()) heroes.push_back(hero);
    std::array<int, 4> all{};
    for (int battle = first; battle <= last; ++battle)
        for (size_t kind = 0; kind < all.size(); ++kind) all[kind] += rewardsOf(battle)[kind];
    give(client, all, heroes);
    Filled<MSG_RESP_INSTANCE_CLEAN> answer;
    answer->battle = u16(first);
    for (size_t kind = 0; kind < all.size(); ++kind) answer->rewards[kind] = {.kind = u16(kind), .amount = all[kind]};
    tell(client);
    client.send(answer);
}

// ---- rankings by the highest battle, and by time. Neighbours defend their cities, too.

static int wonBy(const sample::Contender& one) {
    constexpr int Strongest = 40;
    // With 100 battles, neighbour 40 has won 40 * 100 * 4 / 5 / 40 = 80 and neighbour 1 has won 2.
    // Dividing last keeps the small numbers from becoming 0.
    return one.neighbour ? one.neighbour * lastBattle() * 4 / 5 / Strongest : one.player["defence"]["won"].asInt();
}
static int timeOf(const sample::Contender& one, int battle) {
    // Later battles take longer, and higher neighbours are quicker: number 20 needs 42000 + 9000 -
    // 14600 = 36400 ms for battle 10.
    return one.neighbour ? 42'000 + 900 * battle - 730 * one.neighbour
                         : one.player["defence"]["times"][std::to_string(battle)].asInt();
}

static std::vector<Ranked> ranksOf(Client& client, int battle) {  // 0: of all
    return ranked(client.server, [=](const sample::Contender& one) {
        const int furthest = wonBy(one);
        if (!battle) return sample::Score{furthest, timeOf(one, furthest)};
        // All who won this battle get the same 1, so only the time tells them apart. The others
        // get an empty score.
        return furthest < battle ? sample::Score{} : sample::Score{1, timeOf(one, battle)};
    });
}

ANSWER(MSG_REQUEST_INSTANCERANK) {
    enum { All = 1, OneBattle };
    const int ranking = request.ranking, page = request.page, battle = request.battle;
    if (ranking != All && ranking != OneBattle) return;
    const std::vector<Ranked> all = ranksOf(client, ranking == All ? 0 : battle);
    Filled<MSG_RESP_INSTANCE_RANK> answer({.ranking = u8(ranking), .page = u8(page)});
    // The total travels in one byte, so longer lists report 255.
    answer->total = u8(std::min<size_t>(all.size(), UINT8_MAX));
    // For a single battle the value is the time as well, because the score's first number is just
    // 1.
    for (const Ranked& one : sample::pageOf(all, page))
        answer->entries({.name = Text{one.name},
                         .user = one.user,
                         .value = u32(ranking == All ? one.value : one.secondValue),
                         .ms = u32(one.secondValue),
                         .head = one.head});
    client.send(answer);
}
