// The camps of the heroes, and what their levels and stars give. A camp's id is the race of its heroes.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_HeroCamp;

// A level of a camp, and the protector that it sends into battles.
struct T_HeroCampLvlInfo {
    const T_HeroCamp* camp = nullptr;
    u16 aLv = xml("aLv");
    // In the order of a hero's bonuses
    std::array<i32, 7> attributes{xml("HP"),    xml("Attack"), xml("Tenacity"), xml("Hit_DMG"),
                                  xml("Dodge"), xml("Roquet"), xml("Crit")};
    struct Repress {
        i32 level, attack, defence;
    };
    Repress RepressLv = xml("RepressLv").of(3);
    struct Skill {
        i32 level, id;
    };
    Skill CaSkill = xml("CaSkill").of(2);
    i32 RepressText = xml("RepressText");
    std::vector<TypeResInfoBig> Resources = xml("Resources").from(3);
};

struct T_HeroCamp {
    u8 TypeId = xml("TypeId");
    i32 NameID = xml("NameID");
    i32 CaHeroText = xml("CaHeroText");
    i32 CaMP = xml("CaMP");
    std::vector<i32> CaRe = xml("CaRe");  // camps against which this camp is strong
    i32 EffectId = xml("EffectId");
    std::string Icon_s = xml("Icon_s");
    std::string Icon_a = xml("Icon_a");
    std::vector<T_HeroCampLvlInfo> levels = kids();
};

struct T_CampStarLvlInfo {
    struct Attribute {
        i32 value = 0;
        std::vector<TypeResInfoBig> cost;
    };
    i32 RepressText = xml("RepressText");
    u8 Lvl = xml("Lvl");
    std::array<Attribute, 7> attributes{_read(xml("HP")),      _read(xml("Attack")), _read(xml("Tenacity")),
                                        _read(xml("Hit_DMG")), _read(xml("Dodge")),  _read(xml("Roquet")),
                                        _read(xml("Crit"))};
    std::vector<i32> CaSkill = xml("CaSkill").pieces();

  private:
    static Attribute _read(XmlValue text);  // "value#cost"
};

struct T_CampStarInfo {
    u8 TypeId = xml("TypeId");
    i32 CaHeroText = xml("CaHeroText");
    std::vector<T_CampStarLvlInfo> levels = kids();
};

namespace StaticDB {

const T_HeroCamp* GetHeroCampInfo(u16 camp);
const T_HeroCampLvlInfo* GetHeroCampLvlInfo(u16 camp, u16 level);  // level: from 1
i32 GetCampChampionship();                                         // below 1: protectors don't help in championships

// What a hero gives to the hero beside whom it is stationed, in percent: for heroes that are not awake, awake, more
// than awake.
u8 GetStationedAttribute(int awake);

// Seven bonuses; the eighth value is the protector's strength against other camps, for battles. False: there are no
// bonuses.
bool GetHeroProtectorAttrValue(u32* values, u16 camp, u8 level);

const T_CampStarInfo* GetCampStarInfo(u16 camp);
const T_CampStarLvlInfo* GetCampStarLvlInfo(u16 camp, u8 level);  // level: from 1
int GetCampStarMaxLvl(u16 camp);
i32 GetCampStarOpenLevel();
// The level's value of each attribute, or the next level's where its point has been earned (1).
bool GetCampStarAttrValue(u32* values, u16 camp, u8 level, const u8* points);
const std::vector<i32>* GetCampStarLvSkillInfo(u16 hero, u8 star);  // skills of the hero's camp

}  // namespace StaticDB
