#include "Classes/DBC/StaticDB_NGB.h"

#include "Classes/DBC/Table.h"

static T_NGB s_settings;

static DataFile _loadNGBInfo("kq_data/NewGuildBattle.xml", [](XmlRow root) { s_settings = Read<T_NGB>(root); });

const T_NGB& StaticDB::GetNGBInfo() { return _loadNGBInfo(s_settings); }
