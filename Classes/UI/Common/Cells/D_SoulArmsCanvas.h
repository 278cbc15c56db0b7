#pragma once
#include "uitoolkit/D_Custom.h"

struct SoulArmsBaseInfo;

// A soul arm in its frame; of one that the player has, also how far its level has come.
class D_SoulArmsCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetSoulArms(u16 arms, bool showLevel);
    void SetSoulArms(const SoulArmsBaseInfo* arms, bool showLevel);
};
