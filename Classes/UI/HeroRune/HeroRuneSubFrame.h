#pragma once
#include "Classes/UI/Hero/HeroPage.h"

// The runes of the shown hero, and the level of his inscription, which opens his places for runes.
class HeroRuneSubFrame : public HeroPage {
  public:
    static inline Single<HeroRuneSubFrame> m_pThis;
    HeroRuneSubFrame() : HeroPage("HeroRuneSubFrame.xml") {}
    void Refresh(bool keep) override;

  private:
    void _initUI() override;
    void _fillPlace(u8 place, int highestRune, int& attack, int& hp);
    void _onClickPlace(u8 place);
    void _onClickButtonUpgrade();
};
