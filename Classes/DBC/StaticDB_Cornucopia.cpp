/*
 * Reads each row of one XML file into a vector, in file order, which the getter returns whole.
 */
#include "Classes/DBC/StaticDB_Cornucopia.h"

#include "Classes/DBC/Table.h"

static std::vector<T_CornucopiaTask> s_tasks;
static DataFile _loadCornucopiaTasks("kq_data/CornucopiaTask.xml", [](XmlRow root) {
    for (XmlRow row : root) s_tasks.push_back(Read<T_CornucopiaTask>(row));
});

const std::vector<T_CornucopiaTask>& StaticDB::GetCornucopiaTasks() { return _loadCornucopiaTasks(s_tasks); }
