// The board of bounties: it is bought once, hangs for some hours, and is dealt anew after a rest. Finished bounties
// fill three chests.
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "sample/server/BattlePass.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Functions.h"
#include "sample/server/Goals.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Task;
using enum sample::E_Kind;

namespace {

// Keeps a player's bounty board as JSON under "board", while claims and progress live under
// "bounties" and go through the shared task helpers. Time moves the board in hasTurned, which runs
// on entering and on each tick and which sends unclaimed rewards before deal overwrites the ids
// they are worked out from. Requests from the client claim rewards, open chests, or finish a
// bounty by credit, video, coins or soldiers, and the client is then told the new state. Ids sent
// by the client are checked against the hanging board before anything is paid or given.
constexpr const char* List = "bounties";
// In seconds, to match the server's clock.
constexpr i64 Hangs = 8 * 3600, Rests = 3600;
// Stands in place of a bounty's id when the client claims the whole board at once.
constexpr int All = -1;
// Stored as numbers with the player, so the order must stay. Closed has to be 0, because a player
// who never had a board has no state and that reads as 0.
enum E_State { Closed, Hanging, Resting };

// {state, until, number: of boards so far, tasks: [ids], chests: taken, hastened: quick finishes of the day, day,
// sealed: one more was allowed on this board, notices: used today to have the next one at once}
Json::Value& board(Client& client) { return client.player()["board"]; }
E_State stateOf(Client& client) { return E_State(board(client)["state"].asInt()); }

// The chests' row is the first child of the table's first child. Its TaskId doubles as the id
// under which the chests are reported and claimed, next to the bounties' own ids.
const T_RewardTaskCompleteInfo& chests() {
    return as<T_RewardTaskCompleteInfo>(
        sample::table("ExtPowerTaskComplete")->FirstChildElement()->FirstChildElement());
}

// The table is two levels deep, groups and then rows; the visitor sees the rows in table order, on
// which deal relies.
template <class F>
void forEachRow(F visit) {
    for (Row group : sample::table("ExtPowerDetailTask"))
        for (Row row : group) visit(row);
}

// Walks the whole table without stopping early, and gives null for an unknown id.
Row rowOf(int id) {
    Row found = nullptr;
    forEachRow([&](Row row) { found = as<T_RewardTaskInfo>(row).TaskId == id ? row : found; });
    return found;
}

// The goal is Client_Num, or Condition_Num where that is 0, and at least 1, so that no bounty
// starts out reached.
Task taskOf(Row row) {
    const auto& task = as<T_RewardTaskInfo>(row);
    const int goal = task.Client_Num ? task.Client_Num : task.Condition_Num;
    return {List, std::to_string(task.TaskId), row ? row->Attribute("Count") : nullptr, std::max(goal, 1)};
}

std::vector<Goods> rewardsOf(const T_RewardTaskInfo& task) {
    std::vector<Goods> rewards{{GoodsKind::Credit, 0, task.Cash},
                               {GoodsKind::Crystal, 0, atoi(task.Crystal.c_str())},
                               {GoodsKind::Money, 0, atoi(task.Gold.c_str())},
                               {GoodsKind::HeroClips, 0, atoi(task.HeroChip.c_str())},
                               {GoodsKind::Honour, 0, atoi(task.Honor.c_str())},
                               {GoodsKind::Item, task.ItemID, task.ItemNum}};
    // Columns that hold 0 are dropped, so a bounty that pays only cash and honour yields two goods
    // and not six.
    std::erase_if(rewards, [](const Goods& reward) { return !reward.amount; });
    return rewards;
}

// ---- chests

int finished(Client& client) { return int(client.player()[List]["taken"].size()); }

// Adds one for each goal reached: with goals 3, 5 and 7, five finished bounties fill 2 chests.
// Callers open chests in the order 1, 2, 3, so the goals must rise.
int chestsFull(int finished) {
    int full = 0;
    for (int goal : {chests().FistReward, chests().SecondReward, chests().ThirdReward}) full += finished >= goal;
    return full;
}

// The tables' amounts are formulas over the player's power; only their constant part is used here.
int constantOf(const std::string& formula) {
    // In "gs%0.5,100,40" the result is 40. Text that doesn't fit the pattern leaves amount at 0.
    int divisor = 0, amount = 0;
    float rate = 0;
    sscanf(formula.c_str(), "gs%%%f,%d,%d", &rate, &divisor, &amount);
    return amount;
}

Goods chest(int number) {
    if (number == 1) return {GoodsKind::Honour, 0, constantOf(chests().Honor)};
    if (number == 2) return {GoodsKind::Item, chests().ItemID, constantOf(chests().ItemNum)};
    return {GoodsKind::Item, chests().ItemID2, constantOf(chests().ItemNum2)};
}

// Each chest brings one of the extras besides, if the table has any.
std::vector<Goods> extra(Client& client, int number) {
    const std::vector<ItemInfo> all = chests().ItemNum3;
    if (all.empty()) return {};
    // Depends on nothing but the board's number and the chest's, so a chest sent by letter brings
    // the same extra as one opened by hand. On board 4 with five extras, chests 1, 2 and 3 take
    // entries 0, 1 and 2.
    const ItemInfo& item = all[(board(client)["number"].asUInt() + u32(number)) % all.size()];
    return {{GoodsKind::Item, item.id, item.count}};
}

// ---- messages

ExtBattleTask taskEntry(Client& client, int id) {
    // An id without a row falls through to the chests' entry, so callers must pass ids that are in
    // the table or the chests' own.
    if (Row row = rowOf(id)) return reached(client, taskOf(row)).as<ExtBattleTask>(id);
    return {.progress = finished(client),  // the chests
            .id = u16(id),
            .done = u8(chestsFull(finished(client))),
            .taken = u8(board(client)["chests"].asUInt())};
}

void tell(Client& client) {
    // 0 before the first board, which counts as 1.
    const u64 number = std::max<u64>(board(client)["number"].asUInt64(), 1);
    Filled<MSG_RESP_EXTBATTLETASKINFO> told(
        {.state = u16(stateOf(client)), .stamp = number, .finishedNow = i16(board(client)["hastened"].asUInt())});
    told->seconds = int(std::max<i64>(board(client)["until"].asInt64() - client.server.now(), 0));
    told->power = u32(sample::battlePower(client.player()));
    if (stateOf(client) == Hanging) {
        // An id that has left the table is skipped here; taskEntry would otherwise send it as a
        // second entry for the chests.
        for (const Json::Value& id : board(client)["tasks"])
            if (rowOf(id.asInt())) told->tasks(taskEntry(client, id.asInt()));
        told->tasks(taskEntry(client, chests().TaskId));
    }
    client.send(told);
}

void tellTasks(Client& client, const std::vector<int>& ids) {
    Filled<MSG_RESP_UPDATEBATTLETASK> told;
    for (int id : ids) told->tasks(taskEntry(client, id));
    client.send(told);
}

// ---- boards

// The stronger the player, the more bounties there are; the order differs from board to board.
void deal(Client& client) {
    // The last row whose MaxPower the player has reached decides the number. The rows must be
    // sorted by MaxPower, as the loop stops at the first one out of reach. Below the first row the
    // count stays 0.
    int count = 0;
    const int power = sample::battlePower(client.player());
    for (Row row : sample::table("ExtPowerTask")) {
        if (power < row->IntAttribute("MaxPower")) break;
        count = row->IntAttribute("QuestNum") + 1;
    }
    std::vector<int> all;
    forEachRow([&](Row row) { all.push_back(as<T_RewardTaskInfo>(row).TaskId); });
    Json::Value& state = board(client);
    const int number = state["number"].asInt();
    state["tasks"] = Json::arrayValue;
    constexpr int Stride = 5;  // neighbouring rows of the table are of one kind
    // With 12 rows and number 2, the picks are rows 6, 11, 4 and 9. They stay distinct as long as
    // the table's size is no multiple of 5; with 10 rows the third pick would repeat the first.
    for (int i = 0; i < std::min<int>(count, int(all.size())); ++i)
        state["tasks"].append(all[(number * 3 + i * Stride) % all.size()]);
    state["number"] = number + 1;
    // What belongs to one board starts afresh here. The counters hastened and notices belong to
    // the day and are left alone.
    state["chests"] = 0;
    state["sealed"] = false;
    state["state"] = Hanging;
    state["until"] = Json::Int64(client.server.now() + Hangs);
    sample::begin(client, List);
}

// Moves the board on if its time is up and says whether it did. A board that ended at 8:00 and is
// looked at by 8:30 rests until 9:00; looked at first at 9:10, it is replaced at once.
bool hasTurned(Client& client) {
    Json::Value& state = board(client);
    const i64 until = state["until"].asInt64();
    // Comes before the early return, so the day's counters are reset even while the board has time
    // left.
    if (hasNewDay(client.server, state)) state["hastened"] = state["notices"] = 0;
    if (stateOf(client) == Closed || until > client.server.now()) return false;
    // Must precede deal, which replaces the tasks and the count of opened chests that the letter
    // is made from.
    if (stateOf(client) == Hanging) sendLeft(client, List);
    if (stateOf(client) == Resting || until + Rests <= client.server.now()) {
        deal(client);
    } else {
        state["state"] = Resting;
        // The rest counts from the board's end, not from now, so a late look doesn't lengthen it.
        state["until"] = Json::Int64(until + Rests);
    }
    return true;
}

bool isOnBoard(Client& client, int id) {
    return stateOf(client) == Hanging && std::ranges::count(board(client)["tasks"], Json::Value(id));
}

// The check comes first, so an id that isn't on the hanging board never reaches the table or the
// claim.
bool claimTask(Client& client, int id) {
    return isOnBoard(client, id) && claim(client, taskOf(rowOf(id)), rewardsOf(as<T_RewardTaskInfo>(rowOf(id))));
}

void openChests(Client& client) {
    if (stateOf(client) != Hanging) return;  // the last board's have come by letter
    Filled<MSG_RESP_BATTLETASK_EXREWARD> extras;
    // Opens whatever is full but unopened: with 1 opened and 3 full, chests 2 and 3. The count is
    // stored before the goods are given, so a chest is already marked as opened by then.
    for (int next; (next = board(client)["chests"].asInt() + 1) <= chestsFull(finished(client));) {
        board(client)["chests"] = next;
        give(client, chest(next));
        for (const Goods& more : extra(client, next)) {
            give(client, more);
            // The message lists the extras alone; the chest's main reward isn't in it.
            extras->items({.count = u16(more.amount), .item = u16(more.id)});
        }
    }
    client.send(extras);
}

// Uses count from 1. A use beyond MaxNum, or one without a row, gives -1, which hasten takes as
// not on offer.
int priceOfHaste(int use) {
    Row prices = sample::findRow(sample::table("QuestCashCost"), 0, "TypeId");
    Row price = use <= prices->IntAttribute("MaxNum") ? sample::findRow(prices, use, "UseTimes") : nullptr;
    return price ? price->IntAttribute("CashCost") : -1;
}

// A video takes the place of the price, but counts like a purchase: nobody finishes the whole board by watching.
void hasten(Client& client, int id, bool withVideo) {
    const int privilege = sample::passPrivilege(client, "privilege7");  // of the gold track
    const int use = board(client)["hastened"].asInt() + 1;
    const int usual = priceOfHaste(use);
    // A privilege sets the price itself and lifts the daily limit. A paid pass makes the price 0
    // but keeps -1 as it is, so the limit still holds there.
    const int price = privilege ? privilege : sample::hasPaidPass(client) ? std::min(usual, 0) : usual;
    Row row = isOnBoard(client, id) ? rowOf(id) : nullptr;
    const bool isOffered = row && as<T_RewardTaskInfo>(row).UseCash && !reached(client, taskOf(row)).done && price >= 0;
    // Payment is tried last, after the checks have passed, so a refused request costs nothing.
    if (isOffered && (withVideo || pay(client, Credit, price, false))) {
        if (!privilege) board(client)["hastened"] = use;
        finish(client, taskOf(row));
    }
    tell(client);
}

}  // namespace

