// The Battle of Cards: its field and buildings, the cards, and the troops that oppose the player.
#pragma once
#include "battle/EctypeBuilding.h"
#include "xml/XmlRow.h"

struct T_UnearthlyInfo {
    u16 restoreTime = i32(xml("RestoreSpeed")) * 1000;  // ms until one point of energy comes back
    i16 MaxPoint = i32(xml("MaxPoint")) < 1 ? 10 : i32(xml("MaxPoint"));
    i16 time = xml("time");
    i16 halfHeight = i32(xml("HeightCell")) / 2;
    i16 L = xml("L"), R = xml("R"), T = xml("T"), B = xml("B");
};

struct T_SweepBuildInfo {
    u16 KindId = xml("KindId"), LeftId = xml("LeftId"), RightId = xml("RightId");
    std::vector<EctypeBuilding> buildings;
};

struct T_SweepCardInfo {
    enum E_Type : u8 { Hero = 1, Soldier, Spell };
    i32 ID = xml("ID");
    u8 Type = xml("Type"), Cost = xml("Cost"), Num = xml("Num"), Quality = xml("Quality");
    u16 Dispose = xml("Dispose");
};

struct T_SweepTroopsInfo {
    const T_SweepCardInfo* card;
    u8 level, number;  // number: place in its group, from 1
};

struct T_SweepMonsterInfo {
    static constexpr int AtOnce = -1;  // the key for groups that come at once, not at a frame
    i32 ID = xml("ID");
    u16 interval = std::max<i32>(xml("IntervalTime"), 0) * 1000;  // ms
    u8 TroopsType = xml("TroopsType");
    std::vector<T_SweepTroopsInfo> troops;
    std::map<int, std::vector<u16>> schedule;  // by frame: the soldiers that come, as indices of `troops`
};
