#pragma once
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/UI/Bag/FilterMenu.h"

// The two buttons over a list of equipment, laid out by SortButton.xml and SortMenu.xml. One goes round: pieces of one
// quality, by stars, by level. The other opens what there is to choose then.
class EquipmentSorter {
  public:
    void Bind(D_Paths& screen, D_ListBox* list, std::function<void()> changed);
    void Reset() { _take(EquipSort_Quality); }  // without a word
    void SetVisible(bool visible);
    bool Shows(const EquipmentDataInfo& piece) const;
    SortEquipment GetOrder() const { return {m_key, m_key != EquipSort_Quality && m_menu.Get() == Rising}; }

  private:
    enum { Falling, Rising };
    void _take(E_EquipBaseFrameSort key);

    D_Paths* m_screen = nullptr;
    FilterMenu m_menu;
    E_EquipBaseFrameSort m_key = EquipSort_Quality;
};
