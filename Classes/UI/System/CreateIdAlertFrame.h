#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// The publisher's accounts offer one of theirs.
class CreateIdAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<CreateIdAlertFrame> m_pThis;
    CreateIdAlertFrame() : AlertSimpleFrame("CreateIdAlertFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
};
