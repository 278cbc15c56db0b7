/*
 * Lists one entry for each kind of soul arms skill and tells the name and text of a chosen level.
 * An entry carries the id of one row, and _tell goes from that row's Type to the row of the level
 * asked for.
 */
#include "Classes/UI/Codex/ManualSoulArmsListFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Hero/HostPage.h"

static const HostPage s_page(Manual_SoulArms, ManualSoulArmsListFrame::m_pThis);

std::vector<ManualEntriesFrame::Entry> ManualSoulArmsListFrame::_list(int) {
    std::vector<const SoulArmsSkillInfo*> skills;
    // Compares with the last kept row only, so rows of one Type must be adjacent in the table, or
    // the Type is listed twice.
    for (const SoulArmsSkillInfo* skill : StaticDB::GetSoulArmsSkillInfos())
        if (skills.empty() || skills.back()->Type != skill->Type) skills.push_back(skill);
    // The negated Id puts the higher id first among equals: with the same Order, 9 comes before 5.
    std::ranges::sort(skills, {}, [](const SoulArmsSkillInfo* skill) { return std::pair(skill->Order, -skill->Id); });
    std::vector<Entry> entries;
    for (const SoulArmsSkillInfo* skill : skills)
        entries.push_back({.id = skill->Id, .levels = skill->levels, .icon = skill->ImageNew});
    return entries;
}

ManualEntriesFrame::Story ManualSoulArmsListFrame::_tell(int id, int level) {
    const SoulArmsSkillInfo* first = StaticDB::GetSoulArmsSkillInfo(u16(id));
    const SoulArmsSkillInfo* skill = first ? StaticDB::GetSoulArmsSkillInfoByLvl(first->Type, level) : nullptr;
    if (!skill) return {};
    return {.name = GetTextInfo(skill->NameId), .about = GetTextInfo(skill->TextId), .level = skill->Lvl};
}
