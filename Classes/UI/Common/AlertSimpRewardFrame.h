#pragma once
#include "Classes/UI/Common/AlertSimpleItemFrame.h"

// The same for rewards, which don't tell what the user owns already.
class AlertSimpRewardFrame : public AlertSimpleItemFrame {
  public:
    static inline Single<AlertSimpRewardFrame> m_pThis;
    void SetItems(const std::vector<TypeResInfoBig>& rewards) {
        ItemCells items = ToItemCells(rewards);
        for (T_ItemCustomData& item : items) item.ownedCount = -1;
        AlertSimpleItemFrame::SetItems(items);
    }
};
