#pragma once
#include <span>

#include "Classes/DBC/StaticDB_Skill.h"

class CBaseObject;

// The buffer types that other rules ask for; BufferTypes.cpp has them all.
enum E_BufferType : u8 {
    Buffer_HitPoints = 2,
    Buffer_Rage = 6,
    Buffer_Speed = 7,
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

// A buff to be applied: up to four entries of a buffer type and its value; type 0 ends the list. The entries lie in
// static data.
struct T_Buffer {
    std::span<const u8> types;
    std::span<const i32> values;
    i32 mark = 0;       // buffs of one mark are the same buff
    i32 lastTime = 0;   // ms; 0: for the rest of the battle
    u16 heartbeat = 0;  // ms between its repetitions; 0: none
    u8 effect = 0;      // category, by which the buff can be dispelled
    u8 append = 0;      // an E_BufferAppend
    u8 probability = 0, race = 0, level = 0;
    std::array<u8, 3> param{};
};

enum E_BufferAppend : u8 {
    Append_ByType = 0,  // an object has one buff of each first type
    Append_Stack = 1,   // any number of equal buffs
    Append_ByMark = 2,  // an object has one buff of each mark
};

// A buff that an object has.
struct T_LastBuffer : T_Buffer {
    const T_SkillInfo* skill = nullptr;  // the skill that brought the buff; null for some of the system's buffs
    CBaseObject* source = nullptr;       // null once the source is dead
    i32 attackPower = 0;                 // the source's attack against the holder, when the buff was applied
    i32 playId = -1;
    u32 nextHeartbeat = 0, end = 0;
    u16 index = 0;  // number of the buff in this battle
    u8 camp = 0;
    bool isDisabled = false;     // dispelled: the buff does nothing any more and waits for its end
    bool isGone = false;         // the buff has ended, but a loop still looks at it
    bool isReplaceable = false;  // and so has the update that ended it
};
