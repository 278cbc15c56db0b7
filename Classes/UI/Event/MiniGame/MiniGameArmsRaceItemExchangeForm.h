#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// How many chips the user gives for an offer.
class MiniGameArmsRaceItemExchangeForm : public AlertSimpleFrame {
  public:
    static inline Single<MiniGameArmsRaceItemExchangeForm> m_pThis;
    MiniGameArmsRaceItemExchangeForm() : AlertSimpleFrame("MiniGameArmsRaceItemExchangeForm.xml") {}
    void ShowRes(int resource, int amount, int owned, std::function<void(u32 count)> give);
};
