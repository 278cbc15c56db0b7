// The entries of a battle video, as its file holds them.
#pragma once
#include "Classes/Net/Record.h"

// An object appears.
struct WIRE MSG_BATTLE_INIT_SINGLE {
    u16 id, rage;
    i8 direction;
    u8 level, type;  // of type: the object's kind x 10 + its camp
    u8 skin, heroFlags, filler1;
    u16 heroPeakLevel, baseId, x, y, filler2;
    u32 hp, extra;
};
static_assert(sizeof(MSG_BATTLE_INIT_SINGLE) == 28);

// What an object did and suffered within a frame.
struct WIRE MSG_BATTLE_SECTION_SINGLE {
    enum Mode : i8 { Mode_None = -3, Mode_Skill = -2, Mode_Face = -1 };
    u16 index, id, rage, target;
    i32 damage, heal;
    u8 attackType, attackFlag;
    u16 targetRage;
    u8 flags;
    i8 mode = Mode_Face, modeY = -1;  // or the cell that is attacked
    u8 style;
    u32 targetHP;  // of one that is revived
    i32 targetDamage;
    u32 targetDamage2;
};
static_assert(sizeof(MSG_BATTLE_SECTION_SINGLE) == 36);

// A spell, a buff or a change of hit points.
struct WIRE MSG_BATTLE_SPELL_SINGLE {
    enum Flag : u8 { Flag_Stop = 1, Flag_ClearPath = 2, Flag_Resume = 4, Flag_Revive = 8, Flag_ClearRage = 64 };
    enum Mode : u8 {
        Mode_MassDestruction = 1,
        Mode_RemoveBuffer = 2,
        Mode_InitHP = 4,
        Mode_SetHP = 8,
        Mode_ModifyHP = 16,
        Mode_NoBuffer = 128
    };
    static constexpr i16 Launched = 0, BufferRemoved = -32768;
    u16 index, id, second, skill;
    i32 value;           // damage, or healing when it is negative
    i16 parameter = -1;  // the play id, unless it is one of these
    u8 buffer, flags;    // of buffer: its type, + 100 when it is removed
    i16 rage, bufferParameter;
    i8 result = -1, direction;
    u8 mode, style;
};
static_assert(sizeof(MSG_BATTLE_SPELL_SINGLE) == 24);

// An order given to an object.
struct WIRE MSG_BATTLE_COMMAND_SINGLE {
    u16 id;
    u8 flags, kind, a, b;
    i8 c = -128, d = -128;
};
static_assert(sizeof(MSG_BATTLE_COMMAND_SINGLE) == 8);
