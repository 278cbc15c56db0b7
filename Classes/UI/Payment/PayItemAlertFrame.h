#pragma once
#include "Classes/UI/Common/CountEditor.h"
#include "Classes/UI/Common/FormBase.h"

enum E_PayItemType : int { PayItem_None = 0, PayItem_Shop, PayItem_Trumpet };

// Sells horns, limited by the room in the bag and by the day.
class PayItemAlertFrame : public FormBase {
  public:
    static inline Single<PayItemAlertFrame> m_pThis;
    PayItemAlertFrame() : FormBase("PayItemAlert.xml", Frame_Centred) {}
    void DoPay(int type, BaseFrame* caller);  // caller: opens again afterwards
    static int GetDailyLimit(u16 goods);

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _refresh();
    void _confirm();
    void _return();

    CountEditor m_count;
    int m_type = PayItem_None, m_price = 0;
    BaseFrame* m_caller = nullptr;
};
