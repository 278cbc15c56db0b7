#pragma once
#include "xml/XmlRow.h"

// A hero of the codex.
struct T_HeroManualInfo {
    u16 Id = xml("Id");
    u16 ExchangeNum = xml("ExchangeNum");  // chips for which the item is exchanged
    u16 Item = xml("Item");
    i32 LegendID = xml("LegendID");
    std::vector<i32> FromID = xml("FromID").pieces();
};

// The heroes that one kind of exchange offers for chips.
struct T_HeroClipExChangeInfo {
    struct Offer {
        u16 hero;
        bool recommended;
    };
    u8 KindID = xml("KindID");
    std::map<u16, u32> clips;   // by hero
    std::vector<Offer> offers;  // in the table's order
};

namespace StaticDB {

const std::map<u16, T_HeroManualInfo>& GetHeroManual();  // does not load the table
const T_HeroManualInfo* GetHeroManualInfo(u16 hero);
u16 GetHeroSoulByHeroMark(u16 mark);  // the hero of the codex with this mark; 0: none
const T_HeroClipExChangeInfo* GetHeroClipExChangeInfo(u8 kind);
u32 GetHeroClipNum(u16 hero);  // general chips for the hero; 0: the hero can't be had for chips

}  // namespace StaticDB
