#pragma once
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Common/FormBase.h"

// Offers to finish, for premium currency, all that is in training in all barracks.
class BarracksAllBuyAlertFrame : public FormBase {
  public:
    static inline Single<BarracksAllBuyAlertFrame> m_pThis;
    BarracksAllBuyAlertFrame() : FormBase("BarracksAllAlertNew.xml", Frame_Centred | Frame_ShadeCloses) {}
    bool isCanShow();  // whether anything can be finished; settles what, and the price
    int GetPrice() const { return m_price; }
    void SendBarracks();  // they are paid for
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _finish();

    std::vector<SoldierBatchCreate> m_barracks;
    int m_price = 0;
};
