/*
 * Keeps one tab of a list current and passes each opening on to the host. A click ends in Open,
 * which records the tab before it calls m_choose. The look of a row is handled apart from that, by
 * the highlight callbacks, so a row can be marked while another tab stays open. Bind must come
 * first, since it stores both callbacks.
 */
#include "Classes/UI/Common/TabColumn.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/Common/BaseFrame.h"

void TabColumn::Bind(BaseFrame& host, Choose choose, DrawNews drawNews) {
    m_choose = std::move(choose);
    m_drawNews = std::move(drawNews);
    m_list.OnClick(this, &TabColumn::_click);
    m_list.OnUpdate(this, &TabColumn::_update);
    m_list.OnHighlight(this, &TabColumn::_select, &TabColumn::_leave);
    m_list.Bind(&host, "CanvasLeft.ListBoxTabs", [this](BaseFrame*, D_Canvas& cell, int& tab) { _fill(cell, tab); });
}

void TabColumn::Offer(std::vector<int> tabs, int current) {
    auto found = std::ranges::find(tabs, current);
    // The list must have an entry, as the first one is the fallback.
    if (found == tabs.end()) found = tabs.begin();
    m_current = *found;
    const int index = int(found - tabs.begin());
    m_list.BindAndSelect(std::move(tabs), index);
}

// By the time m_choose runs, Get() already returns the new tab. Opening tab 5 while 5 is current
// passes true.
void TabColumn::Open(int tab) { m_choose(tab, std::exchange(m_current, tab) == tab); }

void TabColumn::RefreshNews() {
    for (int i = 0; i < m_list.Count(); ++i) m_list.UpdateItemCell(m_list.GetCellByIndex(i));
}

D_Canvas* TabColumn::GetRow(int tab) const {
    const auto& tabs = m_list.GetItems();
    const auto found = std::ranges::find(tabs, tab);
    return found == tabs.end() ? nullptr : m_list.GetCellByIndex(int(found - tabs.begin()));
}

void TabColumn::Mark(int tab) {
    const auto& tabs = m_list.GetItems();
    m_list.HighlightItemCell(int(std::ranges::find(tabs, tab) - tabs.begin()));
}

// ---- a tab

void TabColumn::_fill(D_Canvas& cell, int tab) {
    cell.TextId("Label1", tab);
    cell.TextId("Label2", tab);
    _leave(cell, tab);
}

void TabColumn::_update(D_Canvas& cell, int tab) { m_drawNews(cell, tab, cell.Get("ImageSelected")->isVisible()); }

bool TabColumn::_click(int tab) {
    PlayClickSound();
    Open(tab);
    return true;
}

void TabColumn::_select(D_Canvas& cell, int) {
    cell.Visible({{"ImageSelected", true}, {"Label1", true}, {"Label2", false}});
    // The host draws news depending on which row is current, so the other rows are drawn again
    // too.
    RefreshNews();
}

void TabColumn::_leave(D_Canvas& cell, int) {
    cell.Visible({{"ImageSelected", false}, {"Label1", false}, {"Label2", true}});
}
