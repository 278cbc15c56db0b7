#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

// What a hero must have reached for an artifact of a type.
struct ArtifactNeeds {
    u8 Awake, Star;
};

struct T_ArtifactStar {
    i32 value;  // in hundredths
};

namespace StaticDB {

inline ArtifactNeeds GetArtifactNeeds(int) { return Unbuilt("StaticDB::GetArtifactNeeds"); }
inline const T_ArtifactStar* GetHerArtifactStarInfo(int, bool) { return Unbuilt("StaticDB::GetHerArtifactStarInfo"); }

}  // namespace StaticDB
