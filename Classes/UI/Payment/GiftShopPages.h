#pragma once
#include "Classes/UI/Payment/GiftPage.h"
#include "Classes/UI/Shop/ShopConfig.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The parts of a pack's cell, which layouts name in two ways.
struct PackCell {
    const char *picture = "TopCanvas.Img", *amount = "TopCanvas.Left.PriceLab", *bonus = "TopCanvas.Left.PriceLab2",
               *first = "TopCanvas.Right", *price = "ButtomCanvas", *otherPrice = "";  // the latter is hidden
    const char* currency = "";  // what a pack brings, for layouts that show it in "ItemImg"
};

// Base of the pages that sell packs, three in a row. The first purchase of a pack brings twice as much.
class PackPage : public GiftPage {
  protected:
    struct Pack {
        T_PayData goods;  // a copy, because these pages outlive a login, which loads the shop's offers anew
        int shopId;
        bool operator==(const Pack& other) const { return shopId == other.shopId; }
    };
    PackPage(const char* canvas, const char* list, const PackCell& cell)
        : GiftPage(canvas, 0), m_cell(cell), m_list(list) {}
    void Init() override;
    void _show(u8 shop, const std::function<bool(const Pack&)>& isSold = {});
    void _draw(D_Canvas& cell, const Pack& pack, int amount, bool hasBonus);
    virtual void _fillPack(D_Canvas& cell, const Pack& pack) = 0;
    virtual void _buy(const Pack& pack) = 0;
    const PackCell m_cell;

  private:
    const char* m_list;
    D_ListBox_Binder<Pack> m_packs;
};

// Sells starlight for diamonds.
class GiftCashPage : public PackPage {
  public:
    static inline Single<GiftCashPage> m_pThis;
    explicit GiftCashPage(const char* canvas = "CashShopCanvas", const char* list = "CashShopList",
                          const PackCell& cell = {})
        : PackPage(canvas, list, cell) {}

  private:
    void Fill() override;
    void _fillPack(D_Canvas& cell, const Pack& pack) override;
    void _buy(const Pack& pack) override;
};

// Sells diamonds for money.
class GiftDiamondPage : public PackPage {
  public:
    static inline Single<GiftDiamondPage> m_pThis;
    explicit GiftDiamondPage(const PackCell& cell = {}) : PackPage("ShopCanvas", "ShopList", cell) {}

  private:
    void Fill() override;
    void _fillPack(D_Canvas& cell, const Pack& pack) override;
    void _buy(const Pack& pack) override;
};
