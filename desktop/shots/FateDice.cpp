// The Well of Fates and its store.
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/UI/Event/FateDice/PandoraAutoPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraChangeFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayTipFrame.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame.h"
#include "Classes/UI/Event/FateDice/PandoraSuitAlertFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// Opens the prayer frame with the given slots; an empty list leaves them all at zero.
static void open(FateSlots slots) {
    MSG_RESP_FATE_DICE_SYNC dice{};
    dice.slots = slots;
    constexpr FateDice Held[] = {{1, 12}, {4, 2}, {8, 3}, {13, 1}, {17, 1}, {22, 31}, {27, 8}, {33, 1}};
    for (const FateDice& die : Held) {
        // A sync message carries one die, so the eight held are sent one after another, each time
        // with the same slots.
        dice.first = die;
        Player_Pandora::m_pThis->Server_RespFateDiceSync(&dice);
    }
    PandoraPrayFrame::m_pThis->Show();
    shots::play(0.5f);
}
static void openFilled() { open({3, 7, 11, 24, 17}); }

// Shows the result of a prayer. A zero as the second die means that one die was won: {9, 0} gives
// a count of 1, {9, 28} a count of 2.
static void answer(int prayed, std::array<int, 2> won) {
    openFilled();
    MSG_RESP_FATE_DICE_PRAY answer{};
    answer.prayed = u16(prayed);
    answer.count = won[1] ? 2 : 1;
    answer.first = {won[0], 1};
    answer.second = {won[1], 1};
    // Automatic prayer is turned off before the tip opens, so a setting from before can't carry
    // over.
    PandoraPrayTipFrame::m_pThis->SetAuto(false, 0, 0);
    PandoraPrayTipFrame::m_pThis->Show(&answer);
}

// The store opens over a prayer frame with empty slots.
template <PandoraStore_Tab Tab>
static void openStore() {
    open({});
    PandoraStoreFrame::m_pThis->Show(Tab);
    shots::play(0.5f);
}

// The store's three tabs appear twice, under a descriptive name and under a numbered one, with the
// same function behind both.
static const Shot s_shots[] = {
    {"PandoraPrayFrame", openFilled},
    {"PandoraPrayFrame.empty", [] { open({}); }},
    {"PandoraPrayTipFrame",
     [] {
         answer(8, {9, 0});
         shots::play(2);
     }},
    {"PandoraPrayTipFrame.rolling",
     [] {
         // Nothing is played after the answer, unlike the entry above, so the roll is seen from
         // its start.
         answer(8, {9, 28});
     },
     {10, 0.15f}},
    {"PandoraAutoPrayFrame",
     [] {
         openFilled();
         PandoraAutoPrayFrame::m_pThis->Show(4, false);
     }},
    {"PandoraChangeFrame",
     [] {
         openFilled();
         PandoraChangeFrame::m_pThis->Show(true);
         // The list must have its rows before the first one can be tapped.
         shots::play(0.5f);
         const auto* list = shots::need(PandoraChangeFrame::m_pThis->Get<D_ListBox>("#ListBoxItems"));
         for (const char* cell : {"CanvasCell1", "CanvasCell2"})
             shots::tap(shots::need(list->Data(0))->GetControl(cell));
     }},
    {"PandoraSuitAlertFrame",
     [] { PandoraSuitAlertFrame::m_pThis->Show(shots::need(StaticDB::GetPandoraSuitByNum(2, 5)), false); }},
    {"PandoraStoreFrame", openStore<PandoraStore_Diamonds>},
    {"PandoraStoreFrame.exchange", openStore<PandoraStore_Exchange>},
    {"PandoraStoreFrame.week", openStore<PandoraStore_Week>},
    {"PandoraStoreFrame_Tab1", openStore<PandoraStore_Diamonds>},
    {"PandoraStoreFrame_Tab2", openStore<PandoraStore_Exchange>},
    {"PandoraStoreFrame_Tab3", openStore<PandoraStore_Week>},
};
