#pragma once
#include "Classes/DBC/Passives.h"
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// What a relic does for its hero, by its stars.
struct T_HeroHolyStarInfo : T_Passives {
    i8 MaxNum1 = xml("MaxNum1");  // how often it does so
    i32 Text0 = xml("Text0");
    i32 BufferValue = xml("BufferValue");
    i32 GetPassive() const;  // the one that it has
};

// A relic that heroes carry.
struct T_HeroHolyInfo {
    u16 MarkId = xml("MarkId");
    u16 MaxLv = xml("MaxLv");
    u8 Quality = xml("Quality");
    i32 NameID = xml("NameID");
    i32 ExchangeNum = xml("ExchangeNum");
    i32 ManualTextID = xml("ManualTextID");
    std::vector<T_HeroHolyStarInfo> stars = kids();
};

// What a relic's next star takes.
struct T_HeroHolyStar {
    struct Chips {
        u8 quality;
        u16 count;
    };
    u16 HolyChip = xml("HolyChip");
    bool Awaken = int(xml("Awaken")) == 1;
    std::vector<TypeResInfoBig> OrdinaryCost = xml("OrdinaryCost").from(3);
    std::vector<Chips> GeneralChip = xml("GeneralChip").from(2);
};

namespace StaticDB {

const T_HeroHolyInfo* GetHeroHolyInfo(u16 markId);
const T_HeroHolyStar* GetHeroHolyStar(u8 quality, u8 stars);

}  // namespace StaticDB
