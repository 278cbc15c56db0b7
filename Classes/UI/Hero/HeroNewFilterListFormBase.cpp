/*
 * Fills a window with hero ids from the derived class and rebuilds the list whenever the filter
 * changes. Closing empties the list, so the next Show starts at the top. The filter's buttons are
 * used only if the layout has them.
 */
#include "Classes/UI/Hero/HeroNewFilterListFormBase.h"

#include "Classes/UI/Hero/ManualHeroListFilterFrame.h"

void HeroNewFilterListFormBase::_beginUI() {
    FormBase2::_beginUI();
    _initListBox();
    if (!_hasFilter()) return;
    Click("#CanvasListBox.ButtonFilter", &HeroNewFilterListFormBase::_onClickButtonFilter);
    Click("#CanvasListBox.ButtonFilterClear", [this] {
        m_filter = 0;
        Refresh(false);
    });
}

void HeroNewFilterListFormBase::_beginData() {
    FormBase2::_beginData();
    m_filter = 0;
    Refresh(false);
}

void HeroNewFilterListFormBase::Show(bool animated) {
    FormBase2::Show(animated);
    Refresh(m_list.Count() > 0);
}

void HeroNewFilterListFormBase::_doClose() {
    FormBase2::_doClose();
    if (m_list.GetListBox()) m_list.BindItemDatas({});
}

void HeroNewFilterListFormBase::Refresh(bool keepOffset) {
    if (!IsShow()) return;
    std::vector<u32> ids;
    _prepareDatas(ids);
    Visible("#CanvasNotItems", ids.empty());
    if (_hasFilter()) Visible("#CanvasListBox.ButtonFilterClear", m_filter);
    m_list.BindItemDatas(ids, keepOffset);
}

void HeroNewFilterListFormBase::_onClickButtonFilter(D_Control*) {
    ManualHeroListFilterFrame::m_pThis->Show(!m_filter, true);
}

bool HeroNewFilterListFormBase::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // Must be read before the base class runs, which may show the window again.
    const bool wasHidden = !IsShow(), rises = FormBase2::RiseToTop(above, popped);
    if (wasHidden) Refresh(true);  // while it was covered, the window heard of no changes
    const ManualHeroListFilterFrame* filter = ManualHeroListFilterFrame::m_pThis;
    // The return value counts only when the filter window itself has just been popped from above.
    if (above != filter || popped != filter) return rises;
    // An equal filter doesn't rebuild the list, which would lose the scroll position.
    if (const u32 chosen = u32(filter->GetReturnValue()); std::exchange(m_filter, chosen) != chosen) Refresh(false);
    return rises;
}
