#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

union MSG_RESP_SLOTMACHINE_BUYCOINS;
union MSG_RESP_SLOTMACHINE_PULL;
union MSG_RESP_SLOTMACHINE_REWARD;

// The slot machine.
class SlotMachineFrame : public BaseFrame {
  public:
    static inline Single<SlotMachineFrame> m_pThis;
    void Reflash() { Unbuilt("SlotMachineFrame::Reflash"); }
    void RespSlotMachineBuyCoins(const MSG_RESP_SLOTMACHINE_BUYCOINS*) {
        Unbuilt("SlotMachineFrame::RespSlotMachineBuyCoins");
    }
    void RespSlotMachinePull(const MSG_RESP_SLOTMACHINE_PULL*) { Unbuilt("SlotMachineFrame::RespSlotMachinePull"); }
    void RespSlotMachineReward(const MSG_RESP_SLOTMACHINE_REWARD*) {
        Unbuilt("SlotMachineFrame::RespSlotMachineReward");
    }
    void DoShowBuyCoinsFrame() { UnbuiltScreen("SlotMachineFrame::DoShowBuyCoinsFrame"); }
};
