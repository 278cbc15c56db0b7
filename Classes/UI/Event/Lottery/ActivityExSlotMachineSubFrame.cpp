/*
 * Shows the slot machine's page among the events and opens the machine itself. The page draws from
 * Player_SlotMachine, while the server's messages only trigger a redraw, so the data there must be
 * up to date before they are handled here.
 */
#include "Classes/UI/Event/Lottery/ActivityExSlotMachineSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/SlotMachineFrame.h"

constexpr u8 Machine = 123;

static const ActivityExBaseSubFrame::For s_page(Machine, ActivityExSlotMachineSubFrame::m_pThis);

static int whyClosed(E_SlotMachine state) {
    constexpr int Closed = 34544;
    // Any state other than open or closed is shown as still loading.
    return state == SlotMachine_Closed ? Closed : Phrase::Loading;
}

void ActivityExSlotMachineSubFrame::_onClickButtonGo() {
    SlotMachineFrame::m_pThis->Show();
    ActivityExNewFrame::m_pThis->Close(false);
}

void ActivityExSlotMachineSubFrame::Refresh(bool isLoaded) {
    constexpr int Left = 1966;
    if (!IsShow()) return;
    ActivityExIllustrationSubFrame::Refresh(isLoaded);
    const MSG_RESP_SLOTMACHINE_INFO* machine = Player_SlotMachine::m_pThis->GetSlotMachineInfo();
    if (!machine) return;
    const bool isOpen = machine->state == SlotMachine_Open;
    Visible("CanvasMain.Label");
    Enable("CanvasMain.ButtonGo", isOpen);
    // Coins and pulls count together: 3 coins and 2 pulls show as 5.
    isOpen ? TextId("CanvasMain.Label", Left, machine->coins + machine->pulls)
           : TextId("CanvasMain.Label", whyClosed(machine->state));
}

// The wishing well gets the same message.
void ActivityExSlotMachineSubFrame::Server_RespAcSlotMachineTitle(const char* message) {
    constexpr int IsWells = 4;
    // The byte at index 4 tells the two apart: zero means the slot machine. The message must
    // therefore have at least five bytes. The pointer turns into isLoaded, which is false as long
    // as there is no info.
    if (!message[IsWells]) Refresh(Player_SlotMachine::m_pThis->GetSlotMachineInfo());
}

void ActivityExSlotMachineSubFrame::Server_RespSlotMachineInfo(const MSG_RESP_SLOTMACHINE_INFO* message) {
    // A closed machine reports 0 seconds, whatever the message says.
    NC::Notify(EventEndTold, Machine, message->state == SlotMachine_Closed ? 0u : u32(message->seconds));
    if (message->state == SlotMachine_Closed) NC::Notify(EventNextTold, Machine, 0u);
    // If the player asked to go straight to the machine, it opens or the reason why it can't is
    // shown, and the page isn't redrawn.
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(Machine))
        return message->state == SlotMachine_Open ? _onClickButtonGo() : ShowMsg(whyClosed(message->state));
    Refresh(true);
}
