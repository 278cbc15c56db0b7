/*
 * Declares the frame around the pages of the season pass, which keeps the list of tabs and the tab
 * now chosen, while the pages are separate objects that it embeds.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

class BaseSubFrame;

// Not a continuous range: 2 stands for no tab, so a loop over the tabs has to name them.
enum E_BPSubShowType : int { BPTab_Rewards = 0, BPTab_Tasks = 1, BPTab_Shop = 3 };

// The season pass: its rewards, its tasks and, while it is open, its shop.
class BPSubFrame : public BaseFrame {
  public:
    static inline Single<BPSubFrame> m_pThis;
    BPSubFrame() : BaseFrame("BPSubFrame.xml", Frame_Centred | Frame_Mutex) {}
    void Show() override;
    // Ignores its argument and does the same as Show().
    void Show(bool) { Show(); }
    void Refresh();
    void Sel(E_BPSubShowType tab);
    void BPLvUpEffect();
    D_Canvas* GetTabCanvasByType(E_BPSubShowType tab) { return m_tabs.GetCellByIndex(tab); }  // for guides

  private:
    void _initUI() override;
    void _initData() override;
    void _fillTab(D_Canvas& cell, E_BPSubShowType tab);
    void _updateTab(D_Canvas& cell, E_BPSubShowType tab);
    template <bool On>
    void _lightTab(D_Canvas& cell, E_BPSubShowType tab);
    bool _clickTab(E_BPSubShowType tab);
    void _embed(BaseSubFrame* page);

    D_ListBox_Binder<E_BPSubShowType> m_tabs;
    E_BPSubShowType m_tab = BPTab_Rewards;
};
