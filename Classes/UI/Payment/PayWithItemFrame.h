#pragma once
#include "Classes/UI/Common/FormBase.h"

enum E_PayWithItemType : int { PayWithItem_Building = 0 };

// Asks before items pay for something. The parameters are {item, count, action}; for a building its id and place
// follow.
class PayWithItemFrame : public FormBase {
  public:
    static inline Single<PayWithItemFrame> m_pThis;
    PayWithItemFrame() : FormBase("PayWithItem.xml", Frame_Centred) {}
    void DoPay(int type, const std::vector<int>& order, BaseFrame* caller);

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _confirm();
    bool _isEnough() const;

    std::vector<int> m_order;
    BaseFrame* m_caller = nullptr;
};
