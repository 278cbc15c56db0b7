/*
 * Fills a codex page that shows either talents or one of the kinds of runes, depending on the
 * group. _list remembers the group, and _find and _tell read it to know whether an id means a
 * skill or a rune, so _list must run first after a change of group. Entries hold ids and level
 * counts, and _tell looks up the texts when one is shown.
 */
#include "Classes/UI/Codex/ManualTalentRunesListFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Runes.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Hero/HostPage.h"

static const HostPage s_page(Manual_TalentRunes, ManualTalentRunesListFrame::m_pThis);

// Counts up from level 1 and stops at the first gap: levels 1, 2 and 4 give 2. A skill without
// rows still counts as one level.
static int levelsOf(int skill) {
    int levels = 0;
    while (StaticDB::GetTalentManualSkillInfoByLvl(skill, levels + 1)) ++levels;
    return std::max(levels, 1);
}

// Runes stand in the order of the talents with the same skill, each talent with the last of its runes.
static std::vector<const T_EquipmentLvlInfo*> runesOf(int type) {
    // Each rune is represented by its first level, so runes without levels are left out here.
    std::vector<const T_EquipmentLvlInfo*> all, listed;
    for (const T_EquipmentInfo& rune : StaticDB::GetRunesInfos())
        if (rune.RunesType == type && !rune.levels.empty()) all.push_back(&rune.levels[0]);
    for (const TalentManualInfo* talent : StaticDB::GetTalentManualInfos()) {
        // Searching from the back makes the last matching rune win. The test for zero keeps a rune
        // without a skill from matching a talent row that has none.
        const auto rune = std::find_if(all.rbegin(), all.rend(), [&](const T_EquipmentLvlInfo* rune) {
            return rune->skills[0] && rune->skills[0] == talent->SkillID;
        });
        if (rune != all.rend()) listed.push_back(*rune);
    }
    return listed;
}

std::vector<ManualEntriesFrame::Entry> ManualTalentRunesListFrame::_list(int group) {
    m_group = group;
    std::vector<Entry> entries;
    // Group 2 gives type 0 and group 3 gives type 1, which also choose the icon folder. For
    // talents the value is -1 and unused.
    const int type = group - FirstRunes;
    if (group != Talents)
        for (const T_EquipmentLvlInfo* rune : runesOf(type))
            entries.push_back({.id = rune->id,
                               .levels = int(rune->owner->levels.size()),
                               .icon = FormatText(type ? "icon/Runes/%d.png" : "icon/Posy/%d.png", {rune->Icon}),
                               .rune = type});
    else
        for (const TalentManualInfo* row : StaticDB::GetTalentManualInfos())
            if (const T_SkillInfo* skill = row->IsShow == 1 ? StaticDB::GetSkillInfo(u16(row->SkillID)) : nullptr)
                entries.push_back({.id = row->SkillID,
                                   .levels = levelsOf(row->SkillID),
                                   .icon = FormatText("icon/skillnew/%s.png", {skill->Icon.data()})});
    return entries;
}

int ManualTalentRunesListFrame::_find(int link) {
    // Rune links are entry ids already. A talent link is a talent's id, while the entries use
    // skill ids, so it is turned into the talent's first skill, or 0 if there is no such talent.
    if (m_group != Talents) return link;
    const T_TalentInfo* talent = StaticDB::GetTalentInfo(u16(link));
    return talent ? talent->SkillID[0] : 0;
}

ManualEntriesFrame::Story ManualTalentRunesListFrame::_tell(int id, int level) {
    constexpr int Effect = 34692, Bonuses = 34689;
    if (GetControl("#CanvasProperty.Label")) TextId("#CanvasProperty.Label", m_group == Talents ? Effect : Bonuses);
    if (m_group != Talents) {
        const T_EquipmentInfo& rune = *StaticDB::GetRunesLvlInfoById(u16(id))->owner;
        // Levels count from 1 but the vector from 0, so level 3 reads levels[2].
        const T_EquipmentLvlInfo& shown = rune.levels[size_t(level - 1)];
        return {.name = GetTextInfo(rune.NameID),
                .about = GetTextInfo(shown.TxtID),
                .level = shown.level,
                .attack = shown.Attack,
                .hp = shown.Hp};
    }
    const TalentManualInfo* row = StaticDB::GetTalentManualSkillInfoByLvl(id, level);
    // The skill comes from the row of this level, not from id, so that name, text and level all
    // belong to the same row.
    const T_SkillInfo* skill = row ? StaticDB::GetSkillInfo(u16(row->SkillID)) : nullptr;
    if (!skill) return {};
    return {.name = GetTextInfo(skill->NameId),
            .about = GetTextInfo(int(skill->TextId)),
            .more = GetTextInfo(row->TalentTips),
            .level = skill->Lvl};
}
