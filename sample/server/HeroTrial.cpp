// The Hero Trial: three heroes wait, and three of the elite. Each comes with a band to the player's walls.
// player["trial"]: {passed: levels, boards: [{heroes, beaten}], refreshed: when, today: {used: attempts}}.
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/Net/NetCenter/InstanceHandler.h"
#include "sample/server/City.h"
#include "sample/server/CityDefence.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;

namespace {

// Levels up to LastPlain are fought by heroes of the plain board, and higher ones by the elite
// board. A full board holds Waiting heroes, which is also the number of victories that renews it.
constexpr int LastPlain = Player_HeroTrial::LastPlain, Waiting = 3;
// Counted from the last free refresh. Both boards share this one timer.
constexpr i64 FreeAgain = 1800;  // seconds

Row settings() { return sample::table("HeroInvade"); }
Row levelRow(int level) { return sample::findRow(settings(), level); }

// Reading through operator[] makes what isn't there yet, and null reads as 0, so a new player
// needs no preparation.
Json::Value& mine(Client& client) { return client.player()["trial"]; }
int passed(Client& client) { return mine(client)["passed"].asInt(); }
Json::Value& todays(Client& client) { return sample::today(client.server, mine(client)["today"]); }
// With 5 in the table and 2 used, 3 are left. The result isn't clamped here; tell() does that
// before it goes into an unsigned field.
int attempts(Client& client) { return number(settings(), "DungenNum") - todays(client)["used"].asInt(); }
void use(Client& client, int count) { sample::addTo(todays(client)["used"], count); }
bool isFighting(Client& client) { return sample::isFighting(client, "trial"); }

// ---- the heroes who challenge the player

// Invites three heroes. Newcomers get the weakest ones.
void invite(Client& client, bool elite) {
    const auto attack = [](int hero) { return number(sample::findRow(sample::table("Hero"), hero), "Attack"); };
    std::vector<int> all;
    // The candidates come from the first level of either half, so that one row decides who can
    // appear on its board.
    for (Row hero : levelRow(elite ? LastPlain + 1 : 1)) all.push_back(number(hero, "Id"));
    Json::Value& board = mine(client)["boards"][Json::ArrayIndex(elite)];
    // Heroes of the old board are struck out, so a refresh brings three new faces. The row has to
    // list at least six heroes, because up to three go here and the last loop takes three without
    // checking.
    std::erase_if(all, [&](int hero) { return std::ranges::count(board["heroes"], Json::Value(hero)) > 0; });
    std::ranges::shuffle(all, sample::dice());
    // Sorting undoes the shuffle on purpose: until the first victory, the plain board holds the
    // three candidates with the lowest Attack.
    if (!elite && !passed(client)) std::ranges::sort(all, {}, attack);
    board["heroes"] = board["beaten"] = Json::arrayValue;
    for (int i = 0; i < Waiting; ++i) board["heroes"].append(all[size_t(i)]);
}

// Renews the board on access: when there is none yet, or when its three heroes are beaten. Callers
// should come through here rather than read "boards" themselves, or they may see a finished board.
Json::Value& board(Client& client, bool elite) {
    Json::Value& board = mine(client)["boards"][Json::ArrayIndex(elite)];
    if (board.isNull() || board["beaten"].size() == Waiting) invite(client, elite);
    return board;
}

void tell(Client& client) {
    constexpr i64 Day = 86400;
    // A free refresh 1000 seconds ago leaves a wait of 800. If there was none, "refreshed" reads
    // as 0, the wait is far below zero, and the refresh is free.
    const i64 now = client.server.now(), wait = mine(client)["refreshed"].asInt64() + FreeAgain - now;
    Filled<MSG_RESP_HERO_INVADE_INFO> info({.attempts = u16(std::max(attempts(client), 0)),
                                            .seconds = u32(Day - now % Day),
                                            .passed = u16(passed(client)),
                                            .freeRefreshes = wait <= 0,
                                            .refreshSeconds = u32(std::max<i64>(wait, 0))});
    for (bool elite : {false, true}) {
        // This may invite new heroes, so a tell() after the third victory already shows the next
        // three.
        const Json::Value& waiting = board(client, elite);
        HeroInvadeData& invaders = info->invaders[elite];
        invaders.kind = elite;
        for (Json::ArrayIndex i = 0; i < Waiting; ++i) {
            invaders.beaten[i] = std::ranges::count(waiting["beaten"], waiting["heroes"][i]) > 0;
            invaders.heroes[i] = u16(waiting["heroes"][i].asUInt());
        }
    }
    client.send(info);
}

// ---- rewards: "kind,amount,weight", and "8,hero,count,weight" of souls

enum E_Reward { Coins, Dew, Exp, Shards, Credit, Honour, Hero, Item, Soul };

// Splits at semicolons, then at commas: "0,500,30;7,12,10" becomes {0,500,30} and {7,12,10}. The
// attribute must exist, and std::stoi throws if a part doesn't begin with a number.
std::vector<std::vector<int>> entriesOf(Row hero, const char* attribute) {
    std::vector<std::vector<int>> all;
    std::istringstream entries(hero->Attribute(attribute));
    for (std::string entry; std::getline(entries, entry, ';');) {
        std::istringstream numbers(entry);
        std::vector<int>& values = all.emplace_back();
        for (std::string each; std::getline(numbers, each, ',');) values.push_back(std::stoi(each));
    }
    return all;
}

// The last number of an entry is its weight, at least 1, so that an entry with weight 0 can still
// come. Weights 30 and 10 give chances of three to one. There must be at least one entry.
std::vector<int> draw(const std::vector<std::vector<int>>& entries) {
    std::vector<int> weights;
    for (const std::vector<int>& entry : entries) weights.push_back(std::max(entry.back(), 1));
    return entries[std::discrete_distribution<size_t>(weights.begin(), weights.end())(sample::dice())];
}

// Translates a reward's number into a resource; the two enums share names but are different types.
// For Item the value is the item's id, and one piece is given. Hero and Soul do nothing here, as
// souls go through giveSoul().
void give(Client& client, int kind, int value) {
    constexpr std::pair<int, sample::E_Kind> Resources[] = {{Coins, sample::Money},
                                                            {Dew, sample::Crystal},
                                                            {Shards, sample::HeroClips},
                                                            {Credit, sample::Credit},
                                                            {Honour, sample::Honour}};
    for (auto [reward, resource] : Resources)
        if (reward == kind) change(client, resource, value);
    if (kind == Exp) shareLesson(client, sample::defenders(client), value);
    if (kind == Item) sample::award(client, {{GoodsKind::Item, value, 1}});
}

void giveSoul(Client& client, int hero, int count) {
    // A soul is found by the Mark that the hero shares with a row of HeroManual. Without such a
    // row nothing is given.
    const int mark = number(sample::findRow(sample::table("Hero"), hero), "Mark");
    if (Row soul = sample::findRow(sample::table("HeroManual"), mark, "Mark"))
        sample::give(client, sample::Goods{GoodsKind::HeroSoul, number(soul, "Id"), count});
}

}  // namespace

