#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroGroupMenu.h"
#include "Classes/UI/Hero/TeamCells.h"
#include "uitoolkit/D_ListBox_Binder.h"
#include "uitoolkit/RoundMoveCanvas.h"

class Hero;

// Three teams on a wheel, for battles in rounds. The player edits the team in front: a tap on a hero, then one on a
// cell places him; two taps on cells swap their heroes. In a row, he sets the order in which the teams fight. Layouts
// name their parts alike.
class TeamWheelFrame : public FormBase, public RoundMoveCanvasDelegate {
  public:
    void ClearCell();
    virtual void ResetHeroTeam();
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

    // ---- overridden by the modes
    virtual int _mostHeroes() const = 0;       // in a team
    virtual D_Canvas* _orderOf(int team) = 0;  // the canvas with the team's place in the order
    virtual void _tellTeam(int team, size_t heroes, int power, bool isFront) = 0;  // writes them beside the team
    virtual void _hasChanged() {}                         // the teams have changed, or what is selected in them
    virtual float _wheelHeight() const { return 1; }      // of its ellipse, in parts of the usual height
    virtual float _loweredInRow() const { return 0; }     // how far the canvases with the places come down in a row
    virtual bool _darkensTiles() const { return false; }  // under heroes; only tiles that the layout names
    virtual int _teamOf(int item) const { return item; }  // item: of the wheel, whose last item is in front at first

    // ---- the teams
    void _load(const Best3Teams& teams);
    Best3Teams _lineup() const;  // only the heroes' places: the server knows the rest
    bool _hasEmptyTeam() const { return std::ranges::count(m_lineup, Team{}) > 0; }
    void _edit();   // shows the teams on the wheel, to edit them
    void _order();  // shows the teams in a row, to set their order
    float _placeInRow(int team);
    void _changed();
    void _deselect();  // the cell

    // ---- the order
    void _clearOrder();
    // Gives the teams without a place the remaining ones. Returns the seconds until the last of them has shown it; 0:
    // all had theirs.
    float _setRest();
    bool _isOrdered() const { return m_ordered == Teams; }

    // ---- another player's teams
    struct Stranger {
        u16 hero, pet;
        u8 cell;  // from 1
    };
    void _showStrangers(int team, const std::vector<Stranger>& heroes);

    RoundMoveCanvas* m_wheel = nullptr;
    std::array<D_Canvas*, Teams> m_teams{};
    std::array<Team, Teams> m_saved{}, m_lineup{};
    std::array<int, Teams> m_places{};  // the round in which each team fights; -1: not chosen yet
    float m_plateY = 0;                 // of the canvases with the places
    bool m_takesOrder = false, m_isRotating = false;

  private:
    enum State { Free, InTeam, SameHero, Full };
    int _front() const;
    void _turn(bool clockwise);
    void _placeButtons();
    std::string _tileOf(int cell, bool isUsed) const;
    void _refreshHeroTeam(int team);
    void _refreshAllHeroTeam();
    void _cellClick(int team, int place);
    void _clickPlate(int team);
    void _setOrder(int team, float wait);

    // ---- the heroes to choose from
    State _stateOf(const Hero* hero) const;
    void _fillHeroes();
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);
    void _pickAgain();

    bool m_isInRow = false;
    int m_ordered = 0;
    int m_cell = -1;  // the selected cell of the team in front; -1: none
    TeamCells m_cells;
    Hero* m_picked = nullptr;                // the hero who will go to the next tapped cell
    Hero* m_heldBack = nullptr;              // was picked before the wheel turned, and waits for a team with room
    std::array<std::string, Cells> m_tiles;  // the layout's pictures of the cells
    D_ListBox_Binder<Hero*> m_heroes;
    HeroGroupMenu m_group;
};
