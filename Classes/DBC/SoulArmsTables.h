// The tables of soul arms with what follows from them. The game has one set, the stand-in server another.
#pragma once
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/Table.h"

struct SoulArmsTables {
    SoulArmsRules rules;
    Table<&SoulArmsLVInfo::Lv> levels;
    std::vector<SoulArmsBreach> breaches;
    Table<&SoulArmsBaseInfo::ID> arms;

    SoulArmsRefineRules refining;
    Table<&SoulArmsRefineAttrbute::ID> attributes;
    std::vector<SoulArmsAttributeAddInfo> tiers;

    SoulArmsSkillRules drawing;
    std::map<u16, Table<&SoulArmsSkillInfo::Id>> skills;  // by type

    int firstSoulLevel = 1;
    std::vector<SoulArmsSoulInfo> souls;

    void readArms(XmlRow root);
    void readRefining(XmlRow root);
    void readSkills(XmlRow root);
    void readSouls(XmlRow root);

    int priceOfLocks(size_t locks) const;
    SoulArmsAttributeAddInfo bonusOf(i32 tier) const;  // with those of all lower tiers
    const SoulArmsSkillInfo* skill(u16 id) const;
    const SoulArmsSkillInfo* skillAt(i32 type, i32 level) const;
    // The skill at the level to which refined attributes and the soul raise it.
    const SoulArmsSkillInfo* workingSkill(u16 id, i32 tier, u8 soul) const;
};

namespace StaticDB {
const SoulArmsTables& GetSoulArmsTables();
}
