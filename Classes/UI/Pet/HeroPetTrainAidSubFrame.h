/*
 * Declares the list page that fills the base class's hooks for ids, cells and filter form with
 * heroes for one pet; GuideBinderPet offers the same choice from code, without a click.
 */
#pragma once
#include "Classes/UI/Hero/HeroNewFilterListBaseFrame.h"

// Chooses the hero whom a pet accompanies.
class HeroPetTrainAidSubFrame : public HeroNewFilterListBaseFrame {
  public:
    static inline Single<HeroPetTrainAidSubFrame> m_pThis;
    HeroPetTrainAidSubFrame() : HeroNewFilterListBaseFrame("HeroPetTrainAidSubFrame.xml") {}
    void GuideBinderPet(Hero* hero);

  private:
    void _prepareDatas(std::vector<u32>& ids) override;
    void _initListBox() override;
    HeroNewListFilterFrame* _filterForm() const override;
    void _fillHero(D_Canvas& cell, u32 id);
    void _choose(u32 id);
};
