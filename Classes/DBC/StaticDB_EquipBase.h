// Pieces of equipment and the suits that they form.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_EquipBasSuit;

// One step of a suit's bonus.
struct T_EquipBasSuitItem {
    i32 SuitId = xml("SuitId");
    i32 Skill_Id = xml("Skill_Id");
    i32 AttributeText = xml("AttributeText");
    i16 Attribute = xml("Attribute");  // percent
    u8 SuitNum = xml("SuitNum");       // the pieces it takes
    u8 Suitlevel = xml("Suitlevel");
    u16 totalAttribute = 0;   // with all steps that this one includes
    std::vector<i32> skills;  // of all these steps
    const T_EquipBasSuit* suit = nullptr;
};

struct T_EquipBasSuit {
    i32 Points = xml("Points");
    std::vector<T_EquipBasSuitItem> items = kids();
};

struct T_EquipBaseInfo {
    i32 EquipId = xml("EquipId");
    i32 EquipName = xml("EquipName");
    i32 EquipDescribe = xml("EquipDescribe");
    i32 EquipExp = xml("EquipExp");
    u8 LevelValue = xml("LevelValue");
    u8 StarValue = xml("StarValue");
    TypeResInfoBig EquipSell = xml("EquipSell").of(3);
    std::array<char, 16> EquipIcon = xml("EquipIcon");
    i32 EquipLevle = xml("EquipLevle");
    i32 NextEquip = xml("NextEquip");
    i32 EquipQuality = xml("EquipQuality");
    // In the order of a hero's bonuses, and what each level adds.
    std::array<i32, 7> attributes{xml("HP"),    xml("Attack"), xml("Tenacity"), xml("Hit_DMG"),
                                  xml("Dodge"), xml("Roquet"), xml("Hit")};
    std::array<i32, 7> growths{xml("HPGrow"),    xml("AttackGrow"), xml("TenacityGrow"), xml("Hit_DMGGrow"),
                               xml("DodgeGrow"), xml("RoquetGrow"), xml("HitGrow")};
    const T_EquipBasSuit* suit = nullptr;
};

// A level of all pieces: the experience that completes it, by their quality.
struct T_EquipBaseLvl {
    u8 level = 0;
    std::array<u32, 8> Exp{}, Exp2{};  // Exp2: of the last two kinds of pieces
};

namespace StaticDB {

const T_EquipBaseInfo* GetEquipBaseInfo(i32 id);
const T_EquipBaseLvl* GetEquipBaseLvlByExp(const T_EquipBaseInfo* piece, u32 exp);
u16 GetEquipStarGrow(u8 star);  // percent, from star 1 on
const std::vector<i32>* GetEquipSuitSkillInfo(i32 step);

}  // namespace StaticDB
