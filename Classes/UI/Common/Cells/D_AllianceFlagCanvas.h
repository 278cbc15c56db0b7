#pragma once
#include "uitoolkit/D_Custom.h"

// An alliance's banner. Banners that cost starlight shine.
class D_AllianceFlagCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetFlag(u16 banner);
};

// For layouts that have this cell, or just a picture. Nothing is shown for an alliance without a banner.
void ShowFlag(D_Paths& at, std::string_view path, int banner);
