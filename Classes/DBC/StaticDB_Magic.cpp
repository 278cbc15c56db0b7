/*
 * Keeps the spells by SkillID and loads them on the first need; a level is found through its
 * spell, so an unknown spell gives null.
 */
#include "Classes/DBC/StaticDB_Magic.h"

#include "Classes/DBC/Table.h"

static Table<&T_MagicInfo::SkillID> s_magics;
static DataFile _loadMagicInfo("kq_data/Magic.xml", [](XmlRow root) { s_magics.read(root); });

const T_MagicInfo* StaticDB::GetMagicInfo(u16 id) { return _loadMagicInfo(s_magics)[id]; }

const std::map<u16, T_MagicInfo>& StaticDB::GetMagicInfos() { return _loadMagicInfo(s_magics); }

const T_MagicLvlInfo* StaticDB::GetMagicLvlInfo(u16 id, u8 level) {
    const T_MagicInfo* magic = GetMagicInfo(id);
    return magic ? Nth(magic->levels, level) : nullptr;
}
