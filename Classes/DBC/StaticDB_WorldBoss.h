// The legions that fight beside the world boss.
#pragma once
#include "xml/XmlRow.h"

struct LegionInfo {
    struct Hero {
        u16 baseId;
        u8 level, skillLevel;
        u16 talent;
    };
    u16 Frame = xml("Frame");  // of the battle
    u8 MonsterNum = xml("MonsterNum");
    u16 WaveNum = xml("WaveNum");
    std::vector<Hero> monsters = xml("MonsterId").of(4);
};

namespace StaticDB {

const std::vector<LegionInfo>& GetLegionInfos();

}  // namespace StaticDB
