#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// What a resource is, and how much of it the user has.
class MainUIResTipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<MainUIResTipInfoPopFrame> m_pThis;
    MainUIResTipInfoPopFrame() : BaseFrame("MainUIResTipInfoPopNew.xml", Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(int type);
    void ShowNewTDEXPTip() { Show(99); }

  private:
    void _initUI() override;
};
