#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The bonus that the alliance's flames give its members when they rob others.
class HolyFireThirdBuffFrame : public BaseFrame {
  public:
    static inline Single<HolyFireThirdBuffFrame> m_pThis;
    HolyFireThirdBuffFrame() : BaseFrame("HolyFireThird_Buff.xml", Frame_Centred | Frame_Mutex) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
};
