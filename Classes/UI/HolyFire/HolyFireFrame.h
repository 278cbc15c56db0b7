#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The holy fire.
class HolyFireFrame : public BaseFrame {
  public:
    static inline Single<HolyFireFrame> m_pThis;
    void Update(float) { Unbuilt("HolyFireFrame::Update"); }
    int GetStage() { return Unbuilt("HolyFireFrame::GetStage"); }  // from 5 on it is over
    void Clear() { Unbuilt("HolyFireFrame::Clear"); }
    bool IsAllyHero(int) { return Unbuilt("HolyFireFrame::IsAllyHero"); }
    u8 GetLevelIndex() { return Unbuilt("HolyFireFrame::GetLevelIndex"); }
};
