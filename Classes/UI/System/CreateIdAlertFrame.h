#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Offers the player an account of the publisher.
class CreateIdAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<CreateIdAlertFrame> m_pThis;
    CreateIdAlertFrame() : AlertSimpleFrame("CreateIdAlertFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
};
