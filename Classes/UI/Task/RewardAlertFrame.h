#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame.h"

union MSG_RESP_BATTLETASK_EXREWARD;

// Shows the rewards of a bounty or of one of the board's chests, in the usual dialogs.
class RewardAlertFrame : public BaseFrame {
  public:
    static inline Single<RewardAlertFrame> m_pThis;
    void goShow(u16 task);
    void ShowCompleteTaskBox(const MSG_RESP_BATTLETASK_EXREWARD* message);  // adds a further reward of the next chest

  private:
    std::vector<TypeResInfoBig> m_extra;
};
