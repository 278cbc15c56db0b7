#pragma once
#include "engine/Std.h"

// A player's soul arms.
class PlayerBase_SoulArms {
  public:
    void InitIsNoGetSoulArms();
    u32 GetSoulArmsPoints() const;

  protected:
    void _initSoulArms();
};