LEFTOVERS(bounties, "Bounties") {
    int done = finished(client);
    // Read through const, so that looking doesn't add an empty "tasks" to the player's data.
    for (const Json::Value& id : std::as_const(board(client))["tasks"]) {
        Row row = rowOf(id.asInt());
        if (!reached(client, taskOf(row)).isClaimable()) continue;
        left += rewardsOf(as<T_RewardTaskInfo>(row));
        // Bounties that are done but unclaimed count towards the chests too. With goals 3, 5 and
        // 7, four claimed and one claimable make 5, so chest 2 goes into the letter as well.
        ++done;
    }
    for (int next = board(client)["chests"].asInt() + 1; next <= chestsFull(done); ++next) {
        left += chest(next);
        left += extra(client, next);
    }
}

ENTER(bounties) {
    // The result doesn't matter here, as the client is told the board either way.
    hasTurned(client);
    tell(client);
}

ROLE(bounties) {
    const Json::Value& state = board(client);
    role.itemUseLimit = state["sealed"].asBool();
    role.itemUseTimes = u8(state["notices"].asUInt());
}

ANSWER(MSG_REQUEST_GOSENDGETTASK) { tell(client); }

TICK(bounties) {
    if (hasTurned(client)) tell(client);
}

HEARS(bounties) {
    if (stateOf(client) != Hanging) return;
    // A copy, so the loop doesn't hang on the stored array while the helpers work on the player's
    // data.
    const Json::Value tasks = board(client)["tasks"];
    for (const Json::Value& id : tasks)
        if (hasChanged(client, taskOf(rowOf(id.asInt())))) tellTasks(client, {id.asInt()});
}

