#include "Classes/DBC/StaticDB_NewPlayer.h"

#include "Classes/DBC/Table.h"

static Table<&T_NewPlayerAddition::CenterLevel> s_additions;
static DataFile _loadNewPlayerAdditionInfo("kq_data/WorldBonus.xml",
                                           [](XmlRow root) { s_additions.read(root.begin()); });

const T_NewPlayerAddition* StaticDB::GetNewPlayerAdditionInfoByCenterCityLevel(i32 level) {
    return _loadNewPlayerAdditionInfo(s_additions)[level];
}
