#pragma once
#include "engine/Std.h"

struct T_EquipBaseInfo;
struct T_EquipRefine;

// One piece of the user's equipment.
class EquipmentDataInfo {
  public:
    u32 GetEquipBaseAttrBase(int place) const;  // at its level and stars
    u32 GetEquipBaseAttr(int place) const;      // also refined
    const T_EquipRefine* GetEquipRefine() const;
    int GetCastLvl() const;

    const T_EquipBaseInfo* info = nullptr;
    u8 level = 0, stars = 0, refine = 0;
    std::array<u16, 5> castLevels{};  // of its parts
};
