#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

struct ArtifactData {
    u16 id;
    u8 level, attributeCount;
    std::array<u8, 10> attributes;  // pairs of kind and percent
    u8 star;
};
struct ArtifactData;

// The artifacts of the user's heroes.
class Player_Artifact {
  public:
    static inline Single<Player_Artifact> m_pThis;
    void Clear() { Unbuilt("Player_Artifact::Clear"); }
    static void GetAllArtifactAttrAdd(const ArtifactData*, u32*) { Unbuilt("Player_Artifact::GetAllArtifactAttrAdd"); }
};
