#pragma once
#include "Classes/Net/Record.h"

struct T_EquipBaseInfo;
struct T_EquipRefine;

// A piece as messages bring it.
struct WIRE EquipmentRecord {
    struct WIRE Part {
        u16 id, level;
        i32 value;
    };
    u32 exp;
    i32 hero;  // who wears it; 0: nobody
    u16 id, baseId, filler;
    u8 stars, refine;
    std::array<Part, 5> parts;
};
static_assert(sizeof(EquipmentRecord) == 56);

union MSG_RESP_EQUIPMENT_INFO {
    RECORD(864);
    AT(8, i64 owner);
    AT(856, i16 count);
    LIST(16, EquipmentRecord, 15, pieces, count);
};

// One piece of a player's equipment.
class EquipmentDataInfo {
  public:
    bool Set(const EquipmentRecord& record);  // false: there is no such piece
    int GetSlot() const;                      // of the hero who wears it
    u32 GetEquipBaseAttrBase(int place) const;  // at its level and stars
    u32 GetEquipBaseAttr(int place) const;      // also refined
    const T_EquipRefine* GetEquipRefine() const;
    int GetCastLvl() const;

    const T_EquipBaseInfo* info = nullptr;
    u8 level = 0, stars = 0, refine = 0;
    std::array<u16, 5> castLevels{};  // of its parts
};
