/*
 * Loads the spells into a map by ID, where a later row replaces an earlier one with the same ID.
 */
#include "Classes/DBC/StaticDB_EndlessMagic.h"

#include "Classes/DBC/Table.h"

static std::map<u16, T_EndlessMagic> s_spells;
static DataFile _loadEndlessMagic("kq_data/Endless_Magic.xml", [](XmlRow root) {
    for (XmlRow row : root) s_spells.insert_or_assign(row("ID"), Read<T_EndlessMagic>(row));
});
const T_EndlessMagic* StaticDB::GetEndlessMagic(int id) { return Find(_loadEndlessMagic(s_spells), u16(id)); }
