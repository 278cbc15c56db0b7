#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame.h"

union MSG_RESP_BATTLETASK_EXREWARD;

// Presents what a bounty or a chest of the board has just given, in the dialogs that others have, too.
class RewardAlertFrame : public BaseFrame {
  public:
    static inline Single<RewardAlertFrame> m_pThis;
    void goShow(u16 task);
    void ShowCompleteTaskBox(const MSG_RESP_BATTLETASK_EXREWARD* message);  // more of the next chest

  private:
    std::vector<TypeResInfoBig> m_extra;
};
