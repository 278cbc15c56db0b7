#pragma once
#include "Classes/UI/Common/FormBase.h"

// The last question before a recruitment notice is paid for, in the shared dialog.
class MyConsortiaRecruitAlertFrame : public FormBase {
  public:
    static inline Single<MyConsortiaRecruitAlertFrame> m_pThis;
    void ShowCheck(int cost, int);
};
