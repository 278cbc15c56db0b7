#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The heroes' trial.
class HeroNewBattleFrame : public BaseFrame {
  public:
    static inline Single<HeroNewBattleFrame> m_pThis;
    void DoStartFight() { Unbuilt("HeroNewBattleFrame::DoStartFight"); }
};
