// The pass of the newer tower defence: an hour of tasks whose points raise it, and the rewards of its levels on two
// tracks. player["towerPass"] is {season, day, points, free, paid: levels claimed, owns, bought: levels}.
#include "sample/server/TowerPass.h"

#include <numeric>

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "Classes/Net/NetCenter/TowerPassHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Mail.h"
#include "sample/server/Operations.h"
#include "sample/server/PassTotals.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"
#include "sample/server/Towers.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;
using sample::Task;

namespace {

const sample::Season s_season({{1, 1}}, 3600);
// The lower price is for holders of the towers' privilege.
constexpr int Price = 300, ReducedPrice = 200, MostLevels = 255;
constexpr const char *OfDay = "towerPassDaily", *OfSeason = "towerPassTasks";

Json::Value& pass(Client& client) { return client.player()["towerPass"]; }
int seasonOf(Client& client) { return pass(client)["season"].asInt(); }
int pointsOf(Client& client) { return pass(client)["points"].asInt(); }
int levelsLeft(Client& client) {
    return std::max(number(sample::table("EndlessBP"), "BuyLevelMax") - pass(client)["bought"].asInt(), 0);
}

// ---- tasks

struct PassTask {
    Row row;
    bool isDaily;
    Task task;
};

std::vector<PassTask> readTasks() {
    std::vector<PassTask> all;
    for (Row row : sample::table("EndlessTask")) {
        const bool isDaily = number(row, "Type") == 1;
        all.push_back({row,
                       isDaily,
                       {isDaily ? OfDay : OfSeason, row->Attribute("Id"), row->Attribute("Count"),
                        number(row, "Condition_Num")}});
    }
    return all;
}
const std::vector<PassTask>& tasks() {
    static const std::vector<PassTask> all = readTasks();
    return all;
}

// ---- levels: each tells the points from the one before; those beyond the table cost the same each

Row levels(Client& client) { return sample::findRow(sample::table("EndlessBP"), 2 - seasonOf(client) % 2, "Class"); }

PassProgress progressOf(Client& client) {
    std::vector<int> totals = sample::totalsOf(levels(client), "Stamp");
    std::partial_sum(totals.begin(), totals.end(), totals.begin());
    const int each = sample::numbersOf(sample::table("EndlessBP"), "LoopReward").at(1);
    PassProgress progress = ProgressOfPass(totals, pointsOf(client), each);
    progress.level = std::min(progress.level, MostLevels);
    return progress;
}

std::vector<Goods> rewardsOf(Client& client, int level, bool isPaid) {
    const Row row = sample::findRow(levels(client), level, "Level");
    if (row) return sample::goods(row->Attribute(isPaid ? "RewardHigh" : "RewardElementary"));
    return sample::goods(sample::table("EndlessBP")->Attribute(isPaid ? "LoopRewardSenior" : "LoopRewardNormal"));
}

// All rewards of the reached levels, each kind once.
std::vector<Goods> claimLevels(Client& client) {
    Json::Value& state = pass(client);
    const int level = progressOf(client).level;
    std::map<std::pair<int, int>, int> sums;
    for (const bool isPaid : {false, true}) {
        if (isPaid && !state["owns"].asBool()) continue;
        Json::Value& claimed = state[isPaid ? "paid" : "free"];
        for (int next = claimed.asInt() + 1; next <= level; ++next)
            for (const Goods& one : rewardsOf(client, next, isPaid)) sums[{one.kind, one.id}] += one.amount;
        claimed = std::max(claimed.asInt(), level);
    }
    std::vector<Goods> rewards;
    for (const auto& [what, amount] : sums) rewards.push_back({what.first, what.second, amount});
    return rewards;
}

// ---- messages

void tell(Client& client) {
    const Json::Value state = pass(client);
    Filled<MSG_RESP_GCS_BP_INFO> told({.points = pointsOf(client),
                                       .freeLevel = u8(state["free"].asUInt()),
                                       .paidLevel = u8(state["paid"].asUInt()),
                                       .season = u8(seasonOf(client) % 2),
                                       .hasPass = state["owns"].asBool()});
    told->seconds = u32(s_season.left(client.server));
    told->levelsLeft = u16(levelsLeft(client));
    told->reducedPrice = ReducedPrice;
    told->price = Price;
    size_t daily = 0, seasonal = 0;
    for (const PassTask& task : tasks()) {
        BattlePassTask& entry = task.isDaily ? told->daily.at(daily++) : told->seasonal.at(seasonal++);
        entry = reached(client, task.task).as<BattlePassTask>(number(task.row, "Id"));
    }
    client.send(told);
}

void gain(Client& client, int points) {
    constexpr u8 PassPoints = 39;
    pass(client)["points"] = pointsOf(client) + points;
    client.send(sample::amountMessage(PassPoints, pointsOf(client)));
}

// Rewards that were left unclaimed in a season that is over come with a letter.
bool hasTurned(Client& client) {
    Json::Value& state = pass(client);
    if (state["season"] != Json::Int64(s_season.number(client.server))) {
        if (const std::vector<Goods> left = claimLevels(client); !left.empty())
            send(client.server, client.user,
                 {.title = "Left on the pass", .body = "The season is over.", .goods = sample::written(left)});
        s_season.kept(client.server, state);
        sample::begin(client, OfSeason);
    }
    if (!hasNewDay(client.server, state)) return false;
    sample::begin(client, OfDay);
    return true;
}

}  // namespace

