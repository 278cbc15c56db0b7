#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The wish tree.
class WishTreeFrame : public BaseFrame {
  public:
    static inline Single<WishTreeFrame> m_pThis;
};
