#pragma once
#include "Classes/UI/Hero/HeroPage.h"

class D_HeroPropertyListBox;
class EquipmentDataInfo;

// The piece of equipment in the hero's chosen slot.
class HeroEquipSubFrame : public HeroPage {
  public:
    static inline Single<HeroEquipSubFrame> m_pThis;
    HeroEquipSubFrame() : HeroPage("HeroEquipSubFrame.xml") {}
    void Refresh(bool keep) override;

  private:
    void _initUI() override;
    void _tell(const EquipmentDataInfo& piece);
    static bool _listCasts(D_HeroPropertyListBox& list, const EquipmentDataInfo& piece);  // false: there are none
};
