#pragma once
#include "Classes/UI/Profile/CelebritySubFrame.h"

// The page of the rankings with the best three of the Racing Ladder.
class RacingRankSubFrame : public CelebritySubFrame {
  public:
    static inline Single<RacingRankSubFrame> m_pThis;
    RacingRankSubFrame() : CelebritySubFrame("RacingRankSubFrame.xml", Celebrity_Racing) {}

  private:
    void _onClickRank() override;
};
