#include "Classes/DBC/StaticDB_TowerDefence.h"

#include "Classes/DBC/Table.h"

static Table<&T_TDHero::HeroID> s_heroes;
static DataFile _loadTDHeroDatas("kq_data/TD_Hero.xml", [](XmlRow root) { s_heroes.read(root); });

const T_TDHero* StaticDB::GetTDHeroDatas(int id) { return s_heroes[id]; }
