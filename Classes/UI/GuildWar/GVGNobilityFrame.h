#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The ranks of the guild war.
class GVGNobilityFrame : public BaseFrame {
  public:
    static inline Single<GVGNobilityFrame> m_pThis;
};
