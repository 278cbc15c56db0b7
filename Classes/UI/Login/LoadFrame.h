#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The loading screen: the progress, and a tip to read meanwhile.
class LoadFrame : public BaseFrame {
  public:
    static inline Single<LoadFrame> m_pThis;
    LoadFrame() : BaseFrame("load.xml") {}
    void Close(bool animated) override;  // closes the login screen, too
    void SetProgressMax(int maximum) { m_maximum = maximum; }
    void ModifyProgressMax(int delta) { m_maximum += delta; }
    void SetProgressCur(int current);
    void ModifyProgressCur(int delta) { SetProgressCur(m_current + delta); }

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _showProgress();
    void _showNextTip();

    int m_maximum = 100, m_current = 0;
    int m_tip = -1;  // -1: no tip yet
};
