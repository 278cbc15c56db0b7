#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Lets who has played before leave the guide's first stories for his own account.
class SwitchFrame : public BaseFrame {
  public:
    static inline Single<SwitchFrame> m_pThis;
    SwitchFrame() : BaseFrame("Switch.xml") {}
    void Show() override;

  private:
    void _initUI() override;
    void _btnClick();
};
