#pragma once
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

std::string UntilNewGoods(int seconds);  // says when the shop gets new goods

// Base of the item hub's shops. Each sells for one currency, and has buttons that lead to the others.
class ItemShopSub : public BaseSubFrame {
  public:
    ItemShopSub(PROPS_SHOP_TYPE shop, std::string layout) : BaseSubFrame(std::move(layout)), m_shop(shop) {}
    using BaseSubFrame::Refresh;
    void Refresh(bool) override { UpdatePlayReputation(); }  // when a full screen no longer covers the hub
    virtual void UpdatePlayReputation() = 0;                 // after a change of the goods, or of what the player has

  protected:
    void _beginUI() override;
    bool _canShow() { return GetRoot() && IsShow(); }
    i64 _held() const;
    void _showHeld();
    void _showPrice(D_Canvas& cell, i64 price);

    const PROPS_SHOP_TYPE m_shop;
};

// A shop whose goods come from the server.
class ItemShelfSub : public ItemShopSub {
  public:
    using ItemShopSub::ItemShopSub;
    void UpdatePlayReputation() override { _list(true); }

  protected:
    void _initUI() override;
    void _beginData() override;
    void _list(bool keepOffset);
    virtual void _fill(D_Canvas& cell, const ShopItem& item) = 0;
    virtual void _open(const ShopItem& item, const T_Goods_Info& goods) = 0;

  private:
    void _fillCell(D_Canvas& cell, const ShopItem& item);
    bool _click(const ShopItem& item);
    D_ListBox_Binder<ShopItem> m_goodsBinder;
};

// A shop whose goods stand in a table. Most can be bought a few times in a period.
class ItemGoodsSub : public ItemShopSub {
  public:
    using ItemShopSub::ItemShopSub;
    void UpdatePlayReputation() override;
    void Update(float);

  protected:
    using Goods = std::vector<const T_Reputation_Good_Info*>;
    void _beginUI() override;
    void _beginData() override;
    virtual Goods _collect() = 0;
    virtual int _bought(const T_Reputation_Good_Info& goods) const = 0;
    virtual int _secondsLeft() const = 0;
    bool _isSoldOut(const T_Reputation_Good_Info& goods) const {
        return goods.LimitNum && _bought(goods) >= goods.LimitNum;
    }

    D_ListBox_Binder<const T_Reputation_Good_Info*> m_goodsBinder;
    int m_buyIndex = 0;  // index of the goods that the player opened last

  private:
    void _fillCell(D_Canvas& cell, const T_Reputation_Good_Info* goods);
    bool _click(D_Canvas& cell, const T_Reputation_Good_Info* goods, int index);
};
