/*
 * Reads one settings record that also contains the gifts, so a single load serves both getters. A
 * gift is found by searching the list in order.
 */
#include "Classes/DBC/StaticDB_SnatchGiftbag.h"

#include "Classes/DBC/Table.h"

static StaticDB::SnatchSettings s_settings;
static DataFile _loadSnatchGiftbag("kq_data/SnatchGiftbag.xml",
                                   [](XmlRow root) { s_settings = Read<StaticDB::SnatchSettings>(root); });

const StaticDB::SnatchSettings& StaticDB::GetSnatchSettings() { return _loadSnatchGiftbag(s_settings); }

const T_SnatchGiftbagItem* StaticDB::GetSnatchGiftbag(i32 id) {
    return First(GetSnatchSettings().gifts, &T_SnatchGiftbagItem::ID, u16(id));
}
