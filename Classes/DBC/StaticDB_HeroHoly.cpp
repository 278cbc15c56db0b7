#include "Classes/DBC/StaticDB_HeroHoly.h"

#include "Classes/DBC/Table.h"

enum HolySection : int { Section_Relics = 1, Section_Stars = 3 };

static Table<&T_HeroHolyInfo::MarkId> s_relics;
static std::map<u8, std::vector<T_HeroHolyStar>> s_stars;  // by quality

static DataFile _loadHeroHolyInfo("kq_data/HeroHoly.xml", [](XmlRow root) {
    for (XmlRow section : root) {
        const int type = section("Type");
        if (type == Section_Relics) s_relics.read(section);
        if (type != Section_Stars) continue;
        for (XmlRow quality : section)
            for (XmlRow star : quality) s_stars[quality("Quality")].push_back(Read<T_HeroHolyStar>(star));
    }
});

i32 T_HeroHolyStarInfo::GetPassive() const {
    for (i32 passive : GetPassives())
        if (passive > 0) return passive;
    return std::abs(BufferValue);
}

const T_HeroHolyInfo* StaticDB::GetHeroHolyInfo(u16 markId) { return _loadHeroHolyInfo(s_relics)[markId]; }

const T_HeroHolyStar* StaticDB::GetHeroHolyStar(u8 quality, u8 stars) {
    const auto steps = _loadHeroHolyInfo(s_stars).find(quality);
    return steps == s_stars.end() ? nullptr : Nth(steps->second, stars + 1);
}
