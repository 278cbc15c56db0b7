#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

struct T_HeroInfo;

// What a pet has besides its row in the hero table.
struct T_PetInfo {
    u16 Id = xml("Id");
    u16 Mark = xml("Mark");  // shared by the forms of one pet
    u16 Up_Hp = xml("Up_Hp");
    u16 Up_Hit = xml("Up_Hit");
    u16 P_Additional = xml("P_Additional");
    u16 H_Additional = xml("H_Additional");
    i32 Hero_Text = xml("Hero_Text");
    i32 FromID = xml("FromID");
    const T_HeroInfo* hero = nullptr;
};

struct T_PetStar {
    i32 Star;
};

namespace StaticDB {

const T_PetInfo* GetPetInfo(u16 id);
inline const T_PetStar* GetPetStarInfo(int) { return Unbuilt("StaticDB::GetPetStarInfo"); }
inline int GetPetSkillLevel(u16, u32) { return Unbuilt("StaticDB::GetPetSkillLevel"); }
inline bool IsSuperPet(u16) { return Unbuilt("StaticDB::IsSuperPet"); }

}  // namespace StaticDB
