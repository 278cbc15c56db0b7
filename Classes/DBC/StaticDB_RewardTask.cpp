/*
 * Holds the reward tasks, their chests, the prices for haste and the power limits, each read from
 * a file of its own. The getters read the tables as they stand and don't call the loaders, so the
 * files must be loaded before a lookup can find anything.
 */
#include "Classes/DBC/StaticDB_RewardTask.h"

#include "Classes/DBC/Table.h"

static Table<&T_RewardTaskInfo::TaskId> s_tasks;
static i16 s_version;
static DataFile _loadExtPowerTaskDetailInfo("kq_data/ExtPowerDetailTask.xml", [](XmlRow root) {
    constexpr i16 FirstOfTests = 1000;
    s_version = 0;
    for (XmlRow group : root)
        for (XmlRow row : group) {
            s_tasks.addFirst(Read<T_RewardTaskInfo>(row));
            const i16 version = row("Version");
            // Finds the highest version below 1000: versions 3, 7 and 1001 give 7. Tasks with
            // higher versions are still stored above.
            if (version > s_version && version < FirstOfTests) s_version = version;
        }
});

namespace {

// The order matters: the values are the TypeIds in the file and the indexes into s_costs. Hastes
// is their count.
enum E_Haste { Haste_Finish, Haste_Refresh, Haste_ItemShop, Hastes };
struct Costs {
    i32 most = 0;
    std::map<u8, u16> byUse;
};

}  // namespace

static std::array<Costs, Hastes> s_costs;
static DataFile _loadExtPowerTaskCostInfo("kq_data/QuestCashCost.xml", [](XmlRow root) {
    for (XmlRow group : root) {
        // The default of -1 keeps a group without a TypeId from being taken for Haste_Finish,
        // which is 0.
        const int type = group("TypeId", -1);
        if (type < 0 || type >= Hastes) continue;
        s_costs[type].most = group("MaxNum");
        // If a UseTimes is repeated, the first price stays.
        for (XmlRow row : group) s_costs[type].byUse.try_emplace(row("UseTimes"), row("CashCost"));
    }
});

static Table<&T_RewardTaskCompleteInfo::TaskId> s_chests;
static DataFile _loadExtPowerTaskCompleteInfo("kq_data/ExtPowerTaskComplete.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow row : group) s_chests.addFirst(Read<T_RewardTaskCompleteInfo>(row));
});

static std::map<u8, i32> s_powers;
static DataFile _loadExtPowerTaskOpenInfo("kq_data/ExtPowerTask.xml", [](XmlRow root) {
    u8 tasks = 0;
    for (XmlRow row : root) {
        // A row without QuestNum belongs to the number before it, and the last MaxPower wins: 3
        // with 50, then a row with only 80, leaves 80 for 3.
        if (row.has("QuestNum")) tasks = row("QuestNum");
        s_powers[tasks] = row("MaxPower");
    }
});

const T_RewardTaskInfo* StaticDB::GetRewardTaskInfo(u16 task) { return s_tasks[task]; }
const T_RewardTaskCompleteInfo* StaticDB::GetRewardTaskCompleteInfo(u16 task) { return s_chests[task]; }
bool StaticDB::IsExtPowerCompleteTask(u16 task) { return s_chests.contains(task); }
i16 StaticDB::GetRewardTaskVersion() { return s_version; }
int StaticDB::GetRTQuickFinishCost(int use) { return ValueOf(s_costs[Haste_Finish].byUse, u8(use)); }
int StaticDB::GetRTCleanCDCost(int use) { return ValueOf(s_costs[Haste_Refresh].byUse, u8(use)); }
int StaticDB::GetRItemShopCost(int use) { return ValueOf(s_costs[Haste_ItemShop].byUse, u8(use)); }
int StaticDB::GetRTQuickFinishNum() { return s_costs[Haste_Finish].most; }

int StaticDB::GetRTOpenPower(u8 tasks) {
    const auto found = s_powers.find(tasks);
    // The -1 tells a number of tasks without an entry from one whose power is 0.
    return found == s_powers.end() ? -1 : found->second;
}
