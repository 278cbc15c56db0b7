#pragma once
#include "uitoolkit/D_ListBox_Binder.h"

class BaseFrame;

// The column of tabs, "CanvasLeft.ListBoxTabs", beside a page. A tab's number is also the text of its name:
//   m_tabs.Bind(*this, [this](int tab, bool again) { m_page.Show(this, "CanvasSubFrame", pageOf(tab), again); });
//   m_tabs.Offer({Entrance_Heroes, Entrance_Pets}, Entrance_Pets);
class TabColumn {
  public:
    using Choose = std::function<void(int tab, bool again)>;                        // again: it is the current one
    using DrawNews = std::function<void(D_Canvas& cell, int tab, bool isCurrent)>;  // its red dot
    void Bind(BaseFrame& host, Choose choose, DrawNews drawNews);
    void Offer(std::vector<int> tabs, int current);  // opens it, or the first one when it isn't among them
    void Refresh() { m_list.RefreshByBindedDatas(true, 1, true); }
    void RefreshNews();
    void Open(int tab);
    int Get() const { return m_current; }

    // ---- for guides
    D_Canvas* GetRow(int tab) const;  // null: it isn't offered
    void Mark(int tab);               // without opening it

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
