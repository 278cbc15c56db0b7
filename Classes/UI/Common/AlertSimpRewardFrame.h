#pragma once
#include "Classes/UI/Common/AlertSimpleItemFrame.h"

// Asks about rewards: up to four stand side by side, more in a list. It doesn't tell what the player owns of them
// already.
class AlertSimpRewardFrame : public AlertSimpleItemFrame {
  public:
    static inline Single<AlertSimpRewardFrame> m_pThis;
    void SetItems(const std::vector<TypeResInfoBig>& rewards) {
        ItemCells items = ToItemCells(rewards);
        for (T_ItemCustomData& item : items) item.ownedCount = -1;
        AlertSimpleItemFrame::SetItems(items);
    }
};
