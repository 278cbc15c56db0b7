#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The wishing well.
class WishingWellFrame : public BaseFrame {
  public:
    static inline Single<WishingWellFrame> m_pThis;
};
