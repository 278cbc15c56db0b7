// The points that a hero earns for a fate map: by level, skill, talents, runes and soul arms.
#include <span>

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Hero/FateWorth.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Rules.h"

namespace {

struct Column {
    const char* name;
    const char* most[2];  // names of the limits for great heroes and for others
};
// Indexed by HFCalcType, so the order has to follow the enum. BaseFate has no names for limits,
// which is why the loop over limits in read() starts at HFCalc_Level; its rows are read like the
// others.
constexpr Column Columns[HFCalc_Types] = {
    {"BaseFate", {}},
    {"HeroLv", {"Lv1", "Lv2"}},
    {"SkillLv", {"SLv1", "SLv2"}},
    {"TalentLv", {"TLv1", "TLv2"}},
    {"InscripLv", {"JLv1", "JLv2"}},
    {"SoularmsLv", {"HLv1", "HLv2"}},
    {"SoulRefLv", {"HZLv1", "HZLv2"}},
    {"SoulSkillLv", {"HSLv1", "HSLv2"}},
};

FateWorth s_worth;
DataFile _loadCalcFate("kq_data/FateCalculate.xml", [](XmlRow root) { s_worth.read(root); });

// Needs hero.info, which CalcHeroFateByType checks before it gets here.
int worth(const Hero& hero, HFCalcType type, int level) { return _loadCalcFate(s_worth).of(*hero.info, type, level); }

// A talent is worth what the level of its skill gives; no skill or an unknown one gives 0.
int worthOfTalent(const Hero& hero, u16 skill) {
    const T_SkillInfo* info = skill ? StaticDB::GetSkillInfo(skill) : nullptr;
    return info ? worth(hero, HFCalc_Talent, info->Lvl) : 0;
}

// Adds up the quality of both sets of attributes, and the sum then serves as the level in the
// rules: 3 and 2 in the first set and 4 in the second look up level 9. Each count is cut to the
// size of its array, so a larger one can't read past the end.
u8 qualityOfAttributes(const SoulArmsInfoNode& arms) {
    u8 sum = 0;
    const auto add = [&sum](const auto& attributes, size_t count) {
        for (size_t i = 0; i < std::min(count, attributes.size()); ++i)
            if (const SoulArmsRefineAttrbute* attribute = StaticDB::GetSoulArmsRefrineAttributeByID(attributes[i]))
                sum = u8(sum + attribute->Quality);
    };
    add(std::array(arms.refine), arms.refineCount);
    add(std::array(arms.refine2), arms.refineCount2);
    return sum;
}

// The result is an index into Column::most and FateWorth::most, so 0 has to stay the group of
// great heroes.
int groupOf(const Hero& hero) { return hero.info->Quality >= Quality_Purple ? 0 : 1; }

}  // namespace

void FateWorth::read(XmlRow root) {
    for (int type = HFCalc_Level; type < HFCalc_Types; ++type)
        for (int group : {0, 1}) most[type][group] = root(Columns[type].most[group]);
    for (XmlRow row : root)
        if (const auto* column = std::ranges::find(Columns, row.name(), &Column::name); column != std::end(Columns))
            rules[column - Columns].try_emplace(row("Lv"), Read<Rule>(row));
}

int FateWorth::of(const T_HeroInfo& hero, HFCalcType type, int level) const {
    // Only an exact level matches: with rows for 10 and 20, level 15 earns 0 and not the points of
    // 10.
    const Rule* rule = Find(rules[type], level);
    return rule ? Rules::FatePoints(rule->FateValue, rule->QualityFactor, hero.Quality, hero.Awake) : 0;
}

int Player_HeroFate::CalcHeroFateByType(Hero* hero, HFCalcType type) {
    if (!hero || !hero->info) return 0;
    switch (type) {
        case HFCalc_Level:
            // The base row for level 1 is a lower bound: if the hero's level has no row and the
            // base gives 20, the result is 20.
            return std::max(worth(*hero, HFCalc_Level, hero->level), worth(*hero, HFCalc_Base, 1));
        case HFCalc_Skill:
            return worth(*hero, type, hero->skillLevel);
        case HFCalc_Talent:
            // The better of the two talents counts, not their sum.
            return std::max(worthOfTalent(*hero, hero->GetTalentSkillId()),
                            worthOfTalent(*hero, hero->GetTalentSkillId2()));
        case HFCalc_Inscription:
            return worth(*hero, type, hero->inscriptionLevel);
        case HFCalc_SoulArms:
            return hero->soulArms ? worth(*hero, type, hero->soulArms->level) : 0;
        case HFCalc_SoulRefinement:
            // Refinement earns points only if the static data know the skill of the soul arms.
            return hero->soulArms && StaticDB::GetSoulArmsSkillInfo(hero->soulArms->skill)
                       ? worth(*hero, type, qualityOfAttributes(*hero->soulArms))
                       : 0;
        case HFCalc_SoulSkill: {
            const SoulArmsSkillInfo* skill = Player_SoulArms::GetWorkSoulArmsSkill(hero->soulArms);
            return skill ? worth(*hero, type, skill->Lvl) : 0;
        }
        // HFCalc_Base ends up here with 0, because its points already count within HFCalc_Level.
        default:
            return 0;
    }
}

int Player_HeroFate::CalcHeroFate(Hero* hero) {
    int sum = 0;
    for (int type = HFCalc_Level; type < HFCalc_Types; ++type) sum += CalcHeroFateByType(hero, HFCalcType(type));
    return sum;
}

int Player_HeroFate::GetHeroAttrMaxFate(const Hero* hero, HFCalcType type) {
    // Heroes without info have no group, so their limit is 0, just as CalcHeroFateByType gives
    // them 0 points.
    return hero && hero->info ? _loadCalcFate(s_worth).most[type][groupOf(*hero)] : 0;
}

int Player_HeroFate::GetHeroAttrTotleMaxFate(const Hero* hero) {
    int sum = 0;
    for (int type = HFCalc_Level; type < HFCalc_Types; ++type) sum += GetHeroAttrMaxFate(hero, HFCalcType(type));
    return sum;
}

Hero* Player_HeroFate::GetBestHero(u16 mark) {
    Hero* best = nullptr;
    // Because of >=, the later of two equal heroes in the list wins. The test of best comes first,
    // so the first match is taken without a comparison.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && hero->info->Mark == mark && (!best || CalcHeroFate(hero) >= CalcHeroFate(best))) best = hero;
    return best;
}
