/*
 * Takes the server's message about the slot machine and reports the call by name through Unbuilt;
 * the message stays unread, so its union needs no definition here.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

union MSG_RESP_SLOTMACHINE_INFO;

// What the slot machine gives now.
class ActivityExSlotMachineSubFrame : public BaseFrame {
  public:
    static inline Single<ActivityExSlotMachineSubFrame> m_pThis;
    void Server_RespSlotMachineInfo(const MSG_RESP_SLOTMACHINE_INFO*) {
        Unbuilt("ActivityExSlotMachineSubFrame::Server_RespSlotMachineInfo");
    }
};
