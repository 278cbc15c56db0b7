/*
 * Keeps a pair of types together with the level record that the static tables give for it.
 */
#include "Classes/Logic/BuildingBindHeroExpLevel.h"

#include "Classes/DBC/StaticDB_Building.h"

void BuildingBindHeroExpLevel::SetExp(u8 type1, u8 type2, u32 exp) {
    this->exp = exp;
    this->type1 = type1;
    this->type2 = type2;
    info = StaticDB::GetBuildingBindHeroLevelInfo(type1, type2, exp);
}

// Unlike SetExp, this leaves `exp` at its former value.
void BuildingBindHeroExpLevel::SetLevel(u8 type1, u8 type2, u8 level) {
    this->type1 = type1;
    this->type2 = type2;
    info = StaticDB::GetBuildingBindHeroLevelInfoByLevel(type1, type2, level);
}
