/*
 * Describes skills, the statuses they put on targets and the summons they call. Each field reads
 * its own column from the current XML row, in the order of declaration. Skills are also saved and
 * restored as raw bytes, so the layout of their record is a file format, while the other two types
 * are free to change.
 */
#pragma once
#include "xml/XmlRow.h"

// One value for each BufferType of the row; the last value in the file also counts for the rest.
std::array<i32, 4> BufferValues(XmlRow row);

// These bytes are also the record of the file Skill.data.
struct T_SkillInfo {
    // The fields fill all 136 bytes without gaps. Adding, resizing or moving one makes caches that
    // are already saved unreadable as the new record.
    u16 Id = xml("Id");
    u8 Lvl = xml("Lvl");
    u8 Condition = xml("Condition");
    u16 Mark = xml("Mark");  // shared by all levels of a skill
    u8 Target_Type = xml("Target_Type");
    u8 Action = xml("Action");
    i32 LastTime = xml("LastTime");
    u16 HeartbeatTime = xml("HeartbeatTime");
    u16 MagicHeartbeatTime = xml("MagicHeartbeatTime");
    i32 MagicLastTime = xml("MagicLastTime");
    u8 Limit1 = xml("Limit1");
    u8 Limit2 = xml("Limit2");
    // One column is split over two fields: 14, 44 and 60 set bits 0 to 2 here, and the nine other
    // numbers set bits in Ignore.
    u8 Ignore2 = xml("Ignore").bits({14, 44, 60});
    u8 Suck = xml("Suck");
    u8 MagicChance = xml("MagicChance");
    u8 GameObjectType = xml("GameObjectType");
    u8 Chance = xml("Chance");
    u8 BufferAppend = xml("BufferAppend");
    std::array<u8, 4> BufferType = xml("BufferType");
    std::array<i32, 4> BufferValue = BufferValues(xml);
    std::array<u16, 4> Buffer = xml("Buffer");
    u8 Attack_Favorite = xml("Attack_Favorite");
    u8 Attack_Target = xml("Attack_Target");
    u8 FormulaID = xml("FormulaID");
    u8 DamageType = xml("DamageType");
    i32 DamageValue = xml("DamageValue");
    u16 HeroMark = xml("HeroMark");
    u16 Enhance = xml("Enhance");
    // The bit is the place in this list, not the number itself: 10 sets bit 1 and 49 sets bit 8.
    u16 Ignore = xml("Ignore").bits({1, 10, 36, 42, 43, 3, 38, 21, 49});
    // Any Type from 1 up gives 1, so the exact type isn't kept.
    u8 flags = int(xml("Type")) >= 1;
    u8 Transfer = xml("Transfer");
    u8 Cast_Times = xml("Cast_Times");
    u8 cast_distance = xml("cast_distance");
    u8 Cast_Type = xml("Cast_Type");
    u8 Cast_Range = xml("Cast_Range");
    u8 Cast_MaxEffectNum = xml("Cast_MaxEffectNum");
    u8 Cast_MaxNumber = xml("Cast_MaxNumber");
    u8 Azimuth = xml("Azimuth");
    // Rounded up: a Width of 5 gives 3, and 4 gives 2.
    u8 halfWidth = (int(xml("Width")) + 1) / 2;
    u8 Apportionment = xml("Apportionment");
    u8 BufferRepeat = xml("BufferRepeat");
    u8 BufferEffect = xml("BufferEffect");
    u8 Race = xml("Race").bits({1, 2, 3, 4, 5, 6, 7, 8});
    // Effects 1 to 15 set bits 0 to 14, and effect 0 takes the last bit, 15.
    u16 DispelEffect = xml("DispelEffect").bits({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 0});
    // Takes the byte that the compiler would otherwise add as padding before TargetBuffer, so the
    // saved record has a defined value there.
    u8 filler1 = 0;
    u8 PreDamage = xml("PreDamage");
    u8 BufferKind = xml("BufferKind");
    u8 RealDamage = xml("RealDamage");
    // Zero until the loader fills them from the pairs in the TargetBuffer column; pairs after the
    // second are dropped.
    std::array<u16, 2> TargetBuffer{}, TargetBufferValue{};
    // CD wins whenever the column is present, even if it holds 0.
    u16 cooldown = xml(xml.has("CD") ? "CD" : "Cast_cooldownTime");  // 0 for a skill that another skill triggers
    u16 Speed = xml("Speed");
    u16 filler2 = 0;
    // The id of a skill whose cooldown the loader clears.
    u16 Trigger = xml("Trigger");
    std::array<u16, 2> Summons = xml("Summons");
    u16 Effecttype = xml("Effecttype");
    i32 NameId = xml("NameId");
    u32 TextId = xml("TextId");
    // Room for seven characters and the closing zero.
    std::array<char, 8> Icon = xml("Icon");
    std::array<u16, 2> Skill_Atk = xml("Skill_Atk");  // sounds
    std::array<u16, 2> Skill_Hit = xml("Skill_Hit");
};
// These checks catch changes of size and shifts of the checked fields. Two fields of equal size
// that trade places pass unnoticed, yet old caches would then be misread.
static_assert(sizeof(T_SkillInfo) == 136 && offsetof(T_SkillInfo, DamageValue) == 60);
static_assert(offsetof(T_SkillInfo, TargetBuffer) == 90 && offsetof(T_SkillInfo, Icon) == 120);

