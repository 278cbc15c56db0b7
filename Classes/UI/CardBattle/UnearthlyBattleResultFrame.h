#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// What a battle of cards brought.
class UnearthlyBattleResultFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyBattleResultFrame> m_pThis;
};
