// Relics: what they are, what they do, and what it takes to improve them.
#pragma once
#include "Classes/DBC/Passives.h"
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_HeroHolyAttr {
    i32 type;  // in the order of HeroBonus
    i32 value;
};

// What a relic does at one of its stars.
struct T_HeroHolyStarInfo : T_Passives {
    struct Base {
        i32 value, growth;  // value: at the first level; growth: with each further level
    };
    u8 Star = xml("Star");         // number of lit stars
    u16 StarAdd = xml("StarAdd");  // percent on the relic's attributes
    u8 PassiveType = xml("PassiveType");
    u8 MaxNum1 = xml("MaxNum1");  // how often the passive effect can add up
    i32 TargetNum1 = xml("TargetNum1"), TargetNum2 = xml("TargetNum2");
    i32 Text0 = xml("Text0"), Text1 = xml("Text1");  // texts of the passive effect, and of its sum
    u16 BufferType = xml("BufferType");              // 0: the passive effect raises an attribute
    i32 BufferValue = xml("BufferValue");
    i32 HP = xml("HP"), HPGrow = xml("HPGrow");
    i32 Attack = xml("Attack"), AttackGrow = xml("AttackGrow");
    i32 Tenacity = xml("Tenacity"), TenacityGrow = xml("TenacityGrow");
    i32 Hit_DMG = xml("Hit_DMG"), Hit_DMGGrow = xml("Hit_DMGGrow");
    i32 Dodge = xml("Dodge"), DodgeGrow = xml("DodgeGrow");
    i32 Roquet = xml("Roquet"), RoquetGrow = xml("RoquetGrow");
    i32 Crit = xml("Crit"), CritGrow = xml("CritGrow");

    std::array<Base, 7> GetBases() const {
        return {{{HP, HPGrow},
                 {Attack, AttackGrow},
                 {Tenacity, TenacityGrow},
                 {Hit_DMG, Hit_DMGGrow},
                 {Dodge, DodgeGrow},
                 {Roquet, RoquetGrow},
                 {Crit, CritGrow}}};
    }
    i32 GetPassive() const;  // the value of the passive effect
};

// A relic, which strengthens all heroes of its player.
struct T_HeroHolyInfo {
    u16 MarkId = xml("MarkId");
    u16 MaxLv = xml("MaxLv");
    u8 Quality = xml("Quality");
    i32 NameID = xml("NameID");
    i32 ExchangeNum = xml("ExchangeNum");    // number of the relic's own chips that activate it
    i32 ManualTextID = xml("ManualTextID");  // text of the codex about where the relic comes from; 0: from the lottery
    std::vector<T_HeroHolyStarInfo> stars = kids();
};

// The price of a relic's next level.
struct T_HeroHolyLvl {
    std::vector<TypeResInfoBig> OrdinaryCost = xml("OrdinaryCost").from(3);
};

// The price of a relic's next star.
struct T_HeroHolyStar {
    struct Chips {
        u8 quality;
        u16 count;
    };
    u16 HolyChip = xml("HolyChip");         // chips of the relic itself
    bool Awaken = int(xml("Awaken")) == 1;  // true: the present star is an awakened one
    std::vector<TypeResInfoBig> OrdinaryCost = xml("OrdinaryCost").from(3);
    std::vector<Chips> GeneralChip = xml("GeneralChip").from(2);  // chips of any relics
};

// What a relic counts in battles.
struct T_HeroHolyDrop {
    u16 MarkId = xml("MarkId");
    i32 Id = xml("Id");
    i32 Text0 = xml("Text0");
    i32 DropNum1 = xml("DropNum1");
};

struct T_HeroHolySettings {
    i32 StackMax = xml("StackMax");
    i32 StarLimit = xml("StarLimit");  // relics with fewer stars can't give chips to others
};

namespace StaticDB {

const std::map<u16, T_HeroHolyInfo>& GetHeroHolyInfos();
const T_HeroHolyInfo* GetHeroHolyInfo(u16 markId);
const T_HeroHolyLvl* GetHeroHolyLvl(u8 quality, u8 level);    // level: from 1
const T_HeroHolyStar* GetHeroHolyStar(u8 quality, u8 stars);  // stars: from 0
const T_HeroHolyDrop* GetHeroHolyDrop(i32 id);
const T_HeroHolyDrop* GetDropOfHeroHoly(u16 markId);
const T_HeroHolySettings& GetHeroHolySettings();
std::vector<T_HeroHolyAttr> GetHeroHolyAttr(const T_HeroHolyInfo& relic, size_t star, int level);

}  // namespace StaticDB
