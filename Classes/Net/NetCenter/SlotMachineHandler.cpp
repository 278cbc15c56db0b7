#include "Classes/Net/NetCenter/SlotMachineHandler.h"

#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExSlotMachineSubFrame.h"

void RequestSlotMachineInfo() { sendQuestion<3850, 16>(); }
void RequestSlotMachineBuyCoins(int count, bool paid) { send<3852, 19>(put<16, u16>(count), put<18, u8>(paid)); }
void RequestSlotMachinePull(u8 kind) { send<3854, 17>(put<16, u8>(kind)); }
void RequestSlotMachineReward(u8 kind, int entry) { send<3856, 20>(put<16, u8>(kind), put<18, u16>(entry)); }

RESP(3851, SlotMachineInfo, Player_SlotMachine);
RESP(3853, SlotMachineBuyCoins, Player_SlotMachine);
RESP(3855, SlotMachinePull, Player_SlotMachine);
RESP(3857, SlotMachineReward, Player_SlotMachine);
RESP(3862, AcSlotMachineTitle, ActivityExSlotMachineSubFrame);
