#pragma once
#include "battle/CBaseObject.h"

// Buildings, towers, traps and pieces of wall.
class CBaseBuilding : public CBaseObject {
  public:
    u8 GetType() const;  // 0 without static data
    u8 GetSubType() const;
    bool Is(u8 type, u8 subType) const { return GetType() == type && GetSubType() == subType; }

    u8 skinMark = 1;
    i32 robbed = 0;  // how much of the building's stock has been robbed so far
    bool isShown = true;
    u16 skill = 0;
};
