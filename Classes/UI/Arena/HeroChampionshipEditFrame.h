#pragma once
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "map/INode.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
struct CellTypeInfo;

// Sets up the team of the championship on its battleground: a hero is picked in the list and put on a place; those who
// stand there change places, go elsewhere or leave.
class HeroChampionshipEditFrame : public BaseFrame {
  public:
    static inline Single<HeroChampionshipEditFrame> m_pThis;
    HeroChampionshipEditFrame() : BaseFrame("HeroChampionshipEditNew.xml") {}
    void Close(bool animated) override;
    bool KeyBackClick() override;
    void SendHero(int x, int y, const CellTypeInfo* place);  // a touch on the map
    void SaveTeam();
    void Refresh();  // the server has saved it

  private:
    struct Placed {
        int cell;
        engine::Ptr<INode> node, pet;
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _listHeroes();
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);

    void _placeStored();
    void _place(Hero* hero, int cell);
    void _takeAway(int hero);
    void _clear();
    int _heroAt(int cell) const;  // 0: nobody
    void _select(int hero);       // on the map; 0: nobody
    void _changed();
    void _refresh();
    std::vector<ChampionshipPlace> _team() const;  // in the list's order
    bool _isToChange() const;
    void _back();

    D_ListBox_Binder<Hero*> m_heroes;
    std::map<int, Placed> m_placed;    // by hero
    int m_picked = 0, m_selected = 0;  // heroes: in the list, and on the map
    engine::Ptr<INode> m_marker;       // over the selected one
    float m_scale = 1;                 // that he has otherwise
};
