/*
 * Declares the hero page for the accompanying pet; Refresh copes with a hero who has none, or no
 * hero.
 */
#pragma once
#include "Classes/UI/Hero/HeroPage.h"

// The pet that accompanies the shown hero.
class HeroPetSubFrame : public HeroPage {
  public:
    static inline Single<HeroPetSubFrame> m_pThis;
    HeroPetSubFrame() : HeroPage("HeroPetSubFrame.xml", Frame_Centred) {}
    void Refresh(bool) override;

  private:
    void _initUI() override;
    void _fillBonuses(Hero& pet, const std::string& skill);
};
