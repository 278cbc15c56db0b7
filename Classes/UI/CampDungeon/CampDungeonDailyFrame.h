#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Asks how the user wants what his camp has found today: as it is, or multiplied by an item.
class CampDungeonDailyFrame : public BaseFrame {
  public:
    static inline Single<CampDungeonDailyFrame> m_pThis;
    void Show() override;
};
