/*
 * Reads the totem skills and finds them by id or by mark and level. Loading also passes each
 * skill's Id and Mark to the building data, after InitBuildingTotem has run.
 */
#include "Classes/DBC/StaticDB_HeroTotem.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/Table.h"

static Table<&HeroTotemSkill::Id> s_skills;
static DataFile _loadHeroTotemSkill("kq_data/Herototem.xml", [](XmlRow root) {
    StaticDB::InitBuildingTotem();
    s_skills.read(root);
    for (XmlRow skill : root) StaticDB::SetBuildingTotem(skill("Id"), skill("Mark"));
});

const HeroTotemSkill* StaticDB::GetHeroTotemSkillInfo(u16 id) { return _loadHeroTotemSkill(s_skills)[id]; }

const HeroTotemSkill* StaticDB::GetHeroTotemSkillInfo(u16 mark, u8 level) {
    // Walks the whole table, since the key is the id.
    for (const auto& [id, skill] : _loadHeroTotemSkill(s_skills))
        if (skill.Mark == mark && skill.Skill_Lv == level) return &skill;
    return nullptr;
}
