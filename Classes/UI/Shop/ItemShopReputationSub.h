#pragma once
#include "Classes/UI/Shop/ItemShopSub.h"

// The shop for merit. Each item can be bought once.
class ItemShopReputationSub : public ItemShelfSub {
  public:
    static inline Single<ItemShopReputationSub> m_pThis;
    ItemShopReputationSub() : ItemShelfSub(PropsShop_Merit, "ItemShopReputationSub.xml") {}

  private:
    void _initData() override;
    void _fill(D_Canvas& cell, const ShopItem& item) override;
    void _open(const ShopItem& item, const T_Goods_Info& goods) override;
};
