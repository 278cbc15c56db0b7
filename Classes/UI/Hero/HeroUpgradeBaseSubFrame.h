#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

class Hero;

// A page of the window in which a hero grows. The window sets the hero, and refreshes the page whenever something about
// him has changed.
class HeroUpgradeBaseSubFrame : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;
    using BaseSubFrame::Refresh;
    void SetHero(Hero* hero) { m_hero = hero; }
    void Refresh(bool keepOffset) override;
    virtual void GetSortedHeroes(std::vector<Hero*>& heroes);  // heroes to whom the window's arrows lead

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual void _refresh(bool) {}
    bool _isBusy() const;  // while the window shows an effect, clicks don't count
    void _setBusy(bool busy);

    Hero* m_hero = nullptr;
};
