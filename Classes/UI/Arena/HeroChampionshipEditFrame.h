#pragma once
#include "Classes/Logic/scene/ChosenFigure.h"
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
struct CellTypeInfo;

// Sets up the player's team for the championship on its battleground: a tap on a hero in the list, then one on a place
// puts him there. Heroes on the map can change places, move or leave.
class HeroChampionshipEditFrame : public BaseFrame {
  public:
    static inline Single<HeroChampionshipEditFrame> m_pThis;
    HeroChampionshipEditFrame() : BaseFrame("HeroChampionshipEditNew.xml") {}
    void Close(bool animated) override;
    void SendHero(int x, int y, const CellTypeInfo* place);  // a touch on the map
    void SaveTeam();
    void Refresh();  // the server has saved the team

  private:
    struct Placed {
        int cell;
        engine::Ptr<INode> node, pet;
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _listHeroes();
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);

    void _placeStored();
    void _place(Hero* hero, int cell);
    void _takeAway(int hero);
    void _clear();
    int _heroAt(int cell) const;  // 0: no hero stands there
    void _select(int hero);       // selects a hero on the map; 0: none
    void _changed();
    void _refresh();
    std::vector<ChampionshipPlace> _team() const;  // in the order of the list
    bool _isToChange() const;
    void _back();

    D_ListBox_Binder<Hero*> m_heroes;
    std::map<int, Placed> m_placed;    // by hero
    int m_picked = 0, m_selected = 0;  // the hero picked in the list, and the one selected on the map
    ChosenFigure m_chosen;
};
