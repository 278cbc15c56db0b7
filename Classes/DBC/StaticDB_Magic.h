// The spells that the player casts in battle.
#pragma once
#include "xml/XmlRow.h"

// One level of a spell, read from a row inside the spell's own row.
struct T_MagicLvlInfo {
    // This number comes from the spell around the level, while SkillID below is the level row's
    // own attribute.
    u16 magic = xml.parent()("SkillID");
    // One less than the row's position, so position 1 gives index 0.
    u8 index = xml.position() - 1;
    u8 UpgradeBuildLevel = xml("UpgradeBuildLevel");
    i32 Gold = xml("Gold");
    i32 UpgradeTime = xml("UpgradeTime");
    i32 UpgradeGold = xml("UpgradeGold");
    u16 Invincible = xml("Invincible");
    i32 NameID = xml("NameID");
    i32 TextId = xml("TextId");
    float Assault = xml("Assault");
    float RestorationBlood = xml("RestorationBlood");
    float BuildAssault = xml("BuildAssault");
    i32 Range = xml("Range");
    i32 FixedAssault = xml("FixedAssault");
    i32 FixedBuildAssault = xml("FixedBuildAssault");
    i32 FixedBlood = xml("FixedBlood");
    float AddSpeed = xml("AddSpeed");
    float AddMove = xml("AddMove");
    float AddAttack = xml("AddAttack");
    float ReduceAttack = xml("ReduceAttack");
    float ReduceBlood = xml("ReduceBlood");
    i32 MagicTime = xml("MagicTime");
    i32 EffectTime = xml("EffectTime");
    float DOT = xml("DOT");
    i32 ResurrectionNum = xml("ResurrectionNum");
    i32 Num = xml("Num");
    i32 SkillID = xml("SkillID");
};

// The spell owns its levels, so a pointer from GetMagicLvlInfo leads into this struct's vector and
// lasts only as long as the vector is unchanged.
struct T_MagicInfo {
    u16 SkillID = xml("SkillID");
    u8 BuildLevel = xml("BuildLevel");
    u8 Coexist = xml("Coexist");
    u8 CoexistCD = xml("CoexistCD");
    u8 BroadcastID = xml("BroadcastID");
    // Only the value 1 hides the spell; 2 would give 0 here.
    u8 Hide = int(xml("Hide")) == 1;
    i32 SoundID = xml("SoundID");
    std::string ImageIcon = xml("ImageIcon");
    // Built from the child rows, each of which looks back to this row for its magic number.
    std::vector<T_MagicLvlInfo> levels = kids();
    std::vector<i32> Display = xml("Display").pieces();
};

namespace StaticDB {

const T_MagicInfo* GetMagicInfo(u16 id);
const std::map<u16, T_MagicInfo>& GetMagicInfos();
const T_MagicLvlInfo* GetMagicLvlInfo(u16 id, u8 level);

}  // namespace StaticDB
