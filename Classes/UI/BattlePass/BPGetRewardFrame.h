#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rewards that levels of the season pass have just given, and those missed on tracks that the player doesn't have.
class BPGetRewardFrame : public FormBase {
  public:
    static inline Single<BPGetRewardFrame> m_pThis;
    BPGetRewardFrame() : FormBase("BPGetRewardFrame.xml", Frame_Centred | Frame_Still) {}
    using FormBase::Show;
    using RewardList = std::vector<TypeResInfoBig>;
    void Show(const RewardList& gained, const std::vector<RewardList>& missed);

  private:
    void _initUI() override;

    D_ListBox_Binder<TypeResInfoBig> m_gained;  // where nothing is missed
};
