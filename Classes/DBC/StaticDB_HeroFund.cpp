/*
 * Reads the tasks of the hero funds from XML and finds one by its ID.
 */
#include "Classes/DBC/StaticDB_HeroFund.h"

#include "Classes/DBC/Table.h"

static Table<&T_HeroFund::ID> s_tasks;
static DataFile _loadHeroFundConfig("kq_data/HeroTask.xml", [](XmlRow root) { s_tasks.read(root); });

const T_HeroFund* StaticDB::GetHeroFundTask(u32 id) { return _loadHeroFundConfig(s_tasks)[i32(id)]; }
