#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The bag for the items of the Towers of the pass.
class TowerDefenseBagFrame : public FormBase {
  public:
    static inline Single<TowerDefenseBagFrame> m_pThis;
    TowerDefenseBagFrame() : FormBase("TowerDefenseBagFrame.xml", Frame_Centred) {}
    void Refresh();

  private:
    void _initUI() override;
    void _initData() override;
    void _list(int select);
    void _fillCell(D_Canvas& cell, u16 item);
    bool _clickCell(D_Canvas& cell, u16 item);
    void _showItem(u16 item);
    void _use();

    D_ListBox_Binder<u16> m_items;  // 0: an empty place
    u16 m_item = 0;
};
