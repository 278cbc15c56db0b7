/*
 * Keeps the item's id between Show(int), which sets it, and _initData, which opens the exchange
 * chain for it and so must run later.
 */
#pragma once
#include "Classes/UI/Bag/ExchangeChain.h"
#include "Classes/UI/Common/BaseFrame.h"

class ItemExchangeFrame : public BaseFrame {
  public:
    static inline Single<ItemExchangeFrame> m_pThis;
    ItemExchangeFrame() : BaseFrame("ItemExchange.xml", Frame_Centred) {}
    void Show(int item);
    void Close(bool animated) override;

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    int m_item = 0;
    ExchangeChain m_exchange;
};
