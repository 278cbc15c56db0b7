/*
 * Declares a filtered hero list that is opened for one HeroGrowth mode, with its own steps for
 * starting, filling and clicking the list.
 */
#pragma once
#include "Classes/UI/Hero/HeroNewFilterListFormBase.h"

enum HeroGrowth : i8 { Growth_Level = 0, Growth_Skill = 1 };

// Chooses the hero on whom an item for growing is used.
class HeroNewSelectFrame : public HeroNewFilterListFormBase {
  public:
    static inline Single<HeroNewSelectFrame> m_pThis;
    HeroNewSelectFrame() : HeroNewFilterListFormBase("HeroNewSelectFrame.xml", Frame_Centred) {}
    // The base's Show is private in this class, so its callers have to give a mode.
    virtual void Show(HeroGrowth mode, bool animated);

  private:
    using HeroNewFilterListFormBase::Show;
    void _initUI() override;
    void _beginData() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    void _initListBox() override;
    void _fillHero(D_Canvas& cell, u32 id);
    bool _clickHero(u32 id);

    HeroGrowth m_mode = Growth_Level;
};
