/*
 * Gives access to the runes, which are described by equipment records.
 */
#pragma once
#include "Classes/DBC/StaticDB_Equipment.h"

namespace StaticDB {
const std::vector<T_EquipmentInfo>& GetRunesInfos();
}
