#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A boss that is fought with heroes of one's choice.
class RedChallengeFrame : public BaseFrame {
  public:
    static inline Single<RedChallengeFrame> m_pThis;
    std::vector<int> GetHeroes() { return Unbuilt("RedChallengeFrame::GetHeroes"); }  // their ids, the lowest first
};
