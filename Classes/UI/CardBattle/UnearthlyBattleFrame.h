#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The card battle.
class UnearthlyBattleFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyBattleFrame> m_pThis;
    void Pause() { Unbuilt("UnearthlyBattleFrame::Pause"); }
};
