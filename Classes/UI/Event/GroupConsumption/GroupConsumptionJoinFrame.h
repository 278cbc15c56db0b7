#pragma once
#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Groups that the player can join in Three of a purse: all groups, or the results of a search.
class GroupConsumptionJoinFrame : public FormBase2 {
  public:
    static inline Single<GroupConsumptionJoinFrame> m_pThis;
    GroupConsumptionJoinFrame() : FormBase2("GroupConsumptionJoinFrame.xml", Frame_Centred) {}
    void RefreshListBox(std::vector<MsgACTeamBuyTeamInfo> groups);

  private:
    void _initUI() override;
    void _initData() override;
    void _fillGroup(D_Canvas& row, const MsgACTeamBuyTeamInfo& group);
    void _search();
    void _showButtons(bool all);  // all: the list holds all groups, not what was searched for
    void _empty();                // until the answer
    void _refresh();
    void _update(float);

    D_ListBox_Binder<MsgACTeamBuyTeamInfo> m_groups;
    i64 m_rests = 0;  // until then the list can't be asked for again
};
