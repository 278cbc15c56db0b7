/*
 * Declares the hero list page, which supplies the ids, cells and filter form to its base and moves
 * the view to a linked hero on Refresh.
 */
#pragma once
#include "Classes/UI/Hero/HeroNewFilterListBaseFrame.h"

struct T_HeroManualInfo;

// The codex's page of heroes. Heroes whose soul stones suffice for a purchase come first.
class ManualHeroListFrame : public HeroNewFilterListBaseFrame {
  public:
    static inline Single<ManualHeroListFrame> m_pThis;
    ManualHeroListFrame() : HeroNewFilterListBaseFrame("ManualHeroListFrame.xml") {}
    using HeroNewFilterListBaseFrame::Refresh;
    void Refresh(bool keepOffset) override;

  private:
    void _initData() override;
    void _initListBox() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    HeroNewListFilterFrame* _filterForm() const override;
    void _fillHero(D_Canvas& cell, u32 id);
    void _fillSources(D_Canvas& panel, const T_HeroManualInfo& page);
    void _openHero(u32 id);
    // The neighbour in the list's present order, wrapping round at both ends; the hero itself if
    // the list is empty.
    const T_HeroInfo* _beside(u16 hero, bool before);
};
