#pragma once
#include "Classes/UI/Common/FormBase.h"

// The offers of the social network: its login, the game's page there, and friends.
class VKAlertFrame : public FormBase {
  public:
    static inline Single<VKAlertFrame> m_pThis;
    VKAlertFrame() : FormBase("VKAlert.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
};
