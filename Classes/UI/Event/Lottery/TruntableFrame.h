#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The turntable.
class TruntableFrame : public BaseFrame {
  public:
    static inline Single<TruntableFrame> m_pThis;
};
