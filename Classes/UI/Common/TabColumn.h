#pragma once
#include "uitoolkit/D_ListBox_Binder.h"

class BaseFrame;

// The column of tabs, "CanvasLeft.ListBoxTabs", beside a page. A tab's number is also the id of its name's text:
//   m_tabs.Bind(*this, [this](int tab, bool again) { _showPage(tab, again); }, drawNews);
//   m_tabs.Offer({Entrance_Heroes, Entrance_Pets}, Entrance_Pets);
class TabColumn {
  public:
    using Choose = std::function<void(int tab, bool again)>;                        // again: the tab is open already
    using DrawNews = std::function<void(D_Canvas& cell, int tab, bool isCurrent)>;  // draws the tab's red dot
    void Bind(BaseFrame& host, Choose choose, DrawNews drawNews);
    void Offer(std::vector<int> tabs, int current);  // opens `current`, or the first tab if `current` isn't offered
    void Refresh() { m_list.RefreshByBindedDatas(true, 1, true); }
    void RefreshNews();
    void Open(int tab);
    int Get() const { return m_current; }

    // ---- for guides
    D_Canvas* GetRow(int tab) const;  // null: the tab isn't offered
    void Mark(int tab);               // selects the tab without opening it

  private:
    void _fill(D_Canvas& cell, int tab);
    void _update(D_Canvas& cell, int tab);
    bool _click(int tab);
    void _select(D_Canvas& cell, int tab);
    void _leave(D_Canvas& cell, int tab);

    D_ListBox_Binder<int> m_list;
    Choose m_choose;
    DrawNews m_drawNews;
    int m_current = 0;
};
