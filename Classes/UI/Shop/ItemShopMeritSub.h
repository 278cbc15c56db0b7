#pragma once
#include "Classes/UI/Bag/FilterMenu.h"
#include "Classes/UI/Shop/ItemShopSub.h"

// The shop for reputation. Its goods grow with the player's nobility.
class ItemShopMeritSub : public ItemGoodsSub {
  public:
    static inline Single<ItemShopMeritSub> m_pThis;
    ItemShopMeritSub() : ItemGoodsSub(PropsShop_Reputation, "ItemShopMeritSub.xml") {}

  private:
    void _initUI() override;
    void _beginData() override;
    Goods _collect() override;
    int _bought(const T_Reputation_Good_Info& goods) const override;
    int _secondsLeft() const override;

    FilterMenu m_classes;  // 0: all classes
};
