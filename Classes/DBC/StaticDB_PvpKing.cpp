#include "Classes/DBC/StaticDB_PvpKing.h"

#include "Classes/DBC/Table.h"

static T_PvpKing s_settings;

static DataFile _loadPvpKing("kq_data/WorldKing.xml", [](XmlRow root) { s_settings = Read<T_PvpKing>(root); });

const T_PvpKing& StaticDB::GetPvpKing() { return _loadPvpKing(s_settings); }