ENTER(towerPass) {
    hasTurned(client);
    tell(client);
}
OPERATION(36) { tell(client); }

TICK(towerPass) {
    if (pass(client).isMember("season") && hasTurned(client)) tell(client);
}

HEARS(towerPass) {
    enum : u8 { Daily = 4, Seasonal };
    if (!pass(client).isMember("season")) return;
    for (const PassTask& task : tasks()) {
        if (!hasChanged(client, task.task)) continue;
        Filled<MSG_RESP_UPDATEBATTLETASK> news({.kind = task.isDaily ? Daily : Seasonal});
        news->tasks(reached(client, task.task).as<ExtBattleTask>(number(task.row, "Id")));
        client.send(news);
    }
}

void sample::claimTowerPassTask(Client& client, int id) {
    Filled<MSG_RESP_BATTLE_PASS_TASK_REWARD> told({.task = id, .pass = 1});
    told->result = 1;
    for (const PassTask& task : tasks()) {
        if (number(task.row, "Id") != id || !claim(client, task.task, {})) continue;
        gain(client, number(task.row, "Reward"));
        told->result = 0;
    }
    client.send(told);
}

// The client shows the rewards from its own table, before the goods arrive.
void sample::claimTowerPassLevels(Client& client) {
    const std::vector<Goods> rewards = claimLevels(client);
    const Json::Value& state = pass(client);
    Filled<MSG_RESP_BATTLE_PASS_STAR_REWARD> told({.hasLevels = 1, .isTowerDefence = 1});
    told->result = rewards.empty();
    told->freeLevel = u8(state["free"].asUInt());
    told->goldLevel = u8(state["paid"].asUInt());
    client.send(told);
    give(client, rewards);
}

void sample::buyTowerPassLevels(Client& client, int count) {
    const auto [level, beyond, span] = progressOf(client);
    int points = -beyond;
    bool isSold = count > 0 && count <= levelsLeft(client);
    for (int next = level + 1; isSold && next <= level + count; ++next) {
        const Row row = findRow(levels(client), next, "Level");
        isSold = row;
        points += number(row, "Stamp");
    }
    isSold = isSold && pay(client, Credit, Prices::OfTowerPass(points, number(table("EndlessBP"), "Price")), false);
    if (isSold) sample::addTo(pass(client)["bought"], count);
    if (isSold) pass(client)["points"] = pointsOf(client) + points;
    Filled<MSG_RESP_BATTLE_PASS_LEVEL_BUY> told({.result = !isSold, .pass = 1});
    told->exp = u16(isSold ? points : 0);
    told->levelsLeft = u16(levelsLeft(client));
    client.send(told);
}

void sample::buyTowerPass(Client& client) {
    constexpr u8 TowerPass = 103;
    const int price = towers::hasPrivilege(client) ? ReducedPrice : Price;
    if (pass(client)["owns"].asBool() || !pay(client, Diamonds, price, false)) return ::tell(client);
    pass(client)["owns"] = true;
    client.send(Filled<MSG_RESP_UPDATE_PRIVILEGE>({.id = TowerPass}));
    gain(client, number(table("EndlessBP"), "privilege"));
}
