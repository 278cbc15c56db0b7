#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The age notice that one edition keeps over all screens.
class VN18Frame : public BaseFrame {
  public:
    static inline Single<VN18Frame> m_pThis;
    VN18Frame() : BaseFrame("VN18.xml") {}
    void SetVisiblePosition(int anchor);  // where the shown screen leaves room for it

  private:
    void _initUI() override;
};
