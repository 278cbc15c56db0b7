/*
 * Holds the pass as a single object and its tasks in a map by Id, each loaded from its own file;
 * the rewards of a class come out of the pass.
 */
#include "Classes/DBC/StaticDB_EndlessBP.h"

#include "Classes/DBC/Table.h"

static EndlessPass s_pass;
static std::map<u16, T_EndlessTask> s_tasks;

i32 EndlessPass::priceOf(XmlValue text) {
    // The last number counts. With none the price is 0, since back() must not be called on an
    // empty list.
    const std::vector<i32> prices = text.from(1);
    return prices.empty() ? 0 : prices.back();
}

static DataFile _loadEndlessBP("kq_data/EndlessBP.xml", [](XmlRow root) { s_pass = Read<EndlessPass>(root); });
static DataFile _loadEndlessTask("kq_data/EndlessTask.xml", [](XmlRow root) {
    for (XmlRow row : root) s_tasks.insert_or_assign(row("Id"), Read<T_EndlessTask>(row));
});

const EndlessPass& StaticDB::GetEndlessPass() { return _loadEndlessBP(s_pass); }
const std::vector<T_EndlessBp>& StaticDB::GetEndlessBpReward(int classId) { return GetEndlessPass().LevelsOf(classId); }
const T_EndlessTask* StaticDB::GetEndlessTask(int id) { return Find(_loadEndlessTask(s_tasks), u16(id)); }
