#pragma once
#include "xml/XmlRow.h"

// Bonuses for new players, by the level of their city centre.
struct T_NewPlayerAddition {
    i32 CenterLevel = xml("CenterLevel");
    i32 buildUp = xml("buildUp");  // percent, like all bonuses here
    i32 HeroExpUp = xml("HeroExpUp");
    i32 PlunderUp = xml("PlunderUp");
    bool Show = int(xml("Show")) == 1;
};

namespace StaticDB {

const T_NewPlayerAddition* GetNewPlayerAdditionInfoByCenterCityLevel(i32 level);

}  // namespace StaticDB
