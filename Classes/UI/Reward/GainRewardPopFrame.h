#pragma once
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// Lists rewards that the player has just received, or the content of a box. Further rewards wait until he closes the
// list.
class GainRewardPopFrame : public BaseFrame {
  public:
    static inline Single<GainRewardPopFrame> m_pThis;
    GainRewardPopFrame() : BaseFrame("GainRewardPopNew.xml", Frame_Centred | Frame_Mutex | Frame_HoldsNotices) {}

    using BaseFrame::Show;
    void Show(const std::vector<TypeResInfoBig>& rewards);  // does nothing while the guide leads the player
    void Show(const std::vector<MSG_RESP_SHOW_GETREWARD>& messages);
    void Show(const std::vector<AC_Reward_Info>& rewards);
    void Show(const std::vector<RewardInfo>& rewards);
    void setTitleText(int textId);  // call after Show
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _place(bool hasExpired);
    std::deque<std::vector<TypeResInfoBig>> m_waiting;
};
