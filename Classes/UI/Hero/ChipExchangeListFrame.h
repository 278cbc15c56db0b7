/*
 * Declares the list form for the chip exchange, which supplies the ids, the cells and the filter
 * form, while its base class drives the list and calls these overrides.
 */
#pragma once
#include "Classes/UI/Hero/HeroNewFilterListBaseFrame.h"

// The heroes that the player can buy with generic chips, the best offers first.
class ChipExchangeListFrame : public HeroNewFilterListBaseFrame {
  public:
    static inline Single<ChipExchangeListFrame> m_pThis;
    ChipExchangeListFrame() : HeroNewFilterListBaseFrame("ChipExchangeListFrame.xml") {}
    using HeroNewFilterListBaseFrame::Refresh;
    // Also rewrites the chip count, so a change of chips must pass through here.
    void Refresh(bool keepOffset) override;

  private:
    void _initData() override;
    void _initListBox() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    HeroNewListFilterFrame* _filterForm() const override;
    std::vector<const T_HeroInfo*> _offered(std::initializer_list<u8> kinds);
    void _fillHero(D_Canvas& cell, u32 hero);
    void _explain(const T_HeroInfo& hero);
    void _exchange(u16 hero);
};
