#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A battle in a camp's dungeon.
class CampBattleFrame : public BaseFrame {
  public:
    static inline Single<CampBattleFrame> m_pThis;
    void RequestFinishBattle() { Unbuilt("CampBattleFrame::RequestFinishBattle"); }
    void Update(float) { Unbuilt("CampBattleFrame::Update"); }
    bool SendSoldier(int*, int*) { return Unbuilt("CampBattleFrame::SendSoldier"); }  // the place may move
};
