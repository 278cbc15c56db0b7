/*
 * Loads the skills that alliances research, both those of single members and those of the
 * alliance, and works out their effects, tips, prices and might. The loader flattens the formulas
 * and costs into lists of numbers, and the calculations pick their operands by position, so the
 * order in which the lists are filled matters. Formula numbers are in thousandths. Lists that are
 * too short give an effect or might of 0.
 */
#include "Classes/DBC/StaticDB_GuildTechnology.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Tool_Text.h"

constexpr i32 Share = 21;  // effects that begin with this number are given in hundredths of a percent

static Table<&T_ConsortiaTechPersonSkill::PersonSkillID> s_personSkills;
static Table<&T_ConsortiaTechSkill::GuildSkillID> s_skills;
static struct {
    u16 levelLimit = 0, consume = 0;
    std::vector<i32> might, personCosts, costs;
} s_settings;

static std::vector<i32> numbers(XmlValue text) {
    // Both an absent and an empty attribute give an empty list.
    return text.text && *text.text ? SplitStdStringInt(text.text, ",;") : std::vector<i32>();
}

// A number, then a list: "1;0,1000,1000". Further parts are ignored.
static std::vector<i32> costs(XmlValue text) {
    const std::vector<std::string> parts = SplitStdStringChar(std::string(text), ';');
    std::vector<i32> all;
    if (!parts.empty()) all.push_back(KqPublic::Number(parts[0].c_str()));
    if (parts.size() > 1)
        for (i32 number : SplitStdStringInt(parts[1], ",")) all.push_back(number);
    return all;
}

static void readPersonSkill(XmlRow row) {
    T_ConsortiaTechPersonSkill skill = Read<T_ConsortiaTechPersonSkill>(row);
    // The fixed value goes in front of the formula, because _calcSkillEffect takes effect[0] for
    // the first two skills.
    for (const char* fixed : {"HP", "AK"})
        if (row.has(fixed)) skill.effect.push_back(row(fixed));
    for (i32 number : numbers(row("Formula"))) skill.effect.push_back(number);
    s_personSkills.add(std::move(skill));
}

static void readSkill(XmlRow row) {
    constexpr const char* Bonuses[] = {"ContributionBonus", "HonorBonus",      "WaterDecrease",
                                       "FoodDecrease",      "ReputationBonus", "WealthBonus"};
    T_ConsortiaTechSkill skill = Read<T_ConsortiaTechSkill>(row);
    for (const std::string& effect : SplitStdStringChar(std::string(row("GuildSkillEffect")), '#'))
        skill.effects.push_back(SplitStdStringInt(effect, ",;"));
    // Empty bonuses are left out, so an index into bonuses counts only those that are there: with
    // just HonorBonus and WealthBonus, these are tables 0 and 1.
    for (const char* bonus : Bonuses)
        if (!std::string(row(bonus)).empty()) skill.bonuses.push_back(row(bonus).of(2));
    s_skills.add(std::move(skill));
}

static DataFile _loadConsortiaTechConfig("kq_data/GuildTechnology.xml", [](XmlRow root) {
    enum E_Group { PersonSkills = 1, Skills };
    s_settings = {root("SkillLevelLimit"), root("GuildSkillPerConsume"), numbers(root("Might")),
                  costs(root("Consume1")), costs(root("Consume2"))};
    for (XmlRow group : root) {
        const int kind = group("TypeID");
        // Emptied when a group begins, so a later group of the same kind replaces the earlier one.
        if (kind == PersonSkills) s_personSkills.clear();
        if (kind == Skills) s_skills.clear();
        for (XmlRow row : group) {
            if (kind == PersonSkills) readPersonSkill(row);
            if (kind == Skills) readSkill(row);
        }
    }
});

// Rounds towards zero; values out of range become the nearest i32.
static i32 truncate(double value) {
    // NaN has to be caught first: clamp would let it through, and its conversion to an integer is
    // undefined.
    return std::isnan(value) ? 0 : i32(std::clamp<double>(value, INT32_MIN, INT32_MAX));
}

// ---- effects

bool T_ConsortiaTechPersonSkill::IsShare() const {
    constexpr u8 LastFixed = 2;
    // The first two skills keep a plain value in effect[0], which may happen to be 21 without
    // marking a share.
    return PersonSkillID > LastFixed && !effect.empty() && effect[0] == Share;
}

