#pragma once
#include "uitoolkit/D_Custom.h"

class EquipmentDataInfo;
class Hero;
struct T_EquipBaseInfo;
struct T_EquipRefine;

// The cell for a piece of equipment, or for the place on a hero where one is missing.
class D_EquipCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetEquipData(int slot, const EquipmentDataInfo* piece);  // null: the empty slot
    void SetEquipData(const EquipmentDataInfo& piece) { SetEquipData(0, &piece); }
    void SetHeroEquipData(int slot, Hero* hero);
    void SetEquipBaseInfo(int id);                    // as it is when new
    void SetEquipRefine(const T_EquipRefine* refine);  // null: not refined
    D_Control* GetSelImage() { return GetControl("ImgSel"); }
    D_Control* GetHookImage() { return GetControl("ImgHook"); }

  private:
    void _draw(const T_EquipBaseInfo& info);
};
