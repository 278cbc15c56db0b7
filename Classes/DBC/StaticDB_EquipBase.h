// Pieces of equipment, what it takes to improve them, and the suits that they form.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_EquipBasSuit;

// A step of a suit's bonus.
struct T_EquipBasSuitItem {
    i32 SuitId = xml("SuitId");
    i32 Skill_Id = xml("Skill_Id");
    i32 AttributeText = xml("AttributeText");
    i16 Attribute = xml("Attribute");  // percent
    u8 SuitNum = xml("SuitNum");       // the number of pieces for this step
    u8 Suitlevel = xml("Suitlevel");
    u16 totalAttribute = 0;   // the sum of this step and those below
    std::vector<i32> skills;  // of this step and those below
    const T_EquipBasSuit* suit = nullptr;
};

struct T_EquipBasSuit {
    i32 Points = xml("Points");
    std::vector<T_EquipBasSuitItem> items = kids();
};

struct T_EquipBaseInfo {
    i32 EquipId = xml("EquipId");  // the thousands are the slot
    i32 EquipName = xml("EquipName");
    i32 EquipDescribe = xml("EquipDescribe");
    i32 EquipExp = xml("EquipExp");  // experience that the piece brings as a material, besides what it has gained
    u8 LevelValue = xml("LevelValue");
    u8 StarValue = xml("StarValue");
    TypeResInfoBig EquipSell = xml("EquipSell").from(3);
    std::array<char, 16> EquipIcon = xml("EquipIcon");
    i32 EquipLevle = xml("EquipLevle");  // how often the piece was raised beyond the highest quality
    i32 NextEquip = xml("NextEquip");    // the piece that it is raised to; 0: none
    i32 EquipQuality = xml("EquipQuality");
    // The values in the order of a hero's bonuses, and what each level adds.
    std::array<i32, 7> attributes{xml("HP"),    xml("Attack"), xml("Tenacity"), xml("Hit_DMG"),
                                  xml("Dodge"), xml("Roquet"), xml("Hit")};
    std::array<i32, 7> growths{xml("HPGrow"),    xml("AttackGrow"), xml("TenacityGrow"), xml("Hit_DMGGrow"),
                               xml("DodgeGrow"), xml("RoquetGrow"), xml("HitGrow")};
    const T_EquipBasSuit* suit = nullptr;
};

// A level of all pieces: the experience that completes it, by their quality.
struct T_EquipBaseLvl {
    u8 level = 0;
    std::array<u32, 8> Exp{}, Exp2{};  // Exp2: for the last two kinds of pieces
};

// A star of all pieces of one quality.
struct T_EquipBaseStar {
    u8 EquipQuality = xml("EquipQuality");
    u8 star = xml("EquipStar")[0], level = xml("EquipStar")[1];       // level: that of the piece
    TypeResInfoBig MagicConsume = xml("MagicConsume").from(3);        // price of each try
    std::map<i32, i32> QualityChance = xml("QualityChance").pairs();  // percent, by the quality of the material
    int key = EquipQuality * 100 + star;
};

// The price of making a piece of this quality from two of the quality below.
struct T_EquipBaseQuality {
    TypeResInfoBig GoldConsume = xml("GoldConsume").from(3);
};

namespace StaticDB {

struct EquipSettings {
    i16 PackNum = xml("PackNum");                 // the most pieces that a player can have
    std::vector<i32> StarGrow = xml("StarGrow");  // percent, from star 1 on
};
const EquipSettings& GetEquipSettings();

const T_EquipBaseInfo* GetEquipBaseInfo(i32 id);
const T_EquipBaseLvl* GetEquipBaseLvlByExp(const T_EquipBaseInfo* piece, u32 exp);
// The experience that completes the level; 0 for a level below the first.
u32 GetEquipBaseExp(const T_EquipBaseInfo* piece, int level);
const T_EquipBaseStar* GetEquipBaseStar(u8 quality, u8 star);
const T_EquipBaseQuality* GetEquipBaseQuality(u8 quality);
int GetTopEquipQuality();
u32 GetEquipBaseAttr(const T_EquipBaseInfo* piece, u8 place, u8 level, u8 stars, u8 refine);
const std::vector<i32>* GetEquipSuitSkillInfo(i32 step);

}  // namespace StaticDB
