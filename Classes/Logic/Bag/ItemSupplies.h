#pragma once
#include "Classes/DBC/ResInfo.h"

// Items in the bag that can be turned into a resource, and how many of them cover a need:
//   ItemSupplies supplies(BlueEssence);
//   const i64 left = supplies.UseMore(supplies.UseWhole(missing));
class ItemSupplies {
  public:
    enum First { MostValuable, HighestNumber };
    explicit ItemSupplies(u16 resource, First first = MostValuable);  // resource: a player's resource type
    i64 GetTotal() const;                                             // the sum that all these items give

    // Both use up items and return what is left of the need; below 0: the items gave that much too much.
    i64 UseWhole(i64 need);  // uses only items that don't exceed the need
    i64 UseMore(i64 need);   // covers the whole need, with as little excess as their order allows
    std::vector<ItemInfo> GetUsed() const;

  private:
    struct Supply {
        u16 item;
        i64 value, left, used = 0;
        void use(i64 count, i64& need);
    };
    std::vector<Supply> m_supplies;  // in the order in which they are used up
};
