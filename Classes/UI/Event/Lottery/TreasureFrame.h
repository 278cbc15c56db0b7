#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The treasure hunt.
class TreasureFrame : public BaseFrame {
  public:
    static inline Single<TreasureFrame> m_pThis;
};
