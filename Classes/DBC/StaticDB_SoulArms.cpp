#include "Classes/DBC/StaticDB_SoulArms.h"

#include "Classes/DBC/Table.h"

static Table<&SoulArmsSkillInfo::Id> s_skills;
static DataFile _loadSoulArmsSkill("kq_data/SoularmsSkill.xml", [](XmlRow root) {
    for (XmlRow row : root) {
        const auto* other = s_skills[row("Id")];
        if (!other || int(row("Type")) <= other->Type) s_skills.add(Read<SoulArmsSkillInfo>(row));
    }
});

const SoulArmsSkillInfo* StaticDB::GetSoulArmsSkillInfo(u16 id) {
    return id ? _loadSoulArmsSkill(s_skills)[id] : nullptr;
}
