#pragma once
#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_TeamBuyPart : int { TeamBuy_All = 0, TeamBuy_Members = 1, TeamBuy_Gifts = 2, TeamBuy_Rewards = 4 };

// Three of a purse: the player's group, the gifts that wait for it, and what each level of the two ladders gives.
class GroupConsumptionMainFrame : public BaseFrame2 {
  public:
    static inline Single<GroupConsumptionMainFrame> m_pThis;
    GroupConsumptionMainFrame() : BaseFrame2("GroupConsumptionMainFrame.xml", Frame_Centred) {}
    void Refresh(int parts);
    void UpdateListBoxCell(u16 level);

  private:
    void _initUI() override;
    void _initData() override;
    void _update(float);
    void _refreshTop();
    void _refreshPlayers();
    void _fillPlayer(D_Canvas& place, int n);
    void _refreshGifts();
    void _refreshList();
    void _fillRow(D_Canvas& row, int index);
    void _enterGroup(bool creates);
    void _removePlayer(int n);
    void _invite();
    void _inviteFriends();
    void _clickGift(size_t ladder);
    void _claim(int row, size_t ladder);

    D_ListBox_Binder<int> m_rows;  // indices
    i64 m_end = 0;                 // end of the present phase
};
