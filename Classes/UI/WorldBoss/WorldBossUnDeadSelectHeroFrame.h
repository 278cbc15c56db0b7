#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// Chooses the hero who fights the Bone King.
class WorldBossUnDeadSelectHeroFrame : public FormBase {
  public:
    static inline Single<WorldBossUnDeadSelectHeroFrame> m_pThis;
    WorldBossUnDeadSelectHeroFrame() : FormBase("WorldBossUnDeadSelectHeroFrame.xml", Frame_Centred) {}
    std::vector<i32> GetHeroes() const;  // the chosen hero, or nobody; valid until the next choice
    void SetHero(int hero) { m_hero = hero; }

  private:
    void _initUI() override;
    void _initData() override;
    void _showFighter(const char* side, Hero& hero);
    void _showOwn(Hero* hero);
    void _showBoss();
    void _choose(Hero* hero);
    void _start();

    int m_hero = 0;
    D_ListBox_Binder<Hero*> m_heroes;
};
