#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Sells revivals for the War for the Forts, as many as were used up.
class TerritoryItemInfoFrame : public AlertSimpleFrame {
  public:
    static inline Single<TerritoryItemInfoFrame> m_pThis;
    TerritoryItemInfoFrame() : AlertSimpleFrame("TerrtoryItemInfo.xml") {}
    void Show() override { AlertSimpleFrame::Show(true); }

  private:
    void _initUI() override;
    void _initData() override;
    void _setBtnInfo();
    void _buy();
    int m_count = 1;
};
