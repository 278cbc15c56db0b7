/*
 * Keeps the heroes, levels, stars, talents and skills of the TD mode, each read from its own XML
 * file when a getter passes through its loader. Levels, stars and talents belong to numbered
 * groups, so their lookups take a group first and narrow it to u16 like the stored keys. Most
 * getters return pointers into the static maps, with null for an unknown key.
 */
#include "Classes/DBC/StaticDB_TDHero.h"

#include "Classes/DBC/Table.h"

static Table<&T_TDHero::HeroID> s_heroes;
static int s_talentPoint;
static DataFile _loadTDHeroDatas("kq_data/TD_Hero.xml", [](XmlRow root) {
    s_talentPoint = root("TalentPoint");
    s_heroes.read(root);
});

const T_TDHero* StaticDB::GetTDHeroDatas(int id) { return _loadTDHeroDatas(s_heroes)[id]; }
const std::map<i32, T_TDHero>& StaticDB::PrepareTDHeroDatas() { return _loadTDHeroDatas(s_heroes); }
int StaticDB::GetTDTalentPoint() { return _loadTDHeroDatas(s_talentPoint); }

// ---- levels

static std::map<u16, std::map<u16, T_TDHeroLevel>> s_levels;
static DataFile _loadTDHeroLevel("kq_data/TD_HeroLevel.xml", [](XmlRow root) {
    for (XmlRow group : root) {
        auto& levels = s_levels[group("LevelGroup")];
        // A group that comes up again replaces its earlier levels instead of mixing with them.
        levels.clear();
        for (XmlRow row : group) levels.insert_or_assign(row("Level"), Read<T_TDHeroLevel>(row));
    }
});

static const std::map<u16, T_TDHeroLevel>* levelsOf(int group) { return Find(_loadTDHeroLevel(s_levels), u16(group)); }

// Finds the level by counting the entries before the first whose Exp is still ahead, then using
// that count as the key. If levels 0, 1, 2 have Exp 100, 300, 600, then 150 gives level 1. At 700
// the count is 3, which has no entry, so the last level is returned.
const T_TDHeroLevel* StaticDB::GetTDHeroLvDatas(int group, int exp) {
    const auto* levels = levelsOf(group);
    if (!levels || levels->empty()) return nullptr;
    const auto isAhead = [=](const auto& level) { return level.second.Exp > exp; };
    const auto reached = std::distance(levels->begin(), std::ranges::find_if(*levels, isAhead));
    const T_TDHeroLevel* level = Find(*levels, u16(reached));
    return level ? level : &levels->rbegin()->second;
}
const T_TDHeroLevel* StaticDB::GetTDHeroNextLvDatas(int group, int level) {
    const auto* levels = levelsOf(group);
    return levels ? Find(*levels, u16(level)) : nullptr;
}
int StaticDB::GetLevelHeroAttAdd(int group, int level) {
    const T_TDHeroLevel* info = GetTDHeroNextLvDatas(group, level);
    return info ? info->AddAttack : 0;
}

// ---- stars

static std::map<std::tuple<u16, u16, u16>, T_TDHeroStar> s_stars;
static DataFile _loadTDHeroStar("kq_data/TD_HeroStar.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow type : group)
            for (XmlRow row : type)
                s_stars.insert_or_assign({group("StarGroup"), type("StarType"), row("Star")}, Read<T_TDHeroStar>(row));
});

const T_TDHeroStar* StaticDB::GetTDHeroStarInfo(int group, int type, int star) {
    return Find(_loadTDHeroStar(s_stars), {u16(group), u16(type), u16(star)});
}

// ---- talents

static std::map<u16, TDHeroTalents> s_talents;
static DataFile _loadTDHeroTalent("kq_data/TD_HeroTalent.xml", [](XmlRow root) {
    for (XmlRow group : root) {
        TDHeroTalents& talents = s_talents[group("TalentGroup")];
        talents.clear();
        for (XmlRow row : group) talents.insert_or_assign(row("TalentID"), Read<T_TDHeroTalent>(row));
    }
});

const TDHeroTalents& StaticDB::GetTDHeroTalents(int group) {
    // Lives on as a static because the function returns a reference, which must stay valid for an
    // unknown group too.
    static const TDHeroTalents none;
    const TDHeroTalents* talents = Find(_loadTDHeroTalent(s_talents), u16(group));
    return talents ? *talents : none;
}
const T_TDHeroTalent* StaticDB::GetTDHeroTalentInfo(int group, int talent) {
    return Find(GetTDHeroTalents(group), u16(talent));
}

// ---- skills

static std::map<u16, T_TDEffectInfo> s_skills;
static DataFile _loadTDEffect("kq_data/TD_Effect.xml", [](XmlRow root) {
    for (XmlRow row : root) s_skills.insert_or_assign(row("ID"), Read<T_TDEffectInfo>(row));
});

// The map is ordered by ID, not by mark, so this walks through it; if two rows share mark and
// level, the lower ID wins.
const T_TDEffectInfo* StaticDB::GetTDSkillDatas(int mark, int level) {
    for (const auto& [id, skill] : _loadTDEffect(s_skills))
        if (skill.EffectMarkID == mark && skill.level == level) return &skill;
    return nullptr;
}
std::vector<const T_TDEffectInfo*> StaticDB::PrepareTDSkillDatas() {
    std::vector<const T_TDEffectInfo*> all;
    // Taking level 1 alone keeps the further levels of a skill out of the list.
    for (const auto& [id, skill] : _loadTDEffect(s_skills))
        if (skill.Type == 1 && skill.level == 1) all.push_back(&skill);
    return all;
}
