// The skills that a series of building looks gives the player who collects it. A series has two, of which one is
// active.
#pragma once
#include "engine/Std.h"

struct T_BuildSkinTalenInfo;
struct T_BuildSkinTypeInfo;
struct T_SkillInfo;
class D_Paths;

std::vector<const T_BuildSkinTypeInfo*> GetBuildSkinSeries();  // leaves out the ordinary looks
void ShowBuildSkinSkill(D_Paths& screen);                      // the active one, in "#CanvasSkill"

struct BuildSkinSkills {
    explicit BuildSkinSkills(int mark);
    const T_BuildSkinTalenInfo* row;  // the row that is reached; before that, the first row
    bool isReached;
    std::array<const T_SkillInfo*, 2> skills{};  // null: no skill
};
