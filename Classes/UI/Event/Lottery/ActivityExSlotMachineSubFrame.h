/*
 * Declares the slot machine's hub page: two methods take server answers, while Refresh and the
 * button's action replace those of the illustrated base page.
 */
#pragma once
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

union MSG_RESP_SLOTMACHINE_INFO;

class ActivityExSlotMachineSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExSlotMachineSubFrame> m_pThis;
    void Refresh(bool isLoaded) override;
    void Server_RespSlotMachineInfo(const MSG_RESP_SLOTMACHINE_INFO* message);
    void Server_RespAcSlotMachineTitle(const char* message);

  private:
    void _onClickButtonGo() override;
};
