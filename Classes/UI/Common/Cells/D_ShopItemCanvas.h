#pragma once
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "uitoolkit/D_Custom.h"

// A place on the shelf of a currency shop, with its price.
class D_ShopItemCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    enum E_Parts : int { Part_Picture = 1, Part_Price = 2, Part_Quality = 4 };  // quality: with the number of pieces
    void SetItemIndex(PROPS_SHOP_TYPE shop, int index, int parts);
    void SetInvisible();
};
