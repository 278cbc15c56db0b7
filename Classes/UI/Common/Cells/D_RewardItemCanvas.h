#pragma once
#include "uitoolkit/D_Custom.h"

struct T_EquipBaseInfo;
struct T_HeroHolyInfo;

// An item, a piece of equipment or a relic that a gift holds.
class D_RewardItemCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetItem(u32 item) { SetItemNew(item, 0); }
    void SetItemNew(u32 item, int count);  // count 0: no number
    void SetEquip(const T_EquipBaseInfo& piece);
    void SetHoly(const T_HeroHolyInfo& relic, bool isChip, int count);

  private:
    void _showOnly(std::string_view part);
};
