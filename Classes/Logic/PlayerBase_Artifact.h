/*
 * Leaves artifact lookup and binding open to callers, but setup to derived classes.
 */
#pragma once
#include "engine/Std.h"

struct ArtifactData;

// A player's artifacts.
class PlayerBase_Artifact {
  public:
    const ArtifactData* GetArtifateDataByMark(int mark) const;
    void BindArtifactToHero(const ArtifactData* artifact);

  protected:
    void _initArtifact();
};
