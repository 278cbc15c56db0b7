#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A battle with a monster of the sand table.
class SandTableMonsterBattleFrame : public BaseFrame {
  public:
    static inline Single<SandTableMonsterBattleFrame> m_pThis;
    void FinishGVGBattle() { Unbuilt("SandTableMonsterBattleFrame::FinishGVGBattle"); }
    void SetCanSpeed(bool) { Unbuilt("SandTableMonsterBattleFrame::SetCanSpeed"); }
    void Update(float) { Unbuilt("SandTableMonsterBattleFrame::Update"); }
};
