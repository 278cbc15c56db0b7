/*
 * Shows one user's battle heroes in a window with a list for each of three teams, opened through
 * Show with the user's number and name.
 */
#pragma once
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The three teams with which a member defends in the season battle.
class NGBTeamInfoFrame : public FormBase {
  public:
    static inline Single<NGBTeamInfoFrame> m_pThis;
    NGBTeamInfoFrame() : FormBase("NGBTeamInfoFrame.xml", Frame_Centred) { m_closesAnimated = false; }
    void Show(i64 user, const std::string& name);

  private:
    static constexpr size_t Teams = 3;
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _refreshListBoxTeams();
    void _fill(D_Canvas& cell, const MSG_BATTLE_HERO_INFO* hero);
    void _click(const MSG_BATTLE_HERO_INFO* hero);

    // The lists hold pointers and own nothing, so the records they point to must stay in place
    // while they are bound.
    std::array<D_ListBox_Binder<const MSG_BATTLE_HERO_INFO*>, Teams> m_teams;  // null: an empty place
    std::vector<MSG_BATTLE_HERO_INFO> m_heroes;
    i64 m_user = 0;
};
