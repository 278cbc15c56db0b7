/*
 * Keeps one record of the slot machine, filled by the info answer and then patched by the answers
 * to buying, pulling and rewards. Each handler updates the record before it calls the frames, so
 * what they read there is current. A refused request leaves the counts alone, but its answer still
 * reaches the frame.
 */
#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/ActivityExSlotMachineSubFrame.h"
#include "Classes/UI/Event/Lottery/SlotMachineFrame.h"

static MSG_RESP_SLOTMACHINE_INFO s_machine{};

// An owner of 0 means that there is no record yet, and after a change of account the old record
// counts as none. The pointer leads to the shared record, so later answers change what it shows.
const MSG_RESP_SLOTMACHINE_INFO* Player_SlotMachine::GetSlotMachineInfo() {
    return s_machine.owner && s_machine.owner == GetUserId() ? &s_machine : nullptr;
}

// False: the request was refused. If the machine is closed, the player is told.
static bool accepted(u8 result) {
    constexpr u8 Closed = 1;
    // Result 1 also closes the kept record; other refusals change nothing here.
    if (result == Closed) {
        s_machine.state = SlotMachine_Closed;
        MsgInfoFrame::m_pThis->ShowMsgWithTextID(Phrase::NotOpenToYou);
    }
    return result == 0;
}

void Player_SlotMachine::Server_RespSlotMachineInfo(MSG_RESP_SLOTMACHINE_INFO* message) {
    s_machine = *message;
    ActivityExNewFrame::m_pThis->RefreshRed4SlotMachine();
    ActivityExSlotMachineSubFrame::m_pThis->Server_RespSlotMachineInfo(message);
    SlotMachineFrame::m_pThis->Reflash();
}

void Player_SlotMachine::Server_RespSlotMachineBuyCoins(MSG_RESP_SLOTMACHINE_BUYCOINS* message) {
    if (accepted(message->result)) s_machine.coins = message->coins;
    SlotMachineFrame::m_pThis->RespSlotMachineBuyCoins(message);
}

void Player_SlotMachine::Server_RespSlotMachinePull(MSG_RESP_SLOTMACHINE_PULL* message) {
    if (accepted(message->result)) {
        s_machine.score = message->score;
        s_machine.rewards = message->rewards;
        s_machine.coins = message->coins;
        s_machine.pulls = message->pulls;
    }
    SlotMachineFrame::m_pThis->RespSlotMachinePull(message);
    ActivityExNewFrame::m_pThis->RefreshRed4SlotMachine();
}

void Player_SlotMachine::Server_RespSlotMachineReward(MSG_RESP_SLOTMACHINE_REWARD* message) {
    if (accepted(message->result)) s_machine.rewards = message->rewards;
    SlotMachineFrame::m_pThis->RespSlotMachineReward(message);
}
