/*
 * Reads four XML files into one shared s_tables and answers questions about soul arms from it.
 * Each file has its own loader, and a getter goes through the loader of the file it needs before
 * it touches the tables. The methods of SoulArmsTables do not load anything themselves, so those
 * that combine several files, such as workingSkill, need GetSoulArmsTables first. Results are
 * mostly pointers or references into s_tables, and a new read of a file clears the rows they point
 * to.
 */
#include "Classes/DBC/StaticDB_SoulArms.h"

#include "Classes/DBC/SoulArmsTables.h"

static SoulArmsTables s_tables;

// ---- soul arms

static DataFile _loadSoulArms("kq_data/Soularms.xml", [](XmlRow root) { s_tables.readArms(root); });

// Further rows of the same soul arms add to their price.
static void addArms(Table<&SoulArmsBaseInfo::ID>& all, SoulArmsBaseInfo arms) {
    // The prices of the earlier rows go in front, so rows with items A and then B leave the list
    // A, B. The merged record is then stored again under the same ID.
    if (const SoulArmsBaseInfo* known = all[arms.ID])
        arms.BaseItem.insert(arms.BaseItem.begin(), known->BaseItem.begin(), known->BaseItem.end());
    all.add(std::move(arms));
}

void SoulArmsTables::readArms(XmlRow root) {
    rules = Read<SoulArmsRules>(root);
    // Emptying arms matters most here: addArms merges with what it finds, so a second read over
    // old rows would double each price.
    levels.clear();
    breaches.clear();
    arms.clear();
    for (XmlRow row : root) {
        if (row.name() == "Soularms") addArms(arms, Read<SoulArmsBaseInfo>(row));
        if (row.name() != "Level") continue;
        // The level is taken from the stored row and tags each cost of its Breach, as a level may
        // list several.
        const u8 level = levels.add(Read<SoulArmsLVInfo>(row)).Lv;
        for (const TypeResInfoBig& cost : std::vector<TypeResInfoBig>(row("Breach").of(3)))
            breaches.push_back({level, cost});
    }
}

const SoulArmsRules& StaticDB::GetSoulArmsRules() { return _loadSoulArms(s_tables).rules; }
const std::map<u16, SoulArmsBaseInfo>& StaticDB::GetSoulArmsBaseInfos() { return _loadSoulArms(s_tables).arms; }
// Null comes back for id 0 and also before the file was read, so another getter of the arms must
// have run earlier.
const SoulArmsBaseInfo* StaticDB::GetSoulArmsBaseInfo(u16 id) { return id ? s_tables.arms[id] : nullptr; }
const SoulArmsLVInfo* StaticDB::GetSoulArmsLVInfo(u8 level) { return _loadSoulArms(s_tables).levels[level]; }
int StaticDB::GetSoulArmsMaxLvl() { return int(_loadSoulArms(s_tables).levels.size()); }
const SoulArmsBreach* StaticDB::GetSoulArmsBreach(u16 level) {
    return First(_loadSoulArms(s_tables).breaches, &SoulArmsBreach::level, level);
}

// ---- refined attributes

static DataFile _loadSoulArmsRefine("kq_data/SoularmsRefine.xml", [](XmlRow root) { s_tables.readRefining(root); });

void SoulArmsTables::readRefining(XmlRow root) {
    const XmlRow refine = root.child("Refine");
    refining = Read<SoulArmsRefineRules>(refine);
    attributes.clear();
    for (XmlRow row : refine)
        if (int(row("ID")) > 0) attributes.addFirst(Read<SoulArmsRefineAttrbute>(row));
    tiers = kids(root.child("Add"));
}

// With prices 10, 20, 30, two locks cost 20, and five cost 30 because the last price holds for all
// further locks. No locks, or an empty list, cost 0.
int SoulArmsTables::priceOfLocks(size_t locks) const {
    const std::vector<i32>& prices = refining.lock;
    return locks && !prices.empty() ? u16(prices[std::min(locks, prices.size()) - 1]) : 0;
}

