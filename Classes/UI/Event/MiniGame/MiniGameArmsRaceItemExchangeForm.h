#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Chooses how many chips the player gives for an offer of the market.
class MiniGameArmsRaceItemExchangeForm : public AlertSimpleFrame {
  public:
    static inline Single<MiniGameArmsRaceItemExchangeForm> m_pThis;
    MiniGameArmsRaceItemExchangeForm() : AlertSimpleFrame("MiniGameArmsRaceItemExchangeForm.xml") {}
    void ShowRes(int resource, int amount, int owned, std::function<void(u32 count)> give);
};
