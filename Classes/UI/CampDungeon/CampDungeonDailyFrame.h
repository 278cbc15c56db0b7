#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Claims what the player's heroes found today in The Stairs: as it is, or multiplied by an item.
class CampDungeonDailyFrame : public BaseFrame {
  public:
    static inline Single<CampDungeonDailyFrame> m_pThis;
    void Show() override;
};