// A status, also called buff, that a skill puts on its target.
struct T_BufferInfo {
    u16 ID = xml("ID");
    // A status without a family forms its own. ID must stay declared before this field, as its
    // value is used here.
    u16 Mark = xml("Mark").orWhenZero(ID);
    std::array<u8, 4> BufferType = xml("BufferType");
    std::array<i32, 4> BufferValue = BufferValues(xml);
    i32 LastTime = xml("LastTime");
    u16 HeartbeatTime = xml("HeartbeatTime");
    u8 BufferEffect = xml("BufferEffect");
    u8 BufferAppend = xml("BufferAppend");
    // The loader numbers the rows that lack this column.
    u8 Level = xml("Level");
    u8 AddMax = xml("AddMax");
    u8 Probability = xml("Probability");
    u8 Race = xml("Race").bits({1, 2, 3, 4, 5, 6, 7, 8});  // the last bit also for 0 and below
    std::array<u16, 2> SkillID = xml("SkillID");
    bool Remove = int(xml("Remove")) != 0;
    // Tells a missing column from one that holds zeros.
    bool hasSkill = xml.has("SkillID");
    std::array<u8, 3> Param = xml("Param");
};

struct T_SummonInfo {
    u16 ID = xml("ID");
    u16 HeroID = xml("HeroID");
    u16 HeroLvl = xml("HeroLvl");
    u16 SkillLvl = xml("SkillLvl");
    u16 TalentID = xml("TalentID");
    u16 TalentSkillID = xml("TalentSkillID");
    u16 NaturalSkillID = xml("NaturalSkillID");
    u16 HpPer = xml("HpPer");
    u16 AttackPer = xml("AttackPer");
    u8 BindSite = xml("BindSite", 1);
    u8 Revival = xml("Revival");
    u8 SummonType = xml("SummonType");
    bool SummonLife = int(xml("SummonLife")) != 0;
    bool Heartbeat = int(xml("Heartbeat")) != 0;
    std::array<u8, 2> Pos = xml("Pos");
    i32 LastTime = xml("LastTime");
};

namespace StaticDB {

const T_SkillInfo* GetSkillInfo(u16 id);
const T_SkillInfo* GetSkillInfo(u16 mark, u8 level);

// These only know what was loaded with the skills.
const T_BufferInfo* GetBufferInfo(u16 id);
const T_SummonInfo* GetSummonInfo(u16 id);
u8 GetBufferAppend(u8 type);  // how statuses of a type add up

}  // namespace StaticDB
