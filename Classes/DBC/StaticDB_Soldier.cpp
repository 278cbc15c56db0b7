/*
 * Serves the kinds of soldiers from kq_data/Soldier.xml and the row of each level; level 0 and an
 * unknown kind give null.
 */
#include "Classes/DBC/StaticDB_Soldier.h"

#include "Classes/DBC/Table.h"

static Table<&T_SoldierInfo::Id> s_soldiers;
static DataFile _loadSoldierInfo("kq_data/Soldier.xml", [](XmlRow root) { s_soldiers.read(root); });

const T_SoldierInfo* StaticDB::GetSoldierInfo(u16 id) {
    // The table's key is a u8: cut to eight bits, id 257 would find soldier 1.
    return id <= UINT8_MAX ? _loadSoldierInfo(s_soldiers)[id] : nullptr;
}

const std::map<u8, T_SoldierInfo>& StaticDB::GetSoldierInfos() { return _loadSoldierInfo(s_soldiers); }

const T_SoldierLvlInfo* StaticDB::GetSoldierLvlInfo(u8 id, u8 level) {
    const T_SoldierInfo* soldier = level ? GetSoldierInfo(id) : nullptr;
    return soldier ? Nth(soldier->levels, level) : nullptr;
}