i32 T_ConsortiaTechPersonSkill::_calcSkillEffect(u16 level, i32 start) const {
    constexpr u8 LastFixed = 2;
    constexpr size_t Numbers = 6;
    // An effect of 2500 at level 4 gives 10; start isn't used here.
    if (PersonSkillID <= LastFixed) return effect.empty() ? 0 : truncate(level * (effect[0] / 1000.0));
    if (effect.size() < Numbers) return 0;
    const auto part = [this](size_t i) { return effect[i] / 1000.0; };
    i32 sum = start;
    // Adds up one term for each level. With 10000, 2000, 1000, 1000 from effect[2] on, a term is
    // 10 * 2^(k - 1), so level 3 gives 40 + 20 + 10 = 70 on top of start. The sum is cut to a
    // whole number after each term, so the direction of the loop can change the result. Level 0
    // returns start.
    for (int k = level; k >= 1 && sum < INT32_MAX; --k)
        sum = truncate(sum + part(2) * std::pow(part(3), (k - part(4)) / part(5)));
    return sum;
}

std::string T_ConsortiaTechPersonSkill::GetSkillTip(u16 level) const {
    const double value = _calcSkillEffect(level, 0);
    // Shares become fractions: 500 hundredths of a percent are 0.05.
    return FormatText(GetTextInfo(SkillTips), {IsShare() ? value / 10000 : value});
}

double T_ConsortiaTechSkill::CalcEffect(const std::vector<i32>& effect, u16 level) {
    constexpr size_t Numbers = 4;
    if (effect.size() < Numbers) return 0;
    // With 1000 and 50000 as the last two numbers, level 9 gives (9 + 1) * 50 = 500, or 0.05 if it
    // is a share.
    const double value = (level + effect[2] / 1000.0) * (effect[3] / 1000.0);
    return effect[0] == Share ? value / 10000 : value;
}

u16 T_ConsortiaTechSkill::GetBonus(size_t table, u16 level) const {
    if (table >= bonuses.size()) return 0;
    // Finds the last entry that the level has reached. With entries for levels 10 and 20, level 15
    // gets the one for 10, level 20 the one for 20, and level 9 gets 0.
    const auto beyond = bonuses[table].upper_bound(level);
    return beyond == bonuses[table].begin() ? 0 : std::prev(beyond)->second;
}

std::string T_ConsortiaTechSkill::GetSkillTip(u16 level) const {
    constexpr u16 Grown = 50;
    std::vector<double> values;
    for (const auto& effect : effects) values.push_back(CalcEffect(effect, level));
    for (size_t i = 0; i < bonuses.size(); ++i) values.push_back(GetBonus(i, level));
    // The text takes four values, effects before bonuses; missing ones are filled with 0 so that
    // the indices below exist.
    values.resize(std::max<size_t>(values.size(), 4));
    return FormatText(GetTextInfo(level < Grown ? GuildSkillTips1 : GuildSkillTips2),
                      {values[0], values[1], values[2], values[3]});
}

// ---- tables

const T_ConsortiaTechPersonSkill* StaticDB::GetConsortiaTechPersonSkill(u8 id) {
    return _loadConsortiaTechConfig(s_personSkills)[id];
}
const std::map<u8, T_ConsortiaTechPersonSkill>& StaticDB::GetConsortiaTechPersonSkills() {
    return _loadConsortiaTechConfig(s_personSkills);
}
const T_ConsortiaTechSkill* StaticDB::GetConsortiaTechSkill(u8 id) { return _loadConsortiaTechConfig(s_skills)[id]; }
const std::map<u8, T_ConsortiaTechSkill>& StaticDB::GetConsortiaTechSkills() {
    return _loadConsortiaTechConfig(s_skills);
}
u16 StaticDB::GetConsortiaTechSkillLvLimit() { return _loadConsortiaTechConfig(s_settings).levelLimit; }
u16 StaticDB::GetConsortiaTechSkillConsume() { return _loadConsortiaTechConfig(s_settings).consume; }

// ---- prices

i32 StaticDB::CalcConsortiaTechPersonConsume(u16 level) {
    return Prices::OfSkillGrowth(_loadConsortiaTechConfig(s_settings).personCosts, level, false);
}

i32 StaticDB::CalcConsortiaTechConsume(u16 level) {
    return Prices::OfSkillGrowth(_loadConsortiaTechConfig(s_settings).costs, level, true);
}

i32 StaticDB::CalcConsortiaTechPersonMight(u16 level) {
    const std::vector<i32>& m = _loadConsortiaTechConfig(s_settings).might;
    if (m.size() < 7) return 0;
    // Counts the full steps reached; a step size of 0 adds nothing instead of dividing by zero.
    const auto step = [&](size_t i) { return m[i] ? level / m[i] : 0; };
    // With 2, 10, 1, 20, 3, 0, 5 and level 25, the steps are 2, 1 and 0, which gives 25 * (2 + 2 +
    // 3 + 0) = 175.
    return level * (m[0] + m[2] * step(1) + m[4] * step(3) + m[6] * step(5));
}
