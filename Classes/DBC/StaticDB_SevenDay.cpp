/*
 * Loads the first week's tasks and the savings plans, each from its own file when a getter first
 * needs it. The tasks are kept twice, as whole lists by type and singly by task id.
 */
#include "Classes/DBC/StaticDB_SevenDay.h"

#include "Classes/DBC/Table.h"

static i32 s_hero;
static std::map<i32, std::vector<T_SevenDayTask>> s_lists;
static Table<&T_SevenDayTask::TaskId> s_tasks;
static DataFile _loadSevenDay("kq_data/NoodGuide.xml", [](XmlRow root) {
    s_hero = root("HeroId");
    for (XmlRow list : root) {
        // A second list with the same TypeID would replace the first here, though the first one's
        // tasks would stay in s_tasks.
        const std::vector<T_SevenDayTask>& tasks = s_lists[list("TypeID")] = kids(list);
        for (const T_SevenDayTask& task : tasks) s_tasks.add(task);
    }
});

static Table<&T_Savings::ID> s_savings;
static DataFile _loadSavings("kq_data/Savings.xml", [](XmlRow root) {
    s_savings.read(root);
    // Further plans stand in elements beside the root, not inside it.
    for (XmlRow list = root.next(); list; list = list.next())
        if (list.name() == "List") s_savings.read(list);
});

std::vector<TypeResInfoBig> T_SevenDayTask::rewards(XmlValue items) {
    std::vector<TypeResInfoBig> all;
    XmlNumbers entry;
    const XmlEntries entries = items.all();
    for (const char* at = entries.text; entries.next(at, entry);)
        all.push_back(entry.count == 2 ? TypeResInfoBig{GoodsKind::Item, entry.values[0], entry.values[1]}
                                       : TypeResInfoBig{});
    return all;
}

const std::vector<T_SevenDayTask>& StaticDB::GetSevenDayTaskByTypeID(i32 type) {
    // Static, because the function returns a reference that must outlive the call.
    static const std::vector<T_SevenDayTask> none;
    const auto found = _loadSevenDay(s_lists).find(type);
    return found == s_lists.end() ? none : found->second;
}

const T_SevenDayTask* StaticDB::GetSevenDayDailyTaskByID(i32 task) { return _loadSevenDay(s_tasks)[task]; }
i32 StaticDB::GetSevenDayHeroID() { return _loadSevenDay(s_hero); }
const T_Savings* StaticDB::GetSavingsByID(i32 id) { return _loadSavings(s_savings)[id]; }
u16 StaticDB::GetSavingsCount() { return u16(_loadSavings(s_savings).size()); }
