/*
 * Each soul arms method hands its PlayerBase name to Unbuilt, and the points are whatever that
 * returns.
 */
#include "Classes/Logic/PlayerBase_SoulArms.h"

#include "engine/Log.h"

void PlayerBase_SoulArms::_initSoulArms() { Unbuilt("PlayerBase::_initSoulArms"); }
void PlayerBase_SoulArms::InitIsNoGetSoulArms() { Unbuilt("PlayerBase::InitIsNoGetSoulArms"); }
u32 PlayerBase_SoulArms::GetSoulArmsPoints() const { return Unbuilt("PlayerBase::GetSoulArmsPoints"); }
