#pragma once
#include "Classes/Net/NetCenter/SignHandler.h"
#include "Classes/UI/Common/FormBase.h"

// Asks before the player pays to sign in for a missed day.
class PaySignAlertFrame : public FormBase {
  public:
    static inline Single<PaySignAlertFrame> m_pThis;
    PaySignAlertFrame() : FormBase("PaySignAlert.xml", Frame_Centred | Frame_ShadeCloses) { m_closesAnimated = false; }
    using FormBase::Show;
    void Show(int day, int price, const SignItemInfo& reward);

  private:
    void _initUI() override;
    void _setText() override;
    int m_day = 0;
};
