#pragma once
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/UI/Bag/FilterMenu.h"

// The two buttons over a list of equipment, laid out by SortButton.xml and SortMenu.xml. The first switches between
// pieces of one quality, sorting by stars, and sorting by level; the second opens a menu with the qualities or
// directions.
class EquipmentSorter {
  public:
    void Bind(D_Paths& screen, D_ListBox* list, std::function<void()> changed,
              const char* all = "ui/res/HeroNew/equip_all.png");  // the picture for all qualities
    void Reset() { _take(EquipSort_Quality); }  // doesn't report the change
    void SetVisible(bool visible);
    bool Shows(const EquipmentDataInfo& piece) const;
    SortEquipment GetOrder() const { return {m_key, m_key != EquipSort_Quality && m_menu.Get() == Rising}; }

  private:
    enum { Falling, Rising };
    void _take(E_EquipBaseFrameSort key);
    std::string _pictureOf(int value) const;

    D_Paths* m_screen = nullptr;
    const char* m_all = "";
    FilterMenu m_menu;
    E_EquipBaseFrameSort m_key = EquipSort_Quality;
};
