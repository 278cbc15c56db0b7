#pragma once
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The shop of the season pass, which takes Blue Stars and diamonds.
class BPShopFrame : public BaseSubFrame {
  public:
    static inline Single<BPShopFrame> m_pThis;
    BPShopFrame() : BaseSubFrame("BPShopFrame.xml") {}
    void Refresh(bool) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _fillGoods(D_Canvas& cell, const BPShopItemInfo& goods);
    void _choose(const BPShopItemInfo& goods);
    void _refreshNum();

    D_ListBox_Binder<BPShopItemInfo> m_goods;
};
