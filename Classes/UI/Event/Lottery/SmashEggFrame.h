#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Smashes eggs.
class SmashEggFrame : public BaseFrame {
  public:
    static inline Single<SmashEggFrame> m_pThis;
};
