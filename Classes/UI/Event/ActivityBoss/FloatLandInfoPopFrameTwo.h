#pragma once
#include "Classes/UI/Event/ActivityBoss/FloatLandInfoPopFrame.h"

// The prizes of an event's boss, without the pool of diamonds.
class FloatLandInfoPopFrameTwo : public FloatLandInfoPopFrame {
  public:
    static inline Single<FloatLandInfoPopFrameTwo> m_pThis;
    FloatLandInfoPopFrameTwo() : FloatLandInfoPopFrame("FloatLandInfoPopTwoNew.xml") {}

  protected:
    bool _hasPool() const override { return false; }
};
