#pragma once
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Common/FormBase.h"

// Offers to finish all training in all barracks, for starlight.
class BarracksAllBuyAlertFrame : public FormBase {
  public:
    static inline Single<BarracksAllBuyAlertFrame> m_pThis;
    BarracksAllBuyAlertFrame() : FormBase("BarracksAllAlertNew.xml", Frame_Centred | Frame_ShadeCloses) {}
    bool isCanShow();  // false: there is nothing to finish. Also computes the price.
    int GetPrice() const { return m_price; }
    void SendBarracks();  // after the payment
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _finish();

    std::vector<SoldierBatchCreate> m_barracks;
    int m_price = 0;
};
