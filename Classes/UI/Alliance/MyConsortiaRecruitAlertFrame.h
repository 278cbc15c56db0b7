#pragma once
#include "Classes/UI/Common/FormBase.h"

// Asks the player before he pays for a recruitment notice, in the shared dialog.
class MyConsortiaRecruitAlertFrame : public FormBase {
  public:
    static inline Single<MyConsortiaRecruitAlertFrame> m_pThis;
    void ShowCheck(int cost, int);
};
