/*
 * Sends what the player does at the slot machine (buying coins, pulling, opening bags) and hands
 * the results to Player_SlotMachine. The title record goes straight to the event's sub-frame
 * instead.
 */
#include "Classes/Net/NetCenter/SlotMachineHandler.h"

#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExSlotMachineSubFrame.h"

void RequestSlotMachineInfo() { sendQuestion<3850, 16>(); }
void RequestSlotMachineBuyCoins(int count, bool paid) {
    // The record holds a 16-bit count, so more than 65535 coins would wrap.
    send(MSG_REQUEST_SLOTMACHINEBUYCOINS{.count = u16(count), .paid = paid});
}
void RequestSlotMachinePull(u8 paid) { send(MSG_REQUEST_SLOTMACHINEPULL{.paid = paid}); }
void RequestSlotMachineReward(u8 kind, int bags) {
    send(MSG_REQUEST_SLOTMACHINEREWARD{.kind = kind, .bags = u16(bags)});
}

RESP(3851, SlotMachineInfo, Player_SlotMachine);
RESP(3853, SlotMachineBuyCoins, Player_SlotMachine);
RESP(3855, SlotMachinePull, Player_SlotMachine);
RESP(3857, SlotMachineReward, Player_SlotMachine);
RESP(3862, AcSlotMachineTitle, ActivityExSlotMachineSubFrame);
