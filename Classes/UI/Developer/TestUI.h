#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Tests the screens for a display with a cut-out at one side: buttons move the cut-out, and a shade marks it.
class TestUI : public BaseFrame {
  public:
    static inline Single<TestUI> m_pThis;
    TestUI() : BaseFrame("TestUI.xml") {}

  private:
    void _initUI() override;
    void _refreshShadeMesk(bool left);
};
