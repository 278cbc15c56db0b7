/*
 * Puts the missing level and the building's name into one sentence; a building without a record
 * gets an empty name.
 */
#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Tools/FormatText.h"

// Says which building has to be raised first.
inline std::string SayMissing(const BuildingLevel& missing) {
    constexpr int NeedsBuilding = 1608;
    const T_BuildInfo* needed = StaticDB::GetBuildInfo(u16(missing.id));
    return FormatText(GetTextInfo(NeedsBuilding), {missing.level, needed ? GetTextInfo(needed->NameId) : ""});
}
