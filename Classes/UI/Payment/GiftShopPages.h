#pragma once
#include "Classes/UI/Payment/GiftPage.h"
#include "Classes/UI/Shop/ShopConfig.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Base of the pages that sell packs, three in a row. The first purchase of a pack brings twice as much.
class PackPage : public GiftPage {
  protected:
    struct Pack {
        T_PayData goods;  // a copy, because these pages outlive a login, which loads the shop's offers anew
        int shopId;
        bool operator==(const Pack& other) const { return shopId == other.shopId; }
    };
    PackPage(const char* canvas, const char* list) : GiftPage(canvas, 0), m_list(list) {}
    void Init() override;
    void _show(u8 shop, const std::function<bool(const Pack&)>& isSold = {});
    void _draw(D_Canvas& cell, const Pack& pack, int amount, bool hasBonus);
    virtual void _fillPack(D_Canvas& cell, const Pack& pack) = 0;
    virtual void _buy(const Pack& pack) = 0;

  private:
    const char* m_list;
    D_ListBox_Binder<Pack> m_packs;
};

// Sells starlight for diamonds.
class GiftCashPage : public PackPage {
  public:
    static inline Single<GiftCashPage> m_pThis;
    GiftCashPage() : PackPage("CashShopCanvas", "CashShopList") {}

  private:
    void Fill() override;
    void _fillPack(D_Canvas& cell, const Pack& pack) override;
    void _buy(const Pack& pack) override;
};

// Sells diamonds for money.
class GiftDiamondPage : public PackPage {
  public:
    static inline Single<GiftDiamondPage> m_pThis;
    GiftDiamondPage() : PackPage("ShopCanvas", "ShopList") {}

  private:
    void Fill() override;
    void _fillPack(D_Canvas& cell, const Pack& pack) override;
    void _buy(const Pack& pack) override;
};
