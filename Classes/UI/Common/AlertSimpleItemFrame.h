#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ListBox_Binder.h"

using ItemCells = std::vector<T_ItemCustomData>;
ItemCells ToItemCells(const std::vector<TypeResInfoBig>& rewards);
ItemCells ToItemCells(const std::vector<TypeResInfo>& rewards);
void FillItemCell(D_Canvas& cell, const T_ItemCustomData& item);  // for lists whose cells hold an "ItemNewCanvas"

// Asks about items: up to four stand side by side, more in a list.
class AlertSimpleItemFrame : public AlertSimpleFrame {
  public:
    static inline Single<AlertSimpleItemFrame> m_pThis;
    AlertSimpleItemFrame() : AlertSimpleFrame("AlertSimpleItemFrame.xml") {}

    void SetItems(const ItemCells& items);
    void SetRewards(ItemCells rewards);  // doesn't tell what the player owns of them
    void SetItems(const std::vector<TypeResInfoBig>& rewards) { SetRewards(ToItemCells(rewards)); }
    void SetItems(const std::vector<TypeResInfo>& rewards) { SetRewards(ToItemCells(rewards)); }
    void SetItem(u16 id, int count);
    D_Canvas* GetItemCanvas(int n);  // from 1; null when a list shows the items

  private:
    void _initUI() override;
    D_ListBox_Binder<T_ItemCustomData> m_list;
};
