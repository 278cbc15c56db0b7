#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Lets a player who has an account already skip the guide's first stories, and log in to it.
class SwitchFrame : public BaseFrame {
  public:
    static inline Single<SwitchFrame> m_pThis;
    SwitchFrame() : BaseFrame("Switch.xml") {}
    void Show() override;

  private:
    void _initUI() override;
    void _btnClick();
};
