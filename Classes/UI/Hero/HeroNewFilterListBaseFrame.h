#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "Classes/UI/Hero/HeroListFilter.h"
#include "uitoolkit/D_ListBox_Binder.h"

class HeroNewListFilterFrame;

// A page with a list of heroes that can be filtered; a filter lasts while the list stays open.
class HeroNewFilterListBaseFrame : public BaseSubFrame, public HeroListFilter {
  public:
    using BaseSubFrame::BaseSubFrame;
    void Show() override;
    void Close(bool animated) override;
    void Refresh(bool keepOffset) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual void _prepareDatas(std::vector<u32>& ids) = 0;
    virtual void _initListBox() = 0;                      // binds m_list
    virtual HeroNewListFilterFrame* _filterForm() const;  // the window in which the player sets the filter

    D_ListBox_Binder<u32> m_list;

  private:
    void _takeFilter(u32 filter);
};