TICK(trial) {
    if (sample::begins(mine(client), [&] { todays(client); })) tell(client);
}
FUNCTION(Function_HeroTrial) { return {.count = attempts(client)}; }

USE(57) {
    // An attempt can be given back only if one was used today, so "used" doesn't drop below zero
    // here.
    if (count != 1 || todays(client)["used"].asInt() < 1) return false;
    use(client, -1);
    tell(client);
    return true;
}

ANSWER(1840) { tell(client); }

ANSWER(MSG_REQUEST_HEROINVADEREFRESH) {
    const bool isPaid = request.isPaid, isElite = request.isElite;
    const i64 now = client.server.now();
    const bool isFree = now >= mine(client)["refreshed"].asInt64() + FreeAgain;
    // pay() stands last in the condition, so nothing is charged for a free refresh or without the
    // player's consent.
    if (!isFree && (!isPaid || !pay(client, sample::Credit, number(settings(), "Refresh"), false))) {
        tell(client);
        return client.send(Filled<MSG_RESP_HERO_INVADE_REFRESH>({.result = 1}));
    }
    // A paid refresh leaves the timer alone, so the player doesn't lose the waiting time he has
    // behind him.
    if (isFree) mine(client)["refreshed"] = Json::Int64(now);
    invite(client, isElite);
    tell(client);
    client.send(Filled<MSG_RESP_HERO_INVADE_REFRESH>());
}

