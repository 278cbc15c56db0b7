/*
 * Finds in the static tables which two skills a series of building looks offers at the player's
 * summed level, and displays the skill that is active now. A BuildSkinSkills is a snapshot: it
 * doesn't follow later changes of level, so it has to be built again.
 */
#include "Classes/UI/Codex/BuildSkinSkills.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "uitoolkit/D_Paths.h"

// Tries each mark from 2 to 255 and keeps those with a table row, so the series come in ascending
// order of their marks.
std::vector<const T_BuildSkinTypeInfo*> GetBuildSkinSeries() {
    constexpr int First = 2, Last = 255;
    std::vector<const T_BuildSkinTypeInfo*> all;
    for (int mark = First; mark <= Last; ++mark)
        if (const T_BuildSkinTypeInfo* type = StaticDB::GetBuildSkinTypeInfo(mark)) all.push_back(type);
    return all;
}

void ShowBuildSkinSkill(D_Paths& screen) {
    const T_SkillInfo* skill = GetMainPlayer()->GetBuildSkinSkillInfo(nullptr);
    screen.Visible("#CanvasSkill.ButtonSkill.Image", skill);
    screen.Text("#CanvasSkill.Label", skill ? FormatText(GetTextInfo(Phrase::ShortLevel), {skill->Lvl}) : "");
    if (skill) screen.Image("#CanvasSkill.ButtonSkill.Image", "icon/skill/%s.png", skill->Icon.data());
}

// Talent 0 stands for no skill; a talent without a table row gives null as well.
static const T_SkillInfo* skillOf(int talent) {
    const T_TalentInfo* info = talent ? StaticDB::GetTalentInfo(u16(talent)) : nullptr;
    return info ? StaticDB::GetSkillInfo(info->SkillID[0]) : nullptr;
}

// isReached is taken from row before the body falls back to the first row, so it stays false in
// that case. This needs row to be declared before isReached.
BuildSkinSkills::BuildSkinSkills(int mark)
    : row(StaticDB::GetBuildSkinTalenInfo(mark, u32(GetMainPlayer()->GetBuildSkinSumLvl(mark)))), isReached(row) {
    if (!row) row = StaticDB::GetBuildSkinTalenInfoFirst(mark);
    if (row) skills = {skillOf(row->Talen1), skillOf(row->Talen2)};
}
