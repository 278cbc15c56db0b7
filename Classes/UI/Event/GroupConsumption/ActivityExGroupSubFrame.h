#pragma once
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

// The page of Three of a purse, whose state Player_GroupConsumption keeps.
class ActivityExGroupSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExGroupSubFrame> m_pThis;
    void RespActivityBaseInfo(u8 state, u8 activity, u8 isSeen, u32 seconds) {
        if (_isRunning(state, activity, isSeen, seconds)) Refresh(true);
    }

  private:
    void _onClickButtonGo() override;
};
