#pragma once
#include "Classes/UI/Common/FormBase.h"

// The player's places in former seasons of the race for the top.
class TopHistoryFrame : public FormBase {
  public:
    static inline Single<TopHistoryFrame> m_pThis;
    TopHistoryFrame() : FormBase("TopHistoryFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override { Show(true); }

  private:
    void _initData() override;
};
