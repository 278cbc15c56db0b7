/*
 * Loads relics, the prices of their levels and stars, and their battle counters from one file
 * whose sections are told apart by Type. Prices depend on a relic's quality and not on the relic,
 * so they are kept as one list of steps for each quality. The getters load the file before they
 * search, except GetHeroHolyAttr, which works on the relic it is given.
 */
#include "Classes/DBC/StaticDB_HeroHoly.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Rules.h"

enum HolySection : int { Section_Relics = 1, Section_Levels = 2, Section_Stars = 3, Section_Drops = 4 };

template <class Step>
using Steps = std::map<u8, std::vector<Step>>;  // by quality

static Table<&T_HeroHolyInfo::MarkId> s_relics;
static Table<&T_HeroHolyDrop::MarkId> s_drops;
static Steps<T_HeroHolyLvl> s_levels;
static Steps<T_HeroHolyStar> s_stars;
static T_HeroHolySettings s_settings;

template <class Step>
static void readSteps(Steps<Step>& steps, XmlRow section) {
    // Steps are stored in file order and later found by their position, so the order of the rows
    // is their numbering.
    for (XmlRow quality : section)
        for (XmlRow step : quality) steps[quality("Quality")].push_back(Read<Step>(step));
}

static DataFile _loadHeroHolyInfo("kq_data/HeroHoly.xml", [](XmlRow root) {
    s_settings = Read<T_HeroHolySettings>(root);
    for (XmlRow section : root) {
        const int type = section("Type");
        if (type == Section_Relics) s_relics.read(section);
        if (type == Section_Levels) readSteps(s_levels, section);
        if (type == Section_Stars) readSteps(s_stars, section);
        if (type == Section_Drops) s_drops.read(section);
    }
});

// The first positive passive wins. Without one the size of BufferValue counts, so -300 gives 300.
i32 T_HeroHolyStarInfo::GetPassive() const {
    for (i32 passive : GetPassives())
        if (passive > 0) return passive;
    return std::abs(BufferValue);
}

template <class Step>
static const Step* stepOf(const Steps<Step>& steps, u8 quality, size_t place) {
    const auto* all = Find(steps, quality);
    return all ? Nth(*all, place) : nullptr;
}

const std::map<u16, T_HeroHolyInfo>& StaticDB::GetHeroHolyInfos() { return _loadHeroHolyInfo(s_relics); }
const T_HeroHolyInfo* StaticDB::GetHeroHolyInfo(u16 markId) { return _loadHeroHolyInfo(s_relics)[markId]; }
const T_HeroHolySettings& StaticDB::GetHeroHolySettings() { return _loadHeroHolyInfo(s_settings); }

const T_HeroHolyLvl* StaticDB::GetHeroHolyLvl(u8 quality, u8 level) {
    return stepOf(_loadHeroHolyInfo(s_levels), quality, level);
}

const T_HeroHolyStar* StaticDB::GetHeroHolyStar(u8 quality, u8 stars) {
    // Places count from 1 but stars from 0, so a relic without stars takes the first step.
    return stepOf(_loadHeroHolyInfo(s_stars), quality, stars + 1);
}

const T_HeroHolyDrop* StaticDB::GetHeroHolyDrop(i32 id) {
    // The table is keyed by the relic's mark, so a search by Id has to go through the entries.
    for (const auto& [relic, drop] : _loadHeroHolyInfo(s_drops))
        if (drop.Id == id) return &drop;
    return nullptr;
}

const T_HeroHolyDrop* StaticDB::GetDropOfHeroHoly(u16 markId) { return _loadHeroHolyInfo(s_drops)[markId]; }

std::vector<T_HeroHolyAttr> StaticDB::GetHeroHolyAttr(const T_HeroHolyInfo& relic, size_t star, int level) {
    std::vector<T_HeroHolyAttr> attributes;
    if (star >= relic.stars.size()) return attributes;
    const T_HeroHolyStarInfo& row = relic.stars[star];
    i32 type = 0;
    for (const auto& [value, growth] : row.GetBases()) {
        if (value) attributes.push_back({type, Rules::RelicValue(value, growth, level, row.StarAdd)});
        // Counts skipped attributes too, so that type stays the place in GetBases. With HP 0 and
        // Attack 50 the only result has type 1.
        ++type;
    }
    return attributes;
}
