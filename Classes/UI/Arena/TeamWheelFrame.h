#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroGroupMenu.h"
#include "uitoolkit/D_ListBox_Binder.h"
#include "uitoolkit/RoundMoveCanvas.h"

class Hero;

// Three teams on a wheel, for battles in rounds. The one in front is changed: a tap on a hero, then one on a cell
// places him; two cells swap. In a row, the teams are given the order in which they fight. Layouts name their parts
// alike.
class TeamWheelFrame : public FormBase, public RoundMoveCanvasDelegate {
  public:
    void ClearCell();
    void ResetHeroTeam();
    void RoundMoveCanvasStartRotate() override;
    void RoundMoveCanvasRotating() override {}
    void RoundMoveCanvasEndRotate() override;

  protected:
    static constexpr int Teams = 3, Cells = 9;
    using Team = std::array<u8, Cells>;  // heroes by cell; 0: nobody
    using FormBase::FormBase;

    void _beginUI() override;
    void _beginText() override;
    void _beginData() override;
    void _doClose() override;

    // ---- what a mode decides
    virtual int _mostHeroes() const = 0;                  // of a team
    virtual D_Canvas* _orderOf(int team) = 0;             // where its place and its power stand
    virtual void _hasChanged() {}                         // the teams, or what is chosen of them
    virtual int _teamOf(int item) const { return item; }  // of the wheel, whose last one is in front at first

    // ---- the teams
    void _load(const Best3Teams& teams);
    Best3Teams _lineup() const;  // only who stands where: the server knows the rest of a hero
    bool _hasEmptyTeam() const { return std::ranges::count(m_lineup, Team{}) > 0; }
    void _edit();   // on the wheel
    void _order();  // in a row
    void _changed();

    // ---- the order
    void _clearOrder();
    void _setOrder(int team);
    bool _isOrdered() const { return m_ordered == Teams; }

    // ---- somebody else's
    struct Stranger {
        u16 hero, pet;
        u8 cell;  // from 1
    };
    void _showStrangers(int team, const std::vector<Stranger>& heroes);

    RoundMoveCanvas* m_wheel = nullptr;
    std::array<D_Canvas*, Teams> m_teams{};
    std::array<Team, Teams> m_saved{}, m_lineup{};
    std::array<int, Teams> m_places{};  // in which round each fights; -1: not chosen yet
    bool m_takesOrder = false;

  private:
    enum State { Free, InTeam, SameHero, Full };
    int _front() const;
    void _turn(bool clockwise);
    void _refreshHeroTeam(int team);
    void _refreshAllHeroTeam();
    void _cellClick(int team, int cell);

    // ---- the heroes to choose from
    State _stateOf(const Hero* hero) const;
    void _fillHeroes();
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);

    bool m_isInRow = false, m_isRotating = false;
    int m_ordered = 0;
    int m_cell = -1;           // chosen, of the team in front
    Hero* m_picked = nullptr;  // waits for a cell
    D_ListBox_Binder<Hero*> m_heroes;
    HeroGroupMenu m_group;
};
