#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The boss of an event.
class ACBossFrame : public BaseFrame {
  public:
    static inline Single<ACBossFrame> m_pThis;
};