// The first board is bought.
ANSWER(1926) {
    // Payment is the last condition, so a player who already has a board isn't charged again.
    if (stateOf(client) != Closed || !pay(client, Money, Prices::NewBounties, true)) return;
    deal(client);
    tell(client);
}

ANSWER(1921) { tell(client); }

ANSWER(MSG_REQUEST_GAINBATTLETASKAWARD) {
    const int id = request.task;
    std::vector<int> claimed;
    if (id == chests().TaskId) {
        openChests(client);
    } else if (id != All) {
        if (claimTask(client, id)) claimed.push_back(id);
    } else {
        // Claims what can be claimed and passes over the rest. Chests aren't opened by this; they
        // need a request with their own id.
        const Json::Value tasks = board(client)["tasks"];
        for (const Json::Value& task : tasks)
            if (claimTask(client, task.asInt())) claimed.push_back(task.asInt());
    }
    if (!claimed.empty()) tellTasks(client, claimed);
    // Sent even if nothing was claimed. Each claim raises the chests' progress, so their entry has
    // to follow the bounties'.
    tellTasks(client, {chests().TaskId});
}

ANSWER(MSG_REQUEST_SPEEDBATTLETASK) { hasten(client, request.task, false); }
ANSWER(MSG_REQUEST_SPEEDBATTLTASKBYADS) { hasten(client, request.task, true); }

