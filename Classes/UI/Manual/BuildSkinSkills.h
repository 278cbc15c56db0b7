// The skills that collecting building skins brings: a series gives two of them, of which one works.
#pragma once
#include "engine/Std.h"

struct T_BuildSkinTalenInfo;
struct T_BuildSkinTypeInfo;
struct T_SkillInfo;

std::vector<const T_BuildSkinTypeInfo*> GetBuildSkinSeries();  // without the looks that buildings have anyway

struct BuildSkinSkills {
    explicit BuildSkinSkills(int mark);
    const T_BuildSkinTalenInfo* row;  // without any yet, the one that comes first
    bool isReached;
    std::array<const T_SkillInfo*, 2> skills{};  // null: none
};
