/*
 * Reads a building's type and subtype from its static data, if set.
 */
#include "battle/CBaseBuilding.h"

#include "Classes/DBC/StaticDB_Building.h"

u8 CBaseBuilding::GetType() const { return buildInfo ? buildInfo->Type : 0; }

u8 CBaseBuilding::GetSubType() const { return buildInfo ? buildInfo->SubType : 0; }
