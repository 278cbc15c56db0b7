#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Watches a hero's trial.
class HeroBattleWatchFrame : public BaseFrame {
  public:
    static inline Single<HeroBattleWatchFrame> m_pThis;
    void Update(float) { Unbuilt("HeroBattleWatchFrame::Update"); }
};
