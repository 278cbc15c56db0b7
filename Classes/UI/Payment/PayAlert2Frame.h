/*
 * Declares a dialog that holds one price, given to DoPay, for both its display and its credit
 * check.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

// Offers one more builder for starlight.
class PayAlert2Frame : public FormBase {
  public:
    static inline Single<PayAlert2Frame> m_pThis;
    PayAlert2Frame() : FormBase("PayAlert2New.xml", Frame_Centred | Frame_Mutex) {}
    void DoPay(int credit);

  private:
    void _initUI() override;
    void _initData() override;
    void _confirm();
    int m_credit = 0;
};
