#pragma once
#include "Classes/UI/Profile/CelebritySubFrame.h"

// The three who stand highest on the arena's ladder.
class RacingRankSubFrame : public CelebritySubFrame {
  public:
    static inline Single<RacingRankSubFrame> m_pThis;
    RacingRankSubFrame() : CelebritySubFrame("RacingRankSubFrame.xml", Celebrity_Racing) {}

  private:
    void _onClickRank() override;
};
