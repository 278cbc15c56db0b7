#pragma once
#include "uitoolkit/D_Custom.h"

// An alliance's banner. Banners that cost starlight shine.
class D_AllianceFlagCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetFlag(u16 banner);
};
