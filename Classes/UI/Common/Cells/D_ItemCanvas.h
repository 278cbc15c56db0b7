#pragma once
#include "uitoolkit/D_Custom.h"

// A small picture of an item, and how many the player has.
class D_ItemCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    enum E_Parts : int { Part_Picture = 2, Part_Quality = 4, Part_Count = 8 };
    void SetItem(u16 item, int parts);  // item 0: the cell is empty
    void ClearItemInfo() { SetItem(0, 0); }
    void SetInvisible();
    void SetSelect(bool selected) { Visible("SelectBk", selected); }
    void SetIcon(const char* picture);
    void SetGray(bool gray) override;

  private:
    u16 m_item = 0;
};
