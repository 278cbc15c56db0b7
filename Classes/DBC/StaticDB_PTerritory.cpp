/*
 * Loads the dispute's conquest time, reset costs, ranks and tasks from one XML file into separate
 * lists, and hands them out by reference. Tasks are nested one level deeper than ranks and are
 * flattened into a single list. The search by score relies on the ranks being in ascending order
 * in the file.
 */
#include "Classes/DBC/StaticDB_PTerritory.h"

#include "Classes/DBC/Table.h"

static i32 s_time = 0;
static std::vector<i32> s_resetCosts;
static std::vector<T_PTerritoryDanScore> s_dans;
static std::vector<T_PTerritoryTask> s_tasks;

static T_PTerritoryDanScore readDan(XmlRow row) {
    T_PTerritoryDanScore dan{row("ID"), row("Parameter"), row("Text"), {}};
    // The avatar, if there is one, comes before the other rewards.
    if (row.has("Reward1")) dan.rewards.push_back({GoodsKind::Avatar, row("Reward1"), 1});
    // Kept in a variable because begin and end have to come from the same vector.
    const std::vector<TypeResInfoBig> more = row("Reward").from(3);
    dan.rewards.insert(dan.rewards.end(), more.begin(), more.end());
    return dan;
}

static DataFile _loadPTerritory("kq_data/PersonTerritory.xml", [](XmlRow root) {
    enum { Dans = 1, Tasks = 4 };
    s_time = root("Time");
    s_resetCosts = root("ResetCost");
    for (XmlRow group : root)
        for (XmlRow row : group) {
            const int type = group("Type");
            if (type == Dans) s_dans.push_back(readDan(row));
            // Here a row is only a set of tasks; its ID is stored as group in each of them.
            if (type != Tasks) continue;
            for (XmlRow task : row)
                s_tasks.push_back({row("ID"), task("Order"), task("Parameter"), task("Reward").from(3)});
        }
});

int StaticDB::GetPTerritoryTime() { return _loadPTerritory(s_time); }
const std::vector<i32>& StaticDB::GetPTerritoryResetCosts() { return _loadPTerritory(s_resetCosts); }
const std::vector<T_PTerritoryDanScore>& StaticDB::GetPTerritoryDans() { return _loadPTerritory(s_dans); }
const std::vector<T_PTerritoryTask>& StaticDB::GetPTerritoryTasks() { return _loadPTerritory(s_tasks); }
const T_PTerritoryDanScore* StaticDB::GetPTerritoryDan(int id) {
    return First(GetPTerritoryDans(), &T_PTerritoryDanScore::id, id);
}

const T_PTerritoryDanScore* StaticDB::GetPTerritoryDanScore(int score) {
    const T_PTerritoryDanScore* reached = nullptr;
    for (const T_PTerritoryDanScore& dan : GetPTerritoryDans()) {
        // With ranks at 100, 200 and 400, a score of 250 stops at 400 and gives the rank for 200;
        // 50 gives null.
        if (dan.Parameter > score) break;
        reached = &dan;
    }
    return reached;
}
