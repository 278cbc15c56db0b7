#pragma once
#include "Classes/Net/Record.h"

struct T_EquipBaseInfo;
struct T_EquipRefine;

// What casting has improved in a piece of equipment.
struct WIRE EquipmentCast {
    u16 entry, level;  // entry 0: no improvement yet
    i32 value;
};

// A piece of equipment as messages bring it.
struct WIRE EquipmentRecord {
    u32 exp;
    i32 hero;  // who wears the piece; 0: nobody
    u16 id, baseId, starProgress;
    u8 stars, refine;
    std::array<EquipmentCast, 5> casts;
};
static_assert(sizeof(EquipmentRecord) == 56);

union MSG_RESP_EQUIPMENT_INFO {
    RECORD(864, 6301);
    AT(8, i64 owner);
    AT(856, i16 count);
    LIST(16, EquipmentRecord, 15, pieces, count);
};

// One piece of a player's equipment.
class EquipmentDataInfo {
  public:
    bool Set(const EquipmentRecord& record);    // false: the tables have no such piece
    int GetSlot() const;                        // the place on the hero who wears the piece
    u32 GetEquipBaseAttrBase(int place) const;  // the attribute at the piece's level and stars
    u32 GetEquipBaseAttr(int place) const;      // the same with refining
    const T_EquipRefine* GetEquipRefine() const;
    int GetCastLvl() const;

    const T_EquipBaseInfo* info = nullptr;
    u8 level = 0, stars = 0, refine = 0;
    std::array<EquipmentCast, 5> casts{};
    u32 exp = 0;
    i32 hero = 0;
    u16 id = 0, starProgress = 0;  // starProgress: percent that earlier tries add to the next try for a star
};

// How lists of equipment are ordered.
enum E_EquipBaseFrameSort : int { EquipSort_Quality = 0, EquipSort_Stars = 1, EquipSort_Level = 2 };

struct SortEquipment {
    E_EquipBaseFrameSort key = EquipSort_Quality;
    bool rises = false;  // true: the fewest stars, or the lowest level, come first
    bool operator()(const EquipmentDataInfo& a, const EquipmentDataInfo& b) const;
};
