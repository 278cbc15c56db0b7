#pragma once
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "Classes/UI/Bag/ItemPopFrame.h"

// Asks the player again before he pays in a currency shop, until he has ticked "don't ask again". Then he buys at once,
// in all of these shops.
class ItemBatchSecondFrame : public ItemPopFrame {
  public:
    static inline Single<ItemBatchSecondFrame> m_pThis;
    ItemBatchSecondFrame() : ItemPopFrame("ItemBatchSecondTipsNew.xml") {}
    void ResetForLogin() { m_isSilent = false; }

    // Goods are named as in BuyShopItem.
    void secondComfireBuy(PROPS_SHOP_TYPE shop, i64 cost, u16 goods, int count);
    void secondComfireBuyEx(PROPS_SHOP_TYPE shop, u16 goods, const TypeResInfoBig& price, int count);
    void ComfireAllanceBuy(PROPS_SHOP_TYPE shop, i64 cost, i64 cost2, std::function<void()> buy);  // the opener buys

  private:
    struct Order {
        PROPS_SHOP_TYPE shop;
        u16 goods;
        int count;
        i64 cost, cost2 = 0;
        TypeResInfoBig price{};       // price of a single one, in any currency; kind 0: in the shop's own
        std::function<void()> buy{};  // empty: BuyShopItem
    };
    void _initUI() override;
    void _setText() override;
    void _ask(Order order);
    std::string _priceLine() const;
    void _buy();

    bool m_isSilent = false;
    Order m_order{};
};
