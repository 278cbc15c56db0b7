/*
 * Declares the window that sells the sign-in bonus for diamonds; its static Buy starts the payment
 * and can be called without showing it.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells the bonus for signing in.
class SignBuyFrame : public FormBase {
  public:
    static inline Single<SignBuyFrame> m_pThis;
    SignBuyFrame() : FormBase("SignBuyGift.xml", Frame_Centred | Frame_ShadeCloses) {}
    void Show() override { FormBase::Show(true); }
    static void Buy();

  private:
    void _initUI() override;
    void _closeClickEvt(D_Control* control) override;
    void _initData() override;
};
