#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The age notice that one edition shows over all screens.
class VN18Frame : public BaseFrame {
  public:
    static inline Single<VN18Frame> m_pThis;
    VN18Frame() : BaseFrame("VN18.xml") {}
    void SetVisiblePosition(int anchor);  // moves the notice to where the present screen leaves room

  private:
    void _initUI() override;
};
