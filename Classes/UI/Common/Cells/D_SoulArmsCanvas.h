#pragma once
#include "uitoolkit/D_Custom.h"

struct SoulArmsBaseInfo;

// A soul arm in its frame; if the player has it, also the progress of its level.
class D_SoulArmsCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetSoulArms(u16 arms, bool showLevel);
    void SetSoulArms(const SoulArmsBaseInfo* arms, bool showLevel);
};
