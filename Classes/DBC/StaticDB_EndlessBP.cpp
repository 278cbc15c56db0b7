#include "Classes/DBC/StaticDB_EndlessBP.h"

#include "Classes/DBC/Table.h"

static EndlessPass s_pass;
static std::map<u16, T_EndlessTask> s_tasks;

static DataFile _loadEndlessBP("kq_data/EndlessBP.xml", [](XmlRow root) {
    ReadPass(root, s_pass);
    const std::vector<i32> prices = root("Price").from(1);
    if (!prices.empty()) s_pass.Price = prices.back();
    s_pass.BuyLevelMax = root("BuyLevelMax");
    s_pass.privilege = root("privilege");
});
static DataFile _loadEndlessTask("kq_data/EndlessTask.xml", [](XmlRow root) {
    for (XmlRow row : root) s_tasks.insert_or_assign(row("Id"), Read<T_EndlessTask>(row));
});

const EndlessPass& StaticDB::GetEndlessPass() { return _loadEndlessBP(s_pass); }
const std::vector<T_EndlessBp>& StaticDB::GetEndlessBpReward(int classId) { return GetEndlessPass().LevelsOf(classId); }
const T_EndlessTask* StaticDB::GetEndlessTask(int id) { return Find(_loadEndlessTask(s_tasks), u16(id)); }
