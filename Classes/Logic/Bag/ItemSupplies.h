#pragma once
#include "Classes/DBC/ResInfo.h"

// The held items that stand for a resource, and how many of them go for a need:
//   ItemSupplies supplies(BlueEssence);
//   const i64 left = supplies.UseMore(supplies.UseWhole(missing));
class ItemSupplies {
  public:
    explicit ItemSupplies(u16 resource);  // of the player's resources
    i64 GetTotal() const;                 // that all of them give

    // Both use items up and give what is left of the need; below 0 they are worth so much more than it.
    i64 UseWhole(i64 need);  // those that go into it, the most valuable first
    i64 UseMore(i64 need);   // covers all of it, as closely as it goes
    std::vector<ItemInfo> GetUsed() const;

  private:
    struct Supply {
        u16 item;
        i64 value, left, used = 0;
        void use(i64 count, i64& need);
    };
    std::vector<Supply> m_supplies;  // the most valuable first
};
