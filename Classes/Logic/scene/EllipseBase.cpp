/*
 * Works out how far a building reaches in cells and lays one or two scaled ellipses for it. A
 * skill from the building's skin comes before the range of its level, to which the bound heroes
 * add theirs; without a range GetEllipseBase returns null.
 */
#include "Classes/Logic/scene/EllipseBase.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBindHeroExpLevel.h"
#include "Classes/Logic/Player/PlayerBase.h"

void EllipseBase::_add(const char* picture, float scale) {
    Sprite* ellipse = Sprite::create(picture);
    ellipse->setScale(scale);
    addChild(ellipse);
}

static int rangeWithHeroes(Building* building, const T_BuildLvlInfo& level, PlayerBase* owner) {
    int range = level.Defense_Range;
    if (const auto* heroes = owner->GetBuildingBindHeroLevelInfo(building->id))
        for (const BuildingBindHeroExpLevel& hero : *heroes) range += hero.info ? hero.info->Defense_Range : 0;
    return range;
}

EllipseBase* EllipseBase::GetEllipseBase(Building* building, PlayerBase* owner) {
    // A building of level 0 is measured as level 1.
    const T_BuildLvlInfo* level = StaticDB::GetBuildLvlInfo(building->baseId, std::max<u8>(building->level, 1));
    if (!level || !owner || !building->info) return nullptr;
    const int size = building->info->Lattice1;
    int white = 0, red = 0;  // diameters in cells
    if (const T_SkillInfo* skill = owner->GetBuildSkinSkillInfo(building)) {
        white = skill->Cast_Range;
    } else if (const int range = rangeWithHeroes(building, *level, owner); range >= 1) {
        // The range counts from the building's edge on both sides: size 4 and range 10 make 24
        // cells, so the white picture is scaled by 24 / 12 = 2.
        white = size + 2 * range;
        if (level->Defense_Range2) red = size + 2 * level->Defense_Range2;
    }
    if (white < 1) return nullptr;
    auto* ellipse = engine::autorelease(new EllipseBase);
    ellipse->_add("map/WhiteEllipse.png.pvr.ccz", white / 12.f);
    if (red >= 1) ellipse->_add("map/RedEllipse.png.pvr.ccz", red / 8.f);
    return ellipse;
}
