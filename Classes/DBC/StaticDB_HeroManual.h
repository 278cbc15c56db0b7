#pragma once
#include "xml/XmlRow.h"

// A hero of the codex.
struct T_HeroManualInfo {
    u16 Id = xml("Id");
    u16 ExchangeNum = xml("ExchangeNum");  // the chips that the item takes
    u16 Item = xml("Item");
    i32 LegendID = xml("LegendID");
    std::vector<i32> FromID = xml("FromID").pieces();
};

namespace StaticDB {

const std::map<u16, T_HeroManualInfo>& GetHeroManual();  // does not load the table
const T_HeroManualInfo* GetHeroManualInfo(u16 hero);
u32 GetHeroClipNum(u16 hero);  // generic chips for one hero; 0: not for chips

}  // namespace StaticDB
