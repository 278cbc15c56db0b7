#pragma once
#include "uitoolkit/D_Custom.h"

class EquipmentDataInfo;
class Hero;
struct T_EquipBaseInfo;
struct T_EquipRefine;

// The cell for a piece of equipment, or for an empty slot of a hero.
class D_EquipCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetEquipData(int slot, const EquipmentDataInfo* piece);  // null: the slot is empty
    void SetEquipData(const EquipmentDataInfo& piece) { SetEquipData(0, &piece); }
    void SetHeroEquipData(int slot, Hero* hero);
    void SetEquipBaseInfo(int id);                     // shows a new piece of this kind
    void SetEquipRefine(const T_EquipRefine* refine);  // null: not refined

  private:
    void _draw(const T_EquipBaseInfo& info);
};
