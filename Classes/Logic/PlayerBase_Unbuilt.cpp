/*
 * Defines the soul arms and artifact members of PlayerBase itself. Each passes its own name to
 * Unbuilt, and the two with a result return what Unbuilt gives back.
 */
#include "Classes/Logic/PlayerBase.h"
#include "engine/Log.h"

void PlayerBase::_initSoulArms() { Unbuilt("PlayerBase::_initSoulArms"); }
void PlayerBase::InitIsNoGetSoulArms() { Unbuilt("PlayerBase::InitIsNoGetSoulArms"); }
u32 PlayerBase::GetSoulArmsPoints() const { return Unbuilt("PlayerBase::GetSoulArmsPoints"); }

void PlayerBase::_initArtifact() { Unbuilt("PlayerBase::_initArtifact"); }
const ArtifactData* PlayerBase::GetArtifateDataByMark(int) const {
    return Unbuilt("PlayerBase::GetArtifateDataByMark");
}
void PlayerBase::BindArtifactToHero(const ArtifactData*) { Unbuilt("PlayerBase::BindArtifactToHero"); }
