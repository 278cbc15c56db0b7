#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// What a resource is.
class ResTipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<ResTipInfoPopFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int type);
};
