#pragma once
#include "Classes/UI/Common/FormBase.h"

// Thanks the user for coming by today, in the shared dialog for items.
class MyConsortiaCheckInAlertFrame : public FormBase {
  public:
    static inline Single<MyConsortiaCheckInAlertFrame> m_pThis;
    using FormBase::Show;
    void Show(bool animated) override;
};
