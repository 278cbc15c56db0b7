#include "Classes/DBC/StaticDB_WorldBoss.h"

#include "Classes/DBC/Table.h"

static std::vector<LegionInfo> s_legions;
static DataFile _loadWorldBossOneBattleInfo("kq_data/WorldEvent.xml",
                                            [](XmlRow root) { s_legions = kids(root.begin()); });

const std::vector<LegionInfo>& StaticDB::GetLegionInfos() { return _loadWorldBossOneBattleInfo(s_legions); }
