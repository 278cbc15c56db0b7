#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroGroupMenu.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
struct ItemInfo;
struct TowerDefenceStage;

enum E_TowerDefenceFrameTab : int { TowerDefence_Main, TowerDefence_Heroes };

// The Ramparts, the older tower defence: a stage for each difficulty, and the heroes who defend them.
class TowerDefenceFrame : public FormBase {
  public:
    static inline Single<TowerDefenceFrame> m_pThis;
    TowerDefenceFrame() : FormBase("TowerDefence.xml", Frame_Centred | Frame_Mutex) {}
    void Close(bool animated) override;
    void ShowFrame() override;
    void InitMainCanvas();  // after a change of the stages
    void ShowReceiveReward(ItemInfo item, ItemInfo soul);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _listen();
    void _setFrameTab(E_TowerDefenceFrameTab tab);

    // ---- the stages
    void _fillStage(D_Canvas& row, int difficulty);
    void _fillBox(D_Canvas& cell, const TowerDefenceStage& stage);
    void _openBox(int difficulty);
    void _enter(int difficulty);
    void _showTime();

    // ---- the heroes
    void _initHeroes();
    void _loadHeroes();
    void _saveBattleHeros();
    void _refreshSelected();
    void _listHeroes();
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero);
    void _clickHero(Hero* hero);
    void _selectAll();
    void _start();

    E_TowerDefenceFrameTab m_tab = TowerDefence_Main;
    int m_difficulty = -1;
    std::vector<i32> m_chosen;  // ids of heroes
    HeroGroupMenu m_group;
    D_ListBox_Binder<Hero*> m_heroes;
};
