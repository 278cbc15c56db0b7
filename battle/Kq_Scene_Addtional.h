#pragma once
#include "Classes/Net/Record.h"

// A value that a mode gives to some objects of one camp, before they enter or while they fight.
struct WIRE Kq_Scene_Addtional {
    enum For : u8 { For_Key = 0, For_BaseId = 1, For_All = 9 };
    static constexpr u16 NoObject = 65535;
    i64 owner;  // 0: whoever owns them
    u16 object;
    u8 camp, attribute;
    u8 objects;  // a For
    u8 isPercentage;
    i16 check;  // of the random numbers' state when it was given
    i32 value;  // percentages are per ten thousand
    u32 filler;
};
static_assert(sizeof(Kq_Scene_Addtional) == 24);
