/*
 * Defines the map editing calls of the user and the accessor my() for them; IsCopyingCity()
 * answers false in every case.
 */
#include "Classes/Logic/Player_EditMap.h"

#include "Classes/Logic/Player.h"
#include "engine/Log.h"

// Explicit instantiation: it emits my() for this type here, so that other sources can link to it.
template Player_EditMap* my();

void Player_EditMap::CreateEditMap() { Unbuilt("Player_EditMap::CreateEditMap"); }
void Player_EditMap::CreateChooseEditMap() { Unbuilt("Player_EditMap::CreateChooseEditMap"); }
void Player_EditMap::CreateHolyFireEidtMap(i64) { Unbuilt("Player_EditMap::CreateHolyFireEidtMap"); }
bool Player_EditMap::IsCopyingCity() { return false; }
