#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Hero/HeroListFilter.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A window with a list of heroes that can be filtered by quality and camp.
class HeroNewFilterListFormBase : public FormBase2, public HeroListFilter {
  public:
    using FormBase2::FormBase2;
    using FormBase2::Show;
    void Show(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  protected:
    void _beginUI() override;
    void _beginData() override;
    void _doClose() override;
    virtual void _prepareDatas(std::vector<u32>& ids) = 0;
    virtual void _initListBox() = 0;  // binds m_list
    virtual void _onClickButtonFilter(D_Control* button);
    virtual void Refresh(bool keepOffset);
    bool _hasFilter() { return GetControl("#CanvasListBox.ButtonFilter"); }  // true if the layout offers a filter

    D_ListBox_Binder<u32> m_list;
};
