// The Stairs: two towers that the heroes' camp climbs, and what the camp finds there each day.
// player["towers"]: {next: [the next floor of each], begun: when the battle was, times: [ms that the highest floor
// took], day: when it last looked, found: [[kind, id, amount]]}
#include <random>

#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Guards.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/LineUps.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;

namespace {

// Lets the camp fight its way up two towers and hands out what it finds. A request for a floor
// builds the defenders from the floor's row and starts the battle; the outcome handler then pays
// the first rewards, moves the next floor up and keeps the time for the rankings. Once a day, look
// draws rewards for the highest cleared floor of the first tower, which wait in "found" until the
// player takes them. Progress in the first tower also opens the Forbidden one.
constexpr int Forbidden = 1, Apart = 10'000;  // Apart: the floors of both, as a battle's id

const char* tableOf(int tower) { return tower == Forbidden ? "CampDungenPlus" : "CampDungen"; }
Row floorOf(int tower, int floor) { return sample::findRow(sample::table(tableOf(tower)), floor); }

Json::Value& towers(Client& client) {
    Json::Value& state = client.player()["towers"];
    if (state.isNull()) {
        state["next"][0] = client.server.guides ? 0 : 1;  // the guide begins on the ground floor
        state["next"][1] = 1;
    }
    return state;
}
int nextOf(Client& client, int tower) { return towers(client)["next"][tower].asInt(); }

// Both towers need the camp's hall. The Forbidden one also needs the first tower's floor "Open"
// cleared: if that is 20, next must be at least 21.
bool isOpen(Client& client, int tower) {
    const bool hasHall = sample::highestLevel(client.player(), Base_HeroCamp) > 0;
    return hasHall && (tower != Forbidden || nextOf(client, 0) > number(sample::table(tableOf(tower)), "Open"));
}

// ---- rewards, as [kind, id, amount]

Json::Value reward(int kind, int id, int amount) {
    Json::Value reward(Json::arrayValue);
    for (int number : {kind, id, amount}) reward.append(number);
    return reward;
}

// A separator at the end adds no empty piece, so "a;b;" gives two; one in the middle does.
std::vector<std::string> split(const std::string& text, char at) {
    std::vector<std::string> pieces;
    std::istringstream in(text);
    for (std::string piece; std::getline(in, piece, at);) pieces.push_back(piece);
    return pieces;
}

// The table puts the amount before the item, a reward the other way round: "3,500,0" becomes [3,
// 0, 500]. A missing item stays 0.
Json::Value firstRewards(Row floor) {  // "kind,amount,item;..."
    Json::Value rewards(Json::arrayValue);
    for (const std::string& entry : split(floor->Attribute("RewardId1"), ';')) {
        int kind = 0, amount = 0, item = 0;
        sscanf(entry.data(), "%d,%d,%d", &kind, &amount, &item);
        rewards.append(reward(kind, item, amount));
    }
    return rewards;
}

// "101,102;2;3,500" gives two of item 101 or 102, and 500 of kind 3. The text must have all three
// parts, as they are indexed without a test.
Json::Value dailyRewards(Row floor) {  // "item,item;amount;kind,amount": one of the items
    std::mt19937& dice = sample::dice();
    const std::vector<std::string> parts = split(floor->Attribute("RewardId2"), ';'), items = split(parts[0], ',');
    int kind = 0, amount = 0;
    sscanf(parts[2].data(), "%d,%d", &kind, &amount);
    Json::Value rewards(Json::arrayValue);
    rewards.append(reward(OldGoodsKind_Item, std::stoi(items[dice() % items.size()]), std::stoi(parts[1])));
    rewards.append(reward(kind, 0, amount));
    return rewards;
}

void give(Client& client, const Json::Value& rewards, int times) {
    for (const Json::Value& reward : rewards) {
        const int kind = reward[0].asInt(), amount = reward[2].asInt() * times;
        if (kind == OldGoodsKind_Item) sample::giveItem(client, reward[1].asInt(), amount);
        // A kind that is neither an item nor any resource's reward gives nothing.
        for (const sample::Resource& resource : sample::resources())
            if (kind != OldGoodsKind_Item && resource.reward && resource.reward == GoodsKindOf(u16(kind)))
                change(client, resource.kind, amount);
    }
}

RewardResInfo rewardEntry(const Json::Value& reward) {
    return {u16(reward[0].asUInt()), u16(reward[1].asUInt()), reward[2].asInt()};
}

void tell(Client& client) {
    Filled<MSG_RESP_UPDATE_CAMPDUNGEON> told(
        {.nextForbidden = u16(nextOf(client, Forbidden)), .next = u16(nextOf(client, 0))});
    for (const Json::Value& reward : towers(client)["found"]) told->rewards(rewardEntry(reward));
    client.send(told);
}

bool look(Client& client) {  // false: the camp has looked today
    Row highest = nullptr;   // a new table may have fewer floors
    // Without the guide players begin above the ground floor, and haven't cleared it.
    const int first = towers(client)["times"][0].isNull();
    // Starts at the last cleared floor and goes down until the table has a row. With next at 1 and
    // no time kept, first is 1, so the loop doesn't run and nothing is found.
    for (int floor = nextOf(client, 0) - 1; floor >= first && !highest; --floor) highest = floorOf(0, floor);
    // hasNewDay comes second so that a camp without a cleared floor doesn't use up its day; its
    // first victory can still find something.
    if (!highest || !hasNewDay(client.server, towers(client))) return false;
    // Replaces what wasn't taken the day before; finds don't add up.
    towers(client)["found"] = dailyRewards(highest);
    return true;
}

// ---- defenders of a floor

Json::Value cityOf(Row floor, int tower) {
    // Floor 12 gives a most of 2 + 12 / 5 = 4, and the number 10012 in the first tower or 20012 in
    // the Forbidden one, so no two floors below 10,000 share it.
    const int id = number(floor, "Id"), most = 2 + id / 5;
    return sample::outpost({number(floor, "Centre"), number(floor, "Heroes"), 50}, u32(Apart * (tower + 1) + id), most);
}

void tellDefence(Client& client, const Json::Value& city) {
    Filled<MSG_RESP_CAMP_DUNGEON_HERO> told;
    for (const Json::Value& building : city["buildings"]) {
        if (building["hero"].isNull()) continue;
        // A building names its hero by position counted from 1, hence the subtraction.
        const Json::Value& hero = city["heroes"][building["hero"].asUInt() - 1];
        told->heroes({.site = u16(building["id"].asUInt()),
                      .baseId = u16(hero["base"].asUInt()),
                      .level = u8(sample::levelOfHero(hero)),
                      .id = u8(hero["id"].asUInt())});
    }
    sample::tellOutpost(client, city);
    client.send(told);
}

}  // namespace

