/*
 * Stages the fishing game from its main frame to the dive and its result. enter waits for the
 * event's data, and the screens are then opened on the main frame or directly, depending on what
 * they need. The dive and the catch come from replies filled in here, so no real dive has to be
 * played.
 */
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingHornFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingItemForm.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingKindFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingMainFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingResFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingResultForm.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingResultTicketForm.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingTruntableFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingUpFrame.h"
#include "desktop/studio/Shots.h"

static void enter() {
    constexpr int Hub = 184;
    RequestAcTag(2, Hub, 1);
    // The data is null until the event has been heard of, and the wait ends once it is there.
    shots::waitFor([] { return Player_MiniGame::m_pThis->GetBPData(Activity_Fishing); });
}

static void open() {
    enter();
    MiniGameFishingMainFrame::m_pThis->Show();
    shots::play(1);
}

template <class Screen>
static void over() {
    open();
    Screen::m_pThis->Show(true);
    shots::play(1);
}

// Starts a dive without the main frame, as the start reply holds all that is passed to the game.
static void dive() {
    enter();
    MSG_RESP_AC_DIVE_FISH_OPERATE start{};
    start.map = start.hookLevel = start.hasTips = 1;
    start.lineLevel = 8;
    start.weightLevel = 2;
    start.count = 2;
    for (size_t i = 0; i < 2; ++i) {
        // The two forced entries are 12 and 13, three of each, written eight bytes apart.
        const FishCount forced{u32(12 + i), 3};
        std::memcpy(start.bytes + 64 + 8 * i, &forced, sizeof forced);
    }
    MiniGameFishingFrame::m_pThis->Show(&start, false);
}

// Fills in the result of a finished dive and shows it over the main frame.
static void caught() {
    open();
    MSG_RESP_AC_DIVE_FISH_OPERATE_RESULT result{};
    result.count = 5;
    result.multiplier = result.isRecord = 1;
    result.depth = 12'300;
    result.baseCurrency = 74;
    result.basePoints = 61;
    for (size_t i = 0; i < 5; ++i) {
        // The entries run from {1, 2, 5} to {0, 14, 1}; the first number is 1 for the first two
        // and 0 for the rest.
        const MsgGEThreeData one{i < 2, i32(3 * i + 2), i32(5 - i)};
        std::memcpy(result.bytes + 48 + sizeof one * i, &one, sizeof one);
    }
    MiniGameFishingResultForm::m_pThis->Refresh(&result);
    shots::play(1);
}

static void showFish() {
    std::vector<const T_MiniGame_FishingElement*> all;
    enter();
    // Collects every element in the fishing tables, so the form has the full list to show.
    for (const auto& [id, element] : StaticDB::GetMiniGameFishingInfo().elements) all.push_back(element);
    MiniGameFishingItemForm::m_pThis->Show(all, 13);
    shots::play(1);
}

static const Shot s_shots[] = {
    {"MiniGameFishingMainFrame", open},
    {"MiniGameFishingUpFrame", over<MiniGameFishingUpFrame>},
    {"MiniGameFishingResFrame", over<MiniGameFishingResFrame>},
    {"MiniGameFishingKindFrame", over<MiniGameFishingKindFrame>},
    {"MiniGameFishingHornFrame",
     [] {
         open();
         // The callback ignores the choice, since the shot ends with the frame open.
         MiniGameFishingHornFrame::m_pThis->Show([](int) {});
         shots::play(1);
     }},
    {"MiniGameFishingItemForm", showFish},
    {"MiniGameFishingItemForm.back",
     [] {
         showFish();
         // Tapping the card shows its other side, which needs the form from showFish on screen.
         shots::tap(MiniGameFishingItemForm::m_pThis->GetControl("#Info"));
         shots::play(1);
     }},
    {"MiniGameFishingResultForm", caught},
    {"MiniGameFishingResultTicketForm",
     [] {
         caught();
         // The 74 and 61 repeat the currency and points of the result in caught, so both forms
         // agree.
         MiniGameFishingResultTicketForm::m_pThis->Show(5, 74, 61, 1, true);
         shots::play(1);
     }},
    {"MiniGameFishingTruntableFrame",
     [] {
         enter();
         MiniGameFishingTruntableFrame::m_pThis->Show();
         shots::play(1);
     }},
    {"MiniGameFishingFrame", dive, {12, 1}},
};
