#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// The conditions for a place in the training camp.
struct T_HeroTrain {
    struct Heroes {
        u8 quality = 0;
        u16 count = 0;
    };
    struct Cost {
        u16 kind = 0, id = 0, count = 0;
    };
    u16 Type = xml("Type");
    u16 BuildingLevel = xml("BuildingLevel");  // the camp's level
    i32 TimeCondition = xml("TimeCondition");  // seconds
    Heroes HeroCondition = xml("HeroCondition").of(2);
    Cost ResourcesCondition = xml("ResourcesCondition").of(3);
};

namespace StaticDB {

const std::map<u8, T_HeroTrain>& GetHeroTrains();
const T_HeroTrain* GetHeroTrain(int slot);

}  // namespace StaticDB