FUNCTION(Function_Stairs) { return {.state = isOpen(client, 0)}; }

ROLE(towers) {
    // Goes first so that the role already carries today's finds; no separate message is needed.
    look(client);
    const Json::Value& found = towers(client)["found"];
    for (const Json::Value& reward : found) role.campRewards(rewardEntry(reward));
    role.camp508 = u16(nextOf(client, 0));
    role.camp704 = u16(nextOf(client, Forbidden));
}

TICK(towers) {
    if (look(client)) tell(client);
}

ANSWER(1826) { tell(client); }

// The next floor, or the last one again; the guide's first battle is on the ground floor.
ANSWER(MSG_REQUEST_CAMPDUNGEONINFO) {
    // The comparison turns whatever the client sends into 0 or 1, which keeps the indexes into
    // next and Battles in range.
    const int floor = request.floor, tower = request.tower == Forbidden, next = nextOf(client, tower);
    Row row = floorOf(tower, floor);
    constexpr i32 Refused = -1;
    constexpr int Battles[] = {48, 61};  // states of the game
    constexpr size_t MostHeroes = 10;
    Filled<MSG_RESP_CAMP_DUNGEON_INFO> answer({.floor = Refused, .tower = tower});
    const bool isLesson = !tower && !floor;
    // With next at 8, floors 8 and 7 pass. The first tower's ground floor can be fought at any
    // time.
    if (!row || !isOpen(client, tower) || (!isLesson && floor != next && floor + 1 != next)) return client.send(answer);
    const Json::Value city = cityOf(row, tower);
    towers(client)["begun"] = Json::Int64(client.server.now());
    // Floor 12 of the Forbidden tower becomes battle 10012, which the outcome handler divides back
    // into 1 and 12.
    startFight(client, "tower", tower * Apart + floor, city);
    fightWith(client, sample::sentLineUp(client, Battles[tower], MostHeroes));
    tellDefence(client, city);
    answer->floor = floor;
    client.send(answer);
}