// Adds up the rows whose Quality does not exceed the tier. Quality is one more than in the file,
// so tier 2 collects the rows written there as 0 and 1, while tier 0 gets nothing. Just SkillAdd
// and the seven values are summed; the other fields of the result do not describe the tier.
SoulArmsAttributeAddInfo SoulArmsTables::bonusOf(i32 tier) const {
    constexpr i32 SoulArmsAttributeAddInfo::*Values[] = {
        &SoulArmsAttributeAddInfo::Attack,  &SoulArmsAttributeAddInfo::HP,    &SoulArmsAttributeAddInfo::Tenacity,
        &SoulArmsAttributeAddInfo::Hit_DMG, &SoulArmsAttributeAddInfo::Dodge, &SoulArmsAttributeAddInfo::Roquet,
        &SoulArmsAttributeAddInfo::Crit};
    SoulArmsAttributeAddInfo sum{};
    for (const SoulArmsAttributeAddInfo& add : tiers) {
        if (!tier || add.Quality > tier) continue;
        sum.SkillAdd = u8(sum.SkillAdd + add.SkillAdd);
        for (auto value : Values) sum.*value += add.*value;
    }
    return sum;
}

const SoulArmsRefineRules& StaticDB::GetSoulArmsRefineRules() { return _loadSoulArmsRefine(s_tables).refining; }
const std::vector<SoulArmsAttributeAddInfo>& StaticDB::GetSoulArmsAttributeAdds() {
    return _loadSoulArmsRefine(s_tables).tiers;
}
int StaticDB::GetSoulArmsLockCash(u8 locks) { return _loadSoulArmsRefine(s_tables).priceOfLocks(locks); }
const SoulArmsRefineAttrbute* StaticDB::GetSoulArmsRefrineAttributeByID(u16 id) {
    return _loadSoulArmsRefine(s_tables).attributes[id];
}
// The caller's sum is overwritten, not added to.
void StaticDB::GetSoulArmsAttributeAdd(SoulArmsAttributeAddInfo& sum, i32 tier) {
    sum = _loadSoulArmsRefine(s_tables).bonusOf(tier);
}
u8 StaticDB::GetSoulArmsAttrbuteAddSkillLv(i32 tier) { return _loadSoulArmsRefine(s_tables).bonusOf(tier).SkillAdd; }

// ---- skills

std::vector<u16> SoulArmsSkillInfo::withoutZeros(std::vector<i32> numbers) {
    std::erase(numbers, 0);
    return {numbers.begin(), numbers.end()};
}

std::string SoulArmsSkillInfo::inNewStyle(std::string image) {
    constexpr std::string_view Old = "/skill/";
    // Only the first match is replaced: "a/skill/b.png" becomes "a/skillnew/b.png". A path without
    // that folder stays as it is.
    const size_t at = image.find(Old);
    return at == std::string::npos ? image : image.replace(at, Old.size(), "/skillnew/");
}

static DataFile _loadSoulArmsSkill("kq_data/SoularmsSkill.xml", [](XmlRow root) { s_tables.readSkills(root); });

void SoulArmsTables::readSkills(XmlRow root) {
    drawing = Read<SoulArmsSkillRules>(root);
    skills.clear();
    for (XmlRow row : root) skills[row("Type")].add(Read<SoulArmsSkillInfo>(row));
    // The number of levels is known only once all rows are in, hence the second pass.
    for (auto& [type, all] : skills)
        for (auto& [id, skill] : all) skill.levels = u8(all.size());
}

// Skills are grouped by type, so a search by id alone has to try one type after the other.
const SoulArmsSkillInfo* SoulArmsTables::skill(u16 id) const {
    if (!id) return nullptr;
    for (const auto& [type, all] : skills)
        if (const SoulArmsSkillInfo* skill = all[id]) return skill;
    return nullptr;
}

const SoulArmsSkillInfo* SoulArmsTables::skillAt(i32 type, i32 level) const {
    const auto* all = Find(skills, u16(type));
    if (!all) return nullptr;
    for (const auto& [id, skill] : *all)
        if (skill.Lvl == level) return &skill;
    return nullptr;
}

