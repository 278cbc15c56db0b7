#pragma once
#include "Classes/UI/Common/FormBase2.h"

// A long text under a title.
class AlertBigDescFrame : public FormBase2 {
  public:
    static inline Single<AlertBigDescFrame> m_pThis;
    AlertBigDescFrame() : FormBase2("AlertBigDescFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int content, int title, bool animated);  // ids of texts

  private:
    void _initUI() override;
};