FIGHT(tower) {
    const int tower = outcome.id / Apart, floor = outcome.id % Apart, next = nextOf(client, tower);
    // The clock counts seconds, so 95 of them are kept as 95,000 ms.
    const int time = int(client.server.now() - towers(client)["begun"].asInt64()) * 1000;
    if (outcome.percent < 100) return;
    Json::Value& best = towers(client)["times"][tower];
    // Fighting the last floor again can only improve its time. Floor 0 is left out: with no time
    // kept yet, min would store 0, and look would take the ground floor for cleared.
    if (floor && floor + 1 == next) best = std::min(best.asInt(), time);
    if (floor != next) return;
    best = time;
    const Json::Value rewards = firstRewards(floorOf(tower, floor));
    give(client, rewards, 1);
    for (const Json::Value& reward : rewards)
        recordIn(result).rewards(std::bit_cast<TypeResInfoBig>(rewardEntry(reward)));
    // Must precede look, which searches from next - 1, and tell, which sends the new floor.
    towers(client)["next"][tower] = floor + 1;
    look(client);
    tell(client);
    if (floor) did(client, "floor.cleared");
}

// Ranks by the highest floor, the faster first. Neighbours climb as high as their cities are strong.
static std::vector<sample::Ranked> climbers(Client& client, int tower) {
    std::vector<sample::Ranked> all = sample::ranked(client.server, [=](const sample::Contender& one) {
        const Json::Value& climbed = one.player["towers"];
        if (!one.neighbour) return sample::Score{climbed["next"][tower].asInt() - 1, climbed["times"][tower].asInt()};
        // Multiplies before dividing, since the division drops fractions: neighbour 40 reaches 40
        // * 20 / 50 - 4 = 12 here, or 24 in the first tower, in 81,600 ms.
        const int floor = tower == Forbidden ? one.neighbour * 20 / 50 - 4 : one.neighbour * 30 / 50;
        return sample::Score{floor, 150'000 - one.neighbour * 1710};
    });
    for (sample::Ranked& one : all) {
        // The order is already settled; this only moves the values one place on, the time before
        // the floor overwrites it: 24 and 81,600 become 0, 24 and 81,600.
        one.thirdValue = i32(one.secondValue);
        one.secondValue = std::exchange(one.value, 0);
    }
    return all;
}
RANKING(7) { return climbers(client, 0); }
RANKING(18) { return climbers(client, Forbidden); }
static const sample::DailyPrizes s_prizes(7, 3), s_forbiddenPrizes(18, 4);
static const sample::Renewed s_renewed({7, 8, 18});

// The player takes what the camp has found. An item multiplies it.
ANSWER(MSG_REQUEST_CAMPDUNGEONDAYREWARD) {
    constexpr int Multiplier = 81;
    const int item = request.item;
    const bool multiplies = number(sample::infoOfItem(item), "ItemType") == Multiplier;
    // A copy, because the stored list is emptied before the rewards are given.
    const Json::Value found = towers(client)["found"];
    // takeItem is tried last, so an item is spent only if there is something to multiply and it is
    // of the right type.
    if (found.empty() || (item > 0 && (!multiplies || !takeItem(client, item, 1))))
        return client.send(Filled<MSG_RESP_CAMP_DUNGEON_DAY_REWARD>({.result = 1}));
    towers(client)["found"] = Json::Value(Json::arrayValue);
    // With a "Data" of 3, 500 becomes 1500; a factor below 1 counts as 1.
    give(client, found, item > 0 ? std::max(number(sample::infoOfItem(item), "Data"), 1) : 1);
    client.send(Filled<MSG_RESP_CAMP_DUNGEON_DAY_REWARD>());
}