// A bounty that asks for coins is finished by paying them.
ANSWER(MSG_REQUEST_DONATERESOURCETASK) {
    constexpr int InCoins = 20;
    const int id = request.task;
    Row row = isOnBoard(client, id) ? rowOf(id) : nullptr;
    const auto& task = as<T_RewardTaskInfo>(row);
    // The row is tested before task is read, since task refers to nothing when the row is null.
    // The price is the formula's constant part.
    if (row && task.TaskType == InCoins && !reached(client, taskOf(row)).done &&
        pay(client, Money, constantOf(task.Condition_Rate), true))
        finish(client, taskOf(row));
    tell(client);
}

// Soldiers leave their barracks for a bounty. Soldiers who aren't there don't count.
ANSWER(MSG_REQUEST_DONATESOLDIERTASK) {
    constexpr int Room = 169;
    const int id = request.task;
    Row row = isOnBoard(client, id) ? rowOf(id) : nullptr;
    Filled<MSG_RESP_DONATESOLDIERTASK> told;
    const std::vector<int> wanted = sample::numbersOf(row, "soilderId");
    // Nothing is taken for a bounty that wants no soldiers or is already done; the answer is then
    // an empty message.
    if (wanted.empty() || reached(client, taskOf(row)).done) return client.send(told);
    int worth = 0;
    for (const DonateSoldier& donated : request.donated()) {
        const int soldier = donated.soldier;
        if (!std::ranges::count(wanted, soldier)) continue;
        const std::string key = std::to_string(soldier);
        Row level = sample::findRow(sample::findRow(sample::table("Soldier"), soldier),
                                    client.player()["soldierLevels"].get(key, 1).asInt(), "Lvl");
        int left = donated.count;
        Json::Value& troops = client.player()["troops"];
        for (const std::string& barracks : troops.getMemberNames()) {
            Json::Value& ready = troops[barracks]["ready"];
            // Takes from one barracks after another until the number is met: for 10 soldiers and
            // barracks with 6 and 7 ready, 6 and then 4.
            const int gone = std::min(ready.get(key, 0).asInt(), left);
            // When the message is full, nothing more is taken, so the soldiers removed and those
            // listed agree. This also passes over empty barracks and counts of 0 or less.
            if (gone < 1 || told->count == Room) continue;
            ready[key] = ready[key].asInt() - gone;
            left -= gone;
            // Worth goes by the soldier's level: 10 soldiers with a donate_Value of 3 add 30.
            worth += gone * as<T_SoldierLvlInfo>(level).donate_Value;
            told->soldiers({.barracks = u16(std::stoi(barracks)), .soldier = u16(soldier), .count = u16(gone)});
        }
    }
    if (worth) did(client, "soldier.donated", worth);  // the board is told before the soldiers go
    client.send(told);
}

// This item lets one more bounty be finished at once today.
USE(53) {
    Json::Value& state = board(client);
    // With no quick finish used there is nothing to give back, and the counter would drop below 0.
    if (count != 1 || !state["hastened"].asInt() || state["sealed"].asBool()) return false;
    // Taking one back also takes back the price step: after 3 finishes the next one is priced as
    // the third again, not the fourth.
    sample::addTo(state["hastened"], -1);
    state["sealed"] = true;
    tell(client);
    return true;
}

// The next board comes without a rest.
USE(54) {
    constexpr int ADay = 3;
    Json::Value& used = board(client)["notices"];
    // Allowed during the rest alone, when the old board's leftovers have already been sent, so
    // deal can overwrite it.
    if (count != 1 || stateOf(client) != Resting || used.asInt() >= ADay) return false;
    sample::addTo(used);
    deal(client);
    tell(client);
    return true;
}

FUNCTION(Function_Bounties) {
    if (stateOf(client) != Hanging) return {};
    // Counts bounties not yet claimed, including those done and waiting: 6 on the board with 2
    // claimed gives 4.
    return {.count = int(board(client)["tasks"].size()) - finished(client)};
}
