#include "Classes/DBC/StaticDB_SoulArms.h"

#include "Classes/DBC/Table.h"

// ---- soul arms

static SoulArmsRules s_rules{};
static Table<&SoulArmsLVInfo::Lv> s_levels;
static std::vector<SoulArmsBreach> s_breaches;
static Table<&SoulArmsBaseInfo::ID> s_arms;

// Further rows of the same soul arms add to their price.
static void addArms(SoulArmsBaseInfo arms) {
    if (const SoulArmsBaseInfo* known = s_arms[arms.ID])
        arms.BaseItem.insert(arms.BaseItem.begin(), known->BaseItem.begin(), known->BaseItem.end());
    s_arms.add(std::move(arms));
}

static DataFile _loadSoulArms("kq_data/Soularms.xml", [](XmlRow root) {
    s_rules = Read<SoulArmsRules>(root);
    s_levels.clear();
    s_breaches.clear();
    s_arms.clear();
    for (XmlRow row : root) {
        if (row.name() == "Soularms") addArms(Read<SoulArmsBaseInfo>(row));
        if (row.name() != "Level") continue;
        const u8 level = s_levels.add(Read<SoulArmsLVInfo>(row)).Lv;
        for (const TypeResInfoBig& cost : std::vector<TypeResInfoBig>(row("Breach").of(3)))
            s_breaches.push_back({level, cost});
    }
});

const SoulArmsRules& StaticDB::GetSoulArmsRules() { return _loadSoulArms(s_rules); }
const std::map<u16, SoulArmsBaseInfo>& StaticDB::GetSoulArmsBaseInfos() { return _loadSoulArms(s_arms); }
const SoulArmsBaseInfo* StaticDB::GetSoulArmsBaseInfo(u16 id) { return id ? s_arms[id] : nullptr; }
const SoulArmsLVInfo* StaticDB::GetSoulArmsLVInfo(u8 level) { return _loadSoulArms(s_levels)[level]; }
int StaticDB::GetSoulArmsMaxLvl() { return int(_loadSoulArms(s_levels).size()); }
const SoulArmsBreach* StaticDB::GetSoulArmsBreach(u16 level) {
    return First(_loadSoulArms(s_breaches), &SoulArmsBreach::level, level);
}

// ---- refined attributes

static SoulArmsRefineRules s_refineRules{};
static Table<&SoulArmsRefineAttrbute::ID> s_attributes;
static std::vector<SoulArmsAttributeAddInfo> s_adds;

static DataFile _loadSoulArmsRefine("kq_data/SoularmsRefine.xml", [](XmlRow root) {
    const XmlRow refine = root.child("Refine");
    s_refineRules = Read<SoulArmsRefineRules>(refine);
    s_attributes.clear();
    for (XmlRow row : refine)
        if (int(row("ID")) > 0) s_attributes.addFirst(Read<SoulArmsRefineAttrbute>(row));
    s_adds = kids(root.child("Add"));
});

const SoulArmsRefineRules& StaticDB::GetSoulArmsRefineRules() { return _loadSoulArmsRefine(s_refineRules); }
const std::vector<SoulArmsAttributeAddInfo>& StaticDB::GetSoulArmsAttributeAdds() {
    return _loadSoulArmsRefine(s_adds);
}

int StaticDB::GetSoulArmsLockCash(u8 locks) {
    const std::vector<i32>& prices = GetSoulArmsRefineRules().lock;
    return locks && !prices.empty() ? u16(prices[std::min<size_t>(locks, prices.size()) - 1]) : 0;
}

const SoulArmsRefineAttrbute* StaticDB::GetSoulArmsRefrineAttributeByID(u16 id) {
    return _loadSoulArmsRefine(s_attributes)[id];
}

void StaticDB::GetSoulArmsAttributeAdd(SoulArmsAttributeAddInfo& sum, i32 tier) {
    constexpr i32 SoulArmsAttributeAddInfo::*Values[] = {
        &SoulArmsAttributeAddInfo::Attack,  &SoulArmsAttributeAddInfo::HP,    &SoulArmsAttributeAddInfo::Tenacity,
        &SoulArmsAttributeAddInfo::Hit_DMG, &SoulArmsAttributeAddInfo::Dodge, &SoulArmsAttributeAddInfo::Roquet,
        &SoulArmsAttributeAddInfo::Crit};
    sum.SkillAdd = 0;
    for (auto value : Values) sum.*value = 0;
    for (const SoulArmsAttributeAddInfo& add : GetSoulArmsAttributeAdds()) {
        if (!tier || add.Quality > tier) continue;
        sum.SkillAdd = u8(sum.SkillAdd + add.SkillAdd);
        for (auto value : Values) sum.*value += add.*value;
    }
}

