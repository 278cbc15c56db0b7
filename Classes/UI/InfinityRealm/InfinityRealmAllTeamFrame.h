#pragma once
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Teams of the infinity realm that the player can join. He can also look for a team by its number.
class InfinityRealmAllTeamFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmAllTeamFrame> m_pThis;
    InfinityRealmAllTeamFrame() : FormBase2("InfinityRealmAllTeamFrame.xml", Frame_Centred) {}
    void RespTeamInfo(const MSG_RESP_IR_TEAM_LIST& answer);

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _fillTeam(D_Canvas& row, const MSG_IR_TEAM_ABOUT& team);
    void _apply(int team);
    void _applyToAll();
    void _create();
    void _search();
    void _showAll();
    void _pulled();
    void _requestTeam();
    static bool _hasTeam();  // if the player has a team, he is told so

    D_ListBox_Binder<MSG_IR_TEAM_ABOUT> m_teams;
    std::set<int> m_applied;
    bool m_isSearching = false;
};
