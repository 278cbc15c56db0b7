// The game's static data: tables of records, each read from its file when it is first asked for.
// Their getters stand in this namespace too, in the header of their feature: StaticDB_Hero.h, StaticDB_Item.h, ...
#pragma once

namespace StaticDB {

extern const int m_nRegistCount;  // the number of tables

void Init();

// One step of the loading screen: loads one table, the texts first. True when all tables are loaded.
bool InitData(int& step);

bool _initData(int type);  // true when the table is loaded

}  // namespace StaticDB
