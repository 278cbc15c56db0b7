#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The window that sets a list's filter: boxes to tick, and the player's groups of heroes. Its return value is the
// filter: see HeroListFilter. Other layouts offer other boxes.
class HeroNewListFilterFrame : public FormBase2 {
  public:
    static inline Single<HeroNewListFilterFrame> m_pThis;
    explicit HeroNewListFilterFrame(std::string layout = "HeroNewListFilterFrame.xml")
        : FormBase2(std::move(layout), Frame_Centred) {}
    virtual void Show(bool reset, bool animated);
    void Reset();
    void Close(bool animated) override;

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _findBoxes();
    bool _hasGroups();
    void _openMenu(bool open);
    void _refreshMenu();
    void _refreshName();
    void _fillGroup(D_Canvas& cell, u8 group);
    bool _chooseGroup(u8 group);
    std::string _nameOf(u8 group);

    std::array<D_Control*, 19> m_boxes{};  // by filter; null: the layout doesn't offer it
    D_ListBox_Binder<u8> m_menu;
    u8 m_group = 0;  // 0: all heroes
};
