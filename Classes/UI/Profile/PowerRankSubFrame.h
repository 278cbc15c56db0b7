#pragma once
#include "Classes/UI/Profile/CelebritySubFrame.h"

// The players with the highest battle power.
class PowerRankSubFrame : public CelebritySubFrame {
  public:
    static inline Single<PowerRankSubFrame> m_pThis;
    PowerRankSubFrame() : CelebritySubFrame("PowerRankSubFrame.xml", Celebrity_Power) {}

  private:
    void _onClickRank() override;
};
