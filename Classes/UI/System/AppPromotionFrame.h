#pragma once
#include "Classes/UI/Common/FormBase.h"

// Advertises another app of the operators: its picture leads to its page.
class AppPromotionFrame : public FormBase {
  public:
    static inline Single<AppPromotionFrame> m_pThis;
    AppPromotionFrame() : FormBase("AppPromotion.xml", Frame_Centred) {}
    bool AutoShow();  // once a run; false: it didn't open
    void SetAutoShow(bool shown) { m_wasShown = shown; }
    void DownImg();

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;

    bool m_wasShown = false;
};
