#pragma once
#include "Classes/UI/Hero/HeroPage.h"

// The hero's attributes, and the bonuses of the suits of equipment that he wears.
class HeroPropertySubFrame : public HeroPage {
  public:
    static inline Single<HeroPropertySubFrame> m_pThis;
    HeroPropertySubFrame() : HeroPage("HeroPropertySubFrame.xml") {}
    void Refresh(bool keep) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _fillSuits(D_Canvas& lines);
};
