#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"
#include "uitoolkit/RoundMoveCanvas.h"

class Hero;

enum E_Best3TeamFrameTab : int {
    Best3Tab_Edit,
    Best3Tab_Attack,    // in which order the teams fight
    Best3Tab_Opponent,  // whom they will meet
};

// Three teams on a wheel. The one in front is changed: a tap on a hero, then one on a cell places him; two cells swap.
class Best3TeamFrame : public FormBase, public RoundMoveCanvasDelegate {
  public:
    static inline Single<Best3TeamFrame> m_pThis;
    Best3TeamFrame() : FormBase("Best3TeamNew.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(E_Best3TeamFrameTab tab, FormBase* parent, i64 opponent);  // the parent comes back afterwards
    void Refresh();                                                      // the server has told his teams
    bool KeyBackClick() override;

    // ---- leaving with changes
    bool IsToSave();  // asks, when there is something to save
    void SaveFormation();
    void BackFrame();

    void ClearCell();
    void ResetHeroTeam();
    void RespInitdailyData();

    void RoundMoveCanvasStartRotate() override;
    void RoundMoveCanvasRotating() override {}
    void RoundMoveCanvasEndRotate() override;

  private:
    static constexpr int Teams = 3, Cells = 9, MostHeroes = 5;
    using Team = std::array<u8, Cells>;  // heroes by cell; 0: nobody
    enum State { Free, InTeam, SameHero, Full };

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _closeClickEvt(D_Control* control) override;
    void _initHeroTeamUI();
    void _formatTeamLineUp();
    void _changeTab(E_Best3TeamFrameTab tab);
    bool _commitLineup();
    void _changed();

    // ---- the teams
    D_Canvas* _team(int team) const { return m_teams[size_t(team)]; }
    int _front() const;
    void _refreshHeroTeam(int team);
    void _refreshAllHeroTeam();
    void _cellClick(int team, int cell);
    void _turn(bool clockwise);

    // ---- the heroes to choose from
    State _stateOf(const Hero* hero) const;
    void _fillHeroes();
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);
    void _refreshHeroes();

    // ---- the player's groups
    void _openMenu(bool open);
    void _fillGroup(D_Canvas& cell, u8 group);
    bool _clickGroup(u8 group);

    // ---- the order, and the opponent's teams
    void _layInRow();
    void _showOpponent();
    void _clearOrder();
    void _setOrder(int team);
    void _attack();
    void _doAttack();

    E_Best3TeamFrameTab m_tab = Best3Tab_Edit;
    FormBase* m_parent = nullptr;
    i64 m_opponent = 0;
    RoundMoveCanvas* m_wheel = nullptr;
    std::array<D_Canvas*, Teams> m_teams{};
    std::array<D_Canvas*, Teams> m_orders{};
    std::array<Team, Teams> m_saved{}, m_lineup{};
    std::array<int, Teams> m_places{};  // in which round each fights; -1: not chosen yet
    int m_ordered = 0;
    int m_cell = -1;           // chosen, of the team in front
    Hero* m_picked = nullptr;  // waits for a cell
    bool m_isRotating = false, m_attacks = false;
    u8 m_group = 0;
    D_ListBox_Binder<Hero*> m_heroes;
    D_ListBox_Binder<u8> m_menu;
};
