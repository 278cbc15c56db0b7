#pragma once
#include "Classes/Net/Record.h"

enum E_AddtionalAttribute : u8 {
    // Set_ values replace an attribute or scale it.
    Set_MaxHP = 1,
    Set_Attack = 2,
    Set_HP = 3,
    Set_MP = 4,
    Set_Skill = 5,
    Set_DamageTaken = 6,
    // Add_ values are added to an attribute.
    Add_MaxHP = 50,
    Add_Attack = 51,
    Add_Tenacity = 52,
    Add_CritDamage = 53,
    Add_Dodge = 54,
    Add_Roquet = 55,
    Add_Crit = 56,
    Add_ToAll = 57,  // to the seven above
};

// A value that a mode gives to some objects of one camp, before they enter or while they fight.
struct WIRE Kq_Scene_Addtional {
    enum For : u8 { For_Key = 0, For_BaseId = 1, For_All = 9 };
    static constexpr u16 NoObject = 65535;
    i64 owner;  // 0: any owner
    u16 object;
    u8 camp, attribute;
    u8 objects;  // which objects: a For
    u8 isPercentage;
    i16 check;  // the random numbers' state when the value was given
    i32 value;  // percentages are per ten thousand
    u32 filler;
};
static_assert(sizeof(Kq_Scene_Addtional) == 24);
