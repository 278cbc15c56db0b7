#pragma once
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A great hero and his three helpers, one from each of three camps, who give him a part of their strength.
class HeroAidFrame : public HeroUpgradeFrame {
  public:
    static inline Single<HeroAidFrame> m_pThis;
    HeroAidFrame() : HeroUpgradeFrame("HeroAidFrame.xml") {}
    virtual void Show(Hero* hero, bool animated);

    // ---- for the guide
    void OnClickTabCanvasAids(D_Control* post);
    void GuideRetrun();

  private:
    using HeroUpgradeFrame::Show;
    void _initUI() override;
    void _beginData() override;
    void _showCurSubFrame(bool) override {}
    void _refresh(bool keepOffset) override;
    void _getSortedHeroes(std::vector<Hero*>& heroes) override;

    void _select(int camp);  // camp 0: none; then the page shows what all helpers give together
    void _showPost(bool keepOffset);
    void _refreshPosts();
    void _refreshListBoxHeroes(bool keepOffset);
    void _refreshProperties();
    void _fillHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);
    bool _helpsHim(const Hero* hero) const;
    Hero* _helperFrom(int camp) const;  // null: his post is free
    void _openPop(bool open);
    void _showPopProperties(Hero* hero, D_Control* icon);
    int _percent() const;  // share of a helper's strength, by the great hero's awakening

    D_ListBox_Binder<Hero*> m_heroes;
    int m_camp = 0;
};
