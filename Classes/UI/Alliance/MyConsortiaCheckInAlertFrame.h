#pragma once
#include "Classes/UI/Common/FormBase.h"

// The alliance's gift for the player's daily visit, in the shared dialog for items.
class MyConsortiaCheckInAlertFrame : public FormBase {
  public:
    static inline Single<MyConsortiaCheckInAlertFrame> m_pThis;
    using FormBase::Show;
    void Show(bool animated) override;
};
