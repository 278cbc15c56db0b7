// Holy Fire: the levels of each difficulty, what fires buy, and how strong they make an alliance.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_HolyFireLevelInfo {
    u16 Type = xml("Type");  // 1 or 2: the look on the map
    u16 Id = xml("Id");
    u16 FlameNum = xml("FlameNum");
    u8 CampType = xml("CampType");
    u16 MonsterCamp = xml("MonsterCamp");  // the level of the monsters' protector
    u16 UpHp = xml("UpHp"), UpAdd = xml("UpAdd");
    std::vector<TypeResInfoBig> TaskReward = xml("TaskReward").of(3);
};

struct T_HolyFireHardInfo {
    u16 HardId = xml("HardId");
    u16 FlameNumMax = xml("FlameNumMax");
    std::vector<T_HolyFireLevelInfo> levels = kids();
};

struct T_HolyFire {
    u16 Parameter1 = xml("Parameter1"), Parameter2 = xml("Parameter2");  // hit points: a percentage, and an amount
    u16 Parameter3 = xml("Parameter3"), Parameter4 = xml("Parameter4");  // attack: a percentage, and an amount
    std::vector<T_HolyFireHardInfo> difficulties = kids();
};

struct T_HolyFireArrowInfo {  // a building that defends
    u16 Line = xml("Line"), FlameNum = xml("FlameNum");
    u16 BuildId = xml("BuildId"), BuildLevel = xml("BuildLevel"), BuildNum = xml("BuildNum");
};

struct T_HolyFireBuffInfo {
    u16 BuffLevel = xml("BuffLevel"), FlameNum = xml("FlameNum"), RobPercent = xml("RobPercent");
    std::array<u16, 2> NumShow = xml("NumShow");
};

struct T_HolyDecorate {  // beside the road to the cities
    int Type = xml("Type"), X = xml("X"), Y = xml("Y");
};

namespace StaticDB {

const T_HolyFire& GetHolyFire();
// difficulty: from 1; null: there is no such difficulty.
const T_HolyFireHardInfo* GetHolyFireDifficulty(int difficulty);
const T_HolyFireLevelInfo* GetHolyFireLevel(int difficulty, u16 level);
const std::vector<T_HolyFireArrowInfo>& GetHolyFireArrows();
const std::vector<T_HolyFireBuffInfo>& GetHolyFireBuffs();
const std::vector<T_HolyDecorate>& GetHolyDecorations();

enum E_FlameAttribute : i8 { Flame_HitPoints, Flame_Attack };
i64 CalcFlamePlunderAttr(i64 value, i8 attribute);  // for all heroes of a side

}  // namespace StaticDB
