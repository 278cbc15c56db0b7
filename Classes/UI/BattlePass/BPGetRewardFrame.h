#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"

// What levels of the pass have just given, and what they would have given on the tracks that the user hasn't got.
class BPGetRewardFrame : public FormBase {
  public:
    static inline Single<BPGetRewardFrame> m_pThis;
    BPGetRewardFrame() : FormBase("BPGetRewardFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    using RewardList = std::vector<TypeResInfoBig>;
    void Show(const RewardList& gained, const std::vector<RewardList>& missed);

  private:
    void _initUI() override;
};
