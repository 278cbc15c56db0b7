#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A battle for the holy fire.
class HolyFireBattleFrame : public BaseFrame {
  public:
    static inline Single<HolyFireBattleFrame> m_pThis;
    void RequestFinishBattle() { Unbuilt("HolyFireBattleFrame::RequestFinishBattle"); }
    int GetPlayState() { return Unbuilt("HolyFireBattleFrame::GetPlayState"); }
    void Update(float) { Unbuilt("HolyFireBattleFrame::Update"); }
    bool SendSoldier(int*, int*) { return Unbuilt("HolyFireBattleFrame::SendSoldier"); }  // the place may move
};
