/*
 * Offers the registered ranking pages as tabs and shows the chosen one inside the frame. m_tab
 * carries the choice: Show stores it before _enter, _initData offers it as the current tab, and
 * the tab callback replaces it.
 */
#include "Classes/UI/Profile/RankEntranceFrame.h"

#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/D_Canvas.h"

using Page = HostPage<RankEntranceTab>;

void RankEntranceFrame::Show(RankEntranceTab tab) {
    m_tab = tab;
    _enter();
}

void RankEntranceFrame::_initUI() {
    Visible("#ButtonPlus", false);
    m_tabs.Bind(
        *this,
        [this](int tab, bool again) {
            m_tab = RankEntranceTab(tab);
            m_page.Show(this, "CanvasSubFrame", Page::Find(m_tab)->Get(), again);
        },
        [](D_Canvas& cell, int tab, bool isCurrent) {
            const Page* page = Page::Find(RankEntranceTab(tab));
            // The current tab shows no red mark, and hasNews may be left unset by a page.
            cell.Visible("CanvasRedTip", !isCurrent && page->hasNews && page->hasNews());
        });
}

void RankEntranceFrame::_setText() {
    constexpr int Rankings = 943600;
    if (GetControl("#LabelTitle")) TextId("#LabelTitle", Rankings);
}

void RankEntranceFrame::_initData() {
    std::vector<int> tabs;
    // Rankings without a registered page get no tab, which is why the callbacks in _initUI use the
    // result of Page::Find unchecked.
    for (RankEntranceTab tab : {Rank_Power, Rank_Racing, Rank_TopRace, Rank_Alliance})
        if (Page::Find(tab)) tabs.push_back(tab);
    m_tabs.Offer(std::move(tabs), m_tab);
}
