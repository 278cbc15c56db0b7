/*
 * Reads the smithy's settings from the root of its file and the errands from the rows below;
 * either getter loads both.
 */
#include "Classes/DBC/StaticDB_SmithyTask.h"

#include "Classes/DBC/Table.h"

static Table<&T_SmithyTaskData::TaskId> s_tasks;
static StaticDB::SmithySettings s_settings;

static DataFile _loadSmithyTask("kq_data/SmithyTask.xml", [](XmlRow root) {
    s_settings = Read<StaticDB::SmithySettings>(root);
    s_tasks.read(root);
});

const StaticDB::SmithySettings& StaticDB::GetSmithySettings() { return _loadSmithyTask(s_settings); }
const T_SmithyTaskData* StaticDB::GetSmithyTaskData(i32 id) { return _loadSmithyTask(s_tasks)[u16(id)]; }
