#pragma once
#include "Classes/UI/Profile/CelebritySubFrame.h"

// The three best players in the race for the top.
class TopRankSubFrame : public CelebritySubFrame {
  public:
    static inline Single<TopRankSubFrame> m_pThis;
    TopRankSubFrame() : CelebritySubFrame("TopRankSubFrame.xml", Celebrity_TopRace) {}

  private:
    void _onClickRank() override;
};
