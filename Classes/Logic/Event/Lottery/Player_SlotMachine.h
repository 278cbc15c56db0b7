#pragma once
#include "Classes/Logic/Tools/Single.h"

union MSG_RESP_SLOTMACHINE_BUYCOINS;
union MSG_RESP_SLOTMACHINE_INFO;
union MSG_RESP_SLOTMACHINE_PULL;
union MSG_RESP_SLOTMACHINE_REWARD;

// The player at the slot machine.
class Player_SlotMachine {
  public:
    static inline Single<Player_SlotMachine> m_pThis;
    const MSG_RESP_SLOTMACHINE_INFO* GetSlotMachineInfo();  // null: the server hasn't told this account's

    void Server_RespSlotMachineInfo(MSG_RESP_SLOTMACHINE_INFO* message);
    void Server_RespSlotMachineBuyCoins(MSG_RESP_SLOTMACHINE_BUYCOINS* message);
    void Server_RespSlotMachinePull(MSG_RESP_SLOTMACHINE_PULL* message);
    void Server_RespSlotMachineReward(MSG_RESP_SLOTMACHINE_REWARD* message);
};
