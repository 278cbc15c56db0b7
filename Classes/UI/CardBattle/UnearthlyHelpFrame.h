#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The rules of the battle of cards.
class UnearthlyHelpFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyHelpFrame> m_pThis;
    UnearthlyHelpFrame() : BaseFrame("UnearthlyHelpNew.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
};
