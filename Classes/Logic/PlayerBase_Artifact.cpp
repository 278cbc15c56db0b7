/*
 * Each method passes its name to Unbuilt, written as a member of PlayerBase; the lookup also
 * returns Unbuilt's result.
 */
#include "Classes/Logic/PlayerBase_Artifact.h"

#include "engine/Log.h"

void PlayerBase_Artifact::_initArtifact() { Unbuilt("PlayerBase::_initArtifact"); }
const ArtifactData* PlayerBase_Artifact::GetArtifateDataByMark(int) const {
    return Unbuilt("PlayerBase::GetArtifateDataByMark");
}
void PlayerBase_Artifact::BindArtifactToHero(const ArtifactData*) { Unbuilt("PlayerBase::BindArtifactToHero"); }
