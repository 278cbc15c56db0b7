#include "Classes/DBC/StaticDB_Camp.h"

#include "Classes/DBC/Table.h"

static std::vector<i32> s_stationed;
static DataFile _loadHeroCampInfo("kq_data/Camp.xml", [](XmlRow root) { s_stationed = root("StationedAttribute"); });

u8 StaticDB::GetStationedAttribute(int awake) {
    const i32* percent = Nth(_loadHeroCampInfo(s_stationed), awake + 1);
    return percent ? *percent : 0;
}
