#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The boss of the sand table.
class ST_BossFrame : public BaseFrame {
  public:
    static inline Single<ST_BossFrame> m_pThis;
    void AttackBossByPay() { Unbuilt("ST_BossFrame::AttackBossByPay"); }
};
