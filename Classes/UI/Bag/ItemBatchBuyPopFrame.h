#pragma once
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "Classes/UI/Bag/ItemPopFrame.h"
#include "Classes/UI/Common/CountEditor.h"

// Buys several of an item at once, as far as the player can pay, the shop sells and the bag holds.
class ItemBatchBuyPopFrame : public ItemPopFrame {
  public:
    static inline Single<ItemBatchBuyPopFrame> m_pThis;
    ItemBatchBuyPopFrame() : ItemPopFrame("ItemBatchBuyPopNew.xml") {}

    // For shops with fixed prices, where one purchase may bring several pieces. fallback: if the player can't pay here,
    // the shop for reputation is tried first. extra: the reels that he may still buy.
    void BuyItem(PROPS_SHOP_TYPE shop, u16 itemId, u16 pieces, bool fallback, int extra);
    // For goods whose price the caller knows: the caller gets the number, and buys. extra: the highest number; 0: no
    // limit.
    void BuyItemEx(PROPS_SHOP_TYPE shop, const TypeResInfoBig& item, u16 count, u32 price, int extra,
                   std::function<void(int)> onBuy);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    bool _begin(PROPS_SHOP_TYPE shop, u16 itemId, int pieces);
    bool _hasRoom(int count) const;
    void _describe();
    void _showContents();
    void _showTotal();
    void _placeLimit();
    i64 _most() const;
    i64 _held() const;
    void _confirm();

    PROPS_SHOP_TYPE m_eShopType = {};
    TypeResInfoBig m_stItem{};  // brought by each purchase
    i64 m_iUnitPrice = 0;
    int m_iExtra = 0, m_wanted = 1;  // m_wanted: number of purchases
    CountEditor m_count;
    std::function<void(int)> m_fnOnBuy;
};
