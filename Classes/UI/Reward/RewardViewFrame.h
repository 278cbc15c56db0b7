#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame.h"

// A preview of the rewards of a rank, a box or a step.
class RewardViewFrame : public BaseFrame {
  public:
    static inline Single<RewardViewFrame> m_pThis;
    RewardViewFrame() : BaseFrame("RewardView.xml", Frame_Centred | Frame_Form) {}
    using BaseFrame::Show;
    void Show(const std::vector<TypeResInfoBig>& rewards, const std::string& title, const std::string& tip);
    void ShowAcReward(const std::vector<AC_Reward_Info>& rewards, const std::string& title, const std::string& tip);

  private:
    void _initUI() override;
    void _setTip(const std::string& tip);
    float m_listHeight = 0;  // the list's height in the layout, which leaves room for a tip
};
