#pragma once
#include <span>

#include "Classes/DBC/StaticDB_Skill.h"

class CBaseObject;

// The types of buffs that rules elsewhere ask for; BufferTypes.cpp has them all.
enum E_BufferType : u8 {
    Buffer_HitPoints = 2,
    Buffer_Rage = 6,
    Buffer_Guard = 18,
    Buffer_Shape = 30,
    Buffer_AcceptRebound = 42,
    Buffer_Deadliness = 52,
    Buffer_Shield = 59,
    Buffer_DamageTop = 60,
    Buffer_Interruption = 62,
    Buffer_FormulaDamage = 99,
    Buffer_InvalidDamage = 111,
    Buffer_Transfer = 116,
};

// A buff to be applied: up to four entries of a buffer type and its value, a type 0 ends them. They lie in static data.
struct T_Buffer {
    std::span<const u8> types;
    std::span<const i32> values;
    i32 mark = 0;       // buffs of one mark are the same buff
    i32 lastTime = 0;   // ms; 0: for the rest of the battle
    u16 heartbeat = 0;  // ms between its repetitions; 0: none
    u8 effect = 0;      // its category, by which it can be dispelled
    u8 append = 0;      // an E_BufferAppend
    u8 probability = 0, race = 0, level = 0;
    std::array<u8, 3> param{};
};

enum E_BufferAppend : u8 {
    Append_ByType = 0,  // one of its first type
    Append_Stack = 1,   // any number
    Append_ByMark = 2,  // one of its mark
};

// A buff that an object has.
struct T_LastBuffer : T_Buffer {
    const T_SkillInfo* skill = nullptr;  // that brought it; null for some of the system's
    CBaseObject* source = nullptr;       // null once it is dead
    i32 attackPower = 0;                 // of the source against the holder, when it was applied
    i32 playId = -1;
    u32 nextHeartbeat = 0, end = 0;
    u16 index = 0;  // counts all buffs of a battle
    u8 camp = 0;
    bool isDisabled = false;  // dispelled: it does nothing any more and waits for its end
    bool isGone = false;      // it has ended, but is still being looked at
};
