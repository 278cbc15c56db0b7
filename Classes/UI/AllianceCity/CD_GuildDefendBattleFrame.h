#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The defence of the alliance's city.
class CD_GuildDefendBattleFrame : public BaseFrame {
  public:
    static inline Single<CD_GuildDefendBattleFrame> m_pThis;
    void RequestFinishBattle() { Unbuilt("CD_GuildDefendBattleFrame::RequestFinishBattle"); }
    void Update(float) { Unbuilt("CD_GuildDefendBattleFrame::Update"); }
    void HeroDead(int) { Unbuilt("CD_GuildDefendBattleFrame::HeroDead"); }
};
