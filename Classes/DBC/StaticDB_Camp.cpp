/*
 * Loads the levels of hero camps and of their stars from two tables, and writes the attribute
 * values of a level into an array of the caller. Both tables are keyed by the camp's id, and their
 * levels count from 1. The array functions clear their output first and then fill in what they
 * find.
 */
#include "Classes/DBC/StaticDB_Camp.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

// ---- levels

static Table<&T_HeroCamp::TypeId> s_camps;
static std::vector<i32> s_stationed;
static i32 s_championship;

static DataFile _loadHeroCampInfo("kq_data/Camp.xml", [](XmlRow root) {
    s_championship = root("Championship");
    s_stationed = root("StationedAttribute");
    s_camps.read(root);
    // The links are set once all camps lie in the table, as a level must point to the camp's final
    // place.
    for (auto& [id, camp] : s_camps)
        for (T_HeroCampLvlInfo& level : camp.levels) level.camp = &camp;
});

const T_HeroCamp* StaticDB::GetHeroCampInfo(u16 camp) { return _loadHeroCampInfo(s_camps)[u8(camp)]; }
i32 StaticDB::GetCampChampionship() { return _loadHeroCampInfo(s_championship); }

const T_HeroCampLvlInfo* StaticDB::GetHeroCampLvlInfo(u16 camp, u16 level) {
    const T_HeroCamp* info = GetHeroCampInfo(camp);
    return info ? Nth(info->levels, level) : nullptr;
}

u8 StaticDB::GetStationedAttribute(int awake) {
    // Nth counts from 1, so awake 0 takes the first entry.
    const i32* percent = Nth(_loadHeroCampInfo(s_stationed), awake + 1);
    return percent ? *percent : 0;
}

bool StaticDB::GetHeroProtectorAttrValue(u32* values, u16 camp, u8 level) {
    // The caller's array needs room for eight numbers. A false result leaves zeros in it, not old
    // values.
    std::fill_n(values, 8, 0);
    const T_HeroCampLvlInfo* info = camp ? GetHeroCampLvlInfo(camp, level) : nullptr;
    if (!info) return false;
    std::ranges::copy(info->attributes, values);
    // Attack goes into the upper byte and defence into the lower: 3 and 5 give 3 * 256 + 5 = 773.
    // The casts to u8 keep a negative defence from spilling into the upper byte.
    values[7] = u32(u8(info->RepressLv.attack) << 8 | u8(info->RepressLv.defence));
    return true;
}

// ---- stars

static Table<&T_CampStarInfo::TypeId> s_campStars;
static i32 s_starsFrom;

static DataFile _loadCampStar("kq_data/CampStar.xml", [](XmlRow root) {
    s_starsFrom = root("OPStar");
    s_campStars.read(root);
});

T_CampStarLvlInfo::Attribute T_CampStarLvlInfo::_read(XmlValue text) {
    if (!text.text) return {};
    // The text is a number, a '#' and the values; with more or fewer than two parts the attribute
    // stays empty.
    const std::vector<std::string> parts = SplitStdString(text.text, "#");
    if (parts.size() != 2) return {};
    return {KqPublic::Number(parts[0].c_str()), XmlValue{parts[1].c_str()}.from(3)};
}

const T_CampStarInfo* StaticDB::GetCampStarInfo(u16 camp) { return _loadCampStar(s_campStars)[u8(camp)]; }
i32 StaticDB::GetCampStarOpenLevel() { return _loadCampStar(s_starsFrom); }

const T_CampStarLvlInfo* StaticDB::GetCampStarLvlInfo(u16 camp, u8 level) {
    const T_CampStarInfo* info = GetCampStarInfo(camp);
    return info ? Nth(info->levels, level) : nullptr;
}

int StaticDB::GetCampStarMaxLvl(u16 camp) {
    const T_CampStarInfo* info = GetCampStarInfo(camp);
    return info ? int(info->levels.size()) : 0;
}

bool StaticDB::GetCampStarAttrValue(u32* values, u16 camp, u8 level, const u8* points) {
    std::fill_n(values, 7, 0);
    // Only camp 0 gives false; a missing level still gives true and leaves its values 0.
    if (!camp) return false;
    const T_CampStarLvlInfo *now = GetCampStarLvlInfo(camp, level), *next = GetCampStarLvlInfo(camp, u8(level + 1));
    for (size_t place = 0; place < 7; ++place) {
        const u8 point = points ? points[place] : 0;
        // Point 0 takes the current level's value and 1 the next level's; other points, or 1 at
        // the last level, leave 0. At level 3 with points {1, 0, ...}, place 0 comes from level 4
        // and place 1 from level 3.
        const T_CampStarLvlInfo* from = next && point == 1 ? next : point == 0 ? now : nullptr;
        if (from) values[place] = u32(from->attributes[place].value);
    }
    return true;
}

const std::vector<i32>* StaticDB::GetCampStarLvSkillInfo(u16 id, u8 star) {
    const T_HeroInfo* hero = GetHeroInfo(id);
    // The hero's Race serves as the camp's id.
    const T_CampStarLvlInfo* level = hero ? GetCampStarLvlInfo(hero->Race, star) : nullptr;
    return level ? &level->CaSkill : nullptr;
}