// Raises a skill by the bonuses of the refining tier and the soul together. A skill of Lvl 2 with
// a bonus of 1 from each becomes the skill of the same type with Lvl 4. If that level does not
// exist, the skill stays at its own Lvl 2 and does not stop at the highest level in between.
const SoulArmsSkillInfo* SoulArmsTables::workingSkill(u16 id, i32 tier, u8 soul) const {
    const SoulArmsSkillInfo* known = skill(id);
    const SoulArmsSoulInfo* ofSoul = Nth(souls, soul);
    const u8 bonus = u8(bonusOf(tier).SkillAdd + (ofSoul ? ofSoul->SkillLv : 0));
    const SoulArmsSkillInfo* raised = known && bonus ? skillAt(known->Type, u8(known->Lvl + bonus)) : nullptr;
    return raised ? raised : known;
}

const SoulArmsSkillRules& StaticDB::GetSoulArmsSkillRules() { return _loadSoulArmsSkill(s_tables).drawing; }

std::vector<const SoulArmsSkillInfo*> StaticDB::GetSoulArmsSkillInfos() {
    std::vector<const SoulArmsSkillInfo*> all;
    for (const auto& [type, skills] : _loadSoulArmsSkill(s_tables).skills)
        for (const auto& [id, skill] : skills) all.push_back(&skill);
    return all;
}

const SoulArmsSkillInfo* StaticDB::GetSoulArmsSkillInfo(u16 id) { return _loadSoulArmsSkill(s_tables).skill(id); }
const SoulArmsSkillInfo* StaticDB::GetSoulArmsSkillInfoByLvl(i32 type, i32 level) {
    return _loadSoulArmsSkill(s_tables).skillAt(type, level);
}

// ---- souls. A row leaves out values that repeat those of the row before.

static DataFile _loadSoul("kq_data/Soul.xml", [](XmlRow root) { s_tables.readSouls(root); });

// A value of 0 or less leaves the old one standing, which is how a gap in a row takes over the
// value before it.
static void take(auto& value, XmlRow row, const char* attribute) {
    if (const int given = row(attribute); given > 0) value = std::decay_t<decltype(value)>(given);
}

void SoulArmsTables::readSouls(XmlRow root) {
    firstSoulLevel = std::max<int>(root("Lv"), 1);
    souls.clear();
    // Declared outside the loop on purpose, since it carries values from row to row: Attack 10
    // followed by a row without Attack gives 10 twice. Lv and Upgrade are set anew in each row and
    // never carried over.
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
        souls.push_back(soul);
    }
}

const SoulArmsSoulInfo* StaticDB::GetSoulArmsSoulLVInfo(u16 row) { return Nth(_loadSoul(s_tables).souls, row); }

const SoulArmsSoulInfo* StaticDB::GetSoulArmsSoulLVInfoByNextSkillLv(u16 row) {
    const SoulArmsSoulInfo* soul = GetSoulArmsSoulLVInfo(row);
    // Rows count from 1 but the vector from 0, so index row is already the following row. With
    // SkillLv 1, 1, 2, row 1 leads to the third entry.
    for (size_t next = row; soul && next < s_tables.souls.size(); ++next)
        if (s_tables.souls[next].SkillLv > soul->SkillLv) return &s_tables.souls[next];
    return soul;
}

// Writes seven numbers in the order of Values(). For an unknown row the array is left untouched,
// so the caller has to fill it beforehand.
void StaticDB::GetSoulAttrAdd(u8 row, u32* values) {
    if (const SoulArmsSoulInfo* soul = GetSoulArmsSoulLVInfo(row)) std::ranges::copy(soul->Values(), values);
}

u8 StaticDB::GetSoulArmsSoulAddSkillLv(u8 row) {
    const SoulArmsSoulInfo* soul = GetSoulArmsSoulLVInfo(row);
    return soul ? u8(soul->SkillLv) : u8(0);
}

int StaticDB::GetSoulMaxLvl() { return int(_loadSoul(s_tables).souls.size()); }
bool StaticDB::CheckOpenSoul(u16 level) { return level >= _loadSoul(s_tables).firstSoulLevel; }

// Runs all four loaders, so that methods which join several tables find each of them filled.
const SoulArmsTables& StaticDB::GetSoulArmsTables() {
    _loadSoulArms();
    _loadSoulArmsRefine();
    _loadSoulArmsSkill();
    return _loadSoul(s_tables);
}
