#pragma once
#include "Classes/UI/Hero/HeroPostFrame.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

class BuildingBindHeroExpLevel;

// Posts up to three heroes at a defence tower. Each strengthens one of the tower's properties, by his quality.
class HeroNewTowerFrame : public HeroPostFrame {
  public:
    static inline Single<HeroNewTowerFrame> m_pThis;
    HeroNewTowerFrame() : HeroPostFrame("HeroNewTowerFrame.xml", HeroPost_Base, Btn_HeroTower) {}

  private:
    void _initUI() override;
    void _beginData() override;
    bool _isListed(const Hero& hero) override;
    bool _isSameKind(const Building& other) override;
    void _refreshPost() override;
    void _browse(int step) override;
    void _emptyLevels();  // those of the shown tower run up from 0
    void _fillHero(D_Canvas& cell, Hero& hero) override;
    void _clickHero(Hero& hero) override;
    std::vector<D_Canvas*> _properties();  // their tags are qualities
    std::vector<D_Canvas*> _places();
    std::vector<Hero*> _boundHeroes() const;
    bool _bind(const std::vector<Hero*>& heroes);  // false: the last request isn't answered yet
    const BuildingBindHeroExpLevel* _property(int quality) const;
    void _tellProperty(int quality);

    int m_quality = 0;  // quality of the listed heroes
};
