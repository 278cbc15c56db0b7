/*
 * Each request to this screen, from refreshing the board to showing the rewards of a pass, only
 * passes the method's name to Unbuilt or UnbuiltScreen. The arguments are not read and no state
 * changes here.
 */
#pragma once
#include "Classes/Logic/Hero/Player_Evolution.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Dragons that grow as they meet on a board.
class VazeriVizuruvirFrame : public BaseFrame {
  public:
    static inline Single<VazeriVizuruvirFrame> m_pThis;
    void ClearRequest() { Unbuilt("VazeriVizuruvirFrame::ClearRequest"); }
    void PlayAnimations() { Unbuilt("VazeriVizuruvirFrame::PlayAnimations"); }
    void Refresh(bool) { Unbuilt("VazeriVizuruvirFrame::Refresh"); }  // true: new dragons pop in
    void ShowBPRewards(const PassRewards&) { Unbuilt("VazeriVizuruvirFrame::ShowBPRewards"); }
    void GetAchieveItemReward() { Unbuilt("VazeriVizuruvirFrame::GetAchieveItemReward"); }
    void Show() override { UnbuiltScreen("VazeriVizuruvirFrame::Show"); }
};
