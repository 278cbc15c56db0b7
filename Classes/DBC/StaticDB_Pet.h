#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

struct T_PetInfo {
    u16 Mark;                        // shared by the forms of one pet
    u16 P_Additional, H_Additional;  // percent of its own attack and of its master's that make up its attack
};

struct T_PetStar {
    i32 Star;
};

namespace StaticDB {

inline const T_PetInfo* GetPetInfo(u16) { return Unbuilt("StaticDB::GetPetInfo"); }
inline const T_PetStar* GetPetStarInfo(int) { return Unbuilt("StaticDB::GetPetStarInfo"); }
inline int GetPetSkillLevel(u16, u32) { return Unbuilt("StaticDB::GetPetSkillLevel"); }
inline bool IsSuperPet(u16) { return Unbuilt("StaticDB::IsSuperPet"); }

}  // namespace StaticDB
