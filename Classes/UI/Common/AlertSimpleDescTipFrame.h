#pragma once
#include "Classes/UI/Common/AlertSimpleDescFrame.h"

// A long text that scrolls, in a smaller window, with a tip below it.
class AlertSimpleDescTipFrame : public AlertSimpleDescFrame {
  public:
    static inline Single<AlertSimpleDescTipFrame> m_pThis;
    AlertSimpleDescTipFrame() : AlertSimpleDescFrame("AlertSimpleDescTipFrame.xml") {}
};
