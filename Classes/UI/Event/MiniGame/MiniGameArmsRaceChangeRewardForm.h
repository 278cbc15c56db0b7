#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Chooses in which chips a run of the arms race is paid: GetReturnValue(), or -1 when none was chosen.
class MiniGameArmsRaceChangeRewardForm : public AlertSimpleFrame {
  public:
    static inline Single<MiniGameArmsRaceChangeRewardForm> m_pThis;
    MiniGameArmsRaceChangeRewardForm() : AlertSimpleFrame("MiniGameArmsRaceChangeRewardForm.xml") {}
    void ShowRewards(u16 count, u8 present, bool animated);

  private:
    void _initUI() override;
    void _choose(int chip);
    void _eachOption(const std::function<void(D_Canvas& option, int chip)>& act);
};
