/*
 * Keeps a list of hero ids in step with the data and the filter. A derived class binds the list
 * and supplies the ids; Refresh asks for them anew and binds them, but does nothing while the page
 * is hidden. A new filter comes back from its window through RiseToTop.
 */
#include "Classes/UI/Hero/HeroNewFilterListBaseFrame.h"

#include "Classes/UI/Hero/HeroNewListFilterFrame.h"
#include "uitoolkit/D_ListBox.h"

void HeroNewFilterListBaseFrame::_beginUI() {
    BaseSubFrame::_beginUI();
    Click("CanvasMain.ButtonFilter", [this] { _filterForm()->Show(!m_filter, true); });
    Click("CanvasMain.ButtonFilterClear", [this] { _takeFilter(0); });
    _initListBox();
    if (D_ListBox* list = m_list.GetListBox()) list->SetUseLazyMode(true);
}

void HeroNewFilterListBaseFrame::_beginData() {
    BaseSubFrame::_beginData();
    m_filter = 0;
    Refresh(false);
}

void HeroNewFilterListBaseFrame::Show() {
    BaseSubFrame::Show();
    // Close empties the list, so reopening starts at the top, while a list that is still filled
    // keeps its place.
    Refresh(m_list.Count() > 0);
}

void HeroNewFilterListBaseFrame::Close(bool animated) {
    BaseSubFrame::Close(animated);
    if (m_list.GetListBox()) m_list.BindItemDatas({});
}

void HeroNewFilterListBaseFrame::Refresh(bool keepOffset) {
    if (!IsShow()) return;
    std::vector<u32> ids;
    _prepareDatas(ids);
    Visible({{"CanvasMain.CanvasNotItems", ids.empty()}, {"CanvasMain.ButtonFilterClear", m_filter}});
    m_list.BindItemDatas(ids, keepOffset);
}

// ---- the filter

HeroNewListFilterFrame* HeroNewFilterListBaseFrame::_filterForm() const { return HeroNewListFilterFrame::m_pThis; }

bool HeroNewFilterListBaseFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    if (!IsShow()) return false;
    const bool rises = BaseSubFrame::RiseToTop(above, popped);
    const HeroNewListFilterFrame* filter = _filterForm();
    if (above == filter && popped == filter) _takeFilter(u32(filter->GetReturnValue()));
    return rises;
}

void HeroNewFilterListBaseFrame::_takeFilter(u32 filter) {
    // An unchanged filter leaves the list and its scroll position alone.
    if (std::exchange(m_filter, filter) != filter) Refresh(false);
}
