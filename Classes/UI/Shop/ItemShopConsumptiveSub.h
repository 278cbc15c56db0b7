/*
 * Binds a shelf shop to its shop type and layout, and overrides just the hooks that its base calls
 * for events, cells and clicks.
 */
#pragma once
#include "Classes/UI/Shop/ItemShopSub.h"

// The shop for the loyalty that purchases earn.
class ItemShopConsumptiveSub : public ItemShelfSub {
  public:
    static inline Single<ItemShopConsumptiveSub> m_pThis;
    ItemShopConsumptiveSub() : ItemShelfSub(PropsShop_Score, "ItemShopConsumptiveSub.xml") {}

  private:
    void _initData() override;
    void _fill(D_Canvas& cell, const ShopItem& item) override;
    void _open(const ShopItem& item, const T_Goods_Info& goods) override;
};
