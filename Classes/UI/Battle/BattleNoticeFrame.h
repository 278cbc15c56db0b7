#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Announcements over a battle.
class BattleNoticeFrame : public BaseFrame {
  public:
    static inline Single<BattleNoticeFrame> m_pThis;
    void DoHide() { Unbuilt("BattleNoticeFrame::DoHide"); }
};
