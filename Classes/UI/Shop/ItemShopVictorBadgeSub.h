/*
 * Ties a goods shop to the emblem shop type and its layout, leaving the list, cells and clicks to
 * the base class.
 */
#pragma once
#include "Classes/UI/Shop/ItemShopSub.h"

// The shop for victory badges.
class ItemShopVictorBadgeSub : public ItemGoodsSub {
  public:
    static inline Single<ItemShopVictorBadgeSub> m_pThis;
    ItemShopVictorBadgeSub() : ItemGoodsSub(PropsShop_Emblem, "ItemShopVictorBadgeSub.xml") {}

  private:
    Goods _collect() override;
    int _bought(const T_Reputation_Good_Info& goods) const override;
    int _secondsLeft() const override;
};