u8 StaticDB::GetSoulArmsAttrbuteAddSkillLv(i32 tier) {
    SoulArmsAttributeAddInfo sum{};
    GetSoulArmsAttributeAdd(sum, tier);
    return sum.SkillAdd;
}

// ---- skills

std::vector<u16> SoulArmsSkillInfo::withoutZeros(std::vector<i32> numbers) {
    std::erase(numbers, 0);
    return {numbers.begin(), numbers.end()};
}

std::string SoulArmsSkillInfo::inNewStyle(std::string image) {
    constexpr std::string_view Old = "/skill/";
    const size_t at = image.find(Old);
    return at == std::string::npos ? image : image.replace(at, Old.size(), "/skillnew/");
}

static SoulArmsSkillRules s_skillRules{};
static std::map<u16, Table<&SoulArmsSkillInfo::Id>> s_skills;  // by type

static DataFile _loadSoulArmsSkill("kq_data/SoularmsSkill.xml", [](XmlRow root) {
    s_skillRules = Read<SoulArmsSkillRules>(root);
    s_skills.clear();
    for (XmlRow row : root) s_skills[row("Type")].add(Read<SoulArmsSkillInfo>(row));
    for (auto& [type, skills] : s_skills)
        for (auto& [id, skill] : skills) skill.levels = u8(skills.size());
});

const SoulArmsSkillRules& StaticDB::GetSoulArmsSkillRules() { return _loadSoulArmsSkill(s_skillRules); }

std::vector<const SoulArmsSkillInfo*> StaticDB::GetSoulArmsSkillInfos() {
    std::vector<const SoulArmsSkillInfo*> all;
    for (const auto& [type, skills] : _loadSoulArmsSkill(s_skills))
        for (const auto& [id, skill] : skills) all.push_back(&skill);
    return all;
}

const SoulArmsSkillInfo* StaticDB::GetSoulArmsSkillInfo(u16 id) {
    if (!id) return nullptr;
    for (const auto& [type, skills] : _loadSoulArmsSkill(s_skills))
        if (const SoulArmsSkillInfo* skill = skills[id]) return skill;
    return nullptr;
}

const SoulArmsSkillInfo* StaticDB::GetSoulArmsSkillInfoByLvl(i32 type, i32 level) {
    const auto* skills = Find(_loadSoulArmsSkill(s_skills), u16(type));
    if (!skills) return nullptr;
    for (const auto& [id, skill] : *skills)
        if (skill.Lvl == level) return &skill;
    return nullptr;
}

// ---- souls. A row leaves out values that repeat those of the row before.

static int s_firstSoulLevel = 1;
static std::vector<SoulArmsSoulInfo> s_souls;

static void take(auto& value, XmlRow row, const char* attribute) {
    if (const int given = row(attribute); given > 0) value = std::decay_t<decltype(value)>(given);
}

static DataFile _loadSoul("kq_data/Soul.xml", [](XmlRow root) {
    s_firstSoulLevel = std::max<int>(root("Lv"), 1);
    s_souls.clear();
    SoulArmsSoulInfo soul;
    for (XmlRow row : root) {
        soul.Lv = row("Lv");
        take(soul.SkillLv, row, "SkillLv");
        take(soul.Attack, row, "Attack");
        take(soul.HP, row, "HP");
        take(soul.Tenacity, row, "Tenacity");
        take(soul.Hit, row, "Hit");
        take(soul.Dodge, row, "Dodge");
        take(soul.Roquet, row, "Roquet");
        take(soul.Crit, row, "Crit");
        soul.Upgrade = row("Upgrade").of(3);
        s_souls.push_back(soul);
    }
});

const SoulArmsSoulInfo* StaticDB::GetSoulArmsSoulLVInfo(u16 row) { return Nth(_loadSoul(s_souls), row); }

const SoulArmsSoulInfo* StaticDB::GetSoulArmsSoulLVInfoByNextSkillLv(u16 row) {
    const SoulArmsSoulInfo* soul = GetSoulArmsSoulLVInfo(row);
    for (size_t next = row; soul && next < s_souls.size(); ++next)
        if (s_souls[next].SkillLv > soul->SkillLv) return &s_souls[next];
    return soul;
}

void StaticDB::GetSoulAttrAdd(u8 row, u32* values) {
    if (const SoulArmsSoulInfo* soul = GetSoulArmsSoulLVInfo(row)) std::ranges::copy(soul->Values(), values);
}

u8 StaticDB::GetSoulArmsSoulAddSkillLv(u8 row) {
    const SoulArmsSoulInfo* soul = GetSoulArmsSoulLVInfo(row);
    return soul ? u8(soul->SkillLv) : u8(0);
}

int StaticDB::GetSoulMaxLvl() { return int(_loadSoul(s_souls).size()); }
bool StaticDB::CheckOpenSoul(u16 level) { return level >= _loadSoul(s_firstSoulLevel); }
