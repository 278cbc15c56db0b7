#pragma once
#include "Classes/UI/Bag/FilterMenu.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_Consortia_Good_Info;

// The alliance's shop, whose goods cost Your Alliance Wealth and Alliance Points, with a limit each day. Goods that
// need a larger shop come last.
class BagAllianceShopFrame : public BaseSubFrame {
  public:
    static inline Single<BagAllianceShopFrame> m_pThis;
    BagAllianceShopFrame() : BaseSubFrame("BagAllianceShopFrame.xml") {}
    using BaseSubFrame::Refresh;
    void Refresh(bool) override;
    void onRespAllianceShopBuy() { _showGoods(); }
    void onRespAllianceShopLv() { _showGoods(); }

  private:
    using Goods = const T_Consortia_Good_Info*;
    void _initUI() override;
    void _initData() override;
    void _showGoods();
    void _showWealth();
    void _fillGoods(D_Canvas& cell, Goods goods);
    bool _clickGoods(Goods goods);

    D_ListBox_Binder<Goods> m_goods;
    FilterMenu m_types;  // 0: all types
};
