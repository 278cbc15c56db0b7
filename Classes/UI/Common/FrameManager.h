#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Std.h"

extern bool g_bDoShowFrame;  // a screen is being shown: what hides meanwhile keeps its textures

// The stack of shown screens.
class FrameManager {
  public:
    static inline Single<FrameManager> m_pThis;
    void ScreenOffsetChanged(int left, int right);
    const std::string& GetLayoutFolder();  // ends in "/"
};
