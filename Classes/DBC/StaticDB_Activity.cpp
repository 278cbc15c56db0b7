/*
 * Keeps two kinds of activity data. The two activity maps are filled and cleared from outside
 * through the Add and Clear functions, while themes and tasks come from files that are read at the
 * first lookup. Callers get references and pointers into these containers, so clearing a map ends
 * the life of what was taken from it.
 */
#include "Classes/DBC/StaticDB_Activity.h"

#include "Classes/DBC/Table.h"

static std::map<int, T_ActivityInfo> s_activities;
static std::map<int, T_ActivityInfoEx> s_activitiesEx;

static Table<&T_ActivityExNewTheme::ID> s_themes;
static DataFile _loadActivityExNewTheme("kq_data/ActivityUI.xml", [](XmlRow root) { s_themes.read(root); });

static Table<&T_ActivetyExOpTagTask::TaskID> s_tasks;
static DataFile _loadActivityExOpTagTask("kq_data/ReturnTask.xml", [](XmlRow root) {
    for (XmlRow row : root)
        if (row.name() == "List") s_tasks.add(Read<T_ActivetyExOpTagTask>(row));
});

namespace StaticDB {

void ClearActivityInfo() { s_activities.clear(); }
// An activity with an index already present replaces the earlier one.
void AddActivityInfo(T_ActivityInfo activity) { s_activities[activity.index] = std::move(activity); }
const std::map<int, T_ActivityInfo>& GetActivityInfos() { return s_activities; }
void ClearActivityInfoEx() { s_activitiesEx.clear(); }
void AddActivityInfoEx(T_ActivityInfoEx activity) { s_activitiesEx[activity.index] = std::move(activity); }
const std::map<int, T_ActivityInfoEx>& GetActivityInfosEx() { return s_activitiesEx; }

const T_ActivityExNewTheme* GetActivityExNewTheme(u8 id) {
    constexpr u8 First = 1;
    const T_ActivityExNewTheme* theme = _loadActivityExNewTheme(s_themes)[id];
    // The lookup above has already loaded the table. Null comes back only when theme 1 is missing
    // too.
    return theme ? theme : s_themes[First];
}
const T_ActivetyExOpTagTask* GetActivityExOpTagTaskById(u16 id) { return _loadActivityExOpTagTask(s_tasks)[id]; }

}  // namespace StaticDB
