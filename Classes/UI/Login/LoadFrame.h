#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The loading screen, with a bar.
class LoadFrame : public BaseFrame {
  public:
    static inline Single<LoadFrame> m_pThis;
    LoadFrame() : BaseFrame("load.xml") {}
    void Close(bool animated) override;
    void SetProgressMax(int most) { m_most = most; }
    void SetProgressCur(int current);

  private:
    void _initData() override;
    void _showProgress();
    int m_current = 0, m_most = 100;
};
