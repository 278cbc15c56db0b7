/*
 * Declares the form for buying coins; its count editor holds the chosen number, from which both
 * the shown price and the order are worked out.
 */
#pragma once
#include "Classes/UI/Common/CountEditor.h"
#include "Classes/UI/Common/FormBase.h"

// Sells coins for the slot machine.
class BuyCoinsFrame : public FormBase {
  public:
    static inline Single<BuyCoinsFrame> m_pThis;
    BuyCoinsFrame() : FormBase("BuyCoinsNew.xml", Frame_Centred | Frame_Mutex | Frame_Still) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showPrice();
    void _buy();
    CountEditor m_count;
};
