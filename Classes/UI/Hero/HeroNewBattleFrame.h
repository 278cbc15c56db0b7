#pragma once
#include "Classes/UI/Common/BaseFrame2.h"
#include "engine/Director.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct HeroInvadeData;
struct T_HeroInfo;

// The Hero Trial: three heroes wait, and the player can fight each on every level that is open.
class HeroNewBattleFrame : public BaseFrame2 {
  public:
    static inline Single<HeroNewBattleFrame> m_pThis;
    HeroNewBattleFrame() : BaseFrame2("HeroNewBattleFrame.xml") {}
    void Show() override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void DoStartFight();

  private:
    void _initUI() override;
    void _initData() override;
    void _clickTab(D_Control* tab);
    const HeroInvadeData* _invaders();  // null: the server hasn't sent them
    void _showView(bool levels);        // levels: those of a hero; false: the three heroes
    void _back();

    void _refresh();
    void _refreshHeroes();
    void _chooseHero(int hero);
    void _showLevels();
    void _fillLevel(D_Canvas& cell, int level);
    void _showLevel(int level);
    void _showRewards(int level);
    void _refreshAttempts();
    void _refreshRefresh();
    void _refreshFund();
    void _updateSecond();

    void _exchangeHeroes();
    void _fight();

    D_ListBox_Binder<int> m_levels;
    bool m_isElite = false;                   // the tab of the elite is open
    int m_hero = 0;                           // the hero whose levels are shown
    engine::TimeStamp m_exchanged, m_fought;  // when he last asked for other heroes, and for a battle
};
