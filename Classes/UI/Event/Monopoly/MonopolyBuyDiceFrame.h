/*
 * Declares the window that sells dice, whose picker, price and purchase share one count.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Sells dice for starlight, a limited number each day.
class MonopolyBuyDiceFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MonopolyBuyDiceFrame> m_pThis;
    MonopolyBuyDiceFrame() : AlertSimpleEmptyFrame("MonopolyBuyDiceFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _refreshPrice();
    void _takeTyped();
    void _onClickBuy();
    // Follows the picker and is set back to 1 at each opening.
    int m_count = 1;
};
