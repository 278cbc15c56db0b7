#include "Classes/DBC/StaticDB_Camp.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"

static std::vector<i32> s_stationed;
static DataFile _loadHeroCampInfo("kq_data/Camp.xml", [](XmlRow root) { s_stationed = root("StationedAttribute"); });

u8 StaticDB::GetStationedAttribute(int awake) {
    const i32* percent = Nth(_loadHeroCampInfo(s_stationed), awake + 1);
    return percent ? *percent : 0;
}

static Table<&T_CampStarInfo::TypeId> s_campStars;
static DataFile _loadCampStar("kq_data/CampStar.xml", [](XmlRow root) { s_campStars.read(root); });

const std::vector<i32>* StaticDB::GetCampStarLvSkillInfo(u16 id, u8 star) {
    const T_HeroInfo* hero = GetHeroInfo(id);
    const T_CampStarInfo* camp = hero ? _loadCampStar(s_campStars)[u8(hero->Race)] : nullptr;
    const T_CampStarLvlInfo* level = camp ? Nth(camp->levels, star) : nullptr;
    return level ? &level->CaSkill : nullptr;
}
