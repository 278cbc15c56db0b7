/*
 * Reads talents, their upgrades and a cash value from Talent.xml, and the talent handbook from
 * TalentManual.xml. The handbook's rows are grouped by the Mark of their skill, which comes from
 * the skill table. The talent getters go through their DataFile, while the handbook getters read
 * the tables as they stand.
 */
#include "Classes/DBC/StaticDB_Talent.h"

#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/Table.h"

using Manual = std::vector<const TalentManualInfo*>;

static Table<&T_TalentInfo::Id> s_talents;
static std::map<u8, u8> s_talentCounts;  // by mark
static Table<&T_TalentUpgradeInfo::Id> s_upgrades;
static i32 s_cash;

static DataFile _loadTalentInfo("kq_data/Talent.xml", [](XmlRow root) {
    s_cash = root("Cash");
    for (XmlRow row : root) {
        // Counts the rows of a mark, which GetTalentMaxLvl returns as the highest level: three
        // rows with one mark give 3.
        if (row.name() == "List") ++s_talentCounts[s_talents.add(Read<T_TalentInfo>(row)).Mark];
        if (row.name() == "LevelUp") s_upgrades.add(Read<T_TalentUpgradeInfo>(row));
    }
});

static std::vector<TalentManualInfo> s_manual;
static std::map<u16, Manual> s_families;  // rows that follow each other, and whose skills belong to one family
static Manual s_openings;                 // the first row of each family

static u16 familyOf(i32 skill) {
    const T_SkillInfo* info = StaticDB::GetSkillInfo(u16(skill));
    return info ? info->Mark : 0;
}

static DataFile _loadTalentManual("kq_data/TalentManual.xml", [](XmlRow root) {
    // Filled completely before pointers to its elements are taken, as a growing vector would move
    // them.
    s_manual = kids(root);
    for (size_t i = 0; i < s_manual.size(); ++i) {
        const u16 family = familyOf(s_manual[i].SkillID);
        const bool isFirst = i == 0 || family != familyOf(s_manual[i - 1].SkillID);
        // A family that turns up again after another one starts afresh: for families 7, 7, 8, 7
        // the list of 7 ends up with the fourth row only, and s_openings gets rows 1, 3 and 4.
        if (isFirst) s_openings.push_back(&s_manual[i]), s_families[family].clear();
        s_families[family].push_back(&s_manual[i]);
    }
    std::ranges::stable_sort(s_openings, {}, &TalentManualInfo::Order);
});

const T_TalentInfo* StaticDB::GetTalentInfo(u16 id) { return _loadTalentInfo(s_talents)[id]; }

const std::map<u16, T_TalentInfo>& StaticDB::GetTalentInfos() { return _loadTalentInfo(s_talents); }

u8 StaticDB::GetTalentMaxLvl(u8 mark) { return ValueOf(_loadTalentInfo(s_talentCounts), mark); }

const T_TalentUpgradeInfo* StaticDB::GetTalentUpgradeInfo(u16 id) { return _loadTalentInfo(s_upgrades)[id]; }

i32 StaticDB::GetTalentCash() { return _loadTalentInfo(s_cash); }

const std::vector<const TalentManualInfo*>& StaticDB::GetTalentManualInfos() { return s_openings; }

// The skill only selects the family, so a skill of one level leads to the row of another.
const TalentManualInfo* StaticDB::GetTalentManualSkillInfoByLvl(i32 skill, i32 level) {
    const auto family = s_families.find(familyOf(skill));
    if (family == s_families.end()) return nullptr;
    for (const TalentManualInfo* row : family->second)
        if (const T_SkillInfo* info = GetSkillInfo(u16(row->SkillID)); info && info->Lvl == level) return row;
    return nullptr;
}
