#pragma once
#include "Classes/Logic/scene/ChosenFigure.h"
#include "Classes/Net/NetCenter/TerritoryHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
struct CellTypeInfo;

// Sets up the player's three line-ups for the War for the Forts, and revives fallen heroes.
class TerritoryFormationFrame : public BaseFrame {
  public:
    static inline Single<TerritoryFormationFrame> m_pThis;
    TerritoryFormationFrame() : BaseFrame("TerritoryFormation.xml") {}
    void Close(bool animated) override;
    static std::vector<Hero*> GetHeroes();  // who may fight here, the strongest first
    void Update(float seconds);             // once a second
    void RespTerritorySetLineUp(int team);
    void HeroFell(int team, int hero);  // other changes that the player hasn't saved yet stay
    void RefreshHeroList();
    void RefreshItemInfo();
    void ReviveDeadHeros();

  private:
    static constexpr size_t Most = 6;
    struct Placed {
        int hero, cell;  // cell: the server's number, which is the place plus one
        bool operator==(const Placed&) const = default;
    };
    using Team = std::vector<Placed>;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _listHeroes();
    void _fillHero(D_Canvas& cell, Hero* hero);
    bool _isChosen(const Hero* hero) const;  // true if this hero, or one of the same kind, is in a line-up
    void _updateHero(D_Canvas& cell, Hero* hero);
    void _clickHero(const Hero* hero);
    void _callBack(int hero);
    void _touch(int x, int y, const CellTypeInfo* place);
    void _choose(int team);
    Team& _team() { return m_teams[size_t(m_current)]; }
    static Team _stored(int team);
    void _saveTeam();
    bool _isFighting();  // if the line-up is fighting, the player is told so
    void _select(int hero);
    void _remove(int hero);
    void _reset();
    void _showTeam();
    void _enter(const Placed& placed);
    void _clearMap();
    void _refresh();
    void _leave();

    D_ListBox_Binder<Hero*> m_heroes;
    std::array<Team, 3> m_teams;
    struct Figure {
        int cell;
        engine::Ptr<INode> hero{}, pet{};
    };
    static void _takeAway(const Figure& figure);
    std::map<int, Figure> m_figures;  // on the map, by hero
    ChosenFigure m_chosen;
    int m_current = 0, m_picked = 0, m_selected = 0, m_untilRevival = 0;
};