// ---- the battle

ANSWER(MSG_REQUEST_STARTHEROBATTLE) {
    const int level = request.level, hero = request.hero;
    const Json::Value& waiting = board(client, level > LastPlain);
    const auto has = [&](const char* list) { return std::ranges::count(waiting[list], Json::Value(hero)) > 0; };
    Row row = levelRow(level);
    // Whoever has passed level 4 may fight levels 1 to 5. The hero must be listed in the level's
    // row and also wait on the board unbeaten.
    if (!sample::findRow(row, hero) || level > passed(client) + 1 || !has("heroes") || has("beaten") ||
        attempts(client) < 1 || sample::battlePower(client.player()) < number(row, "NeedPower")) {
        tell(client);
        return client.send(Filled<MSG_RESP_HERO_INVADE_START>({.result = 1}));
    }
    // The attempt is spent at the start, so a lost battle costs it, too.
    use(client, 1);
    startFight(client, "trial", level, Json::Value());
    defendCity(client);
    // Added once the fight is set up. heroRow() and the end of the battle find the opponent
    // through it.
    client.player()["fight"]["hero"] = hero;
    Filled<MSG_RESP_HERO_INVADE_START> answer;
    answer->level = u16(level);
    answer->hero = u16(hero);
    client.send(answer);
    tell(client);
}

static Row heroRow(Client& client) {
    const Json::Value& fight = client.player()["fight"];
    return sample::findRow(levelRow(fight["id"].asInt()), fight["hero"].asInt());
}

ANSWER(1846) {
    if (!isFighting(client)) return client.send(Filled<MSG_RESP_HERO_INVADE_HERO>({.result = 1}));
    sendMonsters(client);
    Filled<MSG_RESP_HERO_INVADE_HERO> band;
    // An entry reads group, base, level, skill level, talent, so it needs five numbers. Ids count
    // up from 1.
    for (const std::vector<int>& one : entriesOf(heroRow(client), "Hero"))
        band->heroes({.id = u8(band->count + 1),
                      .group = u8(one[0]),
                      .baseId = u16(one[1]),
                      .level = u16(one[2]),
                      .skillLevel = u16(one[3]),
                      .talent = u16(one[4])});
    client.send(band);
}

FOLLOWED(trial);
SHOWN(trial) {
    if (!isFighting(client)) return false;
    const Json::Value fight = client.player()["fight"];
    const bool isWon = sample::hasHeld(client, ms);
    if (isWon) {
        const int level = fight["id"].asInt();
        // heroRow() reads the current fight, so the draws have to come before "fight" is removed
        // below.
        const std::vector<int> reward = draw(entriesOf(heroRow(client), "Reward")),
                               soul = draw(entriesOf(heroRow(client), "Reward1"));
        give(client, reward[0], reward[1]);
        giveSoul(client, soul[1], soul[2]);
        Filled<MSG_RESP_HERO_INVADE_REWARD> card({.kind = u8(reward[0])});
        card->amount = reward[1];
        card->extraKind = Soul;
        card->extraHero = u16(soul[1]);
        card->extraCount = u16(soul[2]);
        sample::keepCard(client, card);
        // Winning an earlier level again mustn't lower the progress, hence the maximum.
        mine(client)["passed"] = std::max(passed(client), level);
        // The third name here completes the board; the tell() below then invites the next heroes.
        board(client, level > LastPlain)["beaten"].append(fight["hero"]);
        did(client, "trial.won");
    }
    client.player().removeMember("fight");
    tell(client);
    client.send(Filled<MSG_RESP_HERO_INVADE_RESULT>({.result = isWon}));
    return true;
}

ANSWER(1849) { sample::turnCard(client); }
