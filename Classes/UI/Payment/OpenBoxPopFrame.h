#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Offers more slots for the bag.
class OpenBoxPopFrame : public BaseFrame {
  public:
    static inline Single<OpenBoxPopFrame> m_pThis;
    void DoShow(int) { UnbuiltScreen("OpenBoxPopFrame::DoShow"); }
};
