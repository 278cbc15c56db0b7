#pragma once
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Buys some of one kind of goods in the shop of the pass.
class BPShopBuyFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<BPShopBuyFrame> m_pThis;
    BPShopBuyFrame() : AlertSimpleEmptyFrame("BPShopBuyFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(const BPShopItemInfo& goods);
    void RequestBuy();

  private:
    void _initUI() override;
    void _initData() override;
    void _buy();
    void _showPrice();
    int _most() const;  // that he can pay, hold and still buy

    BPShopItemInfo m_goods{};
    int m_count = 1;
};
