#pragma once
#include "Classes/UI/Common/FormBase.h"

// All rewards of one day of signing in.
class SignRewardInfoFrame : public FormBase {
  public:
    static inline Single<SignRewardInfoFrame> m_pThis;
    SignRewardInfoFrame() : FormBase("SignRewardFrameNew.xml", Frame_Centred) { m_closesAnimated = false; }
    using FormBase::Show;
    void Show(int day);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickShade(D_Control*) override { Close(false); }  // without a sound
    int m_day = 0;
};
