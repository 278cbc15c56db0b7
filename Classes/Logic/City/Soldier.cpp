/*
 * Keeps a soldier's record in step with its base id.
 */
#include "Classes/Logic/City/Soldier.h"

#include "Classes/DBC/StaticDB_Soldier.h"

void Soldier::SetBaseID(u16 baseId) {
    GameObject::SetBaseID(baseId);
    info = StaticDB::GetSoldierInfo(baseId);
}
