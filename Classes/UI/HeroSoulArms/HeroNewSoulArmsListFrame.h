#pragma once
#include "Classes/UI/Hero/HeroNewFilterListBaseFrame.h"

class Hero;
struct SoulArmsBaseInfo;

// All soul arms, each with its hero: a page of the hall of heroes. Soul arms that can be improved come first.
class HeroNewSoulArmsListFrame : public HeroNewFilterListBaseFrame {
  public:
    static inline Single<HeroNewSoulArmsListFrame> m_pThis;
    HeroNewSoulArmsListFrame() : HeroNewFilterListBaseFrame("HeroNewSoulArmsListFrame.xml") {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    // States of a soul arm, in the order of the list.
    enum State { State_Activate = 1, State_Advance, State_Breach, State_Highest, State_Level, State_NoHero };
    void _initData() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    void _initListBox() override;
    HeroNewListFilterFrame* _filterForm() const override;
    static State _calcSortOrder(const SoulArmsBaseInfo& arms);
    void _fillCell(D_Canvas& cell, u32 id);
    void _onClickItemButton(u16 id);
};
