#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Hero/TeamCells.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

enum E_GVGHeroTeamFrameTab { GVGTeam_Position, GVGTeam_Heroes };

// The player's three line-ups in the war: where they are, and which heroes fight in them. Changes count only after they
// are saved.
class GVGHeroTeamFrame : public BaseFrame {
  public:
    static inline Single<GVGHeroTeamFrame> m_pThis;
    GVGHeroTeamFrame() : BaseFrame("gvg_heroteam.xml", Frame_Centred) {}
    void Close(bool animated) override;
    void ShowTeam(int team);  // from 1
    void ChangeTab(E_GVGHeroTeamFrameTab tab);
    void Update();  // once a second
    void RefreshHeroTeamStrength();
    void UpdateTeamName();
    void Saved();  // also after a refusal: the server's line-ups count

  private:
    static constexpr int Places = 6;
    using Team = std::array<i32, Places>;  // ids of heroes; 0: a free place
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;

    static std::array<Team, 3> _stored();
    void _changeTeam(int team);
    void _open(int team);
    bool _save(int team);  // false: it was refused
    bool _hasEnough(int team) const;
    bool _mayEdit() const;
    bool _refuseLedByLord() const;
    Team& _team() { return m_teams[size_t(m_team) - 1]; }

    void _refresh();
    void _refreshCells();
    void _refreshStrength();
    void _refreshButtons();
    void _refreshPosition();
    void _touchCell(int place);
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _touchHero(Hero* hero);

    std::array<Team, 3> m_teams{};
    E_GVGHeroTeamFrameTab m_tab = GVGTeam_Position;
    int m_team = 1, m_place = -1;  // m_place: the chosen place; -1: none
    i32 m_picked = 0;              // the hero chosen from the list; 0: none
    D_ListBox_Binder<Hero*> m_heroes;
    TeamCells m_cells;
};
