/*
 * Supplies pets' talents to the entry list of ManualEntriesFrame. An entry stands for a talent's
 * type with all its levels, so _list gives the highest level along with the type, and _tell
 * fetches the row for one type and level.
 */
#include "Classes/UI/Codex/ManualPetTalentListFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Hero/HostPage.h"

static const HostPage s_page(Manual_PetTalents, ManualPetTalentListFrame::m_pThis);

std::vector<ManualEntriesFrame::Entry> ManualPetTalentListFrame::_list(int) {
    std::vector<const T_PetTalent*> talents;
    StaticDB::PreparePetTalens(talents);
    std::vector<Entry> entries;
    for (const T_PetTalent* talent : talents)
        entries.push_back({.id = talent->Type,
                           .levels = StaticDB::GetTalentMax(talent->Type),
                           .icon = FormatText("icon/petskill/%d.png", {talent->Icon}),
                           .skill = talent->SkillID});
    return entries;
}

// Links carry a skill's id while entries go by type; an unknown skill gives 0.
int ManualPetTalentListFrame::_find(int skill) {
    const T_PetTalent* talent = StaticDB::GetPetTalenByID(skill);
    return talent ? talent->Type : 0;
}

ManualEntriesFrame::Story ManualPetTalentListFrame::_tell(int type, int level) {
    const T_PetTalent* talent = StaticDB::GetPetTalenByType(type, level);
    // A type without a row for this level gets an empty story.
    if (!talent) return {};
    const char* effect = GetTextInfo(talent->EffectID);
    return {.name = GetTextInfo(talent->NameID),
            .about = talent->Value[1] < 1 ? FormatText(effect, {talent->Value[0]})
                                          : FormatText(effect, {talent->Value[0], talent->Value[1]}),
            .level = talent->Lv};
}
