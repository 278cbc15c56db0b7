#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Watches a battle between alliances.
class ConsortiaBattleWatchFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaBattleWatchFrame> m_pThis;
    void SetDamageStar(int, int) { Unbuilt("ConsortiaBattleWatchFrame::SetDamageStar"); }
    int SendSoldier(int*, int*) { return Unbuilt("ConsortiaBattleWatchFrame::SendSoldier"); }  // the place may move
    bool IsFighting() { return Unbuilt("ConsortiaBattleWatchFrame::IsFighting"); }
    void HeroDead(int) { Unbuilt("ConsortiaBattleWatchFrame::HeroDead"); }
};
