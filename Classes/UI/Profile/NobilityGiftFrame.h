#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The gift of a rank of nobility.
class NobilityGiftFrame : public BaseFrame {
  public:
    static inline Single<NobilityGiftFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("NobilityGiftFrame::Show"); }
};
