#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

enum E_GVGHeroTeamFrameTab { GVGTeam_Position, GVGTeam_Heroes };

// Where the user's three line-ups are, and who fights in them: he arranges those of his heroes that are in the war.
// Nothing counts before it is saved.
class GVGHeroTeamFrame : public BaseFrame {
  public:
    static inline Single<GVGHeroTeamFrame> m_pThis;
    GVGHeroTeamFrame() : BaseFrame("gvg_heroteam.xml", Frame_Centred | Frame_Form) {}
    void ShowTeam(int team);  // from 1
    void ChangeTab(E_GVGHeroTeamFrameTab tab);
    void Update();            // once a second
    void RefreshHeroTeamStrength();
    void UpdateTeamName();
    void Saved();  // or refused: the server's line-ups count

  private:
    static constexpr int Places = 6;
    using Team = std::array<i32, Places>;  // heroes; 0: nobody
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;

    static std::array<Team, 3> _stored();
    void _changeTeam(int team);
    void _open(int team);
    void _save(int team);
    bool _hasEnough(int team) const;
    bool _mayEdit() const;
    bool _refuseLedByLord() const;
    Team& _team() { return m_teams[size_t(m_team) - 1]; }

    void _refresh();
    void _refreshCells();
    void _refreshButtons();
    void _refreshPosition();
    void _touchCell(int place);
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _touchHero(Hero* hero);

    std::array<Team, 3> m_teams{};
    E_GVGHeroTeamFrameTab m_tab = GVGTeam_Position;
    int m_team = 1, m_place = -1;  // m_place: the chosen one; -1: none
    i32 m_picked = 0;              // from the list; 0: nobody
    D_ListBox_Binder<Hero*> m_heroes;
};
