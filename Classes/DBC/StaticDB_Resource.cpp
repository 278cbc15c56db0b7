/*
 * Looks up how a resource is shown; the entries lie under the root's first child.
 */
#include "Classes/DBC/StaticDB_Resource.h"

#include "Classes/DBC/Table.h"

static Table<&PlayerResInfo::Id> s_resources;
static DataFile _loadPlayerResInfo("kq_data/ResTip.xml", [](XmlRow root) { s_resources.read(root.begin()); });

const PlayerResInfo* StaticDB::GetPlayerResInfo(u16 id) { return _loadPlayerResInfo(s_resources)[id]; }
