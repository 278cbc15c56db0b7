// The pass of the newer tower defence: an hour of tasks whose points raise it, and the rewards of its levels on two
// tracks. player["towerPass"] is {season, day, points, free, paid: levels claimed, owns, bought: levels}.
#include "sample/server/TowerPass.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_EndlessBP.h"
#include "Classes/Logic/BattlePass/PassLevels.h"
#include "Classes/Logic/BattlePass/PassRewards.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "Classes/Net/NetCenter/TowerPassHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Operations.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"
#include "sample/server/Towers.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Task;

namespace {

// Keeps an hourly pass whose points come from tasks, from bought levels and from the purchase of
// the pass itself. The record holds points and the level claimed on each track; progressOf()
// derives the level reached, and claimLevels() pays the gap between the two. hasTurned() renews
// the record and starts the tasks afresh when a season or day has changed, which entering and the
// tick see to.
const sample::Season s_season({{1, 1}}, 3600);
// The lower price is for holders of the towers' privilege.
constexpr int Price = 300, ReducedPrice = 200, MostLevels = 255;
constexpr const char *OfDay = "towerPassDaily", *OfSeason = "towerPassTasks";

const EndlessPass& table() { return sample::as<EndlessPass>(sample::table("EndlessBP")); }

Json::Value& pass(Client& client) { return client.player()["towerPass"]; }
// Its parity picks one of two level tables in levels(): season 7 gives 2 - 1 = 1, season 8 gives 2
// - 0 = 2.
int seasonOf(Client& client) { return pass(client)["season"].asInt(); }
int pointsOf(Client& client) { return pass(client)["points"].asInt(); }
int levelsLeft(Client& client) { return std::max(table().BuyLevelMax - pass(client)["bought"].asInt(), 0); }

// ---- tasks

struct PassTask {
    // A reference into the static table, so the rows must outlive the list, which tasks() keeps
    // until the program ends.
    const T_EndlessTask& info;
    bool isDaily;
    Task task;
};

std::vector<PassTask> readTasks() {
    std::vector<PassTask> all;
    for (Row row : sample::table("EndlessTask")) {
        const T_EndlessTask& info = sample::as<T_EndlessTask>(row);
        const bool isDaily = info.Type == 1;
        all.push_back(
            {info,
             isDaily,
             {isDaily ? OfDay : OfSeason, std::to_string(info.Id), row->Attribute("Count"), info.Condition_Num}});
    }
    return all;
}
const std::vector<PassTask>& tasks() {
    static const std::vector<PassTask> all = readTasks();
    return all;
}

// ---- levels: each tells the points from the one before; those beyond the table cost the same each

const std::vector<T_EndlessBp>& levels(Client& client) { return table().LevelsOf(2 - seasonOf(client) % 2); }

PassProgress progressOf(Client& client) {
    const std::vector<int> totals = TotalsOfSteps(levels(client), &T_EndlessBp::Stamp);
    PassProgress progress = ProgressOfPass(totals, pointsOf(client), table().LoopReward[1]);
    // The messages carry levels in a u8; anything above 255 would wrap round to a small number.
    progress.level = std::min(progress.level, MostLevels);
    return progress;
}

// All rewards of the reached levels, each kind once.
std::vector<Goods> claimLevels(Client& client) {
    Json::Value& state = pass(client);
    const int free = state["free"].asInt(), paid = state["paid"].asInt(), level = progressOf(client).level;
    // Without the pass the paid range is empty and its mark stays, so a later purchase opens the
    // skipped levels too. At level 7 with free 4 and paid 0, a claim covers 4 to 7 on the free
    // track, and after the purchase 0 to 7 on the paid one.
    const int paidLevel = state["owns"].asBool() ? std::max(paid, level) : paid;
    auto [rewards, more] = PassRewards::Of(table(), levels(client), {free, level}, {paid, paidLevel});
    for (const TypeResInfoBig& reward : more) PassRewards::Add(rewards, reward);
    state["free"] = std::max(free, level);
    state["paid"] = paidLevel;
    return sample::goods(rewards);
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
        entry = reached(client, task.task).as<BattlePassTask>(task.info.Id);
    }
    client.send(told);
}

void gain(Client& client, int points) {
    constexpr u8 PassPoints = 39;
    pass(client)["points"] = pointsOf(client) + points;
    // Tells the new total, not the gain, so the points must be saved first.
    client.send(sample::amountMessage(PassPoints, pointsOf(client)));
}

bool hasTurned(Client& client) {
    Json::Value& state = pass(client);
    // The season is renewed before the day is looked at, since both marks stand in this one
    // record. The result tells of a new day only.
    if (state["season"] != Json::Int64(s_season.number(client.server))) {
        s_season.kept(client, state, "towerPass");
        sample::begin(client, OfSeason);
    }
    if (!hasNewDay(client.server, state)) return false;
    sample::begin(client, OfDay);
    return true;
}

}  // namespace

LEFTOVERS(towerPass, "The pass of the towers") {
    // Finished tasks are added first, so that their points can still lift the level that
    // claimLevels() pays. gain() isn't used, as it would send a message for each.
    for (const PassTask& task : tasks())
        if (reached(client, task.task).isClaimable()) sample::addTo(pass(client)["points"], task.info.Reward);
    left += claimLevels(client);
}

ENTER(towerPass) {
    hasTurned(client);
    tell(client);
}
OPERATION(36) { tell(client); }

TICK(towerPass) {
    // isMember is asked first, because hasTurned() would otherwise start the pass for a player who
    // has never entered.
    if (pass(client).isMember("season") && hasTurned(client)) tell(client);
}

HEARS(towerPass) {
    enum : u8 { Daily = 4, Seasonal };
    if (!pass(client).isMember("season")) return;
    for (const PassTask& task : tasks()) {
        if (!hasChanged(client, task.task)) continue;
        Filled<MSG_RESP_UPDATEBATTLETASK> news({.kind = task.isDaily ? Daily : Seasonal});
        news->tasks(reached(client, task.task).as<ExtBattleTask>(task.info.Id));
        client.send(news);
    }
}

void sample::claimTowerPassTask(Client& client, int id) {
    Filled<MSG_RESP_BATTLE_PASS_TASK_REWARD> told({.task = id, .pass = 1});
    told->result = 1;
    for (const PassTask& task : tasks()) {
        // claim() is reached only for the matching id. It gets no goods, because the reward is
        // points, which gain() adds.
        if (task.info.Id != id || !claim(client, task.task, {})) continue;
        gain(client, task.info.Reward);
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
    const std::vector<T_EndlessBp>& all = levels(client);
    // Levels beyond the table aren't for sale, which also bounds the index below: with 50 levels
    // in the table, a player at 48 can buy 2 at most.
    const bool isOffered = count > 0 && count <= levelsLeft(client) && level + count <= int(all.size());
    // Points already gathered toward the next level count. At level 3 with 40 points over and
    // steps of 100, two levels take 200 - 40 = 160, which lands exactly on level 5.
    int points = -beyond;
    for (int next = level; isOffered && next < level + count; ++next) points += all[size_t(next)].Stamp;
    // A plain table here would find sample::table, hence the leading ::.
    const bool isSold = isOffered && pay(client, Credit, Prices::OfTowerPass(points, ::table().Price), false);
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
    // Ownership is checked before pay(), so a second request takes no diamonds.
    if (pass(client)["owns"].asBool() || !pay(client, Diamonds, price, false)) return ::tell(client);
    pass(client)["owns"] = true;
    client.send(Filled<MSG_RESP_UPDATE_PRIVILEGE>({.id = TowerPass}));
    gain(client, ::table().privilege);
}
