#pragma once
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Chooses how many to buy of one kind of goods in the shop of the season pass.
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
    void _refresh();
    void _buy();
    void _showPrice();
    int _most() const;  // limited by what the player can pay and hold, and by the shop

    BPShopItemInfo m_goods{};
    int m_count = 1;
};
