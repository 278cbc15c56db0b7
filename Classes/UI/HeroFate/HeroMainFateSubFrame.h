#pragma once
#include "Classes/UI/Hero/HeroChooseFrame.h"
#include "Classes/UI/Hero/HeroPage.h"

struct SingleHeroFateInfo;

// The fate of the shown hero among those of his map, and what its next level brings.
class HeroMainFateSubFrame : public HeroPage {
  public:
    static inline Single<HeroMainFateSubFrame> m_pThis;
    HeroMainFateSubFrame() : HeroPage("HeroMainFateSubFrame.xml") {}
    void Refresh(bool keep) override;
    void FataLvUpgrade(int paid);  // pays with the heroes chosen in HeroNewFateUpgradeFrame
    bool GuideHeroFateUpgrade();

  private:
    void _initUI() override;
    void _beginText() override;
    void _showFate();
    void _fillHeroes();
    void _fillHero(D_Canvas& row, const T_HeroInfo& hero);
    void _select(D_Control* row);
    void _fillFate(const SingleHeroFateInfo& fate);
    void _fillPoints(const SingleHeroFateInfo& fate);
    void _upgrade();

    int m_map = 0;
    float m_levelX = 0;  // where the current level stands when the next one is shown beside it
    HeroChooseInfo m_choice;
};
