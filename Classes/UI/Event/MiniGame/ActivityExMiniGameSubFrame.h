#pragma once
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

// The mini-games' page in the hub. Player_MiniGame keeps their state.
class ActivityExMiniGameSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExMiniGameSubFrame> m_pThis;
    void RespActivityBaseInfo(u8 state, u8 activity, u8 isSeen, u32 seconds) {
        // The player may look at another game by now, whose own record is still to come.
        if (_isRunning(state, activity, isSeen, seconds) && activity == m_activity) Refresh(true);
    }
    static void OpenActivityMainFrame(int activity);

  private:
    void _onClickButtonGo() override { OpenActivityMainFrame(m_activity); }
};
