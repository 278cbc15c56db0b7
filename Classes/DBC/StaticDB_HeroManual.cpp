#include "Classes/DBC/StaticDB_HeroManual.h"

#include "Classes/DBC/Table.h"

static Table<&T_HeroManualInfo::Id> s_heroes;
static DataFile _loadHeroManualInfo("kq_data/HeroManual.xml", [](XmlRow root) { s_heroes.read(root); });

const std::map<u16, T_HeroManualInfo>& StaticDB::GetHeroManual() { return s_heroes; }
