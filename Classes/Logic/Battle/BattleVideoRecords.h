// The entries of a battle video, as its file holds them.
#pragma once
#include "Classes/Net/Record.h"

// An object appears.
struct WIRE MSG_BATTLE_INIT_SINGLE {
    enum : u8 { HasSoulArms = 1, HasProtector = 16 };  // in heroFlags
    u16 id, rage;
    i8 direction;
    u8 level, type;  // type: the object's kind x 10 + its camp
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
    u32 targetHP;  // hit points of a revived object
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
    i16 parameter = -1;  // the play id, Launched or BufferRemoved
    u8 buffer, flags;    // buffer: the buff's type, + 100 when the buff is removed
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

// A moving spell comes to another cell.
struct WIRE MSG_BATTLE_MAGIC_SINGLE {
    u16 frame, id, x, y;
};

// ---- the messages that a video file consists of

template <class T, int Room>
struct VideoEntries {
    u8 bytes[Room * sizeof(T)];
    T get(int i) const {
        T entry;
        std::memcpy(static_cast<void*>(&entry), bytes + i * sizeof(T), sizeof(T));
        return entry;
    }
    void set(int i, const T& entry) { std::memcpy(bytes + i * sizeof(T), &entry, sizeof(T)); }
};

// Entries of a few frames: each holds its frame's distance from the first frame.
template <class T, int Room, u8 KindOfMessage>
struct WIRE VideoMessage {
    using Entry = T;
    static constexpr u8 Kind = KindOfMessage;
    static constexpr int Most = Room;
    static constexpr size_t Head = 3 + Room;
    u16 first;
    u8 count;
    std::array<u8, Room> frames;
    VideoEntries<T, Room> entries;
};
using MSG_BATTLE_INIT_ = VideoMessage<MSG_BATTLE_INIT_SINGLE, 37, 1>;
using MSG_BATTLE_SECTION_ = VideoMessage<MSG_BATTLE_SECTION_SINGLE, 29, 2>;
using MSG_BATTLE_SPELL_ = VideoMessage<MSG_BATTLE_SPELL_SINGLE, 25, 3>;
using MSG_BATTLE_REPLAY_COMMAND_ = VideoMessage<MSG_BATTLE_COMMAND_SINGLE, 101, 5>;
static_assert(sizeof(MSG_BATTLE_INIT_) == 1076 && sizeof(MSG_BATTLE_SECTION_) == 1076);
static_assert(sizeof(MSG_BATTLE_SPELL_) == 628 && sizeof(MSG_BATTLE_REPLAY_COMMAND_) == 912);

// Entries of this message hold their frames' numbers.
struct WIRE MSG_BATTLE_REPLAY_MAGIC_ {
    using Entry = MSG_BATTLE_MAGIC_SINGLE;
    static constexpr u8 Kind = 4;
    static constexpr int Most = 30;
    static constexpr size_t Head = 4;
    u16 filler;
    u8 kind, count;
    VideoEntries<MSG_BATTLE_MAGIC_SINGLE, Most> entries;
};
static_assert(sizeof(MSG_BATTLE_REPLAY_MAGIC_) == 244);

constexpr u8 VideoKind_Totals = 14, VideoKind_Foot = 15;

struct WIRE _VIDEO_HEAD_ {
    static constexpr u16 Magic = 0xFACD, Version = 10231, Oldest = 10226, Newest = 10234;
    enum Form : u8 { Plain = 1, Packed = 2 };
    u16 magic;
    u8 mode;  // 0: an arena battle
    u8 form;
    u16 word, version;
    u32 time;
    bool isKnown() const { return magic == Magic && version >= Oldest && version <= Newest; }
};
static_assert(sizeof(_VIDEO_HEAD_) == 12);

struct WIRE _VIDEO_FOOT_ {
    static constexpr u16 Magic = 55555;
    u16 magic = Magic, messages = 0, frames = 0;
    u8 map = 7, filler = 0;
};
static_assert(sizeof(_VIDEO_FOOT_) == 8);
